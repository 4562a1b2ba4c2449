#!/usr/bin/python3
"""Records the noises of the stories: what happens (Se), what is there all the time (Ambience), and the silences.
demo/stories/Sound.tsv says what each is meant to be.

    record_noises.py              all of them
    record_noises.py coin door    these

It works in the songs' studio, and says which packages are missing there.
"""
import sys
from concurrent.futures import ProcessPoolExecutor

from acoustics import DEMO, RATE, db, eq, in_room, keep, noise, np

from desk import fit, level, load, pan, warm
from players import font

NOISES = {}


def heard(loudness, room=None, loop=False):
    """How loud its loud parts are in dB, and the room: seconds and dB of what comes back."""
    def remember(make):
        NOISES[make.__name__.strip("_")] = (make, loudness, room, loop)
        return make
    return remember


# --- what noises are made of ----------------------------------------------------------------------

def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def curve(seconds, *points):
    """A value that moves from point to point: (second, value)."""
    return np.interp(times(seconds), *zip(*points))[:, None]


def turning(hertz):
    """A sine whose frequency may move."""
    return np.sin(2 * np.pi * np.cumsum(hertz, axis=0) / RATE)


def reed(hertz, bright=12):
    """All overtones of a moving frequency, the higher the softer."""
    turns = 2 * np.pi * np.cumsum(hertz, axis=0) / RATE
    return sum(np.sin(turns * n) / n for n in range(1, bright + 1))


def struck(seconds, *modes):
    """Something that is hit: each mode rings at (hertz, for seconds, so loud)."""
    t = times(seconds)[:, None]
    return sum(loud * np.sin(2 * np.pi * hertz * t) * np.exp(-t * 6.9 / ring) for hertz, ring, loud in modes)


def mix(seconds, *parts):
    """parts: (second, dB, sound)"""
    parts = [part for part in parts if part[0] < seconds]
    out = np.zeros((int(seconds * RATE), max(sound.shape[1] for *_, sound in parts)))
    for at, loud, sound in parts:
        start = int(at * RATE)
        sound = sound[:len(out) - start]
        out[start:start + len(sound)] += sound * db(loud)
    return out


def burst(ring, *bands, seed=1):
    """A short hiss that dies away."""
    return noise(ring * 1.5, *bands, seed=seed) * np.exp(-times(ring * 1.5) * 6.9 / ring)[:, None]


def grains(seconds, count, make, seed=1, swell=None):
    """Many small sounds at random moments; swell says how loud it is when."""
    dice = np.random.default_rng(seed)
    out = np.zeros((int(seconds * RATE), 1))
    for at in np.sort(dice.uniform(0, len(out), count)).astype(int):
        grain = make(dice)[:len(out) - at] * dice.uniform(0.2, 1) ** 2
        out[at:at + len(grain)] += grain * (1 if swell is None else swell[at])
    return out


def go_round(sound, seconds=1.0):
    """The end glides into the beginning."""
    count = int(seconds * RATE)
    share = np.linspace(0, np.pi / 2, count)[:, None]
    sound[:count] = sound[:count] * np.sin(share) + sound[-count:] * np.cos(share)
    return sound[:-count]


def wood(deep=1.0, ring=0.09):
    return struck(0.4, (170 * deep, ring, 1), (317 * deep, ring * 0.8, 0.7), (604 * deep, ring * 0.5, 0.5),
                  (1130 * deep, ring * 0.3, 0.3)) + mix(0.4, (0, -14, burst(0.012, "cut 900")))


def thump(hertz=70, ring=0.22):
    """A floor that is hit. A phone can't play its ground, so there are overtones."""
    t = times(0.5)[:, None]
    ground = warm(3 * turning(hertz * (1 + 0.8 * np.exp(-t * 45))) * np.exp(-t * 6.9 / ring), 1)
    return eq(mix(0.5, (0, 0, ground), (0, -9, burst(ring / 2, "cut 120", "top 900"))), "cut 120", "bell 250 7 1")


def coin_hit(hertz=3700, ring=0.35):
    return struck(0.8, (hertz, ring, 0.8), (hertz * 1.62, ring * 0.8, 0.7), (hertz * 2.41, ring * 0.5, 0.5),
                  (hertz * 3.3, ring * 0.3, 0.3))


def motor(rate, seed=1):
    """A diesel: each ignition pushes the body and shakes what is loose."""
    turns = np.cumsum(rate, axis=0) / RATE % 1
    push = np.exp(-turns * 7)
    rough = noise(len(rate) / RATE, seed=seed)
    body = eq(push * (1 + 0.5 * rough), "cut 60", "bell 90 4 2", "bell 185 7 2", "bell 430 9 1.5", "bell 900 6 1",
            "top 2600")
    return body + eq(rough * push ** 3, "cut 900", "top 4200") * 0.1


