"""Pieces of a body's surface and lines on it; skin and hands. A costume asks for what it leaves bare."""
import numpy as np

from ground.colours import cloth_tones, hexcode, rgb
from ground.curves import curve
from ground.meshes import Mesh, grid, tube
from ground.vectors import mix, unit
from people.skeleton import FINGERS, bone_shares

SKIN_INK, SKIN_SHADE = '#a0505a', np.array([0.955, 0.775, 0.765])


def sheet(
    form,
    t,
    angles,
    grow=0.0,
    colour='#ffffff',
    shade=None,
    ink=None,
    tone=1.0,
    bias=0.0,
    name='cloth',
    soft=0.018,
    zigzag=None,
    **more,
):
    """A piece of a form's surface: rows t, columns in degrees (a number: that many all round), lifted by `grow`.

    grow, tone (darker or brighter) and bias may differ from place to place. more: see Mesh."""
    all_round = np.isscalar(angles)
    angles = np.arange(angles) / angles * 360.0 - 180 if all_round else np.array(angles, float)
    t = np.array(t, float)
    t = t[:, None] if t.ndim == 1 else t
    t, angles, grow, bias = np.broadcast_arrays(t, np.atleast_2d(angles), grow, bias)
    lit, own_shade, own_ink = cloth_tones(colour)
    shade = own_shade if shade is None else cloth_tones(shade)[0]
    round_ = 1.02 - 0.08 * np.sin(np.radians(angles)) ** 2  # the sides are a little darker
    tones = (round_ * tone).reshape(-1, 1)
    points = form(t, angles, grow)
    details = dict(ink=ink or hexcode(own_ink), bias=bias, soft=soft, **{'line': 1.0, **more})
    mesh = Mesh(name, points, grid(points, all_round, zigzag), lit * tones, shade * tones, **details)
    outwards = (form(t, angles, grow + 0.5) - points).reshape(-1, 3)
    if (mesh.smooth * outwards).sum() < 0:
        mesh.triangles = mesh.triangles[:, ::-1].copy()
        mesh.smooth, mesh.normals = -mesh.smooth, -mesh.normals
    mesh.shares = form.shares(t)
    return mesh


def stroke(form, points, width, colour, grow=0.1, n=9, taper=True, **more):
    """A drawn line on a surface: seam, fold, lace. Points are (t, angle) or (t, angle, grow)."""
    t, angle, *lifted = curve(points, n).T
    grow = lifted[0] if lifted else grow
    middle = form(t, angle, grow)
    normals = unit(form(t, angle, grow + 0.5) - middle)
    thin = np.sin(np.pi * np.linspace(0.06, 0.94, n)) if taper else np.ones(n)
    aside = np.cross(unit(np.gradient(middle, axis=0)), normals) * (width / 2 * thin)[:, None]
    places = np.stack([middle - aside, middle + aside])
    lit, shade, _ = cloth_tones(colour)
    details = dict(normals=[normals, normals], receives='all', casts=None, pull=0.12)
    mesh = Mesh('line', places, grid(places), lit, lit * 0.94 if taper else shade, **{**details, **more})
    mesh.shares = {bone: np.tile(share, 2) for bone, share in form.shares(t).items()}
    return mesh


def pin(meshes, form, t):
    """Lets rigid things go with the form at t."""
    shares = form.shares(np.array([t], float))
    for mesh in meshes:
        mesh.shares = {bone: np.full(len(mesh.points), share[0]) for bone, share in shares.items()}
    return meshes


def skin(form, t, angles, look, grow=0.0, **more):
    mesh = sheet(form, t, angles, grow, look['skin'], ink=SKIN_INK, name='skin', soft=0.02, **more)
    mesh.shade = mesh.lit * SKIN_SHADE
    return mesh


def neck(body, look, low=-18):
    """Neck and shoulders down to `low`, with the collar bones as two soft strokes."""
    heights = [3.5, 0, -2.5, -4, -5.3, -6.4, -7.4, -8.4, -9.6, -11, -12.5, *np.linspace(-14.5, low, 3)]
    bones = [[(-10.2, 10 * side), (-9.9, 24 * side), (-9.3, 42 * side), (-8.9, 56 * side)] for side in (-1, 1)]
    strokes = [stroke(body.trunk, bone, 0.24, '#dd9c94', 0.06) for bone in bones] if low < -10 else []
    return [skin(body.trunk, heights, 26, look), *strokes]


def arms(body, look, start=-0.16, to=2.03):
    rows = [-0.16, -0.13, -0.07, 0, 0.12, 0.3, 0.5, 0.7, 0.86, 0.94, 1, 1.06, 1.14, 1.3, 1.5, 1.75, 2.03]
    rows = np.unique(np.clip(rows, start, to))
    return [mesh for side in 'LR' for mesh in (skin(body.arm[side], rows, 12, look), *hand(body, side, look['skin']))]


def hands(body, look):
    return [mesh for side in 'LR' for mesh in hand(body, side, look['skin'])]


