"""Things that they hold. What lies in a hand is built in the resting hand; the guitar hangs on the chest."""
import numpy as np

from clothes.fabric import GOLD, WHITE
from ground.colours import cloth_tones, hexcode, rgb
from ground.curves import curve
from ground.meshes import grid, Mesh, tube
from ground.vectors import rotation, smoothstep, unit
from people.body import stroke


def solid(P, tri, colour, bone, line=0.8, **k):
    lit, shade, ink = cloth_tones(colour)
    m = Mesh('prop', P, tri, lit, shade, line=line, ink=hexcode(ink), casts='all', soft=0.02, **k)
    m.shares = {bone: np.ones(len(m.points))}
    return m


def rod(body, side, xs, rs, colour, n=10, **k):
    """Lies across the fist, x towards the thumb."""
    P, t = tube(
        body.hand[side](
            np.stack([np.array(xs, float), 6.9 + 0 * np.array(xs, float), 2.0 + 0 * np.array(xs, float)], 1)
        ),
        np.array(rs, float),
        np.array(rs, float),
        [0.3, 0.2, 1],
        n,
    )
    return solid(P, t, colour, 'hand' + side, **k)


def mic(body, colours, side='R'):
    a = np.linspace(0, np.pi, 9)
    return [
        rod(body, side, [-7, -6.6, 0, 5.5], [0.7, 0.9, 1.0, 1.2], '#fffafb'),
        rod(body, side, [5.3, 5.6, 6.3, 6.6], [1.2, 1.6, 1.6, 1.3], colours['trim']),
        rod(
            body,
            side,
            8.3 - 2.1 * np.cos(a),
            2.1 * np.sin(a) + 0.02,
            '#8d7aa8',
            14,
            gloss=np.repeat([0, 0, 0, 0, 0, 0, 0.6, 0.6, 0, 0, 0], 14) * (np.arange(154) % 14 < 4),
        ),
    ]


def sticks(body, colours):
    return [
        m
        for S in 'LR'
        for m in (
            rod(body, S, [-5, -4.7, 12, 17], [0.5, 0.62, 0.58, 0.36], '#e9bd83', 8),
            rod(body, S, [16.8, 17.3, 18.2, 18.7], [0.3, 0.62, 0.62, 0.2], '#f6dcb4', 8),
        )
    ]


def slab(outline, z0, z1, M, o, colour, bone='spine', **k):
    """A flat piece with bevelled edges."""
    q = np.array(outline, float)
    mid = q.mean(0)
    rows_ = [(0.0, z0), (0.93, z0), (1.0, z0 + 0.3 * (z1 - z0)), (1.0, z1 - 0.3 * (z1 - z0)), (0.95, z1), (0.0, z1)]
    P = np.stack([np.c_[mid + (q - mid) * s, np.full(len(q), z)] for s, z in rows_])
    return solid(P @ np.array(M).T + o, grid(P, True), colour, bone, **k)


# A guitar's body as seen from the front, the neck to the right: in their hands, and on its stand.
GUITAR = [
    (-11, 0),
    (-10, 6),
    (-4, 7.6),
    (1, 5.4),
    (5, 6.6),
    (10, 8.2),
    (10.6, 6.6),
    (7, 3.2),
    (6.2, 0),
    (7, -3.2),
    (9.4, -5.6),
    (8.2, -7.2),
    (3, -6.2),
    (-1, -5.6),
    (-5, -8),
    (-10, -6.4),
    (-11, 0),
]