def creak(seconds, start, end, pitch=420, seed=1):
    """Wood or leather that sticks and slips, so many times a second."""
    rate = curve(seconds, (0, start), (seconds, end)) * (1 + 0.12 * noise(seconds, "top 25", seed=seed) * 12)
    slips = np.diff(np.floor(np.cumsum(np.abs(rate), axis=0) / RATE), axis=0, prepend=0)
    return eq(slips, f"bell {pitch} 22 6", f"bell {pitch * 2.3:.0f} 18 6", f"bell {pitch * 4.1:.0f} 14 5", "cut 180",
              "top 5000") * np.hanning(len(rate))[:, None] ** 0.5


def drop(dice):
    """One drop on tin."""
    hertz = dice.uniform(900, 5200)
    t = np.arange(int(0.02 * RATE)) / RATE
    return (np.sin(2 * np.pi * hertz * t) * np.exp(-t * dice.uniform(250, 700)))[:, None]


def plip(hertz=620, ring=0.09):
    """A drop that falls into water."""
    t = times(ring)[:, None]
    return turning(hertz * (1 + 9 * t)) * np.exp(-t * 45) * np.minimum(1, t * 900)


def clapping(dice):
    """One pair of hands."""
    hollow = dice.uniform(700, 1700)
    return eq(dice.normal(0, 1, (int(0.07 * RATE), 1)) * np.exp(-times(0.07) * dice.uniform(70, 130))[:, None],
              "cut 350", f"bell {hollow:.0f} 12 2.5", "top 7000")


def chirps(seconds, count, seed):
    dice, parts = np.random.default_rng(seed), []
    for at in dice.uniform(0, seconds - 1, count):
        top, far = dice.uniform(3400, 5600), dice.uniform(-14, 0)
        for i in range(dice.integers(1, 5)):
            length = dice.uniform(0.05, 0.1)
            sweep = curve(length, (0, top * 0.8), (length * 0.3, top * 1.15), (length, top * 0.75))
            parts.append((at + i * dice.uniform(0.11, 0.17), far, turning(sweep) * np.hanning(len(sweep))[:, None]))
    return mix(seconds, *parts)


def meow(hertz, seconds, small=1.0):
    """m-ee-ow: the mouth opens and closes again."""
    pitch = hertz * curve(seconds, (0, 0.85), (seconds * 0.35, 1.12), (seconds, 0.72))
    raw = reed(pitch, 14)
    out = np.zeros_like(raw)
    for share, hollow in ((0, (330, 2300)), (0.35, (800, 2000)), (0.75, (650, 1100))):
        part = eq(raw, f"bell {hollow[0] * small:.0f} 14 3", f"bell {hollow[1] * small:.0f} 14 3", "cut 250",
                "top 6000")
        out += part * np.exp(-((times(seconds) / seconds - share) / 0.22) ** 2)[:, None]
    return out * curve(seconds, (0, 0), (seconds * 0.15, 1), (seconds * 0.6, 0.8), (seconds, 0))


def people(seconds, seed, *bands):
    """Many who talk at once: the artists' own lines, too many to understand one."""
    dice = np.random.default_rng(seed)
    lines = sorted((DEMO / "sounds/recordings").glob("vo_c*/*.ogg"))
    parts = []
    for _ in range(int(seconds * 9) + 8):
        line = load(str(lines[dice.integers(len(lines))]))[:, :1]
        line = np.interp(np.arange(0, len(line), dice.uniform(0.8, 1.15)), np.arange(len(line)), line[:, 0])[:, None]
        parts.append((max(0, dice.uniform(-1.5, seconds)), dice.uniform(-12, 0), pan(np.hstack([line, line]),
                      dice.uniform(-0.8, 0.8))))
    return eq(mix(seconds, *parts), *bands)


def hummed(tune, seconds, voices, seed=1):
    """tune: (second, length, key); nobody is quite in time."""
    dice, out = np.random.default_rng(seed), 0
    for _ in range(voices):
        pitch, loud = np.zeros(int(seconds * RATE)), np.zeros(int(seconds * RATE))
        late, deep, off = dice.normal(0, 0.04), dice.choice([0, 12, 12, 24]) if voices > 1 else 12, dice.normal(0, 0.14)
        for start, length, key in tune:
            at, end = (int(max(0, s + late) * RATE) for s in (start, start + length))
            pitch[at:] = key - deep + off
            loud[at:end] = 1
        glide = np.hanning(int(0.09 * RATE)) / np.hanning(int(0.09 * RATE)).sum()
        pitch = np.convolve(np.pad(pitch, len(glide), "edge"), glide, "same")[len(glide):-len(glide)]
        pitch += 0.13 * np.sin(2 * np.pi * dice.uniform(4.8, 5.8) * times(seconds) + dice.uniform(0, 6))
        loud = np.convolve(loud, glide, "same") * (1 + 0.1 * noise(seconds, "top 8", seed=int(dice.integers(999)))[:,
                0])
        voice = reed(440 * 2 ** ((pitch[:, None] - 69) / 12), 10) * loud[:, None]
        voice = eq(voice, "bell 260 9 1", "top 650", "top 1500") + eq(noise(seconds, seed=3), "cut 700", "top 2500") * \
            loud[:, None] * 0.004
        out = out + pan(np.hstack([voice, voice]), dice.uniform(-0.8, 0.8) if voices > 1 else 0)
    return out


