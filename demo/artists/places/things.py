"""What stands in more than one place. Each is built at the origin and looks along +z; a row of a table places it."""
import numpy as np

from cast.props import cat, GUITAR, slab
from ground.colours import paler, rgb, toned
from ground.curves import curve
from ground.meshes import grid
from ground.vectors import mix, rotation, unit
from places.signs import board, DARK, neon, PALE, score, screen, STEEL, WOOD


# ---- Surfaces


def ground(place, colour='#8a8a98', w=3000, d=3000, y=0.0, pattern=None, **surface):
    corners = [(-w, -d), (w, -d), (w, d), (-w, d)]
    place.quad([(x, y, z) for x, z in corners], colour, uv=corners, pattern=pattern, **surface)


def wall(place, w=400, h=280, colour='#d8d0c8', holes=(), thick=14, **surface):
    """Upright from x = 0 to w; holes: (left, right, low, high) from left to right."""
    done = 0
    for left, right, low, high in holes:
        place.box(done, left, 0, h, -thick, 0, colour, **surface)
        if low > 0:
            place.box(left, right, 0, low, -thick, 0, colour, **surface)
        place.box(left, right, high, h, -thick, 0, colour, **surface)
        done = right
    place.box(done, w, 0, h, -thick, 0, colour, **surface)


def window(place, w=120, h=120, colour='#f0e6d4', nx=2, ny=2, y=90, drops=0, sill=True):
    """A frame with bars between nx times ny panes; drops: rain on them."""
    bar = lambda *ends: place.box(*ends, colour, vary=0.05)
    bar(-5, w + 5, y + h, y + h + 6, -10, 3)
    bar(-5, w + 5, y - 6, y, -10, 6 if sill else 3)
    for i in range(nx + 1):
        x, half = w * i / nx, 4 if i in (0, nx) else 1.6
        bar(x - half, x + half, y, y + h, -8, 1)
    for i in range(1, ny):
        bar(0, w, y + h * i / ny - 1.4, y + h * i / ny + 1.4, -7, 0)
    if drops:
        place.quad([(0, y + h, -5), (w, y + h, -5), (w, y, -5), (0, y, -5)], pattern='drops', size=drops)


def curtain(place, w=80, h=240, colour='#8a3448', fold=14, **surface):
    """In waves that are flatter above."""
    x = np.linspace(0, w, int(w / 1.5) + 2)
    z = 4 * np.sin(x / fold * 6.28) + 1.5 * np.sin(x / fold * 2.9)
    points = np.stack([np.stack([x, 0 * x + y, z * deep], 1) for y, deep in ((h, 0.6), (h * 0.5, 1), (0, 1.3))])
    normals = unit(np.stack([-np.gradient(z, x), 0 * x, 1 + 0 * x], 1))
    place.add(points, grid(points), colour, np.broadcast_to(normals, points.shape), **surface)


def looking_glass(place, w=660, y=16, top=232):
    place.box(-w / 2, w / 2, y, top, -2, 0, '#e8f4f4', mirror=0.86, blur=0, vary=0)


def picture(place, texture, w=50, h=70, y=130, frame=None, **surface):
    if frame:
        place.box(-w / 2 - 3, w / 2 + 3, y - 3, y + h + 3, 0, 2, frame)
    place.card(-w / 2, y, w, h, 2.2, texture, **surface)


def sign(place, text, colour='#FF5C8A', w=120, h=38, y=200, emit=4.0, power=0.5, ring=False, back=None):
    """Neon on a dark board; it lights what is near."""
    if back:
        place.box(-w / 2 - 4, w / 2 + 4, y - 4, y + h + 4, -6, 0, back)
    place.card(-w / 2, y, w, h, 2.5, neon(text, colour, int(160 * w / h), 160, ring), emit=emit, lights=0, vary=0)
    place.lamp((0, y + h / 2, 18), colour, power, r=h / 3)


# ---- Lamps


