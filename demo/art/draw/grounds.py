"""What lies behind the menus: each area is a place of the same night, out of focus, in a light of its own.

They are square: tall windows show the middle from top to bottom, wide ones the middle from side to side.
"""
import math

from . import scenes
from .marks import CORAL, CYAN, GOLD, NIGHT
from .scenes import Stage
from .svg import Sheet, light, mix, oval, shade, twinkle

SIZE = 1600
LEAN = .2  # of everything that leans: the letters of the logo, buttons, numbers

# The place, how much it is blurred, its light and the light that answers it. None is coral: that is the colour of the
# one button to press.
AREAS = {
    "common": ("rain", 9, "#7C5CFF", "#3DA5FF"),
    "live": ("stage", 9, "#22A7FF", "#8A4BFF"),
    "member": ("studio", 12, "#C04BF0", "#6A6BFF"),
    "story": ("rooftop", 10, "#FF9A4D", "#C04B9A"),
    "gacha": ("stage", 9, "#FFB020", "#7C3DFF"),
    "shop": ("street", 12, "#16C7A6", "#3D8BFF"),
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
    place, blur, lamp, answer = AREAS[area]

    def draw(artists):
        sheet = Sheet(SIZE, SIZE, (30, 30, SIZE - 60, SIZE - 60))
        s = Stage(sheet, SIZE, SIZE, (lamp, "#FFFFFF", answer), area)
        sheet.defs.append(f'<filter id="soft" x="0" y="0" width="1" height="1"><feGaussianBlur stdDeviation="{blur}"/></filter>')
        # Twice: the blurred one has no edges.
        scenes.paint(sheet, place, SIZE, SIZE, (lamp, "#FFFFFF", answer), area)
        sheet.open('filter="url(#soft)"')
        scenes.paint(sheet, place, SIZE, SIZE, (lamp, "#FFFFFF", answer), area)
        sheet.close()
        # Into the dark, then into its own light.
        sheet.open('style="mix-blend-mode:multiply"')
        s.sky((0, mix("#8C8AC8", lamp, .45)), (.5, mix("#5C5AA0", lamp, .3)), (1, "#2A2866"))
        sheet.close()
        s.veil((0, NIGHT, .1), (.5, NIGHT, .3), (1, NIGHT, .72))
        sheet.open('style="mix-blend-mode:screen"')
        s.glow(1150, 200, 900, shade(lamp, .15), .62)
        s.glow(360, 820, 760, shade(answer, .25), .5)
        sheet.close()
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
