"""What belongs to one kind of place: bus stop, street, stage, tram, roof, rooms."""
import numpy as np
from PIL import ImageFont

from cast.artists import UNITS
from clothes.rock import BIRD
from drawing.tracing import UNSEEN
from ground.colours import hexcode, rgb
from ground.vectors import rotation
from places.outdoors import crowd
from places.signs import board, ink, poster, shopfront, STEEL, timetable, write
from places.things import cup, monitor, picture, sign, speaker, spot, wall


def shelter(
    place,
    colour='#5f9a94',
    roof='#d8604a',
    name='KAEDE HILL  かえで丘',
    posters=(('PRISM\nPARADE', 'u01'), ('NEON TIDE', 'u04')),
):
    """A small wooden house for those who wait."""
    for x in (-110, 104):
        for z in (-60, 54):
            place.box(x, x + 7, 0, 218, z, z + 7, colour)
    place.box(-110, 110, 0, 210, -62, -57, colour, pattern='planks', size=14)
    for s in (-110, 108):
        place.box(s, s + 3, 0, 100, -60, 40, colour, pattern='planks', size=14)
    rim = [
        (x, y + d, z)
        for d in (0, -7)
        for x, y, z in ((-130, 212, 84), (130, 212, 84), (130, 246, -84), (-130, 246, -84))
    ]
    for q in ((0, 1, 2, 3), (4, 5, 6, 7), (0, 1, 5, 4), (1, 2, 6, 5), (0, 3, 7, 4)):
        place.quad([rim[i] for i in q], roof)
    place.box(-96, 96, 42, 47, -50, -14, '#c08a5a', pattern='planks', size=12)
    for x in (-88, 0, 82):
        place.box(x, x + 6, 0, 42, -48, -18, '#8a6248')
    place.box(-70, 70, 178, 202, 58, 61, '#f4ecd8')
    place.card(-66, 180, 132, 20, 61.3, board(name, '#38506a', '#f4ecd8', 660, 100))
    for i, (t, u) in enumerate(posters):
        with place.at((-58 + 72 * i, 0, -57)):
            picture(place, poster(t, *UNITS[u], i), 46, 64, 100)


def stop(place, mended=False):
    """The sign at which the bus is sung to. mended: somebody has made 7:44 of its 7:42, by hand."""
    place.lathe([(0, 0), (22, 0), (20, 9), (3, 12)], '#c8c4bc', 18)
    place.tube([(0, 8, 0), (0, 232, 0)], 2.6, '#f4f0e6')
    with place.at((0, 238, 3.4)):
        place.tube([(0, 0, -1.6), (0, 0, 1.6)], 29, '#f4f0e6', 30, (1, 0, 0))
        place.tube([(0, 0, -1.7), (0, 0, 1.9)], 25, '#e8605a', 30, (1, 0, 0))
        place.card(-21, -17, 42, 34, 2.1, board('BUS\n7', '#ffffff', '#e8605a', 128, 104))
    place.box(-20, 20, 128, 186, 2, 4, '#f8f4ea')
    place.card(-18, 130, 36, 54, 4.3, timetable(mended))


def passenger(place, coat='#5a6488', hat='#3e4666'):
    """Somebody on the way to work, seen from behind, who writes something in front of him."""
    place.tube(
        [(0, 0, 0), (0, 60, 0), (0, 104, 0), (0, 132, 0), (0, 143, 0)],
        [17, 19, 21, 20, 7],
        coat,
        20,
        (1, 0, 0),
        ry=[13, 14, 14, 12, 6],
    )
    for side in (-1, 1):
        place.tube([(9 * side, 0, 0), (9 * side, 22, 0)], 6, '#2e3450')
    place.tube([(-19, 131, 0), (-25, 106, 2), (-21, 84, -6)], [7, 6.5, 5], coat)
    place.tube([(18, 130, 0), (30, 133, -14), (36, 148, -30)], [7.5, 6.5, 4.6], coat, 16)
    place.ball((38, 153, -35), 4.4, '#f2c8a8', 14)
    place.tube([(36, 150, -34), (43, 162, -43)], 0.8, '#e2412e', 6)
    place.tube([(0, 140, 0), (0, 150, 0)], 5, '#f2c8a8')
    place.ball((0, 160, 0), 11, '#3a3040', 16, 1.15)
    place.lathe([(0, 176), (9, 175), (12.5, 170), (13, 166), (18, 164.5), (18, 163.5), (0, 163.5)], hat, 24)


