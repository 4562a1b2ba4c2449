"""What belongs to one kind of place: bus stop, street, tram, stage, corridor, rooms."""
import numpy as np

from clothes.rock import BIRD
from drawing.tracing import UNSEEN
from ground.colours import toned
from ground.vectors import rotation
from places.outdoors import crowd, STICKS
from places.signs import board, discs, ink, poster, shopfront, STEEL, sunburst, timetable, write
from places.things import cup, hanging, monitor, picture, sign, speaker, spot, wall

# ---- Bus stop

ADVERTISED = ('PRISM\nPARADE', 'u01'), ('NEON TIDE', 'u04')


def shelter(place, colour='#5f9a94', roof='#d8604a', name='KAEDE HILL  かえで丘', posters=ADVERTISED):
    """A small wooden house for those who wait."""
    for x in (-110, 104):
        for z in (-60, 54):
            place.box(x, x + 7, 0, 218, z, z + 7, colour)
    place.box(-110, 110, 0, 210, -62, -57, colour, pattern='planks', size=14)
    for x in (-110, 108):
        place.box(x, x + 3, 0, 100, -60, 40, colour, pattern='planks', size=14)
    slanting_roof(place, roof)
    place.box(-96, 96, 42, 47, -50, -14, '#c08a5a', pattern='planks', size=12)  # the bench
    for x in (-88, 0, 82):
        place.box(x, x + 6, 0, 42, -48, -18, '#8a6248')
    place.box(-70, 70, 178, 202, 58, 61, '#f4ecd8')
    place.card(-66, 180, 132, 20, 61.3, board(name, '#38506a', '#f4ecd8', 660, 100))
    for i, (title, unit) in enumerate(posters):
        with place.at((-58 + 72 * i, 0, -57)):
            picture(place, poster(title, unit, i), 46, 64, 100)


def slanting_roof(place, colour):
    """Higher at the back."""
    top = [(-130, 212, 84), (130, 212, 84), (130, 246, -84), (-130, 246, -84)]
    corners = top + [(x, y - 7, z) for x, y, z in top]
    for side in ((0, 1, 2, 3), (4, 5, 6, 7), (0, 1, 5, 4), (1, 2, 6, 5), (0, 3, 7, 4)):
        place.quad([corners[i] for i in side], colour)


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


def passenger(place, coat='#5a6488', hat='#3e4666', skin='#f2c8a8'):
    """Somebody on the way to work, seen from behind, who writes something in front of him."""
    body = [(0, y, 0) for y in (0, 60, 104, 132, 143)]
    place.tube(body, [17, 19, 21, 20, 7], coat, 20, (1, 0, 0), ry=[13, 14, 14, 12, 6])
    for x in (-9, 9):
        place.tube([(x, 0, 0), (x, 22, 0)], 6, '#2e3450')
    place.tube([(-19, 131, 0), (-25, 106, 2), (-21, 84, -6)], [7, 6.5, 5], coat)
    place.tube([(18, 130, 0), (30, 133, -14), (36, 148, -30)], [7.5, 6.5, 4.6], coat, 16)
    place.ball((38, 153, -35), 4.4, skin, 14)
    place.tube([(36, 150, -34), (43, 162, -43)], 0.8, '#e2412e', 6)  # the pen
    place.tube([(0, 140, 0), (0, 150, 0)], 5, skin)
    place.ball((0, 160, 0), 11, '#3a3040', 16, 1.15)
    place.lathe([(0, 176), (9, 175), (12.5, 170), (13, 166), (18, 164.5), (18, 163.5), (0, 163.5)], hat, 24)


# ---- Streets


def level(w, back, front, y=0.0):
    """Corners of a piece of ground or ceiling."""
    return [(-w / 2, y, back), (w / 2, y, back), (w / 2, y, front), (-w / 2, y, front)]


