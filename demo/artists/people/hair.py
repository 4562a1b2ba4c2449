"""Hair: a smooth cap, and locks that rise out of it. A lock follows the head or hangs along a free curve.

Azimuth 0 is the middle of the forehead, 90 her left ear; heights are those above the chin.
"""
import numpy as np

from ground.colours import hexcode, rgb
from ground.curves import curve
from ground.meshes import Mesh, grid
from ground.vectors import mix, smoothstep, unit

# The hair's volume: half an egg round this place, a column below it.
MIDDLE = np.array([0, 12, -1.5])
WIDE, HIGH, AHEAD, BEHIND = 10.1, 14, 11.1, 11.5
SHINE = (19.2, 2.3)  # how high the band of gloss is, and half its width
HAIR = dict(receives='locks', casts='hair', soft=0.015, hair=True)
# Across a lock: the corners' places aside, and how far they rise.
ACROSS, RISE = np.array([-1, -0.6, 0, 0.6, 1, 0]), np.array([0, 0.7, 1, 0.7, 0, -0.3])

chance = np.random.default_rng(7)


def begin():
    """Each time that a head is made its locks fall in the same way."""
    global chance
    chance = np.random.default_rng(7)


def on_hair(azimuth, height, lift=0.0):
    """A place on the hair's volume, or `lift` above it."""
    angle, above, lift = np.radians(azimuth), np.subtract(height, MIDDLE[1]), 1 + np.array(lift, float) / 10
    round_ = (1 - np.clip(above / HIGH, 0, 1) ** 2.2) ** (1 / 2.2) * lift
    x = WIDE * round_ * np.sin(angle)
    z = np.where(np.cos(angle) > 0, AHEAD, BEHIND) * round_ * np.cos(angle)
    return MIDDLE + np.stack(np.broadcast_arrays(x, above * np.where(above > 0, lift, 1), z), -1)


def outward(places):
    """Where the hair's volume looks to at these places, and how far out they lie (1: on it)."""
    way = np.array(places) - MIDDLE
    way[..., 1] = np.maximum(way[..., 1], 0)
    size = np.stack(np.broadcast_arrays(WIDE, HIGH, np.where(way[..., 2] > 0, AHEAD, BEHIND)), -1)
    way = way / size
    return unit(way / [10.1, 14, 11]), np.linalg.norm(way, axis=-1, keepdims=True)


def round_normals(places):
    """Shaded as one volume, hair looks soft."""
    return unit((np.array(places) - [0, 11.5, -1.5]) / [100, 150, 112])


def hair_tones(colour, tips=None):
    """Hair of one colour: its shade, its line."""
    lit = rgb(colour)
    blonde = lit[1] > 0.7 and lit[0] > 0.9 and lit[2] < 0.8  # it shades towards orange, not violet
    pale = lit.min() > 0.7
    shade = [0.87, 0.66, 0.52] if blonde else [0.74, 0.70, 0.88] if pale else [0.82, 0.52, 0.73]
    ink = [0.55, 0.36, 0.25] if blonde else [0.48, 0.42, 0.60] if pale else [0.56, 0.27, 0.49]
    return dict(hair=colour, tips=tips or colour, hair_shade=hexcode(lit * shade), hair_ink=hexcode(lit * ink))


def lock_colours(look, t, ramp, dark=0.0):
    """Lit colour and shade along a lock: the second colour comes in towards the tips."""
    hair, tips, deep = rgb(look['hair']), rgb(look['tips']), rgb(look['hair_shade'])
    dyed, t = smoothstep(*ramp, t)[..., None], t[..., None]
    lit = mix(hair * mix(np.array([0.95, 0.86, 0.92]), 1, smoothstep(0, 0.5, t)), tips, dyed)
    shade = mix(deep, mix(tips, deep, 0.55), dyed * 0.85)
    return mix(lit, deep, dark), shade * (1 - 0.15 * dark)


