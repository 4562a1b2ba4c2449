"""A place as parts, its light, and its picture in three layers. Centimetres; the ground is y = 0, people look along +z."""
import numpy as np

from drawing.pictures import defocused, softened
from drawing.tracing import FAR, MIDDLE, NEAR, without_grain
from ground.colours import rgb
from ground.vectors import mix, smoothstep


def screen_colours(c, exposure=1.0):
    """Linear light to a picture: bright colours run softly into white."""
    c = np.maximum(c, 0) * exposure
    v = np.maximum(c.max(-1, keepdims=True), 1e-6)
    k = np.where(v > 0.66, 0.66 + 0.34 * np.tanh((v - 0.66) / 0.36), v)
    c = c * k / v
    c = np.sqrt(np.clip(mix(c, k + 0 * c, 0.55 * smoothstep(1.0, 5.0, v)), 0, 1))
    g = c @ np.array([0.3, 0.55, 0.15])
    return np.clip(mix(g[..., None], c, 1.12), 0, 1)


def develop(raw, light, blur=(0, 0, 0)):
    """Three pictures with transparency, in the colours of the screen: light, thin ink, haze, glow."""
    out, e, h = [], light.get('exposure', 1.0), raw.shape[1]
    haze, reach = light.get('haze', ('#000000', 1e9))
    for q, b in zip(raw, blur):
        colour, a, n, d = q[..., :3], q[..., 3:4], q[..., 13:16], q[..., 16:17]
        guide = np.ascontiguousarray(np.dstack([n, d, a]), 'f4')
        c = colour * without_grain(q[..., 4:7], guide, 5, 0.5) + without_grain(q[..., 7:10], guide, 3, 0.16)
        solid = d < 9e4  # else the sky
        if light.get('snow'):
            lies = smoothstep(0.45, 0.85, n[..., 1:2]) * (d > light.get('outside', 0)) * solid * light['snow']
            c = mix(c, (c.mean(-1, keepdims=True) + 0.05) * np.array([1.5, 1.65, 1.9]), lies)
        c = c * (1 - light.get('ink', 0.4) * edges(n, d) * solid)
        c = np.where(solid, mix(c, rgb(haze) ** 2.0, 1 - np.exp(-((d / reach) ** 1.3))), c) + softened(
            q[..., 10:13], h / 200
        )
        c = c * a
        if b:
            c, a = defocused(c, b * h), defocused(a, b * h)
        g = np.clip(c * e - 0.9, 0, 6)  # what is too bright spills over
        g = np.clip(0.20 * softened(g, h / 150) + 0.16 * softened(g, h / 45) + 0.10 * softened(g, h / 14), 0, 1)
        c = screen_colours(c / np.maximum(a, 1e-4), e) * a
        c = c + (1 - c) * np.sqrt(g) * 0.8 * np.clip(g * 12, 0, 1)
        a = np.maximum(a, c.max(-1, keepdims=True))
        out.append(np.dstack([np.clip(c / np.maximum(a, 1e-4), 0, 1), a]))
    outside = raw[FAR][..., 16:17] > light['outside'] if 'outside' in light else None
    if light.get('rain'):
        rain(out, light['rain'], outside)
    if light.get('snow'):
        snow(out, outside)
    return out


def edges(n, d):
    """Where a surface bends or another one begins."""
    z = np.log(np.maximum(d[..., 0], 1))
    e = sum(
        np.abs(np.roll(n, 1, i) - n).sum(-1) * 0.22 + 6 * np.abs(np.roll(z, 1, i) + np.roll(z, -1, i) - 2 * z)
        for i in (0, 1)
    )
    e[[0, -1]], e[:, [0, -1]] = 0, 0
    return np.clip(e, 0, 1)[..., None]


def rain(layers, much, outside=None, seed=8):
    """Fine streaks behind the people, long ones before them; seen from a room (outside: where the weather is) only behind the window."""
    from PIL import Image, ImageDraw, ImageFilter

    g = np.random.default_rng(seed)
    h, w = layers[0].shape[:2]
    drops = (
        ((MIDDLE, 700, 0.05, 1, 0.22), (NEAR, 150, 0.13, 2.2, 0.26))
        if outside is None
        else ((FAR, 900, 0.07, 1.4, 0.4),)
    )
    for k, n, long, wide, thick in drops:
        im = Image.new('L', (w * 2, h * 2))
        d = ImageDraw.Draw(im)
        for _ in range(int(n * much * max(w / h, 0.6))):
            x, y, l = g.random() * w * 2, g.uniform(-0.1, 1) * h * 2, h * 2 * long * g.uniform(0.5, 1.2)
            d.line((x, y, x - l * 0.07, y + l), fill=int(255 * g.uniform(0.4, 1)), width=max(1, round(wide * h / 900)))
        a = (
            np.array(im.resize((w, h), Image.BOX).filter(ImageFilter.GaussianBlur(wide * h / 2400)), float)[..., None]
            / 255
            * thick
            * (1 if outside is None else outside)
        )
        q = layers[k]
        c = q[..., :3] * q[..., 3:] * (1 - a) + np.array([0.88, 0.93, 1.0]) * a
        q[..., 3:] = q[..., 3:] * (1 - a) + a
        q[..., :3] = c / np.maximum(q[..., 3:], 1e-4)


def snow(layers, outside=None, seed=9):
    """Flakes behind the people and large ones before them; seen from a room (outside: where the weather is) only behind the window."""
    g = np.random.default_rng(seed)
    h, w = layers[0].shape[:2]
    for k, n, size in ((FAR, 420, 0.0022), (MIDDLE, 240, 0.0034), (NEAR, 34, 0.010))[: 1 if outside is not None else 3]:
        a = np.zeros((h, w, 1))
        for _ in range(int(n * max(w / h, 0.6))):
            x, y, r = g.random() * w, g.random() * h, h * size * g.uniform(0.5, 1.3)
            x0, y0, x1, y1 = int(max(x - 2 * r, 0)), int(max(y - 2 * r, 0)), int(x + 2 * r + 2), int(y + 2 * r + 2)
            v, u = np.mgrid[y0 : min(y1, h), x0 : min(x1, w)]
            a[y0:y1, x0:x1, 0] = np.maximum(
                a[y0:y1, x0:x1, 0], 0.85 * smoothstep(1.25, 0.45, np.hypot(u - x, v - y) / r)
            )
        a = a if outside is None else a * outside
        q = layers[k]
        c = q[..., :3] * q[..., 3:] * (1 - a) + np.array([0.93, 0.96, 1.0]) * a
        q[..., 3:] = q[..., 3:] * (1 - a) + a
        q[..., :3] = c / np.maximum(q[..., 3:], 1e-4)
