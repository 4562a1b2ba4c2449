"""What the artists do, as tables: every artist has the same animations, and a manner of her own.

A row of MOVES says how long it takes, whether it repeats, and what the body does at which moments: parts of a pose as in
poses.py. Trunk and head are added to how the artist stands; hands and feet are where the table says. Between the moments the
body moves softly, the hips first and the hands last; hair and skirts follow in the engine.
"""
import numpy as np

from people.poses import BEHIND, BREATH, HANG, HIP, IN, ON_L, ON_R

# ---- Hands: place of the wrist, elbow, fingers, palm, shape, shoulder
CLASP_L = ((2.6, -42, 12.5), (1, 0.1, -0.5), (-0.85, -0.5, 0.15), (-0.1, -0.3, -1), 'relaxed')
CLASP_R = ((2.0, -43.5, 14.5), (1, 0.1, -0.5), (-0.85, -0.45, 0.1), (-0.1, -0.3, -1), 'relaxed')
CROSS_L = ((-4.5, -24.5, 12.5), (1, -0.7, 0.0), (-1, 0.15, 0.0), (0, 0.1, -1), 'relaxed')
CROSS_R = ((-3.5, -27.5, 14.5), (1, -0.7, 0.0), (-1, 0.12, -0.15), (0, 0.1, -1), 'relaxed')
POCKET = ((13.5, -45, 5), (0.9, 0, -0.8), (-0.25, -0.95, 0.2), IN, 'relaxed')
ARM = ((-1.5, -37, 14), (1, 0.1, -0.4), (-1, 0.0, -0.1), (0, -0.2, -1), 'relaxed')  # holds the other arm
HEART = ((3.5, -22, 13), (1, -0.8, -0.1), (-0.7, 0.7, 0.05), (-0.2, 0.0, -1), 'flat')
CHIN = ((3.5, -11.6, 11), (0.5, -1, 0.3), (-0.3, 1, -0.1), (-0.5, 0.1, -0.8), 'point')
MOUTH = ((5.0, -10.5, 13), (0.8, -1, 0.1), (-0.55, 0.85, -0.1), (-0.35, -0.05, -1), 'relaxed')
BELLY = ((0, -30, 12), (1, 0, -0.3), (-1, 0.05, 0.1), (0, 0, -1), 'relaxed')
OPEN = ((21, -29, 17), (0.6, -0.6, -0.6), (0.45, 0.25, 0.85), (-0.15, 0.95, -0.2), 'relaxed')
TALK_LOW = ((15, -33, 15), (0.8, -0.5, -0.6), (-0.1, 0.15, 1), (-0.6, 0.75, 0.0), 'relaxed')
TALK_HIGH = ((15.5, -24, 17), (0.8, -0.8, -0.5), (0.05, 0.5, 0.85), (-0.55, 0.6, 0.3), 'relaxed')
FIST_HIGH = ((16, 12, 6), (0.9, -0.3, -0.3), (0.05, 1, 0.1), (-0.6, 0, 0.8), 'fist', 18)
FIST_LOW = ((15, -13, 13), (0.9, -0.9, -0.2), (-0.05, 1, 0.1), (-0.7, 0, 0.6), 'fist', 6)

OUT = ((23, -28, 18), (0.6, -0.6, -0.6), (0.6, 0.2, 0.75), (-0.1, 0.98, -0.1), 'open', 9)
THERE = ((13.5, -10, 24), (0.8, -1, -0.3), (0.45, 0.8, 0.4), (-0.5, -0.2, 0.8), 'point', 5)  # points to the side
GIVEN = ((9, -25, 31), (0.7, -1, -0.4), (-0.1, 0.1, 1), (-0.1, 1, 0.05), 'open')
LIPS = ((4.0, -7.5, 17), (0.9, -1, 0.1), (-0.1, 1, -0.12), (-0.75, 0, -0.6), 'point')
BEAT_HIGH = ((15, -14, 20), (0.8, -1, -0.4), (-0.1, 0.75, 0.65), (-0.6, -0.3, 0.7), 'point', 4)
BEAT_LOW = ((15, -25, 21), (0.8, -0.8, -0.5), (-0.1, 0.1, 1), (-0.6, -0.7, 0.2), 'point')
NAPE = ((8, -2, -13), (1, 0.45, 0.3), (-0.8, 0.45, 0.1), (-0.1, 0, 1), 'relaxed', 16)
CLAP = [((x, -24, 22), (1, -0.6, -0.4), (-0.2, 0.7, 0.7), (-1, 0, 0.1), 'flat') for x in (11, 2.2)]

