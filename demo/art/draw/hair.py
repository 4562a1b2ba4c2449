"""Hair: what hangs behind the body, and the fringe, side locks and shine in front of the face.

An artist's hair is a mix of one style each from BACKS, SIDES and FRINGES, in head space (see head.py).
"""
from .head import INK, rounding
from .svg import bend, light, mix, oval, ribbon, shade

# Fringes: the crown that all locks spring from, and the locks as (tip x, tip y, curl, half width), hindmost first.
FRINGES = {
    "full": ((10, -156), [(-97, 62, 10, 15), (97, 62, -10, 15), (-78, 16, 12, 19), (80, 14, -14, 18),
                          (-46, 2, 14, 21),
                          (52, 0, -16, 20), (22, -4, -12, 19), (-12, -6, 10, 20)]),
    "swept": ((46, -154), [(98, 60, -10, 15), (-99, 66, 8, 15), (86, 6, -10, 17), (-84, 24, -6, 18),
                           (64, -34, 20, 15), (34, -40, 0, 22),
                           (-56, 10, -14, 22), (26, -22, -16, 17), (-20, 0, -20, 23)]),
    "parted": ((-8, -152), [(-99, 78, 12, 16), (99, 78, -12, 16), (-94, 36, -18, 19), (96, 38, 18, 19),
                            (-84, 4, -50, 20), (86, 6, 52, 20)]),
    "wild": ((-20, -158), [(-108, 52, -16, 18), (108, 50, 16, 18), (-84, 18, -10, 20), (86, 12, 12, 20),
                           (-52, 14, 14, 20),
                           (52, 10, 18, 20), (-18, -10, -8, 17), (18, 16, 16, 21)]),
    "blunt": ((0, -156), [(-94, 50, 4, 16), (94, 50, -4, 16)]),
    "wispy": ((-30, -156), [(-98, 62, 8, 15), (98, 60, -10, 16), (-2, -20, 0, 20), (-74, 14, 12, 18),
                            (84, 18, 8, 18), (54, 2, 16, 19),
                            (-42, -2, -12, 16), (18, 10, 18, 20), (-18, -14, 10, 11)]),
    "back": ((-34, -150), [(-98, 40, 8, 14), (98, 40, -8, 14), (90, -30, 12, 20), (-84, -52, -8, 16),
                           (72, -62, 20, 20),
                           (34, -40, -24, 13)]),
}


WEIGHT = 2.1  # outline of hair, outside its colour


class Comb:
    """Draws masses and locks of one artist's hair in its colours."""

    def __init__(self, sheet, artist, place=None):
        self.sheet, self.artist = sheet, artist
        self.base = artist["hair"]
        self.tips = artist.get("tips", self.base)
        self.place = place or (lambda x, y: (x, y))
        self.ink = mix(INK, shade(self.base, .75), .5)
        self.strand = shade(self.base, .34)

    def front_paint(self):
        return self.sheet.fade([(0, light(self.base, .16)), (.45, self.base), (.8, mix(self.base, self.tips, .35)),
                                (1, self.tips)], spread=(0, -150, 0, 150))

    def back_paint(self, length=420):
        deep = shade(self.base, .24)
        return self.sheet.fade([(0, deep), (.3, deep), (1, mix(shade(self.tips, .12), self.tips, .5))],
                               spread=(0, -60, 0, length))

    def locks(self, spines, paint, inner=True):
        paths = [bend(ribbon(s), self.place) for s in spines]
        self.sheet.inked(paths, paint, self.ink, WEIGHT, self.strand if inner else None)
        self.sculpt(spines)

    def sculpt(self, spines):
        """A shadow along one side of each lock and a glint along the other give it body."""
        side = [[(x + w * .52, y, w * .34) for x, y, w in s] for s in spines]
        other = [[(x - w * .38, y, w * .13) for x, y, w in s[:-1]] + [(s[-1][0], s[-1][1] - 20, 0)] for s in spines]
        self.strands(side, opacity=.3)
        self.strands(other, light(self.base, .5), .35)

    def strands(self, spines, colour=None, opacity=.55):
        for spine in spines:
            self.sheet.fill(bend(ribbon(spine), self.place), colour or self.strand, opacity)


def both(spines):
    return spines + [[(-x, y, w) for x, y, w in s] for s in spines]


# Behind the body -------------------------------------------------------------------------------------

def hem(left, right, top, bottom, points, cut=34, flare=0):
    """A mass of hair from the head down to a jagged hem."""
    step = (right - left + 2 * flare) / points
    path = (f"M{left + 12} {top} C{left - 8} {top + (bottom - top) * .35} {left - flare} "
            f"{top + (bottom - top) * .6} {left - flare} {bottom - 20}")
    x = left - flare
    for i in range(points):
        drop = bottom + (0, 22, 8, 30, 12)[i % 5]
        path += (f" Q{x + step * .1} {drop - cut * .4} {x + step * .34} {drop} Q{x + step * .8} {drop - cut * .35} "
                 f"{x + step} {bottom - cut if i < points - 1 else bottom - 20}")
        x += step
    path += (f" C{right + flare} {top + (bottom - top) * .6} {right + 8} {top + (bottom - top) * .35} {right - 12} "
             f"{top}")
    return path + f" C{right - 20} {top - 110} {left + 20} {top - 110} {left + 12} {top} Z"


