"""Sleeves, shirts, waistcoats, jackets and their collars. Heights are those of a girl of 156 cm."""
import numpy as np

from clothes.fabric import CROOK, CUFF_FOLDS, GOLD, SLEEVE_FOLDS, WHITE, along, gathered, rows, woven
from clothes.trimmings import band, stud
from ground.colours import cloth_tones, hexcode, rgb
from ground.meshes import Mesh, grid
from ground.vectors import mix, smoothstep
from people.body import neck, sheet, stroke
from people.skeleton import SKIRT, chain_shares

FRONT = np.linspace(-84, 84, 15)  # what an open jacket shows of the cloth below: the rest would only come through


def sleeves(body, colour, to=1.95, wide=((-0.16, 0.6), (0, 0.8), (1, 0.8), (2, 0.9)), cuff=None, folds=0.30, **more):
    """wide: how far they stand off, along the arm. folds: how deep those at the elbow are."""
    loose, long = along(*wide), to > 1.2

    def surface(t, angle):
        if not long:
            return loose(t) + 0 * angle
        side = np.radians(angle - CROOK)
        gathers = np.cos((t - 1) * np.pi / 0.08) * np.exp(-(((t - 1) / 0.17) ** 2)) * (0.5 + 0.5 * np.cos(side))
        # At the elbow it is narrow and pointed: a bent sleeve would end as if it were cut off.
        narrow = 0.5 - 0.5 * np.cos(side) - 0.6 * loose(t) * np.sin(side) ** 2
        return loose(t) + folds * gathers + np.exp(-(((t - 1.02) / 0.09) ** 2)) * narrow

    if long:
        places = [0.14, 0.32, 0.5, 0.68, *np.arange(0.8, 1.21, 0.08), *np.linspace(1.34, to, 6)]
    else:
        places = rows(0, to, distance=0.115)
    meshes = []
    for side in 'LR':
        arm = body.arm[side]
        meshes.append(woven(arm, [-0.16, -0.13, -0.07, 0, *places], 16, surface, colour, **more))
        if long and folds:
            meshes.append(shoulder_seam(arm, surface, colour))
            meshes += gathered(arm, surface, SLEEVE_FOLDS, CUFF_FOLDS, to - 0.12 if cuff else to, folds, colour)
        if long:
            meshes.append(lining(arm, to - 0.03, float(loose(to)), colour))
        if cuff:
            meshes.append(band(arm, to - 0.06, 0.16, cuff, float(loose(to)) + 0.25, 16))
    return meshes


def lining(arm, end, wide, colour):
    """Closes a wide sleeve round the wrist: nobody looks up into it."""
    return sheet(arm, [end, end - 0.05], 12, np.array([wide - 0.1, 0.1])[:, None], cloth_tones(colour)[1] * 0.6, line=0)


def shoulder_seam(arm, surface, colour):
    angles = np.linspace(-50, 230, 13)
    points = np.stack([0.05 + 0 * angles, angles, surface(0.05, angles) + 0.08], 1)
    return stroke(arm, points, 0.3, mix(*cloth_tones(colour)[:2], 0.8), n=19, taper=False)


def shirt(body, colours, colour=WHITE, low=-38, sleeve=0.5, wide=None, placket=True, columns=28):
    """sleeve: how far it goes on the arm. columns: FRONT if a jacket hides the rest."""
    trunk, heights = body.trunk, rows(-6.4, -8.5, low, distance=2.9)
    cloth = sheet(trunk, heights, columns, np.interp(heights, [-9, -6.4], [0.75, 0.1])[:, None], colour)
    meshes = [*neck(body, colours, -9), cloth]
    if sleeve:
        wide = wide or ((-0.16, 0.1), (-0.07, 0.5), (0.05, 0.95), (sleeve, 1.3))
        meshes += sleeves(body, colour, sleeve, wide)
    if placket:
        meshes.append(stroke(trunk, [(-9, 4), (-20, 4), (low, 4)], 0.2, cloth_tones(colour)[1], 0.85, 9, False))
        meshes += [stud(trunk, height, 0, 0.42, '#d8c8e0', 0.8, 0.3, 8) for height in np.arange(-12, low + 2, -5)]
    return meshes + collar(body, colour, jacket=not sleeve)


