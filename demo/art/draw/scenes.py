"""Places and moods behind the artists. Every scene fills any width and height, so cards, stories and menus share them.

A scene is a function of a Stage; `main`, `second` and `accent` are the colours of whoever stands in it.
"""
import math
import random

from .svg import block, light, mix, oval, ribbon, ring, shade, smooth, star, twinkle

NIGHT = "#15143A"


class Stage:
    def __init__(self, sheet, width, height, colours, seed):
        self.sheet, self.w, self.h = sheet, width, height
        self.main, self.second, self.accent = colours
        self.dice = random.Random(seed)
        self.size = math.sqrt(width * height) / 1000
        self.clear = None  # (x, y, radius) that loose things keep out of: a face

    def somewhere(self, top=0, bottom=1):
        """A random place, never before the face."""
        while True:
            x, y = self.dice.uniform(0, self.w), self.dice.uniform(top, bottom) * self.h
            if not self.clear or math.hypot(x - self.clear[0], y - self.clear[1]) > self.clear[2]:
                return x, y

    def sky(self, *stops):
        self.sheet.add(f'<rect width="{self.w}" height="{self.h}" fill="{self.sheet.fade(list(stops))}"/>')

    def veil(self, *stops):
        self.sky(*stops)

    def box(self, x, y, w, h, paint, corner=0, opacity=1):
        fade = f' opacity="{opacity}"' if opacity < 1 else ""
        self.sheet.add(f'<rect x="{x}" y="{y}" width="{w}" height="{h}" '
                       f'rx="{corner}" fill="{paint}"{fade}/>')

    def glow(self, x, y, r, colour, strength=.6):
        paint = self.sheet.glow([(0, colour, strength), (.4, colour, strength * .42), (1, colour, 0)])
        self.sheet.add(f'<circle cx="{x}" cy="{y}" r="{r}" fill="{paint}"/>')

    def spots(self, count, colours, low=14, high=70, top=0, bottom=1, strength=.35):
        """Lights out of focus."""
        for _ in range(count):
            r = self.dice.uniform(low, high) * self.size
            x, y = self.somewhere(top, bottom)
            colour = self.dice.choice(colours)
            self.sheet.fill(oval(x, y, r), colour, strength * self.dice.uniform(.4, 1))
            self.sheet.line(oval(x, y, r * .96), light(colour, .5), 2, strength * .7)

    def sparkles(self, count, colour="#FFFFFF", low=5, high=26, top=0, bottom=1):
        for _ in range(count):
            x, y = self.somewhere(top, bottom)
            self.sheet.fill(twinkle(x, y, self.dice.uniform(low, high) * self.size), colour,
                            self.dice.uniform(.45, 1))

    def dust(self, count, colour="#FFFFFF", size=3, top=0, bottom=1):
        for _ in range(count):
            x, y = self.somewhere(top, bottom)
            self.sheet.fill(oval(x, y, self.dice.uniform(.5, 1) * size * self.size), colour,
                            self.dice.uniform(.3, .95))

    def rays(self, x, y, count, colour, strength=.25, turn=0.0):
        reach = self.w + self.h
        path = ""
        for i in range(count):
            a, b = turn + math.tau * i / count, turn + math.tau * (i + .5) / count
            path += (f"M{x} {y} L{x + reach * math.cos(a)} {y + reach * math.sin(a)} L{x + reach * math.cos(b)} "
                     f"{y + reach * math.sin(b)} Z ")
        self.sheet.fill(path, self.sheet.glow([(0, colour, strength * 1.5), (1, colour, strength * .2)],
                                              (x, y, reach * .6)))

    def beam(self, x, y, angle, length, wide, colour, strength=.5):
        """A cone of light from a lamp."""
        a = math.radians(angle)
        dx, dy = math.sin(a), math.cos(a)
        ex, ey = x + dx * length, y + dy * length
        for share, power in ((1, .5), (.55, .6)):
            k = wide * share
            path = (f"M{x - dy * 5} {y + dx * 5} L{ex - dy * k} {ey + dx * k} L{ex + dy * k} {ey - dx * k} "
                    f"L{x + dy * 5} {y - dx * 5} Z")
            self.sheet.fill(path, self.sheet.fade([(0, light(colour, .4), strength * power),
                                                   (.5, colour, strength * power * .5), (1, colour, 0)],
                                                  spread=tuple(round(v) for v in (x, y, ex, ey))))

    def confetti(self, count, colours, top=0, bottom=1, low=8, high=22):
        for _ in range(count):
            (x, y), r = self.somewhere(top, bottom), self.dice.uniform(low, high) * self.size
            colour, kind, turn = self.dice.choice(colours), self.dice.randrange(4), self.dice.randrange(360)
            path = (oval(0, 0, r * .45), f"M{-r} {-r * .35} L{r} {-r * .35} L{r} {r * .35} L{-r} {r * .35} Z",
                    star(0, 0, r * .8), ribbon([(-r * 1.3, 0, 1), (-r * .4, -r * .6, r * .2),
                                                (r * .4, r * .6, r * .2), (r * 1.3, 0, 1)]))[kind]
            self.sheet.fill(path, colour, .95, f'transform="translate({x} {y}) rotate({turn})"')

    def cloud(self, x, y, size, colour, opacity=1):
        k = size
        path = (f"M{x - 2 * k} {y} C{x - 2.4 * k} {y - .7 * k} {x - 1.5 * k} {y - 1.1 * k} {x - 1.1 * k} "
                f"{y - .7 * k} C{x - .9 * k} {y - 1.6 * k} {x + .4 * k} {y - 1.6 * k} {x + .5 * k} {y - .8 * k} C{x + 1 * k} {y - 1.3 * k} {x + 1.9 * k} {y - .9 * k} {x + 1.7 * k} {y - .3 * k} C{x + 2.3 * k} {y - .3 * k} {x + 2.3 * k} {y} {x + 2 * k} {y} Z")
        self.sheet.fill(path, self.sheet.fade([(0, light(colour, .35)), (1, colour, .55)]), opacity)

    def skyline(self, base, tall, colour, lamp=None, count=14):
        """A row of houses standing on height `base`, with lit windows."""
        x, step = -20, self.w / count
        while x < self.w:
            w, h = step * self.dice.uniform(.7, 1.3), tall * self.dice.uniform(.35, 1)
            self.box(x, base - h, w + 1, self.h - base + h, self.sheet.fade([(0, light(colour, .1)), (1, colour)],
                                                                            spread=(0, round(base - tall), 0,
                                                                                    round(base))))
            if self.dice.random() < .3:
                self.box(x + w * .45, base - h - tall * .14, 4 * self.size, tall * .15, colour)
            if lamp:
                cell = 24 * self.size
                for row in range(int(h / cell / 1.3)):
                    for column in range(int(w / cell)):
                        if self.dice.random() < .34:
                            self.box(x + cell * (column + .35), base - h + cell * (row * 1.3 + .6), cell * .42,
                                     cell * .6, self.dice.choice((lamp, light(lamp, .4))), 1, .8)
            x += w

    def bulbs(self, y, sag, count, colour):
        """A string of small lamps across the picture."""
        points = [(self.w * i / count, y + sag * math.sin(math.pi * ((i / count * 2) % 1))) for i in range(count + 1)]
        self.sheet.line(smooth(points), "#3A2A40", 3 * self.size, .7)
        for x, py in points:
            self.glow(x, py + 12 * self.size, 46 * self.size, colour, .6)
            self.sheet.fill(oval(x, py + 12 * self.size, 8 * self.size, 11 * self.size), light(colour, .6))


