"""The body below the chin: frame, arms in poses, hands and legs. Same space as the head (see head.py); the soles
stand at y 1232."""
import math

from .head import INK
from .svg import mix, oval, ribbon, shade, shift, smooth

WEIGHT = 2.2

# Half widths of the trunk by height, shoulder to hip; then arm and leg thickness
FRAMES = {
    "slim": dict(trunk=[(188, 62), (204, 84), (250, 71), (292, 75), (334, 64), (384, 53), (430, 66), (480, 84),
                        (540, 92)],
                 shoulder=(76, 211), arm=(19, 16, 11), leg=(43, 25, 27, 13), neck=19),
    "tall": dict(trunk=[(188, 72), (206, 100), (250, 90), (300, 86), (340, 78), (384, 71), (430, 73), (480, 80),
                        (540, 84)],
                 shoulder=(91, 215), arm=(24, 20, 14), leg=(42, 29, 29, 17), neck=25),
}


def frame(artist):
    return FRAMES[artist.get("frame", "slim")]


def trunk_width(artist, y):
    table = frame(artist)["trunk"]
    for (y0, w0), (y1, w1) in zip(table, table[1:]):
        if y <= y1:
            t = max(0, (y - y0) / (y1 - y0))
            t = t * t * (3 - 2 * t)
            return w0 + (w1 - w0) * t
    return table[-1][1]


def trunk(artist, top=188, bottom=540, loose=0):
    """The outline of the trunk between two heights, `loose` units wider than the skin."""
    ys = [top + (bottom - top) * i / 9 for i in range(10)]
    side = [(trunk_width(artist, y) + loose * min(1, (y - top) / 40 + .3), y) for y in ys]
    return (smooth([(-x, y) for x, y in side]) + smooth(side[::-1], " L") +
            f" C{side[0][0] * .7} {top - 10} {-side[0][0] * .7} {top - 10} {-side[0][0]} {top} Z")


def neck(sheet, artist, turn=0.0):
    w = frame(artist)["neck"]
    tone = artist["skin"]
    ink = mix(INK, "#8A3A3A", .35)
    path = (f"M{-w} 90 C{-w + 1} 130 {-w - 1} 152 {-w - 6} 168 C{-w - 20} 182 -60 184 -66 190 L66 190 C60 184 "
            f"{w + 20} 182 {w + 6} 168 C{w + 1} 152 {w - 1} 130 {w} 90 Z")
    sheet.fill(path, tone)
    far = frame(artist)["shoulder"][0] * .92
    for side in (-1, 1):
        sheet.line(shift(f"M{w} 90 C{w - 1} 130 {w + 1} 152 {w + 6} 166 C{w + 14} 179 {far - 18} 181 {far} 193", 0,
                         0, side, 1), ink, 2.2)
    sheet.fill(f"M{-w} 90 L{w} 90 L{w} 130 C{w - 6 + turn * 6} 156 {-w * .2 + turn * 10} 156 {-w} 140 Z",
               mix(tone, "#B93F68", .4), .75)


def collarbones(sheet, artist):
    colour = mix(artist["skin"], "#B94A5C", .5)
    sheet.line("M-12 192 C-24 190 -40 190 -54 196", colour, 2, .7)
    sheet.line("M12 192 C24 190 40 190 54 196", colour, 2, .7)


def skin_trunk(sheet, artist):
    path = trunk(artist)
    sheet.inked(path, artist["skin"], mix(INK, "#8A3A3A", .35), WEIGHT)


# Legs ------------------------------------------------------------------------------------------------

def leg_spine(artist, side, spread=0):
    a, b, c, d = frame(artist)["leg"]
    return [(side * 44, 500, a), (side * (46 + spread * .3), 640, a * .93), (side * (48 + spread * .7), 820, b),
            (side * (52 + spread * .9), 930, c), (side * (52 + spread), 1090, d + 3), (side * (52 + spread), 1176, d)]


