"""The costumes. `c` has the artist's colours: main, second, trim, skin."""
import numpy as np

from clothes.fabric import fold, ribbing, woven
from clothes.garments import (
    along,
    band,
    belt,
    collar,
    frill,
    FRONT,
    GOLD,
    jacket,
    knot,
    lapels,
    rows,
    shirt,
    shoes,
    shorts,
    skirt,
    sleeves,
    stud,
    tie,
    trousers,
    vest,
    WHITE,
)
from ground.colours import cloth_tones, hexcode, rgb
from ground.meshes import Mesh
from ground.vectors import mix, rotation, smoothstep, unit
from people.body import arms, hand, legs, neck, sheet, skin, stroke


def idol(body, colours):
    """Puffed sleeves, laced bodice, three layers of skirt, a great bow behind."""
    top = lambda a: -13.2 + 1.2 * np.exp(-(((np.abs(a) - 36) / 20) ** 2))
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    a = np.arange(32) / 32 * 360 - 180
    v = np.linspace(0, 1, 9)[:, None]
    out = neck(body, colours, -17) + arms(body, colours, 0.3)
    out.append(sheet(trunk, top(a) * (1 - v) - 35 * v, 32, 0.45, main, tone=1.03 - 0.1 * v))
    v = np.linspace(0, 1, 9)[:, None]
    half = 24 - 12 * v
    out.append(sheet(trunk, -13.6 - 21.4 * v, np.linspace(-1, 1, 5) * half, 0.65, WHITE, line=0))
    for s in (-1, 1):
        out.append(stroke(trunk, [(-13.6, 24 * s), (-24, 18 * s), (-35, 12 * s)], 0.55, trim, 0.78, 9, False))
        out.append(stroke(trunk, [(-15, 58 * s), (-24, 50 * s), (-34, 40 * s)], 0.26, cloth_tones(main)[1], 0.55))
        for i in range(4):
            y = -22.6 - 2.5 * i
            out.append(stroke(trunk, [(y, -16 * s), (y - 1.2, 0), (y - 2.4, 15 * s)], 0.38, trim, 0.85, 5, False))
    out.append(frill(trunk, lambda a: top(a) + 0.5, 0.9, -2.9, WHITE, 0.5, 12))
    for side in 'LR':
        f = body.arm[side]
        t = np.array([-0.16, -0.13, -0.06, 0.05, 0.18, 0.30, 0.38, 0.43])
        p = np.interp(t, [-0.16, -0.1, 0.1, 0.25, 0.38, 0.43], [0.3, 1.6, 3.0, 2.8, 1.2, 0.3])[:, None]
        w = np.cos(np.arange(24) * np.pi / 2)
        out.append(
            sheet(
                f, t, 24, p + 0.2 * w * (p > 0.5), WHITE, bias=-0.6 * smoothstep(0.2, -1, w) * smoothstep(1.9, 0.6, p)
            )
        )
        out += [band(f, 0.44, 0.07, trim, 0.55, 16), frill(f, 0.46, 0.8, 0.09, WHITE, 0.3, 6)]
        out += [
            sheet(f, [1.62, 1.64, 1.8, 1.94, 1.96], 12, np.array([0.2, 0.5, 0.45, 0.5, 0.2])[:, None], main),
            frill(f, 1.64, 1.0, -0.1, WHITE, 0.3, 6),
        ]
        out += knot(colours, f, 1.72, 80, 0.24, 0.6)
        g = body.leg[side]
        out += [
            sheet(g, rows(0.62, 1.56, step_=0.14), 12, 0.16, WHITE),
            band(g, 0.63, 0.05, main, 0.35, 16),
            frill(g, 0.65, 0.6, -0.05, WHITE, 0.3, 6),
        ]
        out += knot(colours, g, 0.64, 50, 0.26, 0.8)
    out += legs(body, colours, 0.2, 0.66) + shorts(body, WHITE)
    out += [
        skirt(body, -33, -61, 14.5, WHITE, 18, 1.4, [(0.07, colours['pale'])], 4, 0.8, 0.2, bell=1.0),
        skirt(body, -33, -55.5, 15.5, main, 18, 1.4, [(0.05, trim), (0.07, WHITE)], 6, 0.8, 1.0, bell=0.9),
        skirt(body, -32.8, -41, 8.5, WHITE, 16, 0.9, [(0.12, trim)], 3, 0.2, sharp=False, grow=1.3),
    ]
    out += (
        [band(trunk, -33, 2.6, trim, 1.2)]
        + knot(colours, trunk, -17, 0, 0.72, 1.6)
        + [stud(trunk, -17, 0, 0.95, colours['gem'], 3.0)]
    )
    out += knot(colours, trunk, -34, 180, 1.35, 1.8) + knot(colours, trunk, -33.5, 48, 0.6, 1.5)
    out += [band(trunk, -3.6, 1.3, main, 0.3, 18), stud(trunk, -3.9, 0, 0.5, trim, 0.5)]
    return out + shoes(body, main, WHITE, 1.5, 0.9, 0.5, trim, trim, thick=1.5)