def pendant(place, y=210, colour='#2e4a44', light='#ffca80', power=1.1, r=17, top=300):
    """A shade of tin with a warm bulb."""
    place.tube([(0, y + 14, 0), (0, top, 0)], 0.5, '#22222a', 5)
    with place.at((0, y, 0)):
        place.lathe([(r, 0), (r * 0.86, 5), (r * 0.4, 11), (3, 13), (2.5, 18), (0, 18)], colour, 20)
        place.lathe([(r * 0.97, 0.2), (r * 0.8, 4.6), (0, 9)], '#fff0d0', 20, emit=0.9, lights=0)
        place.ball((0, 1.5, 0), 4.4, '#fff2d0', emit=9, lights=0)
    place.lamp((0, y - 5, 0), light, power, to=(0, 0, 0), wide=168, soft=0.6, r=7)


def hanging(a, b, sag, n):
    """Places on a string from a to b that hangs down so far."""
    t = np.linspace(0, 1, n)[:, None]
    return mix(np.array(a, float), np.array(b, float), t) - 4 * sag * t * (1 - t) * [0, 1, 0]


def bulbs(place, a, b, n=9, sag=30, colour='#ffd890', power=0.10, r=3.6):
    """A string of bulbs from a to b."""
    string = hanging(a, b, sag, n * 4 + 1)
    place.tube(string, 0.6, '#2a2432', 4)
    for at in string[2::4]:
        place.tube([at, at - [0, 4, 0]], 1.3, '#2a2432', 6)
        place.ball(at - [0, 6.5, 0], r, colour, 8, emit=7, lights=0)
    for at in string[4 :: max(4, n)]:  # four lamps stand for all
        place.lamp(at - [0, 8, 0], colour, power * n / 4, r=12)


def streetlamp(place, h=420, light='#ffe0a8', power=6, arm=60):
    place.tube([(0, 0, 0), (0, h * 0.5, 0), (0, h, 0)], [5, 4, 3], '#4a5064')
    place.tube(curve([(0, h, 0), (arm * 0.4, h + 18, 0), (arm, h + 16, 0)], 9), 2.2, '#4a5064')
    with place.at((arm, h + 6, 0)):
        place.lathe([(11, 0), (12, 3), (6, 12), (0, 13)], '#4a5064', 14)
        place.ball((0, 0, 0), 8, '#fff2d0', emit=9, lights=0, squash=0.6)
    place.lamp((arm, h - 6, 0), light, power, to=(arm, 0, 0), wide=165, soft=0.7, r=9)


def spot(place, to, colour='#ffffff', power=6, beam=0.35, wide=15, show=True):
    """A stage lamp: body, lens and beam."""
    towards = unit(np.array(to, float))
    if show:
        place.tube([far * towards for far in (-16, -14, 10, 12)], [7, 10, 11, 12], '#20202c', 12)
        place.tube([towards * 12.2, towards * 12.6], 9.5, paler(colour, 0.6), 12, emit=12, lights=0)
        place.tube([(0, 0, 0), (0, 22, 0)], 1.6, '#20202c', 6)
    place.lamp(towards * 14, colour, power, to=towards * 100, wide=wide, soft=0.7, r=9, beam=beam)


def truss(place, w=800, y=400, d=28, colour='#5a6076'):
    """A lattice of tubes along x."""
    for up, behind in ((0, 0), (0, d), (d, 0), (d, d)):
        place.tube([(-w / 2, y + up, behind), (w / 2, y + up, behind)], 2.2, colour, 6)
    for i, x in enumerate(np.arange(-w / 2, w / 2 - 1, d)):
        here, there = (0, d) if i % 2 == 0 else (d, 0)  # up and down in turn
        for start, end in (((here, d), (there, d)), ((0, here), (0, there)), ((here, 0), (there, 0))):
            place.tube([(x, y + start[0], start[1]), (x + d, y + end[0], end[1])], 1.1, colour, 5)


def bunting(place, a, b, n=14, sag=26, colours=('#FF5C8A', '#FFC43D', '#2BAA83', '#FFF1F5'), size=13):
    """Little flags on a string."""
    string = hanging(a, b, sag, n + 1)
    place.tube(string, 0.4, '#f4f0e6', 4)
    for i, (start, end) in enumerate(zip(string, string[1:])):
        middle, half = (start + end) / 2, (end - start) * 0.42
        flag = [middle - half, middle + half, middle - [0, size * 1.5, 0]]
        place.add(flag, [[0, 1, 2]], colours[i % len(colours)], vary=0)


