"""Eyes, brows, nose and mouth: thin shapes drawn on the face, with a shape for each expression.

side 1 is her left. A drawing has the same corners in every state, so that states blend."""
import numpy as np

from ground.colours import rgb
from ground.curves import curve
from ground.meshes import Mesh, grid
from ground.vectors import mix, smoothstep, unit
from people.head import ear, on_face

# Eye, brow, mouth; two names: her left, her right.
FACES = dict(
    neutral=dict(eye='open', brow='calm', mouth='calm'),
    happy=dict(eye='bright', brow='up', mouth='smile'),
    joy=dict(eye='smile', brow='up', mouth='smile'),
    wink=dict(eye=('smile', 'bright'), brow='up', mouth='smile'),
    sly=dict(eye=('smile', 'bright'), brow='up', mouth='calm'),
    surprise=dict(eye='wide', brow='up', mouth='o', size=0.86),
    angry=dict(eye='angry', brow='angry', mouth='angry'),
    shout=dict(eye='angry', brow='angry', mouth='a'),
    sing=dict(eye='soft', brow='up', mouth='a'),
    croon=dict(eye='shut', brow='up', mouth='a'),
    soft=dict(eye='soft', brow='up', mouth='calm'),
    cool=dict(eye='soft', brow='calm', mouth='calm', gaze=(0.5, 0)),
    dream=dict(eye='shut', brow='calm', mouth='calm'),
    sad=dict(eye='sad', brow='sad', mouth='sad'),
    pout=dict(eye='soft', brow='angry', mouth='pout', gaze=(-0.5, 0)),
    grin=dict(eye='bright', brow='calm', mouth='grin'),
    think=dict(eye='soft', brow=('up', 'angry'), mouth='hm', gaze=(0.7, 0.4)),
    tired=dict(eye='half', brow='sad', mouth='sad'),
)

# Lids from the inner to the outer corner, upper and lower.
EYES = dict(
    round=([-0.30, 0.50, 0.93, 0.98, 0.72, -0.02], [-0.30, -0.80, -0.97, -0.99, -0.80, -0.02]),
    cat=([-0.52, 0.36, 0.86, 1.00, 0.90, 0.30], [-0.52, -0.90, -1.0, -0.94, -0.62, 0.30]),
    gentle=([-0.06, 0.58, 0.92, 0.88, 0.50, -0.34], [-0.06, -0.66, -0.94, -1.03, -0.94, -0.34]),
    sharp=([-0.56, 0.14, 0.62, 0.84, 0.82, 0.34], [-0.56, -0.90, -1.0, -0.92, -0.56, 0.34]),
    narrow=([-0.30, 0.34, 0.64, 0.70, 0.54, 0.06], [-0.30, -0.76, -0.93, -0.93, -0.70, 0.06]),
)
ALONG_LID = np.array([-1, -0.80, -0.36, 0.18, 0.70, 1.0])
SHUT = ('shut', 'smile')

# Four heights of the calm brow, and what an expression adds.
BROWS = dict(
    arched=[13.5, 14.15, 14.05, 13.1],
    soft=[13.7, 13.95, 13.6, 12.7],
    straight=[13.2, 13.65, 13.9, 13.55],
    keen=[13.2, 13.75, 14.2, 13.7],
)
LIFT = dict(calm=[0, 0, 0, 0], up=[0.6, 0.85, 0.85, 0.7], angry=[-1.5, -0.75, 0.35, 0.9], sad=[1.5, 0.75, -0.25, -1.2])

