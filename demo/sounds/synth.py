"""Building blocks of sound effects: small functions that give waves (lists of samples, 1.0 is loud).

The names and numbers in effects.txt are these functions and their parameters.
"""
import math
import os
import random
import re
import sys

sys.path.insert(0, os.path.join(os.path.dirname(__file__), "..", "music"))
from drums import RATE, SINE, TABLE, drive, metal, noise, shape, tone  # noqa: E402, F401

NAMES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def hertz(note):
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", note).groups()
    key = 12 * (int(octave) + 1) + NAMES[letter] + {"#": 1, "b": -1, "": 0}[sign]
    return 440 * 2 ** ((key - 69) / 12)


def mix(parts):
    """Lays waves over each other: (wave, loudness, seconds of delay)."""
    total = [0.0] * max(len(wave) + int(delay * RATE) for wave, _, delay in parts)
    for wave, level, delay in parts:
        for i, w in enumerate(wave, int(delay * RATE)):
            total[i] += w * level
    return total


def wave_of(seconds, value):
    return [value(i / RATE) for i in range(int(seconds * RATE))]


def sine(turns):
    return SINE[int(turns * TABLE) % TABLE]


def ping(note, ring=0.12, bright=0.35, attack=0.0008):
    """A soft mallet on a bar of metal or wood."""
    f = hertz(note)
    return faded(wave_of(ring * 5, lambda t: min(1, t / attack) * (
        sine(f * t) * math.exp(-t / ring) + bright * sine(f * t * 3.93) * math.exp(-t / ring * 4))))


def glow(note, seconds=1.0, attack=0.15, detune=0.004):
    """A breathing tone for shimmer and pads."""
    f = hertz(note)
    return wave_of(seconds, lambda t: min(1, t / attack) * min(1, (1 - t / seconds) * 2) * (
        sine(f * t) + sine(f * (1 + detune) * t) + 0.4 * sine(f * 2.003 * t)) / 2.4)


def brass(note, seconds=0.5, bright=5.0):
    """Two synthetic horns that open as they speak."""
    f = hertz(note)

    def value(t):
        bend = (0.064 + bright * 0.04 * min(1, t / 0.06) * math.exp(-t * 1.6)) * sine(f * t)
        level = min(1, t / 0.02) * min(1, (1 - t / seconds) * 2.5)
        return level * (sine(f * t + bend) + sine(f * 1.004 * t + bend)) / 2
    return wave_of(seconds, value)


def silence(seconds=0.1):
    return [0.0] * int(seconds * RATE)


def click(seed=1, ring=0.004, high=0.8):
    return shape(noise(0.03, seed, 0.2, high), ring)


def clack(frequency=900, ring=0.012):
    """A stick on wood: the body of a hit."""
    return mix([(tone(ring * 6, frequency * 1.6, frequency, 0.004, ring), 0.8, 0), (click(3), 0.5, 0)])


def snap(ring=0.012, start=2400.0, end=900.0):
    """A tick that fits every song: it falls too fast to have a pitch."""
    return tone(ring * 6, start, end, ring * 0.7, ring)


def hiss(ring=0.03, low=0.4, high=0.9, seed=12):
    """A grain of a shaker; a higher 'low' makes it finer."""
    return shape(noise(ring * 6, seed, low, high), ring)


def whoosh(seconds=0.5, start=0.03, end=0.4, peak=0.6, seed=4):
    """Air rushing past: noise whose filter glides, loudest at 'peak' of its length."""
    dice, a, b, wave = random.Random(seed), 0.0, 0.0, []
    count = int(seconds * RATE)
    for i in range(count):
        x = i / count
        cut = start * (end / start) ** x
        a += cut * (dice.uniform(-1, 1) - a)
        b += cut * 0.3 * (a - b)
        level = (x / peak if x < peak else (1 - x) / (1 - peak)) ** 1.5
        wave.append((a - b) * level / cut ** 0.5 * 0.6)
    return wave


def sparkle(notes, count=14, seconds=0.7, seed=6, ring=0.07):
    """Many small pings that rise through the notes."""
    dice, names, parts = random.Random(seed), notes.split(), []
    for i in range(count):
        note = names[min(len(names) - 1, int(i / count * len(names) + dice.random()))]
        parts.append((ping(note, ring, 0.2), dice.uniform(0.16, 0.26), seconds * i / count + dice.uniform(0, 0.02)))
    return mix(parts)


