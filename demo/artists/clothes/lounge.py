"""What one wears in a bar with a piano: Reika, Sei and Towa."""
import numpy as np

from clothes.fabric import WHITE, rows
from clothes.idols import sweetheart
from clothes.legwear import shoes, shorts, skirt, trousers
from clothes.tops import FRONT, jacket, lapels, shirt, vest
from clothes.trimmings import band, frill, knot, stud
from ground.colours import cloth_tones, hexcode
from ground.vectors import mix
from people.body import arms, hand, hands, legs, neck, sheet, stroke

CREAM = '#f3e6d4'


def gown(body, colours):
    """Floor-length, draped across the hips, long gloves."""
    trunk, main, dark, trim = body.trunk, colours['main'], colours['second'], colours['trim']
    floor = -(body.tall - 2) / body.up
    slanted = lambda angle: floor * 0.76 + 21 * np.cos(np.radians(angle - 150))
    meshes = [*neck(body, colours, -18), *arms(body, colours, -0.16, 0.62), *draped_bodice(trunk, main, trim)]
    for side in 'LR':
        meshes += long_glove(body, side, dark, trim)
    meshes += [
        skirt(body, -38, floor, 16.5, dark, 14, 1.4, [(0.02, trim)], 10, 1.0, 0.1, False, 1.7),
        skirt(body, -38, slanted, 17.5, main, 14, 1.6, [(0.03, trim)], 9, 0.8, 1.0, False, 1.5),
        *knot(colours, trunk, -35, 64, 0.8, 1.4),
        stud(trunk, -35, 64, 1.1, colours['gem'], 2.8),
        stud(trunk, -15.8, 0, 0.9, trim, 0.8),
        band(trunk, -4.0, 0.7, trim, 0.25, 18),
    ]
    for angle in (-40, -20, 0, 20, 40):  # the necklace
        meshes.append(stud(trunk, -5.1 - 0.5 * np.cos(np.radians(angle * 3)), angle, 0.36, trim, 0.3, 0.5, 6))
    return meshes + shoes(body, dark, trim, None, 3)


def draped_bodice(trunk, main, trim):
    top, shade = sweetheart(-14.2, 1.5), cloth_tones(main)[1]
    down, angles = np.linspace(0, 1, 11)[:, None], np.arange(32) / 32 * 360 - 180
    meshes = [
        sheet(trunk, mix(top(angles), -41, down), 32, 0.4, main, tone=1.05 - 0.14 * down),
        frill(trunk, lambda angle: top(angle) + 0.3, 0.5, -2.0, trim, 0.45, 14),
    ]
    for way in (-1, 1):
        seam = [(-15, 60 * way), (-24, 50 * way), (-34, 40 * way), (-41, 44 * way)]
        strap = [(-13.4, 42 * way), (-9.5, 50 * way), (-7.2, 80 * way), (-8, 130 * way), (-14, 145 * way)]
        meshes += [stroke(trunk, seam, 0.26, shade, 0.5), stroke(trunk, strap, 0.5, trim, 0.35, 14, False)]
    for i, height in enumerate((-27.5, -29.6, -31.7, -33.8, -35.9)):  # the drape gathers at one hip
        fold = [(height - 3.4 + i * 1.2, -86), (height - 0.4, -30), (height + 1.4 - i * 0.6, 20), (-30.5 - i * 0.5, 62)]
        meshes.append(stroke(trunk, fold, 0.42, shade * 0.9, 0.6, 12))
    return meshes


def long_glove(body, side, colour, trim):
    arm, places = body.arm[side], rows(0.48, 2, distance=0.13)
    cloth = sheet(arm, places, 12, 0.16 + 0.1 * np.sin(places * 40)[:, None], colour)
    _, shade, ink = map(hexcode, cloth_tones(colour))
    return [cloth, band(arm, 0.5, 0.05, trim, 0.35, 14), *hand(body, side, colour, ink, shade)]


