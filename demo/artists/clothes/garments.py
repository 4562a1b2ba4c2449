"""What costumes are sewn from: sleeves, skirts, jackets, shoes, ribbons. Heights are those of a girl of 156 cm; every part fits every build."""
import numpy as np

from clothes.fabric import ANKLE_FOLDS, CROOK, CUFF_FOLDS, gathered, SLEEVE_FOLDS, TROUSER_FOLDS, woven
from ground.colours import cloth_tones, hexcode, rgb
from ground.meshes import grid, Mesh, tube
from ground.vectors import axes_along, mix, smoothstep, unit
from people.body import neck, pin, sheet, stroke
from people.bow import bow
from people.skeleton import BOY, chain_shares, GIRL, SKIRT, TRUNK_HEIGHTS

WHITE, GOLD = '#fffafb', '#f6c24a'
FRONT = np.linspace(-84, 84, 15)  # what an open jacket shows of the cloth below: the rest would only come through


def along(*pairs):
    """A value along a part, from (place, value) pairs."""
    x, y = zip(*sorted(pairs))
    return lambda t: np.interp(t, x, y)


def rows(*marks, step_=0.12):
    """Rows for a sheet: every mark, and even steps between them."""
    out = [marks[0]]
    for a, b in zip(marks, marks[1:]):
        out += list(np.linspace(a, b, max(2, int(np.ceil(abs(b - a) / step_)) + 1))[1:])
    return np.array(out)


def band(form, t, width, colour, grow, n=24, **k):
    """A ring of ribbon, rounded at its edges."""
    w = np.array([-0.5, -0.42, 0.42, 0.5]) * width
    return sheet(form, t + w, n, np.array([-0.25, 0, 0, -0.25])[:, None] + grow, colour, line=0.8, **k)


def stud(form, t, a, r, colour, grow=0.6, high=0.5, n=10):
    """A button, a gem or a rivet."""
    o, up = form(t, a, grow), unit(form(t, a, grow + 1) - form(t, a, grow))
    x = unit(np.cross([0, 1.0, 0], up))
    y = np.cross(up, x)
    q = np.arange(n) / n * 2 * np.pi
    P = np.stack(
        [
            o + up * h * high + r * k * (np.cos(q)[:, None] * x + np.sin(q)[:, None] * y)
            for k, h in ((1, -0.6), (1, 0.5), (0.7, 1), (0.01, 1.05))
        ]
    )
    lit, shade, ink = cloth_tones(colour)
    shine = (np.arange(4) == 2)[:, None] * (np.abs(q - 2.3) < 0.8)[None] * 1.0
    return pin(
        [Mesh('stud', P, grid(P, True), lit, shade, line=0.6, ink=hexcode(ink), gloss=shine, casts=None, pull=0.75)],
        form,
        t,
    )[0]


def wrinkle(t, a, places, size):
    """Soft slanting folds near some places of a sleeve or trouser leg; none at the edge."""
    near = sum(np.exp(-(((t - p) / w) ** 2)) for p, w in places) * smoothstep(0, 0.12, t.max() - t)
    return size * near * np.sin(t * 34 + np.cos(np.radians(a)) * 2.2 + np.sin(np.radians(a * 2)) * 1.1)


