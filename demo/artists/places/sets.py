"""The places of stories and cards, each a table; the lights, a row each; what stories call.

far, mid, back: what stands there; back is only seen in mirrors. near: the place of a thing is one in the window, -1 to
1 to the right and upwards, and a distance. outside: how far away the weather begins. eye, at, fov: the camera of
upright windows; wide: that of wide ones.

A light: sun (from where, colour, strength), sky (how much of its light falls in), rest and fill (what further
reflections add), haze (colour, distance), air (sunbeams), wet (puddles), rain, snow, lamps (0: off), exposure, dome
(the sky's picture, see sky.py).
"""
from places.outdoors import bush, city, crowd, grass, hills, leaves, tree
from places.place import Place
from places.signs import poster
from places.things import amp, bulbs, bunting, cable, case, cats, chair, coin, confetti, curtain, dough, drums, ground
from places.things import guitar, inside_piano, keys, ladder, looking_glass, moonlamp, pendant, piano, picture, plant
from places.things import rafters, shelf, sign, sofa, speaker, stand, stool, streetlamp, table, taped_cable, truss
from places.things import window
from places.town import beams, blade, counter, crossing, desk, fans, fence, floor_lamp, house, lantern, lanterns
from places.town import light_wall, passenger, pipes, poles, rack, rays, road, room, shelter, stage_door, stage_floor
from places.town import stop, swallow, tank, tools, tram, tubes, vending, wire


def put(thing, at=(0, 0, 0), turn=0, /, **details):
    """A thing of a place: where it stands, how far it is turned, and what is special about it."""
    return thing, at, turn, details


def street(rows):
    """Houses on both sides. rows: x, z, height, seed, name and its light, colours of wall, shop window and awning."""
    return [
        put(
            house,
            (x, 0, z),
            90 if x < 0 else -90,
            h=h,
            seed=seed,
            name=name,
            tint=tint,
            colour=wall,
            shop=shop,
            stripes=awning,
        )
        for x, z, h, seed, name, tint, wall, shop, awning in rows
    ]


BUS = dict(
    eye=(30, 112, 470),
    at=(-6, 172, 0),
    fov=50,
    wide=((30, 125, 520), (20, 168, 0), 40),
    far=[
        put(ground, (0, -2, 0), colour='#98c078', w=9000, d=12000),
        put(hills, z=-9500, h=1500, colour='#7ab0a0'),
        put(hills, (2500, -100, 0), z=-7000, h=800, colour='#6aa868', seed=4),
        put(city, (-1500, 0, -3000), rows=2, w=3600, z=-1500, h=330, lit=0.25),
        put(ground, (-240, 0.6, -40), colour='#c8b8a0', w=380, d=330, pattern='tiles', size=45, mirror=0.04),
        put(road, (330, 0, 0)),
        put(poles, (560, 0, -260)),
        put(tree, (-620, 0, -900), h=620, r=230),
        put(tree, (700, 0, -1500), h=560, r=210, seed=3),
        put(tree, (-900, 0, -1700), h=640, r=230, seed=5),
    ],
    mid=[
        put(shelter, (-96, 0, -150), 16),
        put(stop, (96, 0, -60), -8),
        put(bush, (-330, 0, -210), 10, w=260, h=90, flowers='#ff9ac0'),
        put(grass, (-60, 0, -300), w=700, d=160, h=26, flowers='#fff0a0'),
        put(streetlamp, (-202, 0, -260), h=430),
        put(pendant, (-96, 0, -130), y=188, top=226, r=12, power=1.6),
    ],
    near=[
        put(grass, (-1.05, -1.22, 200), w=70, d=26, h=30, n=420, flowers='#ffb0d0'),
        put(grass, (1.1, -1.28, 200), w=60, d=26, h=26, n=300, seed=4),
        put(leaves, (-1.0, 0.98, 240), o=(0, 0, 0), r=50, n=900, size=4.2, colour='#6ab858'),
    ],
)

ROOF = dict(
    eye=(20, 128, 455),
    at=(0, 168, 0),
    fov=46,
    wide=((0, 135, 560), (0, 175, 0), 38),
    far=[
        put(hills, (0, -700, -3000), h=1500, colour='#7a9ac0'),
        put(city, (0, -330, -300), lit=0.4, h=430, emit=1.5, rows=4),
        put(ground, (0, -900, 0), w=9000, d=9000, colour='#8088b0'),
    ],
    mid=[
        put(ground, w=520, d=330, colour='#c8a890', pattern='planks', size=17, mirror=0.05),
        put(fence, (0, 24, -300), w=1040),
        put(Place.box, x0=-520, x1=520, y0=0, y1=24, z0=-312, z1=-288, colour='#d8d0d8'),
        put(tank, (-330, 0, -170)),
        put(case, (120, 0, -140), -14, w=84, text='ROOF CLUB'),
        put(plant, (196, 0, -190), h=150),
        put(plant, (-150, 0, -235), h=120, pot='#5a8ab0', seed=5),
        put(amp, (34, 0, -185), 6, cloth='#8a5a4a', trim='#e8b76a'),
        put(chair, (-90, 0, -130), 40, seat='#3f8a7a'),
        put(bulbs, a=(-420, 385, -250), b=(210, 300, -240), n=11),
        put(bulbs, a=(210, 300, -240), b=(330, 420, 60), n=6),
        put(Place.tube, (210, 0, -240), path=[(0, 0, 0), (0, 302, 0)], r=3, colour='#6a5a60'),
    ],
    near=[
        put(leaves, (-1.15, -1.12, 240), o=(0, 0, 0), r=40, n=700, size=3.6, colour='#5aa878', seed=6),
        put(leaves, (-1.15, -1.12, 240), o=(0, 0, 0), r=42, n=60, size=3.2, colour='#ffa0c0', seed=7),
        put(leaves, (1.05, 1.0, 260), o=(0, 0, 0), r=44, n=700, size=3.6, colour='#5aa878'),
    ],
)

