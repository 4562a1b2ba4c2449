"""Trees, grass, the town in the distance, hills, the crowd before a stage."""
import numpy as np

from ground.colours import paler, rgb
from ground.curves import curve
from ground.meshes import grid
from ground.vectors import unit

# ---- Green things


def leaves(place, o, r, colour='#5aa858', n=900, size=7.0, squash=0.8, seed=3):
    """A round mass of leaves at o, painted light above, dark below."""
    chance = np.random.default_rng(seed)
    outwards = unit(chance.standard_normal((n, 3)))
    middle = np.array(o) + outwards * np.array(r) * chance.uniform(0.72, 1.04, (n, 1)) * [1, squash, 1]
    along = unit(chance.standard_normal((n, 3)))
    across = unit(np.cross(outwards + 0.8 * chance.standard_normal((n, 3)), along))
    along = along * size * chance.uniform(0.6, 1.4, (n, 1))
    across = across * np.linalg.norm(along, axis=1, keepdims=True) * 0.55
    corners = np.stack([middle - along, middle + across, middle + along, middle - across], 1)
    bright = np.clip(0.62 + 0.35 * outwards[:, 1:2] + 0.16 * chance.standard_normal((n, 1)), 0.3, 1.3)
    colours = rgb(colour) ** 2.0 * bright + np.array([0.05, 0.045, 0]) * bright**2
    triangles = np.arange(n)[:, None, None] * 4 + np.array([[0, 1, 2], [0, 2, 3]])
    normals = np.repeat(unit(outwards + [0, 0.35, 0]), 4, 0)
    place.add(corners, triangles.reshape(-1, 3), np.repeat(colours, 4, 0), normals, vary=0)


def tree(place, h=420, r=130, colour='#5aa858', n=9, seed=1, trunk='#7a5648'):
    """r: of its crown, which consists of n masses of leaves."""
    chance = np.random.default_rng(seed)
    stem = curve([(0, 0, 0), (6, h * 0.3, 4), (-3, h * 0.62, 0), (4, h * 0.85, 0)], 12)
    place.tube(stem, np.linspace(13, 4, 12) * h / 420, trunk)
    for i in range(n):
        angle, out = i * 2.4, (i / n) ** 0.5
        high = h * (0.98 - 0.26 * out) + 14 * chance.standard_normal()
        middle = r * 0.62 * out * np.sin(angle), high, r * 0.62 * out * np.cos(angle)
        leaves(place, middle, r * chance.uniform(0.46, 0.62), colour, 620, 8.0 * h / 420, seed=seed * 20 + i)


def bush(place, w=120, h=60, colour='#6ab060', flowers=None, seed=1):
    for i in range(int(w / 36) + 1):
        x, z = i * 36 - w / 2, 9 * np.sin(i * 2.1)
        leaves(place, (x, h * 0.45, z), h * 0.62, colour, 420, 5, seed=seed + i)
        if flowers:
            leaves(place, (x, h * 0.52, z), h * 0.66, flowers, 46, 3.6, seed=seed + i + 50)


