"""What artists wear on their heads and hold in their hands."""
from .head import INK, rounding
from .svg import bend, light, mix, oval, ribbon, shade, shift, star


def microphone(sheet, wrist, side):
    x, y, _ = wrist
    sheet.open(f'transform="translate({x - side * 4} {y - 14}) rotate({-side * 24})"')
    sheet.inked("M-7 -18 L7 -18 L5 58 L-5 58 Z", sheet.fade([(0, "#4A4560"), (1, "#221D33")], (0, 0, 1, 0)),
                "#1B1428", 2)
    sheet.inked(oval(0, -32, 17, 19), sheet.glow([(0, "#FFFFFF"), (.7, "#B9BFD6"), (1, "#7C809C")]), "#1B1428", 2)
    sheet.line("M-15 -38 L15 -38 M-17 -30 L17 -30 M-14 -22 L14 -22 M-7 -50 L-7 -16 M1 -51 L1 -14 M9 -49 L9 -16",
               "#6A6D88", 1.4, .7)
    sheet.inked("M-10 -20 L10 -20 L9 -12 L-9 -12 Z", "#FFC43D", "#1B1428", 1.6)
    sheet.close()


def drumstick(sheet, wrist, side):
    x, y, _ = wrist
    sheet.open(f'transform="translate({x} {y - 16}) rotate({side * 30})"')
    sheet.inked("M-4.5 52 L4.5 52 L3 -116 C6 -124 5 -134 0 -136 C-5 -134 -6 -124 -3 -116 Z",
                sheet.fade([(0, "#FFE3B0"), (1, "#D99A52")]), "#6A3A1A", 2)
    sheet.close()


HELD = {"mic": microphone, "stick": drumstick}  # by arm pose


