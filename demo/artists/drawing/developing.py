"""Traced light becomes pictures in the colours of the screen: thin ink, haze, glow, rain and snow."""
import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from drawing.pictures import defocused, softened
from drawing.tracing import FAR, MIDDLE, NEAR, SKY, without_grain
from ground.colours import rgb
from ground.vectors import mix, smoothstep

GREY = np.array([0.3, 0.55, 0.15])


def develop(layers, light, blur=(0, 0, 0)):
    """A picture with transparency of each layer that trace() found. blur: how unclear, in heights of the picture."""
    h = layers.shape[1]
    pictures = [
        exposed(surfaces(layer, light), layer['cover'][..., None], light, wide * h) for layer, wide in zip(layers, blur)
    ]
    outside = layers[FAR]['distance'][..., None] > light['outside'] if 'outside' in light else None
    if light.get('rain'):
        rain(pictures, light['rain'], outside)
    if light.get('snow'):
        snow(pictures, outside)
    return pictures


def surfaces(layer, light):
    """What comes from the surfaces to the eye, in linear light."""
    h = layer.shape[0]
    distance, normal = layer['distance'][..., None], layer['normal']
    solid = distance < SKY * 0.9
    colour = layer['colour'] * without_grain(layer['light'], layer, 5, 0.5) + without_grain(
        layer['shine'], layer, 3, 0.16
    )
    if light.get('snow'):
        lies = smoothstep(0.45, 0.85, normal[..., 1:2]) * (distance > light.get('outside', 0)) * solid * light['snow']
        colour = mix(colour, (colour.mean(-1, keepdims=True) + 0.05) * np.array([1.5, 1.65, 1.9]), lies)
    colour = colour * (1 - light.get('ink', 0.4) * edges(normal, distance[..., 0]) * solid)
    haze, reach = light.get('haze', ('#000000', 1e9))
    hazy = mix(colour, rgb(haze) ** 2.0, 1 - np.exp(-((distance / reach) ** 1.3)))
    return np.where(solid, hazy, colour) + softened(layer['air'], h / 200)


def exposed(colour, cover, light, blur):
    """As the screen shows it, with its transparency."""
    exposure, h = light.get('exposure', 1.0), len(colour)
    colour = colour * cover
    if blur:
        colour, cover = defocused(colour, blur), defocused(cover, blur)
    spilled = np.clip(colour * exposure - 0.9, 0, 6)  # what is too bright
    glow = sum(share * softened(spilled, h / part) for share, part in ((0.20, 150), (0.16, 45), (0.10, 14)))
    glow = np.clip(glow, 0, 1)
    colour = screen_colours(colour / np.maximum(cover, 1e-4), exposure) * cover
    colour = colour + (1 - colour) * np.sqrt(glow) * 0.8 * np.clip(glow * 12, 0, 1)
    cover = np.maximum(cover, colour.max(-1, keepdims=True))
    return np.dstack([np.clip(colour / np.maximum(cover, 1e-4), 0, 1), cover])


def screen_colours(linear, exposure=1.0):
    """Linear light to a picture: bright colours run softly into white."""
    linear = np.maximum(linear, 0) * exposure
    bright = np.maximum(linear.max(-1, keepdims=True), 1e-6)
    shown = np.where(bright > 0.66, 0.66 + 0.34 * np.tanh((bright - 0.66) / 0.36), bright)
    colour = mix(linear * shown / bright, shown, 0.55 * smoothstep(1.0, 5.0, bright))
    colour = np.sqrt(np.clip(colour, 0, 1))
    return np.clip(mix((colour @ GREY)[..., None], colour, 1.12), 0, 1)  # a little richer


def edges(normal, distance):
    """Where a surface bends or another one begins."""
    depth = np.log(np.maximum(distance, 1))
    edge = 0
    for axis in (0, 1):
        bend = np.abs(np.roll(normal, 1, axis) - normal).sum(-1)
        gap = np.abs(np.roll(depth, 1, axis) + np.roll(depth, -1, axis) - 2 * depth)
        edge = edge + bend * 0.22 + 6 * gap
    edge[[0, -1]], edge[:, [0, -1]] = 0, 0
    return np.clip(edge, 0, 1)[..., None]


def rain(pictures, much, outside=None, seed=8):
    """Fine streaks behind the people, long ones before; in a room only behind the window, where it is `outside`."""
    chance = np.random.default_rng(seed)
    h, w = pictures[0].shape[:2]
    for layer, n, long, wide, strong in (
        ((MIDDLE, 700, 0.05, 1, 0.22), (NEAR, 150, 0.13, 2.2, 0.26))
        if outside is None
        else ((FAR, 900, 0.07, 1.4, 0.4),)
    ):
        streaks = Image.new('L', (w * 2, h * 2))
        draw = ImageDraw.Draw(streaks)
        for _ in range(int(n * much * max(w / h, 0.6))):
            x, y, length = (
                chance.random() * w * 2,
                chance.uniform(-0.1, 1) * h * 2,
                h * 2 * long * chance.uniform(0.5, 1.2),
            )
            bright = int(255 * chance.uniform(0.4, 1))
            draw.line((x, y, x - length * 0.07, y + length), fill=bright, width=max(1, round(wide * h / 900)))
        streaks = streaks.resize((w, h), Image.BOX).filter(ImageFilter.GaussianBlur(wide * h / 2400))
        falls(pictures[layer], np.array(streaks, float)[..., None] / 255 * strong, (0.88, 0.93, 1.0), outside)


def snow(pictures, outside=None, seed=9):
    """Flakes behind the people, large ones before; in a room only behind the window, where it is `outside`."""
    chance = np.random.default_rng(seed)
    h, w = pictures[0].shape[:2]
    for layer, n, size in (
        ((FAR, 420, 0.0022), (MIDDLE, 240, 0.0034), (NEAR, 34, 0.010))
        if outside is None
        else ((FAR, 420, 0.0030), (FAR, 200, 0.0058))
    ):
        flakes = np.zeros((h, w, 1))
        for _ in range(int(n * max(w / h, 0.6))):
            x, y, r = chance.random() * w, chance.random() * h, h * size * chance.uniform(0.5, 1.3)
            left, top = int(max(x - 2 * r, 0)), int(max(y - 2 * r, 0))
            around = flakes[top : int(y + 2 * r + 2), left : int(x + 2 * r + 2), 0]
            rows, columns = np.ogrid[: around.shape[0], : around.shape[1]]
            away = np.hypot(columns + left - x, rows + top - y) / r
            np.maximum(around, 0.85 * smoothstep(1.25, 0.45, away), out=around)
        falls(pictures[layer], flakes, (0.93, 0.96, 1.0), outside)


def falls(picture, cover, colour, outside):
    """Lays something of one colour over a picture with transparency."""
    if outside is not None:
        cover = cover * outside
    shown = mix(picture[..., :3] * picture[..., 3:], np.array(colour), cover)
    picture[..., 3:] = mix(picture[..., 3:], 1, cover)
    picture[..., :3] = shown / np.maximum(picture[..., 3:], 1e-4)
