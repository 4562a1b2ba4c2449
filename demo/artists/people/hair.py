"""Hair: a smooth cap, and locks that rise out of it. A lock follows the head (by azimuth and height) or hangs along a free curve."""
import numpy as np

from ground.colours import hexcode, rgb
from ground.curves import curve
from ground.meshes import grid, Mesh, tube
from ground.vectors import mix, smoothstep, unit

rng = np.random.default_rng(7)
Z0 = -1.5  # middle of the hair's volume


def on_hair(az, y, lift=0.0):
    """Point on the hair's volume; azimuth 0 is the middle of the forehead, 90 her left ear."""
    az, y, lift = (np.array(q, float) for q in (az, y, lift))
    a = np.radians(az)
    r = (1 - np.clip((y - 12) / 14, 0, 1) ** 2.2) ** (1 / 2.2)
    s = 1 + lift / 10
    x, z = 10.1 * r * np.sin(a) * s, np.where(np.cos(a) > 0, 11.1, 11.5) * r * np.cos(a) * s
    return np.stack([x, 12 + (y - 12) * np.where(y > 12, s, 1), Z0 + z], -1)


def outward(p):
    """Where the head's surface faces at p, and how far out p lies (1: on the shell)."""
    d = (np.array(p) - [0, 12, Z0]) * [1, 1, 1]
    d[..., 1] = np.maximum(d[..., 1], 0)
    q = d / np.stack([10.1 + 0 * d[..., 2], 14 + 0 * d[..., 2], np.where(d[..., 2] > 0, 11.1, 11.5)], -1)
    return unit(q / [10.1, 14, 11]), np.linalg.norm(q, axis=-1, keepdims=True)


def round_normals(p):
    return unit((np.array(p) - [0, 11.5, -1.5]) / [100, 150, 112])


def hair_tones(colour, tips=None):
    """Hair of one colour: its shade, its line."""
    h = rgb(colour)
    warm = h[1] > 0.7 and h[0] > 0.9 and h[2] < 0.8  # blonde shades towards orange, not violet
    pale = h.min() > 0.7
    return dict(
        hair=colour,
        tips=tips or colour,
        hair_shade=hexcode(h * ([0.87, 0.66, 0.52] if warm else [0.74, 0.70, 0.88] if pale else [0.82, 0.52, 0.73])),
        hair_ink=hexcode(h * ([0.55, 0.36, 0.25] if warm else [0.48, 0.42, 0.60] if pale else [0.56, 0.27, 0.49])),
    )


def lock_colours(look, t, ramp, dark=0.0):
    """Lit colour and shade along a lock: the second colour comes in towards the tips."""
    hair, tips, deep = rgb(look['hair']), rgb(look['tips']), rgb(look['hair_shade'])
    g = smoothstep(*ramp, t)[..., None]
    lit = mix(hair * mix(np.array([0.95, 0.86, 0.92]), 1, smoothstep(0, 0.5, t)[..., None]), tips, g)
    return mix(lit, deep, dark), mix(deep, mix(tips, deep, 0.55), g * 0.85) * (1 - 0.15 * dark)


