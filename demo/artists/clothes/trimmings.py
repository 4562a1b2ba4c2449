"""What is sewn on: ribbons, buttons, frills, bows, belts, ties."""
import numpy as np

from clothes.fabric import GOLD
from ground.colours import cloth_tones, hexcode
from ground.meshes import Mesh, grid
from ground.vectors import axes_along, smoothstep, unit
from people.body import pin, sheet, stroke
from people.bow import bow


def upwards(form, t, angle, grow):
    """A place on a surface, and where it looks to."""
    at = form(t, angle, grow)
    return at, unit(form(t, angle, grow + 1) - at)


def band(form, t, width, colour, grow, n=24, **more):
    """A ring of ribbon, rounded at its edges."""
    across, lifted = np.array([(-0.5, -0.25), (-0.42, 0), (0.42, 0), (0.5, -0.25)]).T
    return sheet(form, t + across * width, n, lifted[:, None] + grow, colour, line=0.8, **more)


def stud(form, t, angle, radius, colour, grow=0.6, high=0.5, n=10):
    """A button, a gem or a rivet."""
    at, up = upwards(form, t, angle, grow)
    right = unit(np.cross([0, 1.0, 0], up))
    round_ = np.arange(n)[:, None] / n * 2 * np.pi
    ring = np.cos(round_) * right + np.sin(round_) * np.cross(up, right)
    points = np.stack(
        [at + up * h * high + radius * wide * ring for wide, h in ((1, -0.6), (1, 0.5), (0.7, 1), (0.01, 1.05))]
    )
    shine = (np.arange(4) == 2)[:, None] * (np.abs(round_.T - 2.3) < 0.8) * 1.0
    lit, shade, ink = cloth_tones(colour)
    details = dict(line=0.6, ink=hexcode(ink), gloss=shine, casts=None, pull=0.75)
    return pin([Mesh('stud', points, grid(points, True), lit, shade, **details)], form, t)[0]


def frill(form, t, out, deep, colour, grow=0.5, waves=12, arc=None):
    """A gathered strip that stands off the surface.

    t: a place or a function of the angle; arc: from where to where, else all round."""
    angles = np.linspace(*(arc or (-180, 180)), waves * 4 + bool(arc), endpoint=bool(arc))
    down = np.linspace(0, 1, 4)[:, None]
    places = (t(angles) if callable(t) else t) + deep * down + 0 * angles
    wave = np.cos(np.arange(len(angles)) * np.pi / 2)
    lifted = grow + out * down * (1 + 0.35 * wave)
    valleys = -0.7 * smoothstep(0.2, -1, wave) * smoothstep(0, 0.4, down)
    strip = sheet(form, places, angles, lifted, colour, bias=valleys)
    if not arc:
        outwards = form(places, angles, lifted + 1) - form(places, angles, lifted)
        close(strip, len(angles), outwards.reshape(-1, 3))
    return strip


def close(mesh, columns, outwards):
    """The last column joins the first."""
    mesh.triangles = grid(np.zeros((len(mesh.points) // columns, columns, 3)), True)
    mesh.smooth = mesh.smooth_normals()
    if (mesh.smooth * outwards).sum() < 0:
        mesh.triangles, mesh.smooth = mesh.triangles[:, ::-1].copy(), -mesh.smooth
    mesh.normals = mesh.smooth.copy()


def knot(colours, form, t, angle, size=0.6, grow=1.0, colour=None):
    """A bow on a surface."""
    if colour:
        _, shade, ink = cloth_tones(colour)
        colours = {**colours, 'trim': colour, 'trim_shade': hexcode(shade), 'trim_ink': hexcode(ink)}
    at, up = upwards(form, t, angle, grow)
    fine = dict(corners=8, rows=6) if size > 0.5 else dict(corners=5, rows=4)
    return pin(bow(colours, at, size, axes_along([0, 1.0, 0.0], up), **fine), form, t)


def belt(body, height, colour, buckle=GOLD, wide=2.4, grow=1.1, studs=None):
    trunk = body.trunk
    across = np.array([-1, -0.55, 0.55, 1])
    points = trunk(height + across[:, None] * wide * 0.62, across * 13, grow + 0.45)
    frame = np.delete(grid(points), [4, 13], 0)  # its middle is open
    lit, shade, ink = cloth_tones(buckle)
    closed = pin([Mesh('buckle', points, frame, lit, shade, line=0.8, ink=hexcode(ink))], trunk, height)
    rivets = [stud(trunk, height, angle, 0.45, studs, grow, 0.5, 6) for angle in (range(30, 340, 20) if studs else ())]
    return [band(trunk, height, wide, colour, grow), *closed, *rivets]


def tie(body, colour, low=-27, stripe=None, grow=1.1):
    """Blade, knot and stripes."""
    trunk, down = body.trunk, np.linspace(0, 1, 9)[:, None]
    half = np.interp(down, [0, 0.12, 0.85, 1], [7, 5, 14, 1])
    blade = sheet(trunk, -9.2 + (low + 9.2) * down, np.linspace(-1, 1, 4) * half, grow + 0.2, colour)
    heights, half, lifted = np.array([(-6.6, 9, 0.6), (-7.0, 10.5, 1.4), (-8.6, 8, 1.4), (-9.3, 5, 0.7)]).T[:, :, None]
    above = sheet(trunk, heights, np.linspace(-1, 1, 5) * half, lifted + grow, colour)
    stripes = []
    for height in (-12, -15, -18, -21, -24) if stripe else ():
        half = 8 + (-12 - height) * 0.3
        stripes.append(stroke(trunk, [(height, -half), (height - 1.6, half)], 0.7, stripe, grow + 0.35, 4, False))
    return [blade, above, *stripes]
