"""The head: one smooth surface from profile curves, and ears. What lies on it is in face.py.

shape: an artist's own face, PLAIN with her changes."""
import numpy as np

from ground.colours import rgb
from ground.curves import profile
from ground.meshes import Mesh, grid
from ground.vectors import mix, smoothstep, unit

PLAIN = dict(
    **dict(jaw=0, chin=0, cheek=0),  # how much wider than usual
    **dict(eyes='round', wide=1, tall=1, apart=0, high=0, lash=1),
    **dict(brows='arched', brow=1),
    **dict(mouth=1, lips=1, corner=0, smirk=0, cat=0),  # corner, smirk: how high both corners and one of them are
    **dict(nose=1, blush=1, ears=1),
)

HEIGHTS = [0.3, 0.52, 1.1, 1.9, 3.1, 4.65, 6.2, 8, 10, 13, 16, 19, 21.5, 23.2, 24]
WIDTH = profile(HEIGHTS, [0, 1.35, 2.55, 3.75, 5.2, 6.55, 7.35, 7.85, 8.15, 8.4, 8.4, 7.6, 5.7, 3.3, 0])  # half of it
FRONT = profile(HEIGHTS, [6.3, 7.1, 7.62, 7.7, 7.35, 7.6, 7.85, 7.9, 8.0, 8.6, 8.7, 7.6, 5.5, 2.9, -1])
BACK = profile(HEIGHTS, [6.2, 4.6, 2.4, 0.0, -2.8, -5.4, -7.6, -9.1, -10.1, -10.7, -10.5, -9, -6.9, -4.6, -1])
WIDEST = profile(HEIGHTS, [6.2, 5.8, 4.9, 3.7, 2.3, 1.1, 0.4, 0, -0.4, -0.8, -0.9, -1, -1, -1, -1])  # how far in front

SKIN_INK = '#a0505a'


def hill(x, middle, half):
    return np.exp(-(((x - middle) / half) ** 2))


def half_width(shape, y):
    wider = shape['jaw'] * hill(y, 3.4, 2.0) + shape['chin'] * hill(y, 0.8, 1.1) + shape['cheek'] * smoothstep(15, 9, y)
    return WIDTH(y) * (1 + wider)


def features(x, y):
    """How far nose, cheeks and lips stand off, and how deep the eyes lie."""
    above = y > 5.9  # the nose's tip
    narrow = np.where(above, 0.62 + 0.12 * np.clip(y - 5.9, 0, 5), 0.72)
    nose = hill(x, 0, narrow) * hill(y, 5.9, np.where(above, 2.0, 0.5))
    eyes = hill(np.abs(x), 4.2, 2.6) * hill(y, 9.6, 2.2)
    cheeks = hill(np.abs(x), 4.6, 2) * hill(y, 5.6, 1.6)
    lips, below = hill(x, 0, 1.6) * hill(y, 3.5, 1.0), hill(x, 0, 1.6) * hill(y, 2.2, 0.45)
    return 1.05 * nose - 0.5 * eyes + 0.22 * cheeks + 0.22 * lips - 0.10 * below


def on_face(shape, points, off=0.05):
    """Points of a drawing, x and y, on the front of the face."""
    x, y = np.moveaxis(np.array(points, float), -1, 0)
    aside = np.clip(np.abs(x) / np.maximum(half_width(shape, y), 0.05), 0, 0.995)
    z = mix(WIDEST(y), FRONT(y), (1 - aside**2.25) ** (1 / 2.05)) + features(x, y)
    return np.stack([x, y, z + off], -1)


def skull(look):
    shape = look['face']
    rows = HEIGHTS[0] + (24 - HEIGHTS[0]) * (0.5 - 0.5 * np.cos(np.pi * np.linspace(0, 1, 32) ** 0.95))
    y = np.sort([*rows, 5.1, 5.4, 5.9])[:, None]  # more where the nose ends
    angle = np.linspace(-1, 1, 50, endpoint=False)
    angle = np.pi * (angle * 0.62 + 0.38 * angle**3)  # closer in front
    sin, cos = np.sin(angle), np.cos(angle)
    aside = np.sign(sin) * np.abs(sin) ** (2 / 2.25)
    x, y = np.broadcast_arrays(half_width(shape, y) * aside, y)
    ahead = np.clip(1 - np.abs(aside) ** 2.25, 0, 1) ** (1 / 2.05)
    front = mix(WIDEST(y), FRONT(y), ahead) + features(x, y) * smoothstep(0, 0.35, cos)
    points = np.stack([x, y, np.where(cos > 0, front, mix(WIDEST(y), BACK(y), np.abs(cos) ** 0.95))], -1)
    details = dict(receives='hair', soft=0.02, line=1.0, ink=SKIN_INK)
    mesh = Mesh('head', points, grid(points, True), rgb(look['skin']), **details)
    mesh.normals = soft_normals(mesh)
    flush(mesh, shape['blush'])
    return mesh


def soft_normals(mesh):
    """Nearly those of a plain egg: they keep the shadow's edge clean. Below the chin they look down."""
    _, y, z = mesh.points.T
    normals = unit(unit((mesh.points - [0, 11, -1]) / [74, 190, 88]) + 0.18 * mesh.normals)
    normals[:, 1] -= 1.2 * smoothstep(2.5, 0.2, y) * smoothstep(6.6, 4.5, z)
    return unit(normals)


def flush(mesh, blush):
    """Cheeks and the nose's tip are redder."""
    x, y, z = mesh.points.T
    cheeks = hill(np.abs(x), 5.3, 1.5) * hill(y, 6.3, 0.85) * (z > 0)
    nose = hill(x, 0, 0.9) * hill(y, 5.2, 0.35) * (z > 0)
    mesh.lit = mix(mesh.lit, rgb('#ff9c98'), 0.5 * blush * cheeks[:, None])
    mesh.shade = mesh.lit * np.array([0.96, 0.78, 0.77])
    mesh.lit = mix(mesh.lit, rgb('#f7b5a6'), 0.35 * nose[:, None])


def ear(look, side):
    """A bowl with a raised rim, beside the cheek. side 1: her left."""
    out, high = np.array([(0.0, 0.1), (0.45, 0.0), (0.72, 0.25), (0.9, 0.6), (1.0, 0.45), (0.9, -0.7)]).T[:, :, None]
    angle = np.linspace(0, 2 * np.pi, 12, endpoint=False)
    up = out * (np.cos(angle) * 2.45 - 0.5 * np.cos(2 * angle))
    ahead = out * np.sin(angle) * (1.35 + 0.35 * np.cos(angle))
    off = half_width(look['face'], 8.6) - 0.35 + high * (0.75 + 0.25 * np.cos(angle)) - 0.224 * ahead
    points = np.stack([side * off, 8.7 + up, -1.5 + ahead + 0.2 * up], -1)
    skin = rgb(look['skin'])
    lit = mix(skin, skin * np.array([0.95, 0.70, 0.68]), smoothstep(0.75, 0.4, out)[..., None])
    lit = np.broadcast_to(lit, points.shape).reshape(-1, 3)
    details = dict(line=1.0, ink=SKIN_INK, receives='locks', soft=0.02)
    return Mesh('ear', points, grid(points, True), lit, lit * np.array([0.96, 0.78, 0.77]), **details)
