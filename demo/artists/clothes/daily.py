"""What they wear when they aren't on stage."""
import numpy as np

from clothes.fabric import GOLD, WHITE, along, fold, ribbing, rows, woven
from clothes.legwear import shoes, shorts, skirt, trousers
from clothes.tops import FRONT, collar, jacket, lapels, shirt, sleeves, vest
from clothes.trimmings import band, frill, knot, stud, tie
from ground.colours import cloth_tones, hexcode, rgb
from ground.vectors import mix
from people.body import arms, hands, legs, neck, sheet, skin, stroke

NAVY, RED, CREAM = '#39456f', '#c8324c', '#e9e4da'


def school(body, colours):
    """Uniform: knitted waistcoat and checked skirt, or blazer and grey trousers."""
    return blazer(body, colours) if body.boy else checked_skirt(body, colours)


def blazer(body, colours):
    trunk = body.trunk
    return [
        *shirt(body, colours, sleeve=None, low=-40, placket=False, columns=FRONT),
        *tie(body, RED, -30, GOLD),
        *jacket(body, NAVY, -53, 13, 1.5, sleeve=1.88, edge=CREAM),
        *lapels(body, NAVY, -27, 4.6, 13, grow=1.95),
        *(stud(trunk, height, 19, 0.65, GOLD, 1.6) for height in (-30, -36)),
        sheet(trunk, [-17.5, -18, -21.5, -22.5], np.linspace(36, 56, 5), 1.95, CREAM, line=0.7),  # the school's badge
        stud(trunk, -19.8, 46, 1.0, RED, 2.1, 0.3),
        *(band(body.arm[side], 1.94, 0.08, WHITE, 1.0, 16) for side in 'LR'),
        *trousers(body, '#7a7f92'),
        *hands(body, colours),
        *shoes(body, '#4a2f2a', '#2c1c1a', heel=0.4),
    ]


def checked_skirt(body, colours):
    trunk = body.trunk
    checks = [(0.04, NAVY), (0.025, WHITE), (0.05, NAVY), (0.05, RED), (0.05, NAVY), (0.025, WHITE)]
    meshes = [
        *shirt(body, colours, sleeve=0.46, low=-38, placket=False),
        *arms(body, colours, 0.36),
        *vest(body, '#f0dcb4', -38, -19, 1.1, '#c98f5a', NAVY, 0),
        *(cable(trunk, angle) for angle in (-34.4, -27.6, 27.6, 34.4)),
        *ribbing(trunk, -35.7, -38.3, '#e6cfa2', 1.6, 50, 0.4, 0.7),
        band(trunk, -35.4, 0.5, NAVY, 1.85, pull=0.8),
        *knot(colours, trunk, -9.2, 0, 0.8, 1.6, RED),
        *shorts(body, NAVY),
        skirt(body, -37, -63, 8.5, NAVY, 16, 1.5, checks, 4, 0.4),
        *legs(body, colours, 0.3, 1.25),
    ]
    for side in 'LR':
        leg = body.leg[side]
        meshes += [
            band(body.arm[side], 0.44, 0.06, NAVY, 1.45, 16),
            sheet(leg, rows(1.14, 2, distance=0.13), 14, 0.2, NAVY),
        ]
        meshes += [band(leg, 1.15, 0.06, NAVY, 0.45, 16), band(leg, 1.22, 0.02, WHITE, 0.3, 16)]
    return meshes + shoes(body, '#5a3630', '#33201d', heel=0.6)


def everyday(body, colours):
    """A soft sweater over a shirt; skirt or cuffed jeans."""
    _, _, below = colours['knit']
    shirt_ = [sheet(body.trunk, [-6.3, -7.5, -9.5], 18, 0.5, WHITE, line=0), *collar(body, WHITE)]
    lower = jeans(body, colours, below) if body.boy else soft_skirt(body, colours, below)
    return [
        *neck(body, colours, -9),
        *shirt_,
        *sweater(body, colours),
        *hands(body, colours),
        *lower,
        *shoes(body, colours['main'], WHITE, None, 0.3, laces=WHITE, toe=WHITE, thick=1.7),
    ]


def everyday_snow(body, colours):
    """After a night's walk through deep snow: it clings to trousers and shoes up to the knees."""
    meshes, snow = everyday(body, colours), '#f4f8ff'
    angles = np.arange(40) / 40 * 360 - 180
    for side, shift in zip('LR', (0, 14)):
        edge = 1.0 + np.roll(0.035 * np.sin(np.radians(angles * 2)) + 0.02 * np.sin(np.radians(angles * 9)), shift)
        down = np.linspace(0, 1, 12)[:, None]
        clods = 0.3 * np.sin(down * 26 + np.radians(angles * 4)) * down
        meshes.append(
            sheet(body.leg[side], edge + (1.98 - edge) * down, 40, 1.6 + 0.4 * down + clods, snow, line=0.5, pull=0.5)
        )
        for place, angle in ((0.93, -48), (0.86, 8), (0.95, 42), (0.78, -20), (0.70, 30)):  # flakes above it
            flake = [(place, angle - shift), (place + 0.02, angle + 9 - shift)]
            meshes.append(stroke(body.leg[side], flake, 2.6 * place - 1.2, snow, 1.35, 5))
    for mesh in meshes:
        if mesh.name == 'shoe':
            mesh.lit[:], mesh.shade[:] = cloth_tones(snow)[:2]
    return meshes