def sleeves(body, colour, to=1.95, wide=((-0.16, 0.6), (0, 0.8), (1, 0.8), (2, 0.9)), cuff=None, folds=0.30, n=16, **k):
    over_elbow = to > 1.2

    def surface(t, a):
        loose = along(*wide)(t) + 0 * a
        if not over_elbow:
            return loose
        side = np.radians(a - CROOK)
        gathers = np.cos((t - 1) * np.pi / 0.08) * np.exp(-(((t - 1) / 0.17) ** 2)) * (0.5 + 0.5 * np.cos(side))
        # At the elbow it is narrow and pointed: a bent sleeve would end as if it were cut off.
        elbow = np.exp(-(((t - 1.02) / 0.09) ** 2)) * (0.5 - 0.5 * np.cos(side) - 0.6 * loose * np.sin(side) ** 2)
        return loose + folds * gathers + elbow

    t = (
        [0.14, 0.32, 0.5, 0.68, *np.arange(0.8, 1.21, 0.08), *np.linspace(1.34, to, 6)]
        if over_elbow
        else rows(0, to, step_=0.115)
    )
    shoulder = np.array([(0.05, angle) for angle in np.linspace(-50, 230, 13)])
    out = []
    for side in 'LR':
        f = body.arm[side]
        out.append(woven(f, [-0.16, -0.13, -0.07, 0, *t], n, surface, colour, **k))
        if over_elbow and folds:
            seam = np.c_[shoulder, surface(*shoulder.T) + 0.08]
            out.append(stroke(f, seam, 0.3, mix(*cloth_tones(colour)[:2], 0.8), n=19, taper=False))
            out += gathered(f, surface, SLEEVE_FOLDS, CUFF_FOLDS, to - 0.12 if cuff else to, folds, colour)
        if cuff:
            out.append(band(f, to - 0.06, 0.16, cuff, float(along(*wide)(to)) + 0.25, 16))
    return out


def trousers(
    body,
    colour,
    to=1.93,
    wide=((-0.15, 0.5), (0, 0.7), (1, 0.9), (2, 1.1)),
    stripe=None,
    crease=True,
    folds=0.25,
    top=-35,
):
    out = [sheet(body.trunk, rows(top, -55, step_=4), 24, 0.55, colour, line=0.8)]
    a = np.arange(18) / 18 * 360 - 180
    t = np.unique(np.r_[-0.15, -0.08, rows(0, to, step_=0.12)])
    w = along(*wide)
    dark = cloth_tones(colour)[1] * 0.92
    for side in 'LR':
        f = body.leg[side]
        surface = lambda t, a: w(t) + wrinkle(t, a, [(1.0, 0.2), (to, 0.2)], folds)
        out.append(sheet(f, t, 18, surface(t[:, None], a), colour))
        if crease:
            out.append(stroke(f, [(0.12, 4), (0.6, 2), (1.2, 0), (to - 0.05, 0)], 0.2, dark, 1.0, 14))
        out += gathered(f, surface, TROUSER_FOLDS, ANKLE_FOLDS, to, folds, colour)
        if stripe:
            out.append(sheet(f, t[2:], [84, 96], w(t[2:])[:, None] + 0.3, stripe, line=0))
    return out


