"""Skin: trunk, arms, hands with five fingers, legs. A costume asks for what it leaves bare."""
import numpy as np

from ground.colours import cloth_tones, hexcode, rgb
from ground.curves import curve
from ground.meshes import grid, Mesh, tube
from ground.vectors import mix, unit
from people.skeleton import bone_shares, FINGERS


def sheet(
    form,
    t,
    a,
    grow=0.0,
    colour='#ffffff',
    line=1.0,
    bias=0.0,
    shade=None,
    ink=None,
    name='cloth',
    soft=0.018,
    tone=None,
    zigzag=None,
    **k,
):
    """A piece of a form's surface: rows t, columns a in degrees (a number: that many all round), lifted by `grow`."""
    loop = np.isscalar(a)
    a = np.arange(a) / a * 360.0 - 180 if loop else np.array(a, float)
    t = np.array(t, float)
    t = t[:, None] if t.ndim == 1 else t
    t, a, grow, bias = np.broadcast_arrays(t, a if a.ndim == 2 else a[None], grow, bias)
    lit, own_shade, own_ink = cloth_tones(colour)
    shade = own_shade if shade is None else cloth_tones(shade)[0]
    sides = ((1.02 - 0.08 * np.sin(np.radians(a)) ** 2) * (1 if tone is None else tone)).reshape(
        -1, 1
    )  # they are a little darker
    P = form(t, a, grow)
    ink = ink or hexcode(own_ink)
    m = Mesh(name, P, grid(P, loop, zigzag), lit * sides, shade * sides, line=line, ink=ink, bias=bias, soft=soft, **k)
    out = (form(t, a, grow + 0.5) - P).reshape(-1, 3)
    if (m.smooth * out).sum() < 0:
        m.triangles = m.triangles[:, ::-1].copy()
        m.smooth, m.normals = -m.smooth, -m.normals
    m.shares = form.shares(t)
    return m


def pin(meshes, form, t):
    """Lets rigid things go with the form at t."""
    for m in meshes:
        m.shares = {n: np.full(len(m.points), w[0]) for n, w in form.shares(np.array([t], float)).items()}
    return meshes


def skin(form, t, a, look, grow=0.0, **k):
    m = sheet(form, t, a, grow, look['skin'], ink='#a0505a', name='skin', soft=0.02, **k)
    m.shade = m.lit * np.array([0.955, 0.775, 0.765])
    return m


def neck(body, look, low=-18):
    """Neck and shoulders down to `low`, with the collar bones as two soft strokes."""
    y = np.array([3.5, 0, -2.5, -4, -5.3, -6.4, -7.4, -8.4, -9.6, -11, -12.5, *np.linspace(-14.5, low, 3)])
    out = [skin(body.trunk, y, 26, look)]
    if low < -10:
        for s in (-1, 1):
            out.append(
                stroke(
                    body.trunk, [(-10.2, 10 * s), (-9.9, 24 * s), (-9.3, 42 * s), (-8.9, 56 * s)], 0.24, '#dd9c94', 0.06
                )
            )
    return out


def stroke(form, pts, width, colour, grow=0.1, n=9, taper=True, line=0.0, **k):
    """A drawn line on a surface: seam, fold, lace. Points are (t, angle) or (t, angle, grow)."""
    q = curve(pts, n)
    grow = q[:, 2] if q.shape[1] > 2 else grow
    P = form(q[:, 0], q[:, 1], grow)
    N = unit(form(q[:, 0], q[:, 1], grow + 0.5) - P)
    w = (
        np.cross(unit(np.gradient(P, axis=0)), N)
        * (width / 2 * (np.sin(np.pi * np.linspace(0.06, 0.94, n)) if taper else 1) * np.ones(n))[:, None]
    )
    Q = np.stack([P - w, P + w])
    c = cloth_tones(colour)
    m = Mesh(
        'line',
        Q,
        grid(Q),
        c[0],
        c[0] * 0.94 if taper else c[1],
        normals=np.stack([N, N]),
        line=line,
        **{**dict(receives='all', casts=None, pull=0.12), **k},
    )
    m.shares = {b: np.r_[w_, w_] for b, w_ in form.shares(q[:, 0]).items()}
    return m