def idol_boy(body, colours):
    """A short parade jacket with gold, narrow trousers, boots."""
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    out = shirt(body, colours, sleeve=None, low=-36, placket=False, round_=FRONT) + vest(
        body, WHITE, -37, -19, 1.0, trim, half=60
    )
    out += jacket(body, main, -35, 20, 1.6, sleeve=1.88, cuff=WHITE, edge=trim, flare=0.4) + lapels(
        body, WHITE, -22, 4.4, 20, grow=2.0, edge=trim
    )
    out += knot(colours, trunk, -8, 0, 0.5, 1.6)
    for side, m in (('L', 1), ('R', -1)):
        f = body.arm[side]
        out.append(
            sheet(
                f,
                np.array([-0.155, -0.13, -0.05, 0.06, 0.1]),
                np.linspace(20, 160, 9),
                np.array([1.6, 2.0, 2.1, 2.1, 1.8])[:, None],
                trim,
            )
        )
        out += [band(f, 1.68, 0.035, trim, 1.75, 16)] + [stud(f, t, 120, 0.45, trim, 1.6, 0.5, 8) for t in (1.72, 1.78)]
        out += [stud(trunk, y, (26 + 2 * i) * m, 0.6, trim, 1.75) for i, y in enumerate((-25, -29, -33))]
    out.append(
        stroke(trunk, [(-10.5, 74), (-17, 58), (-20.5, 30)], 0.45, trim, 2.6, 12, False)
    )  # the cord from shoulder to chest
    out.append(stroke(trunk, [(-10.5, 78), (-20, 64), (-22.5, 30)], 0.45, trim, 2.6, 12, False))
    deep = hexcode(mix(rgb(main) * 0.36, np.array([0.10, 0.12, 0.24]), 0.4))
    out += trousers(body, deep, 1.6, ((-0.15, 0.5), (0, 0.6), (1, 0.8), (2, 0.7)), stripe=trim) + belt(
        body, -37, main, trim, grow=1.5
    )
    return (
        out + [m for S in 'LR' for m in hand(body, S, colours['skin'])] + shoes(body, main, WHITE, 1.42, 1.2, 0.9, trim)
    )


