"""Things that they hold. What lies in a hand is built in the resting hand: towards the thumb, along the fingers, out of
the palm; the middle of a fist is at FIST. What hangs on the chest or stands on the ground is built there."""
from functools import partial

import numpy as np

from clothes.fabric import GOLD, WHITE
from ground.colours import cloth_tones, hexcode, rgb
from ground.curves import curve
from ground.meshes import Mesh, grid, tube
from ground.vectors import rotation, smoothstep, unit
from people.body import stroke

FIST = np.array([0, 6.9, 2.0])
STEEL, BRASS, BLACK = '#d5dae4', '#f0b53c', '#26242f'


def solid(points, triangles, colour, bone, line=0.8, **more):
    lit, shade, ink = cloth_tones(colour)
    mesh = Mesh('prop', points, triangles, lit, shade, line=line, ink=hexcode(ink), casts='all', soft=0.02, **more)
    mesh.shares = {bone: np.ones(len(mesh.points))}
    return mesh


def circle(corners, end=2 * np.pi):
    """Cosines and sines all round."""
    angle = np.arange(corners) / corners * end
    return np.cos(angle), np.sin(angle)


def turned(rings, corners=16):
    """Rings of (radius, height) round the y axis."""
    cos, sin = circle(corners)
    return np.stack([np.stack([r * cos, high + 0 * cos, r * sin], -1) for r, high in np.array(rings, float)])


def layers(x, y, rows):
    """An outline again and again: how large, and how far in front."""
    return np.stack([np.stack([size * x, size * y, z + 0 * x], 1) for size, z in rows])


def in_hand(body, side, points):
    points = np.array(points, float)
    return body.hand[side](points.reshape(-1, 3)).reshape(points.shape)


def along_hand(body, side, way):
    """Where this direction of the resting hand points now."""
    end, start = in_hand(body, side, [way, (0, 0, 0)])
    return end - start


def rod(body, side, along, radii, colour, corners=10, **more):
    """Lies across the fist; `along` counts towards the thumb."""
    along, radii = np.array(along, float), np.array(radii, float)
    path = in_hand(body, side, np.stack([along, 0 * along, 0 * along], 1) + FIST)
    return solid(*tube(path, radii, radii, [0.3, 0.2, 1], corners), colour, 'hand' + side, **more)


def box(left, right, low, high):
    return [(left, low), (right, low), (right, high), (left, high)]


def slab(outline, back, front, colour, axes, middle, bone='spine', **more):
    """A flat piece with bevelled edges: its outline in the first two axes, its thickness in the third."""
    outline, thick = np.array(outline, float), front - back
    centre = outline.mean(0)
    rings = [
        (0.0, back),
        (0.93, back),
        (1.0, back + 0.3 * thick),
        (1.0, front - 0.3 * thick),
        (0.95, front),
        (0, front),
    ]
    points = np.stack([np.c_[centre + (outline - centre) * size, np.full(len(outline), z)] for size, z in rings])
    return solid(points @ np.array(axes).T + middle, grid(points, True), colour, bone, **more)


# ---- For music


def mic(body, colours, side='R'):
    angle = np.linspace(0, np.pi, 9)
    shine = np.repeat([0, 0, 0, 0, 0, 0, 0.6, 0.6, 0, 0, 0], 14) * (np.arange(154) % 14 < 4)
    return [
        rod(body, side, [-7, -6.6, 0, 5.5], [0.7, 0.9, 1.0, 1.2], WHITE),
        rod(body, side, [5.3, 5.6, 6.3, 6.6], [1.2, 1.6, 1.6, 1.3], colours['trim']),
        rod(body, side, 8.3 - 2.1 * np.cos(angle), 2.1 * np.sin(angle) + 0.02, '#8d7aa8', 14, gloss=shine),
    ]


def sticks(body, colours):
    meshes = []
    for side in 'LR':
        meshes.append(rod(body, side, [-5, -4.7, 12, 17], [0.5, 0.62, 0.58, 0.36], '#e9bd83', 8))
        meshes.append(rod(body, side, [16.8, 17.3, 18.2, 18.7], [0.3, 0.62, 0.62, 0.2], '#f6dcb4', 8))
    return meshes