def lock(
    look, path, width, thick=0.9, rows=14, tip=0.62, root=0.25, swell=0.45, blunt=0.0, dark=0.0, ramp=(0.55, 1.15),
    gloss=None, faces=None, wave=0.0, name='hair',
):  # fmt: skip
    """Widest at `swell`, pointed at the end (blunt: cut). faces: where a free lock looks to; others are bent round the
    head. ramp: from where to where the tips' colour comes in. gloss: how high, half the width of the band."""
    path = np.array(path, float)
    t = np.linspace(0, 1, rows) ** np.clip(np.abs(path[0] - path[-1]).max() / 30, 1.1, 1.6)  # denser at the head
    places = curve(path, t=t)
    along = unit(np.gradient(places, axis=0))
    up = outward(places)[0] if faces is None else np.broadcast_to(unit(np.array(faces, float)), places.shape)
    up = unit(up - (up * along).sum(-1, keepdims=True) * along)
    aside = np.cross(along, up)
    if wave:
        places = waved(places, aside, up, t, wave)

    half = width / 2 * shape_of_lock(t, swell, root, tip, blunt)
    high = thick * np.clip(2 * half / width, 0, 1) ** 0.7 * (1 - 0.9 * (t > 0.99) * (blunt > 0))
    points = places[:, None] + aside[:, None] * (half[:, None] * ACROSS)[..., None]
    if faces is None:
        points = round_the_head(points, places)
    points = points + up[:, None] * (high[:, None] * RISE)[..., None]

    lit, shade = (np.repeat(tone, len(ACROSS), 0) for tone in lock_colours(look, t, ramp, dark))
    flat = up[:, None] * np.array([0.2, 0.8, 1, 0.8, 0.2, -1.5])[:, None]
    normals = (round_normals(points) if faces is None else flat) + 1.1 * aside[:, None] * ACROSS[:, None]
    edge = -0.30 * np.abs(ACROSS) ** 3 * smoothstep(0.35, 0.8, t)[:, None]
    shine = np.zeros(points.shape[:2])
    if gloss:
        off = np.abs(points[..., 1] - gloss[0] - 0.5 * np.abs(ACROSS))
        shine = np.clip(1 - off / gloss[1], 0, 1) * (1 - 0.7 * ACROSS**2)
    uv = np.dstack(np.broadcast_arrays(half[:, None] * ACROSS + chance.uniform(0, 30), t[:, None]))
    line = np.repeat(smoothstep(0.1, 0.42, t), len(ACROSS))
    details = dict(line=line, ink=look['hair_ink'], gloss=shine, uv=uv, bias=edge, **HAIR)
    return Mesh(name, points, grid(points, True), lit, shade, normals, **details)


def shape_of_lock(t, swell, root, tip, blunt):
    """How wide it is along its way, 0 to 1."""
    growing = root + (1 - root) * np.sin(np.pi / 2 * np.clip(t / swell, 0, 1))
    ending = 1 - (1 - blunt) * np.clip((t - swell) / (1 - swell), 0, 1) ** (1 / tip)
    return np.where(t < swell, growing, ending)


def waved(places, aside, up, t, wave):
    """The line swings aside and off the head."""
    far = np.r_[0, np.cumsum(np.linalg.norm(np.diff(places, axis=0), axis=1))] * 0.42 + chance.uniform(0, 0.9)
    swing = (wave * np.clip(1.6 * t - 0.3, 0, 1))[:, None]
    return places + swing * (aside * np.sin(far)[:, None] + up * 0.55 * np.cos(far)[:, None])


def round_the_head(points, places):
    """The corners lie as far out as the middle of the lock; below the egg only their height stays."""
    bent = MIDDLE + (points - MIDDLE) * outward(places)[1][:, None] / np.maximum(outward(points)[1], 0.05)
    return np.where((points[..., 1:2] > MIDDLE[1]) | (np.arange(3) != 1), bent, points)


def clump(look, azimuth, to_azimuth, to_height, width, flare=-0.5, height=25.6, lift=0.45, sway=0, **more):
    """A lock on the head, from root to tip. flare: how far the tip stands off; sway: how far it swings aside."""
    crown = lambda y: np.arccos(np.clip((y - MIDDLE[1]) / HIGH, 0, 1)) / np.pi * 2
    way = lambda y: float(
        crown(y) if y > MIDDLE[1] else 1 + (MIDDLE[1] - y) / 19
    )  # from the top; 1 is where the egg ends
    t = np.linspace(0, 1, int(6 + 2.5 * way(to_height)))
    gone = mix(way(height), way(to_height), t)
    heights = MIDDLE[1] + np.where(gone < 1, HIGH * np.cos(np.clip(gone, 0, 1) * np.pi / 2), (1 - gone) * 19)
    azimuths = mix(azimuth, to_azimuth, t**1.9) + sway * np.sin(np.pi * t)
    off = mix(mix(-0.7, lift, smoothstep(0.0, 1.05, gone)), flare, smoothstep(0.55, 1, t))
    more = {'gloss': (SHINE[0] + chance.uniform(-0.25, 0.25), SHINE[1]), **more}
    return lock(look, on_hair(azimuths, heights, off), width, **more)


def clumps(look, table, mirror=False, **common):
    """Rows of a table: azimuth of root and tip, height of the tip, width, flare, more as a dict.
    loose: how much chance moves them."""
    out = []
    for side in (1, -1) if mirror else (1,):
        for i, (azimuth, to_azimuth, height, width, flare, *more) in enumerate(table):
            more = {'sway': 0, 'lift': 0.3, 'loose': 1, **common, **dict(*more)}
            turned, lower, wider = chance.uniform(-1, 1, 3) * more.pop('loose')  # no two locks alike
            more['sway'] *= side
            more['lift'] += 0.6 * (i % 2)  # every other lock lies on its neighbours
            tip = (to_azimuth + 2.5 * turned) * side, height + 0.6 * lower
            out.append(clump(look, azimuth * side, *tip, width * (1 + 0.08 * wider), flare, **more))
    return out


