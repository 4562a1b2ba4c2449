"""Hooded jackets with lines of light: Shizuku, Nagi and Io."""
import numpy as np

from clothes.fabric import WHITE, rows
from clothes.legwear import shoes, shorts, skirt, trousers
from clothes.tops import FRONT, jacket
from clothes.trimmings import band, stud
from ground.vectors import smoothstep
from people.body import hands, legs, neck, sheet, stroke

WIDE = ((-0.16, 0.6), (-0.08, 1.4), (0, 1.9), (0.6, 2.6), (1, 2.5), (1.7, 2.9), (1.86, 1.3))
LOOSE = ((-0.15, 0.7), (0, 1.3), (0.6, 2.0), (1, 2.0), (1.6, 2.0), (1.84, 0.7))


def tech(body, colours):
    main, second, glow = colours['main'], colours['second'], colours['trim']
    meshes = [*parka(body, colours), *trousers(body, second, 1.84, LOOSE, crease=False, folds=0.45)]
    for side in 'LR':
        leg, pocket = body.leg[side], np.array([1.9, 2.9, 2.9, 1.9])[:, None]
        meshes += [
            band(leg, 1.84, 0.09, main, 0.9, 16),
            line_of_light(leg, [(0.1, 84), (0.7, 84), (0.85, 70), (1.7, 70)], glow, 2.35, 14),
            sheet(leg, [0.5, 0.52, 0.80, 0.82], np.linspace(60, 120, 5), pocket, main),
        ]
    return meshes + sneakers(body, colours)


def tech_skirt(body, colours):
    second, glow = colours['second'], colours['trim']
    meshes = [*parka(body, colours, -44), *shorts(body, second), *legs(body, colours, 0.3, 0.95)]
    meshes.append(skirt(body, -40, -61, 8.5, second, 16, 1.3, [(0.05, second), (0.05, glow)], 6, 0.5, 1.0))
    for side in 'LR':
        leg = body.leg[side]
        meshes += [sheet(leg, rows(0.86, 2, distance=0.13), 14, 0.2, second)]
        meshes += [band(leg, 0.87, 0.05, glow, 0.4, 16), band(leg, 0.96, 0.02, glow, 0.25, 16)]
    return meshes + sneakers(body, colours)


def sneakers(body, colours):
    return shoes(body, colours['main'], WHITE, 1.86, 0.4, 1.0, colours['trim'], WHITE, thick=2.0)


def line_of_light(form, points, colour, grow, n=16, width=0.55, **more):
    return stroke(form, points, width, colour, grow, n, unlit=True, **{'taper': False, **more})


def parka(body, colours, low=-50):
    trunk, main, second, glow = body.trunk, colours['main'], colours['second'], colours['trim']
    meshes = [
        *neck(body, colours, -9),
        sheet(trunk, rows(-6.0, -40, distance=3.4), FRONT, 0.6, second),
        *jacket(body, main, low, 9, 2.3, sleeve=1.86, cuff=second, wide=WIDE, flare=1.2, folds=0.45),
        band(trunk, max(low, -52), 2.6, second, 3.6 + (low < -48) * 0.8, 26),
        *hood(trunk, main, second, flat=colours['back'] in ('drops', 'waves', 'streaked')),
        stroke(trunk, [(-13, 0), (-30, 0), (max(low, -50), 0)], 0.5, glow, 2.2, 12, False),  # the zip
        *sound_wave(trunk, glow),
        *hands(body, colours),
    ]
    for side, way in (('L', 1), ('R', -1)):
        arm, cord = body.arm[side], [(-9, 14 * way), (-17, 17 * way)]
        for line in (
            [(-14, 62 * way), (-20, 50 * way), (-27, 50 * way), (-31, 34 * way), (-44, 34 * way)],
            [(-23, 62 * way), (-30, 62 * way), (-34, 50 * way), (-46, 50 * way)],
        ):
            meshes += [line_of_light(trunk, line, glow, 2.75), stud(trunk, *line[0], 0.55, glow, 2.7, 0.3, 6)]
        meshes += [
            line_of_light(arm, [(0.1, 80, 2.15), (0.7, 80, 2.75), (0.9, 110, 2.7), (1.6, 110, 3.0)], glow, 0),
            band(arm, 0.45, 0.05, glow, 2.75, 18),
            stroke(trunk, cord, 0.4, WHITE, 3.0, 6, False),
            stud(trunk, -17.6, 17 * way, 0.45, glow, 2.9, 0.5, 6),
        ]
    return meshes


def hood(trunk, outside, inside, flat):
    """It lies on the back, flat under long hair."""
    angles, down = np.linspace(24, 336, 25), np.linspace(0, 1, 6)[:, None]
    puff, free = 0.1 if flat else 1, smoothstep(20, 75, np.minimum(angles, 360 - angles))
    behind = (0.5 - 0.5 * np.cos(np.radians(angles))) ** 1.5
    heights = -5.6 + 1.8 * behind * np.sin(down * 3) - (0.6 + 2.6 * free + 8 * behind) * down
    lifted = 1.2 + np.sin(down * np.pi) * (0.5 + 1.4 * free + 4.2 * behind) * puff + 1.6 * down * free
    lining = -5.0 + 1.9 * behind[3:-3] * np.sin(down[:4] * 1.2)
    return [
        sheet(trunk, heights, angles, lifted, outside, pull=0.4),
        sheet(trunk, lining, angles[3:-3], 0.5 + down[:4] * 2.4 * puff, inside),
    ]


def sound_wave(trunk, colour):
    """Across the back."""
    aside = np.linspace(-1, 1, 25)
    wave = np.exp(-((aside / 0.45) ** 2)) * np.sin(aside * 15)
    lines = ((5.5, 0.6), (2.6, 0.35))  # how high, how wide
    return [
        line_of_light(trunk, np.c_[-29 + high * wave, 180 + 62 * aside], colour, 2.75, 49, width, taper=True)
        for high, width in lines
    ]
