"""The head: one smooth surface from profile curves; eyes, brows and mouth are thin shapes lying on it, with a shape for each expression."""
import numpy as np

from ground.colours import rgb
from ground.curves import curve, profile
from ground.meshes import grid, Mesh
from ground.vectors import mix, smoothstep, unit

HEIGHTS = [0.3, 0.52, 1.1, 1.9, 3.1, 4.65, 6.2, 8, 10, 13, 16, 19, 21.5, 23.2, 24]
PLAIN = dict(
    jaw=0,
    chin=0,
    cheek=0,
    eyes='round',
    wide=1,
    tall=1,
    apart=0,
    high=0,
    lash=1,
    brow=1,
    brows='arched',
    nose=1,
    lips=1,
    blush=1,
    mouth=1,
    corner=0,
    smirk=0,
    cat=0,
    ears=1,
)
SHAPE = {}  # PLAIN with the changes of the artist who is being built


def shape_face(look):
    SHAPE.update(PLAIN)
    SHAPE.update(look.get('face', {}))


shape_face({})
half_width_of = profile(
    HEIGHTS, [0, 1.35, 2.55, 3.75, 5.2, 6.55, 7.35, 7.85, 8.15, 8.4, 8.4, 7.6, 5.7, 3.3, 0]
)  # half width
front_of = profile(HEIGHTS, [6.3, 7.1, 7.62, 7.7, 7.35, 7.6, 7.85, 7.9, 8.0, 8.6, 8.7, 7.6, 5.5, 2.9, -1])  # front
back_of = profile(
    HEIGHTS, [6.2, 4.6, 2.4, 0.0, -2.8, -5.4, -7.6, -9.1, -10.1, -10.7, -10.5, -9, -6.9, -4.6, -1]
)  # back
widest_of = profile(
    HEIGHTS, [6.2, 5.8, 4.9, 3.7, 2.3, 1.1, 0.4, 0, -0.4, -0.8, -0.9, -1, -1, -1, -1]
)  # where it is widest


def half_width(y):
    g = lambda m, s: np.exp(-(((y - m) / s) ** 2))
    return half_width_of(y) * (
        1 + SHAPE['jaw'] * g(3.4, 2.0) + SHAPE['chin'] * g(0.8, 1.1) + SHAPE['cheek'] * smoothstep(15, 9, y)
    )


def bumps(x, y):
    g = lambda a, b, sx, sy: np.exp(-(((x - a) / sx) ** 2) - ((y - b) / sy) ** 2)
    nose = np.exp(-((x / np.where(y > 5.9, 0.62 + 0.12 * np.clip(y - 5.9, 0, 5), 0.72)) ** 2)) * np.where(
        y > 5.9, np.exp(-(((y - 5.9) / 2.0) ** 2)), np.exp(-(((y - 5.9) / 0.5) ** 2))
    )
    ax = np.abs(x)
    return (
        1.05 * nose
        - 0.5 * np.exp(-(((ax - 4.2) / 2.6) ** 2) - ((y - 9.6) / 2.2) ** 2)
        + 0.22 * np.exp(-(((ax - 4.6) / 2) ** 2) - ((y - 5.6) / 1.6) ** 2)
        + 0.22 * g(0, 3.5, 1.6, 1.0)
        - 0.10 * g(0, 2.2, 1.6, 0.45)
    )


def face_depth(x, y):
    """Front surface of the face above the point (x, y)."""
    w, f, c = np.maximum(half_width(y), 0.05), front_of(y), widest_of(y)
    q = np.clip(np.abs(x) / w, 0, 0.995)
    return c + (f - c) * (1 - q**2.25) ** (1 / 2.05) + bumps(x, y)


def on_face(p, off=0.05):
    p = np.array(p, float)
    return np.dstack([p[..., 0], p[..., 1], face_depth(p[..., 0], p[..., 1]) + off]).reshape(p.shape[:-1] + (3,))


def ball(p):
    return unit((np.array(p) - [0, 11, -1]) / [74, 190, 88])  # normals of a plain egg keep the shadow's edge clean


