"""Dresses. A dress names one garment of each kind and three colours; garments know how to sit on a body.

Colours are main, second and accent. Add a garment as a function here and name it in DRESSES.
"""
from .body import WEIGHT, frame, leg_spine, limb, trunk, trunk_width
from .head import INK
from .svg import light, mix, oval, ribbon, ring, shade, shift, smooth, star, twinkle


class Tailor:
    """Cloth of one dress on one artist."""

    def __init__(self, sheet, artist, colours, bare=False):
        self.sheet, self.artist, self.bare = sheet, artist, bare
        self.main, self.second, self.accent = colours
        self.skin = artist["skin"]
        self.extra = frame(artist)["shoulder"][0] - 76

    def ink(self, colour):
        return mix(INK, shade(colour, .8), .55)

    def cloth(self, colour, top, bottom):
        return self.sheet.fade([(0, light(colour, .14)), (.45, colour), (1, shade(colour, .2))],
                               spread=(0, top, 0, bottom))

    def piece(self, path, colour, top=190, bottom=420):
        self.sheet.inked(path, self.cloth(colour, top, bottom), self.ink(colour), WEIGHT)

    def folds(self, colour, spines, opacity=.4):
        for spine in spines:
            self.sheet.fill(ribbon(spine), shade(colour, .36), opacity)

    def glints(self, colour, spines, opacity=.5):
        for spine in spines:
            self.sheet.fill(ribbon(spine), light(colour, .6), opacity)

    def seam(self, path, colour, width=2.4, opacity=1):
        self.sheet.line(path, colour, width, opacity)

    def side_shadow(self, colour, top=200, bottom=420):
        w = [(trunk_width(self.artist, y), y) for y in range(top, bottom, 24)]
        self.sheet.fill(ribbon([(x - 12, y, 12) for x, y in w]), shade(colour, .4), .32)

    def neckline(self, path, trim=None):
        """Bare skin above an edge; `path` stays open at the top, where the neck goes on."""
        w = frame(self.artist)["neck"] + 4
        self.sheet.fill(f"M{-w} 166 L{w} 166 L30 190 L-30 190 Z", self.skin)
        self.sheet.fill(shift(path, 0, -8), self.skin)
        self.seam("M" + path.split(" L", 1)[1], trim or self.ink(self.main), 4.5 if trim else 2.4)
        self.sheet.fill(path, self.skin)

    def bow(self, x, y, size, colour, tails=True):
        lines = self.ink(colour)
        if tails:
            for side in (-1, 1):
                tail = shift("M0 0 C6 16 16 34 18 56 L30 46 L40 54 C36 30 20 10 4 -2 Z", x, y, side * size, size)
                self.sheet.inked(tail, shade(colour, .12), lines, 1.8)
        for side in (-1, 1):
            loop = shift("M0 0 C12 -24 40 -34 52 -22 C58 -8 56 12 50 22 C36 30 12 18 0 0 Z", x, y, side * size, size)
            self.sheet.inked(loop, self.sheet.fade([(0, light(colour, .2)), (1, shade(colour, .14))]), lines, 1.8)
            self.sheet.fill(shift("M6 0 C20 -8 34 -10 44 -6 C34 -2 20 2 6 0 Z", x, y, side * size, size),
                            shade(colour, .4), .6)
        self.sheet.inked(oval(x, y, 9 * size, 11 * size), light(colour, .12), lines, 1.8)

    def gem(self, x, y, r, colour):
        self.sheet.inked(oval(x, y, r), self.sheet.glow([(0, light(colour, .7)), (.6, colour),
                                                         (1, shade(colour, .3))]), self.ink(colour), 1.6)
        self.sheet.fill(oval(x - r * .3, y - r * .35, r * .3), "#FFFFFF", .9)


# Tops ------------------------------------------------------------------------------------------------

