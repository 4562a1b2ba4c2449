"""Ways to wear hair: tables of locks for the fringe, the sides and the back."""
from ground.vectors import rotation
from people import hair
from people.bow import bow

# Locks on the head: azimuth of root and tip (0: middle of the forehead, 90: her left ear), height of the tip, width,
# how far the tip stands off.
FRINGE = dict(
    full=[
        (-62, -72, 7.4, 5.4, -0.2),
        (-46, -60, 10.4, 6.0, -0.3, dict(sway=3)),
        (-28, -46, 11.6, 6.4, 0.0, dict(sway=6)),
        (-12, -27, 11.0, 6.2, -0.3, dict(sway=6)),
        (2, -10, 9.2, 5.6, 0.1, dict(sway=6)),
        (15, 9, 11.4, 5.4, -0.3, dict(sway=4)),
        (28, 36, 10.8, 6.4, 0.1, dict(sway=-4)),
        (44, 58, 10.4, 6.2, -0.3, dict(sway=-4)),
        (62, 72, 7.4, 5.4, -0.2),
    ],
    wispy=[
        (-58, -66, 7.0, 4.4, -0.2),
        (-44, -54, 10.8, 5.0, -0.2, dict(sway=-5)),
        (-22, -42, 12.6, 5.8, -0.3, dict(sway=-4)),
        (-6, -24, 12.0, 4.8, 0.1, dict(sway=-8)),
        (2, -4, 9.6, 4.6, -0.3, dict(sway=-3)),
        (12, 14, 12.0, 6.0, 0.1, dict(sway=4)),
        (30, 40, 12.4, 5.8, -0.3, dict(sway=6)),
        (50, 60, 9.8, 5.0, -0.2),
    ],
    swept=[
        (66, 72, 8.4, 4.4, -0.2),
        (54, 54, 11.0, 5.6, 0.0),
        (46, 30, 12.2, 6.0, -0.2, dict(sway=8)),
        (36, 6, 11.6, 6.4, 0.1, dict(sway=12)),
        (26, -18, 12.0, 6.4, -0.2, dict(sway=12)),
        (10, -40, 11.0, 6.2, 0.2, dict(sway=10)),
        (-20, -60, 9.4, 5.6, -0.1),
        (-50, -74, 7.6, 4.6, -0.1),
    ],
    parted=[
        (16, 24, 14.6, 5.0, 0.3, dict(sway=-4)),
        (22, 46, 11.0, 6.2, 0.3, dict(sway=-8)),
        (34, 66, 6.8, 6.2, 0.0, dict(sway=-6)),
        (6, -18, 14.0, 5.0, 0.2, dict(sway=3)),
        (0, -42, 11.6, 6.4, 0.2, dict(sway=4)),
        (-12, -64, 6.6, 6.4, 0.0, dict(sway=4)),
        (-40, -74, 9.0, 6.0, -0.2),
    ],
    neat=[
        (26, 36, 13.6, 5.0, 0.2, dict(sway=-4)),
        (28, 60, 10.6, 6.2, 1.2, dict(sway=-6, lift=1.3)),
        (44, 80, 6.2, 5.6, 2.3),
        (18, 2, 12.6, 5.4, 0.2, dict(sway=6)),
        (14, -24, 11.8, 6.4, 0.3, dict(sway=10, lift=1.3)),
        (4, -48, 11.2, 6.4, 0.4, dict(sway=8)),
        (-20, -78, 5.2, 6.6, 2.5, dict(lift=1.0)),
    ],
    wild=[
        (-62, -74, 6.0, 5.6, 0.8),
        (-44, -60, 8.6, 6.2, 0.3, dict(sway=6)),
        (-28, -34, 11.6, 6.4, 0.6, dict(sway=-5)),
        (-12, -20, 12.2, 6.4, -0.1, dict(sway=4)),
        (0, -3, 7.4, 5.4, 0.3, dict(sway=6)),
        (12, 20, 12.0, 6.4, -0.1, dict(sway=-4)),
        (30, 38, 9.4, 6.4, 0.6, dict(sway=5)),
        (46, 62, 10.6, 6.2, 0.2),
        (60, 76, 6.2, 5.6, 0.8),
    ],
    blunt=[
        (a, a, 11.4, 6.4, -0.3, dict(blunt=0.92, swell=0.6, loose=0.1, tip=0.4)) for a in (-54, -36, -18, 0, 18, 36, 54)
    ],
)
FRINGE['spiked'] = [
    (-a, -b, y - 0.8, w, f + 0.5, *[{k: -v for k, v in m.items()} for m in more])
    for a, b, y, w, f, *more in FRINGE['swept']
]
FINE = [(-15, -29, 11.2, 1.4, 0.2), (14, 7, 9.6, 1.3, 0.2), (48, 47, 10.6, 1.4, 0.3)]
STRAY = [
    (a, a + d, y, 1.5, 2.6, dict(gloss=None, ramp=(2, 3)))
    for a, d, y in ((-100, -14, 8), (-150, 10, 5), (104, 16, 6.5), (160, -12, 4))
]  # break the outline
# They part at the whorl and lie on the cap, so that the crown is hair and not a ball.
CROWN = [
    (a + 9, a + d, y, 6.4, 0.45, dict(lift=1.5, sway=d * 0.6, ramp=(2, 3)))
    for a, d, y in (
        (-150, 9, 16.5),
        (-104, -8, 18),
        (-70, 7, 17),
        (-30, -9, 19.5),
        (20, 8, 20),
        (64, -7, 17.5),
        (104, 8, 18),
        (146, -8, 16.5),
        (180, 6, 18),
    )
]
SIDES = dict(
    chin=[(88, 86, 1.0, 5.6, 0.6), (72, 66, -2.6, 4.6, -1.6, dict(ramp=(0.5, 1.1), sway=6)), (64, 62, 4.2, 1.6, -0.3)],
    short=[(88, 92, 9.2, 6.0, 0.2), (74, 76, 6.6, 4.2, -0.5)],
    long=[
        (88, 92, -7.0, 6.0, 3.8, dict(wave=0.7, rows=16)),
        (72, 60, -21, 5.4, 1.4, dict(rows=18, ramp=(0.5, 1.0), wave=0.9)),
        (64, 62, 4.2, 1.6, -0.3),
    ],
    straight=[
        (89, 89, 1.7, 6.4, 0.1, dict(blunt=0.9, swell=0.6, loose=0)),
        (70, 68, 1.6, 6.4, -0.6, dict(blunt=0.9, swell=0.6, loose=0)),
    ],
    curl=[
        (88, 90, -6.0, 6.4, 3.6, dict(wave=2.2, rows=19)),
        (74, 60, -18, 5.8, 1.6, dict(rows=21, wave=2.4, ramp=(0.4, 1.0))),
        (66, 58, 2.0, 1.8, 0.6, dict(wave=1.5)),
    ],
    wild=[(88, 96, 7.0, 6.0, 2.6), (74, 80, 3.0, 5.0, 0.2, dict(sway=-5)), (66, 76, 7.0, 3.0, 1.6)],
)