# ---- Feet: a step to the side, with the other foot drawn up beside it
WIDE = {'foot' + S: ((10, 0, -1), (0.2, 0, 1), 16, 0) for S in 'LR'}
STEP_L, STEP_R = ({**WIDE, 'foot' + S: ((-1, 4, 4), (0.5, 0, 1), 20, 28)} for S in 'RL')

# ---- How each of them stands. wave, laugh: the manner of it. lively: how large and quick gestures are.
MANNER = dict(
    koharu=dict(
        stand=dict(ON_R, head=(0, 3, -4), L=HANG, R=((15.5, -48.5, 5), (0.5, 0, -1), (-0.05, -1, 0.3), IN, 'relaxed')),
        wave='high',
        laugh='open',
        lively=1.2,
    ),
    noa=dict(
        stand=dict(ON_L, chest=(2, 5, -5), head=(3, 4, 9), L=BEHIND, R=BEHIND), wave='both', laugh='hand', lively=1.1
    ),
    riku=dict(stand=dict(ON_R, head=(-1, 0, -4), L=HANG, R=HIP), wave='high', laugh='belly', lively=1.3),
    reika=dict(stand=dict(ON_L, head=(-2, -5, 5), L=HIP, R=ARM), wave='wrist', laugh='hand', lively=0.7),
    sei=dict(
        stand=dict(
            spine=(-1, 0, 0),
            head=(2, 5, 0),
            L=BEHIND,
            R=HANG,
            footL=((4.5, 0, -2), (0.05, 0, 1), 12, 0),
            footR=((4.5, 0, -1), (0.05, 0, 1), 12, 0),
        ),
        wave='palm',
        laugh='quiet',
        lively=0.5,
    ),
    towa=dict(
        stand=dict(ON_R, chest=(2, 0, 3), head=(1, 2, -7), L=CLASP_L, R=CLASP_R),
        wave='small',
        laugh='belly',
        lively=1.0,
    ),
    ren=dict(
        stand=dict(ON_L, spine=(-2, 0, -4), head=(-3, 4, 2), L=POCKET, R=HANG), wave='salute', laugh='open', lively=0.9
    ),
    itsuki=dict(
        stand=dict(ON_R, at=(-2.4, -1, 0), spine=(2, 0, 4), head=(4, 0, -3), L=CROSS_L, R=CROSS_R),
        wave='palm',
        laugh='quiet',
        lively=0.6,
    ),
    yuzu=dict(
        stand=dict(ON_L, at=(1.6, -0.6, 0), chest=(4, 0, -2), head=(6, -5, 3), L=HANG, R=ARM),
        wave='small',
        laugh='quiet',
        lively=0.5,
    ),
    shizuku=dict(
        stand=dict(ON_R, at=(-1.8, -0.6, 0), chest=(1, 0, 3), head=(2, 4, -8), L=CLASP_L, R=CLASP_R),
        wave='small',
        laugh='hand',
        lively=0.7,
    ),
    nagi=dict(
        stand=dict(ON_L, chest=(-2, 4, -4), head=(-2, -4, 5), L=HIP, R=POCKET), wave='salute', laugh='open', lively=1.2
    ),
    io=dict(
        stand=dict(ON_R, at=(-1.4, -0.2, 0), spine=(4, 0, 3), chest=(3, 0, 3), head=(3, 3, -10), L=ARM, R=HANG),
        wave='wrist',
        laugh='hand',
        lively=0.6,
    ),
)


def waving(hand, side, swings, seconds, **k):
    """A raised hand that goes to and fro: how it is held, and which way its fingers go at either end."""
    place, elbow, _, palm, shape, *up = hand
    ends = [(side, (place, elbow, f, palm, shape, *up)) for f in swings]
    return dict(
        seconds=seconds,
        repeats=True,
        keys=[
            (0, {side: ends[0][1], **k}),
            (seconds / 2, {side: ends[1][1], **k, 'head': tuple(np.array(k.get('head', (0, 0, 0))) + [0, 0, 2])}),
        ],
    )


