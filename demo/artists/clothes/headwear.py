"""What the artists wear on their heads. Each function gives the meshes of one thing."""
import numpy as np

from ground.colours import hexcode, rgb
from ground.curves import curve
from ground.meshes import Mesh, grid, tube
from ground.vectors import mix, rotation, smoothstep, unit
from people.hair import HAIR, cowlick, lock, on_hair, outward
from people.head import half_width

FRAME, NIGHT, PLASTIC = '#56607e', '#2b3468', '#3b3266'


def thing(look, points, colour='trim', closed=True, **more):
    """colour: a name in the look, or a code. closed: the last column joins the first."""
    lit = rgb(look.get(colour, colour))
    shade = mix(lit * np.array([0.78, 0.60, 0.76]), np.array([0.45, 0.2, 0.5]), 0.08)
    details = {**dict(ink=hexcode(lit * [0.43, 0.31, 0.43]), line=1.0, casts='hair', soft=0.02), **more}
    return Mesh('wear', points, grid(points, closed), lit, shade, **details)


def laid(points, azimuth, height, lift=0.9, turn=0):
    """Flat things (x aside, y up, z towards us) as they lie on the hair there."""
    at = on_hair(azimuth, height, lift)
    out = outward(at)[0]
    up = unit(np.array([0, 1, 0]) - out * out[1])
    return points @ (np.stack([np.cross(up, out), up, out], 1) @ rotation(z=turn)).T + at


def lathe(profile, n=20):
    """Rings of (radius, height) around the y axis."""
    angle = np.linspace(0, 2 * np.pi, n, endpoint=False)
    radius, height = np.array(profile, float).T[:, :, None]
    return np.stack([radius * np.sin(angle), height + 0 * angle, radius * np.cos(angle)], -1)


def egg(middle, size, n=10):
    angle = np.linspace(0.02, np.pi - 0.02, 8)
    return lathe(np.stack([np.sin(angle), np.cos(angle)], 1), n) * size + middle


def clips(look):
    path = [(-1.9, 0, 0), (-1.7, 0, 0.1), (0, 0, 0.25), (1.7, 0, 0.1), (1.9, 0, 0)]
    points, _ = tube(path, [0.3, 0.5, 0.5, 0.5, 0.3], 0.3, [0, 1, 0], 8)
    return [thing(look, laid(points, azimuth, height, 1.1, -28)) for azimuth, height in ((38, 17.6), (41, 15.8))]


def star(look):
    angle = np.arange(10) / 10 * 2 * np.pi
    radius = np.where(np.arange(10) % 2, 1.0, 2.0)
    flat = np.stack([radius * np.sin(angle), radius * np.cos(angle), 0 * angle], 1)
    points = np.stack([0 * flat + [0, 0, 0.75], flat * 0.98, flat - [0, 0, 0.3], 0 * flat - [0, 0, 0.3]])
    return [thing(look, laid(points, -40, 17.4, 1.5, 10))]


def flower(look):
    where, size, t = (44, 18.4, -0.1, 12), 1.2, np.linspace(0, 1, 7)
    deep = np.repeat(-0.7 * smoothstep(0.5, 0.2, np.r_[0, t, 1]), 8)
    meshes = [thing(look, laid(egg([0, 0, 1.0], 0.7 * size), *where), '#D9628F')]
    for i in range(5):
        path = np.stack([0 * t, 0.2 + 2.5 * t, 0.2 + 1.5 * np.sin(1.9 * t) + 0.15 * (i % 2)], 1) * size
        petal, _ = tube(path, size * (0.2 + 1.1 * np.sin(np.pi * t**0.9 * 0.88)), 0.22, [1, 0, 0], 8)
        meshes.append(thing(look, laid(petal @ rotation(z=72 * i).T, *where), '#F9DDA4', bias=deep))
    return meshes


def earrings(look):
    meshes, drop = [], [(0, 0), (0.12, -0.3), (0.55, -1.65), (0.4, -2.2), (0, -2.35)]
    for side in (1, -1):
        lobe = [side * (half_width(look['face'], 7) + 0.75), 6.2, -1.2]
        meshes += [thing(look, egg(lobe, 0.32, 8)), thing(look, lathe(drop, 6) + lobe)]
    return meshes


def glasses(look):
    angle = np.linspace(0, 2 * np.pi, 25)
    x, y = 4.35 + look['face']['apart'], 8.7 + look['face']['high']
    squarish = lambda value: np.sign(value) * np.abs(value) ** 0.75
    wire = lambda path, thick, towards: thing(look, tube(path, 0.14, thick, towards, 5)[0], FRAME, casts=None)
    bridge = [(-x + 2.9, y + 0.5, 9.0), (0, y + 0.95, 9.1), (x - 2.9, y + 0.5, 8.8)]
    meshes = [wire(curve(bridge, 5), 0.14, [0, 1, 0])]
    for side in (1, -1):
        rim = np.stack([side * x + 2.95 * squarish(np.sin(angle)), y + 2.1 * squarish(np.cos(angle))], 1)
        rim = np.c_[rim, 8.9 - 0.062 * rim[:, 0] ** 2]
        temple = [(side * (x + 2.9), y + 1, rim[6, 2]), (side * 8.6, y + 1, 5), (side * 8.9, y + 0.6, -1.5)]
        points, _ = tube(rim, 0.15, 0.15, [0, 0, 1], 5, False)
        meshes += [thing(look, points, FRAME, casts=None), wire(curve(temple, 6), 0.2, [1, 0, 0])]
    return meshes


