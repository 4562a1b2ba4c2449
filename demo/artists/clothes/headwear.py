"""What the artists wear on their heads. Each function gives the meshes of one thing."""
import numpy as np

from ground.colours import hexcode, rgb
from ground.curves import curve
from ground.meshes import grid, Mesh, tube
from ground.vectors import mix, rotation, smoothstep, unit
from people.hair import cowlick, lock, on_hair, outward
from people.head import half_width


def thing(look, P, colour='trim', loop=True, **k):
    c = rgb(look.get(colour, colour))
    return Mesh(
        'wear',
        P,
        grid(P, loop),
        c,
        mix(c * np.array([0.78, 0.60, 0.76]), np.array([0.45, 0.2, 0.5]), 0.08),
        ink=hexcode(c * [0.43, 0.31, 0.43]),
        **{**dict(line=1.0, casts='hair', soft=0.02), **k}
    )


def place(az, y, lift=0.9, turn=0):
    """A spot on the hair and the matrix that lays things flat on it."""
    p = on_hair(az, y, lift)
    n = outward(p)[0]
    u = unit(np.array([0, 1, 0]) - n * n[1])
    return p, np.stack([np.cross(u, n), u, n], 1) @ rotation(z=turn)


def lathe(profile, n=20):
    """Rings of (radius, height) around the y axis."""
    a = np.linspace(0, 2 * np.pi, n, endpoint=False)
    r, y = np.array(profile, float).T[:, :, None]
    return np.stack([r * np.sin(a), y + 0 * a, r * np.cos(a)], -1)


def egg(o, r, n=10):
    a = np.linspace(0.02, np.pi - 0.02, 8)
    return lathe(np.stack([np.sin(a), np.cos(a)], 1), n) * r + o


def clips(look, spots=((38, 17.6, 62), (41, 15.8, 62))):
    out = []
    for az, y, turn in spots:
        p, M = place(az, y, 1.6, turn - 90)
        P, _ = tube(
            [(-1.9, 0, 0), (-1.7, 0, 0.1), (0, 0, 0.25), (1.7, 0, 0.1), (1.9, 0, 0)],
            [0.3, 0.5, 0.5, 0.5, 0.3],
            0.3,
            [0, 1, 0],
            8,
        )
        out.append(thing(look, P @ M.T + p))
    return out


def star(look, az=-40, y=17.4, size=2.0):
    p, M = place(az, y, 1.5, 10)
    a = np.arange(10) / 10 * 2 * np.pi
    r = size * np.where(np.arange(10) % 2, 0.5, 1.0)
    flat = np.stack([r * np.sin(a), r * np.cos(a), 0 * a], 1)
    P = np.stack([flat * 0 + [0, 0, 0.75], flat * 0.98, flat - [0, 0, 0.3], flat * 0 - [0, 0, 0.3]])
    return [thing(look, P @ M.T + p, gloss=0.0)]


def flower(look, az=44, y=18.4, size=1.2):
    p, M = place(az, y, 1.1, 12)
    out, t = [], np.linspace(0, 1, 7)
    for k in range(5):
        path = np.stack([0 * t, 0.2 + 2.5 * t, 0.2 + 1.5 * np.sin(1.9 * t) + 0.15 * (k % 2)], 1) * size
        P, _ = tube(path, size * (0.2 + 1.1 * np.sin(np.pi * t**0.9 * 0.88)), 0.22, [1, 0, 0], 8)
        out.append(
            thing(
                look,
                P @ (M @ rotation(z=72 * k)).T + p,
                '#F9DDA4',
                bias=(-0.7 * smoothstep(0.5, 0.2, np.r_[0, t, 1]))[:, None] + 0 * P[..., 0],
            )
        )
    return out + [thing(look, egg([0, 0, 1.0], [0.7 * size] * 3) @ M.T + p, '#D9628F')]


def earrings(look, drop=2.2):
    out = []
    for s in (1, -1):
        o = np.array([s * (float(half_width(look['face'], 7)) + 0.75), 6.2, -1.2])
        out.append(thing(look, egg(o, [0.32, 0.32, 0.32], 8)))
        out.append(
            thing(look, lathe([(0, 0), (0.12, -0.3), (0.55, -drop * 0.75), (0.4, -drop), (0, -drop - 0.15)], 6) + o)
        )
    return out


def glasses(look):
    out, a = [], np.linspace(0, 2 * np.pi, 25)
    e = lambda v: np.sign(v) * np.abs(v) ** 0.75
    x0, y0 = 4.35 + look['face']['apart'], 8.7 + look['face']['high']
    for s in (1, -1):
        path = np.stack([s * x0 + 2.95 * e(np.sin(a)), y0 + 2.1 * e(np.cos(a)), 0 * a], 1)
        path[:, 2] = 8.9 - 0.062 * path[:, 0] ** 2
        out.append(thing(look, tube(path, 0.15, 0.15, [0, 0, 1], 5, False)[0], '#56607e', casts=None))
        side = [(s * (x0 + 2.9), y0 + 1, path[6, 2]), (s * 8.6, y0 + 1, 5), (s * 8.9, y0 + 0.6, -1.5)]
        out.append(thing(look, tube(curve(side, 6), 0.14, 0.2, [1, 0, 0], 5)[0], '#56607e', casts=None))
    nose = [(-x0 + 2.9, y0 + 0.5, 9.0), (0, y0 + 0.95, 9.1), (x0 - 2.9, y0 + 0.5, 8.8)]
    return out + [thing(look, tube(curve(nose, 5), 0.14, 0.14, [0, 1, 0], 5)[0], '#56607e', casts=None)]