RAISED = ((20, -4.5, 8), (0.7, -1, -0.2), None, (0, 0, 1), 'open', 8)
WAVE = dict(
    high=dict(
        seconds=0.9,
        repeats=True,
        keys=[
            (
                0,
                dict(
                    L=((23, 13, 3), (1, -0.3, -0.3), (0.45, 1, 0.1), (0, 0, 1), 'open', 20),
                    chest=(-3, 0, 4),
                    spine=(0, 0, 3),
                    head=(-3, 0, -5),
                ),
            ),
            (
                0.45,
                dict(
                    L=((11, 15, 5), (1, -0.3, -0.3), (-0.35, 1, 0.1), (0, 0, 1), 'open', 20),
                    chest=(-3, 0, -2),
                    spine=(0, 0, -2),
                    head=(-3, 0, 3),
                    at=(0, 1.0, 0),
                ),
            ),
        ],
    ),
    both=dict(
        seconds=0.8,
        repeats=True,
        keys=[
            (
                0,
                {
                    **{S: ((14, -7, 14), (0.9, -1, 0), (0.35, 1, 0.1), (0, 0, 1), 'open', 6) for S in 'LR'},
                    'head': (0, 0, -5),
                },
            ),
            (
                0.4,
                {
                    **{S: ((14, -7, 14), (0.9, -1, 0), (-0.3, 1, 0.1), (0, 0, 1), 'open', 6) for S in 'LR'},
                    'head': (0, 0, 4),
                },
            ),
        ],
    ),
    small=waving(
        ((13, -10, 13), (0.8, -1, 0.1), None, (0, 0.05, 1), 'open', 3),
        'R',
        [(0.28, 1, 0.1), (-0.22, 1, 0.1)],
        0.75,
        head=(1, 0, 3),
    ),
    wrist=waving(
        ((17, -9, 11), (0.8, -1, -0.1), None, (-0.2, 0, 1), 'relaxed', 4),
        'R',
        [(0.4, 1, 0.1), (-0.3, 0.9, 0.35)],
        1.4,
        head=(-1, 4, 3),
    ),
    palm=waving(RAISED, 'R', [(0.16, 1, 0.05), (0.02, 1, 0.05)], 1.6, head=(1, 0, 2)),
    salute=dict(
        seconds=1.6,
        repeats=False,
        keys=[
            (0, {}),
            (
                0.4,
                dict(
                    R=((11.5, 5.5, 10), (1, -0.5, -0.2), (-0.75, 0.6, 0.0), (-0.3, -0.5, 0.6), 'peace', 10),
                    head=(0, -3, 4),
                ),
            ),
            (
                0.62,
                dict(
                    R=((11.5, 5.5, 10), (1, -0.5, -0.2), (-0.75, 0.6, 0.0), (-0.3, -0.5, 0.6), 'peace', 10),
                    head=(0, -3, 5),
                ),
            ),
            (
                0.85,
                dict(
                    R=((22, 4, 19), (1, -0.6, -0.2), (0.35, 0.85, 0.35), (-0.3, 0, 1), 'peace', 8),
                    head=(-4, -4, 7),
                    chest=(-2, 0, 0),
                ),
            ),
            (
                1.15,
                dict(
                    R=((22, 3, 18.5), (1, -0.6, -0.2), (0.35, 0.85, 0.35), (-0.3, 0, 1), 'peace', 8),
                    head=(-3, -4, 7),
                    chest=(-2, 0, 0),
                ),
            ),
            (1.6, {}),
        ],
    ),
)


def shaken(seconds, low, high, **hands):
    """Laughter: the body goes up and down between two bends, and breathes so."""
    return dict(
        seconds=seconds, repeats=True, additive=False, keys=[(0, {**hands, **low}), (seconds / 2, {**hands, **high})]
    )