HALL = dict(  # from the hall
    eye=(-30, 40, 560),
    at=(0, 176, 0),
    fov=41,
    wide=((0, 60, 640), (0, 165, 0), 38),
    far=[
        put(ground, (0, -130, 0), colour='#1c1838'),
        put(Place.box, x0=-900, x1=900, y0=-130, y1=900, z0=-660, z1=-640, colour='#2a2450'),
        put(light_wall, (0, 0, -470)),
        put(curtain, (-680, 0, -400), 8, w=300, h=560, colour='#5a2a78', fold=30),
        put(curtain, (390, 0, -360), -8, w=300, h=560, colour='#5a2a78', fold=30),
    ],
    mid=[
        put(stage_floor),
        put(truss, (0, 30, -60), w=900, y=400),
        put(beams, (0, 0, -50), n=7),
        put(speaker, (-330, 0, -20), 16, w=110, h=230, d=80),
        put(speaker, (330, 0, -20), -16, w=110, h=230, d=80),
        put(amp, (-180, 0, -190), 10, w=90, h=84),
        put(keys, (190, 0, -170), -18),
        put(drums, (0, 0, -290)),
        put(confetti, (0, 0, -60)),
    ],
    near=[put(fans, (0, -0.80, 235)), put(confetti, (0, -0.4, 240), w=300, h=150, d=100, n=60, size=2.0)],
)

SETUP = dict(  # the same hall on the day before: the lamps hang low, nothing is where it belongs
    eye=(20, 116, 440),
    at=(0, 148, 0),
    fov=48,
    wide=((30, 118, 520), (0, 142, 0), 40),
    far=[
        put(
            room,
            (0, 0, -60),
            w=1500,
            d=1000,
            h=420,
            walls='#7a86a8',
            floor='#8a8494',
            top='#5a6484',
            skirt=None,
            mirror=0.12,
            pattern='planks',
            size=30,
        ),
        put(curtain, (-420, 0, -520), w=340, h=400, colour='#8a3a5a', fold=30),
        put(curtain, (560, 0, -520), w=300, h=400, colour='#8a3a5a', fold=30),
        *[put(tubes, (x, 130, 0), n=4, gap=190, z=60) for x in (-210, 210)],
    ],
    mid=[
        put(truss, (0, 0, -210), w=1100, y=236, colour='#c8ccd8'),
        *[
            put(pendant, (x, 0, -196), y=216, r=13, top=236, colour='#2a2c40', power=0.2)
            for x in (-330, -220, -110, 110, 220, 330)
        ],
        put(ladder, (-138, 0, -190), 76),
        put(drums, (20, 0, -330)),
        put(keys, (200, 0, -150), -24),
        put(case, (290, 0, -250), 8, w=90, h=70, text='TOUR 7'),
        put(case, (300, 70, -250), -6, w=70, h=40, colour='#c8503a'),
        put(case, (-330, 0, -210), 20, w=80, h=60, colour='#3a6a9a'),
        put(amp, (-110, 0, -250), 14, w=84, h=80),
        put(cable, pts=[(-230, -60), (-120, 30), (10, -40), (90, 40), (190, -100)]),
        put(cable, pts=[(-330, -160), (-190, -20), (-60, 60), (60, -30), (300, -200)]),
    ],
    near=[
        put(case, (-0.95, -1.35, 240), 14, w=60, h=50, colour='#2a2c48'),
        put(amp, (1.0, -1.45, 240), 200, w=60, h=54),
    ],
)

FROM_ABOVE, FROM_BELOW = ('#FFB43D', '#FF5C8A', '#7B6BFF', '#3aa0ff'), ('#FF5C8A', '#9B6BFF', '#3aa0ff')
STAGE = dict(  # from the stage
    eye=(30, 118, 430),
    at=(0, 160, 0),
    fov=48,
    wide=((0, 125, 520), (0, 160, 0), 40),
    far=[
        put(ground, (0, -130, 0), colour='#2a2450'),
        put(
            Place.box,
            (0, 0, -2200),
            x0=-2400,
            x1=2400,
            y0=-130,
            y1=2600,
            z0=-20,
            z1=0,
            colour='#2e2858',
            pattern='ribs',
            size=90,
        ),
        put(crowd, (0, -130, -260), rows=20, n=34, gap=62, rise=11, colour='#5a4488', power=1.2),
        put(beams, (0, 260, -1500), n=13, w=2600, power=16, beam=0.016, to=(0, 0, 900), fan=0.75, colours=FROM_ABOVE),
        put(
            beams,
            (0, -60, -1650),
            n=8,
            w=2000,
            y=0,
            power=20,
            beam=0.02,
            to=(0, 1500, 300),
            fan=-0.5,
            wide=8,
            colours=FROM_BELOW,
        ),
    ],
    mid=[
        put(stage_floor, (0, 0, -270), d=-900),
        put(Place.box, (0, 0, -138), x0=-560, x1=560, y0=0, y1=4, z0=0, z1=5, colour='#FF8AC0', emit=4, lights=0.4),
        put(amp, (-150, 0, -60), 200, w=74, h=40),
        put(amp, (150, 0, -60), 160, w=74, h=40),
        put(
            beams, (0, 0, 60), n=3, w=500, y=520, to=(0, 0, -160), beam=0.012, power=10, colours=('#ffe4c0', '#ffd0e8')
        ),
    ],
    near=[put(confetti, (0, -0.6, 230), w=300, h=200, d=100, n=60, size=2.0)],
)