def skull(skin):
    n, m = 32, 50
    u = np.linspace(0, 1, n)
    y = HEIGHTS[0] + (24 - HEIGHTS[0]) * (0.5 - 0.5 * np.cos(np.pi * u**0.95))
    y = np.sort(np.concatenate([y, [5.4, 5.9, 5.1]]))
    a = np.linspace(-1, 1, m, endpoint=False)
    a = np.pi * (a * 0.62 + 0.38 * a**3)  # closer in front
    P = np.zeros((len(y), m, 3))
    w, f, b, c = half_width(y)[:, None], front_of(y)[:, None], back_of(y)[:, None], widest_of(y)[:, None]
    s, k = np.sin(a)[None], np.cos(a)[None]
    e = lambda v, p: np.sign(v) * np.abs(v) ** p
    P[..., 0] = w * e(s, 2 / 2.25)
    P[..., 1] = y[:, None]
    P[..., 2] = np.where(
        k > 0,
        c + (f - c) * np.clip(1 - np.abs(e(s, 2 / 2.25)) ** 2.25, 0, 1) ** (1 / 2.05),
        c + (b - c) * np.abs(k) ** 0.95,
    ) + np.where(k > 0, bumps(P[..., 0], P[..., 1]) * smoothstep(0, 0.35, k), 0)
    m_ = Mesh('head', P, grid(P, True), rgb(skin), receives='hair', casts='all', soft=0.02, line=1.0, ink='#a0505a')
    p = m_.points
    N = unit(ball(p) + 0.18 * m_.normals)
    under = smoothstep(2.5, 0.2, p[:, 1]) * smoothstep(6.6, 4.5, p[:, 2])
    N[:, 1] -= under * 1.2
    m_.normals = unit(N)
    blush = np.exp(-(((np.abs(p[:, 0]) - 5.3) / 1.5) ** 2) - ((p[:, 1] - 6.3) / 0.85) ** 2) * (p[:, 2] > 0)
    m_.lit = mix(m_.lit, rgb('#ff9c98'), 0.5 * SHAPE['blush'] * blush[:, None])
    m_.shade = m_.lit * np.array([0.96, 0.78, 0.77])
    nose = np.exp(-((p[:, 0] / 0.9) ** 2) - ((p[:, 1] - 5.2) / 0.35) ** 2) * (p[:, 2] > 0)
    m_.lit = mix(m_.lit, rgb('#f7b5a6'), 0.35 * nose[:, None])
    return m_


# ---- eyes: lids from the inner (-1) to the outer corner (1), upper and lower ----
EYES = dict(
    round=([-0.30, 0.50, 0.93, 0.98, 0.72, -0.02], [-0.30, -0.80, -0.97, -0.99, -0.80, -0.02]),
    cat=([-0.52, 0.36, 0.86, 1.00, 0.90, 0.30], [-0.52, -0.90, -1.0, -0.94, -0.62, 0.30]),
    gentle=([-0.06, 0.58, 0.92, 0.88, 0.50, -0.34], [-0.06, -0.66, -0.94, -1.03, -0.94, -0.34]),
    sharp=([-0.56, 0.14, 0.62, 0.84, 0.82, 0.34], [-0.56, -0.90, -1.0, -0.92, -0.56, 0.34]),
    narrow=([-0.30, 0.34, 0.64, 0.70, 0.54, 0.06], [-0.30, -0.76, -0.93, -0.93, -0.70, 0.06]),
)
LX = np.array([-1, -0.80, -0.36, 0.18, 0.70, 1.0])
ARC = 1 - LX**2