# A guitar's body as seen from the front, the neck to the right: in their hands, and on its stand.
GUITAR = [
    *[(-11, 0), (-10, 6), (-4, 7.6), (1, 5.4), (5, 6.6), (10, 8.2), (10.6, 6.6), (7, 3.2), (6.2, 0)],
    *[(7, -3.2), (9.4, -5.6), (8.2, -7.2), (3, -6.2), (-1, -5.6), (-5, -8), (-10, -6.4), (-11, 0)],
]
PLATE = [(-5, -2.4), (0, -0.5), (5.6, -2.6), (7.6, -5), (3, -4.9), (-2, -4.6), (-5, -5.6), (-5, -2.4)]
HEADSTOCK = [(38.5, -1.3), (41, -2.3), (48, -1.6), (49, 0.8), (46, 2.2), (39, 1.3)]
# Over her left shoulder: height, angle, how far off the skin.
STRAP = [
    *[(-33, -66, 2.7), (-26, -48, 2.7), (-18, -16, 2.7), (-11.5, 22, 2.7), (-8.4, 50, 2.3)],
    *[(-7.5, 90, 2.0), (-9.2, 128, 2.3), (-16, 158, 2.7), (-24, 180, 2.7), (-33, 215, 2.7)],
]


def guitar(body, colours):
    """Two horns, a plate, two pickups, neck and head; the first axis runs along the neck."""
    up = unit(np.array([-0.40, 0.91, 0.05]))
    along = unit(np.cross(up, [-0.12, -0.05, 1.0]))
    axes, middle = np.stack([along, up, np.cross(along, up)], 1), [-2.0, -34.5 * body.up, 11.0 + 0.6 * body.boy]
    part = partial(slab, axes=axes, middle=middle)
    frets = 9 + 29 * (1 - 0.5 ** (np.arange(1, 11) / 6)) * 1.25
    return [
        part(curve(GUITAR, 41)[:-1], -1.2, 1.2, colours['trim' if rgb(colours['trim']).min() < 0.8 else 'main']),
        part(curve(PLATE, 22)[:-1], 1.1, 1.4, WHITE),
        part(box(5.5, 39, -1.15, 1.15), 0.6, 1.9, '#5a3a2e'),
        part(HEADSTOCK, 0.2, 1.3, '#3a2620'),
        part(box(-6.4, -5, -2, 2), 1.2, 2.1, STEEL),
        *(part(box(at, at + 1.5, -1.9, 1.9), 1.3, 1.9, BLACK) for at in (-1.5, 2.8)),
        *(part(box(at, at + 0.25, -1.1, 1.1), 1.85, 2.0, '#e8dcc0', line=0) for at in frets),
        *(part(box(-5.5, 40, at - 0.05, at + 0.05), 2.0, 2.1, '#f4f1ec', line=0) for at in (-0.75, -0.25, 0.25, 0.75)),
        *(part(box(at, at + 0.7, 1.6, 3.0), 0.5, 1.0, STEEL, line=0.5) for at in (40.5, 42.7, 44.9)),
        stroke(body.trunk, STRAP, 2.2, BLACK, 2.7, 34, False, line=0.7),
    ]


# From the mouthpiece down, round the bow and up to the bell; and how wide it is on its way.
SAX = [
    *[(0, 1.2, 8.0), (0, 1.0, 11.5), (0, -2.0, 14.6), (0, -10, 15.2), (-0.6, -22, 16.2), (-1.6, -34, 17.5)],
    *[(-2.0, -39.5, 20.0), (-2.2, -38, 24.0), (-2.4, -30, 25.4), (-2.6, -23.5, 26.6), (-2.7, -20.5, 28.0)],
]
SAX_WIDE = ([0, 0.08, 0.1, 0.25, 0.6, 0.75, 0.88, 0.96, 1], [0.45, 0.6, 0.55, 0.9, 1.8, 2.3, 3.0, 4.4, 6.0])


def sax(body, colours):
    rings, corners = np.arange(34), 14
    path = curve(SAX, 34)
    path = (path - path[0]) @ rotation(x=4, y=-20, z=-17).T + path[0] + [0, -0.9, 0.3]  # it hangs towards her right hip
    wide = np.interp(rings / 33, *SAX_WIDE)
    shine = ((np.arange(corners) == 3) & (np.abs(rings - 16) < 13)[:, None]) * 0.9
    horn = solid(*tube(path, wide, wide, [1, 0, 0], corners, False), BRASS, 'chest', gloss=shine)
    mouthpiece = np.repeat(rings < 3, corners)
    horn.lit[mouthpiece], horn.shade[mouthpiece] = 0.18, 0.1
    with_mouth = np.repeat(smoothstep(9, 1, rings), corners)
    horn.shares = {'head': with_mouth, 'chest': 1 - with_mouth}
    side_rod = tube(path[9:22] + np.array([1.9, 0, 0.6]), 0.3, 0.3, [1, 0, 0], 6)
    keys = [key(path[11 + i] + [0.5, 0, wide[11 + i] + 0.3], 0.9 + 0.05 * i, i % 3) for i in range(9)]
    return [horn, *keys, solid(*side_rod, '#d99a2a', 'chest', 0.6)]