MIRRORS = dict(
    eye=(70, 122, 400),
    at=(-10, 148, 0),
    fov=48,
    wide=((90, 125, 420), (0, 138, 0), 44),
    far=[
        put(
            room,
            w=760,
            d=560,
            walls='#f4f0f0',
            floor='#d4b494',
            top='#f4f2f4',
            mirror=0.16,
            left=[(x, x + 130, 70, 240) for x in (200, 360, 520, 680)],
        ),
        put(looking_glass, (0, 0, -277)),
        put(Place.tube, path=[(-330, 96, -262), (330, 96, -262)], r=2.6, colour='#c88a58', side=(0, 1, 0)),
        *[
            put(Place.box, (x, 0, 0), x0=-1.5, x1=1.5, y0=16, y1=232, z0=-277, z1=-275.5, colour='#c8b8b0')
            for x in (-330, -110, 110, 330)
        ],
        put(tubes, (0, 20, -60), 90, n=3, gap=200, z=200, power=0.5),
    ],
    mid=[
        put(bunting, (0, 0, -120), a=(-380, 292, 0), b=(40, 286, 0)),
        put(bunting, (0, 0, -120), a=(40, 286, 0), b=(380, 294, 60)),
        put(speaker, (-215, 0, -215), 24, w=52, h=100),
        put(speaker, (235, 0, -215), -24, w=52, h=100),
        put(plant, (290, 0, -150), h=140),
        put(case, (-290, 0, -80), 60, w=60, h=34, colour='#FF8AB0', text='P.P.'),
        put(stool, (180, 0, -170), h=44, seat='#FFC43D'),
    ],
    near=[put(plant, (-1.0, -1.55, 230), h=100, n=12, seed=4)],
    back=[put(sofa, (60, 0, 560), 180, colour='#e88aa0'), put(shelf, (-60, 0, 660), 180, w=170, h=170)],
)

CAFE = dict(
    eye=(-56, 118, 440),
    at=(0, 146, 0),
    fov=46,
    wide=((-30, 122, 520), (0, 140, 0), 40),
    far=[
        put(
            room,
            (0, 0, -40),
            w=820,
            d=560,
            h=310,
            walls='#8a5a60',
            floor='#a06a44',
            top='#6a4450',
            skirt='#5a3024',
            mirror=0.2,
            holes=[(560, 740, 80, 236)],
        ),
        put(Place.box, x0=-410, x1=410, y0=0, y1=98, z0=-320, z1=-316, colour='#6a3a28', pattern='planks', size=24),
        put(Place.box, x0=-410, x1=410, y0=98, y1=103, z0=-320, z1=-311, colour='#a8643c'),
        put(window, (150, 0, -318), w=180, h=156, y=80, colour='#5a3024', nx=3),
        put(city, (300, -100, 500), w=3600, h=600, lit=0.5, emit=1.4, colours=('#3a3a78', '#2e2e68', '#282858')),
        put(shelf, (-250, 108, -318), w=176, h=146, rows=3, kind='bottles', colour='#a8643c'),
        put(Place.lamp, at=(-160, 268, -270), colour='#ffb868', power=1.3, r=30),
        put(picture, (-40, 0, -318), texture=poster('LAST\nTRAM', 'u02', 0), w=44, h=60, y=112, frame='#e8b76a'),
        put(picture, (-330, 0, -318), texture=poster('BLUE\nPLUM', 'u02', 1), w=44, h=60, y=130, frame='#e8b76a'),
        put(sign, (10, 0, -314), text='Velvet Hour', colour='#ff9ad0', w=180, h=50, y=212, power=0.9),
    ],
    mid=[
        put(rafters, w=820, h=310),
        put(counter, (-260, 0, -200), 8, w=270),
        *[put(stool, (x, 0, z)) for x, z in ((-330, -120), (-255, -132), (-180, -142))],
        put(piano, (120, 0, -250), -10),
        put(stand, (20, 0, -70), h=128),
        *[
            put(pendant, (x, 0, z), y=y, power=3.2)
            for x, z, y in ((-300, -170, 214), (-190, -190, 222), (110, -170, 226), (290, -120, 205))
        ],
        put(table, (270, 0, -80), r=34),
        put(chair, (330, 0, -110), -60),
        put(plant, (330, 0, -260), h=150, leaf='#3f7a5a'),
    ],
    near=[put(pendant, (0.72, 0.70, 250), y=0, top=90, power=1.0, r=13)],
)

