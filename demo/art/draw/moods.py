"""The marks beside an artist's head in stories: what a face feels, said a second time."""
from .marks import CORAL, CYAN, GOLD, NIGHT, VIOLET
from .svg import Sheet, heart, light, mix, oval, shade, shift, twinkle

DROP = "M0 -78 C14 -40 50 -6 50 30 C50 62 26 82 0 82 C-26 82 -50 62 -50 30 C-50 -6 -14 -40 0 -78 Z"
NOTE = ("M-14 34 L-14 -38 L34 -50 L34 20 C34 38 8 44 4 28 C2 14 16 8 24 12 L24 -24 L-4 -17 L-4 44 C-4 62 -30 68 -34 "
        "52 C-36 38 -22 32 -14 34 Z")


def sticker(sheet, path, colour):
    """A shape with a dark edge and a white one round it: it is seen before any place."""
    sheet.line(path, "#FFFFFF", 30)
    sheet.line(path, shade(colour, .7), 14)
    sheet.fill(path, sheet.fade([(0, light(colour, .5)), (.55, colour), (1, shade(colour, .2))]))


def strokes(sheet, path, colour, width):
    """The same, drawn with a broad pen."""
    for paint, more in (("#FFFFFF", 30), (shade(colour, .7), 14), (colour, 0)):
        sheet.line(path, paint, width + more)
    sheet.line(path, light(colour, .6), width * .3, .8, 'transform="translate(-3 -4)"')


def drawn(*paint):
    """A mark that several functions draw on one sheet."""
    def draw():
        sheet = Sheet(256, 256)
        for part in paint:
            part(sheet)
        return sheet
    return draw


def drop(x, y, size, turn):
    def draw(sheet):
        sheet.open(f'transform="translate({x} {y}) rotate({turn}) scale({size})"')
        sticker(sheet, DROP, "#4FBCF5")
        sheet.fill("M-26 26 C-26 50 -10 60 6 62 C-16 70 -38 52 -36 26 C-35 16 -26 16 -26 26 Z", "#FFFFFF", .9)
        sheet.close()
    return draw


def sign(path, colour, width):
    return lambda sheet: strokes(sheet, path, colour, width)


def shape(path, colour):
    return lambda sheet: sticker(sheet, path, colour)


def shine(x, y, r):
    return lambda sheet: sheet.fill(twinkle(x, y, r), "#FFFFFF")


# Four corners of a vein that turn their backs on each other.
VEIN = " ".join(f"M{128 + sx * 24} {128 + sy * 92} Q{128 + sx * 26} {128 + sy * 26} {128 + sx * 92} {128 + sy * 24}"
                for sx in (-1, 1) for sy in (-1, 1))
QUESTION = "M84 88 C84 34 172 34 172 88 C172 122 128 122 128 160 M128 208 L128 210"
MOODS = {
    "sweat": drawn(drop(128, 124, 1.05, 14)),
    "anger": drawn(sign(VEIN, CORAL, 22)),
    "surprise": drawn(sign("M62 196 L40 120 M112 168 L118 52 M162 188 L214 104", GOLD, 24)),
    "question": drawn(sign(QUESTION, VIOLET, 26)),
    "heart": drawn(shape(heart(128, 128, 84), "#FF5C8A"), shine(94, 92, 22)),
    "sparkle": drawn(shape(twinkle(112, 142, 88), GOLD), shape(twinkle(200, 58, 38), GOLD)),
    "note": drawn(shape(shift(NOTE, 126, 120, 1.5), CYAN)),
    "gloom": drawn(sign("M56 48 L56 178 M104 48 L104 214 M152 48 L152 190 M200 48 L200 150", mix(VIOLET, NIGHT, .45), 14)),
    "dots": drawn(*(shape(oval(x, 128, 20), "#8A86B8") for x in (50, 128, 206))),
    "sleep": drawn(sign("M40 152 L112 152 L40 216 L112 216 M142 52 L208 52 L142 112 L208 112", "#7C9CF5", 20)),
}
