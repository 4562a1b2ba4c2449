"""Trousers, skirts and what is below them, shoes."""
import numpy as np

from clothes.fabric import ANKLE_FOLDS, TROUSER_FOLDS, WHITE, along, gathered, rows, wrinkles
from clothes.trimmings import band
from ground.colours import cloth_tones, hexcode, rgb
from ground.meshes import Mesh, grid, tube
from ground.vectors import mix, smoothstep
from people.body import sheet, stroke
from people.skeleton import BOY, GIRL, SIDES, SKIRT, TRUNK_HEIGHTS, chain_shares

STRAIGHT = ((-0.15, 0.5), (0, 0.7), (1, 0.9), (2, 1.1))  # how far trousers stand off, along the leg


def trousers(body, colour, to=1.93, wide=STRAIGHT, stripe=None, crease=True, folds=0.25, top=-35):
    loose, places = along(*wide), np.unique(np.r_[-0.15, -0.08, rows(0, to)])
    surface = lambda t, angle: loose(t) + wrinkles(t, angle, [(1.0, 0.2), (to, 0.2)], folds)
    angles = np.arange(18) / 18 * 360 - 180
    seat = np.r_[rows(top, -54, distance=4), -55.5, -57, -58]  # it closes between the legs
    meshes = [sheet(body.trunk, seat, 24, 0.55, colour, line=0), *fly_and_pockets(body, colour)]
    for side in 'LR':
        leg = body.leg[side]
        meshes.append(sheet(leg, places, 18, surface(places[:, None], angles), colour))
        if crease:
            line = [(0.12, 4), (0.6, 2), (1.2, 0), (to - 0.05, 0)]
            meshes.append(stroke(leg, line, 0.2, cloth_tones(colour)[1] * 0.92, 1.0, 14))
        meshes += gathered(leg, surface, TROUSER_FOLDS, ANKLE_FOLDS, to, folds, colour)
        if stripe:
            meshes.append(sheet(leg, places[2:], [84, 96], loose(places[2:])[:, None] + 0.3, stripe, line=0))
    return meshes


def fly_and_pockets(body, colour):
    lit, shade, ink = cloth_tones(colour)
    seam = mix(shade, ink, 0.5) if rgb(colour).max() > 0.3 else lit * 1.6 + 0.04  # black cloth has bright seams
    lines = [[(-40, 5), (-47, 5), (-51, 3), (-53.5, -1)]]
    lines += [[(-38.5, way * 34), (-42, way * 44), (-45.5, way * 66)] for way in (-1, 1)]
    return [stroke(body.trunk, line, 0.26, seam, 0.62, 11, False, pull=0.03) for line in lines]


def shorts(body, colour):
    """What a skirt has underneath."""
    legs = [sheet(body.leg[side], [-0.15, -0.05, 0.1, 0.25, 0.36], 14, 0.35, colour, line=0.6) for side in 'LR']
    return [sheet(body.trunk, rows(-38, -57, distance=5), 18, 0.2, colour, line=0), *legs]


def skirt(body, top, low, flare, colour, pleats=18, deep=1.1, hem=(), n=8, wave=0.6, grow=0.8, sharp=True, bell=1.15):
    """Pleats from the waist to `low`, a height or a function of the angle. flare: how far it stands off below.

    hem: (share of the length, colour) from the edge upwards. n: rows above it. bell: below 1 round, above it straight.
    """
    pleat = np.array([0.1, 1, 0.85, 0.7] if sharp else [0.1, 0.75, 0.75])
    fold = np.tile(pleat, pleats)
    angles = np.arange(len(fold)) / len(fold) * 2 * np.pi
    low = low(np.degrees(angles)) if callable(low) else low
    down = np.r_[np.linspace(0, 1 - sum(share for share, _ in hem), n), edges_of(hem)][:, None]
    heights = top + (low - top) * down + wave * np.sin(angles * 3 + 0.7) * down**2
    off = flare * np.sin(np.clip(down, 0, 1) * np.pi / 2) ** bell
    off = off + deep * (fold - 0.6) * down**0.6 + wave * np.sin(angles * 5 + 1) * down**2
    below, measures = np.maximum(top + (low - top) * down * 0.75, -47), BOY if body.boy else GIRL
    width, front, back = (np.interp(below, TRUNK_HEIGHTS, measures[name]) for name in ('width', 'front', 'back'))
    x = (width + grow + off) * np.sin(angles)
    z = (front - back) / 2 + ((front + back) / 2 + grow + off * 0.95) * np.cos(angles)
    points = np.stack([x, heights * body.up, z], -1)

    plain, shade, ink = cloth_tones(colour)
    lit, shade = (np.broadcast_to(tone, points.shape).copy() for tone in (plain, shade))
    for i, (_, stripe) in enumerate(hem[::-1]):
        lit[n + 2 * i :][:2], shade[n + 2 * i :][:2] = cloth_tones(stripe)[:2]
    dark = (1 - fold) ** 2 * np.minimum(down * 3, 1)  # between the pleats
    lit = mix(lit, shade, 0.5 * dark[..., None])
    details = dict(line=1.0, ink=hexcode(ink), bias=0.04 - 0.6 * dark, soft=0.02)
    mesh = Mesh('skirt', points, grid(points, True), lit.reshape(-1, 3), shade.reshape(-1, 3), **details)
    mesh.shares = chain_shares('skirt', [level * body.up for level in SKIRT], mesh.points, 'hips')
    return mesh