def guitar(B, colours):
    """Two horns, a plate, two pickups, neck and head; x runs along the neck."""
    y = unit(np.array([-0.40, 0.91, 0.05]))
    x = unit(np.cross(y, [-0.12, -0.05, 1.0]))
    M, o = np.stack([x, y, np.cross(x, y)], 1), np.array([-2.0, -34.5 * B.up, 11.0 + 0.6 * B.boy])
    body = curve(GUITAR, 41)[:-1]
    plate = curve([(-5, -2.4), (0, -0.5), (5.6, -2.6), (7.6, -5), (3, -4.9), (-2, -4.6), (-5, -5.6), (-5, -2.4)], 22)[
        :-1
    ]
    box = lambda x0, x1, y0, y1: [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]
    side = lambda *a, **k: slab(*a[:3], M, o, *a[3:], **k)
    out = [
        side(body, -1.2, 1.2, colours['trim'] if rgb(colours['trim']).min() < 0.8 else colours['main']),
        side(plate, 1.1, 1.4, WHITE),
        side(box(5.5, 39, -1.15, 1.15), 0.6, 1.9, '#5a3a2e'),
        side([(38.5, -1.3), (41, -2.3), (48, -1.6), (49, 0.8), (46, 2.2), (39, 1.3)], 0.2, 1.3, '#3a2620'),
    ]
    out += [side(box(v, v + 1.5, -1.9, 1.9), 1.3, 1.9, '#26242f') for v in (-1.5, 2.8)] + [
        side(box(-6.4, -5, -2, 2), 1.2, 2.1, '#d5dae4')
    ]
    out += [
        side(box(v, v + 0.25, -1.1, 1.1), 1.85, 2.0, '#e8dcc0', line=0)
        for v in 9 + 29 * (1 - 0.5 ** (np.arange(1, 11) / 6)) * 1.25
    ]
    out += [side(box(-5.5, 40, v - 0.05, v + 0.05), 2.0, 2.1, '#f4f1ec', line=0) for v in (-0.75, -0.25, 0.25, 0.75)]
    out += [side(box(v, v + 0.7, 1.6, 3.0), 0.5, 1.0, '#d5dae4', line=0.5) for v in (40.5, 42.7, 44.9)]
    trunk = B.trunk  # the strap, over her left shoulder
    strap = [
        (-33, -66, 2.7),
        (-26, -48, 2.7),
        (-18, -16, 2.7),
        (-11.5, 22, 2.7),
        (-8.4, 50, 2.3),
        (-7.5, 90, 2.0),
        (-9.2, 128, 2.3),
        (-16, 158, 2.7),
        (-24, 180, 2.7),
        (-33, 215, 2.7),
    ]
    return out + [stroke(trunk, strap, 2.2, '#26242f', 2.7, 34, False, line=0.7)]


def sax(body, colours):
    """From the mouth down, round the bow and up to the bell."""
    g = '#f0b53c'
    p = curve(
        [
            (0, 1.2, 8.0),
            (0, 1.0, 11.5),
            (0, -2.0, 14.6),
            (0, -10, 15.2),
            (-0.6, -22, 16.2),
            (-1.6, -34, 17.5),
            (-2.0, -39.5, 20.0),
            (-2.2, -38, 24.0),
            (-2.4, -30, 25.4),
            (-2.6, -23.5, 26.6),
            (-2.7, -20.5, 28.0),
        ],
        34,
    )
    p = (p - p[0]) @ rotation(x=4, y=-20, z=-17).T + p[0] + [0, 0.5, 0.1]  # it hangs towards her right hip
    r = np.interp(
        np.linspace(0, 1, 34),
        [0, 0.08, 0.1, 0.25, 0.6, 0.75, 0.88, 0.96, 1],
        [0.45, 0.6, 0.55, 0.9, 1.8, 2.3, 3.0, 4.4, 6.0],
    )
    P, t = tube(p, r, r, [1, 0, 0], 14, False)
    lit = np.repeat(np.where(np.arange(34) < 3, 0, 1), 14)
    m = solid(
        P,
        t,
        g,
        'chest',
        gloss=np.where((np.arange(14) % 14 == 3)[None] & (np.abs(np.arange(34) - 16) < 13)[:, None], 0.9, 0.0),
    )
    m.lit[lit == 0], m.shade[lit == 0] = 0.18, 0.1
    out = [m]
    for i in range(9):  # keys along the front, a rod beside them
        o = p[11 + i] + [0.5, 0, r[11 + i] + 0.3]
        q = np.arange(10) / 10 * 2 * np.pi
        k = 0.9 + 0.05 * i
        P = np.stack(
            [
                o + np.stack([s * k * np.cos(q), s * k * np.sin(q), z + 0 * q], 1)
                for s, z in ((1, -0.3), (1, 0.25), (0.7, 0.4), (0.01, 0.4))
            ]
        )
        out.append(solid(P, grid(P, True), '#fff0c0' if i % 3 else g, 'chest', 0.6))
    P, t = tube(p[9:22] + np.array([1.9, 0, 0.6]), 0.3, 0.3, [1, 0, 0], 6)
    out.append(solid(P, t, '#d99a2a', 'chest', 0.6))
    k = np.repeat(smoothstep(9, 1, np.arange(34)), 14)  # the mouthpiece stays with the mouth
    out[0].shares = {'head': k, 'chest': 1 - k}
    return out