def key(middle, radius, pearl):
    """One of those along the front of a saxophone."""
    cos, sin = circle(10)
    points = middle + layers(radius * cos, radius * sin, ((1, -0.3), (1, 0.25), (0.7, 0.4), (0.01, 0.4)))
    return solid(points, grid(points, True), '#fff0c0' if pearl else BRASS, 'chest', 0.6)


# ---- For the day


def stool(body, colours):
    """A flight case to sit on."""
    meshes = []
    for wide, low, high, deep, colour in (
        (17, 0, 36.5, 13, '#3a3650'),
        (17.5, 34.5, 36.9, 13.5, '#c9ced8'),
        (17.5, 0, 2.4, 13.5, '#c9ced8'),
    ):
        corners = np.array(box(-wide, wide, -deep, deep))
        rings = ((0.01, low), (1, low), (1, high), (0.01, high))
        points = [[(x * size, y - body.tall, z * size - 10) for x, z in corners] for size, y in rings]
        meshes.append(solid(points, grid(np.array(points), True), colour, None))
    return meshes


def umbrella(body, colours, side='R', high=62, wide=48, deep=21):
    """Of foil, clear and yellow by turns, so that the face stays in the light."""
    hand, panels, across = 'hand' + side, 8, 6
    stick = rod(body, side, [-9, -8, 0, high, high + 4], [0.9, 1.2, 0.5, 0.5, 0.2], WHITE, 8)
    grip = rod(body, side, [-9.5, -9, 5, 5.5], [0.9, 1.3, 1.3, 0.9], GOLD, 10)
    angle = np.arange(panels * across + 1) / (panels * across) * 2 * np.pi
    out = np.linspace(0.02, 1, 11)[:, None]  # from the tip to the hem, which hangs a little between the ribs
    radius = wide * out * (1 - 0.04 * out**4 * (1 - np.cos(angle * panels)))
    roof = np.stack([high - deep * out**2.2 + 0 * radius, radius * np.cos(angle), radius * np.sin(angle)], -1)
    roof = in_hand(body, side, roof + FIST * [0, 1, 1])
    wire = lambda path, thick, towards, colour: solid(*tube(path, thick, thick, towards, 5), colour, hand, 0)
    ribs = [wire(roof[:, i], 0.22, [0, 0.3, 1], WHITE) for i in range(0, len(angle) - 1, across)]
    foil = []
    for i in range(panels):
        panel = roof[:, i * across : (i + 1) * across + 1]
        colour, alpha = (('#ffd23d', 0.72), ('#eef8ff', 0.4))[i % 2]
        foil.append(solid(panel, grid(panel), colour, hand, 0, alpha=alpha, rim=False))
        foil[-1].material.casts = None
    return [stick, grip, *ribs, wire(roof[-1], 0.45, [0.1, 1, 0.2], GOLD), *foil]


def wide_umbrella(body, colours):
    """For three."""
    return umbrella(body, colours, high=78, wide=92, deep=30)


def strap(body, colours, side='L'):
    """What passengers hold on to: a ring in the fist, and the belt on which it hangs from the ceiling."""
    hand = 'hand' + side
    ring = np.array([(-4.2, 0), (4.2, 0), (3.4, 3.6), (1.4, 7.4), (-1.4, 7.4), (-3.4, 3.6), (-4.2, 0)])
    path = in_hand(body, side, np.c_[curve(ring, 25), np.zeros(25)] + FIST)
    belt = in_hand(body, side, np.array([(0, y, 0) for y in (6.6, 7.4, 12, 40, 90)]) + FIST)
    across = along_hand(body, side, (1, 0, 0))
    return [
        solid(*tube(path, 0.75, 0.75, [0, 0.2, 1], 8, False), WHITE, hand),
        solid(*tube(belt, 1.5, 0.25, across, 6), '#8a5a3a', hand),
    ]


def cup(body, colours):
    """Cocoa, held with both hands before the chest."""
    middle = np.array([0, -19.5 * body.up, 20.5])
    china = turned([(0.01, -4.4), (3.2, -4.4), (3.7, -3.5), (3.9, 4.4), (3.5, 4.4), (3.4, 3.0), (0.01, 3.0)]) + middle
    mug = solid(china, grid(china, True), '#fff4ea', 'chest')
    mug.lit[-32:], mug.shade[-32:] = rgb('#7a4630'), rgb('#5a3024')
    ring = turned([(3.86, -1.6), (4.02, -1.4), (4.06, 1.0), (3.9, 1.2)]) + middle
    return [mug, solid(ring, grid(ring, True), colours['trim'], 'chest', 0)]


