"""People as the game's engine would draw them: two tones, cast shadows, ink, rim light. figures.cpp does the work."""
import numpy as np

from drawing.compiled import address, compiled
from ground.meshes import ROUND, refined
from ground.vectors import unit

RECEIVES = {None: 0, 'hair': 1, 'all': 2, 'locks': 3}
CASTS = {None: 0, 'all': 2, 'hair': 3}  # 1: into the hair's shadow, 2: into the shadow of all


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

    ink: how thick lines are, in heights of the picture. fold: how dark creases are. head, body, reach: hair's shadows fall within
    reach[0] of `head`, all others within reach[1] of `body`. part: left, top, right and bottom of what is wanted of the picture.
    """
    left, top, right, bottom = (int(round(share * size)) for share, size in zip(part, (w, h, w, h)))
    drawn = Drawn(meshes, camera, ink)
    width, height = (right - left) * samples, (bottom - top) * samples
    picture = np.zeros((height, width, 4), 'f4')
    depth, rimmed = np.full((height, width), 1e6, 'f4'), np.zeros((height, width), 'f4')
    view = np.ascontiguousarray(part_of_view(w, h, left, top, right, bottom) @ view_matrix(camera, w, h), 'f4')
    sizes = [np.array([t.shape[i] for t in drawn.textures] + [0], 'i4') for i in (1, 0)]
    pointers = np.array([t.ctypes.data for t in drawn.textures] + [0], 'u8')
    head = camera.at if head is None else head
    sun, face_sun = light.sun, light.sun if light.face_sun is None else light.face_sun
    lamp = np.concatenate(
        [
            *(unit(np.array(sun, float)), light.lit, light.shade, [light.edge]),
            *(
                light.rim,
                unit(np.array([1, light.rim_height])),
                [light.rim_width * h * samples, 2.2],
                light.gloss,
                body,
                head,
            ),
            *(
                light.rim2,
                unit(np.array([-1, light.rim_height])),
                reach,
                [fold, 4.5 * h * samples / 2 / camera.spread()],
            ),
        ]
    ).astype('f4')
    shadows = np.concatenate([towards(face_sun), towards(sun)]).astype('f4')
    eye = np.array(camera.eye, 'f4')
    compiled('figures').draw(
        *(
            width,
            height,
            address(view),
            address(eye),
            len(drawn.corners),
            address(drawn.corners),
            len(drawn.triangles),
            address(drawn.triangles),
        ),
        *(
            address(drawn.owners),
            address(drawn.materials),
            address(sizes[0]),
            address(sizes[1]),
            address(pointers),
            address(lamp),
            address(shadows),
        ),
        *(address(picture), address(depth), address(rimmed)),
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


def part_of_view(w, h, left, top, right, bottom):
    cut = np.eye(4)
    cut[0, 0], cut[0, 3] = w / (right - left), (w - left - right) / (right - left)
    cut[1, 1], cut[1, 3] = h / (bottom - top), (top + bottom - h) / (bottom - top)
    return cut


def towards(direction):
    """Right, up and the direction itself, for one who looks from there."""
    direction = unit(np.array(direction, float))
    right = unit(np.cross([0, 1, 0.01], direction))
    return np.concatenate([right, np.cross(direction, right), direction])


class Drawn:
    """All meshes as figures.cpp reads them, each with a hull behind it that shows as its ink."""

    def __init__(self, meshes, camera, ink):
        self.corners, self.triangles, self.owners, self.materials, self.textures, self.count = [], [], [], [], [], 0
        for mesh in meshes:
            mesh = refined(mesh) if mesh.name in ROUND else mesh
            self.add(mesh, mesh.points, mesh.lit)
            if mesh.line.max() > 0:
                far = np.linalg.norm(mesh.points - camera.eye, axis=1) * camera.spread()
                grown = mesh.points + mesh.smooth * (mesh.line * far * ink * 2)[:, None]
                self.add(mesh, grown, np.broadcast_to(mesh.ink, mesh.lit.shape), hull=True)
        self.corners, self.materials = np.ascontiguousarray(np.vstack(self.corners), 'f4'), np.array(
            self.materials, 'f4'
        )
        self.triangles, self.owners = np.ascontiguousarray(np.vstack(self.triangles), 'i4'), np.concatenate(
            self.owners
        ).astype('i4')

    def add(self, mesh, points, lit, hull=False):
        self.corners.append(
            np.hstack([points, mesh.normals, lit, mesh.shade, mesh.uv, mesh.bias[:, None], mesh.gloss[:, None]])
        )
        self.triangles.append(mesh.triangles + self.count)
        self.count += len(points)
        self.owners.append(np.full(len(mesh.triangles), len(self.materials)))
        texture = -1
        if mesh.texture is not None and not hull:
            texture = len(self.textures)
            self.textures.append(np.ascontiguousarray(mesh.texture, 'f4'))
        m = mesh.material
        casts = None if hull else m.casts
        self.materials.append(
            [
                m.unlit or hull,
                hull,
                m.pull,
                texture,
                m.alpha,
                RECEIVES[m.receives],
                CASTS[casts],
                m.soft,
                not m.rim,
                m.hair,
                mesh.name == 'skin',
            ]
        )
