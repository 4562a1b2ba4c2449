"""A singer: festival turns words into sounds, a speaking voice says them in the tune's time and at its pitch."""
import functools
import random
import re
import subprocess
import tempfile

import numpy as np
from desk import RATE, band, read_wave, run
from players import kept
from scipy import signal
from workshop import tool

VOICE = "/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice"
SCHEME = """(voice_cmu_us_slt_arctic_hts)
(define (dump text file)
  (let ((utt (utt.synth (eval (list 'Utterance 'Text text)))) (f (fopen (string-append file ".seg") "w")))
    (hts_dump_feats utt hts_feats_list (string-append file ".lab"))
    (mapcar (lambda (s) (format f "%s %f %s %s\\n" (item.name s) (item.feat s "segment_duration")
        (item.feat s "R:SylStructure.parent.id") (item.feat s "ph_vc"))) (utt.relation.items utt 'Segment))
    (fclose f)))
"""
FRAME = 0.005  # seconds between two values of the pitch
LEAD = 0.25    # seconds of silence before a phrase
BREATH = 0.12  # what the last note of a phrase gives for it


def phrases(song, tune):
    """The words of a tune, cut where she breathes: after a comma or a rest.
    → [(text, [notes of a syllable])]; a syllable may last several notes."""
    text, syllables, last = "", [], None
    for note in (n for n in song.notes if n.track == tune and n.syllable):
        rest = last and song.seconds(note.beat) - song.seconds(last.beat + last.length) > 0.3
        if syllables and (rest or last.syllable[-1] in ",.:?!"):
            yield text, syllables
            text, syllables = "", []
        if note.syllable == "_":
            syllables[-1].append(note)
        else:
            text += note.syllable[:-1] if note.syllable[-1] == "-" else note.syllable + " "
            syllables.append([note])
        last = note
    if syllables:
        yield text, syllables


@functools.cache
def spoken(texts):
    """→ for each text the sounds of its pauses, and its syllables: lists of (label, seconds, is vowel)"""
    return list(speak(texts))


def speak(texts):
    with tempfile.TemporaryDirectory() as work:
        with open(work + "/a.scm", "w") as file:
            plain = [re.sub(r"[^a-z' ]", "", text.lower()).replace("every ", "evry ") for text in texts]
            file.write(SCHEME + "".join(f'(dump "{text}" "{work}/{i}")\n' for i, text in enumerate(plain)))
        run("festival", "-b", work + "/a.scm")
        for i in range(len(texts)):
            syllables, pauses, last = [], [], None
            with open(f"{work}/{i}.lab") as labels, open(f"{work}/{i}.seg") as segments:
                for label, segment in zip(labels, segments):
                    name, seconds, syllable, kind = segment.split()
                    if name == "pau":
                        pauses.append(label.split()[2])
                        continue
                    if syllable != last:
                        syllables.append([])
                    last = syllable
                    syllables[-1].append((label.split()[2], float(seconds), kind == "+"))
            yield (pauses[0], pauses[-1]), syllables


def place(syllables, starts, ends):
    """Vowels start with their notes; what is spoken before them takes its time from the note before.
    → [(label, from, to)]"""
    vowels = [next(i for i, sound in enumerate(s) if sound[2]) for s in syllables]
    short = lambda sounds: [(label, min(seconds, 0.16) * 1.15) for label, seconds, _ in sounds]
    before = [short(s[:v]) for s, v in zip(syllables, vowels)]
    after = [short(s[v + 1:]) for s, v in zip(syllables, vowels)]
    length = lambda sounds: sum(seconds for _, seconds in sounds)
    times = []

    def say(sounds, at, end):
        stretch = (end - at) / max(1e-6, length(sounds))
        for label, seconds in sounds:
            times.append((label, at, at + seconds * stretch))
            at += seconds * stretch

    say(before[0], starts[0] - length(before[0]), starts[0])
    for i, syllable in enumerate(syllables):
        start, end = starts[i], ends[i]
        if i + 1 < len(syllables):
            end = starts[i + 1] - min(length(before[i + 1]), (starts[i + 1] - start) * 0.55)
        vowel_end = end - min(length(after[i]), (end - start) * 0.55)
        times.append((syllable[vowels[i]][0], start, vowel_end))
        say(after[i], vowel_end, end)
        if i + 1 < len(syllables):
            say(before[i + 1], end, starts[i + 1])
    return times


