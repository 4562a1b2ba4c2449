"""Leather, studs and a swallow: Ren, Itsuki and Yuzu."""
import numpy as np

from clothes.fabric import rows
from clothes.legwear import shoes, shorts, skirt, trousers
from clothes.tops import FRONT, jacket, lapels
from clothes.trimmings import band, belt, stud
from ground.colours import cloth_tones, rgb
from ground.meshes import Mesh
from ground.vectors import rotation, unit
from people.body import hands, legs, neck, sheet, stroke

STEEL, BLACK = '#d5dae4', '#1d1a24'
# Half of the band's bird: its outline and triangles.
BIRD = [(0, 4.0), (1.5, 2.2), (5.0, 3.0), (10.5, -3.2), (4.6, 0.0), (1.5, -1.2), (1.0, -3.0), (2.7, -7.2), (0, -4.0)]
BIRD_TRIANGLES = [(0, 1, 5), (1, 2, 4), (2, 3, 4), (1, 4, 5), (0, 5, 6), (0, 6, 8), (6, 7, 8)]


def swallow(body, height, size, colour, grow, at=0):
    """On the chest or (at 180) on the back."""
    x, y, _ = (np.array([(x * way, y, 0) for way in (1, -1) for x, y in BIRD]) @ rotation(z=32).T * size).T
    place = height + y, np.degrees(np.arcsin(np.clip(x / 14, -1, 1))) + at
    mirrored = [(c + len(BIRD), b + len(BIRD), a + len(BIRD)) for a, b, c in BIRD_TRIANGLES]
    colour = rgb(colour)
    mesh = Mesh('bird', body.trunk(*place, grow), BIRD_TRIANGLES + mirrored, colour, colour * 0.7, casts=None, pull=0.2)
    mesh.normals = unit(body.trunk(*place, grow + 1) - mesh.points)
    mesh.shares = body.trunk.shares(place[0])
    return mesh


def leather(body, colours, low):
    """The band's jacket: zips, studs, red lining."""
    trunk, main, trim, zip_ = body.trunk, colours['main'], colours['trim'], '#c9ced8'
    meshes = [
        *jacket(body, main, low, 24, 1.6, flare=0.3, cuff=main, edge=zip_),
        *lapels(body, main, low + 9, 6, 24, grow=2.1),
        swallow(body, -21, 0.95, trim, 1.95, 180),
    ]
    for side, way in (('L', 1), ('R', -1)):
        arm, pocket = body.arm[side], [(-27, 42 * way), (-30.5, 58 * way)]
        seam = [(-9, 78 * way), (-20, 74 * way), (low + 1, 72 * way)]
        meshes += [stud(trunk, -12.8, angle * way, 0.35, STEEL, 2.5, 0.6, 6) for angle in (40, 48, 56)]
        meshes += [
            stroke(trunk, pocket, 0.5, zip_, 1.75, 5, False),
            stroke(arm, [(1.45, 100), (1.9, 100)], 0.4, zip_, 1.7, 6, False),
            stroke(trunk, seam, 0.3, cloth_tones(main)[2], 1.7),
            band(arm, 0.36, 0.09, trim, 1.55, 16),
        ]
    return meshes


def rock(body, colours):
    """Short leather jacket, belts, pleats with a red lining, high boots."""
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    top = '#f4f1ec' if rgb(colours['second']).max() > 0.5 else '#3b3450'
    torn = lambda angle: -53 + 3.5 * np.cos(np.radians(angle * 2 + 40))
    chain = [(-37, 34), (-44, 50), (-46, 74), (-39, 100)]
    meshes = [
        *neck(body, colours, -12),
        sheet(trunk, rows(-9.6, -38, distance=3), FRONT, 0.5, top),
        swallow(body, -18.5, 0.7, trim, 0.9),
        *leather(body, colours, -31),
        *belt(body, -36.5, BLACK, STEEL, 2.4, 1.2, STEEL),
        *shorts(body, BLACK),
        skirt(body, -36, -59, 9, trim, 16, 1.2, [(0.06, BLACK)], 4, 0.7),
        skirt(body, -36, torn, 8.6, main, 16, 1.4, [(0.05, trim)], 6, 0.7, 1.0),
        stroke(trunk, chain, 0.5, STEEL, 3.6, 14, False),
        *legs(body, colours, 0.3, 0.72),
        band(trunk, -3.8, 1.2, BLACK, 0.3, 18),
        stud(trunk, -4.2, 0, 0.5, STEEL, 0.5),
        *hands(body, colours),
    ]
    for side in 'LR':
        leg = body.leg[side]
        meshes += [
            sheet(leg, rows(0.66, 1.4, distance=0.13), 14, 0.16, '#2a2632'),
            band(leg, 0.67, 0.04, trim, 0.3, 16),
        ]
        for place in (1.5, 1.85):
            meshes += [band(leg, place, 0.05, BLACK, 1.25, 16), stud(leg, place, 60, 0.6, STEEL, 1.3)]
    return meshes + shoes(body, main, '#16141c', 1.26, 2.0, 0.9, main, STEEL, thick=1.6)


def rock_boy(body, colours):
    """Leather jacket, shirt with the bird, chains, narrow trousers, boots."""
    trunk, trim, black = body.trunk, colours['trim'], '#15131b'
    chains = ([(-40, 30), (-48, 44), (-50, 72), (-42, 100)], 0.5, 2.2), (
        [(-40, 30), (-51, 48), (-53, 76), (-42, 100)],
        0.4,
        2.4,
    )
    meshes = [
        *neck(body, colours, -12),
        sheet(trunk, rows(-8.4, -44, distance=3), FRONT, 0.6, '#454256'),
        swallow(body, -20, 0.85, trim, 1.0),
        *leather(body, colours, -38),
        *trousers(body, '#26242f', 1.75, ((-0.15, 0.4), (0, 0.5), (1, 0.6), (2, 0.6)), crease=False),
        *belt(body, -39.5, black, STEEL, 2.4, 1.3, STEEL),
        *(stroke(trunk, chain, width, STEEL, grow, 14, False) for chain, width, grow in chains),
        stud(trunk, -12.3, 0, 0.6, STEEL, 0.9),
        *hands(body, colours),
    ]
    for way in (-1, 1):  # what the pendant hangs on
        meshes.append(stroke(trunk, [(-6.2, 60 * way), (-9.4, 34 * way), (-12, 0)], 0.3, '#aab2c4', 0.85, 8, False))
    for side in 'LR':
        meshes += [band(body.leg[side], 1.84, 0.05, black, 1.5, 16), stud(body.leg[side], 1.84, 70, 0.6, STEEL, 1.6)]
    return meshes + shoes(body, '#2b2934', black, 1.55, 1.2, 1.1, None, STEEL, thick=1.6)