def gown(body, colours):
    """Floor-length, draped across the hips, long gloves, a veil of a wrap."""
    trunk, main, dark, trim = body.trunk, colours['main'], colours['second'], colours['trim']
    top = lambda a: -14.2 + 1.5 * np.exp(-(((np.abs(a) - 36) / 20) ** 2))
    a, v = np.arange(32) / 32 * 360 - 180, np.linspace(0, 1, 11)[:, None]
    out = neck(body, colours, -18) + arms(body, colours, -0.16, 0.62)
    out.append(sheet(trunk, top(a) * (1 - v) - 41 * v, 32, 0.4, main, tone=1.05 - 0.14 * v))
    out.append(frill(trunk, lambda a: top(a) + 0.3, 0.5, -2.0, trim, 0.45, 14))
    for s in (-1, 1):
        out.append(
            stroke(trunk, [(-15, 60 * s), (-24, 50 * s), (-34, 40 * s), (-41, 44 * s)], 0.26, cloth_tones(main)[1], 0.5)
        )
        out.append(
            stroke(
                trunk,
                [(-13.4, 42 * s), (-9.5, 50 * s), (-7.2, 80 * s), (-8, 130 * s), (-14, 145 * s)],
                0.5,
                trim,
                0.35,
                14,
                False,
            )
        )
    for i, y in enumerate((-27.5, -29.6, -31.7, -33.8, -35.9)):  # the drape gathers at one hip
        out.append(
            stroke(
                trunk,
                [(y - 3.4 + i * 1.2, -86), (y - 0.4, -30), (y + 1.4 - i * 0.6, 20), (-30.5 - i * 0.5, 62)],
                0.42,
                cloth_tones(main)[1] * 0.9,
                0.6,
                12,
            )
        )
    for side in 'LR':
        t = rows(0.48, 2, step_=0.13)
        out += [
            sheet(body.arm[side], t, 12, 0.16 + 0.1 * np.sin(t * 40)[:, None], dark),
            band(body.arm[side], 0.5, 0.05, trim, 0.35, 14),
        ]
        out += hand(body, side, dark, hexcode(cloth_tones(dark)[2]), hexcode(cloth_tones(dark)[1]))
    floor = -(body.tall - 2) / body.up
    out.append(skirt(body, -38, lambda a: floor + 0 * a, 16.5, dark, 14, 1.4, [(0.02, trim)], 10, 1.0, 0.1, False, 1.7))
    out.append(
        skirt(
            body,
            -38,
            lambda a: floor * 0.76 + 21 * np.cos(np.radians(a - 150)),
            17.5,
            main,
            14,
            1.6,
            [(0.03, trim)],
            9,
            0.8,
            1.0,
            False,
            1.5,
        )
    )
    out += knot(colours, trunk, -35, 64, 0.8, 1.4) + [
        stud(trunk, -35, 64, 1.1, colours['gem'], 2.8),
        stud(trunk, -15.8, 0, 0.9, trim, 0.8),
    ]
    out += [band(trunk, -4.0, 0.7, trim, 0.25, 18)] + [
        stud(trunk, -5.1 - 0.5 * np.cos(np.radians(a * 3)), a, 0.36, trim, 0.3, 0.5, 6) for a in (-40, -20, 0, 20, 40)
    ]
    return out + shoes(body, dark, trim, None, 3)


def evening(body, colours):
    """Tailcoat with satin lapels, waistcoat, bow tie."""
    trunk, main, dark, trim = body.trunk, colours['main'], colours['second'], colours['trim']
    out = shirt(body, colours, sleeve=None, low=-36, round_=FRONT) + vest(
        body, main, -38, -22, 1.05, trim, trim, half=60
    )
    out += jacket(body, dark, -40, 22, 1.6, sleeve=1.88, flare=0.5, tails=-82) + lapels(
        body, main, -30, 5, 22, grow=2.1, edge=trim
    )
    out += knot(colours, trunk, -7.6, 0, 0.46, 1.5, dark)
    for side, m in (('L', 1), ('R', -1)):
        out += [
            band(body.arm[side], 1.94, 0.09, WHITE, 1.0, 16),
            stud(body.arm[side], 1.93, 100, 0.4, trim, 1.1, 0.5, 8),
        ]
        out += [stroke(body.arm[side], [(1.72, a) for a in (-180, -60, 60, 180)], 0.4, trim, 1.75, 13, False)]
        out += [stud(trunk, y, 32 * m, 0.6, trim, 1.8) for y in (-31, -35)]
    out.append(
        sheet(trunk, [-17.5, -19, -20.6], np.array([34, 40, 46, 50]), np.array([2.0, 2.3, 2.1])[:, None], WHITE)
    )  # handkerchief
    out.append(stroke(trunk, [(-24, 6), (-27, 20), (-25.5, 34)], 0.25, trim, 1.5, 9, False))  # the watch's chain
    return (
        out
        + trousers(body, dark, stripe=main)
        + [m for S in 'LR' for m in hand(body, S, colours['skin'])]
        + shoes(body, '#22202c', '#15131c', heel=0.6)
    )