def shoes(body, colour, sole=WHITE, shaft=None, heel=0.0, wide=0.6, cuff=None, laces=None, toe=None, thick=1.2):
    """Shoes; `shaft` is how high a boot goes on the leg, `heel` lifts the whole person."""
    out, k, body.heel = [], 1.2 if body.boy else 1.06, heel
    z = np.array([-3.35, -3.1, -1.6, 0.6, 2.8, 5.2, 7.6, 9.3, 10.2]) * k
    w = np.array([0.02, 1.7, 2.3, 2.2, 2.5, 2.95, 2.7, 1.9, 0.02]) * k
    h = np.array([3.6, 5.8, 7.4, 7.0, 5.2, 3.7, 2.7, 2.0, 0.5]) * k
    arch = heel * smoothstep(5.5, -1.5, z / k)  # the foot's own slope
    q = np.arange(14) / 14 * 2 * np.pi
    for side, m in (('L', 1), ('R', -1)):
        o = body.joints['foot' + side] * [1, 0, 1] + [0.2 * m, -body.tall - heel, 0.2]
        X = w[:, None] * np.sign(np.cos(q)) * np.abs(np.cos(q)) ** 0.8
        P = np.stack(
            [X, np.maximum(np.sin(q), 0) ** 0.9 * h[:, None] + thick * 0.8 + arch[:, None], z[:, None] + 0 * q], -1
        )
        plain, shade, ink = cloth_tones(colour)
        lit = np.broadcast_to(plain, P.shape).copy()
        if toe:
            lit[6:] = rgb(toe)
        parts = [
            Mesh(
                'shoe',
                P + o,
                grid(P, True),
                lit.reshape(-1, 3),
                lit.reshape(-1, 3) * (shade / np.maximum(plain, 0.02)),
                line=1,
                ink=hexcode(ink),
                casts='all',
            )
        ]
        lit, shade, ink = cloth_tones(sole)
        x, y, r = np.r_[w, -w[::-1]], np.r_[arch, arch[::-1]], np.r_[z, z[::-1]]
        P = np.stack(
            [
                np.stack([x * g, y + v, (r - 3.5) * (1 + (g - 1) * 0.5) + 3.5], 1)
                for g, v in ((1.0, thick + 0.3), (1.1, thick), (1.1, 0.0), (0.9, 0.0))
            ]
        )
        parts.append(Mesh('sole', P + o, grid(P, True), lit, shade, line=0.8, ink=hexcode(ink), casts='all'))
        if heel > 1:
            P, t = tube(
                [(0, v, -1.6 * k - 0.3 * (v == 0)) for v in (heel + 0.6, heel * 0.5, 0)],
                [1.9 * k, 1.55 * k, 1.5 * k],
                [1.6 * k, 1.3 * k, 1.25 * k],
                [1, 0, 0],
                10,
            )
            parts.append(Mesh('heel', P + o, t, lit, shade, line=0.8, ink=hexcode(ink), casts='all'))
        for j in range(4 if laces else 0):
            u, v = np.linspace(-1, 1, 5), (1.6 + 1.15 * j) * k
            top = np.interp(v, z, h + arch) + thick * 0.8 + 0.35
            Q = np.stack(
                [np.stack([u * 1.25 * k, top - 0.75 * u**2 - d * 1.0, v + d + 0 * u], 1) for d in (-0.28, 0.28)]
            )
            parts.append(Mesh('lace', Q + o, grid(Q), rgb(laces), rgb(laces) * 0.8, line=0.5, casts=None))
        for p in parts:
            p.shares = {'foot' + side: np.ones(len(p.points))}
        out += parts
        if shaft is not None:
            t = rows(shaft, 2.04, step_=0.12)
            a = np.arange(14) / 14 * 360 - 180
            g = wide * np.interp(t, [shaft, 1.75, 1.95, 2.05], [1.7, 1, 0.7, 0.4])[:, None] + wrinkle(
                t[:, None], a, [(1.85, 0.12)], 0.2
            )
            out.append(sheet(body.leg[side], t, 14, g, colour))
            if cuff:
                out.append(band(body.leg[side], shaft + 0.03, 0.07, cuff, wide * 1.7 + 0.25, 16))
    return out


def skirt(
    body,
    top,
    low,
    flare,
    colour,
    pleats=18,
    deep=1.1,
    hem=(),
    n=8,
    wave=0.6,
    grow=0.8,
    sharp=True,
    bell=1.15,
    shade=None,
    line=1.0,
    **k,
):
    """Pleats from the waist to `low`, a height or a function of the angle. hem: (width, colour) from the edge upwards."""
    m = 4 if sharp else 3
    a = np.arange(pleats * m) / (pleats * m) * 2 * np.pi
    saw = np.array([0.1, 1, 0.85, 0.7] if sharp else [0.1, 0.75, 0.75])[np.arange(len(a)) % m]
    low = low(np.degrees(a)) if callable(low) else low + 0 * a
    cuts = np.cumsum([w for w, _ in hem])[::-1]  # shares of the length
    s = np.r_[
        np.linspace(0, 1 - (cuts[0] if len(hem) else 0), n), *[[1 - x, 1 - y] for x, y in zip(cuts, [*cuts[1:], 0])]
    ][:, None]
    y = (top + (low - top) * s + wave * np.sin(a * 3 + 0.7) * s**2) * body.up
    r = (
        flare * np.sin(np.clip(s, 0, 1) * np.pi / 2) ** bell
        + deep * (saw - 0.6) * s**0.6
        + wave * np.sin(a * 5 + 1) * s**2
    )
    w, f, b = (
        np.interp(np.maximum(top + (low - top) * s * 0.75, -47), TRUNK_HEIGHTS, q)
        for q in ((GIRL, BOY)[body.boy][part] for part in ('width', 'front', 'back'))
    )
    P = np.stack([(w + grow + r) * np.sin(a), y, (f - b) / 2 + ((f + b) / 2 + grow + r * 0.95) * np.cos(a)], -1)
    plain, own_shade, ink = cloth_tones(colour)
    lit, shaded = (
        np.broadcast_to(tone, P.shape).copy() for tone in (plain, own_shade if shade is None else rgb(shade))
    )
    for j, (_, q) in enumerate(hem[::-1]):
        lit[n + 2 * j : n + 2 * j + 2], shaded[n + 2 * j : n + 2 * j + 2] = cloth_tones(q)[:2]
    dark = (1 - saw) ** 2 * np.minimum(s * 3, 1)
    lit = mix(lit, shaded, 0.5 * dark[..., None])
    M = Mesh(
        'skirt',
        P,
        grid(P, True),
        lit.reshape(-1, 3),
        shaded.reshape(-1, 3),
        line=line,
        ink=hexcode(ink),
        bias=0.04 - 0.6 * dark,
        casts='all',
        soft=0.02,
        **k,
    )
    M.shares = chain_shares('skirt', [v * body.up for v in SKIRT], M.points, 'hips')
    return M


