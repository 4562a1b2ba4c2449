"""Meshes on the bones of a body, as the engine draws and moves them.

Beside glTF's own attributes a corner has
  COLOR_0  lit colour, as shown        _SHADE  colour in the shade; alpha: gloss
  _STYLE   line width / how near it is drawn (0..8 cm) / lighter or darker (-1..1) / 1: always lit
Extras: a second list of triangles, `far`, half as long; `hair` and `drawn` (on the skin) of materials; `swing` of the
bones that follow late; `loop` of an animation: what repeats until it is asked to end; `hides` of a face's shapes: what
a closed lid takes the place of.
"""
import ctypes
import io

import numpy as np

from drawing.compiled import address
from drawing.pictures import as_image
from drawing.visible import visible
from export.gltf import Document

NAMES = dict(head='Head', neck='Neck')  # as the game looks for them
SWING = dict(hair=(60, 6), skirt=(110, 9))  # how strongly they come back, how soon they rest
LIMBS = ('arm', 'fore', 'hand', 'finger', 'leg', 'shin', 'foot')
METRE = 100  # centimetres


class Model(Document):
    def __init__(self, body, bones):
        super().__init__()
        self.body, self.bones, self.meshes, self.materials, self.pictures = body, bones, [], [], []
        limb = np.array([bone.startswith(LIMBS) for bone in bones])
        self.side = np.array([' LR'.index(bone[-1]) if moves else 0 for bone, moves in zip(bones, limb)])

    def mesh(self, name, parts, shapes=(), pattern=True, **extras):
        """parts: pairs of a material and its meshes, over common corners. shapes: the same meshes, moved."""
        meshes = [mesh for _, group in parts for mesh in group]
        bones, weights = self.carried(meshes)
        attributes = self.attributes(meshes, bones, weights, pattern)
        points, uv = joined(meshes, 'points'), joined(meshes, 'uv')
        targets = [
            dict(
                POSITION=self.change((joined(shape, 'points') - points) / METRE, 'VEC3'),
                TEXCOORD_0=self.change(joined(shape, 'uv') - uv, 'VEC2'),
            )
            for shape in shapes
        ]
        targets = [
            {attribute: change for attribute, change in target.items() if change is not None} for target in targets
        ]
        primitives, first = [], 0
        for material, group in parts:
            triangles = np.concatenate([outwards(mesh) + start for mesh, start in zip(group, first + starts(group))])
            first += sum(len(mesh.points) for mesh in group)
            near, far = triangles, triangles
            if 'drawn' not in material:
                near, far = self.needed(meshes, triangles, bones, weights, 'hair' in material)
            near, far = (self.accessor(list.astype('u2').ravel(), 'SCALAR') for list in (near, far))
            more = dict(targets=targets) if targets else {}
            primitives.append(
                dict(
                    attributes=attributes,
                    indices=near,
                    material=self.material(**material),
                    extras=dict(far=far),
                    **more,
                )
            )
        self.meshes.append(dict(name=name, primitives=primitives, **(dict(extras=extras) if extras else {})))

    def carried(self, meshes):
        """For each corner its four strongest bones, the strongest first, and their weights in bytes."""
        bones, weights = [], []
        for mesh in meshes:
            numbers, shares = np.array([self.bones.index(bone) for bone in mesh.shares]), np.stack(
                list(mesh.shares.values()), 1
            )
            strongest = np.argsort(-shares, 1)[:, :4]
            shares = np.take_along_axis(shares, strongest, 1)
            shares[shares < 0.03] = 0
            room = ((0, 0), (0, 4 - strongest.shape[1]))
            weights.append(np.pad(shares / shares.sum(1, keepdims=True), room))
            bones.append(np.pad(np.where(shares > 0, numbers[strongest], 0), room))
        weights = np.round(np.concatenate(weights) * 255)
        weights[:, 0] += 255 - weights.sum(1)
        return np.concatenate(bones).astype('u1'), weights.astype('u1')

    def attributes(self, meshes, bones, weights, pattern):
        of_material = lambda field: np.concatenate(
            [np.full(len(m.points), getattr(m.material, field), float) for m in meshes]
        )
        points, lit, shade, gloss, line, bias = (
            joined(meshes, field) for field in ('points', 'lit', 'shade', 'gloss', 'line', 'bias')
        )
        style = [line, of_material('pull') / 8, bias * 0.5 + 0.5, of_material('unlit')]
        attributes = dict(
            POSITION=self.floats(points / METRE, 'VEC3', limits=True),
            NORMAL=self.floats(joined(meshes, 'normals'), 'VEC3'),
            COLOR_0=self.shares(np.column_stack([lit, of_material('alpha')])),
            _SHADE=self.shares(np.column_stack([shade, gloss])),
            _STYLE=self.shares(np.column_stack(style)),
            JOINTS_0=self.accessor(bones, 'VEC4'),
            WEIGHTS_0=self.accessor(weights, 'VEC4', normalized=True),
        )
        return {**attributes, **(dict(TEXCOORD_0=self.floats(joined(meshes, 'uv'), 'VEC2')) if pattern else {})}

    def needed(self, meshes, triangles, bones, weights, hair):
        """The triangles that can be seen, and those that are enough from far away."""
        points, lit = joined(meshes, 'points'), joined(meshes, 'lit')
        side = self.side[bones[triangles[:, 0], 0]]
        triangles = np.vstack(
            [visible(points, triangles[side == part]) for part in np.unique(side)]
        )  # what can move away hides nothing
        if hair:
            return triangles, simplified(points, triangles, 0.35, 0.002)
        # Patterns, joints and what lies on the cloth stay as they are.
        small = np.concatenate([np.full(len(mesh.points), len(mesh.triangles) < 120) for mesh in meshes])
        joint = (self.side[bones[:, 0]] > 0) & (weights[:, 0] < 0.97 * 255)
        patterned = np.ptp(lit[triangles], axis=1).max(1) > 0.1
        stays = small[triangles[:, 0]] | joint[triangles].any(1) | patterned
        # Cloth lies on cloth within millimetres.
        return triangles, np.vstack([simplified(points, triangles[~stays], 0.35, 0.0007), triangles[stays]])

    def material(self, texture=None, **extras):
        material = dict(doubleSided=True, extras=extras) if 'drawn' in extras else dict(extras=extras)
        if texture is not None:
            png = io.BytesIO()
            as_image(texture[..., :3]).save(png, 'PNG', optimize=True)
            material['pbrMetallicRoughness'] = dict(baseColorTexture=dict(index=len(self.pictures)))
            self.pictures.append(dict(bufferView=self.view(png.getvalue()), mimeType='image/png'))
        self.materials.append(material)
        return len(self.materials) - 1

    def animation(self, name, times, turns, places, **extras):
        """turns: a quaternion for each moment and bone; places of the hips. What stands still has one moment."""
        samplers, channels, clocks = [], [], {}

        def track(bone, path, values, kept):
            moments = tuple(kept)
            if moments not in clocks:
                clocks[moments] = self.floats(times[kept], 'SCALAR', limits=True)
            samplers.append(dict(input=clocks[moments], output=values))
            channels.append(dict(sampler=len(samplers) - 1, target=dict(node=bone, path=path)))

        for bone, course in enumerate(turns.swapaxes(0, 1)):
            if np.abs(course - [0, 0, 0, 1]).max() > 1e-3:
                kept = turning_points(times, course, 0.0015)
                values = np.round(course[kept] * 32767).astype('i2')
                track(bone, 'rotation', self.accessor(values, 'VEC4', normalized=True), kept)
        kept = turning_points(times, places, 0.0004)
        track(self.bones.index('hips'), 'translation', self.floats(places[kept], 'VEC3'), kept)
        return dict(name=name, samplers=samplers, channels=channels, extras=extras)

    def node(self, bone):
        parent = self.body.parent[bone]
        place = self.body.joints[bone] - (self.body.joints[parent] if parent else 0)
        node = dict(name=NAMES.get(bone, bone), translation=np.round(place / METRE, 5).tolist())
        if children := [i for i, child in enumerate(self.bones) if self.body.parent[child] == bone]:
            node['children'] = children
        if (kind := bone.rstrip('0123456789')) in SWING:
            node['extras'] = dict(swing=SWING[kind])
        return node

    def save(self, path, animations=()):
        count = len(self.bones)
        nodes = [self.node(bone) for bone in self.bones]
        nodes += [dict(name=mesh['name'], mesh=i, skin=0) for i, mesh in enumerate(self.meshes)]
        to_bones = np.tile(np.eye(4), (count, 1, 1))
        to_bones[:, 3, :3] = [-self.body.joints[bone] / METRE for bone in self.bones]
        skin = dict(joints=list(range(count)), inverseBindMatrices=self.floats(to_bones, 'MAT4'))
        more = dict(animations=animations) if animations else {}
        if self.pictures:
            textures = [dict(source=i, sampler=0) for i in range(len(self.pictures))]
            more |= dict(
                textures=textures, images=self.pictures, samplers=[dict(wrapS=33071, wrapT=33071)]
            )  # they end at their edges
        scene = dict(nodes=[0, *range(count, len(nodes))])
        super().save(
            path,
            scene=0,
            scenes=[scene],
            nodes=nodes,
            skins=[skin],
            meshes=self.meshes,
            materials=self.materials,
            **more,
        )