def crossing(place, track=150, length=1400):
    """Tram rails from left to right, the bar down before them, and its red light."""
    place.box(-length, length, 0, 3, -track, 0, '#6a6478', pattern='planks', size=40)
    for z in (-track * 0.78, -track * 0.22):
        place.box(-length, length, 3, 9, z - 3, z + 3, '#a8acc0', mirror=0.3)
    place.tube([(-150, 0, 30), (-150, 214, 30)], 5, '#f0e8dc')
    place.box(-166, -134, 0, 96, 18, 44, '#e8c04a')
    for i in range(9):  # the bar's stripes
        x = -134 + i * 42
        place.tube([(x, 88 + i * 1.2, 30), (x + 42, 89.2 + i * 1.2, 30)], 3.6, ('#e8504a', '#f4f0e8')[i % 2])
    for x, shines in ((-166, 6), (-134, 0.3)):
        place.ball((x, 190, 40), 9, '#ff4a3a', 12, emit=shines)
    place.lamp((-166, 190, 70), '#ff5a4a', 0.8, r=9)


def poles(place, n=6, gap=620, h=760, side=1):
    """Along the road, with wires."""
    for i in range(n):
        place.tube([(0, 0, -i * gap), (0, h, -i * gap)], [12, 8], '#8a7a78')
        for y in (h - 30, h - 90):
            place.box(-70, 70, y, y + 9, -i * gap - 5, -i * gap + 5, '#7a6a6a')
        place.tube([(26, h - 190, -i * gap), (26, h - 130, -i * gap)], 15, '#9aa2b4')
        for x, y in ((-64, h - 18), (-20, h - 18), (62, h - 18), (-64, h - 78), (62, h - 78)):
            t = np.linspace(0, 1, 13)
            place.tube(
                np.stack([x + 0 * t, y - 130 * t * (1 - t) + 10, -i * gap + gap * (1 - t)], 1), 1.2, '#3a3648', 4
            )


def road(place, w=360, wet=0.12, edge='#c8c4c0'):
    """Away from us, with a kerb and white lines."""
    place.quad(
        [(-w / 2, 0.5, -9000), (w / 2, 0.5, -9000), (w / 2, 0.5, 900), (-w / 2, 0.5, 900)],
        '#7c7c8c',
        uv=[(0, 0), (w, 0), (w, 9900), (0, 9900)],
        pattern='puddles',
        size=110,
        mirror=wet,
        blur=0.10,
    )
    for z in np.arange(-6000, 900, 260):
        place.box(-5, 5, 0.5, 0.9, z, z + 130, '#f4f0e6')
    for x in (-w / 2 - 14, w / 2):
        place.box(x, x + 14, 0, 13, -9000, 900, edge)


def room(
    place,
    w=600,
    d=600,
    h=300,
    walls='#d8d0c8',
    floor='#b07a50',
    top='#e8e2da',
    pattern='planks',
    size=16,
    mirror=0.10,
    blur=0.12,
    holes=(),
    left=(),
    right=(),
    skirt='#f4efe6',
    vary=0.07,
    **k,
):
    """Back wall at z = -d/2, windows where the holes are; the side behind the camera is only seen in mirrors."""
    place.quad(
        [(-w / 2, 0, -d / 2), (w / 2, 0, -d / 2), (w / 2, 0, d * 1.2), (-w / 2, 0, d * 1.2)],
        floor,
        uv=[(0, 0), (w, 0), (w, d * 1.7), (0, d * 1.7)],
        pattern=pattern,
        size=size,
        mirror=mirror,
        blur=blur,
    )
    place.quad([(-w / 2, h, -d / 2), (w / 2, h, -d / 2), (w / 2, h, d * 1.2), (-w / 2, h, d * 1.2)], top, vary=vary)
    for o, turn, n, hs in (
        ((-w / 2, 0, -d / 2), 0, w, holes),
        ((-w / 2, 0, d * 1.2), 90, d * 1.7, left),
        ((w / 2, 0, -d / 2), -90, d * 1.7, right),
    ):
        with place.at(o, turn):
            wall(place, n, h, walls, hs, vary=vary, **k)
            if skirt:
                place.box(0, n, 0, 9, 0, 1.6, skirt)
    with place.at((w / 2, 0, d * 1.2), 180, UNSEEN):
        wall(place, w, h, walls, vary=vary, **k)