def letter(body, colours):
    """A sheet that was folded, its writing towards her; it shines through a little."""
    away = unit(np.array([0, -0.42, 0.91]))  # from her eyes
    axes, middle = np.stack([[1, 0, 0], np.cross(away, [1, 0, 0]), away], 1), [0, -17.5 * body.up, 19.5]
    part = partial(slab, axes=axes, middle=middle, bone='chest')
    lines = [box(-6.2, 6.2 - 1.5 * (i % 3), y, y + 0.32) for i, y in enumerate((-4.2, -2.6, -1.0, 1.0, 2.6, 4.2))]
    return [
        part(box(-8, 8, -6, 6), -0.1, 0.1, '#fff6e6', bias=0.8),  # bright, though it looks down
        *(part(line, -0.26, -0.2, '#6a4a58', line=0) for line in lines),
        *(part(line, 0.2, 0.26, '#f2e2d2', line=0, bias=0.8) for line in lines),
        part(box(-8, 8, -0.08, 0.08), 0.2, 0.26, '#d8bca8', line=0, bias=0.8),
    ]


def slip(body, colours, side='R'):
    """Paper between thumb and finger: a ticket, or the letter when it is folded up, no leaf quite on the other."""

    def leaf(wide, high, low, colour='#fff6e6', turn=0, thick=0.3, **more):
        outline = np.array(box(-wide, wide, -high, high), float).T
        points = layers(*outline, ((0.01, low), (1, low), (1, low + thick), (0.01, low + thick)))
        points = points @ rotation(z=turn).T @ rotation(x=-8, y=26, z=-14).T + [2.4, 8.6, 3.0]
        return solid(in_hand(body, side, points), grid(points, True), colour, 'hand' + side, bias=0.8, **more)

    leaves = [leaf(2.5, 3.0, 0.36 * i, turn=turn, line=0.6) for i, turn in enumerate((5, -4, 2, 0))]
    return [*leaves, leaf(2.5, 0.09, 1.4, '#d8bca8', thick=0.06, line=0)]


def coin(body, colours, side='R'):
    """Between thumb and finger."""
    rings = ((0.01, 0), (2.1, 0), (2.1, 0.35), (1.6, 0.4), (1.5, 0.3), (0.01, 0.3))
    points = layers(*circle(20), rings) + [2.6, 8.2, 3.0]
    shine = np.repeat([0, 0, 0, 1.0, 0, 0], 20) * (np.arange(120) % 20 < 7)
    return [solid(in_hand(body, side, points), grid(points, True), GOLD, 'hand' + side, gloss=shine)]


def phone(body, colours, side='R'):
    """Lies in the fingers, its screen towards the ear."""
    x, y = (size * np.sign(way) * np.abs(way) ** 0.3 for size, way in zip((3.6, 7.6), circle(24)))
    rings = ((0.01, 1.5), (0.94, 1.5), (1, 1.8), (1, 2.2), (0.94, 2.5), (0.01, 2.5))
    points = layers(x, y, rings) + [0.4, 9.5, 0]
    return [solid(in_hand(body, side, points), grid(points, True), '#3fa4d8', 'hand' + side)]


def donut(body, colours, side='R'):
    """Its pink icing towards whoever looks on."""
    angle = np.linspace(0, 2 * np.pi, 25)
    out_of_palm = along_hand(body, side, (0, 0, 1))
    meshes = []
    for thick, deep, off, colour in ((1.75, 1.75, 0, '#e0a060'), (1.4, 1.5, -0.35, '#ff9ac0')):
        ring = np.stack([3.6 * np.cos(angle) + 5.0, 8.5 + 3.6 * np.sin(angle), 2.6 + off + 0 * angle], 1)
        dough = tube(in_hand(body, side, ring), thick, deep, out_of_palm, 9, False)
        meshes.append(solid(*dough, colour, 'hand' + side))
    return meshes


def kitten(body, colours):
    """Has gone to sleep where an arm lies on the chest."""
    meshes, place = cat('#8088a0', '#e8ecf4', 0.55), np.array([2.5, -27.5 * body.up, 14.0])
    for mesh in meshes:
        mesh.points = mesh.points @ rotation(y=16, z=-8).T + place
        mesh.shares = {'chest': np.ones(len(mesh.points))}
    return meshes


