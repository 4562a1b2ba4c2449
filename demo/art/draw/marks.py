"""The game's name, the units' emblems, banners and the app's icon."""
import math

from .photos import photograph
from .stage import Stage
from .svg import Sheet, heart, light, mix, oval, ribbon, shade, shift, smooth, star, twinkle

CORAL, CYAN, GOLD, NIGHT, VIOLET = "#D92A5A", "#27C4F4", "#FFC43D", "#15143A", "#7B3FE4"

# The letters as pen strokes on a 100-high line, each with its width
LETTERS = {
    "V": ("M0 -22 L44 100 L88 -22", 88),
    "A": ("M0 100 L37 4 L74 100", 74),
    "N": ("M0 100 L0 4 L58 100 L58 4", 58),
    "T": ("M0 4 L70 4 M35 4 L35 100", 70),
    "R": ("M0 100 L0 4 L34 4 C68 4 68 54 34 54 L4 54 M32 54 L62 100", 62),
    "E": ("M54 4 L0 4 L0 100 L54 100 M0 52 L46 52", 54),
    "L": ("M0 4 L0 100 L58 100", 58),
}


def word(text, gap=34):
    """The strokes of a word and its width."""
    path, x = "", 0
    for letter in text:
        strokes, width = LETTERS[letter]
        path += shift(strokes, x, 0) + " "
        x += width + gap
    return path, x - gap


def wordmark(sheet, x, y, size):
    """The name, `size` units high, its left end at x."""
    path, width = word("VANTREL")
    sheet.open(f'transform="translate({x} {y}) scale({size / 100}) skewX(-7)"')
    sweep = sheet.fade([(0, CORAL), (.5, "#B22FC0"), (1, CYAN)], spread=(0, 0, round(width), 0))
    tail = ribbon([(40, 126, 0), (180, 134, 5.5), (420, 128, 6), (width + 30, 112, 0)])
    for colour, wide in ((NIGHT, 58), ("#FFFFFF", 46), (sweep, 36)):
        sheet.line(path, colour, wide)
        sheet.line(tail, colour, wide - 34 if wide > 36 else 2)
        sheet.fill(tail, colour)
    sheet.line(path, mix(NIGHT, VIOLET, .25), 21, .45, 'transform="translate(0 3.5)"')
    sheet.line(path, sheet.fade([(0, "#FFFFFF"), (.55, "#FFF6FA"), (1, "#FFD3E2")], spread=(0, -20, 0, 104)), 18)
    sheet.close()


def logo():
    sheet = Sheet(1400, 520, (0, 0, 1400, 520))
    sheet.add(f'<ellipse cx="700" cy="270" rx="690" ry="240" '
              f'fill="{sheet.glow([(0, VIOLET, .42), (.6, VIOLET, .14), (1, VIOLET, 0)])}"/>')
    rise = [26, 52, 34, 78, 120, 88, 140, 96, 64, 110, 150, 118, 84, 132, 92, 58, 100, 70, 44, 62, 30]
    for i, h in enumerate(rise):
        sheet.add(f'<rect x="{196 + i * 50}" y="{172 - h * .95}" width="26" height="{h * .95 + 80}" '
                  f'rx="13" fill="{sheet.fade([(0, CYAN), (1, VIOLET)])}" opacity=".6"/>')
    wordmark(sheet, 190, 176, 172)
    for x, y, r, colour in ((140, 108, 44, GOLD), (1262, 118, 58, GOLD), (1320, 206, 22, "#FFFFFF"),
                            (92, 200, 18, "#FFFFFF"), (1210, 60, 16, CYAN)):
        sheet.line(twinkle(x, y, r), NIGHT, 9)
        sheet.fill(twinkle(x, y, r), colour)
    return sheet