def lids(state):
    """Both lids of an expression: changed from the open eye of this artist."""
    u, l = (np.array(q) for q in EYES[SHAPE['eyes']])
    if state == 'wide':
        u, l = u + 0.26 * ARC, l - 0.06 * ARC
    elif state == 'soft':
        u, l = u - 0.22 * ARC, l + 0.03 * ARC
    elif state == 'half':
        u = mix(u, 0.30 - 0.22 * LX, 0.85 * ARC**0.35)  # level, or it looks cross
    elif state == 'bright':
        u, l = u - 0.05 * ARC, l + 0.17 * ARC
    elif state == 'angry':
        u, l = u - 0.42 * smoothstep(0.8, -1, LX) * ARC**0.4, l + 0.12 * ARC
    elif state == 'sad':
        u, l = u - 0.40 * smoothstep(-0.8, 1, LX) * ARC**0.4, l + 0.06 * ARC
    elif state in ('shut', 'smile'):
        u = 0.5 * (u[0] + (u[-1] - u[0]) * (LX + 1) / 2) - 0.40 + (1.05 if state == 'smile' else -0.30) * ARC
        l = u - 0.01
    x = 4.35 + SHAPE['apart'] + 2.45 * SHAPE['wide'] * LX
    return [np.stack([x, 9.1 + SHAPE['high'] + 2.42 * SHAPE['tall'] * q], 1) for q in (u, l)]


def iris(colour, glow):
    """256 x 256 drawing, dark under the lid, shining below in a second colour; the white of the eye is around it."""
    n = 256
    y, x = np.mgrid[0:n, 0:n] / (n - 1) * 2.5 - 1.25
    c, glow, r = rgb(colour), rgb(glow), np.hypot(x, y)
    deep = mix(c * 0.36, np.array([0.20, 0.03, 0.26]), 0.35)
    o = np.ones((n, n, 3))
    put = lambda k, v: o.__setitem__(slice(None), mix(o, v, k[..., None]))
    spot = lambda cx, cy, rx, ry, soft=0.06: smoothstep(soft, -soft, np.hypot((x - cx) / rx, (y - cy) / ry) - 1)
    put(smoothstep(1.0, 0.96, r), mix(deep * 0.7, mix(deep, c, 0.55), smoothstep(-0.2, 0.9, y)[..., None]))  # rim
    put(smoothstep(0.91, 0.86, r), mix(deep, c, smoothstep(-0.75, 0.15, y)[..., None]))
    put(smoothstep(0.89, 0.80, r) * smoothstep(0.0, 0.75, y), mix(c, glow, 0.85))
    ray = (
        smoothstep(0.1, 0.9, np.cos(np.arctan2(x, y) * 22 + np.sin(np.arctan2(x, y) * 5)))
        * smoothstep(0.45, 0.60, r)
        * smoothstep(0.86, 0.72, r)
    )
    put(ray * smoothstep(-0.3, 0.4, y) * 0.45, mix(glow, np.array([1, 1, 1]), 0.45))
    put(
        spot(0, 0.40, 0.56, 0.42, 0.1) * (1 - spot(0, 0.20, 0.64, 0.42, 0.1)) * 0.8,
        mix(glow, np.array([1, 1, 1]), 0.55),
    )  # light gathered below
    put(spot(0, -0.02, 0.40, 0.50, 0.05) * 0.35, deep)
    put(spot(0, -0.04, 0.27, 0.38, 0.07), deep * 0.62)  # pupil
    put(smoothstep(0.98, 0.90, r) * smoothstep(-0.15, -0.80, y) * 0.75, deep * 0.5)  # the lid's shadow
    put(spot(-0.36, -0.38, 0.27, 0.29), np.array([1, 1, 1]))
    put(spot(0.42, 0.40, 0.12, 0.15, 0.1), np.array([1, 1, 1]))
    put(spot(0.36, -0.44, 0.10, 0.08, 0.15) * 0.6, mix(glow, np.array([1, 1, 1]), 0.6))
    return np.dstack([o, np.ones((n, n))]).astype('f4')


def strip(a, b, off, mirror):
    P = np.stack([a, b])
    P = on_face(P, off)
    if mirror:
        P[..., 0] *= -1
    return P


def flat(name, Q, colour, **k):
    """A thin drawn shape on the face."""
    c = np.broadcast_to(colour, Q.shape).reshape(-1, 3)
    return Mesh(name, Q, grid(Q), c, c, **{**dict(receives=None, casts=None, unlit=True, rim=False, pull=0.6), **k})