def frill(form, t, out, deep, colour, grow=0.5, waves=12, arc=None):
    """A gathered strip that stands off the surface."""
    a = np.linspace(*(arc or (-180, 180)), waves * 4 + (1 if arc else 0), endpoint=bool(arc))
    v = np.linspace(0, 1, 4)[:, None]
    t = t(a) if callable(t) else t + 0 * a
    w = np.cos(np.arange(len(a)) * np.pi / 2)
    g = grow + out * v + 0.35 * out * v * w
    f = sheet(form, t + deep * v, a, g, colour, bias=-0.7 * smoothstep(0.2, -1, w) * smoothstep(0, 0.4, v))
    if not arc:
        f.triangles = grid(np.zeros((4, len(a), 3)), True)
        f.smooth = f.smooth_normals()
        q = (form(t + deep * v, a, g + 1) - form(t + deep * v, a, g)).reshape(-1, 3)
        if (f.smooth * q).sum() < 0:
            f.triangles, f.smooth = f.triangles[:, ::-1].copy(), -f.smooth
        f.normals = f.smooth.copy()
    return f


def knot(look, form, t, a, size=0.6, grow=1.0, colour=None):
    """A bow on a surface."""
    l = (
        look
        if colour is None
        else {
            **look,
            'trim': colour,
            'trim_shade': hexcode(cloth_tones(colour)[1]),
            'trim_ink': hexcode(cloth_tones(colour)[2]),
        }
    )
    n = unit(form(t, a, grow + 1) - form(t, a, grow))
    return pin(
        bow(
            l,
            form(t, a, grow),
            size,
            axes_along([0, 1.0, 0.0], n),
            corners=8 if size > 0.5 else 5,
            rows=6 if size > 0.5 else 4,
        ),
        form,
        t,
    )


def shorts(body, colour):
    """What a skirt has underneath."""
    return [sheet(body.trunk, rows(-38, -57, step_=5), 18, 0.2, colour, line=0)] + [
        sheet(body.leg[S], np.array([-0.15, -0.05, 0.1, 0.25, 0.36]), 14, 0.35, colour, line=0.6) for S in 'LR'
    ]