def rain_on_tin(seconds, seed=1, drops=900):
    ground = noise(seconds, "cut 700", "high 5000 -4", seed=seed, sides=2)
    left, right = (grains(seconds, int(drops * seconds), drop, seed + i) for i in (1, 2))
    gutter = noise(seconds, "bell 520 12 1.5", "cut 300", "top 1100", seed=seed + 3) * \
        (1 + 4 * np.abs(noise(seconds, "top 14", seed=seed + 4)) * 8)
    return ground * 0.1 + np.hstack([left, right]) * 0.5 + gutter * 0.035


def rolling(seconds, speed, seed=1):
    """Steel wheels; speed from 0 to 1 may move."""
    rumble = noise(seconds, "cut 35", "bell 70 8 1.5", "top 260", seed=seed, sides=2)
    sing = noise(seconds, "bell 640 14 4", "bell 1130 9 5", "cut 350", "top 2200", seed=seed + 1, sides=2)
    return (rumble + sing * 0.35) * speed


def joint():
    """Two wheels pass where two rails meet."""
    one = thump(95, 0.1)[:int(0.25 * RATE)] + mix(0.25, (0, -16, struck(0.2, (830, 0.06, 1), (1490, 0.05, 0.6))))
    return mix(0.5, (0, 0, one), (0.12, -3, one))


def lamps(seconds, hertz=116.5, buzz=0.6):
    """Overtones above all: phones can't play the ground. They swell a little, in whole turns."""
    turns = 2 * np.pi * hertz * times(seconds)[:, None]
    swell = lambda n: 1 + 0.35 * np.sin(2 * np.pi * (n % 5 + 1) / 6 * times(seconds)[:, None] + n)
    return 0.5 * np.sin(turns) + buzz * sum(np.sin(turns * n + n * n) * swell(n) / n ** 0.8 for n in range(2, 24))


# --- all the time ---------------------------------------------------------------------------------

@heard(-42, loop=True)
def hum():
    return lamps(6)  # 699 turns: no seam


@heard(-36, (0.8, -12), loop=True)
def birds():
    street = noise(15, "cut 60", "top 320", seed=4, sides=2) * (1 + 0.5 * noise(15, "top 2", seed=5) * 30)
    feet = grains(15, 26, lambda dice: burst(dice.uniform(0.05, 0.2), "cut 350", "top 2600",
            seed=int(dice.integers(99))), 6)
    return go_round(mix(15, (0, -4, street * 0.5), (0, -17, chirps(15, 22, 2)), (0, -26, feet)))


@heard(-33, loop=True)
def rain():
    drips = [(at, -9, plip(hertz)) for at, hertz in ((0.9, 620), (2.7, 590), (4.4, 640), (6.3, 600), (8.0, 630),
                                                     (9.9, 585), (11.5, 615))]
    return go_round(mix(13, (0, 0, rain_on_tin(13)), *drips))


@heard(-33, loop=True)
def tram():
    joints = [(at, -5, joint()) for at in np.arange(1.3, 12, 1.85)]
    return go_round(mix(13, (0, 0, rolling(13, 1 + 0.15 * noise(13, "top 1", seed=9) * 40)), *joints))


def cough():
    return sum(mix(0.6, (at, loud, burst(0.16, "bell 700 12 2", "bell 1300 9 2", "cut 300", "top 3800", seed=3)))
               for at, loud in ((0, 0), (0.22, -4)))


@heard(-38, (1.8, -5), loop=True)
def crowd():
    breath = noise(14, "cut 180", "top 1600", seed=3, sides=2) * (1 + 0.6 * noise(14, "top 1", seed=4, sides=2) * 40)
    cloth = grains(14, 60, lambda dice: burst(dice.uniform(0.05, 0.3), "cut 1200", "top 5000",
            seed=int(dice.integers(99))), 5)
    return go_round(mix(14, (0, -3, breath), (0, -21, cloth), (8.2, -10, cough())))


# --- the bus --------------------------------------------------------------------------------------

def bus_doors(seed=1):
    return mix(1.0, (0, -8, burst(0.5, "cut 1400", "high 5000 4", seed=seed)), (0.22, -6, wood(1.3, 0.05)),
               (0.3, -9, wood(1.7, 0.04)), (0.5, -3, thump(88, 0.14)), (0.52, -9, wood(0.9, 0.06)))


@heard(-21, (0.5, -14))
def bus_stops():
    tyres = noise(2.9, "cut 90", "top 900", seed=2) * curve(2.9, (0, 0.3), (0.7, 1), (1.5, 0.05), (2.9, 0))
    engine = motor(curve(2.9, (0, 34), (1.2, 20), (2.9, 19))) * curve(2.9, (0, 0.5), (0.8, 1), (2.9, 0.7))
    squeal = curve(1.1, (0, 1175), (0.9, 881), (1.1, 881)) * (1 + 0.004 * turning(np.full((int(1.1 * RATE), 1), 31.0)))
    brakes = (turning(squeal) + 0.4 * turning(squeal * 2.01) + 0.2 * turning(squeal * 3.02)) * curve(
        1.1, (0, 0), (0.2, 1), (0.8, 0.8), (1.1, 0))
    return mix(2.9, (0, -5, tyres), (0, 0, engine), (0.45, -21, brakes), (1.65, -14, burst(0.35, "cut 1800", seed=5)),
               (1.95, -7, bus_doors()))