# Under the lid of the café's piano, where the Chairman lives with her family.
GREY, WHITE_CAT, GINGER = ('#8088a0', '#e8ecf4'), ('#f6f0ea', '#ffffff'), ('#e8944a', '#ffe8cc')
PIANO = dict(
    eye=(4, 66, 62),
    at=(0, 3, 0),
    fov=44,
    wide=((4, 56, 66), (0, 9, -2), 34),
    far=[put(inside_piano), put(Place.lamp, at=(-26, 80, 30), colour='#ffd8a0', power=1.6)],
    mid=[
        put(
            cats,
            (0, 2, 0),
            rows=[
                (*WHITE_CAT, 0.78, (-3, 0, -6), 6),
                (*GINGER, 0.42, (-13, 0, 6), 22),
                (*WHITE_CAT, 0.40, (-3, 0, 14), 6),
                (*GREY, 0.44, (8, 0, 11), -10),
                (*GINGER, 0.38, (11, 0, -11), -20),
                (*WHITE_CAT, 0.36, (-17, 0, -12), 24),
            ],
        )
    ],
    near=[],
)

WORKSHOP = dict(
    outside=1000,
    eye=(60, 96, 430),
    at=(0, 146, 0),
    fov=48,
    wide=((50, 100, 520), (0, 140, 0), 40),
    far=[
        put(
            room,
            (0, 0, -20),
            w=860,
            d=600,
            h=380,
            walls='#d0b8a8',
            pattern='tiles',
            size=80,
            floor='#b0a8a0',
            mirror=0.06,
            top='#6a5a60',
            skirt=None,
            holes=[(90, 300, 130, 320), (560, 770, 130, 320)],
            left=[(300, 480, 130, 320), (560, 740, 130, 320)],
        ),
        put(Place.box, x0=-130, x1=130, y0=0, y1=380, z0=-320, z1=-319, colour='#c8907a', pattern='bricks', size=26),
        *[put(window, (x, 0, -320), w=210, h=190, y=130, colour='#4a5a60', nx=5, ny=4) for x in (-340, 130)],
        put(swallow, (0, 0, -319), w=250, y=150),
        put(city, (0, -150, 900), w=5000, h=420, rows=2),
    ],
    mid=[
        put(
            Place.quad,
            corners=[(-170, 1, -210), (170, 1, -210), (190, 1, 90), (-190, 1, 90)],
            colour='#3a5a78',
            vary=0.4,
        ),
        put(rafters, w=860, h=380, t=20),
        put(drums, (-20, 0, -160), 6),
        put(amp, (-165, 0, -150), 24, w=78, h=74),
        put(amp, (-168, 74, -152), 22, w=74, h=44, cloth='#8a3a34'),
        put(amp, (170, 0, -140), -22, w=84, h=96, trim='#FFD23D'),
        put(guitar, (118, 0, -70), -20, colour='#FFD23D'),
        put(tools, (-428, 0, 60), 90),
        put(shelf, (260, 0, -312), w=140, h=118, rows=3, colour='#6a4a3a'),
        put(cable, pts=[(-160, -130), (-110, -40), (-20, -60), (60, 20), (150, -120)]),
        put(case, (-290, 0, -60), 50, w=90, text='IRON SWALLOW'),
        put(pendant, (0, 0, -90), y=296, r=24, colour='#3a4a50', top=380, power=1.6),
    ],
    near=[put(amp, (-0.95, -1.45, 240), 150, w=66, h=60), put(guitar, (0.98, -1.5, 240), -30, colour='#3a6ab0')],
)

STUDIO = dict(
    outside=900,
    eye=(-50, 120, 400),
    at=(0, 138, 0),
    fov=46,
    wide=((-40, 122, 460), (0, 132, 0), 40),
    far=[
        put(
            room,
            (0, 0, -20),
            w=640,
            d=520,
            h=290,
            walls='#4a4486',
            floor='#4a4070',
            top='#3a3670',
            skirt='#6a62a8',
            holes=[(90, 550, 66, 258)],
        ),
        put(window, (-230, 0, -282), w=460, h=192, y=66, nx=3, ny=1, colour='#6a62a8', drops=22.0),
        put(city, (0, -420, 300), w=4600, h=620, lit=0.42, emit=2.2, colours=('#34408a', '#2a3478', '#222c68')),
        put(sign, (-330, 60, -1150), text='ラーメン', colour='#FF7AD9', w=330, h=110, y=0, emit=5),
        put(sign, (330, 170, -1150), text='MOON', colour='#7CE8E0', w=330, h=110, y=0, emit=5),
        put(sign, (-60, 250, -1150), text='RADIO', colour='#FFC43D', w=330, h=110, y=0, emit=5),
    ],
    mid=[
        put(moonlamp, (64, 238, -130)),
        put(desk, (70, 0, -160), -6),
        put(chair, (40, 0, -80), 160, seat='#9B6BFF', colour='#2a2848'),
        put(keys, (-190, 0, -140), 28),
        put(plant, (236, 0, -210), h=130, leaf='#3f8a8a'),
        put(shelf, (-318, 0, -40), 90, w=150, h=130, rows=4, kind='records', colour='#5a4a88'),
        put(
            Place.tube,
            path=[(-300, 278, -270), (300, 278, -270)],
            r=2,
            colour='#FF7AD9',
            side=(0, 1, 0),
            emit=5,
            lights=0.5,
        ),
        put(Place.lamp, at=(0, 262, -235), colour='#FF7AD9', power=1.1, r=60),
        put(Place.lamp, at=(-150, 240, 160), colour='#a8a0ff', power=1.2, r=40),
        put(floor_lamp, (-110, 0, -200)),
        put(bulbs, (0, 0, -262), a=(-300, 268, 0), b=(300, 268, 0), n=13, sag=16, r=3, power=0.16),
        put(picture, (-318, 0, -160), 90, texture=poster('NEON\nTIDE', 'u04', 0), w=60, h=84, y=150),
        put(picture, (-318, 0, 110), 90, texture=poster('100\nNIGHTS', 'u04', 1), w=60, h=84, y=150),
    ],
    near=[put(bulbs, (0, 1.04, 240), a=(-170, 6, 0), b=(170, -4, 0), n=9, sag=9, r=3.2, power=0.05)],
)


