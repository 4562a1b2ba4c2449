"""The songs' jackets."""
from . import scenes
from .marks import SWALLOW, cast, lettering
from .svg import Sheet, oval, shift, smooth


def title(sheet, *line):
    """A line of the song's name. Large pictures leave it to the screen that shows them."""
    if sheet.width == 512:
        lettering(sheet, *line)


def jacket_confetti(sheet, artists):
    """Confetti Signal: a parade that broadcasts itself."""
    stage = scenes.Stage(sheet, 512, 512, ("#FF5C8A", "#FFFFFF", "#FFC43D"), 7)
    stage.sky((0, "#FF8AB0"), (1, "#FFD98A"))
    stage.rays(256, 300, 16, "#FFFFFF", .4)
    for i, colour in enumerate(("#27C4F4", "#7B5BFF", "#FF4A7E", "#FFC43D", "#FFFFFF")):
        sheet.line(oval(256, 300, 250 - i * 34), colour, 17, .92)
    cast(sheet, artists["c002"], 78, 290, .62, ("peace", "down"), "wink", .6, -6)
    cast(sheet, artists["c003"], 432, 284, .68, ("down", "fist"), "smile", -.6, 6)
    cast(sheet, artists["c001"], 222, 268, .82, ("wave", "mic"), "joy", .2, 4)
    stage.clear = (222, 268, 105)
    stage.confetti(60, ["#FF4A7E", "#27C4F4", "#FFFFFF", "#FFC43D"], 0, .98, 12, 26)
    title(sheet, 256, 446, 62, "CONFETTI", "#FFFFFF", "#D92A5A", "middle", 900, 2)
    title(sheet, 256, 494, 44, "SIGNAL", "#FFF3A8", "#D92A5A", "middle", 900, 16)


def jacket_line(sheet, artists):
    """Night Line 7: the last train, seen from the platform's end."""
    stage = scenes.Stage(sheet, 512, 512, ("#27C4F4", "#101A3C", "#FF5AC8"), 4)
    scenes.neon(stage)
    stage.glow(256, 300, 260, "#27C4F4", .6)
    for side in (-1, 1):
        sheet.line(f"M{256 + side * 46} 380 L{256 + side * 190} 520", "#E6FBFF", 7)
        sheet.line(f"M{256 + side * 46} 380 L{256 + side * 190} 520", "#27C4F4", 20, .3)
    front = "M150 388 L140 214 C144 150 186 128 256 128 C326 128 368 150 372 214 L362 388 C330 404 182 404 150 388 Z"
    sheet.inked(front, sheet.fade([(0, "#E9EEFF"), (.5, "#9AA8E0"), (1, "#3A3F86")]), "#0B0A2A", 5)
    sheet.inked("M166 296 L160 214 C166 178 200 168 256 168 C312 168 346 178 352 214 L346 296 C310 306 202 306 166 "
                "296 Z", sheet.fade([(0, "#1B1E5A"), (1, "#5A3AA8")]), "#0B0A2A", 3)
    sheet.inside("M170 294 L164 214 C170 182 202 172 256 172 C310 172 342 182 348 214 L342 294 C310 302 202 302 170 "
                 "294 Z")
    cast(sheet, artists["c010"], 256, 262, .42, ("down", "down"), "normal", .2, 0)
    sheet.fill("M176 168 L230 168 L190 306 L150 306 Z", "#FFFFFF", .16)
    sheet.close()
    sheet.inked("M216 138 L296 138 L292 164 L220 164 Z", "#150F3A", "#0B0A2A", 2)
    lettering(sheet, 256, 160, 23, "LINE 7", "#FFC43D", "#150F3A", "middle", 800, 2)
    for side in (-1, 1):
        stage.glow(256 + side * 76, 346, 90, "#FFF6D0", .95)
        sheet.inked(oval(256 + side * 76, 346, 19), "#FFFDEB", "#0B0A2A", 3)
        sheet.fill(oval(256 + side * 44, 352, 7), "#FF4A7E")
    sheet.line("M150 322 L362 322", "#FF5AC8", 8)
    title(sheet, 26, 62, 50, "NIGHT", "#FFFFFF", "#2A1A6A", "start", 900, 3)
    title(sheet, 486, 488, 50, "LINE 7", "#7AF0FF", "#2A1A6A", "end", 900, 3)


