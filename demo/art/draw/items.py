"""What players own and win, each on a clear 256 x 256."""
from .marks import CORAL, CYAN, GOLD, NIGHT, VIOLET, lettering
from .photos import lay
from .svg import Sheet, light, oval, ribbon, shade, shift, star, twinkle

NOTE = ("M-14 34 L-14 -38 L34 -50 L34 20 C34 38 8 44 4 28 C2 14 16 8 24 12 L24 -24 L-4 -17 L-4 44 C-4 62 -30 68 -34 "
        "52 C-36 38 -22 32 -14 34 Z")


def canvas():
    sheet = Sheet(256, 256)
    sheet.add(f'<ellipse cx="128" cy="228" rx="84" ry="14" fill="{sheet.glow([(0, NIGHT, .38), (1, NIGHT, 0)])}"/>')
    return sheet


def solid(sheet, path, colour, ink=None, width=4, line=(0, 0, .6, 1)):
    sheet.inked(path, sheet.fade([(0, light(colour, .42)), (.5, colour), (1, shade(colour, .26))], line),
                ink or shade(colour, .78), width)


def gleam(sheet, *spots):
    for x, y, r in spots:
        sheet.fill(twinkle(x, y, r), "#FFFFFF")


def coin(sheet, x, y, r, sign=True):
    solid(sheet, oval(x, y + r * .14, r), "#D98A1E", "#6A3A10")
    solid(sheet, oval(x, y, r), GOLD, "#6A3A10")
    sheet.line(oval(x, y, r * .78), "#FFF3B8", r * .07)
    if sign:
        sheet.fill(shift(NOTE, x - r * .02, y - r * .04, r / 86), "#B8661A")
        sheet.fill(shift(NOTE, x - r * .05, y - r * .08, r / 86), "#FFF6CF")


def gold():
    sheet = canvas()
    coin(sheet, 80, 178, 46, False)
    coin(sheet, 182, 184, 42, False)
    coin(sheet, 130, 116, 78)
    gleam(sheet, (72, 62, 24), (206, 116, 16))
    return sheet


def orb(colour, band):
    """A glass ball with a sound wave in it; the band tells free and paid ones apart."""
    sheet = canvas()
    sheet.fill(oval(128, 124, 118), sheet.glow([(.6, colour, .5), (1, colour, 0)]))
    sheet.inked(oval(128, 124, 88), sheet.glow([(0, light(colour, .75)), (.55, colour), (1, shade(colour, .42))],
                                               (104, 92, 130)), shade(colour, .75), 4)
    sheet.inside(oval(128, 124, 86))
    for i, h in enumerate((16, 34, 60, 88, 60, 34, 16)):
        sheet.add(f'<rect x="{62 + i * 20}" y="{132 - h / 2}" width="11" height="{h}" rx="5.5" '
                  f'fill="#FFFFFF" opacity=".9"/>')
    sheet.fill("M52 172 C90 214 168 214 204 168 C190 226 70 228 52 172 Z", light(colour, .8), .5)
    sheet.close()
    sheet.fill("M62 88 C76 54 116 40 146 50 C112 54 86 70 74 98 C70 104 58 98 62 88 Z", "#FFFFFF", .92)
    if band:
        sheet.line("M36 146 C60 222 196 222 220 146", shade(band, .7), 22)
        sheet.line("M36 146 C60 222 196 222 220 146", band, 14)
        solid(sheet, star(128, 204, 27, 13), light(band, .3), shade(band, .8), 3)
    gleam(sheet, (206, 52, 24), (44, 58, 14))
    return sheet


def ticket(colour, sign, tilt=-14):
    sheet = canvas()
    for turn, tone in ((tilt + 16, shade(colour, .2)), (tilt, colour)):
        sheet.open(f'transform="rotate({turn} 128 128)"')
        solid(sheet, "M24 78 L232 78 L232 108 C214 110 214 146 232 148 L232 178 L24 178 L24 148 C42 146 42 110 24 "
              "108 Z", tone, None, 4, (0, 0, 1, 1))
        sheet.close()
    sheet.open(f'transform="rotate({tilt} 128 128)"')
    sheet.line("M182 88 L182 168", "#FFFFFF", 4, .9, 'stroke-dasharray="1 11"')
    sheet.line("M50 88 L170 88 M50 168 L170 168", "#FFFFFF", 3, .7)
    sheet.fill(sign, "#FFFFFF")
    sheet.fill(star(206, 128, 15, 7), "#FFF3A8")
    sheet.close()
    gleam(sheet, (52, 56, 18), (214, 206, 14))
    return sheet


