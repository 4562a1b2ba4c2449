"""Artists as the engine draws them, in glTF 2.0. models.py makes them all.

An artist is two files over the same bones: the head with all animations, and a dress with the body in it. Beside glTF's own
attributes a corner has
  COLOR_0  lit colour, as shown        _SHADE  colour in the shade; alpha: gloss
  _STYLE   line width / how near it is drawn (0..8 cm) / lighter or darker (-1..1) / 1: always lit
Extras: a second list of triangles, `far`, half as long; `hair` and `drawn` (on the skin) of materials; `swing` of the bones
that follow late; `loop` of an animation: what repeats until it is asked to end; `hides` of a face's shapes: what a closed lid
takes the place of.
"""
import ctypes
import io
import json
import struct

import numpy as np
from PIL import Image

from cast.artists import look_of, sized, whole_head
from cast.person import body_of
from clothes import costumes
from drawing.compiled import compiled
from export import moves
from people import skeleton
from people.head import face, shape_face

EYES = ('shut', 'smile', 'wide', 'angry', 'soft', 'bright', 'half', 'sad')
MOUTHS = ('curve', 'smile', 'a', 'i', 'u', 'e', 'o', 'angry', 'sad', 'pout', 'grin')
FACE = {
    **{'lid_' + k: dict(eye_=k, **(dict(size=0.88) if k == 'wide' else {})) for k in EYES},
    **{'wink_left': dict(eye_=('smile', 'open')), 'wink_right': dict(eye_=('open', 'smile'))},
    **{'brow_' + k: dict(brow_=k) for k in ('up', 'angry', 'sad')},
    **{'mouth_' + k: dict(mouth_=k) for k in MOUTHS},
    # As the player sees it: right is her left.
    **{
        'look_' + k: dict(gaze=g)
        for k, g in dict(
            u=(0, 0.5),
            d=(0, -0.5),
            r=(0.95, 0),
            l=(-0.95, 0),
            ru=(0.75, 0.4),
            lu=(-0.75, 0.4),
            rd=(0.75, -0.42),
            ld=(-0.75, -0.42),
        ).items()
    },
}
LIDS = [i for i, k in enumerate(FACE) if k.startswith(('lid_', 'wink_'))]
NAMES = dict(head='Head', neck='Neck')  # as the game looks for them
SWING = dict(hair=(60, 6), skirt=(110, 9))  # how strongly they come back, how soon they rest
FLOAT, BYTE, SHORT, SIGNED, WHOLE = 5126, 5121, 5123, 5122, 5125
address = lambda a: a.ctypes.data_as(ctypes.c_void_p)
bytes_of = lambda a: (np.clip(a, 0, 1) * 255 + 0.5).astype('u1')


class Glb:
    def __init__(self):
        self.data, self.views, self.accessors = b'', [], []

    def view(self, b):
        self.views.append(dict(buffer=0, byteOffset=len(self.data), byteLength=len(b)))
        self.data += b + bytes(-len(b) % 4)
        return len(self.views) - 1

    def add(self, a, kind, **more):
        """An accessor over an array; kind is its type in glTF."""
        a = np.ascontiguousarray(a)
        n = {'f4': FLOAT, 'u1': BYTE, 'u2': SHORT, 'i2': SIGNED, 'u4': WHOLE}[a.dtype.str[1:]]
        self.accessors.append(dict(bufferView=self.view(a.tobytes()), componentType=n, count=len(a), type=kind, **more))
        return len(self.accessors) - 1

    def moves(self, d, kind):
        """What a shape moves: only the corners that move are in the file."""
        i = np.nonzero(np.abs(d).max(1) > 1e-5)[0]
        if not len(i):
            return None
        part = dict(
            indices=dict(bufferView=self.view(i.astype('u2').tobytes()), componentType=SHORT),
            values=dict(bufferView=self.view(d[i].astype('f4').tobytes())),
        )
        self.accessors.append(
            dict(
                componentType=FLOAT,
                count=len(d),
                type=kind,
                min=d.min(0).tolist(),
                max=d.max(0).tolist(),
                sparse=dict(count=len(i), **part),
            )
        )
        return len(self.accessors) - 1

    def save(self, path, **doc):
        doc = dict(
            asset=dict(version='2.0'),
            buffers=[dict(byteLength=len(self.data))],
            bufferViews=self.views,
            accessors=self.accessors,
            **doc,
        )
        j = json.dumps(doc, separators=(',', ':')).encode()
        j += b' ' * (-len(j) % 4)
        with open(path, 'wb') as f:
            f.write(struct.pack('<III', 0x46546C67, 2, 28 + len(j) + len(self.data)))
            f.write(
                struct.pack('<II', len(j), 0x4E4F534A) + j + struct.pack('<II', len(self.data), 0x004E4942) + self.data
            )