# Scenes ----------------------------------------------------------------------------------------------

def stage(s):
    deep = mix(NIGHT, s.main, .12)
    s.sky((0, mix(NIGHT, "#05041A", .5)), (.55, mix(deep, s.main, .28)), (1, deep))
    for i in range(7):
        x = s.w * (i + .5) / 7
        s.box(x - s.w * .055, s.h * .16, s.w * .11, s.h * .5, s.sheet.fade([(0, s.main, .4), (1, s.accent, .08)]),
              8 * s.size, .55)
        s.sheet.line(f"M{x - s.w * .055} {s.h * .16} L{x - s.w * .055} {s.h * .66}", light(s.accent, .4),
                     3 * s.size, .55)
    s.glow(s.w / 2, s.h * .42, s.w * .75, s.accent, .5)
    for i, angle in enumerate((-34, -16, 2, 18, 33)):
        x = s.w * (.1 + .2 * i)
        s.beam(x, s.h * .02, -angle * .8, s.h * .9, s.w * .16, (s.accent, light(s.main, .3))[i % 2], .6)
        s.glow(x, s.h * .02, 70 * s.size, "#FFFFFF", .9)
    s.sheet.fill(oval(s.w / 2, s.h * .95, s.w * .8, s.h * .16), s.sheet.fade([(0, light(s.main, .25), .75),
                                                                              (1, deep, .2)]))
    s.spots(18, [s.accent, s.main, "#FFFFFF"], 8, 34, .05, .9, .3)
    s.dust(60, "#FFFFFF", 4)


