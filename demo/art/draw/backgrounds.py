"""Whole-screen pictures, 1440 x 2400: the middle 1080 x 1920 always shows, the rest covers other windows."""
import math

from . import scenes
from .marks import CORAL, CYAN, GOLD, NIGHT, VIOLET, cast
from .scenes import Stage
from .svg import Sheet, light, oval, ribbon, shift, smooth, star, twinkle

WIDTH, HEIGHT = 1440, 2400


CAST = (  # rows of the title picture from the back: size, height, then who stands where
    (.74, 1060, (("c009", 1108, "down", "down", "normal"), ("c005", 332, "chest", "down", "normal"),
                 ("c008", 526, "down", "fist", "joy"), ("c011", 720, "down", "down", "wink"),
                 ("c003", 914, "down", "fist", "smile"))),
    (.86, 1300, (("c002", 1106, "down", "peace", "wink"), ("c006", 590, "down", "down", "joy"),
                 ("c012", 852, "down", "down", "smile"), ("c004", 334, "down", "down", "normal"))),
    (1.08, 1600, (("c001", 712, "wave", "hip", "joy"), ("c007", 428, "hip", "down", "joy"),
                  ("c010", 1010, "down", "wave", "joy"))),
)


WIDE_CAST = (  # the same for windows that are wider than high
    (.84, 640, (("c009", 2230, "down", "down", "normal"), ("c005", 330, "chest", "down", "normal"),
                ("c008", 800, "down", "fist", "joy"), ("c011", 1280, "down", "down", "wink"),
                ("c003", 1760, "down", "fist", "smile"))),
    (1.02, 800, (("c002", 2010, "down", "peace", "wink"), ("c006", 1040, "down", "down", "joy"),
                 ("c012", 1520, "down", "down", "smile"), ("c004", 550, "down", "down", "normal"))),
    (1.26, 980, (("c001", 1280, "wave", "hip", "joy"), ("c007", 790, "hip", "down", "joy"),
                 ("c010", 1770, "down", "wave", "joy"))),
)


def title(artists):
    return line_up(artists, WIDTH, HEIGHT, 1330, CAST)


def wide_title(artists):
    return line_up(artists, 2560, 1440, 760, WIDE_CAST)


def line_up(artists, width, height, horizon, rows):
    """Everyone on one stage; the logo goes into the sky."""
    sheet, middle = Sheet(width, height), width / 2
    s = Stage(sheet, width, height, (CORAL, "#FFFFFF", GOLD), 11)
    s.sky((0, "#15143A"), (.3, "#3A2A8C"), (.55, "#B23FA0"), (.75, "#FF8A7A"), (1, "#FFD08A"))
    s.dust(160, "#FFFFFF", 3, 0, .45)
    s.glow(middle, horizon, 1000, "#FFE9B0", .85)
    for i, angle in enumerate((-38, -24, -10, 10, 24, 38)):
        s.beam(middle + (i - 2.5) * width / 9.6, horizon + 170, 180 + angle, 1700, 150, (CYAN, "#FF9AD0", GOLD)[i % 3], .65)
    s.skyline(horizon + 170, 330, "#5A2F8C", "#FFD98A", 15)
    s.rays(middle, horizon, 22, "#FFFFFF", .09)
    for zoom, y, row in rows:
        for name, x, left, right, mood in row:
            side = .4 if x < middle else -.4
            cast(sheet, artists[name], x, y, zoom, (left, right), mood, side, -side * 8)
        s.veil((0, "#FF9A7A", 0), (.5, "#FF9A7A", 0), (1, "#FF8A9A", .14))
    s.veil((0, NIGHT, 0), (.84, NIGHT, 0), (1, NIGHT, .75))
    s.confetti(90, [CORAL, CYAN, GOLD, "#FFFFFF"], .04, .35, 8, 18)
    return sheet


