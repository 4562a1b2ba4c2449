"""Skies, painted on a dome: colours from above to the horizon, clouds of many puffs, sun, moon, stars."""
import numpy as np
from scipy.ndimage import gaussian_filter, map_coordinates, zoom

from ground.colours import rgb
from ground.vectors import mix, smoothstep

WIDTH, HEIGHT = 4096, 1024  # all round, and from straight above down to the horizon


def sky(
    colours,
    sun=None,
    moon=None,
    clouds=0,
    lit='#ffffff',
    dark='#9fb4e0',
    low=0.86,
    streaks=0.0,
    stars=0,
    aurora=None,
    bright=1.0,
    seed=3,
):
    """colours: rows of a height (0 above, 1 at the horizon) and its colour. sun, moon: degrees to the right of -z,
    height in degrees, size, colour. clouds: how many; lit, dark: their colours; low: where the farthest are. aurora:
    its colours below and above."""
    chance = np.random.default_rng(seed)
    y, x = np.mgrid[0:HEIGHT, 0:WIDTH].astype('f4')
    down = y / HEIGHT
    heights, tones = [row[0] for row in colours], np.array([rgb(row[1]) for row in colours])
    picture = np.stack([np.interp(down, heights, tone) for tone in tones.T], -1)
    if streaks:
        high = smoothstep(0.52, 0.8, uneven(chance, 24, 10)) * smoothstep(0.05, 0.35, down) * smoothstep(1.0, 0.8, down)
        picture = mix(picture, rgb(lit), (streaks * high)[..., None])
    if aurora:
        picture = picture + curtains(chance, x / WIDTH * 2 * np.pi, down, *map(rgb, aurora))
    add_stars(chance, picture, stars)
    if sun:
        away = degrees_from(x, y, sun)
        picture = picture + rgb(sun[3]) * (0.75 * np.exp(-away / 9) + 0.30 * np.exp(-away / 28))[..., None]
        picture = mix(
            picture, np.array([1, 0.97, 0.88]) * 2.6, smoothstep(sun[2] * 1.08, sun[2] * 0.96, away)[..., None]
        )
    if clouds:
        light_from = place_of(sun or moon or (20, 40))[0]
        colour, cover = cloud_cover(chance, clouds, rgb(lit), rgb(dark), low, light_from)
        picture = mix(picture, *frayed(chance, colour, cover, x, y))
    if moon:
        away = degrees_from(x, y, moon)
        picture = picture + rgb(moon[3]) * (0.35 * np.exp(-away / 5) + 0.12 * np.exp(-away / 20))[..., None]
        seas = 0.86 + 0.14 * smoothstep(0.4, 0.6, uneven(chance, 60, 240))
        disc = smoothstep(moon[2] * 1.06, moon[2] * 0.96, away)[..., None]
        picture = mix(picture, rgb('#fff6dc') * 1.5 * seas[..., None], disc)
    picture = np.maximum(picture, 0) ** 2.0 * bright
    return np.dstack([picture, np.ones((HEIGHT, WIDTH))]).astype('f4')


def place_of(body):
    aside, high, *_ = body
    return (0.5 + aside / 360) * WIDTH, (1 - high / 90) * HEIGHT


def degrees_from(x, y, body):
    column, row = place_of(body)
    aside = np.abs(x - column)
    return np.hypot(np.minimum(aside, WIDTH - aside), y - row) / WIDTH * 360


def uneven(chance, rows, columns):
    """Soft spots, so many of them, with finer ones on top; 0 to 1."""
    total = 0
    for i in range(4):
        spots = chance.random((rows * 2**i + 2, columns * 2**i + 2))
        size = HEIGHT / spots.shape[0], WIDTH / spots.shape[1]
        total = total + zoom(spots, size, order=1)[:HEIGHT, :WIDTH] / 2**i
    return (total - total.min()) / (total.max() - total.min())