@heard(-23, (0.4, -14))
def doors_close():
    return mix(1.3, (0, -4, bus_doors(4)), (0.62, -15, burst(0.5, "cut 700", "top 6000", seed=6)))


@heard(-21, (0.5, -15))
def engine_off():
    shakes = curve(2, (0, 1), (0.25, 0.8), (0.3, 0.25), (0.42, 1), (0.62, 0.7), (0.68, 0.2), (0.82, 0.8), (1.05, 0),
            (2, 0))
    ticks = [(at, -27, struck(0.1, (2600, 0.04, 1), (4100, 0.03, 0.6))) for at in (1.35, 1.62)]
    return mix(2, (0, 0, motor(curve(2, (0, 19), (0.3, 12), (0.6, 9), (1.1, 5), (2, 5))) * shakes),
               (1.0, -10, thump(60, 0.2)), *ticks)


def horn(seconds, end=1.0):
    pitch = 220 * curve(seconds, (0, 0.985), (0.05, 1), (max(0.06, seconds - 0.35), 1), (seconds, end))
    reeds = reed(pitch, 16) + 0.8 * reed(pitch * 2.003, 10)
    loud = curve(seconds, (0, 0), (0.02, 1), (seconds - 0.05, 0.9), (seconds, 0))
    return eq(warm(reeds * 0.8, 1.6), "cut 160", "bell 750 6 1.2", "bell 1900 4 1.5", "top 4200") * loud


@heard(-19, (0.9, -12))
def horn_short():
    return horn(0.3)


@heard(-19, (0.9, -12))
def horn_long():
    return horn(1.6, 1.06)


# --- small things ---------------------------------------------------------------------------------

@heard(-25, (0.3, -15))
def coin():
    falls = [(at, loud, coin_hit(3700 + 90 * i, 0.22) + 0.5 * fit(wood(2, 0.03), int(0.8 * RATE)))
             for i, (at, loud) in enumerate(((0, 0), (0.17, -3), (0.285, -6), (0.365, -9), (0.42, -12), (0.46, -15),
                                             (0.49, -18), (0.515, -20)))]
    return mix(0.8, *falls)


@heard(-27, (0.5, -12))
def coin_bell():
    bell = lambda hertz: struck(1.2, (hertz, 1, 1), (hertz * 2.76, 0.6, 0.45), (hertz * 5.4, 0.3, 0.25))
    return mix(1.7, (0, 0, bell(3520)), (0.27, -5, bell(3520)), (0.63, -9, bell(3520)))


@heard(-25, (0.3, -16))
def ticket():
    needles = noise(0.55, "bell 2300 9 1.5", "cut 700", "top 7000", seed=2) * (
        np.sign(turning(np.full((int(0.55 * RATE), 1), 43.0))) > 0) * curve(0.55, (0, 0.7), (0.5, 1), (0.55, 0))
    wheel = reed(np.full((int(0.55 * RATE), 1), 187.0), 9) * 0.05
    tear = grains(0.16, 130, lambda dice: burst(0.006, "cut 1500", seed=int(dice.integers(99))), 3)
    return mix(1.6, (0, -6, needles + wheel), (0.68, 0, tear), (0.98, -2, coin()), (1.13, -5, coin()))


@heard(-21, (0.7, -9))
def clap():
    return mix(0.4, (0, 0, clapping(np.random.default_rng(4))))


@heard(-30, (0.2, -18))
def pen():
    strokes = [(0, 0.2, 1), (0.24, 0.16, 0.9)]
    strokes += [(0.5 + i * 0.17 + j * 0.055, 0.045, 0.5 + 0.3 * (j % 2)) for i in range(4) for j in range(3)]
    moves = [(at, 20 * np.log10(loud), noise(length, "bell 3400 8 1", "cut 1400", "top 9000", seed=i + 2) *
              np.hanning(int(length * RATE))[:, None] ** 0.7) for i, (at, length, loud) in enumerate(strokes)]
    taps = [(at, -12, wood(2.2, 0.012)) for at, *_ in strokes]
    return mix(1.25, *moves, *taps)


def crumple(seconds, count, seed=2):
    fold = lambda dice: burst(dice.uniform(0.002, 0.012), f"bell {dice.uniform(1500, 6000):.0f} 10 2", "cut 700",
                              seed=int(dice.integers(99)))
    swell = curve(seconds, (0, 0.3), (seconds * 0.3, 1), (seconds * 0.55, 0.3), (seconds * 0.75, 0.9), (seconds,
            0))[:, 0]
    return grains(seconds, count, fold, seed, swell) + noise(seconds, "cut 1800", "top 8000",
            seed=seed) * 0.03 * swell[:, None]


@heard(-27, (0.25, -17))
def paper():
    return crumple(0.65, 320)