def rafters(place, w=800, h=300, zs=(-240, -120, 0, 120), colour='#6a4a3c', t=16):
    for z in zs:
        place.box(-w / 2, w / 2, h - t * 1.5, h, z, z + t, colour)


def moonlamp(place, r=24):
    """A paper moon on a thread."""
    place.tube([(0, r, 0), (0, r + 90, 0)], 0.4, '#d8d0f0', 4)
    place.ball((0, 0, 0), r, '#ffe8b8', 24, emit=2.0, lights=0, vary=0.6)
    place.lamp((0, -r - 4, 0), '#ffe0b0', 0.8, r=r * 0.7)
    place.lamp((0, 0, r + 6), '#ffe0b0', 0.5, r=r * 0.7)


# ---- Furniture


def chair(place, colour=WOOD, seat='#8a3448', h=45):
    for x in (-17, 17):
        for z in (-17, 17):
            place.tube([(x, 0, z), (x * 0.9, h, z * 0.9)], 1.6, colour, 6)
        place.tube([(x * 0.9, h, -15), (x * 0.9, h + 45, -20)], 1.6, colour, 6)
    place.box(-19, 19, h, h + 5, -18, 18, seat)
    place.box(-17, 17, h + 26, h + 42, -20, -17, colour)


def stool(place, h=70, colour='#b98a5c', seat='#8a3448'):
    for a in range(4):
        x, z = np.sin(a * 1.571 + 0.78), np.cos(a * 1.571 + 0.78)
        place.tube([(18 * x, 0, 18 * z), (11 * x, h, 11 * z)], 1.5, colour, 6)
    place.lathe([(14, h * 0.35), (14.5, h * 0.37), (14, h * 0.39)], STEEL, 16)
    place.lathe([(0, h), (16, h), (17, h + 3), (15, h + 6), (0, h + 7)], seat, 18)


def table(place, r=38, h=72, colour=WOOD, candle=True):
    place.lathe([(0, h), (r, h), (r, h + 3), (0, h + 3.1)], colour, 26, mirror=0.25, blur=0.15)
    place.tube([(0, 2, 0), (0, h, 0)], 3, DARK)
    place.lathe([(20, 0), (18, 2), (3, 5)], DARK, 18)
    if candle:
        with place.at((6, h + 3, -8)):
            place.lathe([(4, 0), (4.6, 7), (0, 7)], '#ffb060', 12, emit=1.6, lights=0)
            place.ball((0, 9, 0), 1.5, '#fff0b0', 8, 1.9, emit=12, lights=0)
            place.lamp((0, 16, 0), '#ffb060', 0.10, r=4)
        cup(place, (-14, h + 3, 6))


def cup(place, o, colour='#f6f0e6', inside='#5a3424'):
    with place.at(o):
        place.lathe([(0, 0.4), (7, 0.5), (7.6, 1.2)], colour, 14)
        place.lathe([(2.6, 1), (4.2, 7.5), (3.8, 7.4), (3.7, 6.2), (0, 6.2)], colour, 14)
        place.lathe([(3.7, 6.4), (0, 6.4)], inside, 12)
        place.tube(curve([(4, 6, 0), (7, 5.6, 0), (6.4, 2.8, 0), (3.4, 2.6, 0)], 8), 0.5, colour, 5)


def dough(place, r=15):
    """In a bowl that is getting too small for it."""
    place.lathe([(0, 0.4), (r * 0.5, 0.4), (r * 0.86, 6), (r, 13), (r * 1.05, 13.4), (r * 0.96, 13)], '#6aa8c8', 36)
    place.lathe([(r * 1.01, 10.4), (r * 1.02, 11.6)], '#f6f0e6', 36)
    place.ball((0, 12.4, 0), r * 0.98, '#ffe6b8', 36, 0.52, vary=0.06)