def pitch(notes, start, frames, dice):
    """The logarithm of the frequency in each frame: slides between notes, a scoop into the phrase, and what is
    held begins to shake. notes: (second, length, key)"""
    cents, frame = np.zeros(frames), lambda second: max(0, round((second - 0.03 - start) / FRAME))
    for second, _, key in notes:
        cents[frame(second):] = key * 100
    cents[:frame(notes[0][0])] = notes[0][2] * 100 - 90
    cents = np.convolve(np.pad(cents, 8, "edge"), np.hanning(17) / np.hanning(17).sum(), "valid")
    time = np.arange(frames) * FRAME
    for second, length, _ in notes:
        held = time - (second - start)
        grown = np.clip((held - 0.22) / 0.35, 0, 1) * (held < length) * (length > 0.38)
        cents += grown * 28 * np.sin(2 * np.pi * dice.uniform(5.4, 6.0) * held)
    wander = np.arange(0, time[-1] + 1, 0.2)
    cents += 7 * np.interp(time, wander, [dice.gauss(0, 1) for _ in wander])
    return np.log(440) + (cents - 6900) / 1200 * np.log(2)


def breathe(voice):
    """A vocoder buzzes where a throat has breath: above 4 kHz half of the sound becomes noise of the same shape."""
    above = band("high", 4200, 3)
    high = signal.sosfiltfilt(above, voice)
    noise = signal.sosfiltfilt(above, np.random.default_rng(3).normal(0, 1, len(voice)))
    shape = np.sqrt(np.maximum(0, signal.sosfiltfilt(band("low", 60, 1), high ** 2)))
    return voice - 0.45 * high + 0.6 * noise * shape


@kept
def perform(lines, frames, throat, seed):
    """lines: [(text, [seconds of the syllables' starts], [ends], [(second, length, key)])]"""
    out = np.zeros(frames)
    with tempfile.TemporaryDirectory() as work:
        said = spoken(tuple(line[0] for line in lines))
        for (text, starts, ends, notes), ((before, behind), syllables) in zip(lines, said):
            if len(syllables) != len(starts):
                raise ValueError(f"'{text}' has {len(syllables)} syllables for festival, {len(starts)} in the song")
            times = place(syllables, starts, ends)
            start, end = times[0][1] - LEAD, times[-1][2] + 0.2
            ticks = lambda second: round((second - start) / FRAME)
            with open(work + "/a.lab", "w") as file:
                for label, a, b in [(before, start, times[0][1]), *times, (behind, times[-1][2], end)]:
                    file.write(f"{ticks(a) * 50000} {max(ticks(a) + 1, ticks(b)) * 50000} {label}\n")
            np.savetxt(work + "/a.pitch", pitch(notes, start, ticks(end) + 20, random.Random(f"{seed}{text}")))
            subprocess.run([tool("sing"), VOICE, work + "/a.lab", work + "/a.pitch", work + "/a.wav", str(throat)],
                           check=True, stderr=subprocess.DEVNULL)
            run("sox", "-V1", work + "/a.wav", "-r", str(RATE), "-e", "float", "-b", "32", work + "/b.wav")
            at = round(start * RATE)
            voice = read_wave(work + "/b.wav")[max(0, -at):, 0][:max(0, frames - at)]
            out[max(0, at):max(0, at) + len(voice)] += voice
    return breathe(out)[:, None]


def sing(song, singer, frames, seed=1, second=False, loose=0.0):
    """One performance. Others than the first are the choir's: a little loose, only where there is one, and with
    the notes of the second voice if she has any."""
    dice, lines = random.Random(seed), []
    joins = {bar.beat: song.sections[bar.section].choir > 0 or seed == 1 for bar in song.bars}
    others = [n for n in song.notes if n.track == singer.second] if second else []
    for text, syllables in phrases(song, singer.tune):
        if not joins[max(beat for beat in joins if beat <= syllables[-1][0].beat + 1e-6)]:
            continue
        starts, ends, notes = [], [], []
        for syllable in syllables:
            late = dice.gauss(0, loose) if loose else 0
            starts.append(round(song.seconds(syllable[0].beat) + late, 4))
            ends.append(round(song.seconds(syllable[-1].beat + syllable[-1].length), 4))
            for note in syllable:
                meanwhile = [n for n in others if n.beat < note.beat + 0.05 and n.beat + n.length > note.beat]
                other = meanwhile[-1] if meanwhile else note
                begin = song.seconds(note.beat) + late
                notes.append((round(begin, 4), round(song.seconds(note.beat + note.length) - begin, 4),
                              other.key + 12 * singer.octave))
        if ends[-1] - starts[-1] > 4 * BREATH:
            ends[-1] -= BREATH
        lines.append((text.strip(), starts, ends, notes))
    return perform(lines, frames, singer.throat, seed)