# The left half of a mouth from its middle to the corner: upper and lower edge.
MOUTH = dict(
    calm=([(0, 3.22), (0.4, 3.2), (0.85, 3.34), (1.2, 3.58)], [(0, 3.18), (0.4, 3.17), (0.85, 3.32), (1.2, 3.58)]),
    smile=([(0, 3.22), (0.7, 3.26), (1.3, 3.42), (1.72, 3.66)], [(0, 1.42), (0.85, 1.56), (1.5, 2.35), (1.72, 3.66)]),
    a=([(0, 3.55), (0.7, 3.55), (1.3, 3.4), (1.6, 3.05)], [(0, 1.1), (0.7, 1.22), (1.3, 1.95), (1.6, 3.05)]),
    i=([(0, 3.2), (0.8, 3.2), (1.5, 3.25), (1.9, 3.3)], [(0, 2.4), (0.8, 2.45), (1.5, 2.8), (1.9, 3.3)]),
    u=([(0, 3.3), (0.3, 3.28), (0.55, 3.1), (0.65, 2.85)], [(0, 2.35), (0.3, 2.4), (0.55, 2.6), (0.65, 2.85)]),
    e=([(0, 3.3), (0.7, 3.3), (1.3, 3.3), (1.65, 3.2)], [(0, 1.9), (0.7, 1.98), (1.3, 2.5), (1.65, 3.2)]),
    o=([(0, 3.6), (0.5, 3.52), (0.9, 3.15), (1.0, 2.6)], [(0, 1.6), (0.5, 1.7), (0.9, 2.1), (1.0, 2.6)]),
    sad=([(0, 3.5), (0.5, 3.44), (1.0, 3.1), (1.45, 2.5)], [(0, 3.42), (0.5, 3.37), (1.0, 3.05), (1.45, 2.5)]),
    hm=([(0, 3.2), (0.35, 3.2), (0.7, 3.2), (1.05, 3.2)], [(0, 3.14), (0.35, 3.14), (0.7, 3.15), (1.05, 3.2)]),
    curve=([(0, 3.06), (0.5, 3.08), (1.0, 3.32), (1.42, 3.74)], [(0, 3.02), (0.5, 3.05), (1.0, 3.3), (1.42, 3.74)]),
    pout=([(0, 3.2), (0.25, 3.32), (0.5, 3.2), (0.7, 2.95)], [(0, 3.05), (0.25, 3.1), (0.5, 3.05), (0.7, 2.95)]),
    grin=([(0, 3.1), (0.7, 3.14), (1.4, 3.36), (1.9, 3.75)], [(0, 2.45), (0.7, 2.52), (1.4, 2.85), (1.9, 3.75)]),
    angry=([(0, 3.4), (0.7, 3.34), (1.3, 3.05), (1.6, 2.5)], [(0, 2.3), (0.7, 2.25), (1.3, 2.2), (1.6, 2.42)]),
)
NO_TEETH = ('u', 'o', 'calm', 'curve', 'sad', 'pout', 'hm')
ASIDE = dict(hm=(0.7, 0.3))  # how far a doubtful mouth is drawn to one side, and how much higher it is there

DRAWN = dict(receives=None, casts=None, unlit=True, rim=False, pull=0.6)
WHITE = np.ones(3)


def face(look, eye='open', brow='calm', mouth='calm', gaze=(0, 0), size=1.0):
    """All that makes an expression. gaze: how far the eyes look aside and up; size: of the iris."""
    meshes = []
    both = lambda state: (state, state) if isinstance(state, str) else state
    for side, eye, brow in zip((1, -1), both(eye), both(brow)):
        meshes += [*draw_eye(look, side, eye, gaze, size), draw_brow(look, side, brow)]
        meshes += [ear(look, side)] if look['face']['ears'] else []
    return meshes + draw_mouth(look, mouth) + draw_nose(look)


def drawn(look, name, edges, colour, off, side=1, **more):
    """A thin shape between lines that are drawn on the face."""
    points = on_face(look['face'], edges, off) * [side, 1, 1]
    colour = np.broadcast_to(colour, points.shape).reshape(-1, 3)
    return Mesh(name, points, grid(points), colour, colour, **{**DRAWN, **more})


def across(line):
    """At right angles to a line, upwards where it runs outwards."""
    along = unit(np.gradient(line, axis=0))
    return np.stack([-along[:, 1], along[:, 0]], 1)


def stroke(look, name, points, width, colour, n=8, off=0.1, side=1, peak=0.5, **more):
    """A drawn line, thin at both ends, widest at `peak`."""
    t = np.linspace(0, 1, n)
    line = curve(points, t=t)
    thick = np.where(t < peak, np.sin(np.pi / 2 * t / peak), np.cos(np.pi / 2 * (t - peak) / (1 - peak)))
    half = width / 2 * thick[:, None] * across(line)
    return drawn(look, name, [line + half, line - half], colour, off, side, **more)


# ---- Eyes