def road(place, w=360, wet=0.12, edge='#c8c4c0'):
    """Away from us, with a kerb and white lines."""
    back, front = -9000, 900
    place.quad(level(w, back, front, 0.5), '#7c7c8c', pattern='puddles', size=110, mirror=wet, blur=0.10)
    for z in np.arange(-6000, front, 260):
        place.box(-5, 5, 0.5, 0.9, z, z + 130, '#f4f0e6')
    for x in (-w / 2 - 14, w / 2):
        place.box(x, x + 14, 0, 13, back, front, edge)


def poles(place, n=6, gap=620, h=760):
    """Along the road, with wires."""
    for z in np.arange(n) * -gap:
        place.tube([(0, 0, z), (0, h, z)], [12, 8], '#8a7a78')
        for y in (h - 30, h - 90):
            place.box(-70, 70, y, y + 9, z - 5, z + 5, '#7a6a6a')
        place.tube([(26, h - 190, z), (26, h - 130, z)], 15, '#9aa2b4')
        for x, y in ((-64, h - 8), (-20, h - 8), (62, h - 8), (-64, h - 68), (62, h - 68)):
            place.tube(hanging((x, y, z + gap), (x, y, z), 32.5, 13), 1.2, '#3a3648', 4)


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


def house(place, seed, colour, w=262, h=900, shop='#ffd08a', name=None, tint='#FF5C8A', stripes='#c8504a', floors=150):
    """A narrow town house: shop below, windows above. shop: its light; None: it is shut. stripes: of its awning."""
    place.box(0, w, 0, h, -300, 0, colour, vary=0.2)
    place.box(8, w - 8, 0, 34, 0, 6, toned(colour, 0.7))
    if shop:
        place.card(14, 34, w - 28, 140, 1, shopfront(seed, shop), emit=1.9, lights=0.6, vary=0)
        place.box(8, w - 8, 108, 112, 0, 5, '#3a2c3c')
        place.lamp((w / 2, 120, 60), shop, 2.2, r=50)
    else:
        for y in range(34, 174, 10):  # slats of the shutter
            place.box(14, w - 14, y, y + 8.5, 0, 2.5, toned(colour, 1.25))
    for x in np.linspace(12, w - 16, 5 if shop else 2):
        place.box(x, x + 4, 0, 176, 0, 5, '#3a2c3c')
    for i, x in enumerate(np.arange(4, w - 8, 18)):
        awning = [(x, 214, 2), (x + 18, 214, 2), (x + 18, 182, 62), (x, 182, 62)]
        place.quad(awning, stripes if i % 2 else '#f4ead8')
    if name:
        with place.at((w / 2, 0, 8)):
            sign(place, name, tint, w * 0.8, 42, 222, power=1.0, ring=True, back='#2a2238')
    chance = np.random.default_rng(seed)
    for y in np.arange(300, h - 90, floors):
        for x in np.linspace(26, w - 86, 3):
            with place.at((x, y, 0)):
                town_window(place, chance, toned(colour, 1.2))


def town_window(place, chance, sill):
    """Lit or dark; some have a box of the air conditioning below."""
    if chance.random() < 0.55:
        light = ('#ffc878', '#ffe0a8', '#a8d8ff')[chance.integers(3)]
        place.box(0, 58, 0, 84, 0.2, 1.2, light, emit=1.5, lights=0.3, mirror=0.1)
    else:
        place.box(0, 58, 0, 84, 0.2, 1.2, '#3a4468', lights=0.3, mirror=0.1)
    place.box(-4, 62, -6, 0, 0, 9, sill)
    place.box(27, 31, 0, 84, 0, 4, '#2a2438')
    if chance.random() < 0.4:
        place.box(6, 50, -42, -10, 0, 26, '#a8a8b8')


def blade(place, text, colour, back='#20203a', w=34, h=130, y=260, power=0.7):
    """A sign that juts out; its letters stand one below the other."""
    place.box(-w / 2 - 2, w / 2 + 2, y - 2, y + h + 2, -7, 7, back)
    letters = board('\n'.join(text), '#ffffff', colour, 96, int(96 * h / w), '#ffffff')
    place.card(-w / 2, y, w, h, 7.4, letters, emit=1.9, lights=0.4, vary=0)
    place.lamp((0, y + h / 2, 40), colour, power, r=25)