# The stage
def floorstage(place, w=1100, d=620, colour='#3a3560'):
    place.box(-w / 2, w / 2, -130, 0, -d, 130, colour, vary=0.05, mirror=0.45, blur=0.07, pattern='tiles', size=110)
    place.box(-w / 2, w / 2, -9, -3, 130, 133, '#FF8AC0', emit=3.5, lights=0.4)
    for x in np.linspace(-w / 2 + 60, w / 2 - 60, 9):
        place.box(x - 22, x + 22, -110, -30, 130, 132, '#4a4478')


def ledwall(place, w=700, h=340, y=60):
    """Rays, a disc and the unit's name in light."""

    def draw(d, W, H):
        for i in range(0, 28, 2):
            q = [i * np.pi / 14 + 0.1, (i + 1) * np.pi / 14 + 0.1]
            d.polygon(
                [(W / 2, H * 0.66)] + [(W / 2 + 900 * np.cos(v), H * 0.66 + 900 * np.sin(v)) for v in q], fill='#c8408c'
            )
        for r, c in ((0.31, '#ff8ac0'), (0.27, '#ffd24a'), (0.24, '#ff5c9a')):
            d.ellipse((W / 2 - r * H, H * (0.66 - r), W / 2 + r * H, H * (0.66 + r)), fill=c)
        write(d, (W * 0.30, H * 0.03, W * 0.70, H * 0.34), 'PRISM\nPARADE', '#ffffff')

    place.box(-w / 2 - 8, w / 2 + 8, y - 8, y + h + 8, -12, -1, '#20203a')
    place.card(-w / 2, y, w, h, 0, ink(700, 340, draw, '#7a2a86'), emit=1.15, lights=0.5, vary=0)
    place.lamp((0, y + h / 2, 60), '#ff7ab8', 3.0, to=(0, 0, 300), wide=170, r=90)


def beams(
    place,
    n=6,
    w=800,
    y=440,
    z=0,
    colours=('#FF5C8A', '#FFC43D', '#27C4F4', '#9B6BFF'),
    to=(0, 0, 120),
    power=9,
    beam=0.06,
    fan=0.9,
    wide=13,
):
    for i, x in enumerate(np.linspace(-w / 2, w / 2, n)):
        with place.at((x, y, z)):
            spot(
                place,
                (to[0] - x * fan + (60 if i % 2 else -60), to[1] - y, to[2]),
                colours[i % len(colours)],
                power,
                beam,
                wide,
            )


# Shops and trams
def blade(place, text, colour, back='#20203a', w=34, h=130, y=260, power=0.7):
    """A sign that juts out; its letters stand one below the other."""
    place.box(-w / 2 - 2, w / 2 + 2, y - 2, y + h + 2, -7, 7, back)
    t = board('\n'.join(text), '#ffffff', colour, 96, int(96 * h / w), '#ffffff')
    place.card(-w / 2, y, w, h, 7.4, t, emit=1.9, lights=0.4, vary=0)
    place.lamp((0, y + h / 2, 40), colour, power, r=25)