def lids(shape, state):
    """Both lids of an expression: changed from the open eye of this artist."""
    upper, lower = map(np.array, EYES[shape['eyes']])
    x, arc = ALONG_LID, 1 - ALONG_LID**2
    inner, outer = smoothstep(0.8, -1, x) * arc**0.4, smoothstep(-0.8, 1, x) * arc**0.4
    if state == 'wide':
        upper, lower = upper + 0.26 * arc, lower - 0.06 * arc
    elif state == 'soft':
        upper, lower = upper - 0.22 * arc, lower + 0.03 * arc
    elif state == 'half':
        upper = mix(upper, 0.30 - 0.22 * x, 0.85 * arc**0.35)  # level, or it looks cross
    elif state == 'bright':
        upper, lower = upper - 0.05 * arc, lower + 0.17 * arc
    elif state == 'angry':
        upper, lower = upper - 0.58 * inner, lower + 0.14 * arc
    elif state == 'sad':
        upper, lower = upper + 0.06 * inner - 0.62 * outer, lower + 0.05 * arc
    elif state in SHUT:
        upper = 0.5 * mix(upper[0], upper[-1], (x + 1) / 2) - 0.40 + (1.05 if state == 'smile' else -0.30) * arc
        lower = upper - 0.01
    x = 4.35 + shape['apart'] + 2.45 * shape['wide'] * x
    return [np.stack([x, 9.1 + shape['high'] + 2.42 * shape['tall'] * lid], 1) for lid in (upper, lower)]


def draw_eye(look, side, state, gaze, size):
    upper, lower = lids(look['face'], state)
    is_open = state not in SHUT
    crease = curve(upper, t=np.linspace(0.24, 0.9, 7)) + [0.05, 0.62 + 0.42 * look['face']['lash'] if is_open else 0.7]
    return [
        eyeball(look, side, upper, lower, gaze, size),
        *upper_lashes(look, side, upper, is_open),
        *lower_lashes(look, side, lower, is_open),
        stroke(look, 'fold', crease, 0.14, mix(rgb('#b8606c'), rgb(look['skin']), 0.15), 11, 0.08, side),
    ]


def eyeball(look, side, upper, lower, gaze, size):
    """White, with the iris as its texture; it stands on the lower lid, and the upper one covers its top."""
    shape, t = look['face'], np.linspace(0, 1, 19)
    down = np.linspace(0, 1, 7)[:, None, None]
    points = mix(curve(upper, t=t), curve(lower, t=t), down)
    middle = 4.22 + shape['apart'], 9.1 + shape['high'] - 2.42 * shape['tall'] + 2.56 * shape['tall'] ** 0.5
    half = np.array([2.02 * shape['wide'] ** 0.5, -2.72 * shape['tall'] ** 0.5]) * size
    uv = (points - middle - np.array(gaze) * [side, 1]) * [side, 1] / (2.5 * half) + 0.5
    white = mix(np.array([0.74, 0.70, 0.84]), WHITE, smoothstep(0.04, 0.42, down))  # the lid shades it
    return drawn(look, 'eye', points, white, 0.04, side, uv=uv, texture=look['iris'])


def upper_lashes(look, side, lid, is_open):
    """A line that swells outwards and ends in a wing; single fine lashes sweep out of it."""
    shape, long = look['face'], look['face']['lash']
    dark, soft = rgb(look['lash']), mix(rgb(look['lash']), rgb(look['hair']), 0.45)
    t = np.linspace(0, 1, 19)
    line = curve(lid, t=0.03 + 0.97 * t)
    up, along = across(line), unit(np.gradient(line, axis=0))
    if is_open:
        thick = (0.10 + 0.66 * smoothstep(0.0, 0.6, t)) * (1 - 0.25 * smoothstep(0.8, 1, t)) * long**0.8
        wing = np.array([0.62, -0.42 if shape['eyes'] == 'gentle' else 0.08])
    else:
        thick, wing = 0.10 + 0.36 * np.sin(np.pi * (t * 0.9 + 0.08)), np.array([0.5, -0.34])
    end = line[-1] + wing * (0.45 + 0.55 * long)
    below, above = line - up * 0.08, line + up * thick[:, None]
    below = np.vstack([below, mix(below[-1], end, 0.5) - [0, 0.07], end])
    above = np.vstack([above, mix(above[-1], end, 0.55) - [0, 0.02], end])
    inner = smoothstep(0.5, 0, np.r_[t, 1, 1])[:, None]
    colours = np.stack([mix(dark, soft, inner * share) for share in (0.9, 0.2)])
    meshes = [drawn(look, 'lash', [above, below], colours, 0.10, side)]
    for at, length in ((0.66, 0.35), (0.80, 0.62), (0.93, 0.85)):
        i = int(at * 18)
        root, length = line[i] + up[i] * thick[i] * 0.5, length * (1 if is_open else 0.6) * max(0.02, 1.7 * long - 0.7)
        way = unit(up[i] + along[i] * (0.9 if is_open else 1.4)) * length
        hair = [root - along[i] * 0.2, root + way * 0.6, root + way * 1.1 + np.array([0.1, 0.22]) * length]
        meshes.append(stroke(look, 'spike', hair, 0.36, dark, 6, 0.11, side, 0.1))
    return meshes