DRINKS = ('#FF5C8A', '#FFC43D', '#2BAA83', '#27C4F4', '#8E3B7A')


def vending(place, colour='#e8504a'):
    """Drinks in a bright window; nobody's brand."""
    bottle = [(0, 0), (3.6, 0), (3.6, 15), (2, 19), (0, 19)]
    place.box(-50, 50, 4, 184, -38, 34, colour)
    place.box(-42, 42, 78, 172, 34, 34.6, '#f4f8ff', emit=1.5, lights=0.8)
    for row in range(3):
        for i in range(8):
            with place.at((-36 + i * 10.2, 82 + row * 30, 38)):
                place.lathe(bottle, DRINKS[(i + row) % len(DRINKS)], 8, emit=0.35)
    place.box(-32, 20, 18, 38, 34, 35, '#2a2438')
    place.lamp((0, 125, 70), '#dceaff', 1.4, r=30)


def lantern(place, colour='#ff6a5a', text='祭', r=17):
    """Of folded paper, between two dark rings."""
    angle, folds = np.linspace(0.35, np.pi - 0.35, 15), 1 + 0.03 * (np.arange(15) % 2)
    paper = np.stack([r * np.sin(angle) ** 0.7 * folds, -r * 1.35 * np.cos(angle)], 1)
    place.lathe(paper, colour, 22, emit=1.6, lights=0)
    for end in (-r, r):
        ring = [(0, end * 1.36), (r * 0.62, end * 1.36), (r * 0.62, end * 1.2), (0, end * 1.2)]
        place.lathe(ring, '#2a2030', 18)
    place.tube([(0, r * 1.3, 0), (0, r * 5, 0)], 0.5, '#2a2030', 5)
    letters = ink(96, 96, lambda draw, w, h: write(draw, (4, 4, w - 4, h - 4), text, '#3a1420'))
    place.card(-r * 0.55, -r * 0.5, r * 1.1, r * 1.1, r * 1.03, letters, lights=0)
    place.lamp((0, 0, -r * 1.6), colour, 0.5, r=r)


def lanterns(place, colours=('#ff7a5a', '#ffb060')):
    """Across a street, the outer ones lower."""
    for i, x in enumerate(range(-150, 160, 60)):
        with place.at((x, -0.0011 * x * x, 0)):
            lantern(place, colours[i % 2], r=15)


def wire(place):
    """Across a street."""
    place.tube([(-220, 0, 0), (-60, -40, 0), (60, -40, 0), (220, 0, 0)], 1.1, '#2a2438')


# ---- The tram

BRASS, IVORY, VELVET = '#d8b878', '#f0e8d8', '#8a2f48'
WINDOW = 118  # from one window of the tram to the next
RIDERS = ('VELVET HOUR', '#8E3B7A'), ('NEON TIDE', '#27508a'), ('PRISM PARADE', '#FF5C8A'), ('IRON SWALLOW', '#c83a2e')


def tram(place, w=236, h=232, to='LAST TRAM  終電'):
    """Inside: benches along both sides, windows, straps, lamps. By day it is a bus."""
    back, front = -7 * WINDOW, 420
    place.box(-w / 2, w / 2, -4, 0, back, front, '#8a6a54', pattern='planks', size=11, mirror=0.14, blur=0.1)
    place.box(-w / 2, w / 2, h, h + 5, back, front, '#efe4cc')
    for side in (-1, 1):
        with place.at((side * w / 2, 0, front if side < 0 else back), -side * 90):
            tram_side(place, front - back, h)
        with place.at((side * 62, 0, 0)):
            straps(place, back, front)
        for z in np.arange(back + 118, 240, 236):
            place.tube([(side * 70, 0, z), (side * 70, h, z)], 1.8, BRASS, 8, mirror=0.4)
    for z in np.arange(back + 60, 400, 150):
        with place.at((0, h, z)):
            place.lathe([(0, -9), (13, -7), (16, 0)], '#fff0d0', 18, emit=3.2, lights=0)
            place.lathe([(16, -2), (18, 0)], BRASS, 18)
            place.lamp((0, -24, 0), '#ffdca0', 0.85, r=12)
    with place.at((-w / 2, 0, back)):
        tram_front(place, w, h, to)