def curtains(chance, round_, down, below, above):
    """They hang from waving lines, bright below, torn into rays."""
    light = 0
    for i in range(5):
        a, b, c = chance.uniform(0, 6.3, 3)
        edge = (
            0.34
            + 0.13 * i
            + 0.07 * np.sin(3 * round_ + a)
            + 0.045 * np.sin(7 * round_ + b)
            + 0.02 * np.sin(17 * round_ + c)
        )
        rays = 0.55 + 0.45 * np.sin(90 * round_ + 9 * np.sin(11 * round_ + a) + b) * np.sin(37 * round_ + c)
        up = (edge - down) / 0.30
        strong = (
            0.62
            * smoothstep(-0.06, 0.02, up)
            * np.clip(1 - up, 0, 1) ** 1.6
            * rays
            * (0.5 + 0.5 * np.sin(2 * round_ + b))
        )
        light = light + mix(below, above, np.clip(up, 0, 1)[..., None]) * strong[..., None]
    return light


def add_stars(chance, picture, n):
    for _ in range(n):
        x, y = int(chance.random() * (WIDTH - 9)) + 4, int(HEIGHT * 0.92 * chance.random()) + 4
        bright = chance.random() ** 5
        picture[y, x] += 0.5 + 1.5 * bright
        if bright > 0.3:  # with rays
            picture[y - 1 : y + 2, x] += bright
            picture[y, x - 1 : x + 2] += bright


def cloud_cover(chance, n, lit, dark, low, light_from):
    """Colour and cover of clouds: each consists of puffs, bright towards the light. Far ones are low and small."""
    colour, cover = np.tile(mix(dark, lit, 0.6), (HEIGHT, WIDTH, 1)), np.zeros((HEIGHT, WIDTH), 'f4')
    for i in range(n):
        near = (i + 0.5) / n
        ground = HEIGHT * (low - 0.62 * near + 0.06 * chance.standard_normal())
        middle = (0.5 + (chance.uniform(-0.12, 0.12) if i % 2 else chance.uniform(-0.5, 0.5))) * WIDTH
        wide = WIDTH * (0.025 + 0.085 * near) * chance.uniform(0.6, 1.5)
        towards = 1 if (light_from - middle + WIDTH / 2) % WIDTH > WIDTH / 2 else -1
        for _ in range(int(210 + 150 * near)):
            aside = np.clip(chance.normal(0, 0.42), -1, 1)
            up = (1 - aside * aside) ** 0.9 * chance.random() ** 0.8
            radius = wide * (0.040 + 0.115 * (1 - abs(aside)) * (1 - 0.55 * up)) * chance.uniform(0.6, 1.2)
            puff(
                colour, cover, middle + aside * wide, ground - up * wide * 0.50, radius, ground, up, towards, lit, dark
            )
    return colour, cover


def puff(colour, cover, x, y, radius, ground, up, towards, lit, dark):
    """A ball of cloud; the cloud's ground is flat."""
    left, top, size = int(x - radius * 1.2), int(y - radius * 1.2), int(radius * 2.4) + 2
    rows, columns = np.arange(max(top, 0), min(top + size, HEIGHT)), np.arange(left, left + size)
    if len(rows) < 2:
        return
    across, below = (columns - x) / radius, (rows[:, None] - y) / radius
    covers = smoothstep(1.0, 0.80, np.hypot(across, below))
    covers = covers * smoothstep(ground + radius * 0.35, ground - radius * 0.2, rows)[:, None]
    light = np.clip(0.42 + 0.55 * up - 0.42 * below + 0.26 * across * towards, 0, 1)[..., None]
    part = np.ix_(rows, columns % WIDTH)
    colour[part] = mix(colour[part], mix(dark, lit, smoothstep(0.34, 0.70, light)), covers[..., None])
    cover[part] = np.maximum(cover[part], covers)


def frayed(chance, colour, cover, x, y):
    """Clouds with uneven edges, that fade towards the horizon."""
    down, aside = ((uneven(chance, 40, 160) - 0.5) * WIDTH / 125 for _ in (0, 1))
    moved = lambda values: map_coordinates(values, [y + down, x + aside], order=1, mode='nearest')
    far = y / HEIGHT
    cover = gaussian_filter(moved(cover) * smoothstep(1.02, 0.9, far), 0.8) * (0.96 - 0.35 * smoothstep(0.7, 1.0, far))
    return np.stack([moved(colour[..., i]) for i in range(3)], -1), cover[..., None]