def lounge(body, colours, skirted=True):
    """Rolled sleeves, waistcoat, bow tie; below a pleated skirt or trousers."""
    trunk, main, dark, trim = body.trunk, colours['main'], colours['second'] if skirted else '#543650', colours['trim']
    out = shirt(
        body, colours, sleeve=0.8, low=-37, wide=((-0.16, 0.1), (-0.07, 0.5), (0.05, 1.2), (0.5, 1.6), (0.8, 1.0))
    ) + arms(body, colours, 0.7)
    for side in 'LR':
        out += [band(body.arm[side], 0.78, 0.13, WHITE, 1.3, 16), band(body.arm[side], 0.34, 0.05, dark, 1.75, 16)]
    out += (
        vest(body, main, -38, -20, 1.15, trim, trim, 0 if skirted else 3.6)
        + knot(colours, trunk, -8.2, 0, 0.62, 1.4, '#8A3B4A')
        + [stud(trunk, -8.2, 0, 0.6, trim, 2.5)]
    )
    if skirted:
        out += shorts(body, dark) + [
            skirt(body, -36, -64, 9.0, dark, 18, 1.5, [(0.04, dark), (0.03, trim), (0.04, dark), (0.03, trim)], 6, 0.5)
        ]
        out += legs(body, colours, 0.3, 1.3)
        for side in 'LR':
            out += [
                sheet(body.leg[side], rows(1.16, 2, step_=0.14), 14, 0.2, '#f3e6d4'),
                band(body.leg[side], 1.17, 0.06, '#f3e6d4', 0.5, 16),
                band(body.leg[side], 1.25, 0.02, main, 0.3, 16),
            ]
        return out + shoes(body, main, dark, None, 0.8, laces='#f3e6d4')
    return (
        out
        + trousers(body, dark, 1.86, ((-0.15, 0.5), (0, 0.8), (1, 0.8), (2, 1.2)))
        + shoes(body, main, dark, 1.8, 0.6, laces='#f3e6d4')
    )


def leather(body, colours, low, **k):
    """The band's jacket: zips, studs, red lining."""
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    out = jacket(body, main, low, 24, 1.6, flare=0.3, cuff=main, edge='#c9ced8', **k) + lapels(
        body, main, low + 9, 6, 24, grow=2.1
    )
    out += swallow(body, -21, 0.95, trim, 1.95, 180)
    for s, side in ((1, 'L'), (-1, 'R')):
        out += [stud(trunk, -12.8, a * s, 0.35, '#d5dae4', 2.5, 0.6, 6) for a in (40, 48, 56)]
        out += [
            stroke(trunk, [(-27, 42 * s), (-30.5, 58 * s)], 0.5, '#c9ced8', 1.75, 5, False),
            stroke(body.arm[side], [(1.45, 100), (1.9, 100)], 0.4, '#c9ced8', 1.7, 6, False),
        ]
        out.append(stroke(trunk, [(-9, 78 * s), (-20, 74 * s), (low + 1, 72 * s)], 0.3, cloth_tones(main)[2], 1.7))
        out.append(band(body.arm[side], 0.36, 0.09, trim, 1.55, 16))
    return out


BIRD = [(0, 4.0), (1.5, 2.2), (5.0, 3.0), (10.5, -3.2), (4.6, 0.0), (1.5, -1.2), (1.0, -3.0), (2.7, -7.2), (0, -4.0)]
BIRD_TRIANGLES = [(0, 1, 5), (1, 2, 4), (2, 3, 4), (1, 4, 5), (0, 5, 6), (0, 6, 8), (6, 7, 8)]


def swallow(body, y, size, colour, grow, at=0):
    """The rock band's bird, on the chest or (at 180) on the back."""
    p = np.array([(x * s, v, 0) for s in (1, -1) for x, v in BIRD]) @ rotation(z=32).T * size
    t, a = y + p[:, 1], np.degrees(np.arcsin(np.clip(p[:, 0] / 14, -1, 1))) + at
    c = rgb(colour)
    m = Mesh(
        'bird',
        body.trunk(t, a, grow),
        np.array(BIRD_TRIANGLES + [(k + 9, j + 9, i + 9) for i, j, k in BIRD_TRIANGLES]),
        c,
        c * 0.7,
        casts=None,
        pull=0.2,
    )
    m.normals = unit(body.trunk(t, a, grow + 1) - m.points)
    m.shares = body.trunk.shares(t)
    return [m]


