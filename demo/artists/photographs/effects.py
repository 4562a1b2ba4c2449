"""What a photographer adds: things in the air, the glow of bright places, the tint of a mood. Pictures are float RGB, places 0..1."""
import numpy as np
from scipy.ndimage import gaussian_filter

from drawing.pictures import softened
from ground.colours import hexcode, rgb
from ground.vectors import mix, smoothstep


def blot(im, x, y, r, shape, colour, strength=1.0, turn=0.0, add=False):
    """One small thing: `shape` tells how much of it covers (u, v), its own -1..1 frame."""
    h, w = im.shape[:2]
    px, py, r = x * w, y * h, r * w
    x0, x1, y0, y1 = (
        int(max(px - 1.5 * r, 0)),
        int(min(px + 1.5 * r + 2, w)),
        int(max(py - 1.5 * r, 0)),
        int(min(py + 1.5 * r + 2, h)),
    )
    if x1 <= x0 or y1 <= y0:
        return
    v, u = np.mgrid[y0:y1, x0:x1].astype(float)
    u, v = (u - px) / r, (v - py) / r
    c, s = np.cos(turn), np.sin(turn)
    k = (strength * np.clip(shape(u * c + v * s, v * c - u * s), 0, 1))[..., None]
    im[y0:y1, x0:x1] = im[y0:y1, x0:x1] + k * rgb(colour) if add else mix(im[y0:y1, x0:x1], rgb(colour), k)


disc = lambda u, v: smoothstep(1.0, 0.72, np.hypot(u, v)) * (0.85 + 0.15 * smoothstep(0.6, 0.95, np.hypot(u, v)))
glow = lambda u, v: np.exp(-4 * (u * u + v * v)) * smoothstep(1.5, 1.0, np.hypot(u, v))
star = lambda u, v: np.clip(
    1.25 * np.exp(-9 * np.sqrt(np.abs(u * v)) - 1.6 * np.hypot(u, v)) + np.exp(-60 * (u * u + v * v)), 0, 1
) * smoothstep(1.2, 0.7, np.hypot(u, v))
paper = lambda soft: lambda u, v: smoothstep(1 + soft, 1 - soft, np.abs(u) / 0.62) * smoothstep(
    1 + soft, 1 - soft, np.abs(v) / 0.9
)
petal = lambda soft: lambda u, v: smoothstep(1 + soft, 1 - soft, np.hypot(u / (0.62 - 0.25 * v), v / 0.95))
drop = lambda u, v: smoothstep(0.035, 0.0, np.abs(u)) * smoothstep(1.0, 0.2, np.abs(v))


def note(u, v):
    """A quaver: head, stem, flag."""
    u, v = u * 3.2 + 0.4, v * 3.2 + 1.2
    d = np.minimum(
        np.hypot((u + 0.3 * (v - 2)) / 1.15, (v - 2) / 0.8) - 0.85, np.maximum(np.abs(u - 0.75) - 0.13, np.abs(v) - 2)
    )
    d = np.minimum(d, np.maximum(np.abs(v + 1.5 - 0.9 * (u - 0.75)) - 0.38, np.abs(u - 1.4) - 0.7))
    return smoothstep(0.1, -0.1, d)


heart = lambda u, v: smoothstep(0.08, -0.08, (u * u * 1.3 + (0.15 - v * 1.1 - np.abs(u) * 0.75) ** 2) - 0.62)
leaf = lambda u, v: smoothstep(0.06, -0.06, np.abs(u) - 0.42 * np.cos(np.clip(v, -1, 1) * np.pi / 2) ** 0.8) * (
    np.abs(v) < 1
)
shard = lambda u, v: (0.45 + 0.55 * smoothstep(-0.1, 0.1, u + 0.4 * v)) * smoothstep(
    0.05, -0.05, np.abs(u) * 1.5 + np.abs(v) * 0.95 - 0.9
)
bubble = lambda u, v: smoothstep(1.0, 0.94, np.hypot(u, v)) * (
    0.10 + 0.75 * smoothstep(0.7, 1.0, np.hypot(u, v)) + 0.9 * smoothstep(0.24, 0.14, np.hypot(u + 0.4, v + 0.42))
)


def feather(u, v):
    """A bent quill with barbs."""
    u = u - 0.22 * v * v
    w = 0.34 * np.clip(1 - ((v + 0.15) / 0.85) ** 2, 0, 1) ** 0.7 * (1 - 0.18 * (np.sin(v * 23 + 9 * np.abs(u)) > 0.75))
    return np.maximum(
        smoothstep(0.05, -0.05, np.abs(u) - w) * (np.abs(v) < 1), smoothstep(0.05, 0.02, np.abs(u)) * (np.abs(v) < 0.98)
    )


def bolt(u, v):
    """Lightning, thin at its end."""
    x = 0.25 * np.interp(v, [-1, -0.45, -0.3, 0.15, 0.3, 1], [0.8, -0.6, 0.5, -0.5, 0.5, -0.3])
    return smoothstep(0.075, 0.0, np.abs(u - x) - 0.03 * (1 - v)) * (np.abs(v) < 1)