def ribbon_rosette():
    sheet = canvas()
    for side in (-1, 1):
        solid(sheet, shift("M6 26 L54 104 L30 98 L16 118 L-18 34 Z", 128, 108, side, 1), CORAL)
    solid(sheet, star(128, 98, 84, 70, 16), GOLD, "#6A3A10")
    solid(sheet, oval(128, 98, 56), CORAL)
    sheet.line(oval(128, 98, 46), "#FFFFFF", 4, .8)
    sheet.fill(shift(NOTE, 126, 92, .74), "#FFFFFF")
    gleam(sheet, (58, 40, 18))
    return sheet


def notes_sheet():
    """Practice notes: a page of music."""
    sheet = canvas()
    sheet.open('transform="rotate(-8 128 128)"')
    solid(sheet, "M62 40 L170 40 L202 72 L202 214 L62 214 Z", "#E6F3FF", "#2A4A8A")
    solid(sheet, "M170 40 L170 72 L202 72 Z", "#A8CBF0", "#2A4A8A", 3)
    for y in (98, 142, 186):
        for k in range(4):
            sheet.line(f"M78 {y + k * 7} L186 {y + k * 7}", "#6A8AC8", 2)
    for x, y in ((96, 112), (122, 104), (150, 116), (100, 156), (134, 148), (164, 158), (110, 202), (146, 194)):
        sheet.fill(oval(x, y, 7.5, 5.5), "#2A4AB8")
        sheet.line(f"M{x + 6} {y} L{x + 6} {y - 24}", "#2A4AB8", 3)
    sheet.close()
    gleam(sheet, (206, 62, 16))
    return sheet


def cassette():
    sheet = canvas()
    sheet.open('transform="rotate(-9 128 128)"')
    solid(sheet, "M42 60 C34 60 28 66 28 74 L28 184 C28 192 34 198 42 198 L214 198 C222 198 228 192 228 184 L228 74 "
          "C228 66 222 60 214 60 Z", VIOLET)
    solid(sheet, "M46 78 L210 78 L210 158 L46 158 Z", "#FFF3DC", "#3A1F6A", 3)
    for k, colour in enumerate((CORAL, GOLD, CYAN)):
        sheet.add(f'<rect x="46" y="{138 + k * 7}" width="164" height="7" fill="{colour}"/>')
    solid(sheet, "M84 98 L172 98 C186 98 186 132 172 132 L84 132 C70 132 70 98 84 98 Z", "#3A2A5A", "#1F1038", 3)
    for x in (92, 164):
        sheet.fill(oval(x, 115, 13), "#FFFFFF")
        sheet.line(star(x, 115, 8, 4, 6), "#3A2A5A", 3)
    solid(sheet, "M74 198 L84 168 L172 168 L182 198 Z", "#A07AF0", "#3A1F6A", 3)
    sheet.close()
    gleam(sheet, (216, 52, 20))
    return sheet


def record():
    sheet = canvas()
    solid(sheet, oval(128, 124, 98), "#3A2A4E", "#140C20")
    for r in (88, 76, 64, 52):
        sheet.line(oval(128, 124, r), "#7A6A96", 2, .7)
    for turn in (0, 180):
        sheet.fill("M128 124 L64 44 L96 28 Z", "#FFFFFF", .28, f'transform="rotate({turn} 128 124)"')
    solid(sheet, oval(128, 124, 40), GOLD, "#6A3A10")
    sheet.fill(star(128, 124, 27, 12), "#FFF9DC")
    sheet.fill(oval(128, 124, 5), "#3A2A4E")
    gleam(sheet, (200, 50, 26), (52, 178, 14))
    return sheet