def around(locks, width, **k):
    """Locks around the back of the head: azimuth, turn of the tip, height, how far off. Both sides differ a little."""
    return [(a, a + d, y, width, f, dict(sway=-d * 0.6, **k)) for a, d, y, f in locks]


UNDER = around(
    (
        (104, 4, 2.0, -0.6),
        (136, -4, -0.6, -0.6),
        (168, 4, -1.6, -0.6),
        (200, -4, -1.2, -0.6),
        (232, 4, -0.4, -0.6),
        (256, -4, 2.0, -0.6),
    ),
    9,
    dark=0.6,
    height=14,
    lift=-1.2,
    rows=8,
)
NAPE = around(
    (
        (106, 8, 0.5, 1.0),
        (128, -6, -1.8, 0.6),
        (150, 7, -1.0, 0.2),
        (172, -7, -2.8, 0.4),
        (194, 6, -1.6, 0.2),
        (216, -6, -2.2, 0.6),
        (236, 7, -0.8, 0.6),
        (254, -8, 0.5, 1.0),
    ),
    8.5,
    dark=0.1,
)
CROP = around(
    (
        (104, 6, 5.6, 0.6),
        (126, -5, 2.6, 0.2),
        (148, 6, 2.0, -0.4),
        (170, -6, 1.0, -0.5),
        (192, 6, 1.4, -0.5),
        (214, -6, 2.0, -0.4),
        (236, 6, 2.8, 0.2),
        (256, -6, 5.6, 0.6),
    ),
    8,
) + around(((118, 12, 9.5, 1.2), (146, -9, 8.0, 1.0), (176, 10, 7.4, 1.2), (206, -10, 8.4, 1.0), (240, 9, 9.5, 1.2)), 8)
SPIKES = around(
    (
        (104, 4, 6, 1.2),
        (126, -4, 2.6, 1.2),
        (150, 5, 1.6, 1.0),
        (174, -5, 0.6, 1.2),
        (198, 5, 1.2, 1.0),
        (222, -5, 2.2, 1.2),
        (246, 5, 4, 1.2),
    ),
    7.5,
) + around(
    (
        (94, 10, 14.5, 2.8),
        (122, -10, 12, 4.4),
        (150, 10, 14, 5.0),
        (180, -10, 11.5, 5.0),
        (210, 10, 14, 5.0),
        (238, -10, 12, 4.4),
        (266, 10, 14.5, 2.8),
    ),
    7,
    lift=0.8,
)
BOB = around(
    (
        (102, 3, 1.4, -0.8),
        (124, -3, 0.4, -1.2),
        (146, 3, 0.0, -1.4),
        (168, -3, -0.2, -1.5),
        (190, 3, -0.2, -1.5),
        (212, -3, 0.0, -1.4),
        (234, 3, 0.4, -1.2),
        (256, -3, 1.4, -0.8),
    ),
    9,
    lift=1.0,
    ramp=(0.5, 1.0),
    tip=0.4,
    swell=0.65,
)
FLUFF = around(
    (
        (102, 8, 3.0, 2.2),
        (122, -8, 1.0, 1.6),
        (142, 8, 1.4, 1.4),
        (164, -8, -0.2, 1.8),
        (186, 8, 0.4, 1.4),
        (208, -8, -0.2, 1.8),
        (230, 8, 1.4, 1.4),
        (252, -8, 3.0, 2.2),
    ),
    8.5,
    lift=1.0,
    ramp=(0.5, 1.05),
    wave=0.8,
)
MANE = around(
    (
        (108, 8, 0, 2.4),
        (126, 4, -7, 2.2),
        (148, 6, -11, 2.0),
        (170, -4, -14, 2.4),
        (192, 6, -12, 2.0),
        (214, -6, -10, 2.2),
        (236, -6, -7, 2.4),
        (254, -8, 0, 2.4),
    ),
    7.5,
    rows=16,
    ramp=(0.35, 0.9),
) + around(
    (
        (98, 8, 11, 5.0),
        (122, -6, 7, 5.4),
        (150, 8, 8, 5.0),
        (180, -8, 5, 5.4),
        (210, 8, 8, 5.0),
        (238, -8, 7, 5.4),
        (262, -8, 11, 5.0),
    ),
    7.5,
    lift=0.9,
)
FALL = (
    (100, 34, -25, 0.6),
    (118, 26, -33, 1.0),
    (140, 16, -36, 0.8),
    (164, 4, -38, 1.2),
    (188, -4, -37, 0.8),
    (212, -14, -36, 1.0),
    (236, -24, -33, 0.8),
    (258, -34, -26, 0.6),
)
FLOW = dict(rows=18, ramp=(0.4, 1.0), swell=0.5, tip=0.45)
CUT = dict(blunt=0.9, loose=0.2, swell=0.6)
LONG = around([(a, 0, 1.8, 0.0) for a in (106, 126, 234, 254)], 8, **CUT) + around(
    [(a, 0, -33, 0.6) for a in (146, 163, 180, 197, 214)], 7, **{**FLOW, **CUT}
)
DROPS = around([(a, d * 0.3, y, f + 5.5) for a, d, y, f in FALL], 9, **FLOW, wave=0.9)  # a bell
WAVES = around([(a, d * 0.2, y + 6, f + 3.5) for a, d, y, f in FALL], 9.5, **{**FLOW, 'rows': 23}, wave=2.3, lift=0.9)