def home(artists):
    """The lounge behind the stage: a wide window on the city, lamps, instruments at rest."""
    sheet = Sheet(WIDTH, HEIGHT)
    s = Stage(sheet, WIDTH, HEIGHT, (VIOLET, "#FFFFFF", GOLD), 5)
    s.sky((0, "#3F3578"), (.62, "#7A62B0"), (1, "#5A4488"))
    sheet.inside("M250 1500 L250 800 C250 380 480 260 720 260 C960 260 1190 380 1190 800 L1190 1500 Z")
    s.sky((0, "#15143A"), (.3, "#4A3A9A"), (.5, "#C86AA8"), (.62, "#FFB88A"), (1, "#FFD9A0"))
    s.dust(120, "#FFFFFF", 3, .1, .4)
    s.glow(860, 1180, 620, "#FFF0C8", .8)
    for k, colour in ((1, "#8A5AA8"), (0, "#54387E")):
        s.skyline(1330 + (1 - k) * 110, 330, colour, "#FFE0A0", 16 - k * 3)
    for i, angle in enumerate((-22, 4, 26)):
        s.beam(560 + i * 120, 1290, 180 + angle, 1100, 74, (CYAN, "#FF9AD0", GOLD)[i], .55)
    sheet.close()
    frame = "#F4ECFF"
    sheet.line("M250 1500 L250 800 C250 380 480 260 720 260 C960 260 1190 380 1190 800 L1190 1500", frame, 30)
    sheet.line("M250 1500 L250 800 C250 380 480 260 720 260 C960 260 1190 380 1190 800 L1190 1500", "#C9B8EC", 8)
    for x in (563, 877):
        s.box(x - 7, 290, 14, 1210, frame)
    for y in (800, 1180):
        s.box(250, y - 7, 940, 14, frame)
    s.box(200, 1486, 1040, 44, frame, 12)
    s.box(0, 1700, WIDTH, 700, sheet.fade([(0, "#C98A6E"), (.3, "#9A5F5A"), (1, "#5E3A52")]))
    for i in range(9):
        s.box(0, 1700 + 700 * (i / 9) ** 1.7, WIDTH, 4, "#54304A", 0, .4)
    s.box(0, 1676, WIDTH, 30, frame)
    sheet.add(f'<ellipse cx="720" cy="2090" rx="610" ry="190" fill="{sheet.fade([(0, "#FF8AAE"), (1, CORAL)])}"/>')
    for k, colour in ((520, "#FFFFFF"), (440, GOLD), (330, "#FFFFFF")):
        sheet.add(f'<ellipse cx="720" cy="2090" rx="{k}" ry="{k * .31}" fill="none" stroke="{colour}" '
                  f'stroke-width="7" opacity=".7"/>')
    amplifier(s, 66, 1480)
    plant(s, 1300, 1800)
    sheet.open('transform="translate(226 1560) rotate(-8) scale(1.25)"')
    guitar(sheet)
    sheet.close()
    s.bulbs(190, 90, 18, "#FFD98A")
    s.glow(130, 900, 420, "#FFC08A", .45)
    s.glow(1330, 900, 420, "#FFC08A", .45)
    return sheet


def amplifier(s, x, y):
    s.box(x, y, 300, 330, s.sheet.fade([(0, "#4A4070"), (1, "#221C3E")]), 22)
    s.box(x + 20, y + 72, 260, 236, "#6E6398", 14)
    for row in range(11):
        for column in range(13):
            s.sheet.fill(oval(x + 36 + column * 19, y + 92 + row * 20, 5), "#2B2450")
    for k in range(6):
        s.sheet.fill(oval(x + 44 + k * 34, y + 38, 11), GOLD if k < 5 else CORAL)