def fork():
    """A tuning fork, still ringing."""
    sheet = canvas()
    sheet.open('transform="rotate(24 128 128)"')
    solid(sheet, "M92 26 L108 26 L108 110 C108 132 148 132 148 110 L148 26 L164 26 L164 114 C164 140 146 150 137 "
          "152 L137 206 C137 224 119 224 119 206 L119 152 C110 150 92 140 92 114 Z", "#B8C6DE", "#2A3A5E")
    sheet.line("M98 34 L98 112", "#FFFFFF", 4, .9)
    sheet.close()
    for k in range(2):
        sheet.line(f"M{196 + k * 15} {34 + k * 2} Q{210 + k * 17} {62 + k * 6} {196 + k * 15} {92 + k * 10}", CYAN,
                   7, .9 - k * .3)
        sheet.line(f"M{92 - k * 17} {20 + k * 2} Q{74 - k * 18} {42 + k * 6} {80 - k * 17} {70 + k * 10}", CYAN, 7,
                   .9 - k * .3)
    return sheet


def metronome():
    sheet = canvas()
    solid(sheet, "M102 28 L154 28 L198 212 L58 212 Z", "#AEB9D2", "#2A3452")
    solid(sheet, "M110 46 L146 46 L168 160 L88 160 Z", "#F6F8FF", "#2A3452", 3)
    for k in range(6):
        sheet.line(f"M{118 - k * 3} {62 + k * 16} L{138 + k * 3} {62 + k * 16}", "#8A96B8", 3)
    sheet.line("M128 176 L176 42", "#2A3452", 11)
    sheet.line("M128 176 L176 42", "#E6ECFA", 5)
    solid(sheet, "M142 84 L172 94 L164 118 L134 108 Z", CORAL, None, 3)
    solid(sheet, "M70 168 L186 168 L194 206 L62 206 Z", "#8A97B8", "#2A3452", 3)
    sheet.fill(oval(128, 187, 9), GOLD)
    gleam(sheet, (206, 62, 18))
    return sheet


def baton():
    sheet = canvas()
    for k in range(3):
        sheet.line(f"M{60 + k * 8} {70 + k * 18} C{100 + k * 8} {20 + k * 18} {140 + k * 6} {110 + k * 10} "
                   f"{196 - k * 6} {56 + k * 20}", (GOLD, light(GOLD, .5), CORAL)[k], 6 - k, .8)
    solid(sheet, ribbon([(214, 30, 2.6), (120, 136, 4), (88, 172, 5)]), "#FFF6DC", "#6A3A10", 3.4)
    solid(sheet, ribbon([(94, 164, 8), (72, 190, 15), (52, 212, 9)]), GOLD, "#6A3A10")
    gleam(sheet, (214, 34, 30), (128, 60, 14), (52, 112, 16))
    return sheet


PIECE = ("M58 62 L102 62 C92 34 132 20 140 44 C142 52 138 58 134 62 L182 62 L182 106 C210 96 224 136 200 144 C192 "
         "146 186 142 182 138 L182 190 L134 190 C144 164 104 152 98 176 C96 182 98 186 102 190 L58 190 L58 138 C84 148 96 108 72 102 C66 100 62 102 58 106 Z")


def piece(colour, letter):
    sheet = canvas()
    solid(sheet, PIECE, colour, None, 5, (0, 0, 1, 1))
    sheet.line("M70 74 L96 74 M148 74 L170 74 L170 92", "#FFFFFF", 5, .7)
    if letter:
        lettering(sheet, 122, 152, 62 if len(letter) == 1 else 52, letter, "#FFFFFF", shade(colour, .6), "middle",
                  900, 0)
    else:
        sheet.fill(star(122, 128, 34, 16), "#FFFFFF")
    gleam(sheet, (214, 56, 20))
    return sheet


def gift():
    sheet = canvas()
    solid(sheet, "M44 110 L212 110 L204 218 L52 218 Z", CORAL)
    solid(sheet, "M34 82 L222 82 L222 118 L34 118 Z", light(CORAL, .12))
    solid(sheet, "M108 82 L148 82 L146 218 L110 218 Z", GOLD, "#6A3A10", 3)
    for side in (-1, 1):
        solid(sheet, shift("M0 0 C14 -42 62 -58 74 -34 C82 -12 40 2 0 4 Z", 128, 80, side, 1), GOLD, "#6A3A10")
        sheet.fill(shift("M12 -8 C26 -30 50 -38 58 -28 C54 -14 34 -8 12 -8 Z", 128, 80, side, 1), "#A85A14", .55)
    solid(sheet, oval(128, 78, 15), "#FFE08A", "#6A3A10")
    gleam(sheet, (60, 150, 18), (208, 46, 22))
    return sheet