def jeans(body, colours, colour):
    """With turned-up cuffs; the ankles are bare."""
    meshes = trousers(body, colour, 1.72, ((-0.15, 0.6), (0, 0.9), (1, 1.2), (2, 1.3)), crease=False)
    for side in 'LR':
        cuff = band(body.leg[side], 1.72, 0.12, hexcode(mix(rgb(colour), np.ones(3), 0.5)), 1.6, 18)
        meshes += [cuff, skin(body.leg[side], [1.7, 1.8, 1.9, 2.03], 12, colours)]
    return meshes


def soft_skirt(body, colours, colour):
    """With white socks."""
    meshes = [*shorts(body, hexcode(rgb(colour) * 0.75)), *legs(body, colours, 0.3, 2.05)]
    meshes.append(skirt(body, -42, -67, 8.8, colour, 9, 0.5, [(0.05, colour), (0.02, '#f3dcc0')], 6, 0.5, 0.4, False))
    for side in 'LR':
        sock = sheet(body.leg[side], rows(1.66, 2), 14, 0.35, WHITE)
        meshes += [sock, frill(body.leg[side], 1.68, 0.5, -0.05, WHITE, 0.3, 8)]
    return meshes


NECK, HEM, CUFF = -7.6, -41.5, 1.80
# How far a sweater stands off, from its neck to its hem.
SWEATER = along((HEM, 1.3), (-39.5, 2.5), (-34, 2.1), (-12, 1.7), (NECK, 1.0))
SWEATER_ROWS = [NECK, -8.4, -9.6, -12, -15, -18.6, -21.9, -25.2, -28.5, -32, -36, -38, -39.5, -40.8, HEM]
OVER_HEM = [
    ([(-39.8, 84), (-37.5, 62), (-37.8, 36)], 1.1),
    ([(-40, 44), (-38.6, 26), (-39, 8)], 0.8),
    ([(-39.8, 100), (-37.6, 124), (-38, 150)], 1.0),
]
FROM_ARMPITS = [([(-22.5, 84), (-25.5, 72), (-28, 54)], 0.9), ([(-22.5, 100), (-25, 116), (-27, 136)], 0.9)]


def knitted(knit, main, trim):
    """The stripes of a pattern: from, to, colour."""
    return dict(
        stripes=[(top, top - 1.5, (WHITE, trim)[i % 2]) for i, top in enumerate(np.arange(-15.3, -34, -4.4))],
        yoke=[(-15.7, -19.3, WHITE), (-20.8, -21.6, trim)],
        diamonds=[(top, top - 0.5, main) for top in (-17.3, -26.2)],
        lines=[(top, top - 0.8, colour) for top, colour in ((-33, trim), (-35.2, WHITE), (-37.4, trim))],
    )[knit]


def sweater(body, colours):
    """Knitted as the artist likes it, with a ribbed neck, hem and cuffs."""
    trunk, wool, trim = body.trunk, colours['wool'], colours['trim']
    knit, _, _ = colours['knit']
    surface = lambda t, angle: SWEATER(t) + 0 * angle
    argyle = (-21.9, 3.3, trim, WHITE) if knit == 'diamonds' else None
    meshes = [
        woven(trunk, SWEATER_ROWS, 24, surface, wool, knitted(knit, colours['main'], trim), argyle),
        *ribbing(trunk, HEM + 0.3, -45, wool, 1.5, 56, 0.6),
        band(trunk, -7.9, 1.2, wool, 1.35, 24),
        *sleeves(body, wool, CUFF, ((-0.16, 1.2), (0, 1.7), (1, 2.0), (1.55, 2.4), (1.7, 2.3), (CUFF, 0.9)), folds=0.4),
        *(mesh for side in 'LR' for mesh in ribbing(body.arm[side], CUFF - 0.01, 1.98, wool, 0.7, 22, 0.4)),
    ]
    folds = OVER_HEM + (FROM_ARMPITS if knit in ('yoke', 'lines') else [])  # where no pattern is
    for points, width in folds:
        for way in (-1, 1):
            meshes.append(fold(trunk, surface, [(height, way * angle) for height, angle in points], width, wool))
    return meshes


def cable(trunk, angle):
    """A line that winds round another one."""
    height = np.linspace(-14.5, -35, 27)
    middle = 31 * np.sign(angle)
    line = np.c_[height, middle + (angle - middle) * np.sin(height * 1.35)]
    return stroke(trunk, line, 0.42, '#d9b98a', 1.62, 41, False, pull=0.75)
