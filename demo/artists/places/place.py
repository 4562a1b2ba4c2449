"""A place as parts with surfaces, and its lamps. Centimetres; the ground is y = 0, people look along +z."""
import contextlib
from dataclasses import dataclass

import numpy as np

from drawing.tracing import MIDDLE, UNSEEN
from ground.colours import rgb
from ground.meshes import grid, tube
from ground.records import Surface
from ground.vectors import rotation, unit


@dataclass
class Part:
    corners: np.ndarray  # rows of place, normal and colour
    uv: np.ndarray
    triangles: np.ndarray
    layer: int
    surface: Surface
    texture: int = -1  # its number among the place's textures


class Place:
    """Things are built into it by its methods; `surface` are fields of a Surface."""

    def __init__(self):
        self.parts, self.lamps, self.textures = [], [], []
        self.layer, self.turn, self.origin = MIDDLE, np.eye(3), np.zeros(3)

    @contextlib.contextmanager
    def at(self, origin, turn=0, layer=None):
        """What is built inside stands at `origin`, turned."""
        was = self.turn, self.origin, self.layer
        self.origin, self.turn = self.there(origin), self.turn @ rotation(y=turn)
        self.layer = self.layer if layer is None else layer
        yield self
        self.turn, self.origin, self.layer = was

    def there(self, points):
        return np.array(points, float) @ self.turn.T + self.origin

    def add(self, points, triangles, colour, normals=None, uv=None, texture=None, **surface):
        """One surface; without normals it is flat."""
        points = np.array(points, float).reshape(-1, 3)
        normals = np.zeros_like(points) if normals is None else np.array(normals, float).reshape(-1, 3) @ self.turn.T
        colour = np.broadcast_to(
            rgb(colour) ** 2.0 if isinstance(colour, str) else colour, points.shape
        )  # light adds up in linear colour
        uv = np.zeros((len(points), 2)) if uv is None else np.array(uv, float).reshape(-1, 2)
        part = Part(
            np.hstack([self.there(points), normals, colour]),
            uv,
            np.array(triangles, int),
            self.layer,
            Surface(**surface),
        )
        if texture is not None:
            part.texture = len(self.textures)
            self.textures.append(np.ascontiguousarray(texture, 'f4'))
        self.parts.append(part)

    def box(self, x0, x1, y0, y1, z0, z1, colour, **surface):
        ends = (x0, x1), (y0, y1), (z0, z1)
        corners, uv = [], []
        for axis in range(3):
            across = [i for i in range(3) if i != axis]
            for end in ends[axis]:
                for i, j in ((0, 0), (1, 0), (1, 1), (0, 1)):
                    corner = [end] * 3
                    corner[across[0]], corner[across[1]] = ends[across[0]][i], ends[across[1]][j]
                    corners.append(corner)
                    uv.append((corner[2] if axis == 0 else corner[0], corner[2] if axis == 1 else corner[1]))
        triangles = np.concatenate(
            [[[first, first + 1, first + 2], [first, first + 2, first + 3]] for first in range(0, 24, 4)]
        )
        self.add(corners, triangles, colour, uv=uv, **surface)

    def quad(self, corners, colour='#ffffff', uv=None, texture=None, **surface):
        """Four corners: top left, top right, bottom right, bottom left. Without uv a texture fills it."""
        if uv is None:
            top_left, top_right, _, low_left = np.array(corners, float)
            w, h = (
                (np.linalg.norm(top_right - top_left), np.linalg.norm(low_left - top_left))
                if texture is None
                else (1, 1)
            )
            uv = [(0, 0), (w, 0), (w, h), (0, h)]
        self.add(corners, [[0, 1, 2], [0, 2, 3]], colour, uv=uv, texture=texture, **surface)

    def card(self, x, y, w, h, z, texture, **surface):
        """A picture that stands upright and looks to the front."""
        self.quad([(x, y + h, z), (x + w, y + h, z), (x + w, y, z), (x, y, z)], texture=texture, **surface)

    def tube(self, path, r, colour, n=10, side=(0.1, 0.2, 1), ry=None, **surface):
        path = np.array(path, float)
        points, triangles = tube(path, r, r if ry is None else ry, side, n, False)
        uv = np.stack(np.broadcast_arrays(np.arange(n) * 6.0, np.linspace(0, 60, len(points))[:, None]), -1)
        self.add(points, triangles, colour, unit(points - path[:, None] + 1e-9), uv, **surface)
        for end in (points[0], points[-1]):  # flat ends
            self.add(end, [[0, i, i + 1] for i in range(1, n - 1)], colour, **surface)

    def lathe(self, profile, colour, n=18, **surface):
        """Turned round the y axis from (radius, height) rows."""
        radius, height = np.array(profile, float).T[:, :, None]
        angle = np.arange(n) / n * 2 * np.pi
        points = np.stack([radius * np.sin(angle), height + 0 * angle, radius * np.cos(angle)], -1)
        outwards, upwards = np.gradient(np.array(profile, float), axis=0).T[:, :, None]
        normals = np.stack([upwards * np.sin(angle), -outwards + 0 * angle, upwards * np.cos(angle)], -1)
        uv = np.stack(np.broadcast_arrays(np.arange(n) * 3.0, height), -1)
        self.add(points, grid(points, True), colour, unit(normals + 1e-9), uv, **surface)

    def ball(self, middle, r, colour, n=12, squash=1, **surface):
        angle = np.linspace(0.01, np.pi - 0.01, max(n // 2 + 1, 5))
        with self.at(middle):
            self.lathe(np.stack([r * np.sin(angle), -r * squash * np.cos(angle)], 1), colour, n, **surface)

    def lamp(self, at, colour, power=1.0, to=None, wide=180, soft=0.5, r=4, beam=0):
        """Light of a colour; power 1 lights a thing 1 m away fully. to: where a spotlight looks; wide: its angle."""
        direction = np.array([0, -1.0, 0]) if to is None else unit(self.turn @ (np.array(to, float) - at))
        inner, outer = np.cos(np.radians([wide / 2 * (1 - soft), wide / 2])) if wide < 180 else (-1.5, -2)
        self.lamps.append([*self.there(at), *(rgb(colour) ** 2.0 * power), *direction, inner, outer, r, beam])

    def person(self, meshes):
        """Throws a shadow and stands in mirrors; the picture of the person itself is draw_figures'."""
        for mesh in meshes:
            if mesh.texture is None and mesh.material.alpha == 1:
                corners = np.hstack([mesh.points, mesh.normals, mesh.lit**2.0])
                self.parts.append(Part(corners, np.zeros((len(corners), 2)), mesh.triangles, UNSEEN, Surface(vary=0)))