def crown():
    sheet = canvas()
    solid(sheet, "M44 196 L26 82 L84 128 L128 44 L172 128 L230 82 L212 196 C160 212 96 212 44 196 Z", GOLD,
          "#6A3A10", 5)
    sheet.line("M50 176 C100 190 156 190 206 176", "#FFF3B8", 7)
    for x, y, colour in ((26, 78, CYAN), (128, 38, CORAL), (230, 78, CYAN)):
        solid(sheet, oval(x, y, 14), colour, "#6A3A10")
    solid(sheet, "M128 118 L148 146 L128 174 L108 146 Z", CORAL, "#6A3A10", 3)
    gleam(sheet, (78, 70, 20), (196, 150, 14))
    return sheet


def medal(colour=GOLD):
    sheet = canvas()
    for side, tone in ((-1, CYAN), (1, shade(CYAN, .2))):
        solid(sheet, shift("M-8 92 L14 104 L70 14 L22 14 Z", 128, 8, side, 1), tone)
    solid(sheet, oval(128, 158, 66), colour)
    sheet.line(oval(128, 158, 51), light(colour, .7), 5)
    solid(sheet, star(128, 160, 40, 19), light(colour, .3), shade(colour, .6), 3)
    gleam(sheet, (84, 112, 18))
    return sheet


def medallion(colour, rays=0):
    """A badge to wear on the profile: a wreath and a disc for what it was won for."""
    sheet = canvas()
    if rays:
        solid(sheet, star(128, 122, 112, 84, rays), light(colour, .2), shade(colour, .7))
    for side in (-1, 1):
        for k in range(6):
            turn = side * (34 + k * 23)
            sheet.open(f'transform="rotate({turn} 128 122) translate(128 224)"')
            solid(sheet, "M0 -14 C20 -14 32 -2 36 12 C18 18 2 10 0 -14 Z" if side > 0 else "M0 -14 C-20 -14 -32 -2 "
                  "-36 12 C-18 18 -2 10 0 -14 Z", GOLD, "#6A3A10", 2.4)
            sheet.close()
    solid(sheet, oval(128, 122, 84), "#FFF3C8", "#6A3A10")
    solid(sheet, oval(128, 122, 70), colour, shade(colour, .6), 3)
    return sheet


def fan_badge(artist, unit):
    """The artist looks out of it."""
    sheet = medallion(unit["colour"])
    sheet.inside(oval(128, 122, 69))
    lay(sheet, f"character/{artist['id']}_icon", 53, 47, 150, 150)
    sheet.close()
    return sheet


def title(colour, sign, rays=0):
    sheet = medallion(colour, rays)
    sheet.line(sign, shade(colour, .55), 8)
    sheet.fill(sign, "#FFFFFF")
    gleam(sheet, (72, 62, 18), (196, 164, 12))
    return sheet


def artist_exp():
    """Fans' letters: what artists live on."""
    sheet = canvas()
    sheet.open('transform="rotate(-8 128 128)"')
    solid(sheet, "M30 70 L226 70 L226 198 L30 198 Z", "#FFF0F4", "#A02A55")
    sheet.inked("M30 72 L128 150 L226 72", "#FFDCE6", "#A02A55", 3)
    sheet.line("M30 196 L100 130 M226 196 L156 130", "#A02A55", 3, .6)
    sheet.fill("M128 178 C112 160 84 146 84 120 C84 100 112 96 128 116 C144 96 172 100 172 120 C172 146 144 160 128 "
               "178 Z", CORAL)
    sheet.fill(oval(106, 118, 9, 6), "#FFFFFF", .8)
    sheet.close()
    gleam(sheet, (214, 52, 22))
    return sheet


