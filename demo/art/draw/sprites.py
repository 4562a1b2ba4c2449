"""Small pictures for the play screen and for effects. Those under fx/ are white, to be tinted by the game."""
import random

from .marks import CORAL, CYAN, GOLD, NIGHT
from .svg import Sheet, heart, light, oval, shade, star, twinkle

SOFT = [(k / 10, "#FFFFFF", round((1 - (k / 10) ** 1.3) ** 2, 3)) for k in range(11)]  # fades out without an edge


# Notes lie flat on their lane: drawn from above, the lane's perspective does the rest --------------------

def head(colour, core="#FFFFFF"):
    """The bar of a note, 256 x 96."""
    sheet = Sheet(256, 96)
    sheet.add(f'<rect x="2" y="2" width="252" height="92" rx="46" fill="{colour}" opacity=".28"/>')
    sheet.add(f'<rect x="9" y="12" width="238" height="74" rx="37" fill="{shade(colour, .75)}"/>')
    sheet.add(f'<rect x="14" y="15" width="228" height="64" rx="32" fill="#FFFFFF"/>')
    sheet.add(f'<rect x="20" y="20" width="216" height="54" rx="27" '
              f'fill="{sheet.fade([(0, light(colour, .45)), (.5, colour), (1, shade(colour, .18))])}"/>')
    sheet.add(f'<rect x="64" y="38" width="128" height="18" rx="9" fill="{core}"/>')
    sheet.fill("M36 36 C46 26 60 25 84 25 L172 25 C196 25 210 26 220 36 C196 31 60 31 36 36 Z", "#FFFFFF", .75)
    return sheet


def arrow():
    """Rises over a flick note."""
    sheet = Sheet(192, 192)
    for y, power in ((96, .45), (44, 1)):
        chevron = f"M26 {y + 62} L96 {y} L166 {y + 62}"
        sheet.line(chevron, shade(CORAL, .6), 44, power)
        sheet.line(chevron, "#FFFFFF", 34, power)
        sheet.line(chevron, sheet.fade([(0, light(CORAL, .35)), (1, CORAL)]), 22, power)
    return sheet


def hold_tick():
    sheet = Sheet(128, 64)
    gem = "M10 32 L44 10 L84 10 L118 32 L84 54 L44 54 Z"
    sheet.line(gem, shade(GOLD, .7), 10)
    sheet.fill(gem, sheet.fade([(0, "#FFF6C8"), (1, GOLD)]))
    sheet.line(gem, "#FFFFFF", 4)
    return sheet


def joining_line():
    """Joins notes that are hit together."""
    sheet = Sheet(256, 32)
    sheet.add(f'<rect width="256" height="32" fill="{sheet.fade([(0, CYAN, 0), (.5, CYAN, .6), (1, CYAN, 0)])}"/>')
    sheet.add('<rect y="12" width="256" height="8" rx="4" fill="#FFFFFF"/>')
    return sheet


def target(lit):
    """Where notes are hit, dark at rest and lit under a finger."""
    sheet = Sheet(256, 112)
    if lit:
        sheet.add(f'<rect width="256" height="112" rx="52" '
                  f'fill="{sheet.glow([(0, CYAN, .9), (.7, CYAN, .4), (1, CYAN, .1)])}"/>')
    sheet.add(f'<rect x="12" y="16" width="232" height="80" rx="40" fill="{NIGHT}" opacity="{.25 if lit else .55}"/>')
    sheet.add(f'<rect x="12" y="16" width="232" height="80" rx="40" fill="none" stroke="{CYAN}" stroke-width="14" '
              f'opacity=".4"/>')
    sheet.add('<rect x="12" y="16" width="232" height="80" rx="40" fill="none" stroke="#FFFFFF" stroke-width="5"/>')
    sheet.fill(twinkle(128, 56, 22), "#FFFFFF", 1 if lit else .6)
    return sheet


def lane():
    """The floor of one lane, near end at the bottom."""
    sheet = Sheet(256, 512)
    sheet.add(f'<rect width="256" height="512" '
              f'fill="{sheet.fade([(0, "#0B0A2A", .1), (.4, "#1A1850", .62), (1, "#0E0D30", .9)])}"/>')
    for x in (0, 252):
        sheet.add(f'<rect x="{x}" width="4" height="512" '
                  f'fill="{sheet.fade([(0, CYAN, 0), (.5, "#8AA0FF", .6), (1, "#FFFFFF", .95)])}"/>')
    return sheet


def lane_light():
    """Shines up a lane while it is touched; white, to be tinted."""
    sheet = Sheet(256, 512)
    sheet.add(f'<rect width="256" height="512" '
              f'fill="{sheet.fade([(0, "#FFFFFF", 0), (.6, "#FFFFFF", .2), (1, "#FFFFFF", .8)])}"/>')
    return sheet


# Effects: white on nothing ---------------------------------------------------------------------------

def glow():
    sheet = Sheet(256, 256)
    sheet.fill(oval(128, 128, 128), sheet.glow(SOFT, (128, 128, 128)))
    return sheet