def tram_side(place, length, h, wood='#a86a44', green='#3f7a68'):
    """A wall of windows with advertisements above and a bench below."""
    lefts = [14 + i * WINDOW for i in range(int(length / WINDOW))]
    wall(place, length, h, '#efe4cc', [(left, left + 90, 92, 178) for left in lefts], 6)
    place.box(0, length, 0, 88, 0, 2, green, pattern='planks', size=10)
    place.box(0, length, 86, 92, 0, 7, wood)
    for left in lefts:
        place.box(left - 3, left, 92, 178, -5, 2.5, wood)
        place.box(left + 90, left + 93, 92, 178, -5, 2.5, wood)
        place.box(left, left + 90, 142, 145, -4, 1, wood)
    place.box(0, length, 38, 48, 0, 46, VELVET, vary=0.25)
    place.box(0, length, 50, 84, 2, 12, VELVET, vary=0.25)
    place.box(0, length, 0, 38, 0, 38, wood)
    for i, left in enumerate(lefts):
        unit, colour = RIDERS[i % len(RIDERS)]
        place.card(left + 6, 190, 78, 30, 2.4, board(unit, '#fff6e4', colour, 260, 100))


def straps(place, back, front):
    """To hold on to, along a rail."""
    place.tube([(0, 205, back), (0, 205, front)], 1.6, BRASS, 8, (0, 1, 0), mirror=0.4)
    angle = np.linspace(0, 2 * np.pi, 17)
    ring = np.stack([0 * angle, 175 + 7.5 * np.cos(angle), 7.5 * np.sin(angle)], 1)
    for z in np.arange(back + 30, 300, 39):
        place.box(-1.2, 1.2, 182, 205, z - 0.6, z + 0.6, IVORY)
        place.tube(ring + [0, 0, z], 1.2, IVORY, 6, (1, 0, 0))


def tram_front(place, w, h, to):
    """Three windows, and above them where it goes."""
    middle = w / 2
    panes = (24, middle - 26), (middle - 18, middle + 18), (middle + 26, w - 24)
    wall(place, w, h, '#3f7a68', [(left, right, 100, 186) for left, right in panes], 6)
    place.box(middle - 52, middle + 52, 194, 222, 0, 4, '#20203a')
    place.card(middle - 48, 196, 96, 24, 4.3, board('7  ' + to, '#ffb84a', '#20203a', 480, 120), emit=2.6, lights=0)


def bus(place, length=560, w=236, h=226, floor=24, to='KAEDE HILL  かえで丘'):
    """From outside, at the kerb; its door is open, and there are benches inside as in the tram."""
    door = length / 2 - 50, length / 2 + 50
    with place.at((-length / 2, floor, 0)):
        lefts = [left for left in np.arange(20, length - 90, 95) if left + 85 < door[0] or left > door[1]]
        holes = sorted([*((left, left + 78, 92, 178) for left in lefts), (*door, 0, 192)])
        wall(place, length, h, '#efe4cc', holes, 6)
        for left, right in ((0, door[0]), (door[1], length)):
            place.box(left, right, 0, 84, 0, 2, '#3f7a68')
            with place.at(((left + right) / 2, 18, 0)):
                place.tube([(0, 0, -30), (0, 0, 3)], 40, '#2a2a38', 28, (1, 0, 0))
                place.tube([(0, 0, 0), (0, 0, 4)], 20, '#efe4cc', 20, (1, 0, 0))
        place.box(*door, -12, 0, -40, 8, '#c89a68', pattern='planks', size=11)
        place.box(0, length, -6, 0, -w, -6, '#8a6a54', pattern='planks', size=11)
        place.box(0, length, h, h + 8, -w, 2, '#efe4cc')
        with place.at((0, 0, -w)):
            tram_side(place, length, h)
        place.card(door[0], 197, 100, 25, 0.4, board('7  ' + to, '#ffb84a', '#20203a', 480, 120), emit=1.6, lights=0)
        place.lamp((length / 2, h - 20, -w / 2), '#ffdca0', 0.8, r=12)