FAR_HOUSES = [
    (-210, -340, 700, 0, 'KAEDE RECORDS', '#27C4F4', '#5a4a80', '#ffd08a', '#c8504a'),
    (-222, -610, 830, 1, 'ラーメン', '#FF9A4A', '#7a4a60', '#ffb060', '#c8504a'),
    (-210, -880, 960, 2, 'ARCADE', '#FF5C8A', '#4a5a8a', '#c8a8ff', '#c8504a'),
    (210, -600, 760, 5, 'カラオケ', '#FFC43D', '#6a4a78', '#ffe0a8', '#3a7a9a'),
    (220, -870, 870, 6, 'TEA HOUSE', '#7CE8E0', '#4a5a80', '#ffc878', '#3a7a9a'),
    (210, -1140, 980, 7, 'BOOKS', '#FF7AD9', '#7a5a70', '#ffd8a0', '#3a7a9a'),
]
NEAR_HOUSES = [
    (-216, -70, 900, 11, '喫茶 NOCTURNE', '#FF7AD9', '#6a4a80', '#ffd08a', '#8a3a78'),
    (-222, 192, 900, 21, 'GUITARS', '#FFC43D', '#5a5088', '#ffd08a', '#c8504a'),
    (-222, 454, 900, 22, None, None, '#5a5088', '#ffd08a', '#c8504a'),
    (222, -68, 900, 23, '花 FLOWERS', '#FF8AB0', '#7a5078', '#ffd8b0', '#c8504a'),
    (222, 194, 900, 24, None, None, '#5a5088', '#ffd08a', '#c8504a'),
    (216, -330, 900, 12, 'LIVE 音楽', '#27C4F4', '#54508a', '#ffd08a', '#3a6ab0'),
]
NEON = dict(
    eye=(30, 112, 450),
    at=(0, 176, 0),
    fov=50,
    wide=((20, 115, 520), (0, 160, 0), 44),
    far=[
        put(ground, colour='#6a6a88', pattern='tiles', size=60, mirror=0.3),
        put(city, (0, 0, -400), w=5000, h=900, lit=0.5, emit=1.6, colours=('#3a3a80', '#2e2e70', '#282860')),
        *street(FAR_HOUSES),
    ],
    mid=[
        *street(NEAR_HOUSES),
        put(blade, (-176, 0, -130), text='カフェ', colour='#e83a8a', y=290, h=104),
        put(blade, (176, 0, -150), text='LIVE', colour='#2a8ad8', y=270, h=140),
        put(blade, (-172, 0, -420), text='音楽堂', colour='#8a4ae0', y=300, h=120),
        put(blade, (172, 0, -470), text='ゲーム', colour='#e8803a', y=310, h=120),
        put(blade, (-170, 0, -720), text='SING', colour='#2ab088', y=280, h=140),
        put(blade, (170, 0, -800), text='夜市', colour='#e83a5a', y=300, h=90),
        put(vending, (-178, 0, -60), 70),
        put(streetlamp, (160, 0, -220), 180, h=330, power=3),
        put(lanterns, (0, 372, -260)),
        put(lanterns, (0, 412, -590), colours=('#ffb060', '#ff7a5a')),
        put(lanterns, (0, 452, -920)),
        *[put(wire, (0, y, z)) for y, z in ((470, -90), (560, -280), (520, -420))],
    ],
    near=[put(lantern, (-0.80, 0.62, 250)), put(lantern, (0.86, 0.74, 280), colour='#ffb060', text='夜')],
)

# A small town on the line where no tram comes at night; everybody sleeps.
ASLEEP = dict(w=300, floors=130, shop=None, stripes='#5a6a90')
HALT = dict(
    eye=(24, 112, 460),
    at=(0, 176, 0),
    fov=50,
    wide=((20, 120, 540), (0, 166, 0), 42),
    far=[
        put(ground, (0, -2, 0), colour='#98a8b8', w=12000, d=14000),
        put(hills, z=-6500, h=2300, colour='#6a80a8', seed=3),
        put(hills, (1500, -100, 0), z=-4200, h=900, colour='#5a7098', seed=5),
        put(tree, (-520, 0, -1150), h=620, r=200, colour='#5a7a90', seed=2),
        put(tree, (640, 0, -1250), h=700, r=220, colour='#5a7a90', seed=3),
        put(house, (-560, 0, -880), 18, **ASLEEP, h=470, colour='#6a6a98', seed=42),
        put(house, (-190, 0, -980), **ASLEEP, h=400, colour='#7a6a90', seed=7),
        put(house, (240, 0, -900), -16, **ASLEEP, h=480, colour='#5f6a98', seed=33),
        put(poles, (330, 0, -420), n=4, gap=520, h=620),
    ],
    mid=[
        put(crossing, (70, 0, -330)),
        put(shelter, (-112, 0, -170), 20, colour='#6a6088', roof='#4a5a90', name='MINAMI PASS  みなみ峠', posters=()),
        put(pendant, (-112, 0, -150), 20, y=186, top=222, r=12, power=2),
        put(streetlamp, (92, 0, -250), 180, h=400, power=5),
        put(vending, (146, 0, -170), -28, colour='#4a78c8'),
    ],
    near=[],
)