def outwards(m):
    """Its triangles, turned to the side that its normals look to: the engine draws no backs."""
    a, b, c = (m.points[m.triangles[:, i]] for i in range(3))
    return m.triangles if (np.cross(b - a, c - a) * m.normals[m.triangles[:, 0]]).sum() > 0 else m.triangles[:, ::-1]


def seen(pos, tri):
    """Without the triangles that nobody sees from any side: the head below the hair, the body below the dress."""
    if not len(tri):
        return tri
    box = pos[tri.ravel()]
    p, t = np.ascontiguousarray(pos - (box.min(0) + box.max(0)) / 2, 'f4'), np.ascontiguousarray(tri, 'i4')
    out = np.zeros(len(t), 'u1')
    compiled('figures').seen(
        len(t), address(p), address(t), 60, 1200, ctypes.c_float(np.ptp(box, axis=0).max() * 1.1), address(out)
    )
    return tri[out > 0]


def fewer(pos, tri, part, error):
    """The same surface with a part of its triangles, over the same corners; its border stays."""
    lib = ctypes.CDLL('libmeshoptimizer.so.2d')  # Debian's libmeshoptimizer2d
    lib.meshopt_simplify.restype = ctypes.c_size_t
    p, t = np.ascontiguousarray(pos, 'f4'), np.ascontiguousarray(tri, 'u4').ravel()
    out, size = np.zeros_like(t), ctypes.c_size_t
    n = lib.meshopt_simplify(
        address(out),
        address(t),
        size(len(t)),
        address(p),
        size(len(p)),
        size(12),
        size(int(len(t) * part)),
        ctypes.c_float(error),
        1,
        None,
    )
    return out[:n].reshape(-1, 3)


def shares(parts, bones):
    """For each corner its four strongest bones, the strongest first, and their weights."""
    J, W = [], []
    for m in parts:
        w = np.stack(list(m.shares.values()), 1)
        k = np.argsort(-w, 1)[:, :4]
        v = np.take_along_axis(w, k, 1)
        v = np.where(v < 0.03, 0, v)
        pad = ((0, 0), (0, 4 - k.shape[1]))
        W.append(np.pad(v / v.sum(1, keepdims=True), pad))
        J.append(np.pad(np.where(v > 0, np.array([bones.index(b) for b in m.shares])[k], 0), pad))
    return np.concatenate(J).astype('u1'), np.concatenate(W).astype('f4')


def turn(M):
    """A rotation as glTF's quaternion."""
    w = np.sqrt(max(0, 1 + np.trace(M))) / 2
    if w > 1e-3:
        return [(M[2, 1] - M[1, 2]) / (4 * w), (M[0, 2] - M[2, 0]) / (4 * w), (M[1, 0] - M[0, 1]) / (4 * w), w]
    v = np.linalg.eigh((M + M.T) / 2)[1][:, -1]  # half a turn
    return [*v, 0.0]


