"""What cloth does: patterns that are woven in, ribbed hems, folds."""
import numpy as np

from ground.colours import cloth_tones
from ground.curves import curve
from ground.meshes import Mesh
from ground.vectors import mix, smoothstep
from people.body import sheet, stroke

WHITE, GOLD = '#fffafb', '#f6c24a'


def along(*pairs):
    """A value along a part, from (place, value) pairs."""
    places, values = zip(*sorted(pairs))
    return lambda t: np.interp(t, places, values)


def rows(*marks, distance=0.12):
    """Rows for a sheet: every mark, and even steps between them."""
    steps = [max(1, int(np.ceil(abs(b - a) / distance))) for a, b in zip(marks, marks[1:])]
    between = [np.linspace(a, b, n, endpoint=False) for a, b, n in zip(marks, marks[1:], steps)]
    return np.r_[(*between, marks[-1])]


def dye(mesh, triangles, plain, colour):
    """Some triangles of a mesh that was `plain` get another colour, with a sharp edge: their corners are doubled."""
    corners, new = np.unique(mesh.triangles[triangles], return_inverse=True)
    mesh.triangles[triangles] = new.reshape(-1, 3) + len(mesh.points)
    for name in Mesh.PER_CORNER:
        values = getattr(mesh, name)
        setattr(mesh, name, np.concatenate([values, values[corners]]))
    mesh.shares = {bone: np.r_[share, share[corners]] for bone, share in mesh.shares.items()}
    for tones, before, after in zip((mesh.lit, mesh.shade), cloth_tones(plain), cloth_tones(colour)):
        tones[-len(corners) :] *= after / np.maximum(before, 0.01)


def woven(form, places, columns, surface, plain, stripes=(), argyle=None, **k):
    """A sheet all round a form, cut along the edges of its patterns.

    surface: how far it lies off the form at (place, angle). stripes: (from, to, colour).
    argyle: a row of diamonds, each two columns wide: where their middle is, half their height, two colours."""
    middle, half, *diamonds = argyle or (0, 0)
    edges = [end for stripe in stripes for end in stripe[:2]] + [middle - half, middle, middle + half] * bool(argyle)
    places = np.unique(np.round(np.r_[places, edges], 3))
    angles = np.arange(columns) / columns * 360 - 180
    zigzag = np.searchsorted(places, middle - half - 0.01) if argyle else None
    mesh = sheet(form, places, columns, surface(places[:, None], angles), plain, zigzag=zigzag, **k)

    height, column = places[mesh.triangles // columns].mean(1), mesh.triangles % columns
    beside_first = (column - column[:, :1] + columns // 2) % columns - columns // 2  # the last column joins the first
    column = column[:, 0] + beside_first.mean(1)
    for first, last, colour in stripes:
        dye(mesh, (height - first) * (height - last) < 0, plain, colour)
    for i, colour in enumerate(diamonds):
        from_middle = np.abs((column - 2 * i + 2) % 4 - 2)
        dye(mesh, from_middle + np.abs(height - middle) / half < 1, plain, colour)
    return mesh


def ribbing(form, first, last, colour, grow, ribs, thick=0.5, pull=0.0):
    """A knitted hem or cuff: a thick band from `first` to its open edge at `last`, with grooves between the ribs."""
    places = first + (last - first) * np.array([0, 0.08, 0.5, 0.92, 1, 1])
    lifted = grow + thick * np.array([-0.8, 0, 0.1, 0, -0.4, -1.6])[:, None]
    hem = sheet(form, places, max(14, ribs // 2), lifted, colour, pull=pull)

    middle, half = np.arange(ribs) / ribs * 360 - 180, 0.13 * 360 / ribs
    sides = np.stack([middle - half, middle + half], 1).ravel()
    lit, shade, _ = cloth_tones(colour)
    lifted, dark = grow + thick * 0.1 + 0.06, mix(lit, shade, 0.7)
    grooves = sheet(form, places[1:4:2], sides, lifted, dark, line=0, casts=None, pull=pull + 0.2)
    # Every other strip lies between two grooves.
    grooves.triangles = grooves.triangles.reshape(2, -1, 3)[:, ::2].reshape(-1, 3)
    return [hem, grooves]


def fold(form, surface, points, width, colour):
    """A fold as it is drawn: a wedge of shade, wide where the cloth is held, that runs out in a point.

    Points are (place, angle)."""
    steps, shade = 7, cloth_tones(colour)[1]
    path = curve(points, steps)
    wedge = width * np.sin(np.pi * np.linspace(0.12, 1, steps) ** 0.6)
    mesh = stroke(form, np.c_[path, surface(*path.T) + 0.12], wedge, shade, n=steps, taper=False, pull=0.35)
    mesh.shade = mesh.lit * 0.92
    return mesh


def wrinkles(t, angles, places, size):
    """How much soft slanting folds lift the cloth near some places, (where, how wide); none at the edge."""
    near = sum(np.exp(-(((t - at) / wide) ** 2)) for at, wide in places) * smoothstep(0, 0.12, t.max() - t)
    angles = np.radians(angles)
    return size * near * np.sin(t * 34 + np.cos(angles) * 2.2 + np.sin(angles * 2) * 1.1)


# Where cloth gathers: rows of the fold's points as (along the limb, angle) and its width.
CROOK = -20  # the angle towards which most elbows bend
SLEEVE_FOLDS = [
    # from the armpit along the arm, whether it hangs or is raised
    ([(0.13, -72), (0.25, -50), (0.42, -22)], 1.0),
    ([(0.16, -50), (0.24, -22), (0.33, 8)], 0.7),
    ([(0.13, -108), (0.25, -130), (0.40, -158)], 0.9),
    # from the crook of the arm to both sides
    ([(0.99, CROOK - 25), (0.92, CROOK + 30), (0.83, CROOK + 75)], 1.0),
    ([(0.97, CROOK - 10), (0.88, CROOK - 50), (0.80, CROOK - 80)], 0.8),
    ([(1.03, CROOK - 20), (1.10, CROOK + 35), (1.11, CROOK + 90)], 1.0),
    ([(1.05, CROOK), (1.14, CROOK - 40), (1.18, CROOK - 80)], 0.8),
]
TROUSER_FOLDS = [
    # from the crotch
    ([(0.13, -85), (0.10, -45), (0.03, -5)], 1.0),
    # round the knee
    ([(0.93, -75), (0.96, -30), (0.94, 10)], 0.9),
    ([(1.07, 75), (1.04, 30), (1.07, -10)], 0.9),
    ([(0.98, 130), (1.03, 170), (0.99, 210)], 1.0),
]
# The same over a cuff and over a shoe, counted from the cloth's end.
CUFF_FOLDS = [([(-0.05, 70), (-0.13, 25), (-0.12, -20)], 0.8), ([(-0.06, -100), (-0.15, -150), (-0.13, -190)], 0.7)]
ANKLE_FOLDS = [([(-0.05, -80), (-0.10, -35), (-0.08, 15)], 0.9), ([(-0.10, 85), (-0.17, 40), (-0.16, 0)], 0.8)]


def gathered(form, surface, folds, at_end, end, depth, colour):
    """The folds of a sleeve or trouser leg that ends at `end`. depth: how loose the cloth is."""
    at_end = [([(end + place, angle) for place, angle in points], width) for points, width in at_end]
    return [fold(form, surface, points, width * (0.7 + depth), colour) for points, width in folds + at_end]
