"""Pictures in the places: signs, posters, screens. All names are of this game's world."""
from functools import lru_cache

import numpy as np
from PIL import Image, ImageDraw, ImageFilter, ImageFont

from ground.colours import hexcode, rgb
from ground.vectors import mix

STEEL, DARK, WOOD, PALE = '#9aa2b4', '#34344a', '#a8714a', '#f2ead8'
rng = np.random.default_rng(5)


def ink(w, h, draw, back=(0, 0, 0, 0), soft=0):
    im = Image.new('RGBA', (w, h), back)
    draw(ImageDraw.Draw(im), w, h)
    im = im.filter(ImageFilter.GaussianBlur(soft)) if soft else im
    a = np.array(im, float) / 255
    return np.dstack([a[..., :3] ** 2.0, a[..., 3]])


def font(size, weight='Bold'):
    return ImageFont.truetype(f'/usr/share/fonts/opentype/mplus/Mplus1-{weight}.otf', size)


def write(d, box, text, colour, weight='Black'):
    """As large as the box allows; a line each."""
    x0, y0, x1, y1 = box
    rows = text.split('\n')
    f = lambda s: font(s, weight)
    s = int((y1 - y0) / len(rows) / 1.08)
    s = max(6, min([s] + [int(s * (x1 - x0) / max(f(s).getlength(r), 1)) for r in rows]))
    for i, r in enumerate(rows):
        d.text(((x0 + x1) / 2, (y0 + y1) / 2 + (i - (len(rows) - 1) / 2) * s * 1.08), r, colour, f(s), 'mm')


@lru_cache(None)
def board(text, colour='#ffffff', back='#2a4a8a', w=256, h=96, edge=None):
    def draw(d, w, h):
        if edge:
            d.rectangle((4, 4, w - 5, h - 5), outline=edge, width=4)
        write(d, (w * 0.07, h * 0.08, w * 0.93, h * 0.92), text, colour)

    return ink(w, h, draw, back)


@lru_cache(None)
def timetable(mended=False):
    """A bus each half hour. mended: the one at 7:42 goes at 7:44 now."""

    def rows(d, w, h):
        d.rectangle((0, 0, w, 84), fill='#3a6a9a')
        write(d, (20, 8, w - 20, 78), 'BUS 7', '#ffffff')
        for i, hour in enumerate(range(6, 14)):
            y = 104 + 94 * i
            d.rectangle((0, y - 8, 120, y + 82), fill='#dfe8f0')
            d.text((88, y + 34), str(hour), '#3a6a9a', font(64), 'rm')
            for x, minute in ((230, 12), (420, 42)):
                d.text((x, y + 34), str(minute), '#4a5064', font(64), 'mm')
        if mended:
            d.line((378, 236, 462, 226), '#e2412e', 9)
            d.text((522, 226), '44', '#e2412e', font(76), 'mm')

    return ink(576, 864, rows, '#f8f4ea')


def poster(title, a, b, c, kind=0):
    """Bold shapes in a unit's colours, a title, small print."""

    def draw(d, w, h):
        o = (w * 0.5, h * 0.42)
        if kind % 3 == 0:
            for i in range(0, 24, 2):
                q = [i * np.pi / 12, (i + 1) * np.pi / 12]
                d.polygon([o] + [(o[0] + 500 * np.cos(v), o[1] + 500 * np.sin(v)) for v in q], fill=b)
            d.ellipse((w * 0.22, h * 0.22, w * 0.78, h * 0.62), fill=c)
        elif kind % 3 == 1:
            for i in range(9):
                d.rectangle(
                    (
                        w * (0.08 + i * 0.095),
                        h * (0.45 - 0.28 * abs(np.sin(i * 1.7 + 1))),
                        w * (0.14 + i * 0.095),
                        h * 0.66,
                    ),
                    fill=(b, c)[i % 2],
                )
        else:
            d.ellipse((w * 0.3, h * 0.1, w * 1.05, h * 0.6), fill=c)
            d.polygon(
                [(0, h * 0.7), (w * 0.35, h * 0.3), (w * 0.6, h * 0.55), (w * 0.75, h * 0.42), (w, h * 0.7)], fill=b
            )
        write(d, (w * 0.06, h * 0.68, w * 0.94, h * 0.90), title, '#ffffff')
        for i in range(2):
            d.line((w * 0.2, h * (0.93 + i * 0.03), w * (0.8 - i * 0.1), h * (0.93 + i * 0.03)), fill=c, width=2)

    return ink(180, 256, draw, a)