def sofa(place, w=180, colour='#8a3a52'):
    cushion = lambda *ends: place.box(*ends, colour, vary=0.2)
    cushion(-w / 2, w / 2, 12, 38, -40, 36)
    wide = (w - 28) / 3
    for x in -w / 2 + 14 + wide * np.arange(3):
        cushion(x + 1, x + wide - 1, 38, 50, -26, 40)
        cushion(x + 1, x + wide - 1, 48, 84, -40, -22)
    for x in (-w / 2, w / 2 - 14):
        cushion(x, x + 14, 12, 62, -40, 40)


SPINES = ('#c8504a', '#e8b76a', '#4a7a8a', '#6a4a7a', '#8aa86a', '#f0e2c8', '#38506a', '#b0683a')


def shelf(place, w=160, h=200, rows=5, kind='books', colour=WOOD, d=26, seed=1):
    """Books, bottles or records in a row of boards."""
    chance = np.random.default_rng(seed)
    for x in (0, w - 3):
        place.box(x, x + 3, 0, h, 0, d, colour)
    place.box(0, w, 0, h, -1, 0, toned(colour, 0.6))
    for i in range(rows + 1):
        y = h * i / rows
        place.box(0, w, y - 1.5, y + 1.5, 0, d, colour)
        x = 5.0
        while i < rows and x < w - 10:
            shown = SPINES[chance.integers(len(SPINES))]
            put = bottle if kind == 'bottles' else spine
            x += put(place, chance, x, y + 1.5, h / rows - 6, d, shown, kind)


def bottle(place, chance, x, y, room, d, colour, _):
    """How much room it takes."""
    r, h = chance.uniform(2.8, 4.4), room * chance.uniform(0.6, 0.95)
    with place.at((x + r, y, d * chance.uniform(0.4, 0.7))):
        glass = [(r, 0), (r, h * 0.58), (r * 0.35, h * 0.75), (r * 0.35, h), (0, h)]
        place.lathe(glass, colour, 10, mirror=0.5, blur=0.06)
        place.lathe([(r * 1.03, h * 0.15), (r * 1.03, h * 0.42)], PALE, 10)
    return 2 * r + chance.uniform(1, 4)


def spine(place, chance, x, y, room, d, colour, kind):
    """Of a book or a record; how much room it takes."""
    record = kind == 'records'
    wide = chance.uniform(0.8, 1.4) if record else chance.uniform(2, 5)
    high = room * (0.94 if record else chance.uniform(0.6, 0.95))
    place.box(x, x + wide, y, y + high, 3, d * chance.uniform(0.75, 0.95), colour)
    return wide + (0.15 if chance.random() < 0.93 else 12)  # here and there is a gap


def plant(place, h=120, pot='#c87850', leaf='#4a9a6a', n=16, seed=2):
    """Long arching leaves in a pot."""
    chance = np.random.default_rng(seed)
    place.lathe([(0, 0), (13, 0), (18, 26), (19.5, 26), (19.5, 30), (16, 30), (15, 27), (0, 27)], pot, 18)
    wide = np.sin(np.linspace(0.15, 3.1, 9)) * h * 0.055 + 0.3
    for i in range(n):
        angle, long, up = i * 2.4, h * chance.uniform(0.35, 0.6), h * chance.uniform(0.5, 1)
        out = np.array([np.sin(angle), 0, np.cos(angle)])
        course = ((0, 0), (0.35, 0.55), (0.8, 0.75), (1.2, 0.5))  # outwards, upwards
        path = curve([out * long * far + [0, 26 + up * high, 0] for far, high in course], 9)
        green = toned(leaf, chance.uniform(0.75, 1.15))
        place.tube(path, wide, green, 6, side=np.cross(out, [0, 1, 0]), ry=0.4)


# ---- Music