def face_stroke(name, pts, width, colour, n=8, off=0.1, side=1, peak=0.5, **k):
    """A drawn line, thin at both ends."""
    t = np.linspace(0, 1, n)
    c = curve(pts, t=t)
    d = unit(np.gradient(c, axis=0))
    w = (
        width
        / 2
        * np.where(t < peak, np.sin(np.pi / 2 * t / peak) if peak else 1, np.cos(np.pi / 2 * (t - peak) / (1 - peak)))[
            :, None
        ]
    )
    nn = np.stack([-d[:, 1], d[:, 0]], 1)
    return flat(name, strip(c + nn * w, c - nn * w, off, side < 0), colour, **k)


def eye(side, look, state='open', gaze=(0, 0), size=1.0):
    """Meshes of one eye. side 1: her left. The same corners in every state, so that states blend."""
    S = SHAPE
    U, L = lids(state)
    T = np.linspace(0, 1, 19)
    up, lo = curve(U, t=T), curve(L, t=T)
    open_ = state not in ('shut', 'smile')
    dark, skin, soft = rgb(look['lash']), rgb(look['skin']), mix(rgb(look['lash']), rgb(look['hair']), 0.45)
    v = np.linspace(0, 1, 7)[:, None, None]
    P = mix(up[None], lo[None], v)
    Q = on_face(P, 0.04)
    rx, ry = 2.02 * size * S['wide'] ** 0.5, 2.72 * size * S['tall'] ** 0.5
    cx, cy = (
        4.22 + S['apart'],
        9.1 + S['high'] - 2.42 * S['tall'] + 2.56 * S['tall'] ** 0.5,
    )  # stands on the lower lid; the upper one covers its top
    uv = np.dstack(
        [(P[..., 0] - cx - gaze[0] * side) * side / (2.5 * rx) + 0.5, 0.5 - (P[..., 1] - cy - gaze[1]) / (2.5 * ry)]
    )
    Q[..., 0] *= side
    white = mix(np.array([0.74, 0.70, 0.84]), np.array([1.0, 1, 1]), smoothstep(0.04, 0.42, v + 0 * P[..., :1]))
    out = [flat('eye', Q, white, uv=uv, texture=look['iris'])]
    # upper lashes: a line that swells outwards and ends in a wing
    c = curve(U, t=0.03 + 0.97 * T)
    d = unit(np.gradient(c, axis=0))
    nn = np.stack([-d[:, 1], d[:, 0]], 1)
    th = (
        (0.10 + 0.66 * smoothstep(0.0, 0.6, T)) * (1 - 0.25 * smoothstep(0.8, 1, T)) * S['lash'] ** 0.8
        if open_
        else 0.10 + 0.36 * np.sin(np.pi * (T * 0.9 + 0.08))
    )
    droop = S['eyes'] == 'gentle'
    end = c[-1] + (np.array([0.62, -0.42 if droop else 0.08]) if open_ else np.array([0.5, -0.34])) * (
        0.45 + 0.55 * S['lash']
    )
    a, b = c - nn * 0.08, c + nn * th[:, None]
    a = np.vstack([a, mix(a[-1], end, 0.5) - [0, 0.07], end])
    b = np.vstack([b, mix(b[-1], end, 0.55) - [0, 0.02], end])
    colour = mix(dark, soft, smoothstep(0.5, 0, np.r_[T, 1, 1])[None, :, None] * np.array([0.9, 0.2])[:, None, None])
    out.append(flat('lash', strip(b, a, 0.10, side < 0), colour))
    # single fine lashes, sweeping outwards
    for q, l in ((0.66, 0.35), (0.80, 0.62), (0.93, 0.85)):
        i = int(q * 18)
        p, l = c[i] + nn[i] * th[i] * 0.5, l * (1 if open_ else 0.6) * max(0.02, 1.7 * S['lash'] - 0.7)
        g = unit(nn[i] + d[i] * (0.9 if open_ else 1.4))
        out.append(
            face_stroke(
                'spike',
                [p - d[i] * 0.2, p + g * l * 0.6, p + g * l * 1.1 + [0.1 * l, 0.22 * l]],
                0.36,
                dark,
                6,
                0.11,
                side,
                0.1,
            )
        )
    # lower lid: a fine line at its outer half with two short lashes; the fold above
    k = 1 if open_ else 0.02
    out.append(
        face_stroke(
            'lowlash',
            curve(L, t=np.linspace(0.30, 0.985, 9)) - [0, 0.04],
            0.17 * k,
            mix(dark, skin, 0.2),
            12,
            0.09,
            side,
            0.75,
        )
    )
    for q in (0.70, 0.84):
        p = curve(L, t=[q])[0]
        out.append(
            face_stroke(
                'lowlash',
                [p, p + np.array([0.22, -0.22]) * k, p + np.array([0.5, -0.36]) * k * S['lash']],
                0.12 * k,
                mix(dark, skin, 0.2),
                4,
                0.09,
                side,
                0.1,
            )
        )
    fold = curve(U, t=np.linspace(0.24, 0.9, 7)) + [0.05, 0.62 + 0.42 * S['lash'] if open_ else 0.7]
    out.append(face_stroke('fold', fold, 0.14, mix(rgb('#b8606c'), skin, 0.15), 11, 0.08, side))
    return out