def beret(look):
    P = lathe(
        [
            (9.2, -1.6),
            (9.9, -1.3),
            (9.9, 0.0),
            (11.8, 0.7),
            (13.2, 2.2),
            (12.8, 4.0),
            (10.2, 5.6),
            (5.4, 6.6),
            (0.5, 6.8),
            (0.4, 8.0),
            (0, 8.1),
        ],
        28,
    )
    P[4:, :, 0] += 1.2
    return [thing(look, P * [1, 1, 1.06] @ rotation(x=-14, z=-11).T + [0.3, 20.2, -2.2], soft=0.09)]


def visor(look):
    """Pushed up on the forehead: a shining pane in a dark frame, a strap around the head."""
    az = np.linspace(-88, 88, 27)
    k = np.abs(az) / 88
    out = []
    for ys, lift, colour in (
        ((1.7, 0.9, -0.9, -1.7), 1.9, 'trim'),
        ((2.3, 2.0, 1.5), 2.2, '#2b3468'),
        ((-1.5, -1.9, -2.2), 2.2, '#2b3468'),
    ):
        y = 18.2 - 4.2 * k**2 + np.array(ys)[:, None] * (1 - 0.55 * k**3)
        P = np.concatenate([on_hair(az + 0 * y, y, lift), on_hair(az + 0 * y, y, lift - 0.5)[::-1]])
        glint = 0.95 * (np.abs(np.abs(az[None] + 30 + 4 * P[..., 1] - 72) - 9) < 6) * (colour == 'trim')
        out.append(thing(look, P, colour, False, gloss=glint))
    az = np.linspace(84, 276, 21)
    y = np.array([0.7, 0.3, -0.3, -0.7])[:, None] + 14 - 1.5 * np.sin(np.radians(az - 84) * 0.94)
    return out + [thing(look, on_hair(az + 0 * y, y, 2.5 + 0 * y), '#2b3468', False)]


def headphones(look):
    a = np.linspace(-1, 1, 21) * np.radians(97)
    band = np.stack([12.1 * np.sin(a), 11.5 + 16.6 * np.cos(a), 0 * a - 1.4], 1)
    out = [thing(look, tube(band, 1.25, 0.42, [0, 0, 1], 8)[0], '#3b3266')]
    for s in (1, -1):
        R = rotation(z=-90 * s)
        cup = (
            [(0, -1.2), (2.7, -1.1), (3.2, -0.4), (3.2, 0.6), (2.7, 1.1)],
            [(2.5, 1.0), (2.4, 1.4), (1.6, 1.5), (1.5, 1.2), (0, 1.2)],
            [(1.0, 1.2), (0.9, 1.6), (0, 1.7)],
        )
        for prof, colour in zip(cup, ('#3b3266', 'trim', '#FFF4FC')):
            out.append(thing(look, lathe(prof) @ R.T + [s * 11.5, 9.0, -1.4], colour))
    return out


def buns(look):
    """Two round knots with locks wound around them."""
    out = []
    for s in (1, -1):
        o = on_hair(56 * s, 23.4, 2.4) + [0, 1.6, -2.5]
        for k in range(5):
            a = np.linspace(0, np.pi * 1.15, 7) + k * 1.257
            ring = np.stack([np.cos(a) * 2.5, np.sin(a) * 2.5, 1.2 * np.sin(a * 1.5 + k)], 1)
            out.append(
                lock(
                    look,
                    ring * [s, 1, 1] + o,
                    4.4,
                    1.5,
                    10,
                    faces=[0.3 * s, 0.25, 1],
                    root=0.5,
                    ramp=(0.4, 1.3),
                    gloss=(o[1] + 1, 1.5) if k == 1 else None,
                )
            )
        c = rgb(look['hair'])
        out.append(
            Mesh(
                'hair',
                egg(o, [2.7, 2.7, 2.6], 12),
                grid(egg(o, [3, 3, 3], 12), True),
                c,
                rgb(look['hair_shade']),
                line=1.0,
                ink=look['hair_ink'],
                casts='hair',
                soft=0.02,
                hair=True,
            )
        )
    return out


def crown(look, az=-26):
    """Small, of gold, worn aslant."""
    q = np.arange(30) / 30 * 2 * np.pi
    high = 1.3 + 2.2 * np.abs(np.cos(2.5 * q)) ** 2.5
    P = np.stack(
        [
            np.stack([r * np.sin(q), y + 0 * q, r * np.cos(q)], 1)
            for r, y in ((2.9, 0), (3.3, 0), (3.6, high), (3.3, high), (2.9, 0.2))
        ]
    )
    p, M = place(az, 23.6, 0.6)
    turn = rotation(x=10, z=24)
    out = [
        thing(look, P @ turn.T + p, '#ffd25a', gloss=(np.arange(5) == 1)[:, None] * (np.cos(q - 0.4) > 0.8)[None] * 1.0)
    ]
    for a in np.arange(5) / 5 * 2 * np.pi:
        out.append(
            thing(look, egg(np.array([3.7 * np.sin(a), 3.9, 3.7 * np.cos(a)]), [0.5] * 3, 8) @ turn.T + p, '#ff7aa8')
        )
    return out


HEADWEAR = dict(
    clips=clips,
    star=star,
    flower=flower,
    earrings=earrings,
    glasses=glasses,
    beret=beret,
    visor=visor,
    headphones=headphones,
    buns=buns,
    crown=crown,
    cowlick=cowlick,
)
