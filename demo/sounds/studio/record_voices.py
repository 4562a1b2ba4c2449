#!/usr/bin/python3
"""Records what the artists say: their calls and the lines of the stories, whatever has changed since the last time.

    record_voices.py                                  all that has changed
    record_voices.py vo_c001 story_01_01/01_01_012    these again, changed or not

It works in the songs' studio, and says which packages are missing there.
"""
import functools
import json
import re
import sys
import tempfile
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

from acoustics import HERE, RATE, eq, in_room, keep, noise, np

from desk import band, level, load, run, warm
from scipy import signal
from singer import VOICE, breathe, sing
from song import Singer, read_song
from voices import RECORDINGS, read_prints, read_stories, read_voices

# How festival says what it doesn't know.
NAMES = {"koharu": "k ow 0 - hh aa 1 - r uw 0", "noa": "n ow 1 - ax 0", "riku": "r iy 1 - k uw 0",
         "reika": "r ey 1 - k ax 0", "sei": "s ey 1", "towa": "t ow 1 - w ax 0", "ren": "r eh n 1",
         "itsuki": "ih t 0 - s uw 1 - k iy 0", "yuzu": "y uw 1 - z uw 0", "shizuku": "sh iy 1 - z uw 0 - k uw 0",
         "nagi": "n aa 1 - g iy 0", "io": "iy 1 - ow 0", "kaede": "k ay 0 - eh 1 - d ey 0",
         "oribe": "ow 0 - r iy 1 - b ey 0", "vantrel": "v ae n 1 - t r eh l 0", "shh": "sh sh ax 0"}
SCHEME = """(voice_cmu_us_slt_arctic_hts)
(define (write-sounds text file)
  (let ((utt (eval (list 'Utterance 'Text text))))
    (mapcar (lambda (step) (step utt)) (list Initialize Text Token_POS Token POS Phrasify Word Pauses Intonation
        PostLex Duration Int_Targets))
    (hts_dump_feats utt hts_feats_list file)))
"""
# What a face does to a voice: half-tones, liveliness, speed.
FACES = {"laugh": (1.2, 1.15, 1.05), "smile": (0.5, 1.05, 1), "wide": (1.5, 1.25, 1.04), "angry": (0.8, 1.2, 1.06),
         "sad": (-1, 0.8, 0.92), "soft": (-0.6, 0.85, 0.94), "shy": (-0.2, 0.85, 0.93), "think": (0, 0.9, 0.95),
         "shut": (-0.6, 0.8, 0.92), "wink": (0.8, 1.2, 1.03)}
LOUDNESS = -20  # dB of the loud parts: above the music that steps back, below the effects' peaks


def said(words):
    """The words as festival reads them best."""
    words = re.sub(r"(\d+):0(\d)", r"\1 oh \2", words)
    words = re.sub(r"(\d+):(\d\d)", r"\1 \2", words)
    words = re.sub(r'[♪"*]|^\W+', "", words).replace("...", ",")
    return words.strip(" ,") or "hm"


def speak(lines, work):
    """lines: [(words, settings of speak.cpp)] → sounds, all of them said in one go"""
    names = ""
    for name, sounds in NAMES.items():
        syllables = " ".join(f"(({s[:-2]}) {s[-1]})" for s in sounds.split(" - "))
        names += f"(lex.add.entry '(\"{name}\" n ({syllables})))\n"
    dumps = "".join(f'(write-sounds "{said(words)}" "{work}/{i}.lab")\n' for i, (words, _) in enumerate(lines))
    Path(work, "lines.scm").write_text(SCHEME.replace("\n(define", "\n" + names + "(define", 1) + dumps)
    run("festival", "-b", f"{work}/lines.scm")
    run("g++", "-std=c++20", "-O2", str(HERE / "speak.cpp"), "-o", f"{work}/speak", "-lHTSEngine")
    jobs = "".join(f"{work}/{i}.lab {work}/{i}.wav {settings}\n" for i, (_, settings) in enumerate(lines))
    run(f"{work}/speak", VOICE, input=jobs)
    return [load(f"{work}/{i}.wav")[:, 0] for i in range(len(lines))]


@functools.cache
def songbook():
    return read_song(str(HERE / "sung.song"))


def section_of(words):
    """The part of the songbook that has these words."""
    letters = lambda text: re.sub("[^a-z]", "", text.lower())
    for name in songbook().sections:
        bars = [bar for bar in songbook().bars if bar.section == name]
        start, end = bars[0].beat, bars[-1].beat + bars[-1].beats
        notes = [n for n in songbook().notes if n.syllable and start <= n.beat < end]
        if letters("".join(n.syllable for n in notes)) == letters(words):
            return songbook().seconds(start), songbook().seconds(notes[-1].beat + notes[-1].length) + 0.4
    raise ValueError(f"sung.song has no melody for: {words}")


@functools.cache
def whole_songbook(throat, octave):
    song = songbook()
    return sing(song, Singer("lead", octave=octave, throat=throat), int((song.seconds(song.beats) + 1) * RATE))[:, 0]