def back_long(comb):
    comb.sheet.inked(hem(-112, 112, -50, 400, 7, flare=26), comb.back_paint(420), comb.ink, WEIGHT)
    comb.strands([[(x, 60, 0), (x * 1.15, 230, 3), (x * 1.25, 385, 0)] for x in (-84, -46, 46, 84)])


def back_wavy(comb):
    spines = both([[(70, -60, 30), (112, 50, 36), (96, 160, 34), (138, 260, 30), (108, 350, 20), (136, 420, 0)],
                   [(40, -40, 34), (70, 90, 40), (66, 220, 36), (92, 330, 24), (66, 420, 0)]])
    comb.sheet.inked(hem(-92, 92, -50, 330, 5), comb.back_paint(430), comb.ink, WEIGHT)
    comb.locks(spines, comb.back_paint(430))


def back_bob(comb):
    comb.sheet.inked(hem(-114, 114, -50, 118, 7, 22, 2), comb.back_paint(150), comb.ink, WEIGHT)
    comb.strands([[(x, 40, 0), (x * 1.05, 80, 3), (x * .98, 120, 0)] for x in (-88, 88)])


def back_short(comb):
    comb.sheet.inked(hem(-100, 100, -50, 74, 6, 26, -6), comb.back_paint(120), comb.ink, WEIGHT)


def back_spiky(comb):
    comb.locks(both([[(60, -70, 40), (106, 10, 26), (134, 74, 0)], [(50, -10, 40), (90, 80, 22), (112, 142, 0)],
                     [(10, 10, 40), (48, 110, 24), (62, 172, 0)]]), comb.back_paint(170))


def back_mane(comb):
    comb.locks(both([[(60, -70, 40), (118, 20, 30), (150, 96, 0)], [(60, 0, 42), (116, 130, 30), (150, 226, 0)],
                     [(40, 40, 46), (90, 200, 34), (124, 316, 0)], [(10, 60, 44), (40, 230, 34), (58, 366, 0)]]),
               comb.back_paint(360))


def back_twin_tails(comb):
    back_short(comb)
    comb.locks(both([[(92, -92, 12), (150, -70, 30), (182, 60, 40), (164, 210, 32), (196, 330, 0)],
                     [(100, -88, 10), (134, -20, 24), (140, 120, 28), (122, 250, 18),
                      (136, 330, 0)]]), comb.back_paint(330))
    comb.strands(both([[(120, -76, 0), (166, 40, 3), (152, 210, 0)]]))


def back_side_tail(comb):
    back_short(comb)
    comb.locks([[(84, -100, 12), (142, -92, 30), (184, 10, 42), (166, 150, 34), (196, 262, 0)],
                [(92, -96, 8), (140, -20, 26), (146, 110, 26), (124, 220, 0)]], comb.back_paint(270))
    comb.strands([[(120, -84, 0), (168, 20, 3), (158, 160, 0)]])


def back_high_tail(comb):
    back_short(comb)
    comb.locks([[(-10, -150, 16), (-96, -190, 34), (-166, -90, 44), (-160, 90, 36), (-196, 230, 0)],
                [(0, -150, 12), (-90, -140, 30), (-128, 0, 32), (-118, 150, 0)]], comb.back_paint(260))


def back_buns(comb):
    back_bob(comb)
    for side in (-1, 1):
        comb.sheet.inked(oval(side * 88, -132, 44, 42), comb.back_paint(0), comb.ink, WEIGHT)
        comb.strands([[(side * 64, -112, 0), (side * 92, -104, 3.4), (side * 116, -134, 0)],
                      [(side * 66, -140, 0), (side * 88, -154, 3.4), (side * 104, -150, 0)]])


def back_braid(comb):
    back_short(comb)
    x, y = 66, 96
    for i in range(6):
        swing = 10 if i % 2 else -8
        comb.sheet.inked(oval(x + swing * .5 + i * 4, y + i * 40, 27 - i * 2, 27), comb.back_paint(340), comb.ink,
                         WEIGHT)
        comb.strands([[(x - 14 + i * 4, y + i * 40 - 12, 0), (x + i * 4, y + i * 40 + 2, 3),
                       (x + 16 + i * 4, y + i * 40 + 12, 0)]])
    comb.locks([[(x + 24, y + 222, 14), (x + 28, y + 262, 16), (x + 40, y + 306, 0)]], comb.back_paint(340))


BACKS = {"long": back_long, "wavy": back_wavy, "bob": back_bob, "short": back_short, "spiky": back_spiky,
         "mane": back_mane, "twin_tails": back_twin_tails, "side_tail": back_side_tail, "high_tail": back_high_tail,
         "buns": back_buns, "braid": back_braid}

# Locks beside the face -------------------------------------------------------------------------------