def legs(body, look, start=0.0, to=2.05):
    rows = np.unique(np.clip([0, 0.2, 0.45, 0.7, 0.86, 0.94, 1, 1.06, 1.14, 1.3, 1.5, 1.75, 2.05], start, to))
    return [skin(body.leg[side], rows, 14, look) for side in 'LR']


# The palm, ring after ring: along the hand (0: the wrist), half its width and thickness, share of the hand's bone.
PALM = np.array(
    [
        (-5.0, 1.2, 1.05, 0),
        (-1.4, 1.25, 1.05, 0),
        (0.2, 1.45, 1.15, 0.6),
        (1.7, 2.0, 1.4, 1),
        (3.4, 2.45, 1.35, 1),
        (5.0, 2.55, 1.1, 1),
        (5.9, 2.3, 0.75, 1),
    ]
)
# A finger, ring after ring: which joint (0: the knuckle), half its width, how far it lies towards the back of the hand.
FINGER = np.array(
    [
        (-0.45, 0.5, 0.1),
        (0, 0.86, 0.2),
        (0.45, 0.7, 0.05),
        (1, 0.72, 0.06),
        (1.75, 0.6, 0),
        (2.25, 0.58, 0.02),
        (2.75, 0.47, 0),
        (3, 0.2, 0),
    ]
)
THUMB = np.array(
    [
        (-0.35, 0.45, 0),
        (0, 1.1, 0),
        (0.5, 1.15, 0),
        (1, 0.86, 0),
        (1.75, 0.72, 0),
        (2.25, 0.74, 0),
        (2.75, 0.56, 0),
        (3, 0.24, 0),
    ]
)


def hand(body, side, colour, ink=SKIN_INK, shade=None):
    """Wrist and palm in one, four fingers and a thumb; each finger has three bones."""
    lit = rgb(colour)
    tones = dict(lit=lit, shade=lit * SKIN_SHADE if shade is None else rgb(shade), ink=ink)
    fingers = [finger(body, side, i, tones) for i in range(5)]
    return [palm(body, side, tones), *fingers, *(between_knuckles(body, side, i, tones) for i in range(3))]


def hand_part(body, side, path, wide, thick, aside, corners, shares, tones):
    """A tube in the resting hand; shares: of the bones, ring after ring."""
    points, triangles = tube(path, wide, thick, aside, corners)
    mesh = Mesh('hand', body.hand[side](points), triangles, line=0.8, soft=0.02, **tones)
    rings = np.r_[0, np.arange(len(path)), len(path) - 1]  # a tube closes with a point at either end
    mesh.shares = {bone: np.repeat(share[rings], corners) for bone, share in shares.items()}
    return mesh


def palm(body, side, tones):
    along, wide, thick, share = PALM.T
    path = np.stack([0 * along, along, 0.1 + 0 * along], 1)
    return hand_part(
        body, side, path, wide, thick, (1, 0, 0), 10, {f'fore{side}': 1 - share, f'hand{side}': share}, tones
    )


def finger(body, side, i, tones):
    """i: from the index finger to the little one, 4 is the thumb."""
    joint, wide, back = (FINGER if i < 4 else THUMB).T
    joints = np.array(FINGERS[i])
    path = curve(joints, t=np.maximum(joint, 0) / 3)
    path += np.minimum(joint, 0)[:, None] * (joints[1] - joints[0]) - back[:, None] * [0, 0, 1]  # it begins in the palm
    shares = bone_shares(joint, [(0, 0), (0.02, 0.12), (1, 0.16), (2, 0.16)])
    bones = [f'hand{side}', *(f'finger{i}{j}{side}' for j in range(3))]
    wide = wide * (0.88 if i == 3 else 1)
    aside = (1, 0, 0) if i < 4 else (0.7, -0.5, 0)
    return hand_part(body, side, path, wide, wide * 0.94, aside, 7, dict(zip(bones, shares.T)), tones)


def between_knuckles(body, side, i, tones):
    """The line on the back of a hand between finger i and the next one."""
    along = np.linspace(5.9, 3.9, 4)
    across = (FINGERS[i][0][0] + FINGERS[i + 1][0][0]) / 2 * np.linspace(1, 0.8, 4)
    wide, thick = (np.interp(along, PALM[:, 0], size) for size in PALM.T[1:3])
    back = 0.04 - thick * np.sqrt(1 - (across / wide) ** 2)
    half = np.array([0.11, 0.13, 0.08, 0.01])
    points = body.hand[side](np.stack([np.stack([across + edge * half, along, back], 1) for edge in (-1, 1)]))
    normals = np.broadcast_to(-body.palm[side], points.shape)
    lit, shade = mix(tones['lit'], tones['shade'], 0.65), tones['shade'] * 0.93
    mesh = Mesh('line', points, grid(points), lit, shade, normals, casts=None, pull=0.15)
    mesh.shares = {f'hand{side}': np.ones(len(mesh.points))}
    return mesh