def top_idol(t):
    t.piece(trunk(t.artist, 190, 404, 3), t.main)
    t.side_shadow(t.main)
    t.piece("M-26 222 L26 222 C24 300 20 360 16 404 L-16 404 C-20 360 -24 300 -26 222 Z", t.second, 230, 420)
    for y in (296, 324, 352, 380):
        t.seam(f"M-15 {y - 8} L15 {y + 6} M15 {y - 8} L-15 {y + 6}", t.accent, 3)
    t.neckline("M-59 187 L59 187 C61 210 54 228 40 238 C22 246 8 240 0 230 C-8 240 -22 246 -40 238 C-54 228 -61 210 "
               "-59 187", "#FFFFFF")
    t.bow(0, 262, .86, t.accent)
    t.gem(0, 262, 8, "#FFFFFF")


def top_vest(t):
    t.piece(trunk(t.artist, 188, 430, 2), "#FBF7F2")
    t.folds("#FBF7F2", [[(-48, 214, 0), (-40, 250, 4), (-46, 300, 0)], [(48, 214, 0), (40, 250, 4), (46, 300, 0)]],
            .35)
    w = trunk_width(t.artist, 250)
    for side in (-1, 1):
        panel = shift(f"M0 336 L0 430 L12 446 L{trunk_width(t.artist, 430) + 3} 426 "
                      f"C{trunk_width(t.artist, 384) + 3} 390 {trunk_width(t.artist, 334) + 4} 340 {w + 3} 262 L{w - 14} 196 L40 190 C32 250 18 300 0 336 Z", 0, 0, side, 1)
        t.piece(panel, t.main, 190, 440)
        t.piece(shift("M40 188 C34 250 20 300 0 336 L4 310 L26 262 L18 250 L40 236 Z", 0, 0, side, 1), t.second,
                190, 340)
    t.side_shadow(t.main)
    for y in (358, 384, 410):
        t.gem(7, y, 4.4, t.accent)
    t.piece("M0 196 L-30 178 L-44 196 L-22 222 Z M0 196 L30 178 L44 196 L22 222 Z", "#FFFFFF", 170, 260)
    t.bow(0, 204, .52, t.accent, False)


def top_gown(t):
    w = trunk_width(t.artist, 250) + 2
    t.piece(f"M{-w} 246 C-66 226 -30 220 0 252 C30 220 66 226 {w} 246 C{w + 2} 300 {trunk_width(t.artist, 384) + 4} "
            f"340 {trunk_width(t.artist, 400) + 4} 420 L{-trunk_width(t.artist, 400) - 4} 420 C{-trunk_width(t.artist, 384) - 4} 340 {-w - 2} 300 {-w} 246 Z", t.main, 230, 430)
    t.side_shadow(t.main, 250)
    t.folds(t.main, [[(-60, 270, 0), (-20, 330, 5), (30, 420, 0)], [(-66, 320, 0), (-30, 364, 5), (0, 420, 0)],
                     [(40, 262, 0), (30, 300, 4), (48, 350, 0)]])
    t.glints(t.main, [[(-44, 250, 0), (-34, 280, 4), (-38, 320, 0)], [(24, 246, 0), (30, 270, 3), (26, 300, 0)]])
    t.seam(f"M{-w} 246 C-66 226 -30 220 0 252 C30 220 66 226 {w} 246", t.accent, 4)
    t.piece(star(-58, 268, 19, 9, 8), t.accent, 250, 290)
    t.gem(-58, 268, 6, t.second)


def top_leather(t):
    t.piece(trunk(t.artist, 188, 430, 1), t.second)
    t.neckline("M-36 176 L36 176 C34 206 16 222 0 222 C-16 222 -34 206 -36 176")
    t.sheet.fill(shift("M0 -16 C22 -30 50 -24 70 -34 C60 -8 34 4 10 4 L0 26 L-10 4 C-34 4 -60 -8 -70 -34 C-50 -24 "
                       "-22 -30 0 -16 Z", 0, 294, .72), t.accent)
    w = trunk_width(t.artist, 250)
    for side in (-1, 1):
        panel = shift(f"M34 184 C44 250 46 330 40 432 L{trunk_width(t.artist, 430) + 12} 424 "
                      f"C{trunk_width(t.artist, 384) + 10} 370 {w + 8} 300 {w + 8} 240 L{w + 6} 204 L56 186 Z", 0, 0, side, 1)
        t.piece(panel, t.main, 180, 440)
        lapel = shift("M34 182 C30 220 26 250 30 276 L62 262 L50 244 L66 236 C62 212 54 194 46 182 Z", 0, 0, side, 1)
        t.piece(lapel, light(t.main, .08), 180, 300)
        t.seam(shift("M42 290 C46 340 46 390 42 428", 0, 0, side, 1), "#C9CED8", 3)
        t.glints(t.main, [[(side * 62, 280, 0), (side * 64, 320, 4), (side * 60, 372, 0)]], .3)
        for y in (206, 222):
            t.gem(side * 62, y, 3.4, "#D7DBE4")
    t.side_shadow(t.main)