LONG_SIDE = BOB + [(-80, -74, -9, 5.4, 2.4, dict(thick=0.9, rows=15, height=22, root=0.1, ramp=(0.35, 0.9)))]


def back(rows, under=True):
    return lambda look: hair.clumps(look, (UNDER if under else []) + rows)


def side_tail(look):
    return (
        hair.clumps(look, NAPE) + hair.tail(look) + bow(look, hair.on_hair(58, 21.5, 2.2), 1.0, rotation(y=14, z=-26))
    )


def twin_tails(look):
    out = hair.clumps(
        look, around([(a, d, 3.4, -0.6) for a, d in ((110, 6), (138, -5), (166, 6), (194, -6), (222, 5), (250, -6))], 9)
    )
    for s in (1, -1):
        out += hair.tail(look, side=s) + bow(look, hair.on_hair(62 * s, 21.8, 2.0), 0.85, rotation(y=16 * s, z=-30 * s))
    return out


def streaked(look):
    """Cut straight, one bright lock."""
    return hair.clumps(look, UNDER + LONG) + hair.clumps(
        {**look, **hair.hair_tones('#FFD23D')},
        [(-27, -27, 11.2, 3.0, 0.3, dict(blunt=0.85, swell=0.6, loose=0, lift=1.0))],
    )


BACK = dict(
    side_tail=side_tail,
    twin_tails=twin_tails,
    streaked=streaked,
    crop=back(CROP, False),
    spikes=back(SPIKES, False),
    bob=back(BOB),
    long_side=back(LONG_SIDE),
    fluff=back(FLUFF),
    mane=back(MANE),
    drops=back(DROPS),
    waves=back(WAVES),
)
