"""Pictures in the places: signs, posters, screens. All names are of this game's world."""
from functools import lru_cache

import numpy as np
from PIL import Image, ImageDraw, ImageFilter, ImageFont

from cast.artists import UNITS
from ground.colours import hexcode, paler, rgb, toned
from ground.vectors import mix

STEEL, DARK, WOOD, PALE = '#9aa2b4', '#34344a', '#a8714a', '#f2ead8'


# ---- Drawing


def ink(w, h, paint, back=(0, 0, 0, 0), soft=0):
    """What paint(draw, w, h) leaves on an empty picture; light adds up in linear colour."""
    picture = Image.new('RGBA', (w, h), back)
    paint(ImageDraw.Draw(picture), w, h)
    if soft:
        picture = picture.filter(ImageFilter.GaussianBlur(soft))
    pixels = np.array(picture, float) / 255
    return np.dstack([pixels[..., :3] ** 2.0, pixels[..., 3]])


def font(size, weight='Bold'):
    return ImageFont.truetype(f'/usr/share/fonts/opentype/mplus/Mplus1-{weight}.otf', size)


def write(draw, box, text, colour, weight='Black'):
    """As large as the box allows; a line each."""
    left, top, right, bottom = box
    lines = text.split('\n')
    size = int((bottom - top) / len(lines) / 1.08)
    widths = [max(font(size, weight).getlength(line), 1) for line in lines]
    size = max(6, min(size, *(int(size * (right - left) / width) for width in widths)))
    for i, line in enumerate(lines):
        y = (top + bottom) / 2 + (i - (len(lines) - 1) / 2) * size * 1.08
        draw.text(((left + right) / 2, y), line, colour, font(size, weight), 'mm')


def discs(draw, w, h, y, rows):
    """One on the other, in the middle: y and radius are shares of the picture's height."""
    for r, colour in rows:
        draw.ellipse((w / 2 - r * h, h * (y - r), w / 2 + r * h, h * (y + r)), fill=colour)


def sunburst(draw, x, y, n, colours, turn=0.0, r=900):
    """n rays from there, in these colours by turns; None leaves a gap."""
    edges = np.arange(n + 1) * 2 * np.pi / n + turn
    ends = np.stack([x + r * np.cos(edges), y + r * np.sin(edges)], 1)
    for i in range(n):
        if colours[i % len(colours)]:
            draw.polygon([(x, y), *map(tuple, ends[i : i + 2])], fill=colours[i % len(colours)])


# ---- Signs


@lru_cache(None)
def board(text, colour='#ffffff', back='#2a4a8a', w=256, h=96, edge=None):
    def paint(draw, w, h):
        if edge:
            draw.rectangle((4, 4, w - 5, h - 5), outline=edge, width=4)
        write(draw, (w * 0.07, h * 0.08, w * 0.93, h * 0.92), text, colour)

    return ink(w, h, paint, back)


@lru_cache(None)
def score(seed, ink_colour='#3a2a30', paper='#f8f2e2'):
    """A page of sheet music: three staves, and notes in pairs."""
    chance = np.random.default_rng(seed)

    def paint(draw, w, h):
        gap = h * 0.036
        for top in h * np.array([0.14, 0.44, 0.74]):
            for y in top + gap * np.arange(5):
                draw.line((w * 0.07, y, w * 0.93, y), ink_colour, 2)
            for x in w * np.array([0.14, 0.36, 0.58, 0.80]):
                heads = [(x + w * 0.10 * i, top + gap * chance.integers(3, 9) / 2) for i in range(2)]
                beam = min(y for _, y in heads) - gap * 2.6
                for x, y in heads:
                    draw.ellipse((x - gap * 0.75, y - gap * 0.55, x + gap * 0.75, y + gap * 0.55), ink_colour)
                    draw.line((x + gap * 0.6, y, x + gap * 0.6, beam), ink_colour, 3)
                draw.line((heads[0][0] + gap * 0.6, beam, heads[1][0] + gap * 0.6, beam), ink_colour, 7)

    return ink(256, 256, paint, paper)