def edges_of(hem):
    """Where its stripes begin and end, from above."""
    ends = 1 - np.r_[0, np.cumsum([share for share, _ in hem])][::-1]
    return np.stack([ends[:-1], ends[1:]], 1).ravel()


# A foot from the heel to the toes: how far in front, half its width, how high.
FOOT = np.array(
    [
        (-3.35, 0.02, 3.6),
        (-3.1, 1.7, 5.8),
        (-1.6, 2.3, 7.4),
        (0.6, 2.2, 7.0),
        (2.8, 2.5, 5.2),
        (5.2, 2.95, 3.7),
        (7.6, 2.7, 2.7),
        (9.3, 1.9, 2.0),
        (10.2, 0.02, 0.5),
    ]
)


def shoes(body, colour, sole=WHITE, shaft=None, heel=0.0, wide=0.6, cuff=None, laces=None, toe=None, thick=1.2):
    """shaft: how high a boot goes on the leg, wide: how loose it is; heel lifts the whole person; thick: the sole."""
    size, body.heel = 1.2 if body.boy else 1.06, heel
    foot = FOOT * size
    arch = heel * smoothstep(5.5, -1.5, FOOT[:, 0])  # the foot's own slope
    meshes = []
    for side, outwards in SIDES:
        ground = body.joints[f'foot{side}'] * [1, 0, 1] + [0.2 * outwards, -body.tall - heel, 0.2]
        shoe = [upper(foot, arch + thick * 0.8, colour, toe), sole_of(foot, arch, thick, sole)]
        shoe += [heel_of(size, heel, sole)] if heel > 1 else []
        shoe += [lace(foot, arch + thick * 0.8, size, i, laces) for i in range(4 if laces else 0)]
        for mesh in shoe:
            mesh.points += ground
            mesh.shares = {f'foot{side}': np.ones(len(mesh.points))}
        meshes += shoe
        if shaft is not None:
            meshes += boot(body.leg[side], colour, shaft, wide, cuff)
    return meshes


def upper(foot, above, colour, toe):
    ahead, half, high = foot.T[:, :, None]
    round_ = np.arange(14) / 14 * 2 * np.pi
    aside = np.sign(np.cos(round_)) * np.abs(np.cos(round_)) ** 0.8
    up = np.maximum(np.sin(round_), 0) ** 0.9 * high + above[:, None]
    points = np.stack(np.broadcast_arrays(half * aside, up, ahead), -1)
    plain, shade, ink = cloth_tones(colour)
    lit = np.broadcast_to(plain, points.shape).copy()
    if toe:
        lit[6:] = rgb(toe)
    lit = lit.reshape(-1, 3)
    shade = lit * (shade / np.maximum(plain, 0.02))
    return Mesh('shoe', points, grid(points, True), lit, shade, line=1.0, ink=hexcode(ink))


def sole_of(foot, arch, thick, colour):
    ahead, half, _ = foot.T
    x, y, z = np.r_[half, -half[::-1]], np.r_[arch, arch[::-1]], np.r_[ahead, ahead[::-1]]
    rings = ((1.0, thick + 0.3), (1.1, thick), (1.1, 0.0), (0.9, 0.0))  # how wide, how high
    points = np.stack([np.stack([x * wide, y + high, (z - 3.5) * (1 + wide) / 2 + 3.5], 1) for wide, high in rings])
    lit, shade, ink = cloth_tones(colour)
    return Mesh('sole', points, grid(points, True), lit, shade, line=0.8, ink=hexcode(ink))


def heel_of(size, high, colour):
    path = [(0, high + 0.6, -1.6 * size), (0, high * 0.5, -1.6 * size), (0, 0, -1.6 * size - 0.3)]
    wide, deep = np.array([(1.9, 1.6), (1.55, 1.3), (1.5, 1.25)]).T * size
    lit, shade, ink = cloth_tones(colour)
    return Mesh('heel', *tube(path, wide, deep, [1, 0, 0], 10), lit, shade, line=0.8, ink=hexcode(ink))


def lace(foot, above, size, i, colour):
    across, ahead = np.linspace(-1, 1, 5), (1.6 + 1.15 * i) * size
    top = np.interp(ahead, foot[:, 0], foot[:, 2] + above) + 0.35 - 0.75 * across**2
    points = np.stack(
        [np.stack([across * 1.25 * size, top - edge, ahead + edge + 0 * across], 1) for edge in (-0.28, 0.28)]
    )
    return Mesh('lace', points, grid(points), rgb(colour), rgb(colour) * 0.8, line=0.5, casts=None)


def boot(leg, colour, shaft, wide, cuff):
    """The part on the leg."""
    places, angles = rows(shaft, 2.04)[:, None], np.arange(14) / 14 * 360 - 180
    loose = wide * np.interp(places, [shaft, 1.75, 1.95, 2.05], [1.7, 1, 0.7, 0.4])
    cloth = sheet(leg, places[:, 0], 14, loose + wrinkles(places, angles, [(1.85, 0.12)], 0.2), colour)
    return [cloth, *([band(leg, shaft + 0.03, 0.07, cuff, wide * 1.7 + 0.25, 16)] if cuff else [])]