def turned_down(body, a, top, low, neck, over, colour, piping=None, puff=1.0, pull=0.0):
    """A collar at the angles a: folded at the height `top`, `neck` off the skin, it ends at the height `low`, `over` off the skin.
    puff: how far it stands off in between."""
    trunk = body.trunk
    inside, folded, edge = trunk(top - 1.1, a, neck - 0.5), trunk(top, a, neck), trunk(low, a, over)
    off = (trunk(low, a, over + 1) - edge) * np.reshape(puff, (-1, 1))
    outside = [mix(folded, edge, 0.25) + 0.5 * off, mix(folded, edge, 0.65) + 0.4 * off]
    below = mix(edge, folded, 0.06) - 0.6 * off
    P = np.stack([inside, folded, *outside, edge, below, inside])
    heights = [top, top, mix(top, low, 0.25), mix(top, low, 0.65), low, low, top]
    lit, shade, ink = cloth_tones(colour)
    leaf = Mesh('cloth', P, grid(P), lit, shade, line=1.0, ink=hexcode(ink), casts='all', soft=0.02, pull=pull)
    up = leaf.normals.reshape(P.shape)[4]
    hem = np.stack([edge, mix(edge, outside[1], 0.12)]) + 0.06 * up
    cord = Mesh(
        'line',
        hem,
        grid(hem),
        rgb(piping) if piping else ink,
        normals=[up, up],
        receives='all',
        casts=None,
        pull=pull + 0.1,
    )
    leaf.shares, cord.shares = trunk.shares(np.stack(heights)), trunk.shares(np.stack([low, low]))
    return [leaf, cord]


def lapels(body, colour, low=-24, wide=5.0, open_=7, grow=1.5, edge=None):
    """Turned-back fronts of a jacket and the collar behind the neck."""
    out = []
    for s in (-1, 1):
        v = np.linspace(0, 1, 9)[:, None]
        u = np.linspace(0, 1, 4)[None]
        y = -6.6 + (low + 6.6) * v + 0 * u
        in_ = np.interp(v, [0, 0.3, 1], [48, 24, open_])
        w = np.interp(v, [0, 0.25, 0.42, 0.43, 1], [26, 30, 38, 30, 1]) * wide / 5
        g = grow + 0.35 * np.sin(u * np.pi) * v**0.5 - 1.2 * (1 - v) ** 6
        out.append(sheet(body.trunk, y + 0.8 * u * (v < 0.43), s * (in_ + w * u), g, colour, pull=0.5))
        for i in (0, 3):
            e = np.stack([(y + 0.8 * u * (v < 0.43))[:, i], (s * (in_ + w * u))[:, i], g[:, i] + 0.08], 1)
            out.append(stroke(body.trunk, e, 0.3, edge or cloth_tones(colour)[2], 0, 21, False, pull=0.7))
    a = np.linspace(44, 316, 23)
    side = np.minimum(a, 360 - a)
    top = np.interp(side, [44, 90, 180], [-6.8, -5.3, -5.0])
    low = np.interp(side, [44, 70, 110, 180], [-8.2, -8.4, -8.3, -8.8])
    end = smoothstep(44, 75, side)  # the lapels cover its flat ends
    return out + turned_down(body, a, top, low, 0.7 + 0.5 * end, grow - 0.3 + 0.5 * end, colour, edge, end, 0.3)


def collar(body, colour, jacket=False):
    """A shirt's collar with two points in front, over sweater and waistcoat or below a jacket's collar."""
    a = np.r_[5, 13, 22, 30, 42, 55, np.linspace(70, 180, 7)]
    a = np.r_[a, 360 - a[-2::-1]]
    side = np.minimum(a, 360 - a)
    top = np.interp(side, [5, 22, 90, 180], [-6.9, -6.0, -4.6, -4.2])
    if not jacket:
        low = np.interp(side, [5, 22, 42, 90, 180], [-7.6, -10.8, -9.2, -8.4, -7.8])
        return turned_down(body, a, top, low, 0.6, 1.4, colour, pull=0.5)
    low = np.interp(side, [5, 22, 42, 60, 180], [-7.4, -10.4, -8.0, -6.2, -5.2])
    over, puff = (np.interp(side, [22, 45], ends) for ends in ((0.8, 0.25), (1, 0.3)))
    return turned_down(body, a, top, low, 0.5, over, colour, puff=puff)


