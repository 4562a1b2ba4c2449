"""What the movies sound like: a quiet beat, and each note as the play sounds it."""
import sys
from pathlib import Path

sys.path[:0] = [str(Path(__file__).resolve().parent.parent / folder) for folder in ("music", "sounds")]

import effects  # noqa: E402  (needs the path above)
from draw.movies import BEAT, MOVIES, SECONDS  # noqa: E402
from drums import kick, metal, shape  # noqa: E402
from sheets import finish  # noqa: E402
from synth import RATE, mix, ping  # noqa: E402

LOUDNESS = -19  # dB: as a hit in a play


def effect(name):
    """A sound of the play, as loud as any other."""
    _, *lines = effects.read_effects()["se_ingame"][1][name]
    wave = mix([part for line in lines for part in effects.layers(line, 1)])
    peak = max(max(wave), -min(wave))
    return [w / peak for w in wave]


def hits(kind, beat, beats=0):
    """→ [(wave, loudness, seconds)]"""
    if kind != "hold":
        return [(effect(f"se_{kind}_perfect"), 1, beat * BEAT)]
    ticks = [(effect("se_hold_tick"), .2, (beat + n / 4) * BEAT) for n in range(1, int(beats * 4))]
    return [(effect("se_hold_begin"), 1, beat * BEAT), *ticks, (effect("se_hold_end"), 1, (beat + beats) * BEAT)]


def write(name, path, rounds):
    drum, hat = kick(), shape(metal(.1, 3, .03), .02)
    parts = [(drum, .3, beat * BEAT) for beat in range(4)]
    parts += [(hat, .12, (beat + .5) * BEAT) for beat in range(4)]
    parts += [(ping(note, ring=.2, bright=.05), .22, beat * BEAT) for beat, note in enumerate(("D3", "D3", "A3", "B3"))]
    # Two notes at the same time sound like one, only once.
    for kind, beat, *held in sorted({(kind, *when) for kind, _, *when in MOVIES[name]}):
        parts += hits(kind, beat, *held)
    length = int(SECONDS * RATE)
    wave = mix(parts)
    once = wave[:length] + [0.0] * (length - len(wave))
    for i, w in enumerate(wave[length:]):  # what still rings when the round begins again
        once[i] += w
    finish(once * rounds, path, LOUDNESS, "", loop=True)