def amp(place, w=62, h=58, d=28, colour='#2c2a36', cloth='#4a4656', trim='#e8b76a', name=None):
    """Grille, knobs, corners and a small red light."""
    place.box(-w / 2, w / 2, 3, h, -d / 2, d / 2, colour, vary=0.08)
    place.box(-w / 2 + 3, w / 2 - 3, 6, h * 0.78, d / 2, d / 2 + 0.6, cloth, pattern='ribs', size=1.6)
    place.box(-w / 2 + 3, w / 2 - 3, h * 0.82, h - 3, d / 2, d / 2 + 0.8, trim)
    for x in np.linspace(-w / 2 + 9, w / 2 - 16, 6):
        with place.at((x, h * 0.895, d / 2 + 0.8)):
            place.tube([(0, 0, 0), (0, 0, 2.4)], 1.9, '#1c1a22', 9, (1, 0, 0))
    place.ball((w / 2 - 7, h * 0.895, d / 2 + 1), 1.2, '#ff4a3a', 7, emit=7, lights=0)
    place.tube(curve([(-9, h, 0), (-6, h + 4, 0), (6, h + 4, 0), (9, h, 0)], 9), 1.3, '#1c1a22', 6)
    if name:
        place.card(-w * 0.22, h * 0.62, w * 0.44, w * 0.11, d / 2 + 0.9, board(name, '#f4ecd8', '#2c2a36'))


def speaker(place, w=70, h=120, d=50, colour='#26242f', rings='#6a6a80'):
    place.box(-w / 2, w / 2, 0, h, -d / 2, d / 2, colour, vary=0.08)
    for y, r in ((h * 0.30, w * 0.38), (h * 0.78, w * 0.22)):
        with place.at((0, y, d / 2)):
            place.tube([(0, 0, 0), (0, 0, 1.5)], r, rings, 22, (1, 0, 0))
            place.tube([(0, 0, 1.0), (0, 0, 1.7)], r * 0.88, '#16151c', 22, (1, 0, 0))
            place.ball((0, 0, 0.4), r * 0.34, rings, 14, mirror=0.2)


def stand(place, h=140):
    """A microphone on its stand."""
    place.lathe([(0, 0), (14, 0), (13, 2), (1.4, 3.4)], '#26242f', 18)
    place.tube([(0, 2, 0), (0, h, 0)], 1.0, STEEL, 7, mirror=0.3)
    place.tube([(0, h, 0), (0, h + 5, 5), (0, h + 8, 8)], [1.2, 1.5, 1.9], '#26242f', 8)
    place.ball((0, h + 11, 11), 3.0, '#b8bccb', 10, mirror=0.3)


def drums(place, colour='#c83a34', gold='#f0c050'):
    """Five drums, three cymbals."""
    drum(place, (0, 28, -14), 28, 44, colour, 90)
    place.card(-20, 18, 40, 16, 33, board('IRON SWALLOW', '#c83a34', '#f4f0e6', 320, 128))
    for at, r, h, tilt in (
        ((-19, 62, -2), 14, 20, 18),
        ((19, 62, -2), 15, 20, 18),
        ((52, 14, -34), 20, 38, 0),
        ((-46, 52, -36), 17, 13, 6),
    ):
        drum(place, at, r, h, colour, tilt)
    for x, z, h, r in ((-62, -14, 118, 24), (62, -20, 126, 27), (-66, -44, 88, 17)):
        place.tube([(x, 0, z), (x, h, z)], 1.1, STEEL, 6)
        with place.at((x, h, z)):
            up = rotation(x=14, z=-8 if x > 0 else 8) @ [0, 1, 0]
            place.tube([up * -0.6, up * 0.8], r, gold, 26, mirror=0.5, blur=0.2)
            place.ball((0, 1.2, 0), r * 0.2, gold, 10, 0.6, mirror=0.4)
        for angle in np.arange(3) * 2.1:
            place.tube([(x, 26, z), (x + 20 * np.sin(angle), 0, z + 20 * np.cos(angle))], 0.9, STEEL, 5)


def drum(place, at, r, h, colour, tilt=0):
    """Skin, rim and shell; tilted towards the drummer's audience."""
    up = rotation(x=tilt) @ [0, 1, 0]
    with place.at(at):
        place.tube([up * 0, up * h], r, colour, 22, mirror=0.35, blur=0.08)
        place.tube([up * (h - 0.5), up * (h + 1)], r * 1.04, STEEL, 22, mirror=0.4)
        place.tube([up * (h + 0.6), up * (h + 1.4)], r * 0.97, '#f4f0e6', 22)