def tie(body, colour, low=-27, stripe=None, grow=1.1):
    """A tie: knot and blade."""
    trunk, v = body.trunk, np.linspace(0, 1, 9)[:, None]
    w = np.interp(v, [0, 0.12, 0.85, 1], [7, 5, 14, 1])
    out = [sheet(trunk, -9.2 + (low + 9.2) * v, np.linspace(-1, 1, 4) * w, grow + 0.2, colour)]
    out.append(
        sheet(
            trunk,
            [-6.6, -7.0, -8.6, -9.3],
            np.linspace(-1, 1, 5) * np.array([9, 10.5, 8, 5])[:, None],
            np.array([0.8, 1.6, 1.6, 0.9])[:, None] + grow - 0.2,
            colour,
        )
    )
    for y in (-12, -15, -18, -21, -24) if stripe else ():
        out.append(
            stroke(
                trunk, [(y, -8 - (-12 - y) * 0.3), (y - 1.6, 8 + (-12 - y) * 0.3)], 0.7, stripe, grow + 0.35, 4, False
            )
        )
    return out


def shirt(body, colours, colour=WHITE, low=-38, sleeve=0.5, buttons='#d8c8e0', placket=True, round_=28, **k):
    t = rows(-6.4, -8.5, low, step_=2.9)
    out = neck(body, colours, -9) + [
        sheet(body.trunk, t, round_, np.interp(t, [-9, -6.4], [0.75, 0.1])[:, None], colour)
    ]
    if sleeve:
        out += sleeves(
            body,
            colour,
            sleeve,
            **{
                **dict(
                    wide=((-0.16, 0.1), (-0.07, 0.5), (0.05, 0.95), (sleeve or 1, 1.3)),
                    folds=0.12 if sleeve < 1 else 0.3,
                ),
                **k,
            },
        )
    if placket:
        out.append(stroke(body.trunk, [(-9, 4), (-20, 4), (low, 4)], 0.2, cloth_tones(colour)[1], 0.85, 9, False))
        out += [stud(body.trunk, y, 0, 0.42, buttons, 0.8, 0.3, 8) for y in np.arange(-12, low + 2, -5)]
    return out + collar(body, colour, jacket=not sleeve)


def vest(body, colour, low=-38, v=-21, grow=1.15, buttons=GOLD, edge=None, points=3.6, half=180):
    """A waistcoat with a deep neck and two points below."""
    trunk, outline = body.trunk, [
        (0, v),
        (8, v + 1.5),
        (24, v + 6),
        (45, -8.8),
        (58, -8.6),
        (64, -11.6),
        (74, -13.8),
        (90, -14.5),
    ]
    outline += [
        (106, -13.8),
        (116, -11.6),
        (122, -8.6),
        (140, -7.9),
        (160, -7.3),
        (180, -7),
    ]  # round the armholes to the neck
    f, top = np.array([p for p in outline if p[0] <= half]).T
    f, top, a = np.r_[f[:0:-1], f], np.r_[top[:0:-1], top], np.r_[-f[:0:-1], f]
    bot = np.interp(f, [0, 4, 12, 40, 180], [low, low - points * 0.3, low - points, low, low + 0.5])
    q = np.linspace(0, 1, 9)[:, None]
    grow += 0.3 * (not body.boy)
    near = 0.6 if half == 180 else 0.2  # below a jacket it must not come through
    k = dict(taper=False, pull=near + 0.15)
    out = [sheet(trunk, top * (1 - q) + bot * q, a, grow, colour, pull=near)]
    for s in (-1, 1):
        if edge:
            out.append(
                stroke(
                    trunk,
                    [(-8.6, 45 * s), (v + 6, 24 * s), (v + 1.2, 8 * s), (v - 0.5, 2 * s)],
                    0.55,
                    edge,
                    grow + 0.12,
                    11,
                    **k,
                )
            )
        if half == 180:
            out.append(
                stroke(trunk, [(-31, 26 * s), (-30.6, 48 * s)], 0.8, cloth_tones(colour)[1], grow + 0.12, 5, **k)
            )
            out.append(
                stroke(
                    trunk,
                    [(-15, 58 * s), (-24, 46 * s), (low, 40 * s)],
                    0.24,
                    cloth_tones(colour)[1],
                    grow + 0.12,
                    9,
                    pull=0.75,
                )
            )
    out.append(stroke(trunk, [(v, 3), (low, 3)], 0.2, cloth_tones(colour)[2], grow + 0.12, 9, **k))
    return out + [stud(trunk, y, 0, 0.62, buttons, grow + 0.3) for y in np.arange(v - 1.5, low, -3.8)]