def vest(body, colour, low=-38, neckline=-21, grow=1.15, buttons=GOLD, edge=None, points=3.6, jacket=False):
    """A waistcoat with a deep neck, and with two points below. jacket: it is worn below one."""
    outline = [(0, neckline), (8, neckline + 1.5), (24, neckline + 6), (45, -8.8), (58, -8.6)]
    if not jacket:  # round the armholes to the neck
        outline += [(64, -11.6), (74, -13.8), (90, -14.5), (106, -13.8), (116, -11.6)]
        outline += [(122, -8.6), (140, -7.9), (160, -7.3), (180, -7)]
    side, top = np.array(outline).T
    hem = np.interp(side, [0, 4, 12, 40, 180], [low, low - points * 0.3, low - points, low, low + 0.5])
    both = lambda values, sign=1: np.r_[sign * values[:0:-1], values]
    grow += 0.3 * (not body.boy)
    near = 0.2 if jacket else 0.6  # below a jacket it must not come through
    heights = mix(both(top), both(hem), np.linspace(0, 1, 9)[:, None])
    meshes = [sheet(body.trunk, heights, both(side, -1), grow, colour, pull=near)]

    _, shade, ink = cloth_tones(colour)
    lines = [([(neckline, 3), (low, 3)], 0.2, ink, 9)]
    for way in (-1, 1):
        if edge:
            front = [(-8.6, 45 * way), (neckline + 6, 24 * way), (neckline + 1.2, 8 * way), (neckline - 0.5, 2 * way)]
            lines.append((front, 0.55, edge, 11))
        if not jacket:
            lines.append(([(-31, 26 * way), (-30.6, 48 * way)], 0.8, shade, 5))  # a pocket
            seam = [(-15, 58 * way), (-24, 46 * way), (low, 40 * way)]
            meshes.append(stroke(body.trunk, seam, 0.24, shade, grow + 0.12, pull=0.75))
    for line, width, tone, n in lines:
        meshes.append(stroke(body.trunk, line, width, tone, grow + 0.12, n, False, pull=near + 0.15))
    studs = np.arange(neckline - 1.5, low, -3.8)
    return meshes + [stud(body.trunk, height, 0, 0.62, buttons, grow + 0.3) for height in studs]


JACKET = ((-0.16, 0.3), (-0.1, 0.7), (0, 1.15), (1, 1.3), (2, 1.5))  # how wide its sleeves are


def jacket(
    body,
    colour,
    low=-50,
    gap=16,
    grow=1.5,
    sleeve=1.92,
    cuff=None,
    wide=JACKET,
    edge=None,
    flare=1.6,
    tails=None,
    **more
):
    """An open jacket. gap: degrees from the middle to its edge; flare: how far it stands off below; tails: how long the
    back is."""
    trunk, neckline = body.trunk, lambda height: np.interp(height, [-26, -8], [0, 24])  # the edge leaves the neck free
    angles = np.linspace(gap, 360 - gap, 37)
    side = np.minimum(angles, 360 - angles)
    hem = np.full(len(angles), low)
    if tails is not None:
        hem = np.interp(side, [gap, 60, 105, 122, 172, 180], [low, low - 1, low - 4, tails + 6, tails, -56])
    top = np.interp(side, [30, 75], [-8.0, -6.2])  # in front the shirt's collar has room
    heights = mix(top, hem, np.r_[0, 0.03, np.linspace(0.08, 1, 13)][:, None])
    hips, collar_ = np.interp(heights, [-58, -50, -40], [4.5, 0.6, 0]), np.interp(heights, [-9, -6], [0, -0.6])
    lifted = grow + flare * smoothstep(-30, -52, heights) + hips + collar_
    turned = np.where(angles < 180, 1, -1) * neckline(heights) * np.abs(1 - angles / 180) ** 3
    cloth = sheet(trunk, np.maximum(heights, -57.5), angles + turned, lifted, colour)
    below = np.minimum(heights + 57.5, 0).ravel() * body.up
    cloth.points[:, 1] += below
    if tails is not None:
        hang_tails(body, cloth, below)

    dark = cloth_tones(colour)[2] if rgb(colour).max() > 0.3 else rgb(colour) * 1.7 + 0.05
    yoke = [(-12.5, 118), (-14.8, 150), (-15.2, 180), (-14.8, 210), (-12.5, 242)]
    back = [(-15.4, 180), (-28, 180), (max(low, -52), 180)]
    meshes = [cloth, stroke(trunk, yoke, 0.26, dark, grow + 0.25, 13), stroke(trunk, back, 0.22, dark, grow + 0.3)]
    meshes += sleeves(body, colour, sleeve, wide, cuff, **more)
    for way in (-1, 1) if edge else ():
        down = np.linspace(-9, max(low, -56) + 0.3, 7)
        line = np.stack([down, way * (gap + neckline(down) + 0.5)], 1)
        meshes.append(stroke(trunk, line, 0.6, edge, grow + 0.15, 14, False))
    return meshes