def pop(s):
    s.sky((0, light(s.main, .38)), (.6, light(s.main, .66)), (1, light(s.accent, .55)))
    s.rays(s.w / 2, s.h * .4, 18, "#FFFFFF", .5)
    for _ in range(9):
        r = s.dice.uniform(60, 190) * s.size
        s.sheet.line(oval(s.dice.uniform(0, s.w), s.dice.uniform(0, s.h), r),
                     s.dice.choice((s.accent, s.main, "#FFFFFF")), r * .2, .38)
    for row in range(24):
        for column in range(14):
            x, y = s.w * (column + (row % 2) * .5) / 14, s.h * (.72 + row * .0135)
            s.sheet.fill(oval(x, y, (1 + row * .42) * s.size), s.main, .3)
    s.confetti(90, [s.main, s.accent, "#FFFFFF", "#27C4F4", light(s.main, .4)])
    s.sparkles(14)


def sunset(s):
    s.sky((0, "#4A3A8C"), (.3, "#C25A94"), (.55, "#FF9A6B"), (.75, "#FFD98A"), (1, "#FFE9B8"))
    s.glow(s.w * .7, s.h * .56, s.w * .7, "#FFF3C0", .95)
    s.sheet.fill(oval(s.w * .7, s.h * .56, 80 * s.size), "#FFF8DC")
    for _ in range(9):
        s.cloud(s.dice.uniform(0, s.w), s.dice.uniform(.1, .5) * s.h, s.dice.uniform(40, 110) * s.size,
                s.dice.choice(("#FF8E7A", "#E8709A", "#FFC08A")), .75)
    s.skyline(s.h * .74, s.h * .16, "#8A4A7C", "#FFD98A", 16)
    s.skyline(s.h * .82, s.h * .13, "#54306A", "#FFE2A0", 11)
    s.dust(40, "#FFF3C0", 5, .4, 1)


def night(s):
    s.sky((0, "#0C0B2E"), (.5, "#2A2468"), (.8, "#6A4596"), (1, "#B56AA6"))
    s.dust(110, "#FFFFFF", 3, 0, .6)
    s.glow(s.w * .24, s.h * .17, s.w * .36, "#FFF0C8", .5)
    s.sheet.fill(oval(s.w * .24, s.h * .17, 74 * s.size), "#FFF6DC")
    s.sheet.fill(oval(s.w * .24 + 24 * s.size, s.h * .17 - 12 * s.size, 20 * s.size), "#F2DDB0", .6)
    s.skyline(s.h * .8, s.h * .36, "#3A2E78", "#FFC97A", 11)
    s.skyline(s.h * .9, s.h * .26, "#1F1A4E", "#FFD98A", 8)
    s.spots(22, ["#FFC97A", "#FF7A9A", "#7AD0FF"], 12, 46, .74, 1, .42)


def cafe(s):
    """A warm room: a tall window, shelves, lamps over the counter."""
    s.sky((0, "#4A2A22"), (.6, "#8A5638"), (1, "#5E3826"))
    top, low = s.h * .14, s.h * .6
    s.box(s.w * .08, top, s.w * .5, low - top, s.sheet.fade([(0, "#FFD9A0"), (.6, "#FFB98A"), (1, "#F2938A")]),
          10 * s.size)
    s.sheet.inside(block(s.w * .08, top, s.w * .5, low - top))
    s.skyline(low, s.h * .2, "#D9838A", "#FFF0C0", 9)
    s.glow(s.w * .2, top + s.h * .1, s.w * .3, "#FFFFFF", .8)
    s.sheet.close()
    frame = "#3A1F1A"
    for share in (0, .333, .666, 1):
        s.box(s.w * (.08 + .5 * share) - 7 * s.size, top, 14 * s.size, low - top, frame)
    for y in (top, top + (low - top) * .4, low):
        s.box(s.w * .08 - 7 * s.size, y - 7 * s.size, s.w * .5 + 14 * s.size, 14 * s.size, frame)
    for row in range(3):
        y = s.h * (.24 + row * .12)
        s.box(s.w * .64, y, s.w * .32, 13 * s.size, frame)
        x = s.w * .655
        while x < s.w * .93:
            w, h = s.dice.uniform(16, 34) * s.size, s.dice.uniform(40, 84) * s.size
            s.box(x, y - h, w, h, s.dice.choice(("#C96A4A", "#E8B76A", "#7A9A7A", "#F2E0C4", "#A0506A")), 5 * s.size)
            x += w + s.dice.uniform(5, 20) * s.size
    s.box(0, s.h * .7, s.w, s.h * .3, s.sheet.fade([(0, "#A86A42"), (.12, "#7A4630"), (1, "#3E2218")]))
    s.box(0, s.h * .7, s.w, 16 * s.size, "#D99A62")
    for i in range(12):
        s.box(s.w * i / 12, s.h * .72, 4 * s.size, s.h * .28, "#4E2C1E", 0, .5)
    counter(s, s.h * .7)
    for share in (.2, .5, .8):
        x = s.w * share
        s.box(x - 2 * s.size, 0, 4 * s.size, s.h * .08, "#2A1612")
        s.glow(x, s.h * .105, 250 * s.size, "#FFD98A", .75)
        s.sheet.fill(f"M{x - 16 * s.size} {s.h * .075} L{x + 16 * s.size} {s.h * .075} L{x + 52 * s.size} "
                     f"{s.h * .105} L{x - 52 * s.size} {s.h * .105} Z", "#2E4A48")
        s.sheet.fill(oval(x, s.h * .106, 38 * s.size, 9 * s.size), "#FFF6DC")