def house(
    place, w=260, h=900, colour='#6a5a80', shop='#ffd08a', name=None, tint='#FF5C8A', awn='#c8504a', seed=1, floors=150
):
    """A narrow town house: shop below, windows above. shop: its light; None: it is shut."""
    g = np.random.default_rng(seed)
    place.box(0, w, 0, h, -300, 0, colour, vary=0.2)
    place.box(8, w - 8, 0, 34, 0, 6, hexcode(rgb(colour) * 0.7))
    if shop:
        place.card(14, 34, w - 28, 140, 1, shopfront(seed, shop), emit=1.9, lights=0.6, vary=0)
        place.box(8, w - 8, 108, 112, 0, 5, '#3a2c3c')
        place.lamp((w / 2, 120, 60), shop, 2.2, r=50)
    else:
        for y in range(34, 174, 10):  # slats of the shutter
            place.box(14, w - 14, y, y + 8.5, 0, 2.5, hexcode(rgb(colour) * 1.25))
    for x in np.linspace(12, w - 16, 5 if shop else 2):
        place.box(x, x + 4, 0, 176, 0, 5, '#3a2c3c')
    for i, x in enumerate(np.arange(4, w - 8, 18)):  # the awning's stripes
        place.quad([(x, 214, 2), (x + 18, 214, 2), (x + 18, 182, 62), (x, 182, 62)], awn if i % 2 else '#f4ead8')
    if name:
        with place.at((w / 2, 0, 8)):
            sign(place, name, tint, w * 0.8, 42, 222, power=1.0, ring=True, back='#2a2238')
    for y in np.arange(300, h - 90, floors):
        for x in np.linspace(26, w - 86, 3 if w > 240 else 2):
            on = g.random() < 0.55
            place.box(
                x,
                x + 58,
                y,
                y + 84,
                0.2,
                1.2,
                ('#ffc878', '#ffe0a8', '#a8d8ff')[g.integers(3)] if on else '#3a4468',
                emit=1.5 if on else 0,
                lights=0.3,
                mirror=0.1,
            )
            place.box(x - 4, x + 62, y - 6, y, 0, 9, hexcode(rgb(colour) * 1.2)), place.box(
                x + 27, x + 31, y, y + 84, 0, 4, '#2a2438'
            )
            if g.random() < 0.4:
                place.box(x + 6, x + 50, y - 42, y - 10, 0, 26, '#a8a8b8')


def vending(place, colour='#e8504a'):
    """Drinks in a bright window; nobody's brand."""
    place.box(-50, 50, 4, 184, -38, 34, colour)
    place.box(-42, 42, 78, 172, 34, 34.6, '#f4f8ff', emit=1.5, lights=0.8)
    for r in range(3):
        for i in range(8):
            with place.at((-36 + i * 10.2, 82 + r * 30, 38)):
                place.lathe(
                    [(0, 0), (3.6, 0), (3.6, 15), (2, 19), (0, 19)],
                    ('#FF5C8A', '#FFC43D', '#2BAA83', '#27C4F4', '#8E3B7A')[(i + r) % 5],
                    8,
                    emit=0.35,
                )
    place.box(-32, 20, 18, 38, 34, 35, '#2a2438')
    place.lamp((0, 125, 70), '#dceaff', 1.4, r=30)