def hang_tails(body, cloth, below):
    """What hangs below the trunk follows as a skirt does."""
    hangs = smoothstep(2, 14, -below)
    places = np.minimum(cloth.points, [99, -46 * body.up, 99])
    skirt = chain_shares('skirt', [level * body.up for level in SKIRT], places, 'hips')
    cloth.shares = {bone: share * (1 - hangs) for bone, share in cloth.shares.items()}
    cloth.shares |= {bone: share * hangs for bone, share in skirt.items()}


def turned_down(body, angles, top, low, neck, over, colour, piping=None, puff=1.0, pull=0.0):
    """A collar: folded at the height `top`, `neck` off the skin, it ends at the height `low`, `over` off the skin.
    puff: how far it stands off in between."""
    trunk = body.trunk
    inside, folded, edge = trunk(top - 1.1, angles, neck - 0.5), trunk(top, angles, neck), trunk(low, angles, over)
    off = (trunk(low, angles, over + 1) - edge) * np.reshape(puff, (-1, 1))
    outside = [mix(folded, edge, 0.25) + 0.5 * off, mix(folded, edge, 0.65) + 0.4 * off]
    below = mix(edge, folded, 0.06) - 0.6 * off
    points = np.stack([inside, folded, *outside, edge, below, inside])
    heights = [top, top, mix(top, low, 0.25), mix(top, low, 0.65), low, low, top]
    lit, shade, ink = cloth_tones(colour)
    leaf = Mesh('cloth', points, grid(points), lit, shade, line=1.0, ink=hexcode(ink), soft=0.02, pull=pull)
    up = leaf.normals.reshape(points.shape)[4]
    hem = np.stack([edge, mix(edge, outside[1], 0.12)]) + 0.06 * up
    cord = Mesh('line', hem, grid(hem), rgb(piping) if piping else ink, normals=[up, up], casts=None, pull=pull + 0.1)
    leaf.shares, cord.shares = trunk.shares(np.stack(heights)), trunk.shares(np.stack([low, low]))
    return [leaf, cord]


def lapels(body, colour, low=-24, wide=5.0, gap=7, grow=1.5, edge=None):
    """Turned-back fronts of a jacket and the collar behind the neck."""
    meshes = []
    down, across = np.linspace(0, 1, 9)[:, None], np.linspace(0, 1, 4)
    heights = -6.6 + (low + 6.6) * down + 0.8 * across * (down < 0.43)
    inner = np.interp(down, [0, 0.3, 1], [48, 24, gap])
    angles = inner + across * np.interp(down, [0, 0.25, 0.42, 0.43, 1], [26, 30, 38, 30, 1]) * wide / 5
    lifted = grow + 0.35 * np.sin(across * np.pi) * down**0.5 - 1.2 * (1 - down) ** 6
    for way in (-1, 1):
        meshes.append(sheet(body.trunk, heights, way * angles, lifted, colour, pull=0.5))
        for column in (0, 3):
            line = np.stack([values[:, column] for values in (heights, way * angles, lifted + 0.08)], 1)
            meshes.append(stroke(body.trunk, line, 0.3, edge or cloth_tones(colour)[2], n=21, taper=False, pull=0.7))
    angles = np.linspace(44, 316, 23)
    side = np.minimum(angles, 360 - angles)
    top = np.interp(side, [44, 90, 180], [-6.8, -5.3, -5.0])
    low = np.interp(side, [44, 70, 110, 180], [-8.2, -8.4, -8.3, -8.8])
    free = smoothstep(44, 75, side)  # the lapels cover its flat ends
    off = 0.7 + 0.5 * free, grow - 0.3 + 0.5 * free
    return meshes + turned_down(body, angles, top, low, *off, colour, edge, free, 0.3)


def collar(body, colour, jacket=False):
    """A shirt's collar with two points in front, over sweater and waistcoat or below a jacket's collar."""
    side = np.r_[5, 13, 22, 30, 42, 55, np.linspace(70, 180, 7)]
    angles = np.r_[side, 360 - side[-2::-1]]
    side = np.minimum(angles, 360 - angles)
    top = np.interp(side, [5, 22, 90, 180], [-6.9, -6.0, -4.6, -4.2])
    if not jacket:
        low = np.interp(side, [5, 22, 42, 90, 180], [-7.6, -10.8, -9.2, -8.4, -7.8])
        return turned_down(body, angles, top, low, 0.6, 1.4, colour, pull=0.5)
    low = np.interp(side, [5, 22, 42, 60, 180], [-7.4, -10.4, -8.0, -6.2, -5.2])
    over, puff = (np.interp(side, [22, 45], ends) for ends in ((0.8, 0.25), (1, 0.3)))
    return turned_down(body, angles, top, low, 0.5, over, colour, puff=puff)