def rock(body, colours):
    """Short leather jacket, belts, pleats with a red lining, high boots."""
    trunk, main, second, trim = body.trunk, colours['main'], colours['second'], colours['trim']
    top = '#f4f1ec' if rgb(second).max() > 0.5 else '#3b3450'
    out = (
        neck(body, colours, -12)
        + [sheet(trunk, rows(-9.6, -38, step_=3), FRONT, 0.5, top)]
        + swallow(body, -18.5, 0.7, trim, 0.9)
    )
    out += leather(body, colours, -31) + belt(body, -36.5, '#1d1a24', '#d5dae4', 2.4, 1.2, '#d5dae4')
    out += shorts(body, '#1d1a24') + [
        skirt(body, -36, -59, 9, trim, 16, 1.2, [(0.06, '#1d1a24')], 4, 0.7),
        skirt(
            body,
            -36,
            lambda a: -53 + 3.5 * np.cos(np.radians(a * 2 + 40)),
            8.6,
            main,
            16,
            1.4,
            [(0.05, trim)],
            6,
            0.7,
            1.0,
        ),
    ]
    out.append(stroke(trunk, [(-37, 34), (-44, 50), (-46, 74), (-39, 100)], 0.5, '#d5dae4', 3.6, 14, False))
    out += legs(body, colours, 0.3, 0.72)
    for side in 'LR':
        out += [
            sheet(body.leg[side], rows(0.66, 1.4, step_=0.13), 14, 0.16, '#2a2632'),
            band(body.leg[side], 0.67, 0.04, trim, 0.3, 16),
        ]
        out += [band(body.leg[side], t, 0.05, '#1d1a24', 1.25, 16) for t in (1.5, 1.85)] + [
            stud(body.leg[side], t, 60, 0.6, '#d5dae4', 1.3) for t in (1.5, 1.85)
        ]
    out += [band(trunk, -3.8, 1.2, '#1d1a24', 0.3, 18), stud(trunk, -4.2, 0, 0.5, '#d5dae4', 0.5)]
    return (
        out
        + [m for S in 'LR' for m in hand(body, S, colours['skin'])]
        + shoes(body, main, '#16141c', 1.26, 2.0, 0.9, main, '#d5dae4', thick=1.6)
    )


def rock_boy(body, colours):
    """Leather jacket, shirt with the bird, torn-off checks round the hips, narrow trousers, boots."""
    trunk, main, trim = body.trunk, colours['main'], colours['trim']
    out = (
        neck(body, colours, -12)
        + [sheet(trunk, rows(-8.4, -44, step_=3), FRONT, 0.6, '#454256')]
        + swallow(body, -20, 0.85, trim, 1.0)
    )
    out += (
        leather(body, colours, -38)
        + trousers(body, '#26242f', 1.75, ((-0.15, 0.4), (0, 0.5), (1, 0.6), (2, 0.6)), crease=False)
        + belt(body, -39.5, '#15131b', '#d5dae4', 2.4, 1.3, '#d5dae4')
    )
    out.append(stroke(trunk, [(-40, 30), (-48, 44), (-50, 72), (-42, 100)], 0.5, '#d5dae4', 2.2, 14, False))
    out.append(stroke(trunk, [(-40, 30), (-51, 48), (-53, 76), (-42, 100)], 0.4, '#d5dae4', 2.4, 14, False))
    for side in 'LR':
        out += [
            band(body.leg[side], 1.84, 0.05, '#15131b', 1.5, 16),
            stud(body.leg[side], 1.84, 70, 0.6, '#d5dae4', 1.6),
        ]
    out += [
        stroke(trunk, [(-6.2, 60 * s), (-9.4, 34 * s), (-12, 0)], 0.3, '#aab2c4', 0.85, 8, False) for s in (-1, 1)
    ] + [stud(trunk, -12.3, 0, 0.6, '#d5dae4', 0.9)]
    return (
        out
        + [m for S in 'LR' for m in hand(body, S, colours['skin'])]
        + shoes(body, '#2b2934', '#15131b', 1.55, 1.2, 1.1, None, '#d5dae4', thick=1.6)
    )