SHAPES = dict(flakes=disc, hearts=heart, leaves=leaf, shards=shard, feathers=feather)


def air(im, kind, n, colours, size=0.02, near=0, seed=1, keep=()):
    """Many of a kind; near: those large, blurred ones right before the lens. keep: circles (x, y, r) that stay free."""
    g = np.random.default_rng(seed)
    for i in range(n + near):
        x, y, close = g.random(), g.random(), i >= n
        r = size * (g.uniform(2.6, 4.5) if close else g.uniform(0.45, 1.3))
        if any(np.hypot(x - a, y * im.shape[0] / im.shape[1] - b) < q + r for a, b, q in keep) and kind != 'rain':
            continue
        c = colours[i % len(colours)]
        if kind == 'confetti':
            shade = g.uniform(0.72, 1.12)
            blot(
                im,
                x,
                y,
                r,
                paper(0.5 if close else 0.08),
                hexcode(rgb(c) * shade),
                0.8 if close else 1,
                g.uniform(0, 6.3),
            )
        elif kind == 'petals':
            blot(
                im,
                x,
                y,
                r,
                petal(0.6 if close else 0.1),
                hexcode(rgb(c) * g.uniform(0.9, 1.05)),
                0.75 if close else 0.95,
                g.uniform(0, 6.3),
            )
        elif kind == 'rain':
            blot(im, x, y, r * 6, drop, c, g.uniform(0.2, 0.6), 0.10)
        elif kind == 'stars':
            blot(im, x, y, r * 2.2, star, c, g.uniform(0.5, 1), 0, True)
        elif kind in SHAPES:
            shine = hexcode(rgb(c) * g.uniform(0.85, 1.08))
            blot(
                im,
                x,
                y,
                r * 1.2,
                SHAPES[kind],
                shine,
                0.7 if close else 0.95,
                g.uniform(-0.5, 0.5) if kind == 'hearts' else g.uniform(0, 6.3),
                kind == 'shards',
            )
        elif kind == 'bubbles':
            blot(im, x, y, r, bubble, c, 0.5 if close else 0.85, 0, True)
        elif kind == 'bolts':
            blot(im, x, y, r * 1.6, bolt, c, 0.9, g.uniform(-0.7, 0.7), True)
        elif kind == 'sparkle':
            blot(im, x, y, r * 2.2, star, c, 1, 0, True)
        elif kind == 'notes':
            blot(im, x, y, r, note, c, 0.95, g.uniform(-0.3, 0.3))
        else:  # lights far out of focus, dust in the sun
            blot(im, x, y, r, disc, c, g.uniform(0.10, 0.45), 0, True)


def finish(im, tint=None, shine=0.28, soft=0.12, dark=0.3, rich=1.08):
    """Glow of what is bright, a soft veil, a colour for the shadows, darker corners."""
    h, w = im.shape[:2]
    im = im.astype('f4')
    b = np.clip(im - 0.82, 0, 1)
    im = im + shine * (softened(b, h / 130) + softened(b, h / 28))
    veil = softened(im, h / 60)
    im = mix(im, 1 - (1 - np.clip(im, 0, 1)) * (1 - np.clip(veil, 0, 1) ** 1.5), soft)
    l = im.mean(-1, keepdims=True)
    im = l + (im - l) * rich
    if tint:
        im = im + (rgb(tint) - 0.5).astype('f4') * 0.16 * (1 - np.clip(l, 0, 1)) ** 2
    y, x = np.linspace(0, 1, h, dtype='f4')[:, None], np.linspace(0, 1, w, dtype='f4')[None]
    im = im * (1 - dark * smoothstep(0.42, 0.86, np.hypot(x - 0.5, (y - 0.46) * 0.92)))[..., None]
    return np.where(im > 0.9, 0.9 + 0.1 * np.tanh((im - 0.9) / 0.1), im)


def speed(im, w, h, y):
    """A picture's colours near the row y, torn into streaks."""
    n = len(im)
    band = np.clip(int(y) + np.linspace(-0.22, 0.22, h) * n, 0, n - 1).astype(int)
    g = np.random.default_rng(5)
    c = gaussian_filter(im[band].mean(1), (h / 30, 0))
    c = c + (c - c.mean(-1, keepdims=True)) * 0.8
    x, v = np.linspace(0, 1, w)[None, :, None], np.arange(h)[:, None]
    out = c[:, None] * (0.45 + 0.75 * x) + 0.25 * np.exp(-(((x - 0.7) / 0.35) ** 2))
    for _ in range(90):
        at, thick, start, long = g.uniform(0, h), g.uniform(0.8, 5), g.uniform(-0.3, 1), g.uniform(0.15, 0.7)
        t = (x[..., 0] - start) / long
        k = np.clip(1 - np.abs(v - at) / (thick * np.clip(t, 0.05, 1)), 0, 1) * (t > 0) * (t < 1) * g.uniform(0.1, 0.5)
        out = out + k[..., None] * (0.5 + 0.5 * out)
    return np.clip(out, 0, 1)