SIDES = {
    "none": [],
    "short": both([[(86, -60, 14), (101, 10, 13), (88, 78, 0)]]),
    "chin": both([[(84, -60, 16), (104, 20, 17), (92, 96, 10), (72, 136, 0)],
                  [(92, -30, 8), (110, 40, 8), (104, 112, 0)]]),
    "long": both([[(84, -60, 16), (104, 30, 17), (94, 140, 13), (104, 250, 0)],
                  [(92, -30, 8), (112, 50, 8), (108, 180, 0)]]),
    "curl": both([[(84, -60, 15), (106, 24, 17), (90, 110, 14), (110, 180, 9), (92, 216, 0)]]),
    "straight": both([[(86, -60, 18), (98, 30, 18), (94, 104, 17), (92, 128, 15), (90, 132, 14)]]),
    "wild": both([[(86, -60, 16), (112, 0, 15), (98, 70, 8), (112, 112, 0)],
                  [(80, -30, 10), (98, 60, 10), (80, 120, 0)]]),
}


# In front of the face --------------------------------------------------------------------------------

CAP = ("M-96 -20 C-108 -60 -104 -104 -78 -134 C-58 -158 -30 -168 0 -168 C30 -168 58 -158 78 -134 C104 -104 108 -60 "
       "96 -20 C88 -56 56 -88 0 -90 C-56 -88 -88 -56 -96 -20 Z")
BLUNT = ("M-84 -100 L84 -100 C92 -60 88 -30 84 -8 L56 -5 L52 -16 L48 -4 L4 -3 L0 -20 L-4 -3 L-40 -4 L-45 -18 L-48 "
         "-5 L-84 -8 C-88 -30 -92 -60 -84 -100 Z")


def lock(crown, tip_x, tip_y, curl, width):
    """A strand that springs from the crown, rounds the skull and ends in a curled tip."""
    cx, cy = crown
    return [(cx, cy, 3), (cx * .42 + tip_x * .6, -134 + abs(tip_x) * .16, width * .7),
            (tip_x * 1.04 - curl * .7, -74, width),
            (tip_x * 1.02 - curl * .5, tip_y * .55 - 26, width * .8), (tip_x, tip_y, 0)]


def fringe(style, place):
    crown, locks = FRINGES[style]
    paths = [CAP] + [ribbon(lock(crown, *spec)) for spec in locks] + ([BLUNT] if style == "blunt" else [])
    return [bend(path, place) for path in paths]


def draw_back(sheet, artist, turn=0.0):
    comb = Comb(sheet, artist, lambda x, y: (x - turn * 8, y))
    sheet.open(f'transform="translate({-turn * 6} 0)"')
    BACKS[artist["back"]](comb)
    sheet.close()


def fringe_shadow(sheet, artist, face_path, turn):
    """The fringe's shadow on the forehead makes hair and face one thing."""
    sheet.inside(face_path)
    sheet.open('transform="translate(3 12)"')
    sheet.fill(" ".join(fringe(artist["fringe"], rounding(turn, 118))), mix(artist["skin"], "#C2476A", .42), .62)
    sheet.close(2)


def draw_front(sheet, artist, turn=0.0):
    comb = Comb(sheet, artist, rounding(turn, 118))
    paint = comb.front_paint()
    comb.locks(SIDES[artist["sides"]], paint, False)
    if artist.get("cowlick"):
        comb.locks([[(-14, -158, 4), (6, -184, 8), (44, -196, 6), (66, -176, 0)]], paint, False)
    paths = fringe(artist["fringe"], comb.place)
    sheet.inked(paths, paint, comb.ink, WEIGHT)
    crown, locks = FRINGES[artist["fringe"]]
    sheet.inside(*paths)
    edge = sheet.fade([(0, comb.strand, 0), (.35, comb.strand, .15), (.7, comb.strand, .9)], spread=(0, -160, 0, -20))
    for path, spec in zip(paths[1:], locks):
        sheet.fill(path, paint)
        sheet.line(path, edge, 2)
        comb.sculpt([lock(crown, *spec)])
    sheet.fill("M-120 -180 L-50 -180 C-92 -130 -100 -40 -84 80 L-120 80 Z", comb.strand, .3)
    shine(sheet, comb)
    sheet.close()
    if artist.get("streak"):
        comb.locks([lock(crown, -66, 10, 12, 9)], artist["streak"], False)


def shine(sheet, comb):
    """A ring of light round the crown, its lower edge broken up by the locks."""

    def arc(x, drop=0):
        return -110 + drop + x * x / 165

    for start, end, deep in ((-74, 34, 30), (46, 76, 20)):
        path, x, step = f"M{start} {arc(start)}", start, 18
        path += f" Q{(start + end) / 2} {arc((start + end) / 2) - 9} {end} {arc(end)}"
        x, i = end, 0
        while x - step > start - 1:
            size = deep * (1, .5, .8, .4)[i % 4] * (1 - .5 * abs(x - (start + end) / 2) / (end - start))
            tip, x, i = x - step * .45, x - step, i + 1
            path += (f" Q{tip + 3} {arc(tip, size * .4)} {tip} {arc(tip, size)} Q{tip - 4} {arc(tip, size * .4)} "
                     f"{x} {arc(x, 4)}")
        sheet.fill(bend(path + " Z", comb.place), light(comb.base, .6), .6)