def plant(s, x, y):
    for angle in (-62, -40, -20, 0, 22, 44, 64):
        a = math.radians(angle)
        tip = (x + math.sin(a) * 260, y - math.cos(a) * (430 - abs(angle) * 2))
        leaf = [(x, y, 4), ((x + tip[0]) / 2 - math.cos(a) * 8, (y + tip[1]) / 2, 34), (tip[0], tip[1], 0)]
        s.sheet.fill(ribbon(leaf), s.sheet.fade([(0, "#7AD8A8"), (1, "#2A8A72")]))
        s.sheet.line(smooth([(p[0], p[1]) for p in leaf]), "#D0F8DC", 3, .6)
    s.sheet.fill(f"M{x - 90} {y - 20} L{x + 90} {y - 20} L{x + 66} {y + 150} L{x - 66} {y + 150} Z",
                 s.sheet.fade([(0, "#FFFFFF"), (1, "#CDBFEA")]))


def guitar(sheet):
    """An acoustic guitar leaning on the wall."""
    wood = sheet.fade([(0, "#FFD08A"), (1, "#C9722E")])
    sheet.fill("M-11 -330 L11 -330 L13 -60 L-13 -60 Z", "#6A3F2A")
    sheet.fill("M-18 -394 L18 -394 L13 -326 L-13 -326 Z", "#3E2418")
    sheet.inked("M0 -90 C56 -96 74 -50 58 -12 C50 8 92 30 92 84 C92 140 52 166 0 166 C-52 166 -92 140 -92 84 C-92 "
                "30 -50 8 -58 -12 C-74 -50 -56 -96 0 -90 Z", wood, "#5A2A18", 5)
    sheet.fill(oval(0, 22, 31), "#3E2418")
    sheet.line(oval(0, 22, 36), "#FFF0C8", 4)
    sheet.fill("M-36 100 L36 100 L36 114 L-36 114 Z", "#3E2418")
    for x in (-7, -2, 3, 8):
        sheet.line(f"M{x} -386 L{x} 106", "#FFF6E0", 1.6, .8)


def menu(artists):
    """Quiet paper for lists: staves that wave, and a few notes nobody trips over."""
    sheet = Sheet(WIDTH, HEIGHT)
    s = Stage(sheet, WIDTH, HEIGHT, (CORAL, CYAN, GOLD), 3)
    s.sky((0, "#FAF8FF"), (1, "#F1EDFF"))
    s.glow(1300, 260, 900, "#FFD3E2", .5)
    s.glow(80, 1300, 900, "#CFF1FF", .55)
    s.glow(1200, 2300, 900, "#FFEFC2", .55)
    for base, swing, colour in ((520, 90, "#D9CFF6"), (1500, -110, "#CFE4F8"), (2150, 80, "#F6D3E0")):
        for k in range(5):
            wave = [(x, base + k * 30 + swing * math.sin(x / 300 + k * .09)) for x in range(-60, WIDTH + 120, 120)]
            sheet.line(smooth(wave), colour, 4, .6)
        for x, size in ((220, 1), (620, .8), (1010, 1.1), (1320, .8)):
            y = base + 60 + swing * math.sin(x / 300 + .2)
            sheet.fill(shift("M0 0 L0 -62 L46 -74 L46 -14 C46 2 22 8 18 -6 C16 -18 30 -24 38 -20 L38 -50 L8 -42 L8 "
                             "4 C8 20 -16 26 -20 12 C-22 0 -8 -6 0 -2 Z", x, y, size), colour, .7)
    for _ in range(40):
        x, y = s.somewhere()
        sheet.fill((twinkle(x, y, 16), oval(x, y, 6), star(x, y, 12))[s.dice.randrange(3)],
                   s.dice.choice(("#E4DAFA", "#D3ECFB", "#FBDDE8", "#FBEBC4")))
    return sheet