# brows: four heights of the calm brow, and what an expression adds
BROWS = dict(
    arched=[13.5, 14.15, 14.05, 13.1],
    soft=[13.7, 13.95, 13.6, 12.7],
    straight=[13.2, 13.65, 13.9, 13.55],
    keen=[13.2, 13.75, 14.2, 13.7],
)
LIFT = dict(calm=[0, 0, 0, 0], up=[0.6, 0.85, 0.85, 0.7], angry=[-1.1, -0.6, 0.1, 0.5], sad=[0.9, 0.5, 0, -0.5])


def brow(side, look, state='calm'):
    y = np.array(BROWS[SHAPE['brows']]) + LIFT[state] + SHAPE['high'] * 0.8 - 2.0 * (1 - SHAPE['tall'])
    x = np.array([2.15, 3.8, 5.5, 7.1]) + SHAPE['apart'] - (0.35 if state == 'angry' else 0)
    return face_stroke(
        'brow', np.stack([x, y], 1), 0.36 * SHAPE['brow'], rgb(look['brow']), 11, 0.1, side, 0.22, pull=5.0, alpha=0.75
    )


# ---- mouth: half curves (x >= 0), upper and lower edge ----
MOUTH = dict(
    calm=([(0, 3.22), (0.4, 3.2), (0.85, 3.34), (1.2, 3.58)], [(0, 3.18), (0.4, 3.17), (0.85, 3.32), (1.2, 3.58)]),
    smile=([(0, 3.22), (0.7, 3.26), (1.3, 3.42), (1.72, 3.66)], [(0, 1.42), (0.85, 1.56), (1.5, 2.35), (1.72, 3.66)]),
    a=([(0, 3.55), (0.7, 3.55), (1.3, 3.4), (1.6, 3.05)], [(0, 1.1), (0.7, 1.22), (1.3, 1.95), (1.6, 3.05)]),
    i=([(0, 3.2), (0.8, 3.2), (1.5, 3.25), (1.9, 3.3)], [(0, 2.4), (0.8, 2.45), (1.5, 2.8), (1.9, 3.3)]),
    u=([(0, 3.3), (0.3, 3.28), (0.55, 3.1), (0.65, 2.85)], [(0, 2.35), (0.3, 2.4), (0.55, 2.6), (0.65, 2.85)]),
    e=([(0, 3.3), (0.7, 3.3), (1.3, 3.3), (1.65, 3.2)], [(0, 1.9), (0.7, 1.98), (1.3, 2.5), (1.65, 3.2)]),
    o=([(0, 3.6), (0.5, 3.52), (0.9, 3.15), (1.0, 2.6)], [(0, 1.6), (0.5, 1.7), (0.9, 2.1), (1.0, 2.6)]),
    sad=([(0, 3.25), (0.4, 3.24), (0.8, 3.12), (1.15, 2.9)], [(0, 3.2), (0.4, 3.2), (0.8, 3.1), (1.15, 2.9)]),
    curve=([(0, 3.06), (0.5, 3.08), (1.0, 3.32), (1.42, 3.74)], [(0, 3.02), (0.5, 3.05), (1.0, 3.3), (1.42, 3.74)]),
    pout=([(0, 3.2), (0.25, 3.32), (0.5, 3.2), (0.7, 2.95)], [(0, 3.05), (0.25, 3.1), (0.5, 3.05), (0.7, 2.95)]),
    grin=([(0, 3.1), (0.7, 3.14), (1.4, 3.36), (1.9, 3.75)], [(0, 2.45), (0.7, 2.52), (1.4, 2.85), (1.9, 3.75)]),
    angry=([(0, 3.25), (0.7, 3.2), (1.25, 2.95), (1.6, 2.6)], [(0, 2.75), (0.7, 2.7), (1.25, 2.6), (1.6, 2.55)]),
)
MOUTH = {k: tuple([(x * 0.95, 3.55 + (y - 3.2) * 0.92) for x, y in c] for c in v) for k, v in MOUTH.items()}