def parka(body, colours, low=-50):
    """The band's hooded jacket with lines of light."""
    trunk, main, second, glow = body.trunk, colours['main'], colours['second'], colours['trim']
    out = neck(body, colours, -9) + [sheet(trunk, rows(-6.0, -40, step_=3.4), FRONT, 0.6, second)]
    out += jacket(
        body,
        main,
        low,
        9,
        2.3,
        flare=1.2,
        wide=((-0.16, 0.6), (-0.08, 1.4), (0, 1.9), (0.6, 2.6), (1, 2.5), (1.7, 2.9), (1.86, 1.3)),
        sleeve=1.86,
        cuff=second,
        folds=0.45,
    )
    out.append(band(trunk, max(low, -52), 2.6, second, 3.6 + (low < -48) * 0.8, 26))
    a = np.linspace(24, 336, 25)[None]  # the hood lies on the back, flat under long hair
    puff = 0.1 if colours['back'] in ('drops', 'waves', 'streaked') else 1
    end = smoothstep(20, 75, np.minimum(a, 360 - a))
    v = np.linspace(0, 1, 6)[:, None]
    b = (0.5 - 0.5 * np.cos(np.radians(a))) ** 1.5
    out.append(
        sheet(
            trunk,
            -5.6 + 1.8 * b * np.sin(v * 3) - (0.6 + 2.6 * end + 8 * b) * v,
            a,
            1.2 + np.sin(v * np.pi) * (0.5 + 1.4 * end + 4.2 * b) * puff + 1.6 * v * end,
            main,
            pull=0.4,
        )
    )
    out.append(
        sheet(trunk, -5.0 + 1.9 * b[:, 3:-3] * np.sin(v[:4] * 1.2), a[:, 3:-3], 0.5 + v[:4] * 2.4 * puff, second)
    )
    for s, side in ((1, 'L'), (-1, 'R')):
        for p in (
            [(-14, 62 * s), (-20, 50 * s), (-27, 50 * s), (-31, 34 * s), (-44, 34 * s)],
            [(-23, 62 * s), (-30, 62 * s), (-34, 50 * s), (-46, 50 * s)],
        ):
            out.append(stroke(trunk, p, 0.55, glow, 2.75, 16, False, unlit=True))
            out.append(stud(trunk, *p[0], 0.55, glow, 2.7, 0.3, 6))
        out += [
            stroke(
                body.arm[side],
                [(0.1, 80, 2.15), (0.7, 80, 2.75), (0.9, 110, 2.7), (1.6, 110, 3.0)],
                0.55,
                glow,
                0,
                16,
                False,
                unlit=True,
            ),
            band(body.arm[side], 0.45, 0.05, glow, 2.75, 18),
        ]
        out += [
            stroke(trunk, [(-9, 14 * s), (-17, 17 * s)], 0.4, WHITE, 3.0, 6, False),
            stud(trunk, -17.6, 17 * s, 0.45, glow, 2.9, 0.5, 6),
        ]
    out.append(stroke(trunk, [(-13, 0), (-30, 0), (max(low, -50), 0)], 0.5, glow, 2.2, 12, False))
    x = np.linspace(-1, 1, 25)  # a wave of sound across the back
    out += [
        stroke(
            trunk,
            np.c_[-29 + k * np.exp(-((x / 0.45) ** 2)) * np.sin(x * 15), 180 + 62 * x],
            w,
            glow,
            2.75,
            49,
            unlit=True,
        )
        for k, w in ((5.5, 0.6), (2.6, 0.35))
    ]
    return out + [m for S in 'LR' for m in hand(body, S, colours['skin'])]


def sneakers(body, colours, **k):
    return shoes(body, colours['main'], WHITE, 1.86, 0.4, 1.0, colours['trim'], WHITE, thick=2.0, **k)


def tech(body, colours):
    out = parka(body, colours) + trousers(
        body,
        colours['second'],
        1.84,
        ((-0.15, 0.7), (0, 1.3), (0.6, 2.0), (1, 2.0), (1.6, 2.0), (1.84, 0.7)),
        crease=False,
        folds=0.45,
    )
    for side in 'LR':
        f = body.leg[side]
        out += [
            band(f, 1.84, 0.09, colours['main'], 0.9, 16),
            stroke(
                f, [(0.1, 84), (0.7, 84), (0.85, 70), (1.7, 70)], 0.55, colours['trim'], 2.35, 14, False, unlit=True
            ),
        ]
        out.append(
            sheet(
                f,
                [0.5, 0.52, 0.80, 0.82],
                np.linspace(60, 120, 5),
                np.array([1.9, 2.9, 2.9, 1.9])[:, None],
                colours['main'],
            )
        )
    return out + sneakers(body, colours)


def tech_skirt(body, colours):
    out = parka(body, colours, -44) + shorts(body, colours['second'])
    out += [
        skirt(
            body,
            -40,
            -61,
            8.5,
            colours['second'],
            16,
            1.3,
            [(0.05, colours['second']), (0.05, colours['trim'])],
            6,
            0.5,
            1.0,
        )
    ]
    out += legs(body, colours, 0.3, 0.95)
    for side in 'LR':
        f = body.leg[side]
        out += [
            sheet(f, rows(0.86, 2, step_=0.13), 14, 0.2, colours['second']),
            band(f, 0.87, 0.05, colours['trim'], 0.4, 16),
            band(f, 0.96, 0.02, colours['trim'], 0.25, 16),
        ]
    return out + sneakers(body, colours)