def app_icon():
    sheet = Sheet(512, 512)
    sheet.open(f'clip-path="{sheet.define(CORNERS)}"')
    sheet.add(f'<rect width="512" height="512" '
              f'fill="{sheet.fade([(0, "#FF5C8A"), (.5, CORAL), (1, "#6A2AC8")], (0, 0, 1, 1))}"/>')
    Stage(sheet, 512, 512, 1).rays(256, 300, 14, "#FFFFFF", .16)
    for i, h in enumerate((90, 150, 220, 300, 220, 150, 90)):
        sheet.add(f'<rect x="{62 + i * 58}" y="{430 - h}" width="40" height="{h + 120}" rx="20" fill="#FFFFFF" '
                  f'opacity=".16"/>')
    mark = "M112 116 L256 398 L400 116"
    sheet.line(mark, NIGHT, 118, .35, 'transform="translate(0 14)"')
    sheet.line(mark, "#FFFFFF", 104)
    sheet.line(mark, sheet.fade([(0, "#FFF3C8"), (1, GOLD)], spread=(0, 100, 0, 420)), 62)
    sheet.fill(twinkle(256, 128, 66), "#FFFFFF")
    sheet.fill(twinkle(404, 320, 30), CYAN)
    sheet.close()
    return sheet


CORNERS = '<clipPath id="ID"><rect width="512" height="512" rx="112"/></clipPath>'


# Units -----------------------------------------------------------------------------------------------

def badge(sheet, unit, ground=None):
    """The common ring of all emblems."""
    colour, accent = unit["colour"], unit["accent"]
    sheet.fill(oval(256, 262, 240), shade(colour, .6), .35)
    sheet.fill(oval(256, 254, 240), "#FFFFFF")
    sheet.fill(oval(256, 254, 222), sheet.fade([(0, light(accent, .2)), (1, shade(accent, .2))]))
    sheet.fill(oval(256, 254, 206), sheet.glow([(0, light(ground or colour, .3)),
                                                (1, shade(ground or colour, .25))], (230, 190, 260)))


def parade(sheet, unit):
    badge(sheet, unit)
    sheet.inside(oval(256, 254, 206))
    stage = Stage(sheet, 512, 512, 3)
    stage.rays(256, 270, 14, "#FFFFFF", .3)
    sheet.line("M30 120 Q256 250 482 120", "#FFFFFF", 6)
    for i, colour in enumerate(("#27C4F4", "#FFC43D", "#FFFFFF", "#7B5BFF", "#27C4F4", "#FFC43D", "#FFFFFF")):
        x = 70 + i * 54
        y = 120 + 65 * (1 - ((x + 22 - 256) / 226) ** 2)
        sheet.fill(f"M{x} {y - 2} L{x + 46} {y - 2 + (3 - i) * -3} L{x + 23} {y + 52} Z",
                   colour)
    sheet.close()
    gem = [(256 + r * math.sin(math.pi * k / 5),
            300 - r * math.cos(math.pi * k / 5)) for k in range(10) for r in ((150, 72)[k % 2],)]
    sheet.line("M" + " L".join(f"{x} {y}" for x, y in gem) + " Z", "#8A1F4E", 22)
    for k, colour in enumerate(("#FFF3A8", "#FFC43D", "#FF9A4D", "#FF7AA8", "#B46AFF", "#7B5BFF", "#27C4F4",
                                "#7AF0FF", "#B8FFD0", "#FFFFFF")):
        (x0, y0), (x1, y1) = gem[k], gem[(k + 1) % 10]
        sheet.fill(f"M256 300 L{x0} {y0} L{x1} {y1} Z", colour)
        sheet.line(f"M256 300 L{x0} {y0}", "#FFFFFF", 2.5, .8)
    for x, y, r in ((130, 330, 24), (392, 362, 30), (372, 236, 16)):
        sheet.fill(twinkle(x, y, r), "#FFFFFF")


def velvet(sheet, unit):
    badge(sheet, unit, "#4A1F5A")
    gold = sheet.fade([(0, "#FFF0C8"), (1, "#D9973A")])
    sheet.fill("M300 96 C180 110 130 220 166 310 C200 390 300 412 372 360 C290 366 226 312 226 232 C226 172 254 122 "
               "300 96 Z", gold)
    note = ("M300 178 L392 156 L392 292 C392 316 368 330 348 324 C330 318 330 292 350 284 C360 280 370 281 376 284 "
            "L376 204 L316 218 L316 312 C316 336 292 350 272 344 C254 338 254 312 274 304 C284 300 294 301 300 304 Z")
    sheet.inked(note, "#FFF6E0", "#2A1030", 4)
    for x, y, r in ((232, 132, 10), (408, 128, 22), (150, 372, 14), (330, 402, 10)):
        sheet.fill(twinkle(x, y, r * 1.5), "#FFE3A0")