def lock(
    look,
    path,
    width,
    thick=0.9,
    rows=14,
    tip=0.62,
    root=0.25,
    swell=0.45,
    dark=0.0,
    ramp=(0.55, 1.15),
    gloss=None,
    hug=True,
    out=None,
    line=1.0,
    blunt=0.0,
    flat=1.1,
    wave=0.0,
    name='hair',
):
    """Widest at `swell`, pointed at the end (blunt: cut). hug: bent around the head. out: where a free lock faces."""
    path = np.array(path, float)
    t = np.linspace(0, 1, rows) ** np.clip(np.abs(path[0] - path[-1]).max() / 30, 1.1, 1.6)  # denser at the head
    P = curve(path, t=t)
    along = unit(np.gradient(P, axis=0))
    N, far = outward(P)
    if not hug:
        N = np.broadcast_to(unit(np.array([0.0, 0.1, 1.0] if out is None else out, float)), P.shape)
    N = unit(N - (N * along).sum(-1, keepdims=True) * along)
    side = np.cross(along, N)
    if wave:  # swings aside and off the head
        far_ = np.r_[0, np.cumsum(np.linalg.norm(np.diff(P, axis=0), axis=1))] * 0.42 + rng.uniform(0, 0.9)
        k = (wave * np.clip(1.6 * t - 0.3, 0, 1))[:, None]
        P = P + side * k * np.sin(far_)[:, None] + N * k * 0.55 * np.cos(far_)[:, None]
        far = outward(P)[1]
    q = np.clip((t - swell) / (1 - swell), 0, 1)
    w = (
        np.where(
            t < swell,
            root + (1 - root) * np.sin(np.pi / 2 * np.clip(t / swell, 0, 1)),
            1 - (1 - blunt) * q ** (1 / tip),
        )
        * width
        / 2
    )
    h = thick * np.clip(2 * w / width, 0, 1) ** 0.7 * (1 - 0.9 * (t > 0.99) * (blunt > 0))
    s, k = np.array([-1, -0.6, 0, 0.6, 1, 0]), np.array([0, 0.7, 1, 0.7, 0, -0.3])
    Q = P[:, None] + side[:, None] * (w[:, None] * s)[..., None]
    if hug:
        c = np.array([0, 12, Z0])
        f = far[:, None] / np.maximum(outward(Q)[1], 0.05)
        Q = np.where((Q[..., 1:2] > 12) | (np.arange(3) != 1), c + (Q - c) * f, Q)
    Q = Q + N[:, None] * (h[:, None] * k)[..., None]
    lit, shade = lock_colours(look, t, ramp, dark)
    nn = unit(
        (round_normals(Q) if hug else N[:, None] * np.array([0.2, 0.8, 1, 0.8, 0.2, -1.5])[:, None])
        + flat * side[:, None] * s[:, None]
    )
    gl = np.zeros(Q.shape[:2])
    if gloss:
        gl = np.clip(1 - np.abs(Q[..., 1] - gloss[0] - 0.5 * np.abs(s)) / gloss[1], 0, 1) * (1 - 0.7 * s**2)
    uv = np.dstack([w[:, None] * s + rng.uniform(0, 30), t[:, None] + 0 * gl])
    rep = lambda colours: np.repeat(colours[:, None], 6, 1).reshape(-1, 3)
    return Mesh(
        name,
        Q,
        grid(Q, True),
        rep(lit),
        rep(shade),
        nn,
        line=(line * smoothstep(0.1, 0.42, t))[:, None] + 0 * gl,
        ink=look['hair_ink'],
        gloss=gl,
        uv=uv,
        bias=-0.30 * np.abs(s) ** 3 * smoothstep(0.35, 0.8, t)[:, None] + 0 * gl,
        receives='locks',
        casts='hair',
        soft=0.015,
        hair=True,
    )


GLOSS = (19.2, 2.3)


def clump(look, az0, az1, y1, width, flare=-0.5, y0=25.6, lift=0.45, sway=0, **k):
    """A lock on the head, from (az0, y0) to (az1, y1). flare: how far the tip stands off; sway: degrees it swings aside on its way."""
    way = lambda y: np.where(y > 12, np.arccos(np.clip((y - 12) / 14, 0, 1)) / np.pi * 2, 1 + (12 - y) / 19)
    t = np.linspace(0, 1, int(6 + 2.5 * way(np.array(y1))))
    a = mix(way(np.array(y0)), way(np.array(y1)), t)
    y = np.where(a < 1, 12 + 14 * np.cos(np.clip(a, 0, 1) * np.pi / 2), 12 - (a - 1) * 19)
    az = az0 + (az1 - az0) * t**1.9 + sway * np.sin(np.pi * t)
    up = mix(mix(-0.7, lift, smoothstep(0.0, 1.05, a)), flare, smoothstep(0.55, 1, t))
    k = {**dict(gloss=(GLOSS[0] + rng.uniform(-0.25, 0.25), GLOSS[1])), **k}
    return lock(look, on_hair(az, y, up), width, **k)