# ---- The stage


def stage_floor(place, w=1100, d=620, colour='#3a3560'):
    """With a line of light along its edge."""
    place.box(-w / 2, w / 2, -130, 0, -d, 130, colour, vary=0.05, mirror=0.45, blur=0.07, pattern='tiles', size=110)
    place.box(-w / 2, w / 2, -9, -3, 130, 133, '#FF8AC0', emit=3.5, lights=0.4)
    for x in np.linspace(-w / 2 + 60, w / 2 - 60, 9):
        place.box(x - 22, x + 22, -110, -30, 130, 132, '#4a4478')


def light_wall(place, w=700, h=340, y=60):
    """Rays, a disc and the unit's name in light."""

    def paint(draw, w, h):
        sunburst(draw, w / 2, h * 0.66, 28, ('#c8408c', None), 0.1)
        discs(draw, w, h, 0.66, ((0.31, '#ff8ac0'), (0.27, '#ffd24a'), (0.24, '#ff5c9a')))
        write(draw, (w * 0.30, h * 0.03, w * 0.70, h * 0.34), 'PRISM\nPARADE', '#ffffff')

    place.box(-w / 2 - 8, w / 2 + 8, y - 8, y + h + 8, -12, -1, '#20203a')
    place.card(-w / 2, y, w, h, 0, ink(700, 340, paint, '#7a2a86'), emit=1.15, lights=0.5, vary=0)
    place.lamp((0, y + h / 2, 60), '#ff7ab8', 3.0, to=(0, 0, 300), wide=170, r=90)


RAYS = ('#b83a80', '#4a2a86', '#c8804a', '#3a2a7a', '#2f78b8', '#4a2a86', '#6a4ac0', '#3a2a7a')


def rays(place, w=760, h=400, y=10):
    """A wall of light: a sunburst in the colours of the units round a bright middle."""

    def paint(draw, w, h):
        sunburst(draw, w / 2, h * 0.6, 32, RAYS, 0.05)
        discs(draw, w, h, 0.6, ((0.36, '#ffd88a'), (0.33, '#fff4dc'), (0.30, '#ffb8d4')))

    place.card(-w / 2, y, w, h, 0, ink(760, 400, paint, '#3a2a7a', soft=1), emit=0.85, lights=0.5, vary=0)


def beams(place, n=6, w=800, y=440, colours=STICKS, to=(0, 0, 120), power=9, beam=0.06, fan=0.9, wide=13):
    """Stage lamps side by side. fan: how far they turn towards the middle."""
    for i, x in enumerate(np.linspace(-w / 2, w / 2, n)):
        towards = to[0] - x * fan + (60 if i % 2 else -60), to[1] - y, to[2]
        with place.at((x, y, 0)):
            spot(place, towards, colours[i % len(colours)], power, beam, wide)


def fans(place):
    """The rows before us."""
    with place.at((0, -150, 0)):
        crowd(place, 2, 9, 44, 0, '#1c1638', rise=5, power=0.1, seed=8, fine=20)


# ---- Behind the stage


def stage_door(place, colour='#ff9ac0', light='#ff8ab8', power=1.6):
    """At the end of a corridor, open: one sees the light of the stage."""
    place.box(-300, 300, 0, 300, -10, 0, colour, emit=power, lights=1)
    place.lamp((0, 170, 220), light, power * 5.6, to=(0, -60, 720), wide=90, r=30, beam=0.02)


