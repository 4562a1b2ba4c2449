"""Surfaces of triangles, and what most of them begin as: a grid of corners, a tube along a line."""
import copy

import numpy as np

from ground.colours import rgb
from ground.records import Material
from ground.vectors import smoothstep, unit

ROUND = {
    'head',
    'ear',
    'skin',
    'hand',
    'cloth',
    'skirt',
    'shoe',
    'hair',
    'cap',
    'tail',
    'bow',
    'wear',
}  # drawn with refined outlines


class Mesh:
    """Triangles with colours at their corners, and a Material (its fields are given by name).

    lit, shade: its colours in light and shade. line: width of the ink round it. bias: lighter or darker, -1 to 1.
    gloss: 0 to 1. shares: how much each bone carries of each corner; without them it belongs to the head."""

    PER_CORNER = ('points', 'normals', 'smooth', 'lit', 'shade', 'uv', 'bias', 'gloss', 'line')

    def __init__(
        self,
        name,
        points,
        triangles,
        lit,
        shade=None,
        normals=None,
        line=0.0,
        ink='#7a2d45',
        uv=None,
        texture=None,
        bias=0.0,
        gloss=0.0,
        **material
    ):
        self.name, self.points, self.triangles = name, np.array(points, float).reshape(-1, 3), np.array(triangles, int)
        self.look_outwards()
        n = len(self.points)
        self.smooth = self.smooth_normals()  # along them the ink grows
        self.normals = self.smooth.copy() if normals is None else unit(np.array(normals, float).reshape(-1, 3))
        self.lit = np.broadcast_to(lit, (n, 3)).copy()
        self.shade = np.broadcast_to(self.lit * np.array([0.80, 0.66, 0.74]) if shade is None else shade, (n, 3)).copy()
        self.uv = np.zeros((n, 2)) if uv is None else uv.reshape(-1, 2)
        self.bias, self.gloss, self.line = (np.broadcast_to(np.ravel(value), n).copy() for value in (bias, gloss, line))
        self.texture, self.ink, self.material = texture, rgb(ink), Material(**material)

    def look_outwards(self):
        corners = self.points[self.triangles] - self.points.mean(0)
        if (np.cross(corners[:, 0], corners[:, 1]) * corners[:, 2]).sum() < 0:
            self.triangles = self.triangles[:, ::-1].copy()

    def smooth_normals(self):
        """Where the surface looks to, at each corner; corners in one place share it."""
        a, b, c = (self.points[self.triangles[:, i]] for i in range(3))
        faces = np.cross(b - a, c - a)
        _, place = np.unique(np.round(self.points, 3), axis=0, return_inverse=True)
        place = place.ravel()
        total = np.zeros((place.max() + 1, 3))
        for i in range(3):
            np.add.at(total, place[self.triangles[:, i]], faces)
        return unit(total[place])

    def turn(self, matrix):
        self.points, self.normals, self.smooth = (
            values @ matrix.T for values in (self.points, self.normals, self.smooth)
        )
        return self


def grid(points, loop=False, zigzag=None):
    """Corners [u, v, 3] to triangles; loop closes v. Turned so that they look outwards (right-handed u x v).
    zigzag: squares are parted along one diagonal and the other in turn, so that lines go up and down from row `zigzag`.
    """
    rows, columns = points.shape[:2]
    i, j = np.meshgrid(np.arange(rows - 1), np.arange(columns if loop else columns - 1), indexing='ij')
    k = (j + 1) % columns
    squares = np.stack([i * columns + j, i * columns + k, (i + 1) * columns + k, (i + 1) * columns + j], -1)
    if zigzag is not None:
        squares = np.where((i + j + zigzag)[..., None] % 2 == 0, squares, np.roll(squares, 1, -1))
    squares = squares.reshape(-1, 4)
    return np.vstack([squares[:, [0, 1, 2]], squares[:, [0, 2, 3]]])


def tube(path, width, depth, side, n=8, cap=True):
    """Rings of n corners along a path, and their triangles: half `width` along `side`, half `depth` across.
    cap: closed at both ends."""
    path = np.array(path, float)
    along = unit(np.gradient(path, axis=0))
    side = np.broadcast_to(np.array(side, float), path.shape)
    side = unit(side - (side * along).sum(-1, keepdims=True) * along)
    across = np.cross(along, side)
    angle = np.arange(n) / n * 2 * np.pi
    width, depth = (np.broadcast_to(half, len(path))[:, None] for half in (width, depth))
    points = (
        path[:, None]
        + side[:, None] * (width * np.cos(angle))[..., None]
        + across[:, None] * (depth * np.sin(angle))[..., None]
    )
    if cap:
        points = np.concatenate([np.repeat(path[:1, None], n, 1), points, np.repeat(path[-1:, None], n, 1)])
    return points, grid(points, True)


def refined(mesh):
    """The mesh with four triangles for each, bent as its corners' normals tell, so that its outline is round."""
    triangles = mesh.triangles
    edges = np.sort(np.stack([triangles, np.roll(triangles, -1, 1)], -1).reshape(-1, 2), 1)
    edges, edge = np.unique(edges, axis=0, return_inverse=True)
    a, b = edges.T
    fine = copy.copy(mesh)
    for name in Mesh.PER_CORNER:
        values = getattr(mesh, name)
        setattr(fine, name, np.concatenate([values, (values[a] + values[b]) / 2]))
    for name in ('normals', 'smooth'):
        setattr(fine, name, unit(getattr(fine, name)))
    way, at_a, at_b = mesh.points[b] - mesh.points[a], mesh.smooth[a], mesh.smooth[b]
    bend = (way * at_a).sum(1, keepdims=True) * at_a - (way * at_b).sum(1, keepdims=True) * at_b
    meant = smoothstep(0.1, 0.6, (at_a * at_b).sum(1, keepdims=True))  # sharp edges are meant and stay
    fine.points[len(mesh.points) :] -= bend / 8 * meant
    x, y, z = triangles.T
    xy, yz, zx = edge.reshape(-1, 3).T + len(mesh.points)
    fine.triangles = np.vstack([np.c_[x, xy, zx], np.c_[y, yz, xy], np.c_[z, zx, yz], np.c_[xy, yz, zx]])
    return fine