def mouth(state, look):
    S = SHAPE
    h = np.linspace(0, 1, 9)
    u, l = (curve(c, t=h) for c in MOUTH[state])
    full = lambda c: np.vstack([c[:0:-1] * [-1, 1], c])
    u, l = full(u), full(l)
    for c in (u, l):  # this artist's mouth: width, corners up or down, one corner higher, a cat's upper lip
        x = c[:, 0] / np.abs(u[:, 0]).max()
        c[:, 1] += (
            S['corner'] * (x**2 - 0.3)
            + S['smirk'] * x
            + S['cat'] * (np.abs(np.sin(2.6 * x)) - 0.5) * (c is u or state == 'calm')
        )
        c[:, 0] *= 1.02 * S['mouth']
    out = []
    gap = (u - l)[:, 1:]
    big = gap.max()

    def part(top, bot, colour, off):
        v = np.array([0, 0.33, 0.67, 1])[:, None, None]
        Q = on_face(mix(top[None], bot[None], v), off)
        c = mix(rgb(colour[0]), rgb(colour[1]), v).repeat(len(top), 1).reshape(-1, 3)
        out.append(Mesh('mouth', Q, grid(Q), c, c * 0.9, receives=None, casts=None, unlit=True, rim=False, pull=0.6))

    part(u, l, ['#6e1834', '#a02c48'], 0.06)
    x = u[:, :1] / np.abs(u[:, 0]).max()
    k = (
        gap
        if state == 'grin'
        else np.minimum(gap, 0.36 * min(1, big))
        * (state not in ('u', 'o', 'calm', 'curve', 'sad', 'pout'))
        * np.sqrt(1 - 0.9 * x**2)
    )
    part(u, u - [0, 1] * k, ['#ffffff', '#fff4f2'], 0.12)
    tg = l[:, 1:] + np.minimum(gap * 0.85, big * 0.38 * np.sqrt(np.clip(1 - (x / 0.62) ** 2, 0, 1)))
    part(l if state == 'grin' else np.hstack([l[:, :1], tg]), l, ['#ff8f98', '#f4717f'], 0.11)
    ink = rgb('#8a2f45')
    for c, w, lo in ((u, 0.10, 0), (l, 0.085 if big > 0.3 else 0.0, 1)):
        t = np.linspace(-1, 1, len(c))[:, None]
        th = w * (1 - 0.55 * np.abs(t) ** 3) if not lo else w * (1 - t**2) + 0.02 * (w > 0)
        Q = on_face(np.stack([c + [0, 1] * th, c - [0, 1] * th]), 0.16)
        out.append(Mesh('lip', Q, grid(Q), ink, ink, receives=None, casts=None, unlit=True, rim=False, pull=0.6))
    if S['lips'] > 1:  # painted lips
        red = mix(rgb(look['skin']), rgb('#d0486a'), 0.55)
        for c, dy, w in ((u, 0.10, 0.22), (l, -0.14, 0.30)):
            out.append(face_stroke('lips', c[3:-3] + [0, dy], w, red, 9, 0.055))
    return out