def top_hood(t):
    wide = [(-62, 188), (-96 - t.extra, 210), (-92 - t.extra, 300), (-96 - t.extra, 420), (-84, 452), (0, 458),
            (84, 452),
            (96 + t.extra, 420), (92 + t.extra, 300), (96 + t.extra, 210), (62, 188), (0, 180)]
    t.piece(ring(wide), t.main, 190, 460)
    t.folds(t.main, [[(-74, 240, 0), (-62, 300, 6), (-78, 380, 0)], [(74, 240, 0), (60, 320, 7), (78, 400, 0)],
                     [(-60, 440, 0), (-40, 410, 5), (-44, 360, 0)], [(30, 440, 0), (44, 404, 5), (38, 360, 0)]], .5)
    t.neckline("M-30 174 L30 174 L14 232 L-14 232")
    t.piece("M-66 190 C-70 166 -44 158 -26 168 C-20 200 -14 222 -6 240 L-22 252 C-44 240 -62 220 -66 190 Z",
            t.second, 160, 250)
    t.piece("M66 190 C70 166 44 158 26 168 C20 200 14 222 6 240 L22 252 C44 240 62 220 66 190 Z", t.second, 160, 250)
    t.seam("M0 240 L0 456", shade(t.main, .5), 4)
    for side in (-1, 1):
        glow = shift("M22 262 L58 300 L58 352 M76 226 L76 262 L58 282 M30 456 L30 420 L52 398", 0, 0, side, 1)
        t.seam(glow, t.accent, 11, .22)
        t.seam(glow, light(t.accent, .35), 3.4)
        t.seam(f"M{side * 16} 246 L{side * 20} 300", "#FFFFFF", 3)
    t.gem(0, 250, 6, t.accent)


def top_knit(t):
    """A soft jumper over a shirt: ribbed hem, a band of diamonds, a collar and a thin ribbon."""
    jumper = trunk(t.artist, 188, 446, 8)
    t.piece(jumper, t.main)
    t.sheet.inside(jumper)
    band = mix(t.main, t.accent, .85)
    t.sheet.fill("M-130 292 C-50 304 50 304 130 292 L130 346 C50 358 -50 358 -130 346 Z", light(t.main, .32))
    for k in range(-4, 5):
        x, y = k * 26, 327 - abs(k) * 1.6
        t.sheet.fill(f"M{x} {y - 20} L{x + 12} {y} L{x} {y + 20} L{x - 12} {y} Z",
                     band)
        t.sheet.fill(oval(x + 13, y - 19, 2.6) + oval(x + 13, y + 19, 2.6), shade(t.main, .25))
    t.sheet.fill("M-130 416 C-50 430 50 430 130 416 L130 470 L-130 470 Z", shade(t.main, .14))
    for k in range(-12, 13):
        t.seam(f"M{k * 8} 426 L{k * 8} 456", shade(t.main, .36), 2, .6)
    t.folds(t.main, [[(-64, 250, 0), (-50, 290, 5), (-60, 350, 0)], [(62, 250, 0), (48, 300, 6), (60, 370, 0)],
                     [(-30, 420, 0), (-20, 386, 5), (-26, 356, 0)]], .5)
    t.sheet.close()
    t.side_shadow(t.main, 200, 440)
    t.neckline("M-34 178 L34 178 L0 234")
    for side in (-1, 1):
        t.piece(shift("M0 236 L18 176 L46 180 L52 206 C38 214 22 226 0 236 Z", 0, 0, side, 1), "#FFFFFF", 170, 260)
    t.bow(0, 238, .42, t.accent)


