"""Stage dresses like a parade: of Koharu, Noa and Riku."""
import numpy as np

from clothes.fabric import WHITE, rows
from clothes.legwear import shoes, shorts, skirt, trousers
from clothes.tops import FRONT, jacket, lapels, shirt, vest
from clothes.trimmings import band, belt, frill, knot, stud
from ground.colours import cloth_tones, hexcode, rgb
from ground.vectors import mix, smoothstep
from people.body import arms, hands, legs, neck, sheet, stroke


def sweetheart(height, deep=1.2):
    """The upper edge of a bodice, as a function of the angle."""
    return lambda angle: height + deep * np.exp(-(((np.abs(angle) - 36) / 20) ** 2))


def idol(body, colours):
    """Puffed sleeves, laced bodice, three layers of skirt, a great bow behind."""
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    meshes = [
        *neck(body, colours, -17),
        *arms(body, colours, 0.3),
        *legs(body, colours, 0.2, 0.66),
        *bodice(body, main, trim),
    ]
    for side in 'LR':
        meshes += [*puffed_sleeve(body.arm[side], trim), *ruffled_cuff(body.arm[side], colours)]
        meshes += stocking(body.leg[side], colours)
    meshes += [
        *shorts(body, WHITE),
        skirt(body, -33, -61, 12, WHITE, 18, 1.4, [(0.07, colours['pale'])], 4, 0.8, 0.2, bell=1.0),
        skirt(body, -33, -55.5, 13, main, 18, 1.4, [(0.05, trim), (0.07, WHITE)], 6, 0.8, 1.0, bell=0.9),
        skirt(body, -32.8, -41, 7.5, WHITE, 16, 0.9, [(0.12, trim)], 3, 0.2, 1.3, sharp=False),
        band(trunk, -33, 2.6, trim, 1.2),
        *knot(colours, trunk, -17, 0, 0.72, 1.6),
        stud(trunk, -17, 0, 0.95, colours['gem'], 3.0),
        *knot(colours, trunk, -34, 180, 1.35, 1.8),
        *knot(colours, trunk, -33.5, 48, 0.6, 1.5),
        band(trunk, -3.6, 1.3, main, 0.3, 18),
        stud(trunk, -3.9, 0, 0.5, trim, 0.5),
    ]
    return meshes + shoes(body, main, WHITE, 1.5, 0.9, 0.5, trim, trim, thick=1.5)


def bodice(body, main, trim):
    """Laced over white."""
    trunk, top = body.trunk, sweetheart(-13.2)
    down, angles = np.linspace(0, 1, 9)[:, None], np.arange(32) / 32 * 360 - 180
    meshes = [
        sheet(trunk, mix(top(angles), -35, down), 32, 0.45, main, tone=1.03 - 0.1 * down),
        sheet(trunk, -13.6 - 21.4 * down, np.linspace(-1, 1, 5) * (24 - 12 * down), 0.65, WHITE, line=0),
    ]
    for way in (-1, 1):
        edge, seam = [(-13.6, 24 * way), (-24, 18 * way), (-35, 12 * way)], [
            (-15, 58 * way),
            (-24, 50 * way),
            (-34, 40 * way),
        ]
        meshes += [
            stroke(trunk, edge, 0.55, trim, 0.78, 9, False),
            stroke(trunk, seam, 0.26, cloth_tones(main)[1], 0.55),
        ]
        for height in -22.6 - 2.5 * np.arange(4):
            lace = [(height, -16 * way), (height - 1.2, 0), (height - 2.4, 15 * way)]
            meshes.append(stroke(trunk, lace, 0.38, trim, 0.85, 5, False))
    return meshes + [frill(trunk, lambda angle: top(angle) + 0.5, 0.9, -2.9, WHITE, 0.5, 12)]


def puffed_sleeve(arm, trim):
    places = np.array([-0.16, -0.13, -0.06, 0.05, 0.18, 0.30, 0.38, 0.43])
    puff = np.interp(places, [-0.16, -0.1, 0.1, 0.25, 0.38, 0.43], [0.3, 1.6, 3.0, 2.8, 1.2, 0.3])[:, None]
    gathers = np.cos(np.arange(24) * np.pi / 2)
    shade = -0.6 * smoothstep(0.2, -1, gathers) * smoothstep(1.9, 0.6, puff)
    cloth = sheet(arm, places, 24, puff + 0.2 * gathers * (puff > 0.5), WHITE, bias=shade)
    return [cloth, band(arm, 0.44, 0.07, trim, 0.55, 16), frill(arm, 0.46, 0.8, 0.09, WHITE, 0.3, 6)]


def ruffled_cuff(arm, colours):
    lifted = np.array([0.2, 0.5, 0.45, 0.5, 0.2])[:, None]
    cuff = sheet(arm, [1.62, 1.64, 1.8, 1.94, 1.96], 12, lifted, colours['main'])
    return [cuff, frill(arm, 1.64, 1.0, -0.1, WHITE, 0.3, 6), *knot(colours, arm, 1.72, 80, 0.24, 0.6)]


def stocking(leg, colours):
    cloth = sheet(leg, rows(0.62, 1.56, distance=0.14), 12, 0.16, WHITE)
    top = [band(leg, 0.63, 0.05, colours['main'], 0.35, 16), frill(leg, 0.65, 0.6, -0.05, WHITE, 0.3, 6)]
    return [cloth, *top, *knot(colours, leg, 0.64, 50, 0.26, 0.8)]


def idol_boy(body, colours):
    """A short parade jacket with gold, narrow trousers, boots."""
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    deep = hexcode(mix(rgb(main) * 0.36, np.array([0.10, 0.12, 0.24]), 0.4))
    meshes = [
        *shirt(body, colours, sleeve=None, low=-36, placket=False, columns=FRONT),
        *vest(body, WHITE, -37, -19, 1.0, trim, jacket=True),
        *jacket(body, main, -35, 20, 1.6, sleeve=1.88, cuff=WHITE, edge=trim, flare=0.4),
        *lapels(body, WHITE, -22, 4.4, 20, grow=2.0, edge=trim),
        *knot(colours, trunk, -8, 0, 0.5, 1.6),
    ]
    for side, way in (('L', 1), ('R', -1)):
        meshes += [*epaulette(body.arm[side], trim), *gold_cuff(body.arm[side], trim)]
        meshes += [
            stud(trunk, height, angle * way, 0.6, trim, 1.75) for height, angle in ((-25, 26), (-29, 28), (-33, 30))
        ]
    for cord in (
        [(-10.5, 74), (-17, 58), (-20.5, 30)],
        [(-10.5, 78), (-20, 64), (-22.5, 30)],
    ):  # from shoulder to chest
        meshes.append(stroke(trunk, cord, 0.45, trim, 2.6, 12, False))
    meshes += trousers(body, deep, 1.6, ((-0.15, 0.5), (0, 0.6), (1, 0.8), (2, 0.7)), stripe=trim)
    meshes += [*belt(body, -37, main, trim, grow=1.5), *hands(body, colours)]
    return meshes + shoes(body, main, WHITE, 1.42, 1.2, 0.9, trim)


def epaulette(arm, colour):
    lifted = np.array([1.6, 2.0, 2.1, 2.1, 1.8])[:, None]
    return [sheet(arm, [-0.155, -0.13, -0.05, 0.06, 0.1], np.linspace(20, 160, 9), lifted, colour)]


def gold_cuff(arm, colour):
    return [
        band(arm, 1.68, 0.035, colour, 1.75, 16),
        *(stud(arm, t, 120, 0.45, colour, 1.6, 0.5, 8) for t in (1.72, 1.78)),
    ]