def tram(place, w=236, h=232, n=7, wood='#a86a44', green='#3f7a68', to='LAST TRAM  終電'):
    """Inside: benches along both sides, windows, straps, lamps. By day it is a bus."""
    step_ = 118
    L = n * step_
    place.box(-w / 2, w / 2, -4, 0, -L, 420, '#8a6a54', pattern='planks', size=11, mirror=0.14, blur=0.1)
    place.box(-w / 2, w / 2, h, h + 5, -L, 420, '#efe4cc')
    for s in (-1, 1):
        with place.at((s * w / 2, 0, 420 if s < 0 else -L), -s * 90):
            q = [(14 + i * step_, 14 + i * step_ + 90, 92, 178) for i in range(int((L + 420) / step_))]
            wall(place, L + 420, h, '#efe4cc', q, 6)
            place.box(0, L + 420, 0, 88, 0, 2, green, pattern='planks', size=10), place.box(
                0, L + 420, 86, 92, 0, 7, wood
            )
            for a, b, lo, hi in q:
                place.box(a - 3, a, lo, hi, -5, 2.5, wood), place.box(b, b + 3, lo, hi, -5, 2.5, wood), place.box(
                    a, b, 142, 145, -4, 1, wood
                )
            place.box(0, L + 420, 38, 48, 0, 46, '#8a2f48', vary=0.25), place.box(
                0, L + 420, 50, 84, 2, 12, '#8a2f48', vary=0.25
            ), place.box(0, L + 420, 0, 38, 0, 38, wood)
            for i in range(int((L + 420) / step_)):
                unit, c = (
                    ('VELVET HOUR', '#8E3B7A'),
                    ('NEON TIDE', '#27508a'),
                    ('PRISM PARADE', '#FF5C8A'),
                    ('IRON SWALLOW', '#c83a2e'),
                )[i % 4]
                place.card(20 + i * step_, 190, 78, 30, 2.4, board(unit, '#fff6e4', c, 260, 100))
        place.tube([(s * 62, 205, -L), (s * 62, 205, 420)], 1.6, '#d8b878', 8, (0, 1, 0), mirror=0.4)
        for z in np.arange(-L + 30, 300, 39):
            place.box(s * 62 - 1.2, s * 62 + 1.2, 182, 205, z - 0.6, z + 0.6, '#f0e8d8')
            a = np.linspace(0, 2 * np.pi, 17)
            place.tube(
                np.stack([s * 62 + 0 * a, 175 + 7.5 * np.cos(a), z + 7.5 * np.sin(a)], 1), 1.2, '#f0e8d8', 6, (1, 0, 0)
            )
        for z in np.arange(-L + 118, 240, 236):
            place.tube([(s * 70, 0, z), (s * 70, h, z)], 1.8, '#d8b878', 8, mirror=0.4)
    for z in np.arange(-L + 60, 400, 150):
        with place.at((0, h, z)):
            place.lathe([(0, -9), (13, -7), (16, 0)], '#fff0d0', 18, emit=3.2, lights=0)
            place.lathe([(16, -2), (18, 0)], '#d8b878', 18)
        place.lamp((0, h - 24, z), '#ffdca0', 0.85, r=12)
    with place.at((-w / 2, 0, -L)):
        wall(
            place,
            w,
            h,
            green,
            [(24, w / 2 - 26, 100, 186), (w / 2 - 18, w / 2 + 18, 100, 186), (w / 2 + 26, w - 24, 100, 186)],
            6,
        )
        place.box(w / 2 - 52, w / 2 + 52, 194, 222, 0, 4, '#20203a')
        place.card(w / 2 - 48, 196, 96, 24, 4.3, board('7  ' + to, '#ffb84a', '#20203a', 480, 120), emit=2.6, lights=0)


def counter(place, w=420, colour='#7a4630'):
    place.box(-w / 2, w / 2, 0, 104, -26, 22, colour, pattern='planks', size=22)
    place.box(-w / 2 - 4, w / 2 + 4, 104, 110, -32, 32, '#a8643c', mirror=0.35, blur=0.08)
    place.tube([(-w / 2, 18, 34), (w / 2, 18, 34)], 2.2, '#e0a850', 8, (0, 1, 0), mirror=0.5)


def fence(place, w=900, h=120, colour='#f0ece4'):
    for y in (h, h * 0.55, 12):
        place.tube([(-w / 2, y, 0), (w / 2, y, 0)], 2.4 if y == h else 1.6, colour, 7, (0, 1, 0))
    for i, x in enumerate(np.arange(-w / 2, w / 2 + 1, 15)):
        place.tube([(x, 0, 0), (x, h, 0)], 2.2 if i % 8 == 0 else 0.8, colour, 5)


def lantern(place, colour='#ff6a5a', text='祭', r=17):
    a = np.linspace(0.35, np.pi - 0.35, 15)
    place.lathe(
        np.stack([r * np.sin(a) ** 0.7 * (1 + 0.03 * (np.arange(15) % 2)), -r * 1.35 * np.cos(a)], 1),
        colour,
        22,
        emit=1.6,
        lights=0,
    )
    for y in (-1, 1):
        place.lathe(
            [(0, y * r * 1.36), (r * 0.62, y * r * 1.36), (r * 0.62, y * r * 1.2), (0, y * r * 1.2)], '#2a2030', 18
        )
    place.tube([(0, r * 1.3, 0), (0, r * 5, 0)], 0.5, '#2a2030', 5)
    place.card(
        -r * 0.55,
        -r * 0.5,
        r * 1.1,
        r * 1.1,
        r * 1.03,
        ink(96, 96, lambda d, w, h: write(d, (4, 4, w - 4, h - 4), text, '#3a1420')),
        lights=0,
    )
    place.lamp((0, 0, -r * 1.6), colour, 0.5, r=r)