SWALLOW = ("M404 116 C376 100 336 108 316 134 C250 112 160 96 66 118 C132 142 190 184 228 234 C200 280 150 336 "
           "84 392 C124 374 152 366 180 362 C178 388 168 420 146 456 C210 410 256 356 286 300 C332 330 380 380 "
           "418 448 C430 362 408 282 356 226 C372 200 376 168 370 146 Z")


def swallow(sheet, unit):
    badge(sheet, unit, "#2A2530")
    sheet.fill(star(256, 254, 196, 150, 12), unit["colour"])
    sheet.inked(SWALLOW, sheet.fade([(0, "#FFFFFF"), (1, "#B9C1D3")]), "#17141F", 8)
    sheet.fill("M370 146 C376 168 372 200 356 226 C332 216 318 190 322 160 C336 164 356 160 370 146 Z",
               unit["colour"])
    sheet.fill(oval(350, 132, 7), "#17141F")
    sheet.line("M116 128 C180 144 236 176 276 220 M300 262 C344 300 376 346 398 396", "#8A93AD", 5)


def tide(sheet, unit):
    badge(sheet, unit, "#141C4A")
    sheet.inside(oval(256, 254, 206))
    sheet.fill(oval(256, 236, 104), sheet.fade([(0, "#FF8AD8"), (1, "#8A5AFF")]))
    for i in range(5):
        sheet.add(f'<rect x="120" y="{244 + i * 20}" width="280" height="{4 + i * 2.4}" fill="#141C4A"/>')
    for k, colour in enumerate((unit["colour"], "#6A7AFF", "#3A3FA8")):
        wave = [(x, 318 + k * 38 + 24 * math.sin(x / 42 + k * 1.5)) for x in range(20, 500, 20)]
        sheet.fill(smooth(wave) + " L500 500 L20 500 Z", sheet.fade([(0, light(colour, .3)), (.4, colour),
                                                                     (1, shade(colour, .2))]))
        sheet.line(smooth(wave), light(colour, .7), 6)
    sheet.close()
    sheet.line("M96 196 L150 196 L176 146 L206 250 L232 178 L248 196 L420 196", "#FFFFFF", 11)
    sheet.line("M96 196 L150 196 L176 146 L206 250 L232 178 L248 196 L420 196", unit["colour"], 5)


EMBLEMS = {"u01": parade, "u02": velvet, "u03": swallow, "u04": tide}


def emblem(unit):
    sheet = Sheet(512, 512)
    EMBLEMS[unit["id"]](sheet, unit)
    return sheet


TYPE_LOOKS = {  # colour and sign of each card type
    "passion": ("#F0405E", "M256 96 C300 160 380 200 372 300 C366 376 314 416 256 416 C198 416 146 376 140 300 C136 "
                "250 170 226 182 190 C206 206 214 226 214 250 C246 214 262 160 256 96 Z"),
    "cool": ("#2A9CF0", "M256 92 C316 176 376 236 376 306 C376 376 322 420 256 420 C190 420 136 376 136 306 C136 "
             "236 196 176 256 92 Z"),
    "joy": ("#F7A81E", star(256, 262, 178, 84)),
    "grace": ("#9A5AF0", heart(256, 262, 158)),
    "fresh": ("#2FBF7A", "M120 396 C90 230 190 110 396 112 C404 300 300 420 176 372 C220 300 260 250 310 206 C240 "
              "236 170 300 140 400 Z"),
}