def electric(sheet, colours, strings=6, long=0):
    """A guitar or bass on its strap, neck up to the picture's right."""
    accent = colours[2]
    sheet.line("M-60 196 C-40 280 -70 350 -92 420 M66 196 C74 250 60 290 52 330", "#1B1428", 19)
    sheet.line("M-60 196 C-40 280 -70 350 -92 420 M66 196 C74 250 60 290 52 330", light(accent, .1), 14)
    sheet.open('transform="translate(-26 412) rotate(-37)"')
    sheet.inked(f"M30 -9 L{250 + long} -7 L{250 + long} 7 L30 9 Z", sheet.fade([(0, "#7A4A2E"), (1, "#4A2A1A")]),
                "#24121A", 2.2)
    for k in range(9 + long // 20):
        sheet.line(f"M{64 + k * 21} -8 L{64 + k * 21} 8", "#E8D9B8", 1.6, .8)
    sheet.inked(f"M{246 + long} -8 L{262 + long} -16 L{312 + long} -13 L{318 + long} -2 L{306 + long} 12 "
                f"L{258 + long} 10 Z", light(accent, .05), "#24121A", 2.2)
    for k in range(strings):
        sheet.fill(oval(266 + long + k * 8, -18, 3.4), "#E4E8F0")
    sheet.inked("M-96 -8 C-104 -50 -70 -70 -34 -54 C-14 -46 0 -46 18 -58 C36 -70 66 -62 58 -48 C44 -38 36 -24 40 0 "
                "C42 20 54 26 62 36 C68 50 38 62 16 50 C-4 42 -14 46 -32 56 C-70 72 -98 38 -96 -8 Z", sheet.fade([(0, light(accent, .3)), (.5, accent),
                                                                            (1, shade(accent, .35))]), "#24121A", 2.6)
    sheet.fill("M-62 -34 C-40 -44 -14 -34 10 -38 C30 -40 34 -20 30 -4 C24 22 0 34 -22 36 C-44 38 -60 30 -50 10 C-44 "
               "-4 -70 -20 -62 -34 Z", "#FBF7F2", .92)
    for x in (-26, 4):
        sheet.inked(f"M{x - 6} -16 L{x + 6} -16 L{x + 6} 16 L{x - 6} 16 Z", "#241C30", "#24121A", 1.4)
    sheet.inked("M-60 -14 L-50 -14 L-50 14 L-60 14 Z", "#D9DEE8", "#24121A", 1.4)
    for k in range(strings):
        y = -6 + 12 * k / (strings - 1)
        sheet.line(f"M-55 {y} L{256 + long} {y * .8}", "#F6F6FA", 1, .9)
    sheet.fill("M-84 -30 C-76 -54 -50 -56 -34 -50 C-54 -48 -72 -40 -84 -30 Z", "#FFFFFF", .6)
    sheet.close()


def saxophone(sheet, colours):
    gold, ink = "#F2B632", "#6A3A10"
    tube = ribbon([(2, 97, 3.5), (22, 104, 4.5), (34, 130, 6), (32, 190, 9), (26, 280, 13), (34, 350, 17),
                   (72, 374, 20), (104, 340, 21), (112, 290, 25), (122, 250, 37)])
    sheet.inked(tube, sheet.fade([(0, "#FFF0B0"), (.4, gold), (1, "#C97A1E")], (0, 0, 1, .3)), ink, 2.4)
    sheet.inked(shift(oval(0, 0, 38, 11), 123, 248), "#8A4A14", ink, 2.2)
    sheet.fill(ribbon([(24, 140, 0), (23, 220, 3), (17, 300, 4), (26, 350, 0)]), "#FFF9E0", .85)
    for k in range(7):
        sheet.inked(oval(31 - k * 1.2, 168 + k * 25, 7.5), sheet.glow([(0, "#FFFFFF"), (1, "#E0A83A")]), ink, 1.6)
    sheet.inked("M-6 93 L14 97 L13 105 L-6 101 Z", "#241C30", "#120C1A", 1.4)


SLUNG = {"guitar": electric, "bass": lambda sheet,
         colours: electric(sheet, colours, 4, 44)}  # over the dress, under the hands
BLOWN = {"sax": saxophone}  # at the lips


# On the head: name -> function(sheet, artist, turn). Colours come from the artist's "trim" -------------

def trim(artist):
    return artist.get("trim", "#FFC43D")


def bow(sheet, colour, x, y, size, tilt=0):
    ink = mix(INK, shade(colour, .8), .5)
    sheet.open(f'transform="translate({x} {y}) rotate({tilt}) scale({size})"')
    for side in (-1, 1):
        sheet.inked(shift("M0 4 C8 22 14 40 30 56 L32 40 L48 42 C34 28 18 14 6 0 Z", 0, 0, side, 1),
                    shade(colour, .14), ink, 2)
        sheet.inked(shift("M0 0 C12 -30 46 -42 60 -28 C68 -10 64 14 56 24 C38 32 12 18 0 0 Z", 0, 0, side, 1),
                    sheet.fade([(0, light(colour, .22)), (1, shade(colour, .16))]), ink, 2)
        sheet.fill(shift("M8 -1 C24 -12 40 -14 52 -8 C40 -2 24 4 8 -1 Z", 0, 0, side, 1), shade(colour, .4), .55)
    sheet.inked(oval(0, 0, 11, 13), light(colour, .15), ink, 2)
    sheet.close()


def wear_tail_bow(sheet, artist, turn):
    bow(sheet, trim(artist), 96 - turn * 6, -98, .78, 18)


def wear_twin_bows(sheet, artist, turn):
    for side in (-1, 1):
        bow(sheet, trim(artist), side * 102 - turn * 6, -92, .62, side * 24)


def wear_clips(sheet, artist, turn):
    x = 62 + turn * 10
    for k, colour in enumerate((trim(artist), light(trim(artist), .5))):
        sheet.inked(ribbon([(x - 14 + k * 5, -58 + k * 15, 4), (x + 16 + k * 5, -48 + k * 15, 4)]), colour, INK, 1.8)


def wear_star(sheet, artist, turn):
    sheet.inked(star(66 + turn * 10, -66, 21, 11, 5, .2), sheet.fade([(0, light(trim(artist), .4)),
                                                                      (1, trim(artist))]), INK, 2)


def wear_flower(sheet, artist, turn):
    x, y, colour = -74 + turn * 10, -76, trim(artist)
    for k in range(6):
        sheet.open(f'transform="translate({x} {y}) rotate({k * 60})"')
        sheet.inked("M0 0 C-18 -12 -18 -36 0 -40 C18 -36 18 -12 0 0 Z",
                    sheet.fade([(0, light(colour, .35)), (1, shade(colour, .12))]), mix(INK, shade(colour, .8), .5), 1.8)
        sheet.close()
    sheet.fill(oval(x, y, 9), "#FFE08A")


def wear_beret(sheet, artist, turn):
    colour = trim(artist)
    sheet.inked("M-108 -92 C-124 -150 -70 -196 10 -192 C84 -190 122 -152 104 -104 C60 -130 -50 -128 -108 -92 Z",
                sheet.fade([(0, light(colour, .16)), (1, shade(colour, .22))]), mix(INK, shade(colour, .8), .5), 2.4)
    sheet.line("M-104 -96 C-50 -130 56 -134 102 -107", shade(colour, .45), 8, .6)
    sheet.fill("M-70 -150 C-40 -176 10 -180 40 -174 C0 -170 -40 -160 -70 -150 Z", light(colour, .5), .5)
    sheet.inked("M8 -190 C8 -204 18 -208 22 -204 L18 -190 Z", colour, INK, 2)


def wear_headphones(sheet, artist, turn):
    colour = trim(artist)
    sheet.line("M-106 -10 C-124 -214 124 -214 106 -10", INK, 19)
    sheet.line("M-106 -10 C-124 -214 124 -214 106 -10", "#2A2F4A", 14)
    sheet.line("M-100 -66 C-84 -180 84 -180 100 -66", colour, 3.4)
    for side in (-1, 1):
        x = side * 106 - turn * 6
        sheet.inked(oval(x, 14, 23, 37), sheet.fade([(0, "#48507A"), (1, "#1C2038")]), INK, 2.4)
        sheet.line(oval(x + side * 3, 14, 13, 25), colour, 9, .3)
        sheet.line(oval(x + side * 3, 14, 13, 25), light(colour, .3), 4)


def wear_glasses(sheet, artist, turn):
    place = rounding(turn)
    for side in (-1, 1):
        rim = bend(oval(side * 45, 28, 35, 30), place)
        sheet.fill(rim, "#FFFFFF", .14)
        sheet.line(rim, trim(artist), 3.6)
    sheet.line(bend("M-10 24 C-4 19 4 19 10 24", place), trim(artist), 3.6)


def wear_earrings(sheet, artist, turn):
    for side in (-1, 1):
        x = side * 94 - turn * 4
        sheet.inked(oval(x, 60, 5), trim(artist), INK, 1.6)
        sheet.inked(f"M{x} 66 L{x + 7} 82 L{x} 100 L{x - 7} 82 Z",
                    light(trim(artist), .3), INK, 1.6)


def wear_visor(sheet, artist, turn):
    place = rounding(turn, 130)
    glass = bend("M-96 -84 C-60 -104 60 -104 96 -84 L92 -50 C60 -64 30 -66 14 -52 L-14 -52 C-30 -66 -60 -64 -92 -50 "
                 "Z", place)
    sheet.inked(glass, sheet.fade([(0, light(trim(artist), .5)), (.5, trim(artist)), (1, "#7B5BFF")],
                                  (0, 0, 1, 1)), INK, 2.6)
    sheet.fill(bend("M-70 -84 L-34 -90 L-50 -64 L-78 -60 Z M-24 -91 L-12 -92 L-28 -66 L-38 -65 Z", place),
               "#FFFFFF", .5)


def wear_crown(sheet, artist, turn):
    sheet.open(f'transform="translate({26 + turn * 8} -158) rotate(12)"')
    sheet.inked("M-36 14 L-44 -26 L-20 -6 L0 -40 L20 -6 L44 -26 L36 14 C14 22 -14 22 -36 14 Z",
                sheet.fade([(0, "#FFF3C4"), (.5, "#FFC43D"), (1, "#E08A1E")]), "#7A3A10", 2.2)
    for x, y in ((-44, -28), (0, -43), (44, -28)):
        sheet.inked(oval(x, y, 5.5), "#FF6F9C", "#7A3A10", 1.6)
    sheet.close()


def wear_tophat(sheet, artist, turn):
    colour = trim(artist)
    sheet.open('transform="translate(34 -152) rotate(14)"')
    sheet.inked("M-40 4 L-34 -68 C-12 -78 12 -78 34 -68 L40 4 Z", sheet.fade([(0, "#4B3352"), (1, "#1D1226")],
                                                                             (0, 0, 1, 0)), INK, 2.2)
    sheet.fill("M-39 -4 L-37 -22 C-12 -14 12 -14 37 -22 L39 -4 Z", colour)
    sheet.inked("M-64 2 C-40 18 40 18 64 2 C52 -8 40 -6 38 -4 C14 6 -14 6 -38 -4 C-40 -6 -52 -8 -64 2 Z",
                "#33203C", INK, 2.2)
    sheet.close()


WEAR = {"tail_bow": wear_tail_bow, "twin_bows": wear_twin_bows, "clips": wear_clips, "star": wear_star,
        "flower": wear_flower,
        "beret": wear_beret, "headphones": wear_headphones, "glasses": wear_glasses, "earrings": wear_earrings,
        "visor": wear_visor, "crown": wear_crown, "tophat": wear_tophat}