def settings(voice, line):
    """The voice's own settings, moved by the face and the sentence."""
    height, range_, speed = FACES.get(line.face, (0, 1, 1))
    question = line.words.rstrip('" ').endswith("?") and not re.match(r"\W*(wh|how)", line.words.lower())
    rise = 4 if question else 0
    if line.words.rstrip('" ').endswith("!"):
        height, range_ = height + 0.6, range_ * 1.1
    number = lambda key, default: float(voice.get(key, default))
    return (f"throat={voice['throat']} height={number('height', 0) + height:.2f} "
            f"range={number('range', 1) * range_:.3f} speed={number('speed', 1) * speed:.3f} rise={rise}")


def heard(sound, way):
    """Through what a line is heard."""
    hiss = noise(len(sound) / RATE + 0.01, "cut 900", "top 6000")[:len(sound)]
    if way == "phone":
        return warm(eq(sound, "cut 380", "top 3200", "bell 1400 5 1") * 6, 1.5) + hiss * 0.004
    if way == "recorder":
        return warm(eq(sound, "cut 260", "top 4200", "bell 900 4 0.8") * 3, 1.2)
    if way == "tape":
        frames = np.arange(len(sound))
        sound = np.interp(frames + 22 * np.sin(frames / RATE * 4.4), frames, sound[:, 0])[:, None]
        return warm(eq(sound, "cut 220", "top 5200", "bell 1800 3 0.8") * 3, 1.4) + hiss * 0.012
    if way == "new":
        return eq(sound, "cut 300", "bell 2600 5 0.7")
    return sound


def calm(sound):
    """The vocoder bursts where a vowel is cut short, as in "up": what is far above the rest goes down into it."""
    shape = np.sqrt(np.maximum(1e-12, signal.sosfiltfilt(band("low", 40, 1), sound ** 2)))
    most = 1.8 * np.percentile(shape[shape > shape.max() * 0.01], 80)
    return sound * np.minimum(1, most / shape) ** 1.5


def finish(sound, breath, way):
    """A raw voice becomes one in a room: with breath, without booming, all equally loud."""
    sound = breathe(calm(sound))
    if breath:
        shape = np.sqrt(np.maximum(0, signal.sosfiltfilt(band("low", 40, 1), sound ** 2)))
        sound = sound + breath * 0.3 * shape * noise(len(sound) / RATE + 0.01, "cut 3500")[:len(sound), 0]
    loud = np.flatnonzero(np.abs(sound) > np.abs(sound).max() * 0.015)
    sound = sound[max(0, loud[0] - RATE // 50):loud[-1] + RATE // 12]
    sound = eq(sound[:, None], "cut 90", "bell 300 -2 0.8", "bell 3200 2.5 0.7", "high 7000 3")
    sound = level(heard(in_room(sound, 0.17, -21), way), LOUDNESS)
    fade = RATE // 50
    sound[-fade:] *= np.linspace(1, 0, fade)[:, None]
    return warm(sound, 1.1)


def perform(part):
    """Records some lines: [(sheet, name, line)]"""
    voices = {name: dict(word.split("=") for word in sound.split()) for name, (_, sound) in read_voices()[0].items()}
    spoken, jobs = [], []
    for sheet, name, line in part:
        speaker = "Reika" if line.heard_as == "tape" else line.speaker
        everybody = [v for n, v in voices.items() if n not in ("Everybody", "Line 7")]
        who = everybody if speaker == "Everybody" else [voices[speaker]]
        jobs.append((sheet, name, line, who, len(spoken)))
        if "♪" not in line.words:
            spoken += [(line.words, settings(voice, line)) for voice in who]
    with tempfile.TemporaryDirectory() as work:
        sounds = speak(spoken, work)
    for sheet, name, line, who, first in jobs:
        if "♪" in line.words:
            start, end = section_of(line.words)
            octave = -2 if float(who[0]["height"]) < -4 else -1
            sound = whole_songbook(float(who[0]["throat"]), octave)[int(start * RATE):int(end * RATE)]
        else:
            own = sounds[first:first + len(who)]
            sound = sum(np.pad(s, (0, max(map(len, own)) - len(s))) for s in own)
        sound = finish(sound, float(who[0].get("breath", 0)), line.heard_as)
        keep(sound, RECORDINGS / sheet / f"{name}.ogg", rate=24000, quality=1)
    return len(part)


def main():
    voices, calls = read_voices()
    sheets = {**calls, **read_stories()}
    wanted, changed = set(sys.argv[1:]), []
    for sheet, lines in sheets.items():
        prints = read_prints(sheet)
        for name, line in lines.items():
            print_ = line.print(voices[line.speaker][1])
            if wanted & {sheet, f"{sheet}/{name}"} if wanted else prints.get(name) != print_:
                changed.append((sheet, name, line))
    parts = [changed[i:i + 24] for i in range(0, len(changed), 24)]
    with ProcessPoolExecutor(4) as pool:
        for part, _ in zip(parts, pool.map(perform, parts)):
            for sheet, name, line in part:
                prints = read_prints(sheet) | {name: line.print(voices[line.speaker][1])}
                lines = sheets[sheet]
                for gone in [old for old in prints if old not in lines]:
                    (RECORDINGS / sheet / f"{gone}.ogg").unlink(missing_ok=True)
                kept = {name: prints[name] for name in lines if name in prints}
                (RECORDINGS / sheet / "made-of.json").write_text(json.dumps(kept, indent=0))
            print(f"{len(part)} lines, the last one {part[-1][0]}/{part[-1][1]}", flush=True)


if __name__ == "__main__":
    main()