def jacket_waltz(sheet, artists):
    """Last Tram Waltz: a lit tram, a moon, and someone still singing."""
    stage = scenes.Stage(sheet, 512, 512, ("#8A2F70", "#2A1633", "#E8B76A"), 9)
    stage.sky((0, "#1F0F33"), (.6, "#6A2A66"), (1, "#C9705E"))
    stage.dust(70, "#FFF0C8", 5, 0, .6)
    stage.glow(382, 116, 210, "#FFE9B0", .7)
    sheet.fill(oval(382, 116, 74), "#FFF3D0")
    stage.skyline(372, 120, "#3A1848", "#FFC97A", 13)
    sheet.add('<rect y="400" width="512" height="112" fill="#241030"/>')
    for y in (436, 470):
        sheet.line(f"M0 {y} L512 {y}", "#E8B76A", 4, .8)
    sheet.line("M0 196 L512 214 M300 208 L322 246 L286 246", "#150A22", 4)
    sheet.inked("M196 252 L470 252 C492 256 498 290 498 330 L494 432 L182 432 L180 300 C180 268 184 254 196 252 Z",
                sheet.fade([(0, "#C9405A"), (.52, "#C9405A"), (.53, "#F2DDB0"), (1, "#D9B27A")]), "#200C28", 5)
    for x in range(200, 470, 56):
        sheet.inked(f"M{x} 276 L{x + 42} 276 L{x + 42} 340 L{x} 340 Z",
                    sheet.fade([(0, "#FFF6D0"), (1, "#FFC97A")]), "#5A1F3A", 3)
    for x in (250, 430):
        sheet.inked(oval(x, 440, 21), "#3A2448", "#150A22", 4)
        sheet.fill(oval(x, 440, 8), "#E8B76A")
    stage.glow(330, 320, 260, "#FFC97A", .35)
    cast(sheet, artists["c004"], 124, 262, .96, ("down", "mic"), "sing", .4, 5)
    for x, y, k in ((256, 150, 1), (300, 92, .7), (226, 74, .55)):
        sheet.fill(shift("M0 0 L0 -62 L46 -74 L46 -14 C46 2 22 8 18 -6 C16 -18 30 -24 38 -20 L38 -50 L8 -42 L8 4 C8 "
                         "20 -16 26 -20 12 C-22 0 -8 -6 0 -2 Z", x, y, k), "#FFE3A8")
    title(sheet, 490, 462, 34, "LAST TRAM", "#FFF3D0", "#3A1040", "end", 800, 2)
    title(sheet, 490, 498, 34, "WALTZ", "#FFC97A", "#3A1040", "end", 800, 12)


def jacket_scrapyard(sheet, artists):
    """Scrapyard Sky: a band on a heap of old iron, and what takes off from it."""
    stage = scenes.Stage(sheet, 512, 512, ("#E2412E", "#1D1B22", "#FFC98A"), 11)
    stage.sky((0, "#7A1626"), (.45, "#E2412E"), (.8, "#FFA25A"), (1, "#FFD9A0"))
    stage.rays(256, 330, 18, "#FFE9C0", .34, .12)
    stage.glow(256, 330, 250, "#FFF3D0", .8)
    iron = "#2A1A24"
    for x, y, turn in ((96, 330, -24), (426, 316, 18)):  # cranes
        sheet.open(f'transform="translate({x} {y}) rotate({turn})"')
        sheet.line("M0 120 L0 -170 M-13 120 L-13 -170 M-13 -170 L0 -120 L-13 -70 L0 -20 L-13 30 L0 80", iron, 6)
        sheet.close()
    for x, y, size, turn in ((262, 92, .42, 8), (92, 96, .17, -14), (420, 88, .2, 20), (342, 40, .1, 4)):
        sheet.fill(shift(SWALLOW, -250 * size, -270 * size, size), iron, 1,
                   f'transform="translate({x} {y}) rotate({turn})"')
    heap = [(-20, 420), (60, 372), (130, 392), (210, 352), (300, 364), (390, 380), (460, 356), (540, 400)]
    sheet.fill("M" + " L".join(f"{x} {y}" for x, y in heap) + " L540 540 L-20 540 Z", iron)
    cast(sheet, artists["c008"], 92, 236, .5, ("stick", "stick"), "smile", .5, -5)
    cast(sheet, artists["c009"], 420, 240, .5, ("strum", "fret"), "normal", -.5, 5, prop="bass")
    cast(sheet, artists["c007"], 250, 236, .6, ("strum", "fret"), "sing", .1, -5, prop="guitar")
    sheet.fill("M-10 430 L522 388 L522 522 L-10 522 Z", sheet.fade([(0, "#2A1A24"), (1, "#120C14")]))
    sheet.line("M-10 430 L522 388", "#E2412E", 9)
    sheet.open('transform="rotate(-4.5 256 450)"')
    title(sheet, 256, 452, 50, "SCRAPYARD", "#FFFFFF", "#120C14", "middle", 900, 3, 440)
    title(sheet, 256, 500, 44, "SKY", "#FFB45A", "#120C14", "middle", 900, 24)
    sheet.close()