def guitar(place, colour='#e2412e'):
    """On its stand."""
    upright = rotation(x=-12) @ np.array([[0, -1.0, 0], [1, 0, 0], [0, 0, 1]]) * 1.5
    body, neck = curve(GUITAR, 36)[:-1], [(5.5, -1), (39, -1), (48, -1.8), (49, 1.2), (40, 1.6), (5.5, 1)]
    pickup = [(-2, -2), (4, -2), (4, 2), (-2, 2)]
    for outline, back, front, shown in (
        (body, -1.2, 1.2, colour),
        (neck, 0.5, 1.8, '#6a4432'),
        (pickup, 1.2, 1.9, '#f4f0e6'),
    ):
        mesh = slab(outline, back, front, shown, upright, np.array([0, 30, 0]))
        place.add(mesh.points, mesh.triangles, rgb(shown) ** 2.0, mirror=0.3, blur=0.06, vary=0)
    for foot in ((-12, 0, 8), (12, 0, 8), (0, 0, -24)):
        place.tube([(0, 40, -12), foot], 1, '#26242f', 5)


def keys(place, w=110, h=92, colour='#2a2c44', glow='#27C4F4'):
    """A keyboard on crossed legs."""
    place.box(-w / 2, w / 2, h, h + 9, -16, 16, colour, mirror=0.15)
    place.box(-w / 2 + 5, w / 2 - 5, h + 9, h + 10.4, -2, 15.6, '#f6f4f0')
    for i, x in enumerate(np.arange(-w / 2 + 7.4, w / 2 - 7, 2.75)):
        if i % 7 not in (2, 6):
            place.box(x, x + 1.5, h + 10.4, h + 11.6, -2, 8, '#1c1a22')
    place.box(-14, 14, h + 9, h + 9.6, -13, -5, glow, emit=3)
    for x in (-1, 1):
        place.tube([(x * w * 0.32, 0, 0), (-x * w * 0.32, h, 0)], 1.8, '#1c1a22', 6)


def piano(place, colour='#2a2030', shut=False):
    """Upright, with sheets on it; its keys are open or under their lid."""
    wood = lambda *ends: place.box(*ends, colour, mirror=0.3, blur=0.05, vary=0.05)
    wood(-76, 76, 0, 111, -30, 6)
    wood(-78, 78, 111, 115, -32, 10)
    wood(-76, 76, 51, 61, 6, 38)
    for x in (-76, 70):
        wood(x, x + 6, 0, 61, 30, 38)
    if shut:
        wood(-70, 70, 61, 65, 6, 37)
    else:
        place.box(-70, 70, 61, 63, 12, 36, '#f8f4ea', vary=0)
    for i, x in enumerate(() if shut else np.arange(-68.5, 69, 2.7)):
        if i % 7 not in (2, 6):
            place.box(x, x + 1.5, 63, 64.6, 12, 27, '#1a1620', vary=0)
    place.box(-34, 34, 75, 101, 6, 8, '#e8b76a')
    for seed, x in enumerate((-26, 2)):
        place.card(x, 77, 24, 22, 8.4, score(seed))


def cable(place, pts, colour='#1c1a22', r=0.8):
    """On the ground, through these places (x, z)."""
    place.tube(curve([(x, r, z) for x, z in pts], 12 * len(pts)), r, colour, 5)


def taped_cable(place, pts, colour='#9a9aa8', tape='#ffd21e'):
    """As thick as a finger, with yellow tape round its middle."""
    path = curve([(x, 1.2, z) for x, z in pts], 61)
    place.tube(path, 1.1, colour, 12)
    place.tube(path[27:33], 1.4, tape, 14)
    end = path[32]
    place.quad([end + at for at in ((0, 1.4, 0), (6, 2.6, 1), (6, 2.2, 3.6), (0, 1, 2.6))], tape)


def ladder(place, h=230, w=46, spread=60, colour='#d8c088'):
    """Two ladders that lean on each other."""
    for way in (-1, 1):
        for x in (-w / 2, w / 2):
            place.tube([(x, 0, way * spread), (x * 0.8, h, way * 3)], 2.2, colour, 6)
        for up in np.arange(0.1, 1, 0.12):
            half, z = w / 2 * (1 - 0.2 * up), way * mix(spread, 3, up)
            place.tube([(-half, h * up, z), (half, h * up, z)], 1.6, colour, 6, (0, 1, 0))