FRAMED = dict(w=66, h=92, y=100, frame='#3a3a58')
CORRIDOR = dict(
    eye=(22, 116, 430),
    at=(0, 142, 0),
    fov=48,
    wide=((40, 118, 420), (0, 136, 0), 44),
    far=[
        put(
            room,
            (0, 0, -500),
            w=330,
            d=1000,
            h=290,
            walls='#8a9ab8',
            floor='#7a8298',
            top='#6a7290',
            pattern=None,
            skirt='#5a6484',
            mirror=0.22,
            blur=0.1,
            holes=[(95, 235, 0, 216)],
        ),
        put(Place.box, x0=-165, x1=-163, y0=9, y1=96, z0=-1000, z1=700, colour='#3f8a98', vary=0.08),
        put(Place.box, x0=163, x1=165, y0=9, y1=96, z0=-1000, z1=700, colour='#3f8a98', vary=0.08),
        put(Place.box, x0=-165.5, x1=-163.5, y0=9, y1=101, z0=-1000, z1=700, colour='#f4e4b8', vary=0.08),
        put(Place.box, x0=163.5, x1=165.5, y0=9, y1=101, z0=-1000, z1=700, colour='#f4e4b8', vary=0.08),
        put(pipes),
        put(tubes, (30, 0, -60), n=4, gap=250),
        put(stage_door, (0, 0, -1300)),
        put(sign, (0, 0, -994), text='STAGE', colour='#7CE8A0', w=120, h=34, y=226),
        put(picture, (-163, 0, -90), 90, texture=poster('PRISM\nPARADE', 'u01', 0), **FRAMED),
        put(picture, (-163, 0, -200), 90, texture=poster('VELVET\nHOUR', 'u02', 1), **FRAMED),
        put(picture, (-163, 0, -310), 90, texture=poster('IRON\nSWALLOW', 'u03', 2), **FRAMED),
        put(picture, (-163, 0, -420), 90, texture=poster('NEON\nTIDE', 'u04', 3), **FRAMED),
    ],
    mid=[
        put(case, (-112, 0, -130), 4, w=76, h=70, text='TOUR 7'),
        put(case, (-116, 70, -132), 10, w=60, h=38, colour='#7a2a48'),
        put(rack, (118, 0, -170), 90),
        put(case, (118, 0, -330), w=66, h=90),
        put(amp, (112, 0, -30), -50, w=56, h=54),
        put(cable, pts=[(-90, -90), (-30, -200), (40, -420), (20, -900)]),
        put(guitar, (-116, 0, -50), 50, colour='#27C4F4'),
    ],
    near=[put(case, (-0.95, -1.30, 240), 12, w=60, h=50, colour='#2a2c48')],
)

TOWN = ('#3a3f88', '#2c3070')
TRAM = dict(
    eye=(16, 126, 330),
    at=(0, 130, 0),
    fov=50,
    wide=((10, 126, 350), (0, 126, 0), 46),
    far=[
        put(ground, (0, -60, 0), colour='#2a2c58'),
        put(city, (-1500, -60, 0), 90, w=4200, z=-300, rows=2, h=420, lit=0.45, emit=2.0, colours=TOWN),
        put(city, (1500, -60, 0), -90, w=4200, z=-300, rows=2, h=420, lit=0.45, emit=2.0, colours=TOWN),
        put(city, (0, -60, 0), w=4000, z=-2600, rows=2, h=460, lit=0.5, emit=2.2, colours=TOWN),
        put(tram),
    ],
    mid=[],
    near=[],
)

GALA = dict(  # all four units' colours
    eye=(0, 118, 430),
    at=(0, 150, 0),
    fov=48,
    wide=((0, 110, 520), (0, 120, 0), 40),
    far=[put(Place.box, x0=-900, x1=900, y0=-130, y1=900, z0=-460, z1=-440, colour='#2a2450'), put(rays, (0, 0, -330))],
    mid=[
        put(stage_floor, (0, 0, -60)),
        put(Place.box, x0=-220, x1=220, y0=0, y1=34, z0=-140, z1=14, colour='#4a3f80', mirror=0.25, blur=0.08),
        put(Place.box, x0=-220, x1=220, y0=31, y1=34, z0=14, z1=16, colour='#FFC43D', emit=3, lights=0.4),
        put(truss, (0, -20, -160), w=900, y=330),
        put(beams, (0, -110, -150), n=8, w=620, beam=0.05),
    ],
    near=[],
)

PLACES = dict(
    gala=GALA,
    bus=BUS,
    hall=HALL,
    setup=SETUP,
    stage=STAGE,
    mirrors=MIRRORS,
    roof=ROOF,
    cafe=CAFE,
    piano=PIANO,
    workshop=WORKSHOP,
    studio=STUDIO,
    neon=NEON,
    halt=HALT,
    corridor=CORRIDOR,
    tram=TRAM,
)

NIGHT = [(0, '#0c1236'), (0.5, '#1c2560'), (0.85, '#3a3f8a'), (1, '#5a5aa8')]