def grass(place, w=400, d=80, h=18, colour='#8ab060', n=2600, seed=1, flowers=None):
    """Blades of three corners, dark at the ground."""
    chance = np.random.default_rng(seed)
    root = np.stack([chance.uniform(-w / 2, w / 2, n), np.zeros(n), chance.uniform(-d / 2, d / 2, n)], 1)
    aside = np.array([1, 0, 0.4]) * chance.uniform(0.6, 1.6, (n, 1))
    tip = root + np.stack(
        [chance.normal(0, h * 0.3, n), h * chance.uniform(0.5, 1.3, n), chance.normal(0, h * 0.3, n)], 1
    )
    green = (rgb(colour) ** 2.0 * chance.uniform(0.6, 1.15, (n, 1)))[:, None] * np.array([0.5, 0.5, 1.25])[:, None]
    normals = np.tile([0.0, 1, 0.3], (3 * n, 1))
    triangles = np.arange(3 * n).reshape(-1, 3)
    place.add(np.stack([root - aside, root + aside, tip], 1), triangles, green.reshape(-1, 3), normals, vary=0)
    for blossom in tip[: n // 40 if flowers else 0]:
        place.ball(blossom, 2.6, flowers, 6, 0.6)


# ---- Far away


def city(
    place, rows=3, w=5000, z=-1800, h=500, colours=('#8a90b8', '#7078a8', '#5a6094'), lit=0.3, emit=0.0, seed=4, gap=700
):
    """Rows of houses with windows, the nearest at z. lit: how many windows shine, emit: how brightly."""
    chance = np.random.default_rng(seed)
    for row in range(rows):
        behind, colour, x = rows - 1 - row, colours[row % len(colours)], -w / 2
        back = z - gap * behind
        while x < w / 2:
            wide, high = chance.uniform(180, 420), h * chance.uniform(0.35, 1.1) * (1 + 0.5 * behind)
            walls = (x, x + wide, -600, high, back - wide, back + chance.uniform(-80, 80))
            place.box(*walls, colour, pattern='windows', size=34, lights=lit, emit=emit, vary=0.1)
            for _ in range(2):  # what stands on the roof
                left = x + chance.uniform(0.1, 0.7) * wide
                top = high + chance.uniform(20, 60)
                place.box(left, left + wide * 0.2, high, top, back - wide * 0.6, back - wide * 0.3, colour)
            if chance.random() < 0.3:
                mast = np.array([x + wide / 2, high, back - wide / 2])
                place.tube([mast, mast + [0, 150, 0]], 4, colour, 5)
                place.ball(mast + [0, 152, 0], 8, '#ff5a4a', 7, emit=8 if emit else 0.5, lights=0)
            x += wide + chance.uniform(0, 60)


def hills(place, z=-9000, h=1500, colour='#6a9ab0', w=26000, seed=1, n=90):
    chance = np.random.default_rng(seed)
    x = np.linspace(-w / 2, w / 2, n)
    line = 0.45 + 0.3 * np.sin(x / w * 9 + seed) + 0.2 * np.sin(x / w * 23 + 2 * seed)
    y = h * (line + 0.02 * chance.standard_normal(n))
    slope = ((0 * y - 300, z + h), (y * 0.7, z + h * 0.3), (y, z))
    points = np.stack([np.stack(np.broadcast_arrays(x, high, back), 1) for high, back in slope])
    place.add(points, grid(points), colour, np.broadcast_to(unit(np.array([0, 0.7, 0.7])), points.shape), vary=0.25)


# ---- People

STICKS = ('#FF5C8A', '#FFC43D', '#27C4F4', '#9B6BFF')


def crowd(
    place, rows=7, n=22, gap=58, z=0, colour='#2a2244', sticks=STICKS, seed=2, rise=4, power=0.25, fine=10, lit=None
):
    """Heads, shoulders, raised arms with light sticks; the first row at z, the others behind it, each rise higher.
    lit: the rows and numbers of the only ones whose sticks shine."""
    chance = np.random.default_rng(seed)
    for row in range(rows):
        for i in range(n):
            x = (i - n / 2 + 0.5 * (row & 1)) * gap + chance.normal(0, 7)
            back, chin = z - row * gap * 1.05 + chance.normal(0, 6), 146 + chance.normal(0, 7) + row * rise
            with place.at((x, 0, back)):
                place.ball((0, chin, 0), 11.5, colour, fine, 1.15)
                body = [(0, chin - below, 0) for below in (62, 30, 19, 12)]
                place.tube(body, [17, 21, 17, 5], colour, fine, (1, 0, 0), ry=[11, 11, 9, 5])
                if chance.random() < 0.72:
                    light_stick(place, chance, chin, colour, sticks, lit is None or (row, i) in lit, lamp=bool(lit))
        if lit is None:
            place.lamp(
                (chance.uniform(-0.3, 0.3) * n * gap, 205, z - row * gap), sticks[row % len(sticks)], power, r=40
            )


def light_stick(place, chance, chin, dark, sticks, shines, lamp):
    """In a raised hand."""
    side, colour = chance.choice([-1, 1]), sticks[chance.integers(len(sticks))]
    hand = np.array([side * chance.uniform(10, 26), chin + chance.uniform(18, 46), 8])
    towards = unit(np.array([chance.normal(0, 0.22), 1, 0.1]))
    place.tube([(side * 19, chin - 26, 0), (side * 27, chin - 4, 5), hand], [5, 4.4, 3.4], dark, 7)
    shown = paler(colour, 0.25) if shines else dark
    place.tube([hand, hand + towards * 25], 1.9, shown, 6, emit=6 * shines, lights=0.3)
    if lamp and shines:
        place.lamp(hand + towards * 12, colour, 0.4, r=14)