LAUGH = dict(
    open=shaken(
        0.42,
        dict(head=(-12, 0, -4), chest=(-7, 0, 0), spine=(-3, 0, 0)),
        dict(head=(-9, 0, -4), chest=(-3.5, 0, 0), spine=(-2, 0, 0), at=(0, -0.7, 0)),
        L=BELLY,
    ),
    belly=shaken(
        0.44,
        dict(head=(4, 0, 4), chest=(10, 0, 0), spine=(9, 0, 0)),
        dict(head=(0, 0, 5), chest=(6.5, 0, 0), spine=(7, 0, 0), at=(0, 0.6, 0)),
        L=BELLY,
        R=((-1, -33, 13), *BELLY[1:]),
    ),
    hand=shaken(
        0.5, dict(head=(5, 5, 6), chest=(4, 0, 0)), dict(head=(3, 5, 7), chest=(1.5, 0, 0), at=(0, 0.3, 0)), R=MOUTH
    ),
    quiet=shaken(0.56, dict(head=(9, 6, 2), chest=(3, 0, 0)), dict(head=(7.5, 6, 2), chest=(1, 0, 0))),
)


# How anybody can stand, beside the manner of her own: some like it long, others only when something is the matter.
STANCES = dict(
    crossed=dict(L=CROSS_L, R=CROSS_R, chest=(-1, 0, 0)),
    hips=dict(L=HIP, R=HIP, chest=(-3, 0, 0), head=(2, 0, 0)),
    behind=dict(L=BEHIND, R=BEHIND, chest=(-1, 0, 0)),
    clasped=dict(L=CLASP_L, R=CLASP_R, head=(2, 0, 0)),
    pockets=dict(L=POCKET, R=POCKET, chest=(1, 0, 0)),
    holding=dict(L=HANG, R=ARM, chest=(3, 0, 0), head=(3, 0, 0)),
    hanging=dict(L=HANG, R=HANG, chest=(2, 0, 0)),
    heart=dict(L=HANG, R=HEART),
    leaning=dict(L=CLASP_L, R=CLASP_R, at=(0, 0.6, -1), spine=(13, 0, 0), chest=(7, 0, 0), head=(-15, 0, 4)),
)