def top_school(t):
    """A blazer-free summer look: shirt, collar and a loose tie."""
    t.piece(trunk(t.artist, 188, 430, 5), "#FCFBFF")
    t.folds("#FCFBFF", [[(-60, 260, 0), (-40, 310, 6), (-50, 400, 0)], [(60, 250, 0), (44, 300, 6), (54, 380, 0)],
                        [(-20, 420, 0), (-12, 380, 4), (-16, 330, 0)]], .3)
    t.side_shadow("#E9E4F2")
    t.neckline("M-22 172 L22 172 L0 226")
    t.piece("M-4 226 L-14 246 L-12 344 L0 362 L12 344 L14 246 L4 226 Z", t.main, 220, 370)
    for y in (262, 288, 314):
        t.seam(f"M-12 {y + 12} L12 {y}", t.accent, 5)
    t.piece("M0 226 L-26 172 L-48 186 L-34 234 Z M0 226 L26 172 L48 186 L34 234 Z", "#FFFFFF", 170, 250)
    t.piece(oval(0, 230, 11, 9), shade(t.main, .1), 220, 244)


def cape(t):
    """A short cape with a jewelled clasp; lies over the shoulders, so it comes after the arms."""
    for side in (-1, 1):
        half = shift("M10 196 C40 178 70 182 92 200 C116 226 124 270 118 318 C104 306 96 318 84 304 C76 316 64 300 "
                     "58 306 C56 262 40 226 10 212 Z", side * t.extra, 0, side, 1)
        t.piece(half, t.second, 180, 320)
        t.seam(shift("M118 314 C104 302 96 314 84 300 C76 312 64 296 58 302", side * t.extra, 0, side, 1),
               t.accent, 4)
        t.folds(t.second, [[(side * 60, 206, 0), (side * 84, 244, 4), (side * 92, 296, 0)]])
    t.piece(star(0, 208, 24, 12, 5), t.accent, 180, 240)
    t.gem(0, 208, 8, t.main)


def top_tail(t):
    """Evening wear for tall frames: a long coat with satin lapels."""
    top_vest(t)
    w = trunk_width(t.artist, 250)
    for side in (-1, 1):
        coat = shift(f"M52 184 C60 250 56 330 46 392 C60 430 90 500 96 660 L{w + 34} 640 C{w + 20} 500 "
                     f"{trunk_width(t.artist, 384) + 14} 400 {w + 9} 260 L{w + 8} 206 Z", 0, 0, side, 1)
        t.piece(coat, t.second, 180, 660)
        t.piece(shift("M50 184 C58 240 58 320 46 388 L66 300 L84 276 L70 262 L88 244 C80 214 66 194 50 184 Z", 0,
                      0, side, 1), t.accent, 180, 400)
    t.side_shadow(t.second)


# Bottoms ---------------------------------------------------------------------------------------------

def flare(top, bottom, narrow, wide, waves, depth=12):
    """A skirt layer with a waving hem."""
    path = f"M{-narrow} {top} C{-narrow - 14} {top + (bottom - top) * .3} {-wide} {bottom - 30} {-wide} {bottom}"
    step = 2 * wide / waves
    for i in range(waves):
        x = -wide + step * (i + 1)
        sag = 14 * (1 - ((x - step / 2) / wide) ** 2)
        path += f" Q{x - step / 2} {bottom + depth + sag} {x} {bottom + 14 * (1 - (x / wide) ** 2)}"
    return path + (f" C{wide} {bottom - 30} {narrow + 14} {top + (bottom - top) * .3} {narrow} {top} C{narrow * .5} "
                   f"{top + 8} {-narrow * .5} {top + 8} {-narrow} {top} Z")


def pleats(t, colour, top, bottom, narrow, wide, count):
    spines = []
    for i in range(count):
        s = (i + .5) / count * 2 - 1
        spines.append([(s * narrow, top + 8, 0), (s * (narrow + wide) * .52, (top + bottom) / 2, 4),
                       (s * wide * .97, bottom + 6, 7)])
    t.folds(colour, spines, .38)