def clumps(look, table, mirror=False, **k):
    """A table with lines of (az0, az1, y1, width, flare, more as a dict)."""
    out = []
    for s in (1, -1) if mirror else (1,):
        for i, r in enumerate(table):
            m = {**k, **(r[5] if len(r) > 5 else {})}
            m['sway'] = m.get('sway', 0) * s
            m['lift'] = m.get('lift', 0.3) + 0.6 * (i % 2)  # every other lock lies on its neighbours
            j = rng.uniform(-1, 1, 3) * m.pop('loose', 1)  # no two locks alike
            out.append(
                clump(look, r[0] * s, (r[1] + 2.5 * j[0]) * s, r[2] + 0.6 * j[1], r[3] * (1 + 0.08 * j[2]), r[4], **m)
            )
    return out


def cap(look, nape=2.5, brow=15.8):
    """The smooth crown, down to the hairline."""
    az = np.linspace(-180, 180, 40, endpoint=False)
    edge = np.interp(
        np.abs(az), [0, 22, 46, 66, 82, 100, 130, 180], [brow, brow - 0.5, 14.0, 11.5, 10.8, 6, nape + 0.8, nape]
    )
    v = np.linspace(0, 1, 13)[:, None]
    th = v * np.where(edge > 12, np.arccos(np.clip((edge - 12) / 14, 0, 1)), np.pi / 2 + (12 - edge) / 12)
    y = np.where(th < np.pi / 2, 12 + 14 * np.cos(np.minimum(th, np.pi / 2)), 12 - (th - np.pi / 2) * 12)
    P = on_hair(
        az + 0 * y, y, 0.2 * smoothstep(1.0, 0, th) - 0.1 - 0.6 * smoothstep(0.88, 1, v) - 0.16 * np.clip(12 - y, 0, 20)
    )
    lit, shade = lock_colours(look, 0.5 * v + 0 * y, (2, 3))
    gl = np.clip(1 - np.abs(y - GLOSS[0] - 0.35 * np.sin(np.radians(az * 7))) / GLOSS[1], 0, 1) * 0.9
    uv = np.dstack([az / 360 * 62 + 0 * y, v + 0 * y])
    return Mesh(
        'cap',
        P,
        grid(P, True),
        lit.reshape(-1, 3),
        shade.reshape(-1, 3),
        round_normals(P),
        line=0.8,
        ink=look['hair_ink'],
        gloss=gl,
        uv=uv,
        casts='hair',
        receives='locks',
        soft=0.015,
        hair=True,
    )


def cowlick(look):
    curls = ([(0, 25, -2), (-0.9, 28, -1.2), (0.6, 30.2, 0.4), (3.4, 30.2, 1.8), (5.6, 28.2, 2.4)], 1.7), (
        [(0.2, 25, -2), (0.6, 27.2, -1.2), (2.2, 28.2, 0.2), (4.0, 27.6, 1)],
        1.0,
    )
    return [
        lock(look, p, w, 0.45, 13, tip=0.8, root=0.5, hug=False, out=[0, 0.3, 1], swell=0.4, ramp=(0.6, 1.3))
        for p, w in curls
    ]


TAIL = [
    (8.4, 19.4, -4.4),
    (12.2, 22.3, -4.8),
    (16.4, 19.5, -5),
    (18.2, 12, -4.6),
    (16.8, 3, -4),
    (15.6, -6, -3.4),
    (18.4, -14, -2.6),
]
# a lock of the tail: aside, forward, length, width, the same two at the tip, darkness
TUFT = [
    (0, -2.4, 0.93, 8.5, 0, -2, 0.35),
    (2.6, -1, 0.88, 7, 3.0, -1, 0.16),
    (-2.4, -1, 0.86, 6.5, -3.2, 0, 0.2),
    (-0.8, 1.2, 1.0, 7.5, -0.6, 1, 0),
    (2.0, 1.0, 0.92, 6, 2.6, 1.4, 0),
    (-2.9, 1.0, 0.72, 4.0, -4.6, 1.8, 0.04),
    (0.6, 2.5, 0.62, 2.4, 0.9, 2.6, 0),
]