def counter(s, top):
    """A coffee machine, a cake under glass and cups waiting on the counter."""
    k = s.size
    x = s.w * .66
    s.box(x, top - 150 * k, 230 * k, 150 * k, s.sheet.fade([(0, "#F2E6DC"), (.5, "#C9B4A8"), (1, "#8A6A62")]), 14 * k)
    s.box(x - 10 * k, top - 168 * k, 250 * k, 30 * k, "#D9455A", 10 * k)
    s.box(x + 24 * k, top - 104 * k, 182 * k, 78 * k, "#3A2422", 8 * k)
    for i in range(2):
        s.box(x + (54 + i * 76) * k, top - 104 * k, 34 * k, 18 * k, "#B8A49C", 4 * k)
        s.box(x + (56 + i * 76) * k, top - 56 * k, 30 * k, 30 * k, "#FFFFFF", 6 * k)
    for i in range(5):
        s.sheet.fill(oval(x + (30 + i * 22) * k, top - 124 * k, 6 * k), ("#FFC43D", "#FFFFFF")[i % 2])
    x = s.w * .3
    s.sheet.fill(f"M{x - 90 * k} {top - 14 * k} C{x - 90 * k} {top - 150 * k} {x + 90 * k} {top - 150 * k} "
                 f"{x + 90 * k} {top - 14 * k} Z", "#FFFFFF", .3)
    s.box(x - 58 * k, top - 62 * k, 116 * k, 46 * k, s.sheet.fade([(0, "#FFF6E8"), (.45, "#FFF6E8"),
                                                                   (.46, "#D9607A"), (.6, "#D9607A"), (.61, "#E8B88A"), (1, "#C98A5A")]), 8 * k)
    for i in range(3):
        s.sheet.fill(oval(x + (i - 1) * 36 * k, top - 68 * k, 10 * k), "#E0304F")
    s.box(x - 104 * k, top - 16 * k, 208 * k, 14 * k, "#F2E6DC", 7 * k)
    s.sheet.fill(oval(x, top - 120 * k, 9 * k), "#FFFFFF", .8)