def lower_lashes(look, side, lid, is_open):
    """A fine line at the outer half of the lid, and two short lashes."""
    there, colour = 1 if is_open else 0.02, mix(rgb(look['lash']), rgb(look['skin']), 0.2)
    line = curve(lid, t=np.linspace(0.30, 0.985, 9)) - [0, 0.04]
    meshes = [stroke(look, 'lowlash', line, 0.17 * there, colour, 12, 0.09, side, 0.75)]
    for root in curve(lid, t=[0.70, 0.84]):
        hair = [
            root,
            root + np.array([0.22, -0.22]) * there,
            root + np.array([0.5, -0.36]) * there * look['face']['lash'],
        ]
        meshes.append(stroke(look, 'lowlash', hair, 0.12 * there, colour, 4, 0.09, side, 0.1))
    return meshes


def iris(colour, glow, size=256):
    """Dark under the lid, shining below in a second colour; the white of the eye is around it."""
    y, x = np.mgrid[0:size, 0:size] / (size - 1) * 2.5 - 1.25
    away, angle = np.hypot(x, y), np.arctan2(x, y)
    colour, glow = rgb(colour), rgb(glow)
    deep, pale = mix(colour * 0.36, np.array([0.20, 0.03, 0.26]), 0.35), mix(glow, WHITE, 0.55)
    picture = np.ones((size, size, 3))

    def paint(cover, colour):
        picture[:] = mix(picture, colour, cover[..., None])

    def spot(left, top, width, height, soft=0.06):
        return smoothstep(soft, -soft, np.hypot((x - left) / width, (y - top) / height) - 1)

    down = lambda low, high: smoothstep(low, high, y)[..., None]
    paint(smoothstep(1.0, 0.96, away), mix(deep * 0.7, mix(deep, colour, 0.55), down(-0.2, 0.9)))  # rim
    paint(smoothstep(0.91, 0.86, away), mix(deep, colour, down(-0.75, 0.15)))
    paint(smoothstep(0.89, 0.80, away) * smoothstep(0.0, 0.75, y), mix(colour, glow, 0.85))
    rays = smoothstep(0.1, 0.9, np.cos(angle * 22 + np.sin(angle * 5))) * smoothstep(0.45, 0.60, away)
    paint(rays * smoothstep(0.86, 0.72, away) * smoothstep(-0.3, 0.4, y) * 0.45, mix(glow, WHITE, 0.45))
    paint(spot(0, 0.40, 0.56, 0.42, 0.1) * (1 - spot(0, 0.20, 0.64, 0.42, 0.1)) * 0.8, pale)  # light gathered below
    paint(spot(0, -0.02, 0.40, 0.50, 0.05) * 0.35, deep)
    paint(spot(0, -0.04, 0.27, 0.38, 0.07), deep * 0.62)  # pupil
    paint(smoothstep(0.98, 0.90, away) * smoothstep(-0.15, -0.80, y) * 0.75, deep * 0.5)  # the lid's shadow
    paint(spot(-0.36, -0.38, 0.27, 0.29), WHITE)
    paint(spot(0.42, 0.40, 0.12, 0.15, 0.1), WHITE)
    paint(spot(0.36, -0.44, 0.10, 0.08, 0.15) * 0.6, mix(glow, WHITE, 0.6))
    return np.dstack([picture, np.ones((size, size))]).astype('f4')


# ---- Brows, mouth and nose


def draw_brow(look, side, state):
    shape = look['face']
    y = np.array(BROWS[shape['brows']]) + LIFT[state] + shape['high'] * 0.8 - 2.0 * (1 - shape['tall'])
    x = np.array([2.15, 3.8, 5.5, 7.1]) + shape['apart'] - (0.35 if state == 'angry' else 0)
    hair = dict(pull=5.0, alpha=0.85)  # it shows through the fringe
    return stroke(
        look, 'brow', np.stack([x, y], 1), 0.44 * shape['brow'], rgb(look['brow']), 11, 0.1, side, 0.22, **hair
    )