def joined(meshes, field):
    return np.concatenate([getattr(mesh, field) for mesh in meshes])


def starts(meshes):
    """The number of each mesh's first corner, when they are joined."""
    return np.cumsum([0] + [len(mesh.points) for mesh in meshes])[:-1]


def outwards(mesh):
    """Its triangles, turned to the side that its normals look to: the engine draws no backs."""
    a, b, c = (mesh.points[mesh.triangles[:, i]] for i in range(3))
    turned = (np.cross(b - a, c - a) * mesh.normals[mesh.triangles[:, 0]]).sum() > 0
    return mesh.triangles if turned else mesh.triangles[:, ::-1]


def simplified(points, triangles, share, error):
    """The same surface with a share of its triangles, over the same corners; its border stays."""
    library, size = ctypes.CDLL('libmeshoptimizer.so.2d'), ctypes.c_size_t  # Debian's libmeshoptimizer2d
    library.meshopt_simplify.restype = size
    points, corners = np.ascontiguousarray(points, 'f4'), np.ascontiguousarray(triangles, 'u4').ravel()
    out, border_stays = np.zeros_like(corners), 1
    count = library.meshopt_simplify(
        *(
            address(out),
            address(corners),
            size(len(corners)),
            address(points),
            size(len(points)),
            size(points.strides[0]),
        ),
        *(size(int(len(corners) * share)), ctypes.c_float(error), border_stays, None),
    )
    return out[:count].reshape(-1, 3)


def turning_points(times, values, error):
    """The moments that are needed so that straight lines between them come as near as this."""
    if np.abs(values - values[0]).max() <= error:
        return [0]
    kept, open_ = [0, len(times) - 1], [(0, len(times) - 1)]
    while open_:
        first, last = open_.pop()
        between = slice(first + 1, last)
        if last - first < 2:
            continue
        share = ((times[between] - times[first]) / (times[last] - times[first]))[:, None]
        off = np.abs(values[first] * (1 - share) + values[last] * share - values[between]).max(1)
        if off.max() > error:
            worst = first + 1 + int(off.argmax())
            kept.append(worst)
            open_ += [(first, worst), (worst, last)]
    return sorted(kept)