def voice():
    """A speech bubble with a sound in it."""
    sheet = canvas()
    solid(sheet, "M70 40 L186 40 C212 40 226 56 226 80 L226 142 C226 168 210 182 186 182 L120 182 L74 222 L82 182 L70 182 "
          "C46 182 30 168 30 142 L30 80 C30 56 46 40 70 40 Z", CORAL)
    for i, h in enumerate((26, 58, 92, 46, 74, 30)):
        sheet.add(f'<rect x="{70 + i * 20}" y="{111 - h / 2}" width="12" height="{h}" rx="6" fill="#FFFFFF"/>')
    gleam(sheet, (208, 44, 24))
    return sheet


def story():
    """An open book with a song in it."""
    sheet = canvas()
    solid(sheet, "M22 70 L128 88 L234 70 L234 206 L128 222 L22 206 Z", "#6A5AF0")
    for side in (-1, 1):
        x = [128 + side * d for d in (0, 30, 68, 94)]
        sheet.inked(f"M{x[0]} 76 C{x[1]} 50 {x[2]} 46 {x[3]} 56 L{x[3]} 188 C{x[2]} 178 {x[1]} 184 {x[0]} 206 Z", "#FFF6E4",
                    "#3A2A80", 4)
        for line in range(3):
            y = 96 + line * 28
            sheet.line(f"M{128 + side * 20} {y} L{128 + side * 76} {y - 10}", "#B9AEE8", 7)
    sheet.fill(shift(NOTE, 176, 124, .8), CORAL)
    gleam(sheet, (46, 46, 20), (214, 38, 26))
    return sheet


def missing():
    """Stands in for a picture that isn't there."""
    sheet = Sheet(256, 256)
    sheet.add(f'<rect x="8" y="8" width="240" height="240" rx="36" '
              f'fill="{sheet.fade([(0, "#E9E6F6"), (1, "#CFCBE6")])}"/>')
    sheet.fill(shift(NOTE, 128, 122, 1.5), "#FFFFFF")
    sheet.fill(twinkle(196, 66, 22), "#FFFFFF")
    return sheet


SPROUT = ("M122 166 L122 120 C96 122 82 106 82 84 C106 82 122 94 126 112 C130 88 148 74 176 76 C176 104 158 120 134 "
          "120 "
          "L134 166 Z")
GEM = "M98 82 L158 82 L178 108 L128 168 L78 108 Z"
BOLT = "M142 70 L90 132 L122 132 L112 174 L166 108 L134 108 Z"
TOWER = "M80 164 L80 126 L102 126 L102 104 L118 104 L118 78 L138 78 L138 114 L154 114 L154 136 L176 136 L176 164 Z"
TITLES = {
    "newcomer": lambda: title("#3DBB7E", SPROUT), "tireless": lambda: title("#2A9CF0", BOLT),
    "flawless": lambda: title(VIOLET, GEM), "headliner": lambda: title(CORAL, star(128, 124, 50, 23), 14),
    "festival": lambda: title("#F0842A", shift(NOTE, 126, 116, .9)), "highscore": lambda: title("#4A4FD9", TOWER, 14),
}
STUB = shift(NOTE, 112, 128, .7)
ITEMS = {
    "ITEM_GOLD": gold, "orb": lambda: orb("#5B6BFF", None), "freeOrb": lambda: orb(CYAN, None), "paidOrb": lambda: orb("#E0489A", GOLD),
    "ITEM_TICKET_LIVE": lambda: ticket(CORAL, STUB), "ITEM_DRAW_TICKET": lambda: ticket("#6A5AF0", star(112, 128, 40, 18)),
    "ITEM_CARD_EXP_1": notes_sheet, "ITEM_CARD_EXP_2": cassette, "ITEM_CARD_EXP_3": record,
    "ITEM_SKILL_EXP_1": fork, "ITEM_SKILL_EXP_2": metronome, "ITEM_SKILL_EXP_3": baton,
    "ITEM_PIECE_SR": lambda: piece("#E8A21E", "SR"), "ITEM_PIECE_R": lambda: piece("#4A8AE0", "R"), "ITEM_FESTIVAL": ribbon_rosette,
    "piece": lambda: piece("#8A5AF0", ""), "gift": gift, "crown": crown, "medal": medal, "medal_silver": lambda: medal("#B9C3D9"),
    "medal_bronze": lambda: medal("#D08A55"), "artist_exp": artist_exp, "voice": voice, "story": story,
}
