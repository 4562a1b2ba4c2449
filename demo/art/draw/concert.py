"""The concert behind the notes of a play: what stands on the stage, and who stands before it."""
from .marks import CYAN, GOLD, NIGHT
from .svg import Sheet, block, light, oval, ribbon

PINK = "#FF7AB8"


def truss(sheet, x, y, long, high):
    """Scaffolding, lying or standing."""
    metal = "#5A54A0"
    lies = long > high
    size = high if lies else long
    for k in (0, 1):
        start, end = ((x, y + k * high), (x + long, y + k * high)) if lies else ((x + k * long, y), (x + k * long, y + high))
        sheet.line(f"M{start[0]} {start[1]} L{end[0]} {end[1]}", metal, 6)
        sheet.line(f"M{start[0]} {start[1] - 1.5} L{end[0]} {end[1] - 1.5}", "#A9A2F0", 1.6, .7)
    for i in range(int((long if lies else high) / size)):
        a, b = i * size, (i + 1) * size
        corners = ((x + a, y + (i % 2) * high), (x + b, y + (1 - i % 2) * high)) if lies else (
            (x + (i % 2) * long, y + a), (x + (1 - i % 2) * long, y + b))
        sheet.line(f"M{corners[0][0]} {corners[0][1]} L{corners[1][0]} {corners[1][1]}", metal, 3.5)


def speaker(sheet, x, y, wide, high, colour):
    sheet.add(f'<rect x="{x}" y="{y}" width="{wide}" height="{high}" rx="7" '
              f'fill="{sheet.fade([(0, "#37316F"), (1, "#14122F")])}"/>')
    sheet.add(f'<rect x="{x + 1}" y="{y + 1}" width="{wide - 2}" height="3" rx="1.5" fill="#8E86E0" opacity=".7"/>')
    r = min(wide, high) * .36
    for k in range(max(1, round(high / wide))):
        cy = y + high * (k + .5) / max(1, round(high / wide))
        sheet.fill(oval(x + wide / 2, cy, r), "#0A0822")
        sheet.line(oval(x + wide / 2, cy, r), colour, 3.5, .8)
        sheet.fill(oval(x + wide / 2, cy, r * .35), "#2E2960")


def stage():
    """Stands at the far end of the road, which meets the middle of its lower edge. The screen is filled by the game."""
    sheet = Sheet(1440, 700, view=(0, 260, 1440, 700))
    floor = 960
    for x in (352, 1052, 24, 1380):
        truss(sheet, x, 300, 36, floor - 320)
    truss(sheet, 0, 286, 1440, 40)
    # Boxes that hang in a bow, and bass below them.
    for side in (-1, 1):
        for k in range(6):
            wide = 92
            x = 720 + side * (446 + k * k * 1.6) - wide / 2
            speaker(sheet, x, 336 + k * 44, wide, 41, (CYAN, PINK)[k % 2])
        for k in range(3):
            speaker(sheet, 720 + side * (440 + k * 104) - 48, floor - 26 - 116, 96, 112, (PINK, CYAN)[k % 2])
        for k in range(2):
            speaker(sheet, 720 + side * (492 + k * 104) - 48, floor - 26 - 232, 96, 112, (CYAN, PINK)[k % 2])
    # The screen's frame.
    sheet.add('<rect x="378" y="566" width="684" height="344" rx="20" fill="#0A0824"/>')
    sheet.add('<rect x="381" y="569" width="678" height="338" rx="18" fill="none" stroke="#7C72E8" stroke-width="4" opacity=".8"/>')
    # The stage's edge, a step of light.
    sheet.fill(block(0, floor - 26, 1440, 26), sheet.fade([(0, "#3B3488"), (1, "#15123A")]))
    sheet.fill(block(0, floor - 27, 1440, 4), "#FFFFFF", .9)
    for x in range(20, 1440, 40):
        sheet.fill(oval(x, floor - 11, 4), light(GOLD, .5), .9)
    return sheet


def fan(both):
    """Somebody in the crowd, seen from behind against the light: nearly black with a bright rim, to be tinted.
    The raised hand is at 124, 28."""
    sheet = Sheet(160, 256)
    arms = [ribbon([(110, 128, 15), (132, 88, 12), (124, 34, 9)])]
    if both:
        arms.append(ribbon([(50, 128, 15), (26, 92, 12), (40, 44, 9)]))
    else:
        arms.append(ribbon([(48, 134, 15), (28, 176, 13), (36, 226, 11)]))
    body = "M80 112 C106 112 126 122 130 148 C134 180 128 220 130 256 L30 256 C32 220 26 180 30 148 C34 122 54 112 80 112 Z"
    hair = ("M80 46 C106 46 116 66 114 88 C114 108 102 122 80 122 C58 122 46 108 46 88 C44 66 54 46 80 46 Z" if both else
            "M80 46 C108 46 118 66 115 92 C114 118 120 138 108 150 C96 138 64 138 52 150 C40 138 46 118 45 92 C42 66 52 46 80 46 Z")
    shapes = [*arms, body, hair]
    rim = sheet.fade([(0, "#FFFFFF", .8), (.5, "#FFFFFF", .5), (.85, "#FFFFFF", 0)], spread=(0, 20, 0, 256))
    dark = sheet.fade([(0, "#3A3560"), (.6, "#14122E"), (.75, "#0D0B20"), (1, "#0D0B20", 0)], spread=(0, 20, 0, 256))
    for shape in shapes:
        sheet.line(shape, rim, 5)
    for shape in shapes:
        sheet.fill(shape, dark)
    sheet.fill(oval(124, 30, 10), "#3A3560")
    if both:
        sheet.fill(oval(40, 40, 10), "#3A3560")
    return sheet


def glow_stick():
    """Held at its lower end; white, to be tinted."""
    sheet = Sheet(64, 192)
    for wide, power in ((54, .10), (40, .16), (28, .3)):
        sheet.line("M32 40 L32 152", "#FFFFFF", wide, power)
    sheet.line("M32 40 L32 152", "#FFFFFF", 13)
    return sheet


def hollow_head():
    """A hold that nobody holds: the bar of a note, burnt out. 256 x 96."""
    sheet = Sheet(256, 96)
    sheet.add(f'<rect x="9" y="12" width="238" height="74" rx="37" fill="{NIGHT}" opacity=".85"/>')
    sheet.add('<rect x="16" y="18" width="224" height="60" rx="30" fill="none" stroke="#8A7A52" stroke-width="9"/>')
    sheet.add('<rect x="16" y="18" width="224" height="60" rx="30" fill="none" stroke="#D8C89A" stroke-width="3" opacity=".8"/>')
    return sheet


PICTURES = {"play/stage": stage, "play/fan": lambda: fan(False), "play/fan_jumping": lambda: fan(True),
            "fx/glow_stick": glow_stick, "play/note_hollow": hollow_head}