@lru_cache(None)
def neon(text, colour, w=512, h=160, ring=False):
    """Glowing tubes: pale inside, coloured outside."""

    def paint(draw, w, h):
        if ring:
            draw.rounded_rectangle((8, 8, w - 9, h - 9), h // 5, outline=colour, width=9)
            draw.rounded_rectangle((11, 11, w - 12, h - 12), h // 5, outline=paler(colour, 0.6), width=3)
        box = w * 0.08, h * 0.14, w * 0.92, h * 0.86
        write(draw, box, text, colour)
        write(draw, box, text, paler(colour, 0.45), 'Medium')

    return ink(w, h, paint)


@lru_cache(None)
def timetable(mended=False):
    """A bus each half hour. mended: the one at 7:42 goes at 7:44 now."""

    def paint(draw, w, h):
        draw.rectangle((0, 0, w, 84), fill='#3a6a9a')
        write(draw, (20, 8, w - 20, 78), 'BUS 7', '#ffffff')
        for i, hour in enumerate(range(6, 14)):
            y = 104 + 94 * i
            draw.rectangle((0, y - 8, 120, y + 82), fill='#dfe8f0')
            draw.text((88, y + 34), str(hour), '#3a6a9a', font(64), 'rm')
            for x, minute in ((230, 12), (420, 42)):
                draw.text((x, y + 34), str(minute), '#4a5064', font(64), 'mm')
        if mended:
            draw.line((378, 236, 462, 226), '#e2412e', 9)
            draw.text((522, 226), '44', '#e2412e', font(76), 'mm')

    return ink(576, 864, paint, '#f8f4ea')


# ---- Posters


def sunrise(draw, w, h, accent, pale):
    sunburst(draw, w * 0.5, h * 0.42, 24, (accent, None), r=500)
    draw.ellipse((w * 0.22, h * 0.22, w * 0.78, h * 0.62), fill=pale)


def loudness(draw, w, h, accent, pale):
    """Bars as on a mixing desk."""
    for i in range(9):
        right, loud = i * 0.095, 0.28 * abs(np.sin(i * 1.7 + 1))
        bar = w * (0.08 + right), h * (0.45 - loud), w * (0.14 + right), h * 0.66
        draw.rectangle(bar, fill=(accent, pale)[i % 2])


def moonrise(draw, w, h, accent, pale):
    """A large moon behind mountains."""
    draw.ellipse((w * 0.3, h * 0.1, w * 1.05, h * 0.6), fill=pale)
    ridge = (0, 0.7), (0.35, 0.3), (0.6, 0.55), (0.75, 0.42), (1, 0.7)
    draw.polygon([(w * x, h * y) for x, y in ridge], fill=accent)


def poster(title, unit, kind=0):
    """Bold shapes in a unit's colours, a title, small print."""
    colour, accent, pale = UNITS[unit]

    def paint(draw, w, h):
        (sunrise, loudness, moonrise)[kind % 3](draw, w, h, accent, pale)
        write(draw, (w * 0.06, h * 0.68, w * 0.94, h * 0.90), title, '#ffffff')
        for i in range(2):
            y = h * (0.93 + i * 0.03)
            draw.line((w * 0.2, y, w * (0.8 - i * 0.1), y), fill=pale, width=2)

    return ink(180, 256, paint, colour)


# ---- Screens


@lru_cache(None)
def screen(kind, colour='#27C4F4', other='#9B6BFF'):
    """What a musician sees at work: tracks or waves."""
    paint = dict(tracks=tracks, waves=waves)[kind]
    return ink(384, 224, lambda draw, w, h: paint(draw, w, h, colour, other), '#101638')


def tracks(draw, w, h, colour, other):
    """Eight rows of clips with the sound in them, and the line that runs over them."""
    chance = np.random.default_rng(9)
    for i in range(8):
        x, y = 30, 26 + i * 24
        while x < w - 20:
            long = int(chance.integers(30, 120))
            right = min(x + long, w - 8)
            draw.rounded_rectangle((x, y, right, y + 20), 4, fill=(colour, other, '#FF7AD9', '#7CE8E0')[i % 4])
            for at in range(x + 4, right - 3, 4):
                loud = 8 * chance.random()
                draw.line((at, y + 10 - loud, at, y + 10 + loud), fill='#101A3C', width=2)
            x += long + int(chance.integers(4, 60))
    draw.line((w * 0.6, 14, w * 0.6, h), fill='#ffffff', width=3)


def waves(draw, w, h, colour, other):
    for x in range(2, w - 2, 9):
        loud = h * 0.42 * abs(np.sin(x * 0.021) * np.sin(x * 0.3 + 1)) + 4
        draw.rectangle((x, h / 2 - loud, x + 5, h / 2 + loud), fill=hexcode(mix(rgb(colour), rgb(other), x / w)))


# ---- Shops

GOODS = ('#e8605a', '#FFC43D', '#4aa0b8', '#f4ead8', '#8a5aa8')


@lru_cache(None)
def shopfront(seed, light='#ffd08a', dark='#6a3a3a'):
    """What one sees through a lit window: lamps, shelves, goods, somebody."""
    chance = np.random.default_rng(seed)

    def paint(draw, w, h):
        for y in range(h):
            draw.line((0, y, w, y), fill=hexcode(mix(rgb(light), rgb(dark), 0.15 + 0.55 * (y / h) ** 1.5)))
        for y in (h * 0.38, h * 0.62):
            draw.rectangle((0, y, w, y + 5), fill=toned(dark, 0.8))
            goods(draw, chance, w, y, h * 0.17, dark)
        for x in chance.uniform(0.1, 0.9, 3) * w:
            draw.line((x, 0, x, h * 0.13), fill=toned(dark, 0.5), width=2)
            draw.ellipse((x - 13, h * 0.11, x + 13, h * 0.11 + 22), fill='#fffbe8')
        x, shadow = w * chance.uniform(0.2, 0.8), toned(dark, 0.42)  # somebody
        draw.ellipse((x - 17, h * 0.44, x + 17, h * 0.44 + 36), fill=shadow)
        draw.rounded_rectangle((x - 34, h * 0.58, x + 34, h * 1.2), 24, fill=shadow)
        draw.rectangle((0, h * 0.86, w, h), fill=toned(dark, 0.6))

    return ink(400, 256, paint, soft=1)


def goods(draw, chance, w, y, highest, dark):
    """On a shelf."""
    x = 6
    while x < w - 10:
        wide, high = int(chance.integers(8, 24)), int(chance.integers(14, highest))
        colour = mix(rgb(dark), rgb(GOODS[chance.integers(len(GOODS))]), 0.65)
        draw.rounded_rectangle((x, y - high, x + wide, y), 4, fill=hexcode(colour))
        x += wide + int(chance.integers(2, 16))