class File(Glb):
    """One glTF document over the bones of a build."""

    def __init__(self, body, bones):
        super().__init__()
        self.B, self.bones, self.meshes, self.materials, self.pictures = body, bones, [], [], []

    def mesh(self, name, parts, targets=None, pattern=True, extras=None):
        """parts: (material, meshes). The corners are common to all of them; targets gives their moved places and patterns."""
        M = sum((ms for _, ms in parts), [])
        off = np.cumsum([0] + [len(m.points) for m in M])
        cat = lambda f: np.concatenate([f(m) for m in M])
        of_material = lambda field: cat(lambda m: np.full(len(m.points), getattr(m.material, field), float))
        pos, lit = cat(lambda m: m.points), cat(lambda m: m.lit)
        J, W = shares(M, self.bones)
        W = np.round(W * 255)
        W[:, 0] += 255 - W.sum(1)
        attributes = dict(
            POSITION=self.add(
                (pos / 100).astype('f4'), 'VEC3', min=(pos.min(0) / 100).tolist(), max=(pos.max(0) / 100).tolist()
            ),
            NORMAL=self.add(cat(lambda m: m.normals).astype('f4'), 'VEC3'),
            COLOR_0=self.add(bytes_of(np.column_stack([lit, of_material('alpha')])), 'VEC4', normalized=True),
            _SHADE=self.add(
                bytes_of(np.column_stack([cat(lambda m: m.shade), cat(lambda m: m.gloss)])), 'VEC4', normalized=True
            ),
            _STYLE=self.add(
                bytes_of(
                    np.column_stack(
                        [
                            cat(lambda m: m.line),
                            of_material('pull') / 8,
                            cat(lambda m: m.bias) * 0.5 + 0.5,
                            of_material('unlit'),
                        ]
                    )
                ),
                'VEC4',
                normalized=True,
            ),
            JOINTS_0=self.add(J, 'VEC4'),
            WEIGHTS_0=self.add(W.astype('u1'), 'VEC4', normalized=True),
        )
        if pattern:
            attributes['TEXCOORD_0'] = self.add(cat(lambda m: m.uv).astype('f4'), 'VEC2')
        limbs = np.array([b.startswith(('arm', 'fore', 'hand', 'finger', 'leg', 'shin', 'foot')) for b in self.bones])
        sides = np.array([' LR'.index(b[-1]) if l else 0 for b, l in zip(self.bones, limbs)])
        joint = limbs[J[:, 0]] & (W[:, 0] < 0.97 * 255)
        prims, i = [], 0
        for material, ms in parts:
            tri = np.concatenate([outwards(m) + o for m, o in zip(ms, off[i:])])
            i += len(ms)
            far = tri
            if 'drawn' not in material:
                # What can move away hides nothing: each arm and leg is looked at alone.
                side = (
                    np.repeat([1 if 'hair' in material else 0] * len(ms), [len(m.triangles) for m in ms])
                    + sides[J[tri[:, 0], 0]]
                )
                tri = np.vstack([seen(pos, tri[side == i]) for i in np.unique(side)])
                # Patterns, joints and what lies on the cloth stay as they are.
                small = np.repeat([len(m.triangles) < 120 for m in M], [len(m.points) for m in M])[tri[:, 0]]
                keep = ('hair' not in material) & (small | joint[tri].any(1) | (np.ptp(lit[tri], axis=1).max(1) > 0.1))
                # Cloth lies on cloth within millimetres.
                far = np.vstack([fewer(pos, tri[~keep], 0.35, 0.002 if 'hair' in material else 0.0007), tri[keep]])
            index = lambda t: self.add(t.astype('u2').ravel(), 'SCALAR')
            prims.append(
                dict(
                    attributes=attributes,
                    indices=index(tri),
                    material=self.material(**material),
                    extras=dict(far=index(far)),
                )
            )
        if targets:
            all = []
            for P, uv in targets:
                t = dict(
                    POSITION=self.moves((P - pos) / 100, 'VEC3'),
                    TEXCOORD_0=self.moves(uv - cat(lambda m: m.uv), 'VEC2'),
                )
                all.append({k: v for k, v in t.items() if v is not None})
            for p in prims:
                p['targets'] = all
        self.meshes.append(dict(name=name, primitives=prims, **(dict(extras=extras) if extras else {})))

    def material(self, texture=None, **extras):
        m = dict(doubleSided=True, extras=extras) if 'drawn' in extras else dict(extras=extras)
        if texture is not None:
            png = io.BytesIO()
            Image.fromarray(bytes_of(texture)).convert('RGB').save(png, 'PNG', optimize=True)
            m['pbrMetallicRoughness'] = dict(baseColorTexture=dict(index=len(self.pictures)))
            self.pictures.append(dict(bufferView=self.view(png.getvalue()), mimeType='image/png'))
        self.materials.append(m)
        return len(self.materials) - 1

    def animation(self, name, times, turns, places, extras):
        """turns: a quaternion for each moment and bone; places of the hips. What stands still has one moment."""
        samplers, channels, clocks = [], [], {}

        def track(node, path, values, error):
            keep = fewest(times, values, error)
            if tuple(keep) not in clocks:
                t = np.array(times)[keep]
                clocks[tuple(keep)] = self.add(t.astype('f4'), 'SCALAR', min=[float(t[0])], max=[float(t[-1])])
            v = values[keep]
            out = (
                self.add(np.round(v * 32767).astype('i2'), 'VEC4', normalized=True)
                if path == 'rotation'
                else self.add(v.astype('f4'), 'VEC3')
            )
            samplers.append(dict(input=clocks[tuple(keep)], output=out))
            channels.append(dict(sampler=len(samplers) - 1, target=dict(node=node, path=path)))

        for i in range(len(self.bones)):
            q = turns[:, i]
            if np.abs(q - [0, 0, 0, 1]).max() > 1e-3:
                track(i, 'rotation', q, 0.0015)
        track(self.bones.index('hips'), 'translation', places, 0.0004)
        return dict(name=name, samplers=samplers, channels=channels, extras=extras)

    def write(self, path, animations=()):
        body, bones = self.B, self.bones
        nodes = []
        for b in bones:
            p = body.parent[b]
            kids = [bones.index(c) for c in bones if body.parent[c] == b]
            n = dict(
                name=NAMES.get(b, b),
                translation=np.round((body.joints[b] - (body.joints[p] if p else 0)) / 100, 5).tolist(),
            )
            kind = b.rstrip('0123456789')
            nodes.append(
                {
                    **n,
                    **(dict(children=kids) if kids else {}),
                    **(dict(extras=dict(swing=SWING[kind])) if kind in SWING else {}),
                }
            )
        nodes += [dict(name=m['name'], mesh=i, skin=0) for i, m in enumerate(self.meshes)]
        back = np.zeros((len(bones), 4, 4), 'f4') + np.eye(4, dtype='f4')
        back[:, 3, :3] = [-body.joints[b] / 100 for b in bones]
        more = (
            dict(
                textures=[dict(source=i, sampler=0) for i in range(len(self.pictures))],
                images=self.pictures,
                samplers=[dict(wrapS=33071, wrapT=33071)],
            )
            if self.pictures
            else {}
        )
        if animations:
            more['animations'] = animations
        self.save(
            path,
            scene=0,
            scenes=[dict(nodes=[0, *range(len(bones), len(nodes))])],
            nodes=nodes,
            skins=[dict(joints=list(range(len(bones))), inverseBindMatrices=self.add(back, 'MAT4'))],
            meshes=self.meshes,
            materials=self.materials,
            **more,
        )


