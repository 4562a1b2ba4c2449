"""People as the game's engine would draw them: two tones, shadows, ink, rims of light. figures.cpp does the work."""
from dataclasses import astuple, replace

import numpy as np

from drawing.compiled import address, compiled, texture_table
from ground.meshes import ROUND, refined

RECEIVES = {None: 0, 'hair': 1, 'all': 2, 'locks': 3}
CASTS = {None: 0, 'all': 2, 'hair': 3}


def draw_figures(
    meshes,
    camera,
    light,
    w,
    h,
    samples=3,
    ink=0.0016,
    head=None,
    body=(0, -45, 0),
    reach=(26, 95),
    fold=0.0,
    part=(0, 0, 1, 1),
):
    """A picture of the meshes, float RGBA with straight alpha; each pixel has samples x samples colours.

    ink: how thick lines are, in heights of the picture. fold: how dark creases are. head, body, reach: hair's shadows
    fall within reach[0] of `head`, all others within reach[1] of `body`. part: left, top, right and bottom of what is
    wanted.
    """
    left, top, right, bottom = (int(round(share * size)) for share, size in zip(part, (w, h, w, h)))
    view = cut_out(w, h, left, top, right, bottom) @ view_matrix(camera, w, h)
    scale = h * samples / 2 / camera.spread()
    head = camera.at if head is None else head
    frame = np.array([*view.ravel(), *head, *body, *reach, fold, h * samples, scale], 'f4')
    light = replace(light, face_sun=light.sun if light.face_sun is None else light.face_sun)
    light = np.hstack(astuple(light)).astype('f4')
    parts = Parts(meshes, camera, ink)
    picture = np.zeros(((bottom - top) * samples, (right - left) * samples, 4), 'f4')
    compiled('figures').draw(
        *(address(parts.corners), len(parts.triangles), address(parts.triangles), address(parts.material_of)),
        *(address(parts.materials), address(texture_table(parts.textures)), address(light), address(frame)),
        *(picture.shape[1], picture.shape[0], address(picture)),
    )
    picture = picture.reshape(bottom - top, samples, right - left, samples, 4).mean((1, 3))
    picture[..., :3] /= np.maximum(picture[..., 3:], 1e-3)
    return np.clip(picture, 0, 1)


def view_matrix(camera, w, h):
    """From places to the picture, -1 to 1."""
    right, up, forward = camera.axes()
    view = np.eye(4)
    view[:3, :3] = right, up, -forward
    view[:3, 3] = -view[:3, :3] @ camera.eye
    lens = np.zeros((4, 4))
    lens[0, 0], lens[1, 1], lens[2, 2], lens[3, 2] = h / w / camera.spread(), 1 / camera.spread(), -1, -1
    return lens @ view


def cut_out(w, h, left, top, right, bottom):
    """From the whole picture to this part of it."""
    cut = np.eye(4)
    cut[0, 0], cut[0, 3] = w / (right - left), (w - left - right) / (right - left)
    cut[1, 1], cut[1, 3] = h / (bottom - top), (top + bottom - h) / (bottom - top)
    return cut


class Parts:
    """All meshes as figures.cpp reads them, each with a hull behind it that shows as its ink."""

    def __init__(self, meshes, camera, ink):
        self.corners, self.triangles, self.material_of, self.materials, self.textures = [], [], [], [], []
        self.count = 0
        for mesh in meshes:
            mesh = refined(mesh) if mesh.name in ROUND else mesh
            self.add(mesh, mesh.points, mesh.lit)
            if mesh.line.max() > 0:
                far = np.linalg.norm(mesh.points - camera.eye, axis=1) * camera.spread()
                grown = mesh.points + mesh.smooth * (mesh.line * far * ink * 2)[:, None]
                self.add(mesh, grown, np.broadcast_to(mesh.ink, mesh.lit.shape), hull=True)
        self.corners = np.ascontiguousarray(np.vstack(self.corners), 'f4')
        self.triangles = np.ascontiguousarray(np.vstack(self.triangles), 'i4')
        self.material_of = np.concatenate(self.material_of).astype('i4')
        self.materials = np.array(self.materials, 'f4')

    def add(self, mesh, points, lit, hull=False):
        details = mesh.uv, mesh.bias[:, None], mesh.gloss[:, None]
        self.corners.append(np.hstack([points, mesh.normals, lit, mesh.shade, *details]))
        self.triangles.append(mesh.triangles + self.count)
        self.count += len(points)
        self.material_of.append(np.full(len(mesh.triangles), len(self.materials)))
        texture = -1
        if mesh.texture is not None and not hull:
            texture = len(self.textures)
            self.textures.append(np.ascontiguousarray(mesh.texture, 'f4'))
        drawn = replace(mesh.material, unlit=True, casts=None) if hull else mesh.material
        drawn = replace(drawn, receives=RECEIVES[drawn.receives], casts=CASTS[drawn.casts])
        self.materials.append([*astuple(drawn), hull, mesh.name == 'skin', texture])
