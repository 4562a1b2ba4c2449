"""Drums computed from formulas: waves of one stroke, which also give songs the names of their drums."""
import math
import random

RATE = 48000
TABLE = 4096
SINE = [math.sin(2 * math.pi * i / TABLE) for i in range(TABLE)]


def noise(seconds, seed, low=0.0, high=1.0):
    """Noise between two one-pole filters; 0 and 1 leave them open."""
    dice = random.Random(seed)
    wave, a, b = [], 0.0, 0.0
    for _ in range(int(seconds * RATE)):
        a += high * (dice.uniform(-1, 1) - a)
        b += low * (a - b)
        wave.append(a - b)
    return wave


def shape(wave, decay, attack=0.0005):
    return [w * math.exp(-i / RATE / decay) * min(1, i / RATE / attack) for i, w in enumerate(wave)]


def tone(seconds=0.5, start=150.0, end=50.0, glide=0.05, decay=0.2):
    """A sine that falls from one pitch to another."""
    phase, wave = 0.0, []
    for i in range(int(seconds * RATE)):
        t = i / RATE
        phase += (end + (start - end) * math.exp(-t / glide)) * TABLE / RATE
        wave.append(SINE[int(phase) % TABLE] * math.exp(-t / decay))
    return wave


def layer(*parts):
    """Parts are (level, wave) or (level, wave, seconds of delay)."""
    parts = [(p + (0,))[:3] for p in parts]
    total = [0.0] * max(len(w) + int(d * RATE) for _, w, d in parts)
    for level, wave, delay in parts:
        for i, w in enumerate(wave, int(delay * RATE)):
            total[i] += level * w
    return total


def drive(wave, amount):
    return [math.tanh(w * amount) for w in wave]


def metal(seconds=1.0, seed=1, decay=0.3, base=410):
    """Clashing squares through a high pass: cymbals."""
    ratios = (1.0, 1.342, 1.2312, 1.6532, 1.9523, 2.1523)
    hiss = noise(seconds, seed, 0.25)
    smooth, wave = 0.0, []
    for i in range(int(seconds * RATE)):
        ring = sum(1 if (i * base * r * 2 / RATE) % 2 < 1 else -1 for r in ratios) / 6
        value = 0.55 * ring + hiss[i] * 0.9
        smooth += 0.55 * (value - smooth)
        wave.append(value - smooth)
    return shape(wave, decay)


def clap():
    burst = noise(0.35, 5, 0.08, 0.45)
    hands = [shape(burst[i * 700:], 0.007) for i in range(3)]
    return layer(*[(1.0, h, 0.011 * i) for i, h in enumerate(hands)], (1.1, shape(burst, 0.07), 0.032))


def riser():
    """Noise that opens and climbs over two bars, for the way into a chorus."""
    dice, a, b, wave, seconds = random.Random(9), 0.0, 0.0, [], 3.6
    for i in range(int(seconds * RATE)):
        x = i / RATE / seconds
        a += (0.05 + 0.75 * x ** 2) * (dice.uniform(-1, 1) - a)
        b += (0.02 + 0.3 * x) * (a - b)
        wave.append((a - b) * x ** 1.6 * min(1, (1 - x) * 60))
    return wave


def impact():
    return layer((0.9, tone(1.8, 110, 34, 0.12, 0.55)), (0.5, shape(noise(1.8, 12, 0.01, 0.12), 0.5)),
                 (0.25, metal(1.6, 13, 0.5)))


def snare(low, high, ring):
    skin = tone(0.3, high, low, 0.025, 0.08)
    return drive(layer((0.6, skin), (0.95, shape(noise(0.34, 2, 0.1, 0.75), ring))), 1.5)


def gated():
    """A snare in a large hall whose echo is cut off: the sound of the eighties."""
    wave, end = snare(150, 240, 0.22), int(0.26 * RATE)
    return wave[:end] + [w * max(0, 1 - i / 900) for i, w in enumerate(wave[end:])]


def tom(pitch):
    return drive(layer((1.0, tone(0.45, pitch * 1.7, pitch, 0.04, 0.15)),
        (0.2, shape(noise(0.1, 17, 0.1, 0.5), 0.02))), 1.3)


def agogo(pitch):
    """One of two small bells on a stick."""
    return layer((0.6, tone(0.3, pitch, pitch, 0.1, 0.07)), (0.4, tone(0.3, pitch * 1.51, pitch * 1.51, 0.1, 0.04)))


def apito():
    """The whistle that leads a samba: its pea chops the tone."""
    return [w * (0.6 + 0.4 * SINE[i * 42 * TABLE // RATE % TABLE])
            for i, w in enumerate(shape(tone(0.28, 2350, 2450, 0.02, 0.3), 0.2, 0.01))]


def kick():
    return drive(layer((1.0, tone(0.42, 190, 47, 0.028, 0.16)), (0.35, shape(noise(0.02, 1, 0.1, 0.7), 0.004))), 1.7)


def crash():
    return layer((0.9, metal(2.2, 10, 0.6, 330)), (0.4, shape(noise(2.2, 11, 0.2), 0.7)))


# name: (MIDI key, wave)
DRUMS = {
    "kick": (36, kick),
    "boom": (35, lambda: drive(tone(0.9, 150, 41, 0.05, 0.4), 1.5)),
    "snare": (38, lambda: snare(185, 290, 0.085)),
    "gated": (40, gated),
    "clap": (39, clap),
    "rim": (37, lambda: layer((0.7, tone(0.05, 1750, 1650, 0.01, 0.009)),
        (0.5, tone(0.05, 520, 480, 0.01, 0.012)))),
    "hat": (42, lambda: metal(0.12, 6, 0.022)),
    "open": (46, lambda: metal(0.5, 7, 0.13)),
    "shaker": (70, lambda: shape(noise(0.1, 8, 0.5, 0.95), 0.03, 0.018)),
    "tamb": (54, lambda: layer((0.8, metal(0.22, 14, 0.05, 900)), (0.4, metal(0.2, 15, 0.03, 1300), 0.012))),
    "crash": (49, crash),
    "ride": (51, lambda: layer((0.5, metal(0.9, 16, 0.25, 520)), (0.25, tone(0.5, 3100, 3050, 0.1, 0.12)))),
    "tomh": (50, lambda: tom(165)),
    "tomm": (47, lambda: tom(125)),
    "toml": (43, lambda: tom(88)),
    "conga": (63, lambda: tom(260)),
    "tumba": (64, lambda: tom(195)),
    "agogo": (67, lambda: agogo(1180)),
    "gonkolo": (68, lambda: agogo(820)),
    "apito": (71, apito),
    "riser": (90, riser),
    "impact": (91, impact),
}