def tubes(place, n=6, gap=230, z=100, h=280, colour='#e4f0ff', power=1.3, length=110):
    """Cold light along the ceiling."""
    for middle in z - np.arange(n) * gap:
        back, front = middle - length / 2, middle + length / 2
        place.box(-9, 9, h - 7, h - 3, back, front, '#c8ccd8')
        place.tube([(0, h - 10, back), (0, h - 10, front)], 2.6, colour, 8, (0, 1, 0), emit=5, lights=0)
        place.lamp((0, h - 24, middle), colour, power, r=22)


def pipes(place, length=1600, h=262):
    for x, r, colour in ((-88, 9, '#c8504a'), (-67, 6, STEEL), (-46, 6, STEEL), (-25, 4, '#e8b76a')):
        place.tube([(x, h, -length), (x, h, 500)], r, colour, 10, (0, 1, 0), mirror=0.08)
        for z in np.arange(-length, 500, 220):
            place.tube([(x, h, z), (x, h, z + 7)], r + 1.6, '#5a6076', 10, (0, 1, 0))


DRESSES = ('#FF5C8A', '#FFF1F5', '#FFC43D', '#2BAA83', '#FF8AB0', '#8A2F70', '#3A3350')


def rack(place, w=130):
    """Stage dresses on a rail."""
    for x in (-w / 2, w / 2):
        place.tube([(x, 0, 0), (x, 160, 0)], 1.5, STEEL, 7, mirror=0.3)
        place.tube([(x, 3, -22), (x, 3, 22)], 1.8, STEEL, 7, mirror=0.3)
    place.tube([(-w / 2, 160, 0), (w / 2, 160, 0)], 1.5, STEEL, 7, (0, 1, 0), mirror=0.3)
    for i, x in enumerate(np.arange(-w / 2 + 10, w / 2 - 6, 12)):
        dress = [(x, y, 0) for y in (155, 149, 120, 84 - 9 * (i % 3))]
        thick = [0.6, 3, 3.4, 4.2 + i % 2]
        place.tube(dress, thick, DRESSES[i % len(DRESSES)], 8, (1, 0, 0), ry=[2, 19, 13, 21])


# ---- Rooms

BOARDS = dict(pattern='planks', size=16, mirror=0.10, blur=0.12)


def room(place, w, d, walls, floor, top, h=300, skirt='#f4efe6', holes=(), left=(), **boards):
    """Back wall at z = -d/2, windows where the holes are; the side behind the camera is only seen in mirrors.
    left: holes of that wall; boards: what the floor is made of."""
    back, front = -d / 2, d * 1.2
    place.quad(level(w, back, front), floor, **{**BOARDS, **boards})
    place.quad(level(w, back, front, h), top, vary=0.07)
    for corner, turn, wide, windows in (
        ((-w / 2, 0, back), 0, w, holes),
        ((-w / 2, 0, front), 90, d * 1.7, left),
        ((w / 2, 0, back), -90, d * 1.7, ()),
    ):
        with place.at(corner, turn):
            wall(place, wide, h, walls, windows, vary=0.07)
            if skirt:
                place.box(0, wide, 0, 9, 0, 1.6, skirt)
    with place.at((w / 2, 0, front), 180, UNSEEN):
        wall(place, w, h, walls, vary=0.07)


def counter(place, w=420, colour='#7a4630'):
    place.box(-w / 2, w / 2, 0, 104, -26, 22, colour, pattern='planks', size=22)
    place.box(-w / 2 - 4, w / 2 + 4, 104, 110, -32, 32, '#a8643c', mirror=0.35, blur=0.08)
    place.tube([(-w / 2, 18, 34), (w / 2, 18, 34)], 2.2, '#e0a850', 8, (0, 1, 0), mirror=0.5)