def stool(body, colours):
    """A flight case to sit on."""
    y, out = -body.tall, []
    for (w, h0, h1, d), colour in (
        ((17, 0, 36.5, 13), '#3a3650'),
        ((17.5, 34.5, 36.9, 13.5), '#c9ced8'),
        ((17.5, 0, 2.4, 13.5), '#c9ced8'),
    ):
        q = [(-w, -d), (w, -d), (w, d), (-w, d)]
        P = np.stack(
            [
                np.stack([[x * s, y + h, z * s - 10] for x, z in q])
                for s, h in ((0.01, h0), (1, h0), (1, h1), (0.01, h1))
            ]
        )
        m = solid(P, grid(P, True), colour, None)
        out.append(m)
    return out


def umbrella(body, colours, side='R', high=62, wide=48, deep=21):
    """Of foil, clear and yellow by turns, so that the face stays in the light."""
    hand, panels, across = 'hand' + side, 8, 6
    stick = rod(body, side, [-9, -8, 0, high, high + 4], [0.9, 1.2, 0.5, 0.5, 0.2], WHITE, 8)
    grip = rod(body, side, [-9.5, -9, 5, 5.5], [0.9, 1.3, 1.3, 0.9], GOLD, 10)
    angle = np.arange(panels * across + 1) / (panels * across) * 2 * np.pi
    out = np.linspace(0.02, 1, 11)[:, None]  # from the tip to the hem, which hangs a little between the ribs
    r = wide * out * (1 - 0.04 * out**4 * (1 - np.cos(angle * panels)))
    roof = np.stack([high - deep * out**2.2 + 0 * r, 6.9 + r * np.cos(angle), 2 + r * np.sin(angle)], -1)
    roof = body.hand[side](roof.reshape(-1, 3)).reshape(roof.shape)
    ribs = [
        solid(*tube(roof[:, i], 0.22, 0.22, [0, 0.3, 1], 5), WHITE, hand, 0) for i in range(0, len(angle) - 1, across)
    ]
    hem = solid(*tube(roof[-1], 0.45, 0.45, [0.1, 1, 0.2], 5), GOLD, hand, 0)
    foil = []
    for i in range(panels):
        panel = roof[:, i * across : (i + 1) * across + 1]
        colour, alpha = (('#ffd23d', 0.72), ('#eef8ff', 0.4))[i % 2]
        foil.append(solid(panel, grid(panel), colour, hand, 0, alpha=alpha, rim=False))
        foil[-1].material.casts = None
    return [stick, grip, *ribs, hem, *foil]


def wide_umbrella(body, colours):
    """For three."""
    return umbrella(body, colours, high=78, wide=92, deep=30)