def nose(look):
    """A drawn tip, its shade to one side, a light on it; the shade under the lower lip."""
    skin = rgb(look['skin'])
    shade, ink = skin * np.array([0.94, 0.74, 0.72]), skin * np.array([0.78, 0.46, 0.46])
    k = SHAPE['nose']
    return [
        face_stroke('nose', [(-0.1, 5.15), (0.2, 5.05), (0.52, 5.3)], 0.13 * k, ink, 6, 0.07),
        face_stroke('nose', [(0.40, 5.35), (0.38, 5.8), (0.24, 6.4)], 0.2 * k, mix(shade, skin, 0.35), 7, 0.06, 1, 0.2),
        face_stroke('nose', [(-0.16, 5.8), (-0.12, 6.0), (-0.08, 6.2)], 0.17, np.array([1, 1, 1]), 5, 0.07),
        face_stroke('chin', [(-0.7, 2.42), (0, 2.28), (0.7, 2.42)], 0.17 * SHAPE['lips'], shade, 7, 0.06),
    ]


def ear(side, look):
    """A bowl with a raised rim, beside the cheek."""
    r, h = np.array([0.0, 0.45, 0.72, 0.9, 1.0, 0.9]), np.array([0.1, 0.0, 0.25, 0.6, 0.45, -0.7])
    a = np.linspace(0, 2 * np.pi, 12, endpoint=False)
    y, z = np.cos(a) * 2.45 - 0.5 * np.cos(2 * a), np.sin(a) * (1.35 + 0.35 * np.cos(a))
    x = half_width(np.array(8.6)) - 0.35 + h[:, None] * (0.75 + 0.25 * np.cos(a)) + 0.28 * (r[:, None] * -z) * 0.8
    P = np.stack([side * x, 8.7 + r[:, None] * y, -1.5 + r[:, None] * z - 0.2 * r[:, None] * y * -1], -1)
    skin = rgb(look['skin'])
    colour = mix(skin, skin * np.array([0.95, 0.70, 0.68]), smoothstep(0.75, 0.4, r)[:, None, None]) + 0 * P
    return Mesh(
        'ear',
        P,
        grid(P, True),
        colour.reshape(-1, 3),
        colour.reshape(-1, 3) * np.array([0.96, 0.78, 0.77]),
        line=1.0,
        ink='#a0505a',
        receives='locks',
        casts='all',
        soft=0.02,
    )


# eye, brow, mouth; two names: her left, her right
FACES = dict(
    neutral=dict(eye='open', brow='calm', mouth='calm'),
    happy=dict(eye='bright', brow='up', mouth='smile'),
    joy=dict(eye='smile', brow='up', mouth='smile'),
    wink=dict(eye=('smile', 'bright'), brow='up', mouth='smile'),
    sly=dict(eye=('smile', 'bright'), brow='up', mouth='calm'),
    surprise=dict(eye='wide', brow='up', mouth='o', size=0.86),
    angry=dict(eye='angry', brow='angry', mouth='angry'),
    shout=dict(eye='angry', brow='angry', mouth='a'),
    sing=dict(eye='soft', brow='up', mouth='a'),
    croon=dict(eye='shut', brow='up', mouth='a'),
    soft=dict(eye='soft', brow='up', mouth='calm'),
    cool=dict(eye='soft', brow='calm', mouth='calm', gaze=(0.5, 0)),
    dream=dict(eye='shut', brow='calm', mouth='calm'),
    sad=dict(eye='sad', brow='sad', mouth='sad'),
    pout=dict(eye='soft', brow='angry', mouth='pout', gaze=(-0.5, 0)),
    grin=dict(eye='bright', brow='calm', mouth='grin'),
    tired=dict(eye='half', brow='sad', mouth='sad'),
)


def face(look, eye_='open', brow_='calm', mouth_='calm', gaze=(0, 0), size=1.0):
    m = []
    for s in (1, -1):
        m += (
            eye(s, look, eye_ if isinstance(eye_, str) else eye_[s < 0], gaze, size)
            + [brow(s, look, brow_)]
            + ([ear(s, look)] if SHAPE['ears'] else [])
        )
    return m + mouth(mouth_, look) + nose(look)