# The palm, ring after ring: along the hand (0: the wrist), half its width, half its thickness, share of the hand's bone.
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


def hand(body, S, colour, ink='#a0505a', shade=None):
    """Wrist and palm in one, four fingers and a thumb; each finger has three bones."""
    colour = rgb(colour)
    shade = colour * np.array([0.955, 0.775, 0.765]) if shade is None else rgb(shade)

    def part(path, wide, thick, side, corners, weights):
        P, tri = tube(path, wide, thick, side, corners)
        m = Mesh('hand', body.hand[S](P), tri, colour, shade, line=0.8, ink=ink, casts='all', soft=0.02)
        ends = np.r_[0, np.arange(len(path)), len(path) - 1]  # a tube closes with a point at either end
        m.shares = {bone: np.repeat(w[ends], corners) for bone, w in weights.items()}
        return m

    along, wide, thick, share = PALM.T
    out = [
        part(
            np.stack([0 * along, along, 0.1 + 0 * along], 1),
            wide,
            thick,
            (1, 0, 0),
            10,
            {'fore' + S: 1 - share, 'hand' + S: share},
        )
    ]
    for i, joints in enumerate(map(np.array, FINGERS)):
        at, wide, back = (FINGER if i < 4 else THUMB).T
        path = (
            curve(joints, t=np.maximum(at, 0) / 3)
            + np.minimum(at, 0)[:, None] * (joints[1] - joints[0])
            - back[:, None] * [0, 0, 1]
        )
        bones = ['hand' + S] + [f'finger{i}{j}{S}' for j in range(3)]
        weights = bone_shares(at, [(0, 0), (0.02, 0.12), (1, 0.16), (2, 0.16)])
        size = 0.88 if i == 3 else 1
        out.append(
            part(
                path,
                wide * size,
                wide * size * 0.94,
                (1, 0, 0) if i < 4 else (0.7, -0.5, 0),
                7,
                dict(zip(bones, weights.T)),
            )
        )
    return out + [between_knuckles(body, S, colour, shade, i) for i in range(3)]


def between_knuckles(body, side, colour, shade, i):
    """The line on the back of a hand between finger i and the next one."""
    y = np.linspace(5.9, 3.9, 4)
    x = (FINGERS[i][0][0] + FINGERS[i + 1][0][0]) / 2 * np.linspace(1, 0.8, 4)
    wide, thick = (np.interp(y, PALM[:, 0], size) for size in PALM.T[1:3])
    z = 0.1 - thick * np.sqrt(1 - (x / wide) ** 2) - 0.06
    half = np.array([0.11, 0.13, 0.08, 0.01])
    P = body.hand[side](np.stack([np.stack([x + side * half, y, z], 1) for side in (-1, 1)]))
    m = Mesh(
        'line',
        P,
        grid(P),
        mix(colour, shade, 0.65),
        shade * 0.93,
        normals=np.broadcast_to(-body.palm[side], P.shape),
        receives='all',
        casts=None,
        pull=0.15,
    )
    m.shares = {'hand' + side: np.ones(len(m.points))}
    return m


def arms(body, look, start=-0.16, to=2.03):
    t = np.unique(
        np.r_[
            np.clip(
                [-0.16, -0.13, -0.07, 0, 0.12, 0.3, 0.5, 0.7, 0.86, 0.94, 1, 1.06, 1.14, 1.3, 1.5, 1.75, 2.03],
                start,
                to,
            )
        ]
    )
    return [m for S in 'LR' for m in [skin(body.arm[S], t, 12, look)] + hand(body, S, look['skin'])]


def legs(body, look, start=0.0, to=2.05):
    t = np.unique(np.clip([0, 0.2, 0.45, 0.7, 0.86, 0.94, 1, 1.06, 1.14, 1.3, 1.5, 1.75, 2.05], start, to))
    return [skin(body.leg[S], t, 14, look) for S in 'LR']