def cat(colour, pale, size=1.15, tail=1):
    """Sits and listens, eyes closed."""
    out = []
    t = lambda p, rx, ry, colours=colour, n=12, side=(1, 0, 0), **k: out.append(
        solid(*tube(curve(p, len(rx)) if len(p) != len(rx) else p, rx, ry, side, n), colours, None, **k)
    )
    t(
        [(0, 0, -4.5), (0, 2.5, -5), (0, 7, -4.5), (0, 12, -2.2), (0, 16, 0), (0, 19, 1.2)],
        [5.2, 6.6, 6.4, 4.9, 3.7, 2.6],
        [5.5, 6.8, 6.2, 4.8, 3.8, 2.6],
    )
    a = np.linspace(0.05, np.pi - 0.05, 9)
    t(np.stack([0 * a, 21.8 - 4.6 * np.cos(a), 2.4 + 0 * a], 1), 5.5 * np.sin(a) ** 0.85, 4.7 * np.sin(a) ** 0.9, n=14)
    t(
        [(0, 18.4, 5.4), (0, 19.3, 6.6), (0, 20.4, 6.8), (0, 21.2, 6.2)],
        [1.0, 2.3, 1.9, 0.4],
        [0.5, 1.0, 0.9, 0.3],
        pale,
        10,
        line=0,
    )
    for s in (-1, 1):
        t([(3.1 * s, 24.0, 2.2), (3.8 * s, 27.0, 2.4), (4.4 * s, 29.6, 2.2)], [2.3, 1.4, 0.1], [1.1, 0.7, 0.1], n=8)
        t(
            [(3.1 * s, 24.6, 3.0), (3.75 * s, 26.8, 3.0), (4.2 * s, 28.6, 2.6)],
            [1.4, 0.8, 0.05],
            [0.6, 0.4, 0.05],
            '#f2a8a0',
            6,
            line=0,
        )
        t(
            [(2.0 * s, 13, 2.6), (2.0 * s, 6, 4.2), (2.0 * s, 1.4, 4.6), (2.0 * s, 0.8, 6.2), (2.0 * s, 0.7, 7.2)],
            [2.0, 1.5, 1.4, 1.6, 0.6],
            [2.0, 1.5, 1.4, 1.0, 0.5],
            n=8,
        )
        t(
            [(0.0, 20.5, 6.6), (0.55 * s, 20.9, 7.3), (0.9 * s, 21.1, 7.0)],
            [0.2, 0.42, 0.1],
            [0.2, 0.35, 0.1],
            '#d87a80',
            6,
            line=0,
        )
        t([(4.6 * s, 0.9, -2), (5.2 * s, 1.1, 1.5), (5.2 * s, 0.9, 4.4)], [2.0, 1.8, 0.7], [1.1, 1.0, 0.6], n=8)
        x = np.linspace(1.2, 3.7, 7) * s
        u = np.linspace(-1, 1, 7)
        z = 2.6 + 4.7 * np.sqrt(1 - (x / 5.7) ** 2)
        P = np.stack([np.stack([x, 21.3 + 0.55 * u**2 + d * (1 - u**2 * 0.7), z + 0.1], 1) for d in (-0.22, 0.22)])
        out.append(Mesh('prop', P, grid(P), rgb('#3a2430'), unlit=True, casts=None, pull=0.5))
    p = curve([(0, 1.5, -9), (5 * tail, 1.6, -11), (9 * tail, 1.6, -6), (9.5 * tail, 1.5, 1), (7 * tail, 1.6, 5)], 12)
    t(p, np.r_[np.full(10, 1.45), 1.3, 0.5], np.r_[np.full(10, 1.45), 1.3, 0.5], n=8, side=(0, 1, 0))
    for m in out:
        m.points *= size
    return out


def kitten(body, colours):
    """Has gone to sleep where an arm lies on the chest."""
    place = np.array([2.5, -27.5 * body.up, 14.0])
    meshes = cat('#8088a0', '#e8ecf4', 0.55)
    for mesh in meshes:
        mesh.points = mesh.points @ rotation(y=16, z=-8).T + place
        mesh.shares = {'chest': np.ones(len(mesh.points))}
    return meshes