def fewest(times, v, error):
    """The moments that are needed so that straight lines between them come as near as this."""
    t, keep = np.array(times), [0, len(times) - 1]
    if np.abs(v - v[0]).max() <= error:
        return [0]
    open_ = [(0, len(t) - 1)]
    while open_:
        a, b = open_.pop()
        if b - a < 2:
            continue
        k = ((t[a + 1 : b] - t[a]) / (t[b] - t[a]))[:, None]
        d = np.abs(v[a] * (1 - k) + v[b] * k - v[a + 1 : b]).max(1)
        if d.max() > error:
            m = a + 1 + int(d.argmax())
            keep.append(m)
            open_ += [(a, m), (m, b)]
    return sorted(keep)


def head_file(who, path):
    """Hair, head and face over all bones, with everything that the artist can do."""
    l, body = look_of(who), body_of(who)
    shape_face(l)
    pieces = lambda **k: sorted(
        (m for m in skeleton.hung(sized(l, face(l, **k))) if m.material.unlit), key=lambda m: m.name != 'eye'
    )
    F = pieces()
    names = {m.name for m in F}
    M = [m for m in skeleton.hung(whole_head(l, 'neutral')) if m.name not in names or not m.material.unlit]
    locks = [m for m in M if m.material.hair or m.name == 'cap']
    used = {b for m in M for b in m.shares}
    bones = [b for b in body.parent if not b.startswith('hair') or b in used]
    g = File(body, bones)
    g.mesh('Hair', [(dict(hair=True), locks)])
    g.mesh('Skull', [(dict(), [m for m in M if m not in locks])], pattern=False)
    eyes = [m for m in F if m.name == 'eye']
    moved = [
        (np.concatenate([m.points for m in P]), np.concatenate([m.uv for m in P]))
        for P in (pieces(**k) for k in FACE.values())
    ]
    hides = [[list(FACE).index('lid_shut'), [i for i in LIDS if list(FACE)[i] != 'lid_shut']]]
    g.mesh(
        'Face_mesh',
        [(dict(drawn=True, texture=l['iris']), eyes), (dict(drawn=True), F[len(eyes) :])],
        moved,
        extras=dict(targetNames=list(FACE), hides=hides),
    )
    animations = [
        g.animation(name, *moves.record(body, who, name, bones, lambda R, P: bone_turns(body, bones, R, P)))
        for name in moves.MOVES
    ]
    g.write(path, animations)


def bone_turns(body, bones, R, P):
    return [turn((R[body.parent[b]].T if body.parent[b] else np.eye(3)) @ R[b]) for b in bones], P['hips'] / 100


def dress_file(who, wears, path, colours=None):
    """The body in its clothes."""
    l, body = look_of(who), body_of(who)
    shape_face(l)
    M = skeleton.hung(costumes.COSTUMES[wears](body, costumes.palette(l, colours or l['colours'])))
    used = {b for m in M for b in m.shares}
    for b in list(used):
        while b := body.parent[b]:
            used.add(b)
    g = File(body, [b for b in body.parent if b in used])
    g.mesh('Dress', [(dict(), M)], pattern=False)
    g.write(path)