def skirt_tiered(t):
    w = trunk_width(t.artist, 396)
    for top, bottom, wide, colour in ((470, 640, 176, t.second), (430, 580, 158, t.main), (394, 510, 130, t.second)):
        t.piece(flare(top, bottom, w + (top - 394) * .5, wide, 9), colour, top, bottom + 20)
        pleats(t, colour, top, bottom, w + (top - 394) * .5, wide, 9)
        hem = flare(top, bottom, w, wide, 9).split(f"{-wide} {bottom}", 1)[1].split(" C")[0]
        t.seam(f"M{-wide} {bottom}{hem}", t.accent if colour == t.main else "#FFFFFF", 4)
    t.piece(f"M{-w - 5} 388 C-20 400 20 400 {w + 5} 388 L{w + 6} 410 C20 422 -20 422 {-w - 6} 410 Z", t.accent,
            386, 420)
    t.bow(w - 6, 404, .8, t.accent)


def skirt_pleated(t):
    w = trunk_width(t.artist, 410)
    skirt = flare(408, 590, w + 3, 138, 11, 5)
    t.piece(skirt, t.main, 400, 610)
    pleats(t, t.main, 408, 590, w, 138, 11)
    t.sheet.inside(skirt)
    t.seam("M-150 552 C-60 584 60 584 150 552", t.accent, 5)
    t.seam("M-150 536 C-60 568 60 568 150 536", t.accent, 2.4)
    t.sheet.close()
    t.piece(f"M{-w - 4} 402 C-20 412 20 412 {w + 4} 402 L{w + 6} 420 C20 432 -20 432 {-w - 6} 420 Z",
            shade(t.main, .2), 400, 430)


def skirt_gown(t):
    w = trunk_width(t.artist, 410)
    t.piece(f"M{-w - 4} 406 C-96 470 -106 540 -104 660 C-106 860 -150 1040 -190 1190 C-120 1224 -40 1214 30 1210 "
            f"C44 1000 52 800 40 600 C60 760 84 980 96 1204 C130 1206 160 1200 186 1186 C150 1040 112 860 106 660 C106 540 96 470 {w + 4} 406 Z", t.main, 400, 1240)
    t.folds(t.main, [[(-40, 430, 0), (-70, 640, 8), (-130, 1190, 12)], [(10, 440, 0), (-20, 700, 9), (-60, 1206, 12)],
                     [(60, 450, 0), (80, 720, 7), (140, 1194, 9)], [(60, 430, 0), (20, 500, 6), (-60, 560, 0)]])
    t.glints(t.main, [[(-70, 500, 0), (-84, 700, 5), (-116, 1000, 0)]], .35)
    for i in range(26):
        t.sheet.fill(twinkle(-150 + (i * 73) % 300, 900 + (i * 47) % 280, 4 + i % 3 * 2), t.accent, .7)
    t.piece(f"M{-w - 5} 396 C-20 410 20 410 {w + 5} 396 L{w + 8} 420 C20 436 -20 436 {-w - 8} 420 Z", t.second,
            394, 434)


def trousers(t):
    w = trunk_width(t.artist, 430)
    spines = [[(x, y, w + grow) for (x, y, w), grow in zip(leg_spine(t.artist, side, 4),
                                                           (6, 6, 7, 8, 12, 15))] for side in (1, -1)]
    for spine in spines:
        spine[0] = (spine[0][0], 556, spine[0][2])
    seat = (f"M{-w - 4} 420 L{w + 4} 420 C{w + 10} 460 {w + 14} 500 {spines[0][0][0] + spines[0][0][2]} 560 L0 600 "
            f"L{spines[1][0][0] - spines[1][0][2]} 560 C{-w - 14} 500 {-w - 10} 460 {-w - 4} 420 Z")
    t.sheet.inked([ribbon(s) for s in spines] + [seat], t.cloth(t.second, 420, 1220), t.ink(t.second), WEIGHT)
    for side, spine in zip((1, -1), spines):
        t.folds(t.second, [[(x + w * .5, y, w * .3 * (y > 700)) for x, y, w in spine[1:]],
                           [(side * 30, 812, 0), (side * 48, 828, 5), (side * 70, 818, 0)],
                           [(side * 14, 560, 0), (side * 36, 590, 5),
                            (side * 70, 586, 0)], [(side * 34, 1110, 0), (side * 52, 1124, 5),
                                                   (side * 70, 1112, 0)]], .32)
    t.seam("M0 440 C4 500 2 560 0 612", shade(t.second, .5), 2.4, .8)
    t.piece(f"M{-w - 4} 416 L{w + 4} 416 L{w + 6} 438 L{-w - 6} 438 Z", shade(t.second, .4), 416, 440)
    t.piece("M-13 412 L13 412 L13 441 L-13 441 Z", t.accent, 410, 444)


