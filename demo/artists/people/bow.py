"""A bow of ribbon: in the hair, and on costumes."""
import numpy as np

from ground.colours import rgb
from ground.meshes import Mesh, grid, tube
from ground.vectors import smoothstep


def bow(look, at, size=1.0, turn=np.eye(3), corners=12, rows=9):
    """Two bent loops with folds running from the knot, two ends, the knot."""
    lit, shade = rgb(look['trim']), rgb(look['trim_shade'])
    meshes = []
    for points, tone, details in [
        *(part for side in (-1, 1) for part in (loop(side, corners, rows), end(side))),
        knot(),
    ]:
        more = dict(line=1.0, ink=look['trim_ink'], casts='hair', soft=0.02, **details)
        mesh = Mesh('bow', points * size, grid(points, True), lit * tone, shade * tone, **more).turn(turn)
        mesh.points += at
        meshes.append(mesh)
    return meshes


def loop(side, corners, rows):
    far = np.linspace(0, 1, rows)
    path = np.stack([side * (0.3 + 4.7 * far), 0.2 * np.sin(far * 3) + 0.9 * far, 0.6 * np.sin(np.pi * far)], 1)
    high = 0.65 + 2.1 * far**0.75 * np.where(far > 0.95, 0.9, 1)
    deep = 0.3 + 1.15 * np.sin(np.pi * np.clip(far * 0.92, 0, 1)) ** 0.8
    points, _ = tube(path, high, deep, [0, 1, 0], corners)
    angle, far = np.arange(corners) / corners * 2 * np.pi, np.r_[0, far, 1][:, None]
    shine = smoothstep(0.35, 0.55, far) * smoothstep(0.85, 0.65, far) * smoothstep(0.80, 0.97, np.cos(angle - 1.0))
    folds = smoothstep(0.25, 0.8, np.cos(angle * 5 + 0.5)) * smoothstep(0.75, 0.1, far)
    return points, 1, dict(bias=0.10 - 0.55 * folds - 0.15 * smoothstep(0.86, 1, far), gloss=0.9 * shine)


def end(side):
    """It widens, is cut with a notch, and turns a little."""
    far = np.linspace(0, 1, 7)
    wide, notch = 0.35 + far, 1.0 * (far > 0.99)
    x, y, z = side * (0.5 + 2.5 * far + 0.4 * np.sin(far * 5)), -0.3 - 4.8 * far, 0.3 + 0.5 * np.sin(far * 6)
    outer, inner = (x + side * wide, y + 0.5 * far, z), (x - side * wide, y - 0.4 * far, z)
    points = np.stack(
        [np.stack(line, 1) for line in (outer, (x, y + notch, z + 0.25), inner, (x, y + notch, z - 0.3))], 1
    )
    waves = -0.3 * smoothstep(0.3, 0, far) - 0.12 * np.sin(far * 7)
    return points, 0.96, dict(bias=np.repeat(waves, 4))


def knot():
    angle = np.linspace(0, np.pi, 7)
    path = np.stack([0 * angle, -1.2 * np.cos(angle), 0 * angle + 0.55], 1)
    round_ = np.sin(angle) ** 0.6
    return tube(path, round_ + 0.02, 0.9 * round_ + 0.02, [1, 0, 0], 9, False)[0], 1, {}
