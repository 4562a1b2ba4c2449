"""Building blocks of sound effects: small functions that give waves (lists of samples, 1.0 is loud).

Waves are laid over each other with mix(); everything with a pitch takes note names such as "A5".
"""
import math
import os
import random
import re
import sys

sys.path.insert(0, os.path.join(os.path.dirname(__file__), "..", "music"))
from instruments import RATE, SINE, TABLE, drive, metal, noise, shape, tone  # noqa: E402

NAMES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def hertz(note):
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", note).groups()
    key = 12 * (int(octave) + 1) + NAMES[letter] + {"#": 1, "b": -1, "": 0}[sign]
    return 440 * 2 ** ((key - 69) / 12)


def mix(*parts):
    """Parts: waves, or (wave, level), or (wave, level, seconds of delay)."""
    parts = [(part, 1.0, 0.0) if isinstance(part, list) else (part + (0.0,))[:3] for part in parts]
    total = [0.0] * max(len(wave) + int(delay * RATE) for wave, _, delay in parts)
    for wave, level, delay in parts:
        for i, w in enumerate(wave, int(delay * RATE)):
            total[i] += w * level
    return total


def run(sound, notes, gap, level=0.5, fade=0.0):
    """The same sound on several notes, one after the other."""
    return mix(*[(sound(note), level * (1 - fade * i), gap * i) for i, note in enumerate(notes.split())])


def ping(note, ring=0.12, bright=0.35, attack=0.0008):
    """A soft mallet on a bar of metal or wood."""
    f, wave = hertz(note), []
    for i in range(int(RATE * ring * 5)):
        t = i / RATE
        x = f * t * TABLE
        value = SINE[int(x) % TABLE] * math.exp(-t / ring) + bright * SINE[int(x * 3.93) % TABLE] * math.exp(-t / ring * 4)
        wave.append(value * min(1, t / attack))
    return faded(wave)


def glow(note, seconds=1.0, attack=0.15, detune=0.004):
    """A breathing chord tone for shimmer and pads."""
    f, wave = hertz(note), []
    for i in range(int(RATE * seconds)):
        t = i / RATE
        level = min(1, t / attack) * min(1, (seconds - t) / (seconds * 0.5))
        wave.append(level * (SINE[int(f * t * TABLE) % TABLE] + SINE[int(f * (1 + detune) * t * TABLE) % TABLE]
                             + 0.4 * SINE[int(f * 2.003 * t * TABLE) % TABLE]) / 2.4)
    return wave


def brass(note, seconds=0.5, bright=5):
    """A synthetic section that opens as it speaks."""
    f, wave = hertz(note), []
    for i in range(int(RATE * seconds)):
        t = i / RATE
        level = min(1, t / 0.02) * min(1, (seconds - t) / (seconds * 0.4))
        bend = (0.4 + bright * 0.25 * min(1, t / 0.06) * math.exp(-t * 1.6)) * SINE[int(f * t * TABLE) % TABLE]
        wave.append(level * (SINE[int((f * t + bend / 6.2832) * TABLE) % TABLE] + SINE[int((f * 1.004 * t + bend / 6.2832) * TABLE) % TABLE]) / 2)
    return wave


def click(seed=1, ring=0.004, high=0.8):
    return shape(noise(0.03, seed, 0.2, high), ring)


def clack(frequency=900, ring=0.012):
    """A stick on wood: the body of a hit."""
    return mix((tone(ring * 6, frequency * 1.6, frequency, 0.004, ring), 0.8), (click(3), 0.5))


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
    dice, names = random.Random(seed), notes.split()
    return mix(*[(ping(names[min(len(names) - 1, int(i / count * len(names) + dice.random()))], ring, 0.2), 0.16 + 0.1 * dice.random(),
                  seconds * i / count + 0.02 * dice.random()) for i in range(count)])


def crowd(seconds=2.5, voices=26, swell=0.4, seed=8):
    """A hall that cheers: many open vowels of different height, with hands under them."""
    dice, total = random.Random(seed), [0.0] * int(seconds * RATE)
    for _ in range(voices):
        f, start = dice.uniform(180, 620), dice.uniform(0, swell)
        length, lift = dice.uniform(0.5, 0.9) * (seconds - start), dice.uniform(0.9, 1.25)
        phase, vowel = dice.random(), dice.uniform(2.2, 4.5)
        first, count = int(start * RATE), int(length * RATE)
        for i in range(count):
            x = i / count
            phase += f * (1 + (lift - 1) * x) * (1 + 0.01 * SINE[int(i * 5.5 * TABLE / RATE) % TABLE]) / RATE
            p = int(phase * TABLE)
            total[first + i] += min(1, x * 8) * (1 - x) * (SINE[p % TABLE] + 0.7 * SINE[int(p * round(vowel)) % TABLE] + 0.35 * SINE[p * 5 % TABLE])
    air = noise(seconds, seed, 0.05, 0.35)
    return [t / voices ** 0.5 * 0.32 + 0.5 * a * min(1, i / RATE / swell) * (1 - i / len(total)) for i, (t, a) in enumerate(zip(total, air))]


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


def endless(seconds, level):
    """A loop from a function of time that repeats after 'seconds'."""
    return [level(i / RATE) for i in range(int(seconds * RATE))]


def sin(turns):
    return SINE[int(turns * TABLE) % TABLE]