def studio(s):
    """A recording room: panels, a window to the desk, a warm lamp."""
    s.sky((0, "#2C2550"), (.6, "#4A3A72"), (1, "#2E2548"))
    for column in range(9):
        for row in range(6):
            x, y, k = s.w * column / 9, s.h * row * .075, s.w / 9
            tone = ("#3A3064", "#45397A", "#352B5C")[(column * 2 + row * 3) % 3]
            s.box(x + 4, y + 4, k - 8, s.h * .075 - 8,
                  s.sheet.fade([(0, light(tone, .12)), (1, shade(tone, .12))]), 8 * s.size)
    top, low = s.h * .2, s.h * .52
    s.box(s.w * .1, top, s.w * .8, low - top, "#1B1638", 18 * s.size)
    s.box(s.w * .12, top + s.h * .012, s.w * .76, low - top - s.h * .024,
          s.sheet.fade([(0, "#5A6AC8"), (1, "#2A3478")]), 12 * s.size)
    for i in range(26):
        h = s.dice.uniform(.02, .17) * s.h
        s.box(s.w * (.15 + i * .0275), low - s.h * .03 - h, s.w * .016, h,
              s.sheet.fade([(0, s.accent), (1, s.main)]), 5 * s.size, .75)
    s.sheet.fill(f"M{s.w * .16} {top + s.h * .012} L{s.w * .36} {top + s.h * .012} L{s.w * .22} {low - s.h * .012} "
                 f"L{s.w * .12} {low - s.h * .012} L{s.w * .12} {top + s.h * .1} Z", "#FFFFFF", .1)
    s.box(0, s.h * .7, s.w, s.h * .3, s.sheet.fade([(0, "#6A4A5E"), (1, "#33243E")]))
    for i in range(8):
        s.box(0, s.h * (.7 + .3 * (i / 8) ** 1.5), s.w, 3 * s.size, "#241A34", 0, .5)
    for side in (0, 1):
        x = s.w * (.02 if not side else .82)
        s.box(x, s.h * .5, s.w * .16, s.h * .24, s.sheet.fade([(0, "#3A3450"), (1, "#191428")]), 14 * s.size)
        for y, r in ((.555, 34), (.655, 62)):
            s.sheet.fill(oval(x + s.w * .08, s.h * y, r * s.size), "#0F0C1C")
            s.sheet.line(oval(x + s.w * .08, s.h * y, r * s.size), "#6A6090", 5 * s.size)
            s.sheet.fill(oval(x + s.w * .08, s.h * y, r * .4 * s.size), "#4A4270")
    s.glow(s.w * .82, s.h * .12, s.w * .5, "#FFC97A", .5)


def rain(s):
    s.sky((0, "#1C2A5E"), (.5, "#3A62A8"), (1, "#7AB4D9"))
    s.spots(34, ["#FFD98A", "#8AE0FF", "#FF9AB8", "#B8A0FF"], 24, 90, .2, .95, .45)
    path = ""
    for _ in range(120):
        x, y, length = s.dice.uniform(-50, s.w), s.dice.uniform(-60, s.h), s.dice.uniform(40, 130) * s.size
        path += f"M{x} {y} L{x + length * .18} {y + length} "
    s.sheet.line(path, "#E6F6FF", 2.4 * s.size, .5)
    for _ in range(24):
        x, y, r = s.dice.uniform(0, s.w), s.dice.uniform(0, s.h), s.dice.uniform(5, 13) * s.size
        s.sheet.fill(oval(x, y, r, r * 1.2), "#FFFFFF", .25)
        s.sheet.fill(oval(x - r * .3, y - r * .4, r * .3), "#FFFFFF", .9)


def petals(s):
    s.sky((0, light(s.main, .5)), (.5, light(s.main, .74)), (1, light(s.accent, .6)))
    s.glow(s.w * .68, s.h * .2, s.w * .8, "#FFFFFF", .9)
    s.spots(16, ["#FFFFFF", light(s.main, .4)], 40, 130, 0, 1, .35)
    for _ in range(70):
        x, y, r, turn = s.dice.uniform(0, s.w), s.dice.uniform(0, s.h), s.dice.uniform(10, 34) * s.size, s.dice.randrange(360)
        petal = (f"M0 {r} C{-r} {r * .4} {-r * .8} {-r * .8} {-r * .15} {-r} L0 {-r * .75} L{r * .15} {-r} "
                 f"C{r * .8} {-r * .8} {r} {r * .4} 0 {r} Z")
        s.sheet.fill(petal, s.sheet.fade([(0, light(s.main, .55)), (1, light(s.main, .12))]),
                     s.dice.uniform(.55, 1), f'transform="translate({x} {y}) rotate({turn}) scale(1 {s.dice.uniform(.4, 1):.2f})"')


def storm(s):
    s.sky((0, "#150F1E"), (.5, mix("#2A1020", s.accent, .35)), (1, "#1A1020"))
    s.rays(s.w * .5, s.h * .45, 26, s.accent, .55, .1)
    s.glow(s.w / 2, s.h * .42, s.w * .62, light(s.accent, .4), .7)
    for _ in range(26):
        x, y, k, turn = s.dice.uniform(0, s.w), s.dice.uniform(0, s.h), s.dice.uniform(20, 95) * s.size, s.dice.randrange(360)
        s.sheet.fill(f"M0 {-k} L{k * .3} {k * .1} L{-k * .1} {k * .7} L{-k * .34} 0 Z",
                     s.dice.choice((s.accent, "#0F0A16", light(s.accent, .5))), .8,
                     f'transform="translate({x} {y}) rotate({turn})"')
    for side in (0, 1):
        x, y, points = s.w * (.12 if not side else .88), -20, []
        while y < s.h * .75:
            points.append((x, y))
            x += s.dice.uniform(-90, 90) * s.size
            y += s.dice.uniform(50, 110) * s.size
        bolt = "M" + " L".join(f"{px} {py}" for px, py in points)
        for width, colour, power in ((30, s.accent, .25), (12, light(s.accent, .5), .7), (5, "#FFFFFF", 1)):
            s.sheet.line(bolt, colour, width * s.size, power)