def case(place, w=70, h=46, d=45, colour='#3a3650', text=None):
    """A flight case with steel edges."""
    place.box(-w / 2, w / 2, 0, h, -d / 2, d / 2, colour)
    for y in (0, h * 0.66, h - 2.9):
        place.box(-w / 2 - 0.6, w / 2 + 0.6, y, y + 2.4, -d / 2 - 0.6, d / 2 + 0.6, '#c9ced8', mirror=0.2)
    for x in (-w / 2 - 0.6, w / 2 - 1.8):
        for z in (-d / 2 - 0.6, d / 2 - 1.8):
            place.box(x, x + 2.4, 0, h + 0.3, z, z + 2.4, '#c9ced8', mirror=0.2)
    if text:
        place.card(-w * 0.3, h * 0.2, w * 0.6, h * 0.32, d / 2 + 0.7, board(text, '#f4f0e6', '#3a3650'))


def monitor(place, kind='tracks', w=64, h=38, y=84, power=0.7, a='#27C4F4', b='#9B6BFF'):
    place.box(-w / 2 - 1.5, w / 2 + 1.5, y - 1.5, y + h + 1.5, -3, 0, '#1c1e30')
    place.card(-w / 2, y, w, h, 0.3, screen(kind, a, b), emit=2.2, lights=0.5, vary=0)
    place.box(-2, 2, y - 12, y, -4, -2, '#1c1e30')
    place.lamp((0, y + h / 2, 14), a, power, to=(0, y, 100), wide=170, r=12)


PAPERS = ('#FF5C8A', '#FFC43D', '#27C4F4', '#FFF1F5', '#9B6BFF')


def confetti(place, n=160, w=700, h=420, d=300, colours=PAPERS, size=3.6, seed=6):
    chance = np.random.default_rng(seed)
    for i in range(n):
        along, across = unit(chance.standard_normal(3)) * size, unit(chance.standard_normal(3)) * size * 0.6
        at = np.array([chance.uniform(-w / 2, w / 2), chance.uniform(0, h), chance.uniform(-d / 2, d / 2)])
        paper = [at - along, at + across, at + along, at - across]
        place.quad(paper, colours[i % len(colours)], emit=0.5, lights=0, vary=0)


def coin(place, r=2.6):
    """The luckiest: it has a hole, and a pink thread through it."""
    place.lathe(
        [(0.7, 0), (r, 0), (r, 0.4), (r * 0.86, 0.46), (r * 0.8, 0.34), (0.7, 0.34), (0.7, 0)],
        '#f0b840',
        40,
        mirror=0.12,
    )
    thread = [
        (0.4, 0.1, 0.2),
        (0.5, 0.9, -0.2),
        (2.4, 0.7, -1.2),
        (4.6, 0.2, -0.6),
        (6.4, 0.2, 1.0),
        (5.6, 0.2, 3.0),
        (8.6, 0.2, 3.6),
    ]
    place.tube(curve(thread, 40), 0.2, '#ff5f9c', 6)


def cats(place, rows):
    """Each a colour, a paler one, a size, where it sits, and its turn."""
    for colour, pale, size, where, turn in rows:
        with place.at(where, turn):
            for mesh in cat(colour, pale, size):
                place.add(mesh.points, mesh.triangles, mesh.lit**2.0, mesh.normals, vary=0)


def inside_piano(place):
    """Under the lid: strings, felt, and red cloth."""
    wood = lambda *ends: place.box(*ends, '#6a3a30', mirror=0.12, blur=0.1)
    wood(-84, 84, -4, 0, -26, 26)
    wood(-84, 84, 0, 90, -30, -26)
    wood(-84, 84, -90, 16, 26, 30)
    for x in (-88, 84):
        wood(x, x + 4, 0, 30, -30, 30)
    for x in np.arange(-80, 82, 3.6):
        place.tube([(x, 1.6, -25), (x, 1.6, 25)], 0.4, '#f0c470', 6, mirror=0.2)
    place.box(-82, 82, 2, 7, -25, -19, '#c83a4a')
    for x in np.arange(-78, 80, 7.2):
        place.box(x, x + 4.6, 7, 13, -24, -17, '#f6ead8')