def lips(shape, state):
    """Upper and lower edge from corner to corner, as this artist has them."""
    edges = []
    for half in MOUTH[state]:
        half = curve([(x * 0.95, 3.55 + (y - 3.2) * 0.92) for x, y in half], 9)
        edge = np.vstack([half[:0:-1] * [-1, 1], half])
        x = edge[:, 0] / edge[:, 0].max()
        cat = 0 if edges and state != 'calm' else shape['cat'] * (np.abs(np.sin(2.6 * x)) - 0.5)  # its upper lip
        edge[:, 1] += shape['corner'] * (x**2 - 0.3) + shape['smirk'] * x + cat
        aside, higher = ASIDE.get(state, (0, 0))
        edges.append(edge * [1.02 * shape['mouth'], 1] + np.stack([aside + 0 * x, higher * x], 1))
    return edges


def draw_mouth(look, state):
    upper, lower = lips(look['face'], state)
    gap, x = (upper - lower)[:, 1:], np.linspace(-1, 1, len(upper))[:, None]
    opened = gap.max()
    teeth = np.minimum(gap, 0.36 * min(1, opened)) * (state not in NO_TEETH) * np.sqrt(1 - 0.9 * x**2)
    teeth = gap if state == 'grin' else teeth
    tongue = np.minimum(gap * 0.85, opened * 0.38 * np.sqrt(np.clip(1 - (x / 0.62) ** 2, 0, 1)))
    tongue = 0 * gap if state == 'grin' else tongue
    meshes = [
        inside(look, upper, lower, ('#6e1834', '#a02c48'), 0.06),
        inside(look, upper, upper - teeth * [0, 1], ('#ffffff', '#fff4f2'), 0.12),
        inside(look, lower + tongue * [0, 1], lower, ('#ff8f98', '#f4717f'), 0.11),
    ]
    along, ink = np.linspace(-1, 1, len(upper))[:, None], rgb('#8a2f45')
    low_line = 0.085 * (1 - along**2) + 0.02 if opened > 0.3 else 0 * along
    for edge, thick in ((upper, 0.10 * (1 - 0.55 * np.abs(along) ** 3)), (lower, low_line)):
        meshes.append(drawn(look, 'lip', [edge + thick * [0, 1], edge - thick * [0, 1]], ink, 0.16))
    if look['face']['lips'] > 1:  # painted lips
        red = mix(rgb(look['skin']), rgb('#d0486a'), 0.55)
        for edge, up, width in ((upper, 0.10, 0.22), (lower, -0.14, 0.30)):
            meshes.append(stroke(look, 'lips', edge[3:-3] + [0, up], width, red, 9, 0.055))
    return meshes


def inside(look, top, bottom, colours, off):
    """The mouth's hollow, its teeth or its tongue: a colour above, another one below."""
    down = np.array([0, 0.33, 0.67, 1])[:, None, None]
    return drawn(look, 'mouth', mix(top, bottom, down), mix(rgb(colours[0]), rgb(colours[1]), down), off)


def draw_nose(look):
    """A drawn tip, its shade to one side, a light on it; the shade under the lower lip."""
    skin, size = rgb(look['skin']), look['face']['nose']
    shade, ink = skin * np.array([0.94, 0.74, 0.72]), skin * np.array([0.78, 0.46, 0.46])
    tip, side, light = (
        [(-0.1, 5.15), (0.2, 5.05), (0.52, 5.3)],
        [(0.40, 5.35), (0.38, 5.8), (0.24, 6.4)],
        [(-0.16, 5.8), (-0.12, 6.0), (-0.08, 6.2)],
    )
    below_lip = [(-0.7, 2.42), (0, 2.28), (0.7, 2.42)]
    return [
        stroke(look, 'nose', tip, 0.13 * size, ink, 6, 0.07),
        stroke(look, 'nose', side, 0.2 * size, mix(shade, skin, 0.35), 7, 0.06, peak=0.2),
        stroke(look, 'nose', light, 0.17, WHITE, 5, 0.07),
        stroke(look, 'chin', below_lip, 0.17 * look['face']['lips'], shade, 7, 0.06),
    ]