def school(body, colours):
    """Uniform: knitted waistcoat or blazer, checked skirt or grey trousers."""
    trunk, navy, red = body.trunk, '#39456f', '#c8324c'
    if body.boy:
        out = (
            shirt(body, colours, sleeve=None, low=-40, placket=False, round_=FRONT)
            + tie(body, red, -30, GOLD)
            + jacket(body, navy, -53, 13, 1.5, sleeve=1.88, edge='#e9e4da')
            + lapels(body, navy, -27, 4.6, 13, grow=1.95)
        )
        out += [stud(trunk, y, 19, 0.65, GOLD, 1.6) for y in (-30, -36)] + [
            sheet(trunk, [-17.5, -18, -21.5, -22.5], np.linspace(36, 56, 5), 1.95, '#e9e4da', line=0.7)
        ]
        out += [stud(trunk, -19.8, 46, 1.0, red, 2.1, 0.3)] + [
            band(body.arm[S], 1.94, 0.08, WHITE, 1.0, 16) for S in 'LR'
        ]
        return (
            out
            + trousers(body, '#7a7f92')
            + [m for S in 'LR' for m in hand(body, S, colours['skin'])]
            + shoes(body, '#4a2f2a', '#2c1c1a', heel=0.4)
        )
    out = (
        shirt(body, colours, sleeve=0.46, low=-38, placket=False)
        + arms(body, colours, 0.36)
        + vest(body, '#f0dcb4', -38, -19, 1.1, '#c98f5a', navy, 0)
    )
    y = np.linspace(-14.5, -35, 27)  # knitted: two cables, a hem in the school's colour
    for a in (-31, 31):
        out += [
            stroke(trunk, np.c_[y, a + s * 3.4 * np.sin(y * 1.35)], 0.42, '#d9b98a', 1.62, 41, False, pull=0.75)
            for s in (-1, 1)
        ]
    out += ribbing(trunk, -35.7, -38.3, '#e6cfa2', 1.6, 50, 0.4, 0.7) + [band(trunk, -35.4, 0.5, navy, 1.85, pull=0.8)]
    out += (
        knot(colours, trunk, -9.2, 0, 0.8, 1.6, red)
        + shorts(body, navy)
        + [
            skirt(
                body,
                -37,
                -63,
                8.5,
                navy,
                16,
                1.5,
                [(0.04, navy), (0.025, WHITE), (0.05, navy), (0.05, red), (0.05, navy), (0.025, WHITE)],
                4,
                0.4,
            )
        ]
    )
    out += legs(body, colours, 0.3, 1.25)
    for side in 'LR':
        out += [
            band(body.arm[side], 0.44, 0.06, navy, 1.45, 16),
            sheet(body.leg[side], rows(1.14, 2, step_=0.13), 14, 0.2, navy),
            band(body.leg[side], 1.15, 0.06, navy, 0.45, 16),
            band(body.leg[side], 1.22, 0.02, WHITE, 0.3, 16),
        ]
    return out + shoes(body, '#5a3630', '#33201d', heel=0.6)