@heard(-24, (0.3, -16))
def tape():
    pull = creak(0.8, 210, 520, 1500, 3) + 0.35 * eq(creak(0.8, 420, 900, 3300, 4), "cut 1500")
    return mix(1.05, (0, 0, pull), (0.86, 4, burst(0.02, "cut 1200", seed=4)), (0.9, -3, crumple(0.1, 40)))


def step(seed=1, soft=0.0):
    return mix(0.4, (0, 0, thump(82, 0.1)), (0, -10 - soft, burst(0.05, "cut 250", "top 2600", seed=seed)),
               (0.07, -14 - soft, burst(0.06, "cut 500", "top 3500", seed=seed + 1)))


@heard(-19, (0.6, -11))
def fall():
    slip = creak(0.16, 900, 500, 1250, 2)
    floor = mix(0.6, (0, 2, thump(56, 0.35)), (0.02, -5, thump(81, 0.2)), (0.09, -6, wood(0.6, 0.12)),
                (0.13, -9, burst(0.12, "cut 200", "top 1800", seed=5)), (0.2, -12, wood(0.8, 0.06)))
    return mix(1.1, (0, -9, step(1)), (0.22, -8, step(3)), (0.36, -13, slip), (0.52, 0, floor))


@heard(-19, (1.3, -8))
def land():
    return mix(0.6, (0, 0, thump(62, 0.25)), (0.006, -2, thump(71, 0.2)), (0, -8, wood(0.7, 0.1)),
               (0.005, -12, burst(0.05, "cut 400", "top 4000")))


@heard(-27, (0.5, -13))
def steps():
    boards = [(0.06, 55, 95, 390), (0.6, 80, 48, 330), (1.12, 60, 120, 460)]
    return mix(1.7, *[(at, -6, step(i + 1, 4)) for i, (at, *_) in enumerate(boards)],
               *[(at + 0.05, -4, creak(0.3, start, end, pitch, i + 2)) for i, (at, start, end,
               pitch) in enumerate(boards)])


@heard(-23, (0.5, -13))
def knock():
    return mix(0.9, (0, 0, wood(1, 0.08)), (0.21, -1, wood(1.03, 0.08)), (0.43, 0, wood(0.98, 0.08)))


@heard(-27, (0.15, -18))
def click():
    snap = lambda hertz: struck(0.05, (hertz, 0.012, 1), (hertz * 1.9, 0.008, 0.8)) + mix(0.05, (0, -6, burst(0.003,
            "cut 2000")))
    return mix(0.12, (0, 0, snap(2300)), (0.035, -5, snap(1750)))


@heard(-22, (0.6, -13))
def door():
    wind = noise(2, "bell 480 12 2", "bell 900 7 2", "cut 180", "top 2600", seed=3, sides=2)
    wind *= curve(2, (0.08, 0), (0.35, 1), (0.7, 0.65), (1.1, 1), (1.4, 0.7), (1.47, 0.02), (2, 0))
    return mix(2, (0, -8, wood(1.6, 0.04)), (0.08, -14, creak(0.5, 38, 62, 300, 2)), (0, -9, wind * 4), (1.44, 0,
            thump(58, 0.3)),
               (1.44, -6, wood(0.55, 0.16)), (1.52, -13, wood(1.9, 0.04)))


@heard(-26, (0.3, -15))
def cup():
    china = struck(0.3, (1870, 0.09, 1), (3340, 0.06, 0.7), (5150, 0.04, 0.5))
    return mix(0.4, (0, 0, china), (0, -3, wood(1.5, 0.04)), (0.055, -11, china))


# --- telephone and loudspeakers -------------------------------------------------------------------

@heard(-24, (0.3, -15))
def phone():
    shake = lambda seconds: eq(np.exp(-(np.cumsum(np.full((int(seconds * RATE), 1), 158.0), axis=0) / RATE % 1) * 9) *
                               (1 + noise(seconds, seed=4)), "bell 320 9 2", "bell 760 7 2", "cut 120", "top 3600") * \
        curve(seconds, (0, 0), (0.03, 1), (seconds - 0.02, 1), (seconds, 0))
    return mix(1.5, (0, 0, shake(0.5)), (0.85, 0, shake(0.4)), (1.26, -1, click()))


@heard(-27)
def phone_off():
    tone = turning(np.full((int(0.42 * RATE), 1), 311.0)) + 0.2 * turning(np.full((int(0.42 * RATE), 1), 622.0))
    return mix(0.45, (0, -8, click()), (0.02, 0, warm(tone, 1.5) * curve(0.42, (0, 0), (0.01, 1), (0.36, 0.9), (0.42,
            0))))


def gong(notes, gap, ring):
    bar = lambda hertz: struck(ring + 0.3, (hertz, ring, 1), (hertz * 2.76, ring * 0.4, 0.2), (hertz * 4, ring * 0.2,
            0.1))
    return [(i * gap, -2 * i, bar(440 * 2 ** ((key - 69) / 12))) for i, key in enumerate(notes)]