def shorts(t):
    for side in (1, -1):
        t.piece(shift("M-2 500 L96 470 C102 560 104 610 100 664 L8 674 C2 620 -2 560 -2 500 Z", 0, 0, side, 1),
                t.second, 460, 680)
        t.seam(shift("M100 646 L8 656", 0, 0, side, 1), t.accent, 4)
    w = trunk_width(t.artist, 430)
    t.piece(f"M{-w - 4} 420 L{w + 4} 420 C{w + 12} 460 98 490 97 540 L0 600 L-97 540 C-98 490 {-w - 12} 460 "
            f"{-w - 4} 420 Z", t.second, 400, 640)
    t.piece(f"M{-w - 4} 414 L{w + 4} 414 L{w + 6} 434 L{-w - 6} 434 Z", shade(t.second, .3), 414, 436)


# Sleeves ---------------------------------------------------------------------------------------------

def along(spine, start, end, grow, flare_end=0):
    """The part of an arm between two shares of its length, widened."""
    last = len(spine) - 1
    places = [start * last] + [k for k in range(last + 1) if start * last + .1 < k < end * last - .1] + [end * last]
    parts = []
    for at in places:
        k = min(int(at), last - 1)
        x, y, w = (spine[k][j] + (spine[k + 1][j] - spine[k][j]) * (at - k) for j in range(3))
        share = (at / last - start) / (end - start)
        parts.append((x, y, w + grow * min(1, .5 + share * 3) + flare_end * share ** 2))
    return parts


def sleeve(t, side, spine, colour, start=0, end=.97, grow=6, flare_end=0, trim=None):
    band = along(spine, start, end, grow, flare_end)
    shapes = limb(band, start == 0)
    t.sheet.inked(shapes, t.cloth(colour, 190, 460), t.ink(colour), WEIGHT)
    t.sheet.sculpt(shapes, band, shade(colour, .36), .34)
    if trim:
        t.piece(ribbon(along(spine, end - .06, end, grow + 2 + flare_end, 1)), trim, 190, 460)


def sleeve_puff(t, side, spine):
    x, y, _ = spine[0]
    (ex, ey, _) = spine[1]
    cx, cy = x + (ex - x) * .2, y + (ey - y) * .2 + 2
    t.piece(ring([(cx - 34, cy - 6), (cx - 18, cy - 28), (cx + 10, cy - 30), (cx + 36, cy - 8), (cx + 38, cy + 20),
                  (cx + 20, cy + 38),
                  (cx - 10, cy + 40), (cx - 34, cy + 24)]), t.second, cy - 30, cy + 50)
    t.folds(t.second, [[(cx + k * 14, cy + 34, 4), (cx + k * 10, cy + 10, 3),
                        (cx + k * 3, cy - 14, 0)] for k in (-1.4, 0, 1.4)], .45)
    t.seam(smooth([(cx - 28, cy + 30), (cx - 6, cy + 39), (cx + 26, cy + 33)]), t.accent, 5)
    sleeve(t, side, spine, t.main, .62, .98, 4, 2, t.accent)


SLEEVES = {
    "none": lambda t, side, spine: None,
    "puff": sleeve_puff,
    "long": lambda t, side, spine: sleeve(t, side, spine, t.main, trim=light(t.main, .2)),
    "shirt": lambda t, side, spine: sleeve(t, side, spine, "#FBF7F2", grow=5, trim="#FFFFFF"),
    "coat": lambda t, side, spine: sleeve(t, side, spine, t.second, grow=8, trim=t.accent),
    "short": lambda t, side, spine: sleeve(t, side, spine, "#FCFBFF", 0, .36, 9, 4),
    "wide": lambda t, side, spine: sleeve(t, side, spine, t.main, grow=9, flare_end=10, trim=t.second),
    "glove": lambda t, side, spine: sleeve(t, side, spine, t.second, .34, 1, 2, 0, None),
}
GLOVED = {"glove": 1}