def legs(sheet, artist, spread=0):
    for side in (1, -1):
        spine = leg_spine(artist, side, spread)
        sheet.inked(ribbon(spine), artist["skin"], mix(INK, "#8A3A3A", .35), WEIGHT)
        sheet.fill(ribbon([(x + w * .55, y, w * .4) for x, y, w in spine]), mix(artist["skin"], "#D8607A", .35), .4)


# Arms ------------------------------------------------------------------------------------------------

# Each arm: elbow, wrist, hand, its turn against the forearm, and its layer: behind, front (of the dress) or over
# (everything, the face too). Given for the picture's right side; left arms are mirrored.
ARMS = {
    "down": ((112, 330), (118, 446), "rest", 0, "behind"),
    "open": ((140, 318), (196, 410), "open", -10, "behind"),
    "hip": ((158, 338), (88, 424), "rest", 30, "front"),
    "back": ((118, 330), (84, 436), "none", 0, "behind"),
    "wave": ((166, 266), (196, 142), "open", 0, "behind"),
    "peace": ((146, 292), (132, 146), "peace", 12, "over"),
    "point": ((158, 150), (196, 14), "point", 0, "behind"),
    "fist": ((166, 170), (158, 30), "fist", 0, "behind"),
    "mic": ((134, 316), (62, 178), "hold", -18, "over"),
    "chest": ((130, 322), (26, 262), "rest", 14, "front"),
    "chin": ((120, 330), (54, 168), "rest", -14, "over"),
    "ear": ((168, 206), (122, 66), "rest", -30, "over"),
    "offer": ((136, 330), (186, 296), "open", 20, "front"),
    "heart": ((132, 330), (36, 296), "curl", 0, "front"),
    "strum": ((140, 326), (56, 398), "rest", 10, "front"),
    "fret": ((146, 336), (176, 262), "fist", 0, "front"),
    "stick": ((156, 300), (150, 196), "fist", 0, "over"),
    "sax": ((120, 330), (40, 262), "fist", 0, "over"),
}


def arm_spine(artist, side, name):
    (ex, ey), (wx, wy), hand, turn, layer = ARMS[name]
    sx, sy = frame(artist)["shoulder"]
    up, mid, low = frame(artist)["arm"]
    extra = sx - 76
    ex, wx = ex + extra, wx + extra * (1 if wx > 60 else 0)
    lift = max(0, (230 - ey) / 80) * 6
    return [(side * sx, sy - lift, up), (side * (sx + (ex - sx) * .5), sy + (ey - sy) * .5, up * .94),
            (side * ex, ey, mid),
            (side * (ex + (wx - ex) * .45), ey + (wy - ey) * .45, mid * .93), (side * wx, wy, low)], hand, turn, layer


def limb(spine, round_start=True):
    """Shapes of an arm; a sharp elbow parts it in two, so that its outline can't cross itself."""
    parts, run = [], [spine[0]]
    for before, point, after in zip(spine, spine[1:], spine[2:]):
        run.append(point)
        turn = math.atan2(after[1] - point[1], after[0] - point[0]) - math.atan2(point[1] - before[1], point[0] - before[0])
        if math.cos(turn) < .7:
            parts += [ribbon(run), oval(*point)]
            run = [point]
    return parts + [ribbon(run + [spine[-1]])] + ([oval(*spine[0])] if round_start else [])


def arm(sheet, artist, side, name):
    """The bare arm; sleeves and gloves are the dress's business."""
    spine, _, _, _ = arm_spine(artist, side, name)
    shapes = limb(spine)
    sheet.inked(shapes, artist["skin"], mix(INK, "#8A3A3A", .35), WEIGHT)
    sheet.sculpt(shapes, spine, mix(artist["skin"], "#D8607A", .35), .45)


def join_shoulder(sheet, artist, side):
    """Takes away the line between a bare arm and a bare shoulder."""
    x, y = frame(artist)["shoulder"]
    sheet.fill(oval(side * (x - 11), y + 3, 16, 17), artist["skin"])


