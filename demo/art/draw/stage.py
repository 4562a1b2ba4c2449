"""Light and loose things for a picture of any size."""
import math
import random


class Stage:
    def __init__(self, sheet, width, height, seed):
        self.sheet, self.w, self.h = sheet, width, height
        self.dice = random.Random(seed)
        self.size = math.sqrt(width * height) / 1000

    def somewhere(self, top=0, bottom=1):
        return self.dice.uniform(0, self.w), self.dice.uniform(top, bottom) * self.h

    def veil(self, *stops):
        self.sheet.add(f'<rect width="{self.w}" height="{self.h}" fill="{self.sheet.fade(list(stops))}"/>')

    def box(self, x, y, w, h, paint, corner=0, opacity=1):
        fade = f' opacity="{opacity}"' if opacity < 1 else ""
        self.sheet.add(f'<rect x="{x}" y="{y}" width="{w}" height="{h}" '
                       f'rx="{corner}" fill="{paint}"{fade}/>')

    def glow(self, x, y, r, colour, strength=.6):
        paint = self.sheet.glow([(0, colour, strength), (.4, colour, strength * .42), (1, colour, 0)])
        self.sheet.add(f'<circle cx="{x}" cy="{y}" r="{r}" fill="{paint}"/>')

    def rays(self, x, y, count, colour, strength=.25, turn=0.0):
        reach = self.w + self.h
        path = ""
        for i in range(count):
            a, b = turn + math.tau * i / count, turn + math.tau * (i + .5) / count
            path += (f"M{x} {y} L{x + reach * math.cos(a)} {y + reach * math.sin(a)} L{x + reach * math.cos(b)} "
                     f"{y + reach * math.sin(b)} Z ")
        self.sheet.fill(path, self.sheet.glow([(0, colour, strength * 1.5), (1, colour, strength * .2)],
                                              (x, y, reach * .6)))