def jacket_lemonade(sheet, artists):
    """Lemonade Carnival: half a lemon for a sun."""
    stage = scenes.Stage(sheet, 512, 512, ("#FFD93D", "#1FB8A8", "#FF6A4D"), 5)
    stage.sky((0, "#18A9B8"), (.7, "#7FE3C8"), (1, "#FFF3B0"))
    stage.rays(256, 250, 20, "#FFFFFF", .3)
    sheet.fill(oval(256, 250, 214), "#E8A800")
    sheet.fill(oval(256, 250, 206), "#FFD93D")
    sheet.fill(oval(256, 250, 184), "#FFFBE0")
    for k in range(10):
        turn = 36 * k
        sheet.fill("M0 -16 C26 -60 50 -120 44 -156 C36 -178 -36 -178 -44 -156 C-50 -120 -26 -60 0 -16 Z",
                   sheet.fade([(0, "#FFC81E"), (1, "#FFE873")]), 1, f'transform="translate(256 250) rotate({turn})"')
    for y, sag, seed in ((6, 46, 0),):  # bunting
        sheet.line(f"M-10 {y} Q256 {y + sag * 2} 522 {y}", "#FFFFFF", 4)
        for i in range(13):
            x = 14 + i * 40
            top = y + sag * (1 - ((x + 14 - 256) / 266) ** 2)
            colour = ("#FF6A4D", "#FFFFFF", "#7B5BFF", "#FF5C8A", "#1FB8A8")[(i + seed) % 5]
            sheet.fill(f"M{x} {top - 2} L{x + 30} {top - 2} L{x + 15} {top + 34} Z", colour)
    cast(sheet, artists["c003"], 86, 306, .5, ("fist", "down"), "joy", .5, -5)
    cast(sheet, artists["c001"], 430, 306, .5, ("down", "wave"), "smile", -.5, 6)
    cast(sheet, artists["c002"], 258, 284, .62, ("peace", "hip"), "wink", .2, 6)
    stage.confetti(34, ["#FF6A4D", "#FFFFFF", "#7B5BFF", "#FF5C8A"], .04, .36, 12, 24)
    title(sheet, 256, 446, 60, "LEMONADE", "#FFFFFF", "#0E7F86", "middle", 900, 1, 430)
    title(sheet, 256, 494, 42, "CARNIVAL", "#FFE873", "#0E7F86", "middle", 900, 12)


def jacket_snow(sheet, artists):
    """Snow on the Antenna: somebody still listens on the roof."""
    stage = scenes.Stage(sheet, 512, 512, ("#8FB8F0", "#141C4A", "#FFD9F0"), 21)
    stage.sky((0, "#101A44"), (.55, "#3A5AA0"), (1, "#B9D3F5"))
    stage.skyline(420, 170, "#2A3F7E", "#FFE3A0", 12)
    mast, steel = (352, 92), "#0E1636"
    for i, r in enumerate((52, 92, 132, 172)):
        sheet.line(oval(*mast, r), "#FFD9F0", 6 - i, .75 - i * .16)
    stage.glow(*mast, 120, "#FFB8E0", .8)
    sheet.line(f"M{mast[0]} {mast[1]} L352 430 M352 200 L308 430 M352 200 L396 430 M322 356 L382 356 M334 290 L370 290",
               steel, 7)
    for y, wide in ((132, 62), (164, 48), (196, 34)):
        sheet.line(f"M{352 - wide} {y} L{352 + wide} {y}", steel, 7)
        sheet.line(f"M{352 - wide} {y - 6} L{352 + wide} {y - 6}", "#FFFFFF", 6)
    sheet.fill(oval(*mast, 10), "#FF5A8A")
    cast(sheet, artists["c012"], 166, 250, .98, ("ear", "chest"), "smile", .5, 7)
    drift = smooth([(-20, 424), (90, 400), (200, 414), (310, 396), (420, 412), (540, 392)])
    sheet.fill(drift + " L540 540 L-20 540 Z", sheet.fade([(0, "#FFFFFF"), (1, "#A9C4F0")]))
    stage.clear = (166, 240, 150)
    stage.dust(110, "#FFFFFF", 11)
    stage.dust(26, "#FFFFFF", 22)
    title(sheet, 490, 452, 38, "SNOW ON THE", "#FFFFFF", "#2A3F8A", "end", 800, 2)
    title(sheet, 490, 498, 46, "ANTENNA", "#FFE3F3", "#2A3F8A", "end", 900, 6)


JACKETS = {"m001": jacket_confetti, "m002": jacket_line, "m003": jacket_waltz, "m004": jacket_scrapyard,
           "m005": jacket_lemonade, "m006": jacket_snow}


def jacket(name, artists, size=512):
    sheet = Sheet(size, size, (0, 0, 512, 512))
    JACKETS[name](sheet, artists)
    return sheet
