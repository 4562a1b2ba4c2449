"""Writes cue sheets: one JSON file with the cues of a sheet, their sounds in a folder beside it."""
import json
import os
import subprocess
from array import array

from synth import RATE

PEAK_LIMIT = 0.95


def write_sheet(out, name, cues):
    with open(os.path.join(out, "sound", name + ".json"), "w", encoding="utf-8") as file:
        json.dump({"name": name, "cues": cues}, file, indent=1, ensure_ascii=False)


def finish(wave, path, level, effects, loop=False):
    """Through sox's effects into a file whose loudest tenth of a second has the wanted level in dB."""
    tail = ["pad", "0", "0.6"] if "reverb" in effects else []
    peak = max(max(wave), -min(wave)) or 1
    dry = array("f", [w / peak * 0.4 for w in wave])
    raw = ("-t", "f32", "-r", str(RATE))
    done = subprocess.run(["sox", "-V1", *raw, "-c", "1", "-", *raw, "-c", "2", "-", *tail, *effects.split()],
                          input=dry.tobytes(), stdout=subprocess.PIPE, check=True)
    sound = array("f", done.stdout)
    window = RATE // 10 * 2
    loudest = max(sum(s * s for s in sound[i:i + window]) / window for i in range(0, len(sound), window // 2)) ** 0.5
    gain = 10 ** (level / 20) / (loudest or 1)
    gain = min(gain, PEAK_LIMIT / (max(max(sound), -min(sound)) or 1))
    samples = array("h", [int(s * gain * 32767) for s in sound])
    if not loop:
        last = next((i for i in range(len(samples) - 1, 0, -1) if abs(samples[i]) > 12), 0)
        samples = samples[:max(960, (last // 2 + 1) * 2)]
        fade = min(1200, len(samples))
        for i in range(fade):
            samples[-1 - i] = samples[-1 - i] * i // fade
    subprocess.run(["sox", "-V1", "-t", "s16", "-r", str(RATE), "-c", "2", "-", path],
                   input=samples.tobytes(), check=True)
