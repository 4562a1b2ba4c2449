"""Who plays: sound fonts, synthesizers, guitar amplifiers and computed drums turn notes into sound.

A score is a list of (second, length, key, velocity, beat).
"""
import ctypes
import functools
import hashlib
import inspect
import os
import random
import tempfile

import drums
import numpy as np
from desk import RATE, eq, fit, level, pan, plug, read_wave, run
from workshop import take

HERE = os.path.dirname(os.path.abspath(__file__))
FONT = "/usr/share/sounds/sf3/MuseScore_General_Full.sf3"


def kept(play):
    """Remembers what a player gave for the same notes, so that a new mix waits for nobody."""
    @functools.wraps(play)
    def remembering(*part):
        print_ = hashlib.sha1((inspect.getsource(play) + repr(part)).encode()).hexdigest()
        path = take(print_)
        if not os.path.exists(path):
            np.save(path + f".{os.getpid()}.npy", play(*part).astype(np.float16))
            os.replace(path + f".{os.getpid()}.npy", path)
        return np.load(path).astype(np.float32)
    return remembering


# --- sound font -----------------------------------------------------------------------------------

@functools.cache
def fluidsynth():
    """The library and a synthesizer with the font: to load it takes longer than to play a part."""
    fluid, number = ctypes.CDLL("libfluidsynth.so.3"), ctypes.c_double
    fluid.new_fluid_settings.restype = fluid.new_fluid_synth.restype = ctypes.c_void_p
    settings = ctypes.c_void_p(fluid.new_fluid_settings())
    for name, value in (("sample-rate", RATE), ("gain", 0.6)):
        fluid.fluid_settings_setnum(settings, f"synth.{name}".encode(), number(value))
    for name, value in (("dynamic-sample-loading", 1), ("polyphony", 512), ("reverb.active", 0), ("chorus.active", 0)):
        fluid.fluid_settings_setint(settings, f"synth.{name}".encode(), value)
    synth = ctypes.c_void_p(fluid.new_fluid_synth(settings))
    if fluid.fluid_synth_sfload(synth, FONT.encode(), 1) < 0:
        raise RuntimeError(f"{FONT} can't be loaded")
    return fluid, synth


@kept
def font(score, frames, program=0, bank=0, bend=0, kit=False):
    """bend: cents from below which long notes are pulled up before they shake, as on a guitar."""
    fluid, synth = fluidsynth()
    channel, events, dice = 9 if kit else 0, [], random.Random(len(score))  # events: (second, order, call, values)
    for start, length, key, velocity, *_ in score:
        if bend:
            events += [(start + i * 0.01, 0, "pitch_bend", wheel(-bend * (1 - i / 8) ** 2))
                       for i in range(9 if length > 0.3 else 0)]
            events += [(start + t, 0, "cc", 1, depth) for t, depth in ((0, 0), (0.3, 50), (0.45, 90)) if t < length]
        if kit:  # no stroke sounds like the one before
            events.append((start, 1, "pitch_bend", wheel(dice.gauss(0, 9))))
        events.append((start, 2, "noteon", key, int(min(127, max(1, velocity)))))
        events.append((start + max(0.03, length) - 0.0005, 0, "noteoff", key))

    out, done = np.zeros((frames, 2), np.float32), 0
    wave = out.ctypes.data_as(ctypes.c_void_p)

    def play_to(frame):
        fluid.fluid_synth_write_float(synth, frame - done, wave, done * 2, 2, wave, done * 2 + 1, 2)
        return frame

    fluid.fluid_synth_system_reset(synth)
    fluid.fluid_synth_bank_select(synth, channel, 128 if kit else bank)
    fluid.fluid_synth_program_change(synth, channel, program)
    for second, _, call, *values in sorted(events):
        done = play_to(max(done, min(frames, int(second * RATE))))
        getattr(fluid, "fluid_synth_" + call)(synth, channel, *values)
    play_to(frames)
    return out


def wheel(cents):
    return min(16383, 8192 + round(cents * 40.96))


# --- synthesizers and computed drums --------------------------------------------------------------

@kept
def csound(score, frames, name, orchestra):
    with tempfile.TemporaryDirectory() as work:
        with open(work + "/a.sco", "w") as file:
            file.writelines(f'i "{name}" {start:.4f} {length:.4f} {key} {velocity / 127:.3f}\n'
                            for start, length, key, velocity, *_ in score)
            file.write(f"e {frames / RATE:.3f}\n")
        with open(work + "/a.orc", "w") as file:
            file.write(orchestra)
        run("csound", "-d", "-m0", "-W", "-f", f"-o{work}/a.wav", work + "/a.orc", work + "/a.sco")
        return fit(read_wave(work + "/a.wav"), frames)


def synth(score, frames, name):
    """An instrument of synth.orc. What the others there do changes nothing for it."""
    with open(HERE + "/synth.orc") as file:
        shared, *voices = file.read().split("\ninstr ")
    own = next(text for text in voices if text.split()[0] == name)
    return csound(score, frames, name, f"{shared}\ninstr {own}")


def machine(score, frames, name):
    """One of the game's computed drums."""
    wave, out = np.array(drums.DRUMS[name][1](), np.float32), np.zeros((frames, 2), np.float32)
    wave /= abs(wave).max()
    for start, _, _, velocity, *_ in score:
        at = int(start * RATE)
        part = wave[:max(0, frames - at)]
        out[at:at + len(part)] += part[:, None] * (velocity / 110) ** 1.5
    return out


# --- guitars --------------------------------------------------------------------------------------

def again(score, seed, loose=0.005):
    """The same part played a second time: doubled guitars are two performances."""
    dice, chords = random.Random(seed), {}
    for start, *_ in score:
        chords.setdefault(round(start, 2), (dice.gauss(0, loose), dice.gauss(0, 6)))
    return [(max(0, start + chords[round(start, 2)][0] + dice.uniform(0, 0.004)), length, key,
             velocity + chords[round(start, 2)][1] + (8 if beat % 1 == 0 else -6), beat)
            for start, length, key, velocity, beat in score]


def amp(score, frames, program, settings, bend=0):
    """Short strokes are damped with the hand; both kinds go through one amplifier, not too hot: it would hiss."""
    damped = [note for note in score if note[1] < 0.1]
    strings = font([note for note in score if note[1] >= 0.1], frames, program, 0, bend)
    if damped:
        strings = strings + font(damped, frames, 28) * 1.3
    wave = plug(level(strings[:, :1].repeat(2, 1), -22)[:, :1], "amp " + settings)
    return np.column_stack([wave[:, 0]] * 2)


BRITISH = "PreGain=2 Distortion=20 Drive=0.5 t_model=4 c_model=8"
MODERN = "PreGain=-4 Distortion=25 Drive=0.4 model=10 t_model=9 c_model=0"


def wall(score, frames):
    """Two players with an amplifier each, left and right."""
    left = amp(again(score, 11), frames, 27, BRITISH)
    right = amp(again(score, 12), frames, 25, MODERN)
    return sum(pan(level(eq(side, "cut 100", "bell 300 -2 1", "bell 1300 3 0.8", "top 9500"), -22), place)
               for side, place in ((left, -0.92), (right, 0.92)))