def fans(place):
    """The rows before us."""
    with place.at((0, -150, 0)):
        crowd(place, 2, 9, 44, 0, '#1c1638', step_=5, power=0.1, seed=8, fine=20)


def tank(place, colour='#d8c8b0'):
    for x in (-50, 50):
        for z in (-50, 50):
            place.tube([(x, 0, z), (x, 150, z)], 4, '#6a6a80', 6)
    place.lathe([(0, 150), (74, 150), (76, 156), (76, 290), (70, 298), (0, 318)], colour, 26)
    place.lathe([(77.5, 200), (77.5, 206)], '#8a7a70', 26), place.lathe([(77.5, 250), (77.5, 256)], '#8a7a70', 26)


def swallow(place, w=190, y=150, colour='#e2412e'):
    """The band's bird, painted on the wall."""
    q = np.array(BIRD + [(-x, v) for x, v in BIRD[::-1]]) @ rotation(z=28)[:2, :2].T
    place.card(
        -w / 2,
        y,
        w,
        w,
        0.8,
        ink(480, 480, lambda d, W, H: d.polygon([(W / 2 + x * 21, H / 2 - v * 21) for x, v in q], fill=colour)),
    )


def tools(place, w=180, h=90, y=120):
    """A board with what mends amplifiers."""
    place.box(0, w, y, y + h, 0, 3, '#c89a68')
    for i, x in enumerate(np.arange(14, w - 8, 17)):
        l = (46, 38, 52, 30, 42)[i % 5]
        place.tube([(x, y + h - 10, 5), (x, y + h - 10 - l * 0.55, 5)], 1.4, STEEL, 6)
        place.tube(
            [(x, y + h - 10 - l * 0.5, 5), (x, y + h - 10 - l, 5)], 2.8, ('#e2412e', '#e8b76a', '#3a6a9a')[i % 3], 7
        )


def pipes(place, L=1600, h=262, x=-88):
    for i, (r, c) in enumerate(((9, '#c8504a'), (6, '#9aa2b4'), (6, '#9aa2b4'), (4, '#e8b76a'))):
        place.tube([(x + i * 21, h, -L), (x + i * 21, h, 500)], r, c, 10, (0, 1, 0), mirror=0.08)
        for z in np.arange(-L, 500, 220):
            place.tube([(x + i * 21, h, z), (x + i * 21, h, z + 7)], r + 1.6, '#5a6076', 10, (0, 1, 0))


def rack(place, w=130):
    """Stage dresses on a rail."""
    for x in (-w / 2, w / 2):
        place.tube([(x, 0, 0), (x, 160, 0)], 1.5, STEEL, 7, mirror=0.3), place.tube(
            [(x, 3, -22), (x, 3, 22)], 1.8, STEEL, 7, mirror=0.3
        )
    place.tube([(-w / 2, 160, 0), (w / 2, 160, 0)], 1.5, STEEL, 7, (0, 1, 0), mirror=0.3)
    for i, x in enumerate(np.arange(-w / 2 + 10, w / 2 - 6, 12)):
        c = ('#FF5C8A', '#FFF1F5', '#FFC43D', '#2BAA83', '#FF8AB0', '#8A2F70', '#3A3350')[i % 7]
        place.tube(
            [(x, 155, 0), (x, 149, 0), (x, 120, 0), (x, 84 - 9 * (i % 3), 0)],
            [0.6, 3, 3.4, 4.2 + i % 2],
            c,
            8,
            (1, 0, 0),
            ry=[2, 19, 13, 21],
        )