def crowd(seconds=2.5, voices=26, swell=0.4, seed=8):
    """A hall that cheers: many open vowels of different height, and the air around them."""
    dice = random.Random(seed)
    throats = [cheer(dice.uniform(180, 620), dice.uniform(0.5, 0.9) * seconds, dice.uniform(0.9, 1.25), dice.choice((2, 3, 4)))
               for _ in range(8)]
    parts = [(throats[i % 8], 0.32 / voices ** 0.5, dice.uniform(0, swell)) for i in range(voices)]
    air = noise(seconds, seed, 0.05, 0.35)
    air = [a * min(1, i / RATE / swell) * (1 - i / len(air)) for i, a in enumerate(air)]
    return mix([*parts, (air, 0.5, 0)])


def cheer(pitch, seconds, lift, vowel):
    """One voice that begins at a pitch and lifts it."""
    def value(t):
        x = t / seconds
        turns = pitch * t * (1 + (lift - 1) * x / 2) + 0.3 * sine(5.5 * t)
        return min(1, x * 8) * (1 - x) * (sine(turns) + 0.7 * sine(turns * vowel) + 0.35 * sine(turns * 5))
    return wave_of(seconds, value)


def applause(seconds=2.0, rate=160, seed=9):
    dice, hand = random.Random(seed), shape(noise(0.04, 10, 0.1, 0.5), 0.009)
    total = [0.0] * int((seconds + 0.1) * RATE)
    for _ in range(int(rate * seconds)):
        at, level = dice.random() ** 0.8 * seconds, dice.uniform(0.1, 0.5)
        for i, h in enumerate(hand, int(at * RATE * (1 - 0.02))):
            total[i] += h * level * (1 - at / seconds) ** 0.5
    return total


def faded(wave, seconds=0.008):
    count = min(len(wave), int(seconds * RATE))
    return wave[:-count] + [w * (count - i) / count for i, w in enumerate(wave[-count:])]


def pulse(notes, seconds=1.0, rate=8, edge=2):
    """A loop of even pulses; a higher edge makes them shorter, 0 lets them swell and fade."""
    turns = [round(hertz(note) * seconds) / seconds for note in notes.split()]  # whole ones, so that it closes
    wave = []
    for i in range(int(seconds * RATE)):
        x = i / RATE * rate % 1
        level = (1 - x) ** edge if edge else 0.6 + 0.4 * SINE[int(x * TABLE)]
        wave.append(level * sum(0.65 ** n * SINE[int(f * i / RATE * TABLE) % TABLE] for n, f in enumerate(turns)))
    return wave


def round_off(wave, seconds):
    """Fades the last seconds into the first, so that the sound can go round."""
    blend = int(seconds * RATE)
    for i in range(blend):
        wave[i] = wave[i] * (i / blend) ** 0.5 + wave[len(wave) - blend + i] * (1 - i / blend) ** 0.5
    return wave[:-blend]


def shimmer(seconds=1.0, rate=8, seed=13):
    """A loop of fine noise that breathes evenly."""
    wave = round_off(noise(seconds + 0.1, seed, 0.5, 0.9), 0.1)
    return [w * (0.6 + 0.4 * SINE[int(i / RATE * rate % 1 * TABLE)]) for i, w in enumerate(wave)]


def hall(seconds=12.0, voices=150, seed=14):
    """A loop of a crowd that listens: voices far away, some of them calling."""
    dice = random.Random(seed)
    throats = [cheer(dice.uniform(160, 520), dice.uniform(0.5, 1.1), dice.uniform(0.85, 1.25), dice.choice((2, 3, 4)))
               for _ in range(10)]
    total = [6 * n for n in round_off(noise(seconds + 1, seed, 0.02, 0.03), 1)]
    for i in range(voices):
        at, level = dice.randrange(len(total)), dice.uniform(0.03, 0.2) ** 1.3
        for k, value in enumerate(throats[i % len(throats)], at):
            total[k % len(total)] += value * level
    return total


def rattle(seconds=1.0, count=20, seed=41):
    """Rings running along a rail, slower and slower."""
    return mix([(click(seed + i, 0.003, 0.5), 1, seconds * (i / count) ** 1.2) for i in range(count)])


def city(seconds=16.0, seed=51):
    """A quiet street at night that can go round for ever: hum and passing cars."""
    hum, cars = noise(seconds, seed, 0.004, 0.02), noise(seconds, seed + 1, 0.02, 0.08)
    wave = []
    for i, (h, c) in enumerate(zip(hum, cars)):
        x = i / len(hum)
        near, far = (max(0, SINE[int((x * turns + start) % 1 * TABLE)]) for turns, start in ((3, 0.9), (2, 0.4)))
        wave.append(3.5 * h + c * (3 * near ** 3 + 1.6 * far ** 5))
    return round_off(wave, 1)