def neon(s):
    horizon = s.h * .58
    s.sky((0, "#0E0B33"), (.35, "#3A1F7A"), (.57, mix("#FF6AC8", s.accent, .3)), (.58, "#1A1250"), (1, "#0A0828"))
    s.dust(70, "#FFFFFF", 3, 0, .4)
    r = s.w * .32
    s.glow(s.w / 2, horizon - r * .5, r * 2.2, "#FF8AD8", .6)
    s.sheet.inside(block(0, 0, s.w, horizon))
    s.sheet.fill(oval(s.w / 2, horizon - r * .4, r), s.sheet.fade([(0, "#FFE88A"), (.5, "#FF9A8A"), (1, "#FF4AB0")]))
    for i in range(7):
        s.box(0, horizon - r * (.02 + i * .13), s.w, r * .055 * (1 - i * .11), "#5A2A90", 0, .8)
    s.skyline(horizon, s.h * .1, "#1E1452", s.accent, 17)
    s.sheet.close()
    lines = ""
    for i in range(-16, 17):
        lines += f"M{s.w / 2 + i * s.w * .045} {horizon} L{s.w / 2 + i * s.w * .3} {s.h} "
    for i in range(12):
        y = horizon + (s.h - horizon) * (i / 12) ** 2.1
        lines += f"M0 {y} L{s.w} {y} "
    s.sheet.line(lines, s.accent, 9 * s.size, .18)
    s.sheet.line(lines, light(s.accent, .3), 2.6 * s.size, .8)


def aurora(s):
    s.sky((0, "#071236"), (.55, "#123A6A"), (1, "#1E6A82"))
    s.dust(120, "#FFFFFF", 3.4, 0, .8)
    for i, colour in enumerate((s.accent, "#8A6AFF", "#6AFFC0", light(s.accent, .3))):
        base = s.h * (.3 + i * .1)
        wave = [(s.w * k / 8, base + math.sin(k * 1.1 + i * 1.7) * s.h * .06) for k in range(9)]
        path = smooth(wave) + smooth([(x, y - s.h * .3) for x, y in wave[::-1]], " L") + " Z"
        s.sheet.fill(path, s.sheet.fade([(0, colour, 0), (.8, colour, .42), (1, light(colour, .5), .75)]))
    s.skyline(s.h * .97, s.h * .1, "#081430", s.accent, 18)
    s.sparkles(16, "#E6FFFA")


def moon(s):
    s.sky((0, "#1A1046"), (.6, mix("#4A2F8C", s.main, .25)), (1, mix("#C99AE8", s.accent, .3)))
    s.dust(110, "#FFFFFF", 3.4, 0, .9)
    r = s.w * .43
    s.glow(s.w * .52, s.h * .33, r * 1.9, "#FFF3C8", .55)
    s.sheet.fill(oval(s.w * .52, s.h * .33, r), s.sheet.glow([(0, "#FFFBEA"), (.75, "#FFF0C4"), (1, "#F7D9A0")]))
    for dx, dy, k in ((-.4, -.3, .16), (.3, .2, .22), (-.1, .45, .1), (.45, -.35, .09), (-.5, .25, .12)):
        s.sheet.fill(oval(s.w * .52 + dx * r, s.h * .33 + dy * r, k * r), "#EBCF9A", .4)
    for _ in range(12):
        s.cloud(s.dice.uniform(0, s.w), s.dice.uniform(.62, 1.02) * s.h, s.dice.uniform(70, 170) * s.size,
                s.dice.choice(("#8A6AC8", "#C9A0E8", "#6A4FB0")), .8)
    s.sparkles(18, "#FFF6DC")