def farlight(place, colour='#ff9ac0', light='#ff8ab8', power=1.6):
    """At the end of a corridor: the open door to the stage."""
    place.box(-300, 300, 0, 300, -10, 0, colour, emit=power, lights=1)
    with place.at((0, 0, 220)):
        place.lamp((0, 170, 0), light, power * 5.6, to=(0, -60, 500), wide=90, r=30, beam=0.02)


def tubes(place, n=6, gap=230, z=100, h=280, colour='#e4f0ff', power=1.3, length=110):
    for i in range(n):
        place.box(-9, 9, h - 7, h - 3, z - i * gap - length / 2, z - i * gap + length / 2, '#c8ccd8')
        place.tube(
            [(0, h - 10, z - i * gap - length / 2), (0, h - 10, z - i * gap + length / 2)],
            2.6,
            colour,
            8,
            (0, 1, 0),
            emit=5,
            lights=0,
        )
        place.lamp((0, h - 24, z - i * gap), colour, power, r=22)


def desk(place, w=220, colour='#5a4a78'):
    place.box(-w / 2, w / 2, 71, 76, -38, 38, colour, mirror=0.2, blur=0.08)
    for x in (-w / 2 + 4, w / 2 - 8):
        place.box(x, x + 4, 0, 71, -34, 34, '#2a2848')
    for x, k in ((-52, 'tracks'), (26, 'waves')):
        with place.at((x, 0, -16), 10 if x < 0 else -8):
            monitor(place, k, 68, 40, 90)
    with place.at((-8, 76, 14)):
        place.box(-34, 34, 0, 3, -8, 10, '#2a2c44')
        for i in range(32):
            place.box(
                -32 + i % 16 * 4,
                -29 + i % 16 * 4,
                3,
                4.4,
                -6 + i // 16 * 7,
                -1 + i // 16 * 7,
                ('#27C4F4', '#FF7AD9', '#9B6BFF', '#f4f0e6')[(i * 7) % 4],
                emit=1.6 if i % 3 else 0.2,
            )
    cup(place, (52, 76, 16), '#9B6BFF', '#5a3424')
    for x in (-w / 2 + 16, w / 2 - 16):
        with place.at((x, 76, -18)):
            speaker(place, 24, 36, 22)


def floor_lamp(place, h=140, light='#ffb468', power=1.6):
    """A standard lamp with a cloth shade."""
    place.lathe([(0, 0), (15, 0), (14, 2), (1.5, 4)], '#8a6248', 18)
    place.tube([(0, 3, 0), (0, h, 0)], 1.2, '#c89a68', 7)
    place.lathe([(20, h - 8), (14, h + 22)], '#ffdca0', 22, emit=1.5, lights=0)
    place.lamp((0, h - 12, 0), light, power * 0.6, to=(0, 0, 0), wide=150, r=10)
    place.lamp((0, h + 30, 0), light, power * 0.6, to=(0, 300, 0), wide=130, r=10)
    place.lamp((0, h + 6, 24), light, power * 0.5, r=14)


def rays(place, w=760, h=400, y=10):
    """A wall of light: a sunburst in the colours of the units, stars round a bright middle."""

    def draw(d, W, H):
        for i in range(32):
            q = [i * np.pi / 16 + 0.05, (i + 1) * np.pi / 16 + 0.05]
            d.polygon(
                [(W / 2, H * 0.6)] + [(W / 2 + 900 * np.cos(v), H * 0.6 + 900 * np.sin(v)) for v in q],
                fill=('#b83a80', '#4a2a86', '#c8804a', '#3a2a7a', '#2f78b8', '#4a2a86', '#6a4ac0', '#3a2a7a')[i % 8],
            )
        for r, c in ((0.36, '#ffd88a'), (0.33, '#fff4dc'), (0.30, '#ffb8d4')):
            d.ellipse((W / 2 - r * H, H * (0.6 - r), W / 2 + r * H, H * (0.6 + r)), fill=c)

    place.card(-w / 2, y, w, h, 0, ink(760, 400, draw, '#3a2a7a', soft=1), emit=0.85, lights=0.5, vary=0)