def sweater(body, colours):
    """Knitted as the artist likes it, with a ribbed neck, hem and cuffs."""
    trunk, wool, trim = body.trunk, colours['wool'], colours['trim']
    knit, _, _ = colours['knit']
    hem, cuff = -41.5, 1.80
    stripes = dict(
        stripes=[(y, y - 1.5, (WHITE, trim)[i % 2]) for i, y in enumerate(np.arange(-15.3, -34, -4.4))],
        yoke=[(-15.7, -19.3, WHITE), (-20.8, -21.6, trim)],
        diamonds=[(y, y - 0.5, colours['main']) for y in (-17.3, -26.2)],
        lines=[(y, y - 0.8, colour) for y, colour in ((-33, trim), (-35.2, WHITE), (-37.4, trim))],
    )[knit]
    argyle = (-21.9, 3.3, trim, WHITE) if knit == 'diamonds' else None
    surface = lambda t, a: along((hem, 1.3), (-39.5, 2.5), (-34, 2.1), (-12, 1.7), (-7.6, 1.0))(t) + 0 * a
    heights = [-7.6, -8.4, -9.6, -12, -15, -18.6, -21.9, -25.2, -28.5, -32, -36, -38, -39.5, -40.8, hem]
    out = [woven(trunk, heights, 24, surface, wool, stripes, argyle)]
    out += ribbing(trunk, hem + 0.3, -45, wool, 1.5, 56, 0.6) + [band(trunk, -7.9, 1.2, wool, 1.35, 24)]
    folds = [  # over the hem
        ([(-39.8, 84), (-37.5, 62), (-37.8, 36)], 1.1),
        ([(-40, 44), (-38.6, 26), (-39, 8)], 0.8),
        ([(-39.8, 100), (-37.6, 124), (-38, 150)], 1.0),
    ]
    if knit in ('yoke', 'lines'):  # from the armpits, where no pattern is
        folds += [([(-22.5, 84), (-25.5, 72), (-28, 54)], 0.9), ([(-22.5, 100), (-25, 116), (-27, 136)], 0.9)]
    for points, width in folds:
        out += [
            fold(trunk, surface, [(height, side * angle) for height, angle in points], width, wool) for side in (-1, 1)
        ]
    out += sleeves(
        body, wool, cuff, ((-0.16, 1.2), (0, 1.7), (1, 2.0), (1.55, 2.4), (1.7, 2.3), (cuff, 0.9)), folds=0.4
    )
    return out + [m for S in 'LR' for m in ribbing(body.arm[S], cuff - 0.01, 1.98, wool, 0.7, 22, 0.4)]


def everyday(body, colours):
    """A soft sweater over a shirt; skirt or cuffed jeans."""
    _, _, below = colours['knit']
    out = (
        neck(body, colours, -9)
        + [sheet(body.trunk, [-6.3, -7.5, -9.5], 18, 0.5, WHITE, line=0)]
        + collar(body, WHITE)
        + sweater(body, colours)
    )
    out += [m for S in 'LR' for m in hand(body, S, colours['skin'])]
    if body.boy:
        out += trousers(body, below, 1.72, ((-0.15, 0.6), (0, 0.9), (1, 1.2), (2, 1.3)), crease=False)
        out += [band(body.leg[S], 1.72, 0.12, hexcode(mix(rgb(below), np.ones(3), 0.5)), 1.6, 18) for S in 'LR'] + [
            skin(body.leg[S], np.array([1.7, 1.8, 1.9, 2.03]), 12, colours) for S in 'LR'
        ]
        return out + shoes(body, colours['main'], WHITE, None, 0.3, laces=WHITE, toe=WHITE, thick=1.7)
    out += (
        shorts(body, hexcode(rgb(below) * 0.75))
        + [skirt(body, -42, -67, 7, below, 9, 0.5, [(0.05, below), (0.02, '#f3dcc0')], 6, 0.5, 0.4, False)]
        + legs(body, colours, 0.3, 2.05)
    )
    out += [sheet(body.leg[S], rows(1.66, 2, step_=0.12), 14, 0.35, WHITE) for S in 'LR'] + [
        frill(body.leg[S], 1.68, 0.5, -0.05, WHITE, 0.3, 8) for S in 'LR'
    ]
    return out + shoes(body, colours['main'], WHITE, None, 0.3, laces=WHITE, toe=WHITE, thick=1.7)


COSTUMES = dict(
    idol=idol,
    idol_boy=idol_boy,
    gown=gown,
    evening=evening,
    lounge_skirt=lounge,
    lounge=lambda body, colours: lounge(body, colours, False),
    rock=rock,
    rock_boy=rock_boy,
    tech=tech,
    tech_skirt=tech_skirt,
    school=school,
    everyday=everyday,
)


def palette(look, colours):
    """The costume's colours beside the skin's."""
    c = dict(look, main=colours[0], second=colours[1], trim=colours[2], gem='#ff5c9a')
    pale = hexcode(mix(rgb(c['main'] if rgb(c['main']).min() < 0.85 else c['trim']), np.ones(3), 0.45))
    return dict(
        c,
        trim_shade=hexcode(cloth_tones(c['trim'])[1]),
        trim_ink=hexcode(cloth_tones(c['trim'])[2]),
        pale=pale,
        wool=look['knit'][1] if colours == look['colours'] else pale,
    )