def cup(body, colours):
    """Cocoa, held with both hands before the chest."""
    q, o = np.arange(16) / 16 * 2 * np.pi, np.array([0, -19.5 * body.up, 20.5])
    turn = lambda rows_: np.stack([o + np.stack([r * np.cos(q), y + 0 * q, r * np.sin(q)], 1) for r, y in rows_])
    P = turn([(0.01, -4.4), (3.2, -4.4), (3.7, -3.5), (3.9, 4.4), (3.5, 4.4), (3.4, 3.0), (0.01, 3.0)])
    m = solid(P, grid(P, True), '#fff4ea', 'chest')
    m.lit[-32:], m.shade[-32:] = rgb('#7a4630'), rgb('#5a3024')
    P = turn([(3.86, -1.6), (4.02, -1.4), (4.06, 1.0), (3.9, 1.2)])
    return [m, solid(P, grid(P, True), colours['trim'], 'chest', 0)]


def letter(body, colours):
    """A folded sheet with a seal."""
    M, o = rotation(x=-38, z=4), np.array([0, -18.5 * body.up, 20.0])
    box = lambda x, y, w, h: [(x - w, y - h), (x + w, y - h), (x + w, y + h), (x - w, y + h)]
    side = lambda q, z0, z1, colour, **k: slab(q, z0, z1, M, o, colour, 'chest', **k)
    return [side(box(0, 0, 9.0, 6.4), 0, 0.25, '#fff6e6')] + [
        side(box(0, 3.4 - 2 * i, 6.5 - i, 0.16), 0.3, 0.36, '#c8a890', line=0) for i in range(4)
    ]


def coin(body, colours, side='R'):
    """Between thumb and finger."""
    q, o = np.arange(20) / 20 * 2 * np.pi, np.array([2.6, 8.2, 3.0])
    P = body.hand[side](
        np.stack(
            [
                o + np.stack([r * np.cos(q), r * np.sin(q), z + 0 * q], 1)
                for r, z in ((0.01, 0), (2.1, 0), (2.1, 0.35), (1.6, 0.4), (1.5, 0.3), (0.01, 0.3))
            ]
        ).reshape(-1, 3)
    ).reshape(6, 20, 3)
    return [
        solid(
            P, grid(P, True), GOLD, 'hand' + side, gloss=np.repeat([0, 0, 0, 1.0, 0, 0], 20) * (np.arange(120) % 20 < 7)
        )
    ]


def phone(body, colours, side='R'):
    """Lies in the fingers, its screen towards the ear."""
    q = np.arange(24) / 24 * 2 * np.pi
    round_ = lambda v: np.sign(v) * np.abs(v) ** 0.3
    x, y = 3.6 * round_(np.cos(q)), 7.6 * round_(np.sin(q))
    P = np.stack(
        [
            np.stack([0.4 + s * x, 9.5 + s * y, z + 0 * q], 1)
            for s, z in ((0.01, 1.5), (0.94, 1.5), (1, 1.8), (1, 2.2), (0.94, 2.5), (0.01, 2.5))
        ]
    )
    return [solid(body.hand[side](P.reshape(-1, 3)).reshape(P.shape), grid(P, True), '#3fa4d8', 'hand' + side)]


def donut(body, colours, side='R'):
    out = []
    for r, dz, colour in ((1.75, 0, '#e0a060'), (1.8, 0.35, '#ff9ac0')):
        a = np.linspace(0, 2 * np.pi, 25)
        path = np.stack([3.6 * np.cos(a) + 5.0, 8.5 + 3.6 * np.sin(a), 2.6 + dz + 0 * a], 1)
        P, t = tube(
            body.hand[side](path),
            r - 0.4 * (dz > 0),
            r - 0.3 * (dz > 0),
            body.hand[side]([0, 0, 1.0]) - body.hand[side]([0, 0, 0.0]),
            9,
            False,
        )
        out.append(solid(P, t, colour, 'hand' + side))
    return out


PROPS = dict(
    mic=mic,
    umbrella=umbrella,
    wide_umbrella=wide_umbrella,
    sticks=sticks,
    guitar=guitar,
    sax=sax,
    stool=stool,
    cup=cup,
    letter=letter,
    coin=coin,
    kitten=kitten,
    phone=phone,
    donut=donut,
)


def held(body, colours, pose):
    return [m for name in pose.get('holds', '').split() for m in PROPS[name](body, colours)]