@heard(-25, (0.4, -16))
def announcement():
    hiss = noise(2.4, "cut 900", "top 5500", seed=2) * curve(2.4, (0, 0), (0.05, 1), (1.7, 1), (2.4, 0))
    wow = 1 + 0.004 * np.sin(times(2.4) * 5)
    bells = mix(2.4, *gong((74, 70), 0.55, 1.5))
    bells = np.interp(np.cumsum(wow), np.arange(len(bells)), bells[:, 0])[:, None]
    return mix(2.4, (0, -30, hiss), (0.15, 0, warm(eq(bells, "cut 250", "top 4200"), 1.5)))


@heard(-23, (0.3, -16))
def new_voice():
    return eq(mix(1, *gong((81, 85, 88), 0.11, 0.6)), "cut 350")


@heard(-29)
def recording():
    """The rain has found the beat: drips on one, two, three and four."""
    beat = 60 / 96
    drips = [(i * beat + 0.02, -1 - 4 * (i % 4 > 0), plip((640, 520, 580, 520)[i % 4], 0.12)) for i in range(13)]
    return warm(eq(mix(8, (0, -7, rain_on_tin(8, 21).mean(1, keepdims=True) * 6), *drips), "cut 280", "top 3800",
                   "bell 900 4 0.8"), 1.5)


# --- people and animals ---------------------------------------------------------------------------

BUS_SONG = [(0.1, 0.26, 60), (0.37, 0.26, 62), (0.64, 0.5, 64), (1.17, 0.5, 67), (1.7, 0.8, 69), (2.5, 0.25, 67),
        (2.78, 1.1, 69)]


@heard(-26, (1.0, -10))
def humming():
    return hummed(BUS_SONG, 4.2, 30) * curve(4.2, (0, 1), (3.7, 1), (4.2, 0))


@heard(-26, (0.5, -13))
def sei_hums():
    waltz = [(0.1, 0.62, 57), (0.75, 0.3, 60), (1.08, 0.95, 62), (2.05, 0.3, 60), (2.38, 0.3, 58), (2.7, 1.2, 57)]
    return hummed(waltz, 4.2, 1, 5)[:, :1] * curve(4.2, (0, 1), (3.8, 1), (4.2, 0))


@heard(-27, (1.0, -8))
def audience():
    chairs = [(0.5, -13, creak(0.25, 120, 190, 520, 3)), (1.3, -14, wood(0.7)), (2.1, -16, creak(0.2, 160, 90, 480, 5)),
              (0.9, -13, step(2)), (1.7, -15, step(5)), (2.4, -15, wood(0.9))]
    talk = people(3.3, 3, "cut 200", "top 2400") * curve(3.3, (0, 0.2), (1, 1), (2.8, 1), (3.3, 0))
    return mix(3.3, (0, 0, level(talk, -20)), *[(at, loud - 12, sound) for at, loud, sound in chairs])


@heard(-28, (1.0, -8))
def hush():
    talk = people(1.4, 5, "cut 200", "top 2400") * curve(1.4, (0, 1), (0.3, 0.8), (0.75, 0.1), (0.95, 0), (1.4, 0))
    shh = noise(0.6, "bell 3600 9 1.5", "cut 1900", "top 8500", seed=5) * np.hanning(int(0.6 * RATE))[:, None]
    return mix(1.4, (0, 0, level(talk, -20)), (0.25, -34, shh))


@heard(-20, (0.9, -10))
def applause():
    dice, parts = np.random.default_rng(6), []
    for person in range(40):
        own, at, gap = int(dice.integers(9999)), dice.uniform(0, 0.5), dice.uniform(0.17, 0.27)
        place, far, end = dice.uniform(-0.8, 0.8), dice.uniform(-9, 0), dice.uniform(1.9, 2.7)
        while at < end:
            hands = clapping(np.random.default_rng(own))
            parts.append((at, far + dice.uniform(-3, 0), pan(np.hstack([hands, hands]), place)))
            at += gap * dice.uniform(0.9, 1.1)
    return mix(2.9, *parts)


@heard(-25, (0.6, -12))
def cat():
    strings = sum(struck(1.3, (hertz, 1.2, 1), (hertz * 2, 0.9, 0.5), (hertz * 3.01, 0.7, 0.3)) for hertz in
                  (55, 65.4, 82.4, 98, 110, 146.8)) * curve(1.3, (0, 0), (0.25, 1), (1.3, 0.3))
    return mix(1.4, (0, 0, eq(meow(560, 0.7), "top 1500", "bell 330 6 1.5")), (0.15, -24, strings))


@heard(-30, (0.4, -14))
def kittens():
    return mix(1.3, *[(at, loud, meow(hertz, length, 1.7)) for at, loud, hertz, length in (
        (0, -3, 1320, 0.16), (0.2, -6, 1490, 0.13), (0.42, 0, 1760, 0.24), (0.72, -5, 1400, 0.14), (0.93, -4, 1580,
                0.17))])


@heard(-30, (0.5, -13))
def lid():
    strings = sum(struck(1, (55 * 2 ** (key / 12), 0.9, 1 / (1 + key / 12))) for key in range(0, 40, 3))
    felt = noise(0.45, "cut 120", "top 700", seed=3) * np.hanning(int(0.45 * RATE))[:, None]
    return mix(1, (0, -2, felt * 4), (0.4, -7, wood(0.5, 0.12)), (0.42, -19, strings * curve(1, (0, 0), (0.08, 1), (1,
            0))))