def halo():
    sheet = Sheet(256, 256)
    sheet.fill(oval(128, 128, 126), sheet.glow([(0, "#FFFFFF", 0), (.62, "#FFFFFF", 0), (.78, "#FFFFFF", .35),
                                                (.86, "#FFFFFF", 1), (.91, "#FFFFFF", .3), (1, "#FFFFFF", 0)], (128, 128, 126)))
    return sheet


def ring_line():
    sheet = Sheet(256, 256)
    sheet.line(oval(128, 128, 118), "#FFFFFF", 9)
    return sheet


def spark():
    sheet = Sheet(256, 256)
    sheet.fill(oval(128, 128, 90), sheet.glow([(k, c, round(o * .7, 3)) for k, c, o in SOFT], (128, 128, 90)))
    sheet.fill(twinkle(128, 128, 124), "#FFFFFF")
    sheet.fill(twinkle(128, 128, 52), "#FFFFFF", 1, 'transform="rotate(45 128 128)"')
    return sheet


def shape(path):
    sheet = Sheet(128, 128)
    sheet.fill(path, "#FFFFFF")
    return sheet


def burst():
    """Rays of a good hit."""
    sheet, dice = Sheet(512, 512), random.Random(5)
    for i in range(28):
        reach, thick, start = dice.uniform(150, 252), dice.uniform(3, 8), dice.uniform(60, 96)
        sheet.fill(f"M0 {-start} L{thick} {-start - 26} L0 {-reach} L{-thick} {-start - 26} Z",
                   "#FFFFFF", dice.uniform(.6, 1), f'transform="translate(256 256) rotate({i * 360 / 28 + dice.uniform(-4, 4)})"')
    return sheet


def beam():
    """A lamp's light from above: bright at the top's middle, gone at the bottom and the sides."""
    sheet = Sheet(256, 512)
    for k in range(16, 0, -1):
        wide = 126 * k / 16
        sheet.fill(f"M{128 - 14 * k / 16} 0 L{128 + 14 * k / 16} 0 L{128 + wide} 512 L{128 - wide} 512 Z",
                   sheet.fade([(0, "#FFFFFF", .17), (.35, "#FFFFFF", .08), (1, "#FFFFFF", 0)]))
    return sheet


def streak():
    sheet = Sheet(256, 64)
    sheet.fill("M0 32 C80 22 180 12 236 26 C250 30 250 34 236 38 C180 52 80 42 0 32 Z",
               sheet.fade([(0, "#FFFFFF", 0), (.8, "#FFFFFF", .9), (1, "#FFFFFF", 1)], (0, 0, 1, 0)))
    return sheet


def pool():
    """A spot of light on the floor."""
    sheet = Sheet(512, 192)
    sheet.add(f'<ellipse cx="256" cy="96" rx="254" ry="94" '
              f'fill="{sheet.glow([(0, "#FFFFFF", .7), (.6, "#FFFFFF", .45), (.85, "#FFFFFF", .2), (1, "#FFFFFF", 0)])}"/>')
    return sheet


def ranks():
    """The four ranks of a card in a line; the game shows as many as it has."""
    sheet = Sheet(256, 64)
    for i in range(4):
        sheet.inked(star(32 + i * 64, 34, 27, 13), sheet.fade([(0, "#FFF6C8"), (.5, "#FFD24D"), (1, "#FF9A1F")]), "#4A2600", 3)
    return sheet


NOTE_SIGN = ("M46 96 L46 26 L104 14 L104 82 C104 102 70 108 66 90 C64 74 80 68 92 72 L92 40 L58 48 L58 104 C58 124 "
             "24 130 20 112 C18 96 34 90 46 96 Z")
SPRITES = {
    "play/note_tap": lambda: head(CYAN), "play/note_flick": lambda: head(CORAL), "play/note_hold": lambda: head(GOLD),
    "play/note_white": lambda: head("#B9B6D6"), "play/flick_arrow": arrow, "play/hold_tick": hold_tick,
    "play/joining_line": joining_line, "play/target": lambda: target(False), "play/target_lit": lambda: target(True),
    "play/lane": lane, "play/lane_light": lane_light,
    "fx/glow": glow, "fx/halo": halo, "fx/ring": ring_line, "fx/spark": spark, "fx/burst": burst, "fx/beam": beam, "fx/streak": streak,
    "fx/pool": pool, "fx/star": lambda: shape(star(64, 67, 60, 29)), "fx/heart": lambda: shape(heart(64, 66, 56)),
    "fx/ranks": ranks, "fx/note": lambda: shape(NOTE_SIGN), "fx/dot": lambda: shape(oval(64, 64, 60)),
    "fx/confetti": lambda: shape("M30 14 L104 30 L98 114 L24 98 "
                                 "Z"), "fx/petal": lambda: shape("M64 122 C16 92 22 30 56 6 L64 18 L72 6 C106 30 "
                                                                 "112 92 64 122 Z"),
}
