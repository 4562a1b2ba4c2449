"""Colours: '#rrggbb' in tables, three shares of 0..1 in programs."""
import numpy as np

from ground.vectors import mix, smoothstep


def rgb(code):
    return np.array([int(code[i : i + 2], 16) / 255 for i in (1, 3, 5)], float)


def hexcode(colour):
    return '#%02x%02x%02x' % tuple(int(round(v * 255)) for v in np.clip(colour, 0, 1))


def toned(code, bright):
    """The same colour, darker below 1 and lighter above."""
    return hexcode(rgb(code) * bright)


def paler(code, white):
    """With this share of white."""
    return hexcode(mix(rgb(code), np.ones(3), white))


def cloth_tones(colour):
    """Lit colour, shade and ink of a cloth: shade runs to violet, the more so the lighter the cloth."""
    lit = rgb(colour) if isinstance(colour, str) else np.array(colour, float)
    pale = smoothstep(0.75, 1.0, lit.min())
    shade = mix(lit * np.array([0.70, 0.55, 0.74]), lit * np.array([0.82, 0.70, 0.90]), pale)
    ink = mix(lit * np.array([0.46, 0.30, 0.46]), np.array([0.30, 0.16, 0.30]), 0.35 if lit.max() > 0.4 else 0.1)
    return lit, shade, ink