def tail(look, side=1, fat=1.0):
    """Locks around one flowing line; a look's own `tail` can blow in the wind."""
    main = look.get('tail', TAIL)
    out = []
    for i, (dx, dz, ln, w, tx, tz, dark) in enumerate(TUFT):
        t = np.linspace(0, ln, 8)
        k = np.sin(np.pi * np.clip(t / ln * 0.8, 0, 1))[:, None] * fat
        e = (t / ln)[:, None] ** 3 * fat
        p = (curve(main, t=t) + k * [dx, 0, dz] + e * [tx + np.sin(i * 2.1) * 0.8, 0, tz]) * [side, 1, 1]
        out.append(
            lock(
                look,
                p,
                w * fat,
                1.5 if w > 3 else 0.6,
                17,
                tip=0.5,
                dark=dark,
                hug=False,
                out=[0.25 * side, 0.15, 1],
                ramp=(0.45, 1.05),
                gloss=(14.5 + rng.uniform(-0.8, 0.8), 3.0) if dark < 0.1 else None,
                name='tail',
                wave=0.6,
            )
        )
    return out


def bow(look, o, s=1.0, M=np.eye(3), n=12, r=9):
    """Two bent loops with folds running from the knot, two ends, the knot."""
    c, sh, ink = rgb(look['trim']), rgb(look['trim_shade']), look['trim_ink']
    out = []

    def add(P, loop=False, f=1, bias=0.0, gloss=0.0):
        m = Mesh(
            'bow',
            P * s,
            grid(P, loop),
            c * f,
            sh * f,
            line=1.0,
            ink=ink,
            casts='hair',
            soft=0.02,
            bias=bias,
            gloss=gloss,
        )
        m.turn(M)
        m.points += o
        out.append(m)

    for k in (-1, 1):
        u = np.linspace(0, 1, r)
        path = np.stack([k * (0.3 + 4.7 * u), 0.2 * np.sin(u * 3) + 0.9 * u, 0.6 * np.sin(np.pi * u)], 1)
        h = 0.65 + 2.1 * u**0.75 * np.where(u > 0.95, 0.9, 1)
        d = 0.3 + 1.15 * np.sin(np.pi * np.clip(u * 0.92, 0, 1)) ** 0.8
        P, t = tube(path, h, d, [0, 1, 0], n)
        a = np.arange(n) / n * 2 * np.pi
        uu = np.r_[0, u, 1][:, None]
        shine = (
            0.9
            * smoothstep(0.35, 0.55, uu)
            * smoothstep(0.85, 0.65, uu)
            * smoothstep(0.80, 0.97, np.cos(a - 1.0)[None])
        )
        fold = (
            smoothstep(0.25, 0.8, np.cos(a * 5 + 0.5)[None]) * smoothstep(0.75, 0.1, uu) * 0.55
            + smoothstep(0.86, 1, uu) * 0.15
        )
        add(P, True, bias=0.10 - fold, gloss=shine)
        e = np.linspace(0, 1, 7)
        w = 0.35 + 1.0 * e
        x = k * (0.5 + 2.5 * e + 0.4 * np.sin(e * 5))
        y = -0.3 - 4.8 * e
        z = 0.3 + 0.5 * np.sin(e * 6)
        cut = 1.0 * (e > 0.99)
        P = np.stack(
            [
                np.stack([x + k * w, y + 0.5 * e, z], 1),
                np.stack([x, y + cut, z + 0.25], 1),
                np.stack([x - k * w, y - 0.4 * e, z], 1),
                np.stack([x, y + cut, z - 0.3], 1),
            ],
            1,
        )
        add(P, True, 0.96, bias=(-0.3 * smoothstep(0.3, 0, e) - 0.12 * np.sin(e * 7))[:, None] + 0 * P[..., 0])
    a = np.linspace(0, np.pi, 7)
    P, t = tube(
        np.stack([0 * a, -1.2 * np.cos(a), 0 * a + 0.55], 1),
        1.0 * np.sin(a) ** 0.6 + 0.02,
        0.9 * np.sin(a) ** 0.6 + 0.02,
        [1, 0, 0],
        9,
        False,
    )
    add(P, True)
    return out
