"""What all pictures are described with: the camera, the light on people, and the material of what they consist of."""
from dataclasses import dataclass

import numpy as np

from ground.vectors import unit


@dataclass
class Camera:
    eye: tuple
    at: tuple  # what it looks at
    fov: float  # how many degrees the picture shows from top to bottom
    roll: float = 0  # degrees that it is held aslant

    def axes(self):
        """Right, up and forward."""
        forward = unit(np.array(self.at, float) - self.eye)
        right = unit(np.cross(forward, [0, 1, 0]))
        up = np.cross(right, forward)
        cos, sin = np.cos(np.radians(self.roll)), np.sin(np.radians(self.roll))
        return right * cos + up * sin, up * cos - right * sin, forward

    def spread(self):
        """Half of what it shows from top to bottom, at a distance of 1."""
        return np.tan(np.radians(self.fov) / 2)

    def sees(self, place, radius, w, h):
        """Where a ball lies in a picture of this size: x, y and radius, in widths."""
        right, up, forward = self.axes()
        way = place - self.eye
        shown = way @ forward * 2 * self.spread() * w / h
        return 0.5 + way @ right / shown, 0.5 * h / w - way @ up / shown, radius / shown


@dataclass
class Light:
    """The light on people, in two tones. Colours are factors of a surface's own; directions look towards the light."""

    sun: tuple = (0.35, 0.55, 1)
    face_sun: tuple = None  # where hair throws its shadow on faces from; else as the sun
    lit: tuple = (1, 1, 1)
    shade: tuple = (1, 1, 1)
    edge: float = 0.5  # how far a surface has to look towards the sun to be lit, 0..1
    gloss: tuple = (1, 0.93, 0.9)
    # Light from behind draws a bright rim, on our right and on our left.
    rim: tuple = (0.5, 0.45, 0.5)
    rim2: tuple = (0, 0, 0)
    rim_height: float = 0.4  # how far above them it stands
    rim_width: float = 0.004  # in heights of the picture


@dataclass
class Material:
    """How a mesh is drawn."""

    unlit: bool = False  # drawn in its lit colour, whatever the light
    alpha: float = 1
    pull: float = 0  # centimetres that it is drawn nearer than it is, so that it lies on what is below
    receives: str = 'all'  # whose shadow falls on it: None, 'all', 'hair' (a face), 'locks' (hair's on hair)
    casts: str = 'all'  # None, 'all': a shadow on all, 'hair': also on faces and hair
    soft: float = 0.012  # how softly light turns into shade
    rim: bool = True  # whether light from behind shows on it
    hair: bool = False  # strands are drawn on it


@dataclass
class Surface:
    """What a part of a place is made of."""

    emit: float = 0  # how brightly it glows
    lights: float = 1  # how much of its glow falls on others; of a house with windows: how many are lit
    mirror: float = 0  # how much it mirrors, from 0.8 on as a looking-glass
    blur: float = 0.1  # how unclear it mirrors
    pattern: str = None  # one of PATTERNS in drawing/tracing.py
    size: float = 10  # of the pattern, in centimetres
    vary: float = 0.16  # how uneven its colour is
    alpha: float = 1
