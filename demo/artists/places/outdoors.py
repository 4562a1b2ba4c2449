"""Trees, grass, the town in the distance, hills, the crowd before a stage."""
import numpy as np

from ground.colours import hexcode, rgb
from ground.curves import curve
from ground.meshes import grid
from ground.vectors import mix, unit


# Green things
def leaves(place, o, r, colour='#5aa858', n=900, size=7.0, squash=0.8, seed=3):
    """A round mass of leaves, painted light above, dark below."""
    g = np.random.default_rng(seed)
    d = unit(g.standard_normal((n, 3)))
    c = np.array(o) + d * np.array(r) * g.uniform(0.72, 1.04, (n, 1)) * [1, squash, 1]
    u = unit(g.standard_normal((n, 3)))
    w = unit(np.cross(d + 0.8 * g.standard_normal((n, 3)), u))
    s = size * g.uniform(0.6, 1.4, (n, 1))
    P = np.stack([c - u * s, c + w * s * 0.55, c + u * s, c - w * s * 0.55], 1)
    k = np.clip(0.62 + 0.35 * d[:, 1:2] + 0.16 * g.standard_normal((n, 1)), 0.3, 1.3)
    C = rgb(colour) ** 2.0 * k + np.array([0.05, 0.045, 0]) * k**2
    t = np.arange(n)[:, None, None] * 4 + np.array([[0, 1, 2], [0, 2, 3]])
    place.add(P, t.reshape(-1, 3), np.repeat(C, 4, 0), np.repeat(unit(d + [0, 0.35, 0]), 4, 0), vary=0)


def tree(place, h=420, r=130, colour='#5aa858', n=9, seed=1, trunk='#7a5648'):
    g = np.random.default_rng(seed)
    place.tube(
        curve([(0, 0, 0), (6, h * 0.3, 4), (-3, h * 0.62, 0), (4, h * 0.85, 0)], 12),
        np.linspace(13, 4, 12) * h / 420,
        trunk,
    )
    for i in range(n):
        a, q = i * 2.4, (i / n) ** 0.5
        o = (r * 0.62 * q * np.sin(a), h * (0.98 - 0.26 * q) + 14 * g.standard_normal(), r * 0.62 * q * np.cos(a))
        leaves(place, o, r * g.uniform(0.46, 0.62), colour, 620, 8.0 * h / 420, seed=seed * 20 + i)


def bush(place, w=120, h=60, colour='#6ab060', flowers=None, seed=1):
    for i in range(int(w / 36) + 1):
        leaves(place, (i * 36 - w / 2, h * 0.45, 9 * np.sin(i * 2.1)), h * 0.62, colour, 420, 5, seed=seed + i)
        if flowers:
            leaves(
                place, (i * 36 - w / 2, h * 0.52, 9 * np.sin(i * 2.1)), h * 0.66, flowers, 46, 3.6, seed=seed + i + 50
            )


