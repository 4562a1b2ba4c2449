"""Skies, painted on a dome: colours from above to the horizon, clouds of many puffs, sun, moon, stars."""
import numpy as np
from scipy.ndimage import gaussian_filter, map_coordinates, zoom

from ground.colours import rgb
from ground.vectors import mix, smoothstep

W, H = 4096, 1024  # all round, and from straight above down to the horizon


def fine(k):
    global W, H
    W, H = 4096 * k, 1024 * k


def soft(rng, a, b):
    """Uneven in a x b fields, a little finer unevenness on it."""
    s = 0
    for i in range(4):
        q = rng.random((a * 2**i + 2, b * 2**i + 2))
        s = s + zoom(q, (H / q.shape[0], W / q.shape[1]), order=1)[:H, :W] / 2**i
    return (s - s.min()) / (s.max() - s.min())


def sky(
    colours,
    sun=None,
    clouds=0,
    lit='#ffffff',
    dark='#9fb4e0',
    streaks=0.0,
    stars=0,
    moon=None,
    bright=1.0,
    seed=3,
    low=0.86,
    aurora=None,
):
    """colours: (height 0..1 from above, colour) rows; sun, moon: (degrees to the right of -z, height in degrees, size, colour)."""
    rng = np.random.default_rng(seed)
    y, x = np.mgrid[0:H, 0:W].astype('f4')
    v = y / H
    im = np.stack([np.interp(v, [q[0] for q in colours], [rgb(q[1])[k] for q in colours]) for k in range(3)], -1)
    spot = lambda az, el: ((0.5 + az / 360) * W, (1 - el / 90) * H)
    far = lambda px, py: np.hypot(np.minimum(np.abs(x - px), W - np.abs(x - px)), y - py) / W * 360
    if streaks:
        s = smoothstep(0.52, 0.8, soft(rng, 24, 10)) * smoothstep(0.05, 0.35, v) * smoothstep(1.0, 0.8, v)
        im = mix(im, rgb(lit), (streaks * s)[..., None])
    if aurora:  # curtains: they hang from waving lines, bright below, torn into rays
        for i in range(5):
            k, at = rng.uniform(0, 6.3, 3), 0.34 + 0.13 * i
            u = x / W * 2 * np.pi
            edge = at + 0.07 * np.sin(3 * u + k[0]) + 0.045 * np.sin(7 * u + k[1]) + 0.02 * np.sin(17 * u + k[2])
            ray = 0.55 + 0.45 * np.sin(90 * u + 9 * np.sin(11 * u + k[0]) + k[1]) * np.sin(37 * u + k[2])
            up = (edge - v) / 0.30
            c = mix(rgb(aurora[0]), rgb(aurora[1]), np.clip(up, 0, 1)[..., None])
            im = (
                im
                + c
                * (
                    0.62
                    * smoothstep(-0.06, 0.02, up)
                    * np.clip(1 - up, 0, 1) ** 1.6
                    * ray
                    * (0.5 + 0.5 * np.sin(2 * u + k[1]))
                )[..., None]
            )
    for _ in range(stars):
        px, py, b, k = int(rng.random() * (W - 9)) + 4, int(H * 0.92 * rng.random()) + 4, rng.random() ** 5, W // 4096
        im[py : py + k, px : px + k] += 0.5 + 1.5 * b
        if b > 0.3:
            im[py - k : py + 2 * k, px : px + k] += b
            im[py : py + k, px - k : px + 2 * k] += b
    if sun:
        d = far(*spot(*sun[:2]))
        im = im + rgb(sun[3]) * (0.75 * np.exp(-d / 9) + 0.30 * np.exp(-d / 28))[..., None]
        im = mix(im, np.array([1, 0.97, 0.88]) * 2.6, smoothstep(sun[2] * 1.08, sun[2] * 0.96, d)[..., None])
    sx = spot(*(sun or moon or (20, 40))[:2])[0]
    c, a = np.tile(mix(rgb(dark), rgb(lit), 0.6), (H, W, 1)), np.zeros((H, W), 'f4')
    for i in range(clouds):  # far ones lie low and are small
        near = (i + 0.5) / clouds
        by, cx = (
            H * (low - 0.62 * near + 0.06 * rng.standard_normal()),
            (0.5 + (rng.uniform(-0.12, 0.12) if i % 2 else rng.uniform(-0.5, 0.5))) * W,
        )
        wide = W * (0.025 + 0.085 * near) * rng.uniform(0.6, 1.5)
        to = 1 if ((sx - cx + W / 2) % W - W / 2) > 0 else -1
        for _ in range(int(210 + 150 * near)):
            t = np.clip(rng.normal(0, 0.42), -1, 1)
            up = (1 - t * t) ** 0.9 * rng.random() ** 0.8
            r = wide * (0.040 + 0.115 * (1 - abs(t)) * (1 - 0.55 * up)) * rng.uniform(0.6, 1.2)
            px, py = cx + t * wide, by - up * wide * 0.50
            x0, y0, n = int(px - r * 1.2), int(py - r * 1.2), int(r * 2.4) + 2
            yy = np.arange(max(y0, 0), min(y0 + n, H))
            if len(yy) < 2:
                continue
            xx = np.arange(x0, x0 + n)
            u, w = (xx[None] - px) / r, (yy[:, None] - py) / r
            k = smoothstep(1.0, 0.80, np.hypot(u, w)) * smoothstep(by + r * 0.35, by - r * 0.2, yy)[:, None]
            l = np.clip(0.42 + 0.55 * up - 0.42 * w + 0.26 * u * to, 0, 1)[..., None]
            colour = mix(rgb(dark), rgb(lit), smoothstep(0.34, 0.70, l))
            ix = np.ix_(yy, xx % W)
            c[ix] = mix(c[ix], colour, k[..., None])
            a[ix] = np.maximum(a[ix], k)
    if clouds:  # uneven edges
        q = [(soft(rng, 40, 160) - 0.5) * W / 125 for _ in (0, 1)]
        go = lambda m: map_coordinates(m, [y + q[0], x + q[1]], order=1, mode='nearest')
        a = go(a) * smoothstep(1.02, 0.9, v)
        c = np.stack([go(c[..., i]) for i in range(3)], -1)
        im = mix(im, c, (gaussian_filter(a, 0.8) * (0.96 - 0.35 * smoothstep(0.7, 1.0, v)))[..., None])
    if moon:
        d = far(*spot(*moon[:2]))
        im = im + rgb(moon[3]) * (0.35 * np.exp(-d / 5) + 0.12 * np.exp(-d / 20))[..., None]
        im = mix(
            im,
            rgb('#fff6dc') * 1.5 * (0.86 + 0.14 * smoothstep(0.4, 0.6, soft(rng, 60, 240)))[..., None],
            smoothstep(moon[2] * 1.06, moon[2] * 0.96, d)[..., None],
        )
    im = np.maximum(im, 0) ** 2.0 * bright
    return np.dstack([im, np.ones((H, W))]).astype('f4')