def evening(body, colours):
    """Tailcoat with satin lapels, waistcoat, bow tie."""
    trunk, main, dark, trim = body.trunk, colours['main'], colours['second'], colours['trim']
    handkerchief = np.array([2.0, 2.3, 2.1])[:, None]
    meshes = [
        *shirt(body, colours, sleeve=None, low=-36, columns=FRONT),
        *vest(body, main, -38, -22, 1.05, trim, trim, jacket=True),
        *jacket(body, dark, -40, 22, 1.6, sleeve=1.88, flare=0.5, tails=-82),
        *lapels(body, main, -30, 5, 22, grow=2.1, edge=trim),
        *knot(colours, trunk, -7.6, 0, 0.46, 1.5, dark),
        sheet(trunk, [-17.5, -19, -20.6], [34, 40, 46, 50], handkerchief, WHITE),
        stroke(trunk, [(-24, 6), (-27, 20), (-25.5, 34)], 0.25, trim, 1.5, 9, False),  # the watch's chain
    ]
    for side, way in (('L', 1), ('R', -1)):
        arm, round_ = body.arm[side], [(1.72, angle) for angle in (-180, -60, 60, 180)]
        meshes += [band(arm, 1.94, 0.09, WHITE, 1.0, 16), stud(arm, 1.93, 100, 0.4, trim, 1.1, 0.5, 8)]
        meshes += [stroke(arm, round_, 0.4, trim, 1.75, 13, False)]
        meshes += [stud(trunk, height, 32 * way, 0.6, trim, 1.8) for height in (-31, -35)]
    meshes += [*trousers(body, dark, stripe=main), *hands(body, colours)]
    return meshes + shoes(body, '#22202c', '#15131c', heel=0.6)


def lounge(body, colours):
    """Rolled sleeves, waistcoat, bow tie, trousers."""
    dark = '#543650'
    cloth = trousers(body, dark, 1.86, ((-0.15, 0.5), (0, 0.8), (1, 0.8), (2, 1.2)))
    return [
        *behind_the_bar(body, colours, dark, 3.6),
        *cloth,
        *shoes(body, colours['main'], dark, 1.8, 0.6, laces=CREAM),
    ]


def lounge_skirt(body, colours):
    """The same with a pleated skirt."""
    main, dark, trim = colours['main'], colours['second'], colours['trim']
    stripes = [(0.04, dark), (0.03, trim), (0.04, dark), (0.03, trim)]
    meshes = [
        *behind_the_bar(body, colours, dark, 0),
        *shorts(body, dark),
        skirt(body, -36, -64, 9.0, dark, 18, 1.5, stripes, 6, 0.5),
    ]
    meshes += legs(body, colours, 0.3, 1.3)
    for side in 'LR':
        leg = body.leg[side]
        meshes += [sheet(leg, rows(1.16, 2, distance=0.14), 14, 0.2, CREAM), band(leg, 1.17, 0.06, CREAM, 0.5, 16)]
        meshes += [band(leg, 1.25, 0.02, main, 0.3, 16)]
    return meshes + shoes(body, main, dark, None, 0.8, laces=CREAM)


def behind_the_bar(body, colours, dark, points):
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    rolled = ((-0.16, 0.1), (-0.07, 0.5), (0.05, 1.2), (0.5, 1.6), (0.8, 1.0))
    meshes = [*shirt(body, colours, sleeve=0.8, low=-37, wide=rolled), *arms(body, colours, 0.7)]
    for side in 'LR':
        meshes += [band(body.arm[side], 0.78, 0.13, WHITE, 1.3, 16), band(body.arm[side], 0.34, 0.05, dark, 1.75, 16)]
    meshes += vest(body, main, -38, -20, 1.15, trim, trim, points)
    return [*meshes, *knot(colours, trunk, -8.2, 0, 0.62, 1.4, '#8A3B4A'), stud(trunk, -8.2, 0, 0.6, trim, 2.5)]