def grass(place, w=400, d=80, h=18, colour='#8ab060', n=2600, seed=1, flowers=None):
    g = np.random.default_rng(seed)
    b = np.stack([g.uniform(-w / 2, w / 2, n), 0 * np.arange(n), g.uniform(-d / 2, d / 2, n)], 1)
    u = np.array([1, 0, 0.4]) * g.uniform(0.6, 1.6, (n, 1))
    tip = b + np.stack([g.normal(0, h * 0.3, n), h * g.uniform(0.5, 1.3, n), g.normal(0, h * 0.3, n)], 1)
    c = rgb(colour) ** 2.0 * g.uniform(0.6, 1.15, (n, 1))
    place.add(
        np.stack([b - u, b + u, tip], 1),
        np.arange(3 * n).reshape(-1, 3),
        np.stack([c * 0.5, c * 0.5, c * 1.25], 1).reshape(-1, 3),
        np.tile([0.0, 1, 0.3], (3 * n, 1)),
        vary=0,
    )
    for q in tip[: n // 40 if flowers else 0]:
        place.ball(q, 2.6, flowers, 6, 0.6)


# Far away
def city(
    place, rows=3, w=5000, z=-1800, h=500, colours=('#8a90b8', '#7078a8', '#5a6094'), lit=0.3, emit=0.0, seed=4, gap=700
):
    """Blocks with windows; lit: how many of them shine."""
    g = np.random.default_rng(seed)
    for i in range(rows):
        x, zz = -w / 2, z - gap * (rows - 1 - i)
        while x < w / 2:
            b, t = g.uniform(180, 420), h * g.uniform(0.35, 1.1) * (1 + 0.5 * (rows - 1 - i))
            place.box(
                x,
                x + b,
                -600,
                t,
                zz - b,
                zz + g.uniform(-80, 80),
                colours[i % len(colours)],
                pattern='windows',
                size=34,
                lights=lit,
                emit=emit,
                vary=0.1,
            )
            for _ in range(2):
                q = x + g.uniform(0.1, 0.7) * b
                place.box(
                    q, q + b * 0.2, t, t + g.uniform(20, 60), zz - b * 0.6, zz - b * 0.3, colours[i % len(colours)]
                )
            if g.random() < 0.3:
                place.tube(
                    [(x + b / 2, t, zz - b / 2), (x + b / 2, t + 150, zz - b / 2)], 4, colours[i % len(colours)], 5
                )
                place.ball((x + b / 2, t + 152, zz - b / 2), 8, '#ff5a4a', 7, emit=8 if emit else 0.5, lights=0)
            x += b + g.uniform(0, 60)


def hills(place, z=-9000, h=1500, colour='#6a9ab0', w=26000, seed=1, n=90):
    g = np.random.default_rng(seed)
    x = np.linspace(-w / 2, w / 2, n)
    y = h * (
        0.45 + 0.3 * np.sin(x / w * 9 + seed) + 0.2 * np.sin(x / w * 23 + 2 * seed)
    ) + h * 0.02 * g.standard_normal(n)
    P = np.stack(
        [
            np.stack([x, 0 * x - 300, 0 * x + z + h], 1),
            np.stack([x, y * 0.7, 0 * x + z + h * 0.3], 1),
            np.stack([x, y, 0 * x + z], 1),
        ]
    )
    place.add(P, grid(P), colour, np.broadcast_to(unit(np.array([0, 0.7, 0.7])), P.shape), vary=0.25)


def crowd(
    place,
    rows=7,
    n=22,
    gap=58,
    z=0,
    colour='#2a2244',
    sticks=('#FF5C8A', '#FFC43D', '#27C4F4', '#9B6BFF'),
    seed=2,
    step_=4,
    power=0.25,
    fine=10,
    lit=None,
):
    """Heads, shoulders, raised arms with light sticks; the first row at z, the others behind it. lit: the rows and numbers of
    the only ones whose sticks shine."""
    g = np.random.default_rng(seed)
    for r in range(rows):
        for i in range(n):
            x, zz, y = (
                (i - n / 2 + 0.5 * (r & 1)) * gap + g.normal(0, 7),
                z - r * gap * 1.05 + g.normal(0, 6),
                146 + g.normal(0, 7) + r * step_,
            )
            with place.at((x, 0, zz)):
                place.ball((0, y, 0), 11.5, colour, fine, 1.15)
                place.tube(
                    [(0, y - 62, 0), (0, y - 30, 0), (0, y - 19, 0), (0, y - 12, 0)],
                    [17, 21, 17, 5],
                    colour,
                    fine,
                    (1, 0, 0),
                    ry=[11, 11, 9, 5],
                )
                if g.random() < 0.72:
                    s, c = g.choice([-1, 1]), sticks[g.integers(len(sticks))]
                    h = np.array([s * g.uniform(10, 26), y + g.uniform(18, 46), 8])
                    d = unit(np.array([g.normal(0, 0.22), 1, 0.1]))
                    place.tube([(s * 19, y - 26, 0), (s * 27, y - 4, 5), h], [5, 4.4, 3.4], colour, 7)
                    shines = lit is None or (r, i) in lit
                    place.tube(
                        [h, h + d * 25],
                        1.9,
                        hexcode(mix(rgb(c), np.array([1, 1, 1]), 0.25)) if shines else colour,
                        6,
                        emit=6 * shines,
                        lights=0.3,
                    )
                    if lit and shines:
                        place.lamp(h + d * 12, c, 0.4, r=14)
        if lit is None:
            place.lamp((g.uniform(-0.3, 0.3) * n * gap, 205, z - r * gap), sticks[r % len(sticks)], power, r=40)