def room(s):
    """Someone's room at night: window, fairy lights, posters."""
    s.sky((0, "#5A4A8C"), (.68, "#8A6AA8"), (.681, "#4E3560"), (1, "#3A2748"))
    x, y, w, h = s.w * .5, s.h * .12, s.w * .42, s.h * .34
    s.box(x - 12, y - 12, w + 24, h + 24, "#F2E6F6", 14 * s.size)
    s.box(x, y, w, h, s.sheet.fade([(0, "#15143A"), (1, "#4A3A8C")]), 6)
    for _ in range(40):
        s.sheet.fill(oval(x + s.dice.random() * w, y + s.dice.random() * h * .8, 2.4 * s.size), "#FFFFFF",
                     s.dice.random())
    s.sheet.fill(oval(x + w * .7, y + h * .25, 34 * s.size), "#FFF3C8")
    s.box(x + w / 2 - 6, y, 12, h, "#F2E6F6")
    s.box(x, y + h / 2 - 6, w, 12, "#F2E6F6")
    for i, colour in enumerate((s.main, s.accent, "#7AD0FF")):
        px, py = s.w * (.08 + (i % 2) * .2), s.h * (.14 + i * .12)
        s.box(px, py, s.w * .16, s.h * .1, light(colour, .3), 6)
        s.sheet.fill(star(px + s.w * .08, py + s.h * .05, 36 * s.size), light(colour, .75))
    s.bulbs(s.h * .05, s.h * .04, 12, "#FFD98A")
    s.box(0, s.h * .68, s.w, 10 * s.size, "#D9B8E0")
    desk(s, s.w * .5, s.h * .6)
    s.glow(s.w * .1, s.h * .6, s.w * .5, "#FFC08A", .5)


def desk(s, x, top):
    """A desk with a small keyboard, a screen full of sound and a lamp."""
    k = s.size
    s.sheet.add(f'<ellipse cx="{s.w * .5}" cy="{s.h * .86}" rx="{s.w * .42}" '
                f'ry="{s.h * .06}" fill="{light(s.main, .25)}" opacity=".55"/>')
    s.box(x + 90 * k, top - 190 * k, 290 * k, 170 * k, "#2A2048", 14 * k)
    s.box(x + 102 * k, top - 178 * k, 266 * k, 146 * k, s.sheet.fade([(0, "#3A4AA8"), (1, "#7A4AB8")]), 8 * k)
    for i in range(17):
        h = s.dice.uniform(12, 110) * k
        s.box(x + (114 + i * 14.6) * k, top - 105 * k - h / 2, 8 * k, h, light(s.accent, .3), 4 * k, .9)
    s.box(x + 222 * k, top - 24 * k, 26 * k, 24 * k, "#2A2048")
    s.box(x - 40 * k, top, 560 * k, 26 * k, "#F2D9C4", 8 * k)
    for leg in (0, 470):
        s.box(x + (leg - 10) * k, top + 24 * k, 20 * k, s.h * .14, "#C99A8A")
    s.box(x - 6 * k, top - 26 * k, 90 * k, 26 * k, "#FFFFFF", 5 * k)
    for i in range(6):
        s.box(x + (4 + i * 13) * k, top - 26 * k, 7 * k, 14 * k, "#2A2048")


def park(s):
    s.sky((0, "#8ADCF2"), (.5, "#D9F6E8"), (1, "#A8E8A0"))
    s.glow(s.w * .2, s.h * .08, s.w * .7, "#FFFFFF", .95)
    for _ in range(5):
        s.cloud(s.dice.uniform(0, s.w), s.dice.uniform(.08, .3) * s.h, s.dice.uniform(40, 90) * s.size, "#FFFFFF",
                .85)
    for depth, colour in ((.5, "#8AD8A0"), (.62, "#5CBF8A"), (.76, "#3AA078")):
        hill = [(s.w * k / 6, s.h * (depth + s.dice.uniform(-.03, .03))) for k in range(7)]
        s.sheet.fill(smooth(hill) + f" L{s.w} {s.h} L0 {s.h} Z", s.sheet.fade([(0, light(colour, .25)), (1, colour)]))
        for _ in range(9):
            x, r = s.dice.uniform(0, s.w), s.dice.uniform(36, 80) * s.size
            y = s.h * depth
            s.box(x - 5 * s.size, y, 10 * s.size, r, "#6A4A3A")
            s.sheet.fill(ring([(x + r * math.cos(a * .785) * s.dice.uniform(.85, 1.1),
                                y - r * .4 + r * math.sin(a * .785) * s.dice.uniform(.85, 1.1)) for a in range(8)]), s.sheet.fade([(0, light(colour, .35)), (1, shade(colour, .14))]))
    s.spots(14, ["#FFFFFF", "#FFF3A0"], 18, 60, 0, 1, .35)


