"""Reads effects.txt and makes its sounds and cue sheets."""
import inspect
import os
import re
import shutil
import zlib
from pathlib import Path

import synth
from sheets import finish, write_sheet

PLACES = {"room": "reverb 14 30 40", "hall": "reverb 35 40 70", "left": "remix 1v1 1v0.35",
    "right": "remix 1v0.35 1v1"}
NOTE = re.compile(r"[A-G][#b]?\d")


def read_effects():
    """→ {sheet: (category, {cue: its lines})}"""
    sheets = {}
    for line in Path(__file__).with_name("effects.txt").read_text("utf-8").splitlines():
        line = line.partition("# ")[0].rstrip()
        if match := re.fullmatch(r"\[(\w+)\] (\w+)", line):
            cues = {}
            sheets[match[1]] = (match[2], cues)
        elif line.startswith(" "):
            lines.append(line.split())
        elif line.strip("#"):
            name, *head = line.split()
            lines = cues[name] = [head]
    return sheets


def layers(words, seed):
    """One line of an effect → what mix() takes."""
    level, sound, *words = words
    notes = [word for word in words if NOTE.fullmatch(word)]
    numbers = dict((key, float(value)) for key, value in (word.split("=") for word in words if "=" in word))
    at, gap, drive = (numbers.pop(key, 0) for key in ("at", "gap", "drive"))
    make = getattr(synth, sound)
    parameters = inspect.signature(make).parameters
    numbers = {key: type(parameters[key].default)(value) for key, value in numbers.items()}
    if "seed" in parameters:
        numbers["seed"] = seed
    if "note" in parameters:
        waves = [make(note, **numbers) for note in notes]
    else:
        waves = [make(" ".join(notes), **numbers) if notes else make(**numbers)]
    if drive:
        waves = [synth.drive(wave, drive) for wave in waves]
    return [(wave, float(level), at + gap * i) for i, wave in enumerate(waves)]


def build_effect(out, sheet, name):
    (level, *places), *lines = read_effects()[sheet][1][name]
    parts = [part for i, line in enumerate(lines) for part in layers(line, zlib.crc32(f"{name}{i}".encode()))]
    folder = os.path.join(out, "sound", sheet)
    os.makedirs(folder, exist_ok=True)
    effects = " ".join(PLACES[place] for place in places if place != "loop")
    finish(synth.mix(parts), os.path.join(folder, name + ".wav"), float(level), effects, loop="loop" in places)


def write_sheets(out):
    for sheet, (category, sounds) in read_effects().items():
        cues = []
        for number, (name, (head, *_)) in enumerate(sounds.items(), 1):
            cues.append({"id": number, "name": name, "file": name + ".wav", "category": category, "volume": 1.0})
            if "loop" in head:
                cues[-1]["loopStart"] = 0
        write_sheet(out, sheet, cues)


def lay_noises(out):
    """The stories' noises are recorded: studio/record_noises.py makes them."""
    source, target = Path(__file__).with_name("recordings") / "se_story", Path(out, "sound", "se_story")
    shutil.copytree(source, target, dirs_exist_ok=True)
    write_sheet(out, "se_story", [
        {"id": number, "name": file.stem, "file": file.name, "category": "SYSTEM_SE", "volume": 1.0}
        for number, file in enumerate(sorted(source.glob("*.ogg")), 1)])