def card_type(name):
    colour, sign = TYPE_LOOKS[name]
    sheet = Sheet(128, 128, (0, 0, 512, 512))
    sheet.fill(oval(256, 256, 250), "#FFFFFF")
    sheet.fill(oval(256, 256, 224), sheet.fade([(0, light(colour, .25)), (1, shade(colour, .16))]))
    sheet.fill(sign, "#FFFFFF", 1, 'transform="translate(256 256) scale(.86) translate(-256 -256)"')
    return sheet


def autograph(artist):
    """The first name in one go, with a swing below it and a star of its own. It lies on pictures of any colour."""
    name = artist["name"].split()[0]
    sheet = Sheet(512, 256)
    sheet.open('transform="translate(250 146) scale(.88) rotate(-9) skewX(-18)"')
    half = min(43 * len(name), 200)
    swing = f"M{-half} 46 C{-half / 2} 26 60 34 {half + 20} 14 C120 38 -30 50 {-half / 2} 72"
    for colour, wider in ((shade(artist["look"]["eyes"], .2), 20), ("#FFFFFF", 0)):
        sheet.add(f'<text x="0" y="0" font-family="{TYPEFACE}" font-weight="500" font-size="128" text-anchor="middle" '
                  f'letter-spacing="-7" textLength="{2 * half}" lengthAdjust="spacingAndGlyphs" '
                  f'fill="{colour}" stroke="{colour}" stroke-width="{wider + 3}" stroke-linejoin="round">{name}</text>')
        sheet.line(swing, colour, 9 + wider)
        sheet.line(star(half + 34, -70, 24, 10), colour, 7 + wider)
    sheet.close()
    return sheet


TYPEFACE = "'M PLUS 1', sans-serif"


def lettering(sheet, x, y, size, text, colour="#FFFFFF", edge=NIGHT, anchor="start", weight=800, space=1, wide=None):
    """A line of type with a soft edge."""
    fit = f' textLength="{wide}" lengthAdjust="spacingAndGlyphs"' if wide else ""
    base = f'x="{x}" y="{y}" font-family="{TYPEFACE}" font-weight="{weight}" font-size="{size}" text-anchor="{anchor}" letter-spacing="{space}"{fit}'
    sheet.add(f'<text {base} fill="none" stroke="{edge}" stroke-width="{size * .2}" '
              f'stroke-linejoin="round">{text}</text><text {base} fill="{colour}">{text}</text>')


# Banners and events ----------------------------------------------------------------------------------

def event_logo(spec):
    """An event's name as it stands on its screens."""
    sheet = Sheet(880, 300)
    deep, bright = mix(shade(spec["colours"][0], .5), NIGHT, .5), spec["colours"][2]
    sheet.open('transform="translate(30 0) skewX(-11)"')
    for i, line in enumerate(spec["title"]):
        fill = sheet.fade([(0, "#FFFFFF"), (1, light(bright, .6))]) if i == 0 else sheet.fade([(0, light(bright, .5)), (1, bright)])
        lettering(sheet, 60 + i * 60, 130 + i * 124, 106 + i * 22, line, fill, deep, weight=900, space=0)
    sheet.close()
    end = 60 + len(spec["title"][0]) * 59
    for x, y, r in ((end, 62, 36), (end - 52, 26, 16), (44, 250, 26)):
        sheet.line(twinkle(x, y, r), deep, 9)
        sheet.fill(twinkle(x, y, r), bright)
    return sheet


def banner(spec):
    """A photograph whose people stand on the right, with a title on its left."""
    colours = spec["colours"]
    sheet, width, height = photograph(spec["photo"])
    dark = mix(shade(colours[0], .5), NIGHT, .5)
    sheet.add(f'<rect width="{width}" height="{height}" '
              f'fill="{sheet.fade([(0, dark, .92), (.3, dark, .7), (.5, dark, 0)], (0, 0, 1, 0))}"/>')
    size = height * (.15 if height > width / 2.5 else .18)
    for i, line in enumerate(spec["title"]):
        lettering(sheet, round(width * .06), round(height * .5 + (i - len(spec["title"]) / 2 + .8) * size * 1.15),
                  round(size), line, "#FFFFFF" if i == 0 else light(colours[2], .45), dark)
    return sheet
