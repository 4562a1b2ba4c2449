"""What a photographer adds: things in the air, the glow of bright places, the tint of a mood."""
import numpy as np
from scipy.ndimage import gaussian_filter

from drawing.pictures import softened
from ground.colours import rgb
from ground.vectors import mix, smoothstep

# ---- Small things: how much of them covers a place; x to the right, y down, -1 to 1


def inside(distance, soft=0.06):
    """1 where a distance to the edge is negative, 0 where it is positive, soft between."""
    return smoothstep(soft, -soft, distance)


def disc(x, y):
    away = np.hypot(x, y)
    return smoothstep(1.0, 0.72, away) * (0.85 + 0.15 * smoothstep(0.6, 0.95, away))


def star(x, y):
    away = np.hypot(x, y)
    rays = 1.25 * np.exp(-9 * np.sqrt(np.abs(x * y)) - 1.6 * away)
    return np.clip(rays + np.exp(-60 * away**2), 0, 1) * smoothstep(1.2, 0.7, away)


def paper(x, y, soft):
    return inside(np.abs(x) / 0.62 - 1, soft) * inside(np.abs(y) / 0.9 - 1, soft)


def petal(x, y, soft):
    return inside(np.hypot(x / (0.62 - 0.25 * y), y / 0.95) - 1, soft)


def drop(x, y):
    return smoothstep(0.035, 0.0, np.abs(x)) * smoothstep(1.0, 0.2, np.abs(y))


def note(x, y):
    """A quaver."""
    x, y = x * 3.2 + 0.4, y * 3.2 + 1.2
    head = np.hypot((x + 0.3 * (y - 2)) / 1.15, (y - 2) / 0.8) - 0.85
    stem = np.maximum(np.abs(x - 0.75) - 0.13, np.abs(y) - 2)
    flag = np.maximum(np.abs(y + 1.5 - 0.9 * (x - 0.75)) - 0.38, np.abs(x - 1.4) - 0.7)
    return inside(np.minimum.reduce([head, stem, flag]), 0.1)


def heart(x, y):
    return inside(x * x * 1.3 + (0.15 - y * 1.1 - np.abs(x) * 0.75) ** 2 - 0.62, 0.08)


def leaf(x, y):
    return inside(np.abs(x) - 0.42 * np.cos(np.clip(y, -1, 1) * np.pi / 2) ** 0.8) * (np.abs(y) < 1)


def shard(x, y):
    facets = 0.45 + 0.55 * smoothstep(-0.1, 0.1, x + 0.4 * y)
    return facets * inside(np.abs(x) * 1.5 + np.abs(y) * 0.95 - 0.9, 0.05)


def bubble(x, y):
    away = np.hypot(x, y)
    gleam = smoothstep(0.24, 0.14, np.hypot(x + 0.4, y + 0.42))
    return smoothstep(1.0, 0.94, away) * (0.10 + 0.75 * smoothstep(0.7, 1.0, away) + 0.9 * gleam)


def feather(x, y):
    """A bent quill with barbs."""
    x = x - 0.22 * y * y
    barbs = 1 - 0.18 * (np.sin(y * 23 + 9 * np.abs(x)) > 0.75)
    half = 0.34 * np.clip(1 - ((y + 0.15) / 0.85) ** 2, 0, 1) ** 0.7 * barbs
    quill = smoothstep(0.05, 0.02, np.abs(x)) * (np.abs(y) < 0.98)
    return np.maximum(inside(np.abs(x) - half, 0.05) * (np.abs(y) < 1), quill)


def bolt(x, y):
    """Lightning, thin at its end."""
    middle = 0.25 * np.interp(y, [-1, -0.45, -0.3, 0.15, 0.3, 1], [0.8, -0.6, 0.5, -0.5, 0.5, -0.3])
    return smoothstep(0.075, 0.0, np.abs(x - middle) - 0.03 * (1 - y)) * (np.abs(y) < 1)


ANY = (0, 6.3)  # turned as chance wills
# shape, size; cover, soft: how strongly it covers and how soft its edge is, far away and close to the lens; faint: a
# cover that differs; tone: darker and brighter; turn; shines: it adds light.
KINDS = dict(
    confetti=dict(shape=paper, soft=(0.08, 0.5), cover=(1, 0.8), tone=(0.72, 1.12), turn=ANY),
    petals=dict(shape=petal, soft=(0.1, 0.6), cover=(0.95, 0.75), tone=(0.9, 1.05), turn=ANY),
    flakes=dict(shape=disc, size=1.2, cover=(0.95, 0.7), tone=(0.85, 1.08), turn=ANY),
    hearts=dict(shape=heart, size=1.2, cover=(0.95, 0.7), tone=(0.85, 1.08), turn=(-0.5, 0.5)),
    leaves=dict(shape=leaf, size=1.2, cover=(0.95, 0.7), tone=(0.85, 1.08), turn=ANY),
    shards=dict(shape=shard, size=1.2, cover=(0.95, 0.7), tone=(0.85, 1.08), turn=ANY, shines=True),
    feathers=dict(shape=feather, size=1.2, cover=(0.95, 0.7), tone=(0.85, 1.08), turn=ANY),
    bubbles=dict(shape=bubble, cover=(0.85, 0.5), shines=True),
    bolts=dict(shape=bolt, size=1.6, cover=(0.9, 0.9), turn=(-0.7, 0.7), shines=True),
    sparkle=dict(shape=star, size=2.2, cover=(1, 1), shines=True),
    notes=dict(shape=note, cover=(0.95, 0.95), turn=(-0.3, 0.3)),
    rain=dict(shape=drop, size=6, faint=(0.2, 0.6), turn=0.10),
    stars=dict(shape=star, size=2.2, faint=(0.5, 1), shines=True),
    lights=dict(shape=disc, faint=(0.10, 0.45), shines=True),  # far out of focus, or dust in the sun
)