DUSK = [(0, '#2b2a6b'), (0.45, '#6a4aa8'), (0.7, '#d0689a'), (0.88, '#ff9a72'), (1, '#ffd890')]

LIGHTS = dict(
    day=dict(
        sun=((0.55, 0.9, 0.55), '#fff2d8', 2.5),
        sky=0.66,
        fill=0.25,
        haze=('#b8dcf4', 14000),
        exposure=0.85,
        lamps=0,
        dome=dict(
            colours=[(0, '#2a78dc'), (0.5, '#52a4f0'), (0.85, '#a4daf8'), (1, '#e0f4fc')],
            clouds=19,
            dark='#a4bcf0',
            streaks=0.3,
            bright=1.35,
            seed=10,
        ),
    ),
    sunset=dict(
        sun=((0.75, 0.30, -0.5), '#ffbe80', 4.5),
        sky=(0.75, 0.72, 1.1),
        fill=0.25,
        rest='#7a6ab0',
        haze=('#ff9a80', 11000),
        exposure=0.95,
        dome=dict(
            colours=DUSK, sun=(9, 12, 2.2, '#ffb060'), clouds=17, lit='#ffc8a4', dark='#94589e', streaks=0.5, seed=4
        ),
    ),
    rain=dict(
        sun=((0.1, 1, 0.3), '#c8d4e8', 0.45),
        spread=0.7,
        sky=1.1,
        fill=0.3,
        haze=('#8a9cc0', 3800),
        exposure=1.1,
        wet=0.7,
        rain=1,
        lamps=1.6,
        dome=dict(
            colours=[(0, '#5a6a94'), (0.6, '#7a8cb4'), (1, '#a8b8d4')],
            clouds=26,
            lit='#8c9cc0',
            dark='#5c6a94',
            streaks=0.5,
        ),
    ),
    night=dict(
        sun=((-0.5, 0.7, 0.4), '#8aa0ff', 0.35),
        sky=1.0,
        fill=0.2,
        rest='#4a4a90',
        haze=('#3a3f8a', 12000),
        exposure=1.5,
        dome=dict(
            colours=NIGHT,
            moon=(-7, 21, 2.2, '#c8d0ff'),
            stars=7000,
            bright=0.62,
            clouds=9,
            lit='#5a64a8',
            dark='#262e6a',
        ),
    ),
    dawn=dict(
        sun=((-0.6, 0.30, -0.5), '#ffd0b0', 3.4),
        sky=(0.9, 0.86, 1.1),
        fill=0.3,
        rest='#9a90d0',
        haze=('#ffc8c0', 11000),
        exposure=1.0,
        lamps=0.3,
        dome=dict(
            colours=[(0, '#4a66c8'), (0.5, '#9a94e4'), (0.8, '#ffb8c0'), (1, '#fff0c8')],
            sun=(-9, 8, 2.0, '#ffd8a0'),
            clouds=15,
            lit='#ffdccc',
            dark='#a890cc',
            streaks=0.6,
            seed=7,
        ),
    ),
    aurora=dict(
        sun=((0.2, 0.9, -0.2), '#7cf0d0', 0.5),
        sky=1.1,
        fill=0.25,
        rest='#4a6a98',
        haze=('#2a5a88', 12000),
        exposure=1.5,
        dome=dict(colours=NIGHT, stars=7000, bright=0.8, aurora=('#5cf0c0', '#9a7aff')),
    ),
    show=dict(
        sky=0.1,
        fill=0.25,
        rest='#6a4a98',
        haze=('#5a3a8a', 6000),
        exposure=1.0,
        dome=dict(colours=[(0, '#1a1438'), (1, '#2a2050')]),
    ),
    morning=dict(
        sun=((-0.8, 0.55, 0.15), '#fff6ea', 7.0),
        sky=1.1,
        fill=0.8,
        rest='#ccd4ec',
        exposure=1.2,
        air=0.002,
        lamps=0.4,
        dome=dict(colours=[(0, '#5aa8f0'), (1, '#e0f4fc')], clouds=8, dark='#a8bce8'),
    ),
    gold=dict(
        sun=((-0.80, 0.50, 0.22), '#ffe0b4', 8.0),
        sky=1.6,
        fill=1.2,
        rest='#c8b0b0',
        exposure=1.5,
        air=0.02,
        dome=dict(colours=DUSK, clouds=10, lit='#ffd0a0', dark='#b06a9a'),
    ),
    velvet=dict(
        sky=1.0, fill=1.0, rest='#c89a88', exposure=1.7, haze=('#6a3a68', 9000), dome=dict(colours=NIGHT, stars=200)
    ),
    lamps=dict(
        sky=0.8, fill=0.5, rest='#a86050', exposure=1.0, haze=('#5a3058', 9000), dome=dict(colours=NIGHT, stars=200)
    ),
    four=dict(
        sky=1.5,
        fill=1.0,
        rest='#7a72d0',
        exposure=2.0,
        haze=('#3a4a9a', 3600),
        dome=dict(colours=[(0, '#141c50'), (1, '#4a5aa8')], clouds=8, lit='#4a5a98', dark='#2a3470'),
    ),
    snow=dict(
        sky=1.4,
        fill=0.9,
        rest='#7a80d0',
        exposure=1.6,
        snow=0.9,
        haze=('#5a6ab0', 3600),
        dome=dict(colours=[(0, '#1c2458'), (1, '#6a76b8')], clouds=12, lit='#6a78b8', dark='#3a4480'),
    ),
    neon=dict(
        sky=1.0,
        fill=0.4,
        rest='#6a50a8',
        exposure=0.95,
        wet=0.6,
        haze=('#7a4ab8', 2300),
        dome=dict(colours=NIGHT, clouds=8, lit='#5a54a8', dark='#2a2868', stars=150),
    ),
    tubes=dict(sky=0.3, fill=0.5, rest='#8a96c0', exposure=0.9, haze=('#8a8ac0', 6000), dome=dict(colours=NIGHT)),
)
LIGHTS.update(stick=LIGHTS['night'], sticks=LIGHTS['night'], pen=LIGHTS['day'], coin=LIGHTS['sunset'])
LIGHTS.update(dough=LIGHTS['four'], tape=LIGHTS['tubes'])