@heard(-28, (0.2, -16))
def breath():
    air = noise(0.85, "bell 1500 9 1.5", "bell 3300 8 2", "cut 500", "top 7500", seed=4)
    return air * curve(0.85, (0, 0), (0.35, 0.5), (0.66, 1), (0.76, 0.15), (0.85, 0)) ** 1.5


# --- water ----------------------------------------------------------------------------------------

@heard(-17)
def rain_gust():
    wind = noise(2.2, "bell 380 11 2", "cut 120", "top 1500", seed=8, sides=2)
    return (rain_on_tin(2.2, 31, 3000) + wind * 0.12) * curve(2.2, (0, 0.05), (0.6, 1), (1.3, 0.9), (2.2, 0))


@heard(-19, (0.3, -15))
def splash():
    water = noise(1, "bell 500 8 1", "cut 140", "top 5500", seed=3) * curve(1, (0, 0), (0.012, 1), (0.12, 0.5), (0.4,
            0.1), (1, 0))
    bubbles = grains(1, 70, lambda dice: plip(dice.uniform(350, 1300), 0.07), 4,
                     curve(1, (0, 0), (0.1, 1), (0.5, 0.5), (1, 0))[:, 0])
    return mix(1, (0, 0, water), (0, -10, thump(75, 0.15)), (0.05, -9, bubbles))


# --- the tram, the stage --------------------------------------------------------------------------

@heard(-22, (0.3, -16))
def tram_halts():
    wheels = rolling(1.7, curve(1.7, (0, 1), (0.8, 0.35), (0.95, 0), (1.7, 0)), 5)
    sing = turning(curve(0.9, (0, 760), (0.9, 540))) * curve(0.9, (0, 0), (0.4, 1), (0.9, 0))
    return mix(1.7, (0, 0, wheels), (0.1, -30, sing), (0.93, -2, thump(64, 0.22)), (0.95, -9, wood(0.8, 0.08)),
               *[(at, loud, creak(0.28, 70, 45, 620, i)) for i, (at, loud) in enumerate(((1.02, -13), (1.22, -16),
               (1.4, -20)))])


@heard(-18, (1.4, -9))
def crash():
    """Everybody at a moment of his own, then the cymbal."""
    dice, frames, out = np.random.default_rng(3), int(2.4 * RATE), 0
    for program, keys in ((0, (50, 57, 66)), (61, (62, 69)), (66, (64,)), (27, (45, 52, 61)), (33, (33,)), (30, (40,
            47)),
                          (48, (62, 66)), (11, (74, 81)), (71, (70,)), (56, (72,)), (4, (55, 59))):
        at = dice.uniform(0, 0.55)
        out = out + font([(at + i * 0.01, dice.uniform(0.15, 0.4), key, 105) for i, key in enumerate(keys)], frames,
                program)
    kit = font([(0.1, 0.1, 36, 120), (0.33, 0.1, 38, 110), (0.62, 1, 49, 118), (0.7, 1, 57, 90)], frames, 0, 0, 0, True)
    return out * 0.6 + kit


@heard(-18, (1.5, -9))
def power_off():
    down = curve(2, (0, 1), (1.6, 0.5), (2, 0.5))
    fans = noise(2, "bell 420 6 1", "cut 120", "top 1600", seed=5) * 0.25 + 0.25 * reed(233 * down, 12)
    return mix(2.2, (0, -8, thump(52, 0.35)), (0, -12, wood(0.6, 0.15)), (0, -11, fans * curve(2, (0, 1), (0.8, 0.5),
            (1.7, 0.03), (2, 0))))


@heard(-20, (1.2, -11))
def power_on():
    up = curve(2.6, (0, 0.5), (1.3, 1), (2.6, 1))
    white = sum(lamps(2.6, 116.5 * detune, 0.5) for detune in (0.991, 1, 1.004, 1.013))
    fans = noise(2.6, "bell 420 6 1", "cut 120", "top 1600", seed=6) * 0.2 + 0.2 * reed(233 * up, 12)
    return mix(2.6, (0, -8, thump(55, 0.3)), (0, -12, wood(0.8, 0.12)), (0.05, -13, fans * curve(2.6, (0, 0), (1.2,
            1), (2.6, 0.2))),
               (0.9, -25, white * curve(2.6, (0, 0), (0.2, 1), (1, 0.8), (1.7, 0.1), (2.6, 0))))


@heard(-32, (1.4, -2))
def broom():
    """Two and four of bus_song, for four bars."""
    beat = 60 / 104
    return mix(16 * beat, *[((i * 2 + 1) * beat, -1 * (i % 2), eq(wood(0.62, 0.1), "top 1100")) for i in range(8)])


@heard(-23, (0.8, -11))
def wrong_note():
    return eq(font([(0, 0.3, 69, 100), (0.29, 0.24, 68, 112)], int(0.75 * RATE), 66), "cut 150") * curve(
        0.75, (0, 1), (0.52, 1), (0.58, 0), (0.75, 0))