def jacket(
    body, colour, low=-50, gap=16, grow=1.5, sleeve=1.92, cuff=None, wide=None, edge=None, flare=1.6, tails=None, **k
):
    """An open jacket; `tails` lengthens the back."""
    trunk = body.trunk
    a = np.linspace(gap, 360 - gap, 37)[None]
    f = np.minimum(a, 360 - a)
    bot = (
        low + 0 * a
        if tails is None
        else np.interp(f, [gap, 60, 105, 122, 172, 180], [low, low - 1, low - 4, tails + 6, tails, -56])
    )
    v = np.r_[0, 0.03, np.linspace(0.08, 1, 13)][:, None]
    top = np.interp(f, [30, 75], [-8.0, -6.2])  # in front the shirt's collar has room
    y = top * (1 - v) + bot * v
    g = (
        grow
        + flare * smoothstep(-30, -52, y)
        + np.interp(y, [-58, -50, -40], [4.5, 0.6, 0])
        + np.interp(y, [-9, -6], [0, -0.6])
    )
    in_ = np.interp(y, [-26, -8], [0, 24])  # the front edge leaves the neck free
    aa = a + np.where(a < 180, in_, -in_) * np.abs(1 - a / 180) ** 3
    m = sheet(trunk, np.maximum(y, -57.5), aa, g, colour)
    drop = np.minimum(y + 57.5, 0).ravel() * body.up  # below the trunk the cloth hangs
    m.points[:, 1] += drop
    if tails is not None:  # what hangs below the trunk follows as a skirt does
        hang = smoothstep(2, 14, -drop)
        m.shares = {n: w * (1 - hang) for n, w in m.shares.items()} | {
            n: w * hang
            for n, w in chain_shares(
                'skirt', [q * body.up for q in SKIRT], np.minimum(m.points, [99, -46 * body.up, 99]), 'hips'
            ).items()
        }
    dark = cloth_tones(colour)[2] if rgb(colour).max() > 0.3 else rgb(colour) * 1.7 + 0.05
    out = [
        m,
        stroke(
            trunk, [(-12.5, 118), (-14.8, 150), (-15.2, 180), (-14.8, 210), (-12.5, 242)], 0.26, dark, grow + 0.25, 13
        ),
        stroke(trunk, [(-15.4, 180), (-28, 180), (max(low, -52), 180)], 0.22, dark, grow + 0.3, 9),
    ]
    wide = wide or ((-0.16, 0.3), (-0.1, 0.7), (0, 1.15), (1, 1.3), (2, 1.5))
    out += sleeves(body, colour, sleeve, wide, cuff, **k)
    if edge:
        for s in (-1, 1):
            e = [
                (yy, s * (gap + np.interp(yy, [-26, -8], [0, 24]) + 0.5))
                for yy in np.linspace(-9, max(low, -56) + 0.3, 7)
            ]
            out.append(stroke(trunk, e, 0.6, edge, grow + 0.15 + 0, 14, False))
    return out


def belt(body, y, colour, buckle=GOLD, wide=2.4, grow=1.1, studs=None):
    out = [band(body.trunk, y, wide, colour, grow)]
    q = np.array([-1, -0.55, 0.55, 1])
    P = body.trunk(y + q[:, None] * wide * 0.62, q[None] * 13, grow + 0.45)
    t = np.delete(grid(P), [4, 13], 0)  # a frame: the middle is open
    lit, shade, ink = cloth_tones(buckle)
    out += pin([Mesh('buckle', P, t, lit, shade, line=0.8, ink=hexcode(ink))], body.trunk, y)
    return out + [stud(body.trunk, y, a, 0.45, studs, grow, 0.5, 6) for a in (range(30, 340, 20) if studs else ())]
