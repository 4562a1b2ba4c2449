"""Writes cue sheets: one JSON file with the cues of a sheet, their sounds in a folder beside it."""
import json
import os
import subprocess
from array import array

from effects import SHEETS
from synth import RATE

PEAK_LIMIT = 0.95


def write_sheet(out, name, cues):
    with open(os.path.join(out, "sound", name + ".json"), "w", encoding="utf-8") as file:
        json.dump({"name": name, "cues": cues}, file, indent=1, ensure_ascii=False)


def finish(wave, path, level, effects):
    """Through sox's effects into a file whose loudest tenth of a second has the wanted level in dB."""
    words, loop = effects.split(), "loop" in effects.split()
    words = [w for w in words if w != "loop"]
    tail = ["pad", "0", "0.6"] if "reverb" in words else []
    peak = max(max(wave), -min(wave)) or 1
    raw = ("-t", "f32", "-r", str(RATE))
    done = subprocess.run(["sox", "-V1", *raw, "-c", "1", "-", *raw, "-c", "2", "-", *tail, *words],
                          input=array("f", [w / peak * 0.4 for w in wave]).tobytes(), stdout=subprocess.PIPE, check=True)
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
    subprocess.run(["sox", "-V1", "-t", "s16", "-r", str(RATE), "-c", "2", "-", path], input=samples.tobytes(), check=True)


def build_effect(out, sheet, name):
    level, effects, make = SHEETS[sheet][1][name]
    folder = os.path.join(out, "sound", sheet)
    os.makedirs(folder, exist_ok=True)
    finish(make(), os.path.join(folder, name + ".wav"), level, effects)


def write_effects(out, sheet):
    category, sounds = SHEETS[sheet]
    cues = []
    for number, (name, (_, effects, _)) in enumerate(sounds.items(), 1):
        cues.append({"id": number, "name": name, "file": name + ".wav", "category": category, "volume": 1.0})
        if "loop" in effects.split():
            cues[-1]["loopStart"] = 0
    write_sheet(out, sheet, cues)