PROPS = dict(
    **dict(mic=mic, sticks=sticks, guitar=guitar, sax=sax),
    **dict(stool=stool, umbrella=umbrella, wide_umbrella=wide_umbrella, strap=strap),
    **dict(cup=cup, letter=letter, slip=slip, coin=coin, phone=phone, donut=donut, kitten=kitten),
)

# The rest is on the body.
IN_HANDS = dict(
    mic='R', sticks='LR', umbrella='R', wide_umbrella='R', strap='L', coin='R', slip='R', phone='R', donut='R'
)


def held(body, colours, pose):
    return [mesh for name in pose.get('holds', '').split() for mesh in PROPS[name](body, colours)]


# ---- Who sits beside them


def cat(colour, pale, size=1.15, tail=1):
    """Sits and listens, eyes closed. tail: to which side it lies."""
    meshes = []

    def part(path, wide, deep, tone=colour, corners=12, side=(1, 0, 0), **more):
        path = path if len(path) == len(wide) else curve(path, len(wide))
        meshes.append(solid(*tube(path, wide, deep, side, corners), tone, None, **more))

    body = [(0, 0, -4.5), (0, 2.5, -5), (0, 7, -4.5), (0, 12, -2.2), (0, 16, 0), (0, 19, 1.2)]
    part(body, [5.2, 6.6, 6.4, 4.9, 3.7, 2.6], [5.5, 6.8, 6.2, 4.8, 3.8, 2.6])
    angle = np.linspace(0.05, np.pi - 0.05, 9)
    head = np.stack([0 * angle, 21.8 - 4.6 * np.cos(angle), 2.4 + 0 * angle], 1)
    part(head, 5.5 * np.sin(angle) ** 0.85, 4.7 * np.sin(angle) ** 0.9, corners=14)
    muzzle = [(0, 18.4, 5.4), (0, 19.3, 6.6), (0, 20.4, 6.8), (0, 21.2, 6.2)]
    part(muzzle, [1.0, 2.3, 1.9, 0.4], [0.5, 1.0, 0.9, 0.3], pale, 10, line=0)
    for way in (-1, 1):
        aside = lambda *points: [(way * x, y, z) for x, y, z in points]
        ear = aside((3.1, 24.0, 2.2), (3.8, 27.0, 2.4), (4.4, 29.6, 2.2))
        inner_ear = aside((3.1, 24.6, 3.0), (3.75, 26.8, 3.0), (4.2, 28.6, 2.6))
        leg = aside((2.0, 13, 2.6), (2.0, 6, 4.2), (2.0, 1.4, 4.6), (2.0, 0.8, 6.2), (2.0, 0.7, 7.2))
        nose = aside((0.0, 20.5, 6.6), (0.55, 20.9, 7.3), (0.9, 21.1, 7.0))
        paw = aside((4.6, 0.9, -2), (5.2, 1.1, 1.5), (5.2, 0.9, 4.4))
        part(ear, [2.3, 1.4, 0.1], [1.1, 0.7, 0.1], corners=8)
        part(inner_ear, [1.4, 0.8, 0.05], [0.6, 0.4, 0.05], '#f2a8a0', 6, line=0)
        part(leg, [2.0, 1.5, 1.4, 1.6, 0.6], [2.0, 1.5, 1.4, 1.0, 0.5], corners=8)
        part(nose, [0.2, 0.42, 0.1], [0.2, 0.35, 0.1], '#d87a80', 6, line=0)
        part(paw, [2.0, 1.8, 0.7], [1.1, 1.0, 0.6], corners=8)
        meshes.append(shut_eye(way))
    thick = np.r_[np.full(10, 1.45), 1.3, 0.5]
    lying = ((0, 1.5, -9), (5, 1.6, -11), (9, 1.6, -6), (9.5, 1.5, 1), (7, 1.6, 5))
    part([(x * tail, y, z) for x, y, z in lying], thick, thick, corners=8, side=(0, 1, 0))
    for mesh in meshes:
        mesh.points *= size
    return meshes


def shut_eye(way):
    """Of a cat: a bow that is thin at both ends."""
    along = np.linspace(-1, 1, 7)
    x = np.linspace(1.2, 3.7, 7) * way
    z = 2.7 + 4.7 * np.sqrt(1 - (x / 5.7) ** 2)
    edges = [np.stack([x, 21.3 + 0.55 * along**2 + half * (1 - along**2 * 0.7), z], 1) for half in (-0.22, 0.22)]
    return Mesh('prop', edges, grid(np.array(edges)), rgb('#3a2430'), unlit=True, casts=None, pull=0.5)