def live(artists):
    """An empty stage, lit for the next live: dark and calm in the middle and below, alive at the rims."""
    sheet = Sheet(WIDTH, HEIGHT)
    s = Stage(sheet, WIDTH, HEIGHT, (VIOLET, "#FFFFFF", CYAN), 8)
    s.sky((0, "#0B0A26"), (.3, "#2A2270"), (.42, "#1C1852"), (1, "#0B0A24"))
    far = 860
    s.glow(720, 640, 760, "#6A4AF0", .75)
    s.box(400, 330, 640, 400, "#0D0B2C", 26)
    s.box(414, 344, 612, 372, sheet.fade([(0, "#3A2A9A"), (.6, "#8A3FA8"), (1, "#E0609A")]), 16)
    for i in range(31):
        h = 40 + 230 * abs(math.sin(i * .83) * math.cos(i * .31))
        s.box(430 + i * 18.8, 706 - h, 12, h, sheet.fade([(0, "#FFFFFF"), (1, CYAN)]), 6, .5)
    s.box(120, 218, 1200, 26, "#2A2560", 8)
    for i in range(24):
        sheet.line(f"M{130 + i * 50} 240 L{155 + i * 50} 220 L{180 + i * 50} 240", "#4A4490", 5)
    for i in range(9):
        x = 160 + i * 140
        angle = (i - 4) * -9
        s.beam(x, 252, angle, 1000, 84, (CYAN, "#B07AFF", "#FF7AB8")[i % 3], .6)
        sheet.fill(oval(x, 256, 19), "#FFFFFF")
        s.glow(x, 256, 80, (CYAN, "#B07AFF", "#FF7AB8")[i % 3], .9)
    sheet.fill(f"M380 {far} L1060 {far} L2300 {HEIGHT} L-860 {HEIGHT} Z",
               sheet.fade([(0, "#4A3AA8"), (.12, "#241F66"), (.5, "#121038"), (1, "#0B0A26")]))
    sheet.line(f"M380 {far} L1060 {far}", "#FF9AD0", 12, .5)
    sheet.line(f"M380 {far} L1060 {far}", "#FFFFFF", 4)
    for i in range(-8, 9):
        sheet.line(f"M{720 + i * 42} {far} L{720 + i * 200} {HEIGHT}", "#6A5AE0", 3, .22)
    for side in (-1, 1):
        for k in range(5):
            x, y, w = 720 + side * (384 + k * 66), 560 + k * 22, 74 + k * 12
            s.box(x - w / 2, y, w, 300 + k * 60, sheet.fade([(0, "#2F2A6A"), (1, "#0F0D30")]), 8)
            sheet.fill(oval(x, y + 76, w * .3), "#0A0822")
            sheet.line(oval(x, y + 76, w * .3), (CYAN, "#FF7AB8")[k % 2], 4, .75)
            sheet.fill(oval(x, y + 190, w * .38), "#0A0822")
            sheet.line(oval(x, y + 190, w * .38), (CYAN, "#FF7AB8")[k % 2], 4, .75)
    for row in range(9):
        for side in (-1, 1):
            for _ in range(12):
                depth = row / 9
                x = 720 + side * (376 + depth * 270 + s.dice.uniform(0, 330))
                y = far + 60 + depth ** 1.3 * 1200 + s.dice.uniform(-26, 26)
                r, colour = 13 + depth * 22, s.dice.choice((CYAN, "#FF7AB8", GOLD, "#B07AFF"))
                if 0 < x < WIDTH:
                    lean = s.dice.uniform(-12, 12)
                    sheet.line(f"M{x} {y} L{x + lean} {y - r * 2.2}", colour,
                               r * .95, .22)
                    sheet.line(f"M{x} {y} L{x + lean} {y - r * 2.2}",
                               light(colour, .5), r * .36, .85)
                    sheet.fill(oval(x, y + r * 1.5, r * 1.05), "#080720")
    s.veil((0, "#0B0A24", 0), (.6, "#0B0A24", 0), (1, "#07061C", .8))
    return sheet


def place(scene):
    def draw(artists):
        sheet = Sheet(WIDTH, HEIGHT)
        scenes.paint(sheet, scene, WIDTH, HEIGHT, (CORAL, "#FFFFFF", CYAN), scene)
        return sheet
    return draw


BACKGROUNDS = {"title": title, "title_wide": wide_title, "home": home, "menu": menu, "live": live,
               **{name: place(name) for name in ("street", "studio", "rooftop", "cafe", "room", "park", "night",
                                                 "stage", "rain")}}