@lru_cache(None)
def neon(text, colour, w=512, h=160, ring=False):
    """Glowing tubes: pale inside, coloured outside."""

    def draw(d, w, h):
        if ring:
            d.rounded_rectangle((8, 8, w - 9, h - 9), h // 5, outline=colour, width=9)
            d.rounded_rectangle(
                (11, 11, w - 12, h - 12), h // 5, outline=hexcode(mix(rgb(colour), np.array([1, 1, 1]), 0.6)), width=3
            )
        write(d, (w * 0.08, h * 0.14, w * 0.92, h * 0.86), text, colour)
        write(
            d,
            (w * 0.08, h * 0.14, w * 0.92, h * 0.86),
            text,
            hexcode(mix(rgb(colour), np.array([1, 1, 1]), 0.45)),
            'Medium',
        )

    return ink(w, h, draw)


@lru_cache(None)
def screen(kind, a='#27C4F4', b='#9B6BFF'):
    """What a musician sees at work: tracks, waves, a spectrum."""
    r = np.random.default_rng(len(kind) + 3)

    def draw(d, w, h):
        if kind == 'tracks':
            for i in range(8):
                x, c = 30, (a, b, '#FF7AD9', '#7CE8E0')[i % 4]
                while x < w - 20:
                    n = int(r.integers(30, 120))
                    d.rounded_rectangle((x, 26 + i * 24, min(x + n, w - 8), 46 + i * 24), 4, fill=c)
                    for j in range(x + 4, min(x + n, w - 8) - 3, 4):
                        q = 8 * r.random()
                        d.line((j, 36 + i * 24 - q, j, 36 + i * 24 + q), fill='#101A3C', width=2)
                    x += n + int(r.integers(4, 60))
            d.line((w * 0.6, 14, w * 0.6, h), fill='#ffffff', width=3)
        else:
            for i in range(2, w - 2, 9):
                q = h * 0.42 * abs(np.sin(i * 0.021) * np.sin(i * 0.3 + 1)) + 4
                d.rectangle((i, h / 2 - q, i + 5, h / 2 + q), fill=hexcode(mix(rgb(a), rgb(b), i / w)))

    return ink(384, 224, draw, '#101638')


@lru_cache(None)
def shopfront(seed, light='#ffd08a', dark='#6a3a3a'):
    """What one sees through a lit window: lamps, shelves, goods, somebody."""
    r = np.random.default_rng(seed)

    def draw(d, w, h):
        for y in range(h):
            d.line((0, y, w, y), fill=hexcode(mix(rgb(light), rgb(dark), 0.15 + 0.55 * (y / h) ** 1.5)))
        c = rgb(dark)
        for y in (h * 0.38, h * 0.62):
            d.rectangle((0, y, w, y + 5), fill=hexcode(c * 0.8))
            x = 6
            while x < w - 10:
                b, t = int(r.integers(8, 24)), int(r.integers(14, h * 0.17))
                d.rounded_rectangle(
                    (x, y - t, x + b, y),
                    4,
                    fill=hexcode(
                        mix(c, rgb(('#e8605a', '#FFC43D', '#4aa0b8', '#f4ead8', '#8a5aa8')[r.integers(5)]), 0.65)
                    ),
                )
                x += b + int(r.integers(2, 16))
        for x in r.uniform(0.1, 0.9, 3) * w:
            d.line((x, 0, x, h * 0.13), fill=hexcode(c * 0.5), width=2)
            d.ellipse((x - 13, h * 0.11, x + 13, h * 0.11 + 22), fill='#fffbe8')
        x = w * r.uniform(0.2, 0.8)  # somebody
        d.ellipse((x - 17, h * 0.44, x + 17, h * 0.44 + 36), fill=hexcode(c * 0.42))
        d.rounded_rectangle((x - 34, h * 0.58, x + 34, h * 1.2), 24, fill=hexcode(c * 0.42))
        d.rectangle((0, h * 0.86, w, h), fill=hexcode(c * 0.6))

    return ink(400, 256, draw, soft=1)
