"""What lies behind the menus: each area is a place of the same night, out of focus, in a light of its own.

They are square: tall windows show the middle from top to bottom, wide ones the middle from side to side.
"""
import math

from .marks import NIGHT
from .photos import lay
from .stage import Stage
from .svg import Sheet, light, mix, oval, shade, twinkle

SIZE = 1600
LEAN = .2  # of everything that leans: the letters of the logo, buttons, numbers

# Its light, the light that answers it, and how much is taken from a bright place: white text on any spot of it keeps a
# contrast of 4.5 : 1. None is coral: that is the colour of the one button to press.
AREAS = {
    "common": ("#7C5CFF", "#3DA5FF", 0),
    "live": ("#22A7FF", "#8A4BFF", 0),
    "member": ("#C04BF0", "#6A6BFF", 0.03),
    "story": ("#FF9A4D", "#C04B9A", 0.45),
    "gacha": ("#FFB020", "#7C3DFF", 0.2),
    "shop": ("#16C7A6", "#3D8BFF", 0.36),
}


def stripes(sheet, x, y, height, colours):
    """Strokes that lean like the logo's letters."""
    for i, (shift, width, colour, strength) in enumerate(colours):
        left = x + shift
        lean = height * LEAN
        sheet.fill(f"M{left} {y + height} L{left + lean} {y} L{left + lean + width} {y} L{left + width} {y + height} Z",
                   sheet.fade([(0, colour, strength), (1, colour, 0)]))


def equaliser(s, base, colour):
    step, wide = 40, 22
    for i in range(SIZE // step):
        tall = 30 + 190 * abs(math.sin(i * .61) * math.cos(i * .23 + 1)) ** .8
        s.box(i * step + 9, base - tall, wide, tall + 40, s.sheet.fade([(0, colour, .34), (1, colour, .02)]), 11)


def ground(area):
    lamp, answer, dark = AREAS[area]

    def draw():
        sheet = Sheet(SIZE, SIZE, (30, 30, SIZE - 60, SIZE - 60))
        s = Stage(sheet, SIZE, SIZE, area)
        lay(sheet, f"photo/{area}", 0, 0, SIZE, SIZE)
        # Into the dark, then into its own light.
        sheet.open('style="mix-blend-mode:multiply"')
        s.veil((0, mix("#8C8AC8", lamp, .45)), (.5, mix("#5C5AA0", lamp, .3)), (1, "#2A2866"))
        sheet.close()
        s.veil((0, NIGHT, .1), (.5, NIGHT, .3), (1, NIGHT, .72))
        sheet.open('style="mix-blend-mode:screen"')
        s.glow(1150, 200, 900, shade(lamp, .15), .62)
        s.glow(360, 820, 760, shade(answer, .25), .5)
        sheet.close()
        s.veil((0, NIGHT, dark), (1, NIGHT, dark))
        stripes(sheet, 900, -60, 1000, ((0, 150, light(lamp, .3), .26), (190, 40, "#FFFFFF", .16), (270, 14, "#FFFFFF", .22),
                                        (-420, 60, answer, .2), (-330, 12, "#FFFFFF", .14)))
        for row in range(22):
            for column in range(22):
                r = 5.5 * (1 - row / 22) * (column / 22)
                if r > .8:
                    sheet.fill(oval(820 + column * 30 + row % 2 * 15, 70 + row * 26, r), "#FFFFFF", .22)
        equaliser(s, SIZE - 60, light(lamp, .25))
        for _ in range(16):
            x, y = s.somewhere(.02, .6)
            sheet.fill(twinkle(x, y, s.dice.uniform(5, 15)), light(answer, .6), s.dice.uniform(.3, .8))
        return sheet
    return draw


GROUNDS = {area: ground(area) for area in AREAS}