def street(s):
    """An evening street that runs away between lit shop fronts."""
    s.sky((0, "#2A2468"), (.3, "#8A5AA8"), (.46, "#FF9A8A"), (.52, "#FFD0A0"), (1, "#3A2A5E"))
    cx, cy = s.w * .5, s.h * .5
    s.glow(cx, cy, s.w * .6, "#FFF0C8", .9)
    s.sheet.fill(f"M{cx - 40} {cy} L{cx + 40} {cy} L{s.w * 1.25} {s.h} L{-s.w * .25} {s.h} Z",
                 s.sheet.fade([(0, "#E89A9A"), (.2, "#8A5A8C"), (1, "#3A2C62")]))
    for side in (-1, 1):
        for k in range(5, -1, -1):
            near, far = 1.9 ** -(k - 1) * .62, 1.9 ** -k * .62
            x0, x1 = cx + side * s.w * near, cx + side * s.w * far
            rise, sink = (1.5, .62)
            tone = ("#5A3F8C", "#7A4A90", "#4A3A80", "#8A5A98")[(k + (side > 0)) % 4]
            tone = mix(tone, "#F2A09A", k * .13)
            tall = 1 + ((k * 7 + side) % 3) * .14
            wall = (f"M{x0} {cy - near * s.h * rise * .5 * tall} L{x1} {cy - far * s.h * rise * .5 * tall} L{x1} "
                    f"{cy + far * s.h * sink * .5} L{x0} {cy + near * s.h * sink * .5} Z")
            s.sheet.fill(wall, tone)

            def at(u, v):
                """A point on this wall: u from far to near, v from street to roof."""
                x = x1 + (x0 - x1) * u
                share = far + (near - far) * u
                return f"{x} {cy + share * s.h * (sink * .5 - v * (sink + rise * tall) * .5)}"

            for row in range(4):
                for u in (.12, .42, .7):
                    lit = s.dice.random() < .6
                    v = .36 + row * .15
                    s.sheet.fill(f"M{at(u, v)} L{at(u + .18, v)} L{at(u + .18, v + .09)} L{at(u, v + .09)} Z",
                                 "#FFE0A0" if lit else shade(tone, .3), .92)
            awning = (s.main, "#FFC43D", "#27C4F4", "#FF7A8A")[(k + side) % 4]
            s.sheet.fill(f"M{at(.06, .03)} L{at(.94, .03)} L{at(.94, .2)} L{at(.06, .2)} Z",
                         s.sheet.fade([(0, "#FFF3C8"), (1, "#FFB98A")]))
            s.sheet.fill(f"M{at(.02, .2)} L{at(.98, .2)} L{at(.98, .27)} L{at(.02, .27)} Z", light(awning, .1))
            s.sheet.line(f"M{at(.5, .03)} L{at(.5, .2)}", shade(tone, .4), 5 * s.size * near + 1)
    for k in range(4):
        s.bulbs(cy - s.h * (.05 + k * .085), s.h * (.008 + k * .01), 10, ("#FFD98A", "#FF9AB8")[k % 2])


def rooftop(s):
    """A school roof in the last light, with rail and water tower."""
    sunset(s)
    floor = s.h * .72
    s.box(0, floor, s.w, s.h - floor, s.sheet.fade([(0, "#C98A9A"), (.15, "#9A6A94"), (1, "#54406E")]))
    for i in range(1, 8):
        s.box(0, floor + (s.h - floor) * (i / 8) ** 1.6, s.w, 3 * s.size, "#4A345E", 0, .35)
    for i in range(-7, 8):
        s.sheet.line(f"M{s.w / 2 + i * s.w * .1} {floor} L{s.w / 2 + i * s.w * .24} {s.h}",
                     "#4A345E", 3 * s.size, .3)
    rail = "#3E2A54"
    for y in (.6, .645, .69):
        s.box(0, s.h * y, s.w, (11 if y == .6 else 6) * s.size, rail)
    for i in range(13):
        s.box(s.w * i / 12 - 5 * s.size, s.h * .6, 10 * s.size, s.h * .125, rail)
    x = s.w * .1
    s.box(x, s.h * .42, s.w * .2, s.h * .12, s.sheet.fade([(0, "#8A6AA0"), (1, "#4E3A6E")], (0, 0, 1, 0)),
          22 * s.size)
    for k in (.02, .09, .16):
        s.box(x + s.w * k, s.h * .535, 10 * s.size, s.h * .19, "#4E3A6E")


SCENES = {scene.__name__: scene for scene in (stage, pop, sunset, night, cafe, studio, rain, petals, storm, neon,
                                              aurora, moon, room,
                                              park, street, rooftop)}


def paint(sheet, name, width, height, colours, seed):
    SCENES[name](Stage(sheet, width, height, colours, seed))