def beret(look):
    brim = [(9.2, -1.6), (9.9, -1.3), (9.9, 0.0)]
    cloth = [(11.8, 0.7), (13.2, 2.2), (12.8, 4.0), (10.2, 5.6), (5.4, 6.6), (0.5, 6.8), (0.4, 8.0), (0, 8.1)]
    points = lathe(brim + cloth, 28)
    points[4:, :, 0] += 1.2  # it hangs to one side
    return [thing(look, points * [1, 1, 1.06] @ rotation(x=-14, z=-11).T + [0.3, 20.2, -2.2], soft=0.09)]


def visor(look):
    """Pushed up on the forehead: a shining pane in a dark frame, a strap around the head."""
    azimuth = np.linspace(-88, 88, 27)
    aside, meshes = np.abs(azimuth) / 88, []
    pane, above, below = (1.7, 0.9, -0.9, -1.7), (2.3, 2.0, 1.5), (-1.5, -1.9, -2.2)
    for rows, lift, colour in ((pane, 1.9, 'trim'), (above, 2.2, NIGHT), (below, 2.2, NIGHT)):
        height = 18.2 - 4.2 * aside**2 + np.array(rows)[:, None] * (1 - 0.55 * aside**3)
        points = np.concatenate([on_hair(azimuth, height, lift), on_hair(azimuth, height, lift - 0.5)[::-1]])
        glint = np.abs(np.abs(azimuth + 30 + 4 * points[..., 1] - 72) - 9) < 6
        meshes.append(thing(look, points, colour, False, gloss=0.95 * glint * (rows is pane)))
    azimuth = np.linspace(84, 276, 21)
    height = np.array([0.7, 0.3, -0.3, -0.7])[:, None] + 14 - 1.5 * np.sin(np.radians(azimuth - 84) * 0.94)
    return meshes + [thing(look, on_hair(azimuth, height, 2.5), NIGHT, False)]


def headphones(look):
    angle = np.linspace(-1, 1, 21) * np.radians(97)
    bow = np.stack([12.1 * np.sin(angle), 11.5 + 16.6 * np.cos(angle), 0 * angle - 1.4], 1)
    meshes = [thing(look, tube(bow, 1.25, 0.42, [0, 0, 1], 8)[0], PLASTIC)]
    cup = (
        (PLASTIC, [(0, -1.2), (2.7, -1.1), (3.2, -0.4), (3.2, 0.6), (2.7, 1.1)]),
        ('trim', [(2.5, 1.0), (2.4, 1.4), (1.6, 1.5), (1.5, 1.2), (0, 1.2)]),
        ('#FFF4FC', [(1.0, 1.2), (0.9, 1.6), (0, 1.7)]),
    )
    for side in (1, -1):
        for colour, profile in cup:
            meshes.append(thing(look, lathe(profile) @ rotation(z=-90 * side).T + [side * 11.5, 9.0, -1.4], colour))
    return meshes


def buns(look):
    """Two round knots with locks wound around them."""
    meshes = []
    for side in (1, -1):
        middle = on_hair(56 * side, 23.4, 2.4) + [0, 1.6, -2.5]
        for i in range(5):
            angle = np.linspace(0, np.pi * 1.15, 7) + i * 1.257
            ring = np.stack([np.cos(angle) * 2.5 * side, np.sin(angle) * 2.5, 1.2 * np.sin(angle * 1.5 + i)], 1)
            form = dict(thick=1.5, rows=10, root=0.5, faces=[0.3 * side, 0.25, 1], ramp=(0.4, 1.3))
            meshes.append(lock(look, ring + middle, 4.4, gloss=(middle[1] + 1, 1.5) if i == 1 else None, **form))
        points, tones = egg(middle, [2.7, 2.7, 2.6], 12), (rgb(look['hair']), rgb(look['hair_shade']))
        details = {**HAIR, 'receives': 'all', 'soft': 0.02}
        meshes.append(Mesh('hair', points, grid(points, True), *tones, line=1.0, ink=look['hair_ink'], **details))
    return meshes


def crown(look):
    """Small, of gold, worn aslant."""
    at, turn = on_hair(-26, 23.6, 0.6), rotation(x=10, z=24)
    angle = np.arange(30) / 30 * 2 * np.pi
    points_up = 1.3 + 2.2 * np.abs(np.cos(2.5 * angle)) ** 2.5
    rings = ((2.9, 0), (3.3, 0), (3.6, points_up), (3.3, points_up), (2.9, 0.2))
    gold = np.stack([np.stack([r * np.sin(angle), high + 0 * angle, r * np.cos(angle)], 1) for r, high in rings])
    shine = (np.arange(5) == 1)[:, None] * (np.cos(angle - 0.4) > 0.8) * 1.0
    meshes = [thing(look, gold @ turn.T + at, '#ffd25a', gloss=shine)]
    for angle in np.arange(5) / 5 * 2 * np.pi:
        pearl = egg([3.7 * np.sin(angle), 3.9, 3.7 * np.cos(angle)], 0.5, 8)
        meshes.append(thing(look, pearl @ turn.T + at, '#ff7aa8'))
    return meshes


HEADWEAR = dict(
    **dict(clips=clips, star=star, flower=flower, crown=crown, cowlick=cowlick, buns=buns),
    **dict(earrings=earrings, glasses=glasses, beret=beret, visor=visor, headphones=headphones),
)