# Hands: fingers as (x, y, half width) lines from the wrist at the origin, the hand pointing along +y
HANDS = {
    "rest": [[(-7, 14, 5), (-9, 34, 5), (-6, 50, 4)], [(-2, 14, 5), (-2, 36, 5), (0, 54, 4)],
             [(4, 14, 5), (5, 35, 5), (6, 51, 4)],
             [(9, 12, 4.6), (11, 30, 4.6), (11, 43, 3.6)], [(-9, 6, 6), (-16, 20, 5.4), (-17, 33, 4)]],
    "open": [[(-8, 16, 5), (-14, 38, 5), (-18, 52, 4)], [(-3, 18, 5), (-4, 42, 5), (-5, 58, 4)],
             [(4, 18, 5), (7, 40, 5), (9, 55, 4)],
             [(9, 14, 4.8), (17, 32, 4.6), (22, 44, 3.6)], [(-8, 6, 6), (-22, 18, 5.4), (-31, 27, 4)]],
    "fist": [[(-10, 16, 6), (-11, 27, 6)], [(-3, 17, 6), (-3, 30, 6)], [(4, 17, 6), (5, 29, 6)],
             [(10, 15, 5.6), (11, 25, 5.6)],
             [(-9, 10, 6), (-6, 24, 5.6), (4, 26, 5)]],
    "peace": [[(5, 17, 6), (6, 28, 6)], [(10, 15, 5.6), (12, 26, 5.6)], [(-8, 16, 5.4), (-15, 40, 5), (-19, 57, 4)],
              [(-2, 17, 5.4), (2, 42, 5), (5, 61, 4)], [(-10, 8, 6), (-4, 22, 5.6), (8, 26, 5)]],
    "point": [[(-3, 17, 6), (-3, 29, 6)], [(4, 17, 6), (5, 29, 6)], [(10, 15, 5.6), (11, 25, 5.6)],
              [(-8, 16, 5.6), (-9, 42, 5), (-9, 60, 4)],
              [(-10, 8, 6), (-6, 23, 5.6), (5, 26, 5)]],
    "curl": [[(-9, 14, 5.6), (-18, 28, 5.4), (-27, 26, 4.4)], [(-3, 16, 5.6), (-12, 35, 5.4), (-24, 36, 4.4)],
             [(4, 16, 5.6), (-3, 41, 5.4), (-19, 46, 4.4)], [(-8, 4, 6), (-20, 8, 5.4), (-30, 12, 4)]],
}
HANDS["hold"] = HANDS["fist"]


def hand(sheet, artist, side, name, colour=None):
    spine, kind, turn, _ = arm_spine(artist, side, name)
    if kind == "none":
        return
    (ax, ay, _), (wx, wy, low) = spine[-2:]
    angle = math.degrees(math.atan2(wy - ay, wx - ax)) - 90 + side * -turn
    tone = colour or artist["skin"]
    ink = mix(INK, "#8A3A3A", .35) if not colour else shade(colour, .8)
    size = low / 11 * .98
    flip = side if wy > ay else -side  # the thumb points to the body, arm up or down
    sheet.open(f'transform="translate({wx} {wy}) rotate({angle}) scale({flip * size:.2f} '
               f'{size:.2f})"')
    palm = "M-10 -6 C-14 4 -14 16 -11 24 C-4 30 8 30 13 22 C15 12 13 2 10 -6 Z"
    shapes = [palm] + [ribbon(f) + oval(f[-1][0], f[-1][1], f[-1][2]) for f in HANDS[kind]]
    sheet.line(" ".join(shapes), ink, 4)
    for shape in shapes:
        sheet.line(shape, mix(tone, ink, .4), 1.6)
        sheet.fill(shape, tone)
    sheet.fill("M-9 -8 L9 -8 L11 20 C4 24 -6 24 -10 18 Z", tone)
    sheet.close()