def moves_of(who):
    """All animations of an artist: how long, whether they repeat, and the moments."""
    m = MANNER[who]
    k = m['lively']
    more = lambda *v: tuple(k * x for x in v)
    once = lambda seconds, *keys: dict(seconds=seconds, repeats=False, keys=[(0, {}), *keys, (seconds, {})])
    round_ = lambda seconds, *keys: dict(seconds=seconds, repeats=True, keys=list(keys))
    stance = lambda p: round_(
        9.6,
        (0, p),
        (3.4, {**p, 'head': tuple(np.array(p.get('head', (0, 0, 0))) + more(1, 3, 2))}),
        (
            5.2,
            {
                **p,
                'at': tuple(np.array(p.get('at', (0, 0, 0))) + more(1.8, 0, 0)),
                'spine': tuple(np.array(p.get('spine', (0, 0, 0))) + more(0, 0, -2)),
            },
        ),
    )
    hop = dict(at=(0, 6 * k, 0), **{'foot' + S: ((6, 5.5 * k, -3), (0.15, 0, 1), 12, 26) for S in 'LR'})
    return dict(
        # Four breaths; between them the weight goes to the other leg and back, and the head looks round a little.
        breath=dict(seconds=BREATH, repeats=True),
        idle=round_(
            14.4,
            (0, {}),
            (4.6, dict(head=more(0, 2, 1))),
            (6.4, dict(at=more(-2.2, 0.1, 0), hips=more(0, 0, -2.4), spine=more(0, 0, 2.6), head=more(1, -4, 0))),
            (10.6, dict(at=more(-2.0, 0.1, 0), hips=more(0, 0, -2.2), spine=more(0, 0, 2.4), head=more(-1, 3, -2))),
            (12.4, {}),
        ),
        talk=round_(
            5.6,
            (0, dict(head=(2, 0, 0), R=TALK_LOW)),
            (0.7, dict(head=more(-3, 4, 3), chest=more(-2, 2, 0), R=TALK_HIGH)),
            (1.5, dict(head=more(3, 2, 1), chest=more(1, 0, 0), R=TALK_LOW)),
            (2.3, dict(head=more(-1, -5, -4), chest=more(-1, -2, 0), R=OPEN)),
            (3.3, dict(head=more(4, -3, -2), chest=more(2, 0, 0), R=TALK_LOW)),
            (4.3, dict(head=more(-3, 3, 3), chest=more(-1, 0, 1), R=TALK_HIGH)),
        ),
        nod=once(
            1.1,
            (0.25, dict(head=(12, 0, 0), chest=(1.5, 0, 0))),
            (0.45, dict(head=(-2, 0, 0))),
            (0.68, dict(head=(8, 0, 0))),
        ),
        shake=once(
            1.5,
            (0.28, dict(head=(3, 15, 0), chest=(0, 2, 0))),
            (0.62, dict(head=(3, -15, 0), chest=(0, -2, 0))),
            (0.95, dict(head=(3, 10, 0))),
            (1.2, dict(head=(2, -4, 0))),
        ),
        bow=dict(
            seconds=2.2,
            repeats=False,
            keys=[
                (0, {}),
                (
                    0.55,
                    dict(
                        hips=(20, 0, 0),
                        at=(0, -0.8, -4.5),
                        spine=(10, 0, 0),
                        chest=(5, 0, 0),
                        head=(6, 0, 0),
                        **{
                            S: ((11, -46, 10), (0.6, 0, -1), (-0.25, -0.95, 0.1), (-0.4, 0, -0.9), 'flat') for S in 'LR'
                        },
                    ),
                ),
                (
                    1.2,
                    dict(
                        hips=(21, 0, 0),
                        at=(0, -0.8, -4.7),
                        spine=(10, 0, 0),
                        chest=(5, 0, 0),
                        head=(7, 0, 0),
                        **{
                            S: ((11, -46, 10), (0.6, 0, -1), (-0.25, -0.95, 0.1), (-0.4, 0, -0.9), 'flat') for S in 'LR'
                        },
                    ),
                ),
                (1.85, dict(head=(-2, 0, 0), **{S: HANG for S in 'LR'})),
                (2.2, {}),
            ],
        ),
        wave=WAVE[m['wave']],
        laugh=LAUGH[m['laugh']],
        think=round_(
            4.8,
            (0, dict(head=(5, -6, 5), R=CHIN, L=CROSS_L)),
            (2.0, dict(head=(-4, 6, 3), R=CHIN, L=CROSS_L)),
            (3.6, dict(head=(-3, 7, 1), R=CHIN, L=CROSS_L)),
        ),
        surprise=once(
            1.7,
            (
                0.16,
                dict(
                    head=(-7, 0, 2),
                    chest=(-6, 0, 0),
                    spine=(-3, 0, 0),
                    at=(0, 1.6, -2.5),
                    **{S: ((11, -15, 15), (0.7, -1, -0.1), (0.1, 1, 0.15), (-0.1, 0, 1), 'open', 12) for S in 'LR'},
                ),
            ),
            (
                0.95,
                dict(
                    head=(-4, 0, 3),
                    chest=(-4, 0, 0),
                    at=(0, 0, -2.0),
                    **{S: ((11, -18, 15), (0.7, -1, -0.1), (0.05, 1, 0.15), (-0.1, 0, 1), 'relaxed', 8) for S in 'LR'},
                ),
            ),
        ),
        look_down=round_(
            5.0,
            (0, dict(head=(17, 5, 3), chest=(5, 0, 0), spine=(2, 0, 0))),
            (2.5, dict(head=(19, 3, 2), chest=(6.5, 0, 0), spine=(2.5, 0, 0))),
        ),
        cheer=round_(
            0.84,
            (0, dict(R=FIST_LOW, L=FIST_LOW, at=(0, -2.2, 0), head=(2, 0, 0), chest=(3, 0, 0))),
            (0.34, dict(R=FIST_HIGH, L=FIST_LOW, head=(-7, 0, 5), chest=(-5, 0, -5), **hop)),
        ),
        point=once(
            2.2,
            (0.4, dict(R=THERE, head=(0, -8, -3), chest=(0, -8, -2))),
            (1.6, dict(R=THERE, head=(0, -5, -3), chest=(0, -8, -2))),
        ),
        shrug=once(
            1.8,
            (0.35, dict(L=OUT, R=OUT, head=(2, 0, 9), chest=(-2, 0, 0))),
            (1.15, dict(L=OUT, R=OUT, head=(3, 0, 8), chest=(-1, 0, 0))),
        ),
        give=once(
            2.6,
            (0.5, dict(R=GIVEN, chest=(3, 5, 0), head=(4, 0, 3))),
            (2.0, dict(R=GIVEN, chest=(3, 5, 0), head=(1, 0, 5))),
        ),
        hush=once(
            2.0,
            (0.35, dict(R=LIPS, head=(5, 0, 4), chest=(3, 0, 0))),
            (1.45, dict(R=LIPS, head=(4, 0, 6), chest=(4, 0, 0))),
        ),
        nape=round_(3.2, (0, dict(R=NAPE, head=(7, 8, 7))), (1.6, dict(R=NAPE, head=(9, 6, 4), chest=(2, 0, 0)))),
        yawn=once(
            3.0,
            (0.7, dict(R=MOUTH, head=(-9, 0, 5), chest=(-6, 0, 0))),
            (1.7, dict(R=MOUTH, head=(-7, 0, 7), chest=(-5, 0, 0))),
            (2.3, dict(head=(7, 0, 2), chest=(4, 0, 0))),
        ),
        sigh=once(
            2.4,
            (0.5, dict(head=(-3, 0, 0), chest=(-5, 0, 0), at=(0, 0.6, 0))),
            (1.2, dict(head=(13, 3, 3), chest=(8, 0, 0), spine=(3, 0, 0), at=(0, -1, 0))),
            (1.8, dict(head=(9, 2, 3), chest=(5, 0, 0))),
        ),
        count=round_(
            0.9, (0, dict(R=BEAT_HIGH, head=(-2, 0, -2))), (0.3, dict(R=BEAT_LOW, head=(5, 0, 1), chest=(2, 0, 0)))
        ),
        clap=round_(0.7, (0, dict(L=CLAP[0], R=CLAP[0])), (0.3, dict(L=CLAP[1], R=CLAP[1], head=(3, 0, 0)))),
        walk_in=dict(seconds=2.2, repeats=False),
        dance=round_(
            4,
            (
                0,
                dict(
                    STEP_L,
                    at=(8, -2.4, 0),
                    hips=(0, 6, 6),
                    chest=(0, -5, -6),
                    head=(2, 0, 5),
                    L=((24, -24, 12), (0.9, -0.3, -0.5), (0.8, 0.2, 0.5), (0, -1, 0.2), 'flat'),
                    R=FIST_LOW,
                ),
            ),
            (0.5, dict(WIDE, at=(0, 0.6, 0), R=FIST_LOW, L=FIST_LOW)),
            (
                1,
                dict(
                    STEP_R,
                    at=(-8, -2.4, 0),
                    hips=(0, -6, -6),
                    chest=(0, 5, 6),
                    head=(2, 0, -5),
                    R=((24, -24, 12), (0.9, -0.3, -0.5), (0.8, 0.2, 0.5), (0, -1, 0.2), 'flat'),
                    L=FIST_LOW,
                ),
            ),
            (1.5, dict(WIDE, at=(0, 0.6, 0), R=FIST_LOW, L=FIST_LOW)),
            (
                2,
                dict(
                    STEP_L,
                    at=(8, -2.4, 0),
                    hips=(0, 10, 5),
                    chest=(-4, -8, -5),
                    head=(-6, 0, 6),
                    L=((25, 10, 3), (0.9, -0.6, -0.4), (0.45, 1, 0.1), (0, 0, 1), 'open', 18),
                    R=HIP,
                ),
            ),
            (
                2.5,
                dict(
                    WIDE, at=(0, 0.8, 0), L=((21, 8, 5), (0.9, -0.6, -0.4), (0.2, 1, 0.1), (0, 0, 1), 'open', 16), R=HIP
                ),
            ),
            (
                3,
                dict(
                    STEP_R,
                    at=(-8, -2.4, 0),
                    hips=(0, -10, -5),
                    chest=(-4, 8, 5),
                    head=(-6, 0, -6),
                    R=((25, 10, 3), (0.9, -0.6, -0.4), (0.45, 1, 0.1), (0, 0, 1), 'open', 18),
                    L=HIP,
                ),
            ),
            (
                3.5,
                dict(
                    WIDE, at=(0, 0.8, 0), R=((21, 8, 5), (0.9, -0.6, -0.4), (0.2, 1, 0.1), (0, 0, 1), 'open', 16), L=HIP
                ),
            ),
        ),
        **{name: stance(pose) for name, pose in STANCES.items()},
    )


MOVES = list(moves_of('koharu'))