RAIN = dict(without=('leaves',), view=((-40, 128, 370), (26, 140, 0), 40), blur=(0.0045, 0.0015, 0.003))

BLUE = ('#3a8aff', '#5aa8ff', '#2a70f0')
DARK = dict(without=('beams', 'confetti'), weather=dict(exposure=1.1))

# The pictures that stories call. view: another camera for upright windows, more: what else is there, without: what
# isn't there then, change: what is different about a thing.
STORIES = {
    'gala/show': {},
    **{f'bus/{n}': {} for n in ('day', 'sunset')},
    'bus/rain': RAIN,
    # Close to the timetable: somebody changes it.
    'bus/pen': dict(
        change=dict(stop=dict(mended=True)),
        more=[put(passenger, (72, 0, -6))],
        without=('grass', 'leaves'),
        view=((142, 170, 128), (90, 160, -56), 44),
        wide=((150, 166, 120), (92, 162, -56), 34),
        blur=(0.006, 0, 0.003),
    ),
    # Where the coin comes to lie.
    'bus/coin': dict(
        more=[put(coin, (76, 1.2, 0), 20)],
        without=('grass', 'leaves'),
        view=((88, 15, 24), (80, -0.5, 0), 52),
        wide=((88, 11, 22), (79.5, 1, -1), 32),
        blur=(0.008, 0.0015, 0.003),
    ),
    'hall/show': {},
    'setup/tubes': dict(weather=dict(lamps=2, exposure=1.2)),
    # One of four hundred.
    'setup/tape': dict(
        without=('case', 'amp'),
        more=[put(taped_cable, pts=[(-90, 60), (-30, 20), (10, 34), (60, 0), (150, 10)])],
        view=((12, 62, 100), (14, 0, 24), 44),
        wide=((12, 50, 96), (14, 1, 22), 34),
        weather=dict(lamps=2, exposure=1.2),
        blur=(0.004, 0.001, 0.003),
    ),
    'stage/show': {},
    # A light stick far back, and then everybody's.
    'stage/night': dict(DARK, change=dict(box=dict(emit=0), crowd=dict(lit=()))),
    'stage/stick': dict(DARK, change=dict(box=dict(emit=0), crowd=dict(lit=((12, 17),), sticks=BLUE))),
    'stage/sticks': dict(DARK, weather=dict(exposure=2.2), change=dict(box=dict(emit=0), crowd=dict(sticks=BLUE))),
    # Nobody is seen in a picture's mirror: a curtain hangs before it where people stand.
    'mirrors/morning': dict(more=[put(curtain, (-130, 0, -262), w=460, h=236, colour='#fbe4e0', fold=30)]),
    **{f'roof/{n}': {} for n in ('day', 'sunset', 'night')},
    'cafe/velvet': dict(without=('stand',)),  # an artist stands there
    'piano/velvet': {},
    **{f'workshop/{n}': {} for n in ('gold', 'morning', 'snow')},
    'workshop/four': dict(weather=dict(lamps=4, snow=0.9, rest='#8a70a0')),
    # On the warm amp.
    'workshop/dough': dict(
        more=[put(dough, (-168, 118, -150))],
        view=((-128, 164, -64), (-167, 122, -150), 44),
        wide=((-128, 158, -64), (-167, 121, -150), 32),
        weather=dict(lamps=4, snow=0.9, rest='#8a70a0'),
        blur=(0.008, 0.001, 0.003),
    ),
    'studio/four': {},
    'studio/snow': dict(change=dict(window=dict(drops=0))),
    'neon/day': dict(
        change=dict(
            city=dict(lit=0.1, emit=0, colours=('#a8b4d8', '#94a4cc')), ground=dict(colour='#c8c0c0', mirror=0.08)
        ),
        weather=dict(sky=2.6, fill=1.6, rest='#d0c8d8'),
    ),
    **{f'neon/{n}': {} for n in ('night', 'neon', 'snow')},
    'halt/snow': {},
    'corridor/tubes': {},
    'corridor/night': dict(
        without=('tubes', 'sign'),
        change=dict(stage_door=dict(colour='#4a90ff', light='#5a9aff')),
        weather=dict(exposure=1.1),
    ),
    'tram/day': dict(
        change=dict(
            city=dict(lit=0, emit=0, colours=('#a8b8dc', '#90a4d0')),
            ground=dict(colour='#98c078'),
            tram=dict(to='KAEDE HILL  かえで丘'),
        ),
        weather=dict(sky=2.8, fill=2.8, rest='#f0ece4', exposure=1.0),
    ),
    'tram/rain': dict(weather=dict(rain=0, wet=0)),  # it rains outside
    'tram/lamps': {},
}
