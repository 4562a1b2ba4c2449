"""Pictures as arrays [row, column, colour], 0 to 1: other sizes, blur, layers."""
import numpy as np
from PIL import Image
from scipy.ndimage import gaussian_filter
from scipy.signal import fftconvolve


def resized(picture, w, h):
    """Any numbers at another size, smooth between the pixels."""
    picture = np.ascontiguousarray(picture, 'f4')
    layers = [Image.fromarray(picture[..., i]).resize((w, h), Image.BILINEAR) for i in range(picture.shape[2])]
    return np.stack([np.array(layer) for layer in layers], -1)


def as_image(picture):
    return Image.fromarray((np.clip(picture, 0, 1) * 255 + 0.5).astype('u1'))


def scaled(picture, w, h):
    """A photograph at another size, as sharp as it can be."""
    return np.array(as_image(picture).resize((w, h), Image.LANCZOS), float) / 255


def softened(picture, radius):
    """A wide blur, done small."""
    k = max(1, int(radius / 3))
    h, w = picture.shape[:2]
    padded = np.pad(picture, ((0, -h % k), (0, -w % k), (0, 0)), 'edge')
    small = padded.reshape(padded.shape[0] // k, k, padded.shape[1] // k, k, -1).mean((1, 3))
    small = gaussian_filter(small, (radius / k, radius / k, 0))
    return resized(small, padded.shape[1], padded.shape[0])[:h, :w]


def defocused(picture, radius):
    """Out of focus: lights become discs."""
    n = int(np.ceil(radius))
    y, x = np.mgrid[-n : n + 1, -n : n + 1]
    disc = np.clip(radius + 0.5 - np.hypot(x, y), 0, 1)
    picture = np.pad(picture, ((n, n), (n, n), (0, 0)), 'edge')
    return np.maximum(fftconvolve(picture, (disc / disc.sum())[..., None], 'valid', axes=(0, 1)), 0)


def laid_over(back, *layers):
    """Layers with alpha, one over the other."""
    colour = back[..., :3]
    for layer in layers:
        colour = colour * (1 - layer[..., 3:]) + layer[..., :3] * layer[..., 3:]
    return np.clip(colour, 0, 1)