def cap(look, nape=2.5, brow=15.8):
    """The smooth crown, down to the hairline."""
    azimuth = np.linspace(-180, 180, 40, endpoint=False)
    hairline = [brow, brow - 0.5, 14.0, 11.5, 10.8, 6, nape + 0.8, nape]
    hairline = np.interp(np.abs(azimuth), [0, 22, 46, 66, 82, 100, 130, 180], hairline)
    down = np.linspace(0, 1, 13)[:, None]
    above = hairline - MIDDLE[1]
    angle = down * np.where(above > 0, np.arccos(np.clip(above / HIGH, 0, 1)), np.pi / 2 - above / 12)
    round_, straight = HIGH * np.cos(np.minimum(angle, np.pi / 2)), -(angle - np.pi / 2) * 12
    height = MIDDLE[1] + np.where(angle < np.pi / 2, round_, straight)
    lift = 0.2 * smoothstep(1.0, 0, angle) - 0.1 - 0.6 * smoothstep(0.88, 1, down)
    azimuth, down = np.broadcast_arrays(azimuth, down + 0 * height)
    points = on_hair(azimuth, height, lift - 0.16 * np.clip(MIDDLE[1] - height, 0, 20))
    lit, shade = lock_colours(look, 0.5 * down, (2, 3))
    band = SHINE[0] + 0.35 * np.sin(np.radians(azimuth * 7))
    gloss = np.clip(1 - np.abs(height - band) / SHINE[1], 0, 1) * 0.9
    uv = np.dstack([azimuth / 360 * 62, down])
    colours = lit.reshape(-1, 3), shade.reshape(-1, 3)
    details = dict(line=0.8, ink=look['hair_ink'], gloss=gloss, uv=uv, **HAIR)
    return Mesh('cap', points, grid(points, True), *colours, round_normals(points), **details)


def cowlick(look):
    large = [(0, 25, -2), (-0.9, 28, -1.2), (0.6, 30.2, 0.4), (3.4, 30.2, 1.8), (5.6, 28.2, 2.4)]
    small = [(0.2, 25, -2), (0.6, 27.2, -1.2), (2.2, 28.2, 0.2), (4.0, 27.6, 1)]
    form = dict(thick=0.45, rows=13, tip=0.8, root=0.5, swell=0.4, faces=[0, 0.3, 1], ramp=(0.6, 1.3))
    return [lock(look, large, 1.7, **form), lock(look, small, 1.0, **form)]


TAIL = [
    (8.4, 19.4, -4.4),
    (12.2, 22.3, -4.8),
    (16.4, 19.5, -5),
    (18.2, 12, -4.6),
    (16.8, 3, -4),
    (15.6, -6, -3.4),
    (18.4, -14, -2.6),
]
# a lock of the tail: aside, forward, length, width, the same two at the tip, darkness
TUFT = [
    (0, -2.4, 0.93, 8.5, 0, -2, 0.35),
    (2.6, -1, 0.88, 7, 3.0, -1, 0.16),
    (-2.4, -1, 0.86, 6.5, -3.2, 0, 0.2),
    (-0.8, 1.2, 1.0, 7.5, -0.6, 1, 0),
    (2.0, 1.0, 0.92, 6, 2.6, 1.4, 0),
    (-2.9, 1.0, 0.72, 4.0, -4.6, 1.8, 0.04),
    (0.6, 2.5, 0.62, 2.4, 0.9, 2.6, 0),
]


def tail(look, side=1):
    """Locks around one flowing line; a look's own `tail` can blow in the wind."""
    line, out = look.get('tail', TAIL), []
    for i, (aside, forward, length, width, tip_aside, tip_forward, dark) in enumerate(TUFT):
        t = np.linspace(0, length, 8)
        round_ = np.sin(np.pi * np.clip(t / length * 0.8, 0, 1))[:, None] * [aside, 0, forward]
        tip = (t / length)[:, None] ** 3 * [tip_aside + np.sin(i * 2.1) * 0.8, 0, tip_forward]
        path = (curve(line, t=t) + round_ + tip) * [side, 1, 1]
        gloss = (14.5 + chance.uniform(-0.8, 0.8), 3.0) if dark < 0.1 else None
        form = dict(
            thick=1.5 if width > 3 else 0.6, rows=17, tip=0.5, faces=[0.25 * side, 0.15, 1], wave=0.6, name='tail'
        )
        out.append(lock(look, path, width, dark=dark, ramp=(0.45, 1.05), gloss=gloss, **form))
    return out