# Legwear ---------------------------------------------------------------------------------------------

def boots(t, side, colour, top, sole="#FFFFFF"):
    spine = [(x, y, w + 5) for x, y, w in leg_spine(t.artist, side, 4) if y >= top]
    spine = [(spine[0][0], top, spine[0][2] + 2)] + spine[1:]
    t.piece(ribbon(spine), colour, top, 1240)
    foot = shift("M-19 1150 L19 1150 C24 1180 36 1200 40 1222 C40 1234 -20 1236 -22 1226 C-24 1200 -22 1170 -19 "
                 "1150 Z", side * 56, 0, side, 1)
    t.piece(foot, colour, 1140, 1240)
    t.seam(shift("M-22 1226 C-10 1232 28 1232 40 1224", side * 56, 0, side, 1), sole, 6)
    t.seam(f"M{side * 52 - spine[0][2]} {top + 8} L{side * 52 + spine[0][2]} {top + 8}", sole, 5)
    if top < 1000:
        t.glints(colour, [[(side * 54 - 10, top + 40, 0), (side * 54 - 10, top + 100, 4),
                           (side * 54 - 7, top + 170, 0)]], .4)


def legs_idol(t):
    for side in (1, -1):
        t.piece(ribbon([(x, y, w + 1) for x, y, w in leg_spine(t.artist, side, 0)][1:]), "#FFFFFF", 640, 1100)
        t.seam(f"M{side * 46 - 40} 650 Q{side * 46} 662 {side * 46 + 40} 650", t.accent, 6)
        t.folds("#F4EEFA", [[(side * 46 + 18, 680, 8), (side * 52 + 12, 900, 8), (side * 52 + 8, 1000, 6)]], .35)
        boots(t, side, t.main, 960)


def legs_boots(t):
    for side in (1, -1):
        t.piece(ribbon([(x, y, w + 1) for x, y, w in leg_spine(t.artist, side, 0)]),
                mix(shade(t.second, .5), "#2A2238", .6), 500, 1100)
        boots(t, side, t.main, 930, t.accent)


def legs_socks(t):
    for side in (1, -1):
        t.piece(ribbon([(x, y, w + 1.5) for x, y, w in leg_spine(t.artist, side, 0)][3:]), "#FFFFFF", 900, 1200)
        boots(t, side, mix(t.main, "#3A2A40", .5), 1130)


def legs_shoes(t):
    for side in (1, -1):
        boots(t, side, mix(t.second, "#241B2E", .7), 1140, t.accent)


TOPS = {"idol": top_idol, "vest": top_vest, "gown": top_gown, "leather": top_leather, "hood": top_hood,
        "knit": top_knit,
        "school": top_school, "cape": top_idol, "tail": top_tail}
OVER = {"cape": cape}  # what lies over the shoulders
BARE = ("idol", "cape", "gown")  # tops that show the collarbones
BOTTOMS = {"tiered": skirt_tiered, "pleated": skirt_pleated, "gown": skirt_gown, "trousers": trousers,
           "shorts": shorts}
LEGS = {"idol": legs_idol, "boots": legs_boots, "socks": legs_socks, "shoes": legs_shoes}

DRESSES = {  # top, bottom, sleeves, legs
    "idol": ("idol", "tiered", "puff", "idol"),
    "idol_boy": ("vest", "trousers", "shirt", "shoes"),
    "festival": ("cape", "tiered", "glove", "idol"),
    "gown": ("gown", "gown", "glove", "shoes"),
    "lounge": ("vest", "trousers", "shirt", "shoes"),
    "lounge_skirt": ("vest", "pleated", "shirt", "boots"),
    "evening": ("tail", "trousers", "coat", "shoes"),
    "rock": ("leather", "pleated", "long", "boots"),
    "rock_boy": ("leather", "trousers", "long", "boots"),
    "tech": ("hood", "shorts", "wide", "boots"),
    "tech_skirt": ("hood", "pleated", "wide", "boots"),
    "knit": ("knit", "pleated", "long", "socks"),
    "knit_boy": ("knit", "trousers", "long", "shoes"),
    "school": ("school", "pleated", "short", "socks"),
    "school_boy": ("school", "trousers", "short", "shoes"),
}