def desk(place, w=220, colour='#5a4a78'):
    """Where songs are made: two screens, a board of pads, two small speakers, tea."""
    place.box(-w / 2, w / 2, 71, 76, -38, 38, colour, mirror=0.2, blur=0.08)
    for x in (-w / 2 + 4, w / 2 - 8):
        place.box(x, x + 4, 0, 71, -34, 34, '#2a2848')
    for x, turn, kind in ((-52, 10, 'tracks'), (26, -8, 'waves')):
        with place.at((x, 0, -16), turn):
            monitor(place, kind, 68, 40, 90)
    with place.at((-8, 76, 14)):
        pads(place)
    cup(place, (52, 76, 16), '#9B6BFF', '#5a3424')
    for x in (-w / 2 + 16, w / 2 - 16):
        with place.at((x, 76, -18)):
            speaker(place, 24, 36, 22)


def pads(place, colours=('#27C4F4', '#f4f0e6', '#9B6BFF', '#FF7AD9')):
    """Two rows of sixteen; most of them shine."""
    place.box(-34, 34, 0, 3, -8, 10, '#2a2c44')
    for i in range(32):
        x, z = -32 + i % 16 * 4, -6 + i // 16 * 7
        place.box(x, x + 3, 3, 4.4, z, z + 5, colours[i % 4], emit=1.6 if i % 3 else 0.2)


def floor_lamp(place, h=140, light='#ffb468', power=1.6):
    """A standard lamp with a cloth shade."""
    place.lathe([(0, 0), (15, 0), (14, 2), (1.5, 4)], '#8a6248', 18)
    place.tube([(0, 3, 0), (0, h, 0)], 1.2, '#c89a68', 7)
    place.lathe([(20, h - 8), (14, h + 22)], '#ffdca0', 22, emit=1.5, lights=0)
    place.lamp((0, h - 12, 0), light, power * 0.6, to=(0, 0, 0), wide=150, r=10)
    place.lamp((0, h + 30, 0), light, power * 0.6, to=(0, 300, 0), wide=130, r=10)
    place.lamp((0, h + 6, 24), light, power * 0.5, r=14)


def swallow(place, w=190, y=150, colour='#e2412e'):
    """The band's bird, painted on the wall."""
    outline = np.array(BIRD + [(-right, up) for right, up in BIRD[::-1]]) @ rotation(z=28)[:2, :2].T
    corners = [(240 + right * 21, 240 - up * 21) for right, up in outline]
    place.card(-w / 2, y, w, w, 0.8, ink(480, 480, lambda draw, *_: draw.polygon(corners, fill=colour)))


def tools(place, w=180, h=90, y=120):
    """A board with what mends amplifiers."""
    place.box(0, w, y, y + h, 0, 3, '#c89a68')
    top = y + h - 10
    for i, x in enumerate(np.arange(14, w - 8, 17)):
        long, handle = (46, 38, 52, 30, 42)[i % 5], ('#e2412e', '#e8b76a', '#3a6a9a')[i % 3]
        place.tube([(x, top, 5), (x, top - long * 0.55, 5)], 1.4, STEEL, 6)
        place.tube([(x, top - long * 0.5, 5), (x, top - long, 5)], 2.8, handle, 7)


# ---- Roofs


def fence(place, w=900, h=120, colour='#f0ece4'):
    for y in (h, h * 0.55, 12):
        place.tube([(-w / 2, y, 0), (w / 2, y, 0)], 2.4 if y == h else 1.6, colour, 7, (0, 1, 0))
    for i, x in enumerate(np.arange(-w / 2, w / 2 + 1, 15)):
        place.tube([(x, 0, 0), (x, h, 0)], 2.2 if i % 8 == 0 else 0.8, colour, 5)


def tank(place, colour='#d8c8b0'):
    """Water for the house, on four legs."""
    for x in (-50, 50):
        for z in (-50, 50):
            place.tube([(x, 0, z), (x, 150, z)], 4, '#6a6a80', 6)
    place.lathe([(0, 150), (74, 150), (76, 156), (76, 290), (70, 298), (0, 318)], colour, 26)
    for y in (200, 250):
        place.lathe([(77.5, y), (77.5, y + 6)], '#8a7a70', 26)