def air(picture, kind, n, colours, size=0.02, near=0, seed=1, keep=()):
    """Many of a kind; near: those large, blurred ones right before the lens. keep: circles (x, y, r) that stay free."""
    chance, kind = np.random.default_rng(seed), KINDS[kind]
    some = lambda value: chance.uniform(*value) if isinstance(value, tuple) else value
    h, w = picture.shape[:2]
    for i in range(n + near):
        x, y, close = chance.random(), chance.random(), i >= n
        radius = size * (chance.uniform(2.6, 4.5) if close else chance.uniform(0.45, 1.3))
        if kind['shape'] != drop and any(np.hypot(x - u, y * h / w - v) < r + radius for u, v, r in keep):
            continue
        colour = rgb(colours[i % len(colours)]) * some(kind.get('tone', 1))
        cover = some(kind['faint']) if 'faint' in kind else kind['cover'][close]
        soft = dict(soft=kind['soft'][close]) if 'soft' in kind else {}
        covers = lambda x, y: cover * np.clip(kind['shape'](x, y, **soft), 0, 1)
        place = (x * w, y * h), radius * w * kind.get('size', 1), some(kind.get('turn', 0))
        blot(picture, *place, covers, np.clip(colour, 0, 1), kind.get('shines'))


def blot(picture, middle, radius, turn, covers, colour, shines=False):
    """One small thing."""
    h, w = picture.shape[:2]
    left, top = np.clip(np.subtract(middle, 1.5 * radius), 0, (w, h)).astype(int)
    right, bottom = np.clip(np.add(middle, 1.5 * radius + 2), 0, (w, h)).astype(int)
    if right <= left or bottom <= top:
        return
    y, x = np.mgrid[top:bottom, left:right].astype(float)
    x, y = (x - middle[0]) / radius, (y - middle[1]) / radius
    cos, sin = np.cos(turn), np.sin(turn)
    cover = covers(x * cos + y * sin, y * cos - x * sin)[..., None]
    part = picture[top:bottom, left:right]
    part[:] = part + cover * colour if shines else mix(part, colour, cover)


# ---- The whole picture


def finish(picture, tint=None, glow=0.28, veil=0.12, dark=0.3, rich=1.08):
    """Glow of what is bright, a soft veil, a colour for the shadows, darker corners."""
    h, w = picture.shape[:2]
    picture = picture.astype('f4')
    bright = np.clip(picture - 0.82, 0, 1)
    picture = picture + glow * (softened(bright, h / 130) + softened(bright, h / 28))
    hazy = 1 - (1 - np.clip(picture, 0, 1)) * (1 - np.clip(softened(picture, h / 60), 0, 1) ** 1.5)
    picture = mix(picture, hazy, veil)
    grey = picture.mean(-1, keepdims=True)
    picture = mix(grey, picture, rich)
    if tint:
        picture = picture + (rgb(tint) - 0.5).astype('f4') * 0.16 * (1 - np.clip(grey, 0, 1)) ** 2
    y, x = np.linspace(0, 1, h, dtype='f4')[:, None], np.linspace(0, 1, w, dtype='f4')
    picture = picture * (1 - dark * smoothstep(0.42, 0.86, np.hypot(x - 0.5, (y - 0.46) * 0.92)))[..., None]
    return np.where(picture > 0.9, 0.9 + 0.1 * np.tanh((picture - 0.9) / 0.1), picture)


def speed(picture, w, h, row):
    """A picture's colours near a row, torn into streaks."""
    chance, height = np.random.default_rng(5), len(picture)
    rows = np.clip(int(row) + np.linspace(-0.22, 0.22, h) * height, 0, height - 1).astype(int)
    colour = gaussian_filter(picture[rows].mean(1), (h / 30, 0))
    colour = mix(colour.mean(-1, keepdims=True), colour, 1.8)
    x, y = np.linspace(0, 1, w)[:, None], np.arange(h)[:, None]
    streaks = colour[:, None] * (0.45 + 0.75 * x) + 0.25 * np.exp(-(((x - 0.7) / 0.35) ** 2))
    for _ in range(90):
        at, thick, start, long = (chance.uniform(*span) for span in ((0, h), (0.8, 5), (-0.3, 1), (0.15, 0.7)))
        along = (x[:, 0] - start) / long
        streak = np.clip(1 - np.abs(y - at) / (thick * np.clip(along, 0.05, 1)), 0, 1) * (along > 0) * (along < 1)
        streaks = streaks + (streak * chance.uniform(0.1, 0.5))[..., None] * (0.5 + 0.5 * streaks)
    return np.clip(streaks, 0, 1)