# --- silences -------------------------------------------------------------------------------------

@heard(-34, (0.7, -12))
def timetable():
    tin = lambda loud: mix(0.4, (0, loud, struck(0.35, (743, 0.2, 1), (1190, 0.16, 0.8), (2070, 0.1, 0.5), (3330,
            0.06, 0.3))))
    taps = [(at, 0, tin(loud)) for at, loud in ((0.5, 0), (0.83, -6), (1.9, -3), (2.6, -8), (2.85, -2), (3.5, -10))]
    wind = noise(4, "bell 500 8 2", "cut 200", "top 1400", seed=2) * np.hanning(4 * RATE)[:, None]
    return mix(4, *taps, (0, -17, wind), (1.2, -5, chirps(1.6, 1, 11)))


@heard(-31, (0.4, -14))
def coin_rolls():
    turns = curve(4, (0, 3.2), (2.9, 1.1), (3.3, 1.3), (3.9, 17), (4, 24))
    lean = 0.55 + 0.45 * turning(turns)
    roll = noise(4, "bell 3700 22 12", "bell 6000 18 12", "bell 1500 9 4", "cut 900", seed=5) * lean ** 2
    hits = np.diff(np.floor(np.cumsum(turns, axis=0) / RATE), axis=0, prepend=0)[:, 0]
    late = [(at / RATE, -9, coin_hit(3700, 0.1)) for at in np.flatnonzero(hits) if at > 3.35 * RATE]
    return mix(4.2, (0, -13, roll * curve(4, (0, 1), (3, 0.6), (3.9, 0.8), (4, 0))), *late, (3.98, -2, coin_hit(3600,
            0.12)))


@heard(-36, (0.4, -14))
def clock():
    tick = lambda deep: struck(0.06, (2900 * deep, 0.014, 1), (4700 * deep, 0.01, 0.8), (1300 * deep, 0.02, 0.4))
    return mix(4, *[(0.2 + i * 0.5, -2 * (i % 2), tick(1 - 0.13 * (i % 2))) for i in range(8)], (3.78, 3, wood(2.4,
            0.03)))


@heard(-32)
def two_rains():
    far = rain_on_tin(4, 51) * 6
    near = recording()[int(0.03 * RATE):int(4.03 * RATE)]
    return mix(4, (0, -4, far), (0, -3, near / np.abs(near).max())) * curve(4, (0, 0), (0.1, 1), (3.6, 1), (4, 0))


@heard(-30, (1.2, -7))
def glass_squeak():
    glass = struck(0.9, (1480, 0.5, 1), (2920, 0.35, 0.6), (4870, 0.2, 0.4))
    air = noise(4, "cut 200", "top 1300", seed=3, sides=2) * 0.02
    return mix(4, (0, 0, air), (1.1, -6, glass), (1.1, -9, wood(1.4, 0.05)), (2.9, -4, meow(1760, 0.22, 1.7)))


@heard(-34, (0.4, -13))
def straps():
    swings = [(0.1, 0), (0.62, -2), (1.2, -4), (1.86, -6), (2.62, -8), (3.45, -11)]
    return mix(4, *[(at, loud, creak(0.26 + i * 0.05, 75 - i * 6, 48 - i * 4, 560 + 70 * (i % 2), i + 1))
                    for i, (at, loud) in enumerate(swings)])


@heard(-41, (0.6, -12))
def snow():
    ticks = [(at, loud, struck(0.2, (1930, 0.07, 1), (3080, 0.05, 0.6))) for at, loud in ((0.9, 0), (1.7, -4), (3.05,
            -6))]
    return mix(4, (0, -32, noise(4, "cut 150", "top 900", seed=2)), *ticks)


@heard(-41)
def hum_down():
    return lamps(4) * curve(4, (0, 1), (0.4, 1), (2.9, 0), (4, 0)) ** 1.6


# --------------------------------------------------------------------------------------------------

def record(name):
    make, loudness, room, loop = NOISES[name]
    sound = make()
    if room and not loop:
        sound = in_room(sound, *room)
    elif room:  # what comes back goes round, too
        whole = in_room(np.vstack([sound, sound]), *room)
        sound = whole[len(sound):2 * len(sound)]
    sound = level(sound, loudness)
    sound = sound / max(1, np.abs(sound).max() / 0.7)
    if not loop:
        audible = np.flatnonzero(np.abs(sound).max(1) > 0.0003)
        sound = sound[:audible[-1] + 1]
        fade = min(len(sound), RATE // 100)
        sound[-fade:] *= np.linspace(1, 0, fade)[:, None]
    keep(sound, DEMO / "sounds/recordings/se_story" / f"{name}.ogg")
    return name


def main():
    names = sys.argv[1:] or NOISES
    if unknown := [name for name in names if name not in NOISES]:
        sys.exit(f"There is no noise {', '.join(unknown)}; there are {', '.join(NOISES)}.")
    with ProcessPoolExecutor(4) as pool:
        for name in pool.map(record, names):
            print(name, flush=True)


if __name__ == "__main__":
    main()
