"""Reads a song file: sections of chords, melodies and rhythms → notes on a time line.

README.md shows the notation.
"""
import random
import re
from dataclasses import dataclass, field, replace
from pathlib import Path

from drums import DRUMS

STEP = 0.25  # patterns move in sixteenths; beats are quarters
LETTERS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
SHARPS = "FCGDAEB"
MAJOR_KEYS = {"C": 0, "G": 1, "D": 2, "A": 3, "E": 4, "B": 5, "F#": 6, "F": -1, "Bb": -2, "Eb": -3, "Ab": -4,
    "Db": -5}
CHORDS = {
    "": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10), "6": (0, 4, 7, 9),
    "m6": (0, 3, 7, 9), "9": (0, 4, 10, 14), "maj9": (0, 4, 11, 14), "m9": (0, 3, 10, 14), "add9": (0, 4, 7, 14),
    "sus4": (0, 5, 7), "sus2": (0, 2, 7), "7sus4": (0, 5, 7, 10), "dim": (0, 3, 6), "m7b5": (0, 3, 6, 10),
    "aug": (0, 4, 8), "5": (0, 7, 12),
}
BASSES = ("bass", "sub", "growl", "upright", "fingerbass", "pickbass")


class SongError(Exception):
    pass


@dataclass
class Track:
    name: str
    sound: str
    bus: str = ""         # the sound's own, if none is named
    level: float = 0.0    # dB above or below where this sound usually lies
    pan: int = 0          # -100 left .. 100 right
    octave: int = 0
    centre: int = 64      # chords are voiced around this key
    gate: float = 0.92    # how much of its time a note sounds
    strum: int = 0        # milliseconds between the strings of a chord


@dataclass
class Singer:
    tune: str             # the instrument whose notes and words she sings
    second: str = ""      # whose notes the others sing to the same words
    octave: int = -1      # against the instruments
    level: float = 0.0
    throat: float = 0.45  # 0.45 is the speaker's own; less is younger, more is deeper


@dataclass
class Note:
    track: str
    beat: float
    length: float
    key: int
    velocity: int
    late: float = 0.0     # milliseconds, for strummed chords
    written: float = 0.0  # the beat before swing
    syllable: str = ""    # "con-", "fet-", "ti,"; "_" goes on with the last one


@dataclass
class Bar:
    beat: float
    beats: int
    section: str


@dataclass
class Section:
    """How a part of the song is mixed."""
    gain: float = 0.0     # dB
    width: float = 1.1    # of the stage; 0 is a single place
    choir: float = 0.0    # how much the doubles and the second voice join the singer
    open: str = ""        # '400..18000': the band's treble opens up to there in the course of the section
    lift: float = 0.0     # Hz up to which the ground is taken away, so that the next section gives it back


@dataclass
class Tempo:
    bpm: float
    beats: int            # quarters in a bar
    beat: float
    bar: int
    seconds: float = 0


@dataclass
class Song:
    key: str = "C"
    swing: tuple = (0, 8)  # how much later, in beats, the second of two notes comes; 8: eighths, 16: sixteenths
    loudness: float = -16
    preview: tuple = (0, 8)  # first bar and number of bars of the excerpt in the song list
    cue: tuple = ()       # sheet and name of music that plays behind screens, round and round
    calm: tuple = ()      # what plays on where a screen wants the music in the background
    loop: tuple = ()      # first and last beat of the part that repeats
    repeat: int = 1       # how often the whole recording is played in a row
    kit: str = "machine"
    drums: dict = field(default_factory=dict)  # dB by which a part of the kit is louder
    lead_in: float = 0    # seconds of silence before the first beat
    tail: float = 3.0
    tracks: dict = field(default_factory=dict)
    singers: list = field(default_factory=list)
    sends: list = field(default_factory=list)  # (bus, effect, dB, settings)
    ducks: dict = field(default_factory=dict)
    sections: dict = field(default_factory=dict)
    bars: list = field(default_factory=list)
    tempos: list = field(default_factory=list)
    keys: list = field(default_factory=list, repr=False)  # (beat, semitones above C major), where it changes
    notes: list = field(default_factory=list)

    @property
    def beats(self):
        return self.bars[-1].beat + self.bars[-1].beats

    def swung(self, beat):
        """Where a written beat is played: straight, or with the lilt of jazz."""
        late, unit = self.swing[0], 8 / self.swing[1]
        start = beat // unit * unit
        part = (beat - start) / unit
        middle = 0.5 + late / unit
        return start + unit * (part * middle * 2 if part < 0.5 else middle + (part - 0.5) * (1 - middle) * 2)

    def seconds(self, beat):
        tempo = next((t for t in reversed(self.tempos) if t.beat <= beat), self.tempos[0])
        return tempo.seconds + (beat - tempo.beat) * 60 / tempo.bpm


def read_song(path):
    song = Song()
    patterns, sections, order = {}, {}, []
    current, tempo, meter = None, 120.0, 4
    for number, raw in enumerate(Path(path).read_text("utf-8").splitlines(), 1):
        line = re.sub(r"(^|\s)#.*", "", raw.rstrip())
        if not line.strip():
            continue
        try:
            word, _, rest = line.strip().partition(" ")
            rest = rest.strip()
            if line[0] == " ":
                current["lines"].append((number, word, rest))
            elif word == "section":
                name, bars, *options = rest.split()
                current = {"name": name, "bars": int(bars), "line": number, "lines": [],
                           **dict(o.split("=") for o in options)}
                sections[name] = current
            elif word == "instrument":
                name, sound, *options = rest.split()
                song.tracks[name] = Track(name, sound, **typed(Track, options))
            elif word == "singer":
                tune, *options = rest.split()
                song.singers.append(Singer(tune, **typed(Singer, options)))
            elif word == "pattern":
                name, steps = rest.split(maxsplit=1)
                patterns[name] = steps.replace(" ", "")
            elif word == "kit":
                song.kit, *options = rest.split()
                song.drums = {k: float(v) for k, v in (o.split("=") for o in options)}
            elif word == "send":
                bus, effect, gain, *settings = rest.split()
                song.sends.append((bus, effect, float(gain), " ".join(settings)))
            elif word == "duck":
                song.ducks |= {k: float(v) for k, v in (o.split("=") for o in rest.split())}
            elif word == "play":
                order += rest.split()
            elif word == "tempo":
                tempo = float(rest)
            elif word == "meter":
                meter = int(rest.split("/")[0])
            elif word == "preview":
                song.preview = tuple(map(int, rest.split()))
            elif word == "swing":
                song.swing = tuple(map(float, rest.split()))
            elif word == "key":
                if rest not in MAJOR_KEYS:
                    raise SongError(f"unknown key '{rest}'")
                song.key = rest
            elif word in ("loudness", "tail", "lead_in"):
                setattr(song, word, float(rest))
            elif word in ("cue", "calm"):
                setattr(song, word, tuple(rest.split()))
            elif word == "repeat":
                song.repeat = int(rest)
            else:
                raise SongError(f"unknown word '{word}'")
        except (SongError, ValueError, TypeError, AttributeError) as error:
            raise SongError(f"{path}:{number}: {error}") from error

    dice = random.Random(path.split("/")[-1])
    for name in order:
        if name not in sections:
            raise SongError(f"{path}: 'play' names the section '{name}', which is not there")
        section = sections[name]
        try:
            tempo, meter = float(section.get("tempo", tempo)), int(section.get("meter", f"{meter}/4").split("/")[0])
            start = song.beats if song.bars else 0.0
            last = song.tempos[-1] if song.tempos else None
            if not last or (last.bpm, last.beats) != (tempo, meter):
                seconds = song.seconds(start) if last else song.lead_in
                song.tempos.append(Tempo(tempo, meter, start, len(song.bars), seconds))
            key = (MAJOR_KEYS[song.key] * 7 + int(section.get("up", 0))) % 12
            if not song.keys or song.keys[-1][1] != key:
                song.keys.append((start, key))
            song.bars += [Bar(start + i * meter, meter, name) for i in range(section["bars"])]
            mixed = [f"{key}={value}" for key, value in section.items() if hasattr(Section, key)]
            song.sections[name] = Section(**typed(Section, mixed))
            Player(song, section, patterns, start, meter, dice).play()
        except SongError as error:
            raise SongError(f"{path}:{error}") from error
        except ValueError as error:
            raise SongError(f"{path}:{section['line']}: {error}") from error
    if song.preview[0] >= len(song.bars):
        raise SongError(f"{path}: 'preview' begins at bar {song.preview[0]} of {len(song.bars)}")
    if song.cue:
        go_round(song)
    song.notes.sort(key=lambda n: (n.beat, n.track, n.key))
    return song


def typed(kind, options):
    """'pan=-20' for a field of a class, as that field's type."""
    return {k: type(getattr(kind, k))(v) for k, v in (o.split("=") for o in options)}


def go_round(song):
    """Begins the song again behind its end. The repeat starts only after the last bars have died away there,
    so both ends of the loop sound the same."""
    bars, length = max(1, round(4 / (song.seconds(song.bars[0].beats) - song.lead_in))), song.beats
    song.loop = (song.bars[bars].beat, length + song.bars[bars].beat)
    song.notes += [replace(n, beat=n.beat + length, written=n.written + length)
                   for n in song.notes if n.beat < song.loop[0]]
    song.bars += [replace(b, beat=b.beat + length) for b in song.bars[:bars]]
    song.tail = 0.1


class Player:
    """Writes one section into the song."""

    def __init__(self, song, section, patterns, start, meter, dice):
        self.song, self.section, self.patterns = song, section, patterns
        self.start, self.meter, self.dice = start, meter, dice
        self.length = section["bars"] * meter
        self.up = int(section.get("up", 0))
        self.chords = []  # (beat in the section, chord)
        self.tune = []    # notes of the last melody

    def play(self):
        for number, name, text in self.section["lines"]:
            level = 0
            if match := re.match(r"([+-]\d+)\s+", text):
                level, text = int(match[1]), text[match.end():]
            try:
                if not text:
                    raise SongError(f"'{name}' plays nothing")
                if name == "chords":
                    self.read_chords(text.split())
                elif name == "words":
                    self.sing(text)
                elif text.startswith("|"):
                    self.melody(self.track(name), text, level)
                elif name in DRUMS:
                    self.drum(name, self.steps(text), level)
                else:
                    self.rhythm(self.track(name), self.steps(text), level)
            except (SongError, ValueError) as error:
                raise SongError(f"{number}: {error}") from error

    def track(self, name):
        if name not in self.song.tracks:
            raise SongError(f"no instrument or drum is called '{name}'")
        return self.song.tracks[name]

    def add(self, track, beat, length, key, velocity, late=0.0):
        begin, end = self.song.swung(self.start + beat), self.song.swung(self.start + beat + length)
        velocity = max(1, min(127, velocity + self.dice.randint(-4, 4)))
        self.song.notes.append(Note(track, begin, end - begin, key, velocity, late, self.start + beat))

    def read_chords(self, words):
        """One word a bar, repeated to the end; a comma shares a bar."""
        for bar in range(self.section["bars"]):
            shared = words[bar % len(words)].split(",")
            for i, word in enumerate(shared):
                self.chords.append((bar * self.meter + i * self.meter / len(shared), parse_chord(word, self.up)))

    def chord_at(self, beat):
        if not self.chords:
            raise SongError("the section has no chords above this line")
        return [c for at, c in self.chords if at <= beat + 1e-6][-1]

    def steps(self, text):
        """Pattern names or rhythms in a row, 'name*3' three times; repeated to fill the section."""
        steps = ""
        for word in text.split():
            word, _, times = word.partition("*")
            steps += self.patterns.get(word, word) * int(times or 1)
        if bad := set(steps) - set(".-xXo123456789"):
            raise SongError(f"unknown pattern or step {' '.join(sorted(bad))} in '{text}'")
        count = round(self.length / STEP)
        return (steps * (count // len(steps) + 1))[:count]

    def drum(self, name, steps, level):
        for i, step in enumerate(steps):
            if step in "xXo":
                velocity = {"x": 96, "X": 122, "o": 58}[step] + level
                self.add(name, i * STEP, STEP, DRUMS[name][0], velocity)

    def rhythm(self, track, steps, level):
        """x whole chord, digits single tones of it from below, X and o louder and softer."""
        for i, step in enumerate(steps):
            if step in ".-":
                continue
            beat = i * STEP
            end = beat + STEP * (1 + len(re.match("-*", steps[i + 1:])[0]))
            # A tone held into another chord is struck again there.
            changes = [at for (_, before), (at, chord) in zip(self.chords,
                self.chords[1:]) if beat < at < end and chord != before]
            for start, stop in zip([beat, *changes], [*changes, end]):
                self.strike(track, step, start, (stop - start) * track.gate, level)

    def strike(self, track, step, beat, length, level):
        root, intervals, bass = self.chord_at(beat)
        accent = 6 if beat % 1 == 0 else 0
        if step in "xXo":
            velocity = {"x": 90, "X": 114, "o": 62}[step] + accent + level
            for n, key in enumerate(voicing(root, intervals, track.centre)):
                self.add(track.name, beat, length, key + 12 * track.octave, velocity, n * track.strum)
        elif track.sound in BASSES:
            third, fifth = intervals[1] % 12, next((t for t in intervals if t in (6, 7, 8)), 7)
            tone = {"1": 0, "3": third, "5": fifth, "6": 9, "7": 10, "8": 12, "2": 2, "4": 5, "9": 14}[step]
            low = 28 + (bass - 28) % 12
            self.add(track.name, beat, length, low + tone + 12 * track.octave, 98 + accent + level)
        else:
            tones = voicing(root, intervals, track.centre)
            octave, tone = divmod(int(step) - 1, len(tones))
            self.add(track.name, beat, length, tones[tone] + 12 * (octave + track.octave), 88 + accent + level)

    def sing(self, text):
        """Gives the melody above its words: a syllable for each note, and bars as there."""
        for count, bar in enumerate(text.strip("|").split("|")):
            syllables = re.findall(r"[^\s-]+-?", bar)
            notes = [n for n in self.tune if self.start + count * self.meter <= n.written + 1e-6
                     < self.start + (count + 1) * self.meter]
            if syllables and len(syllables) != len(notes):
                words = f"{len(syllables)} syllables of '{bar.strip()}'"
                raise SongError(f"bar {count + 1} has {len(notes)} notes for the {words}")
            for note, syllable in zip(notes, syllables):
                note.syllable = syllable

    def melody(self, track, text, level):
        """The notes of ABC notation, an eighth as the unit; bars are checked."""
        signature, self.tune = key_signature(self.song.key), []
        beat, tied = 0.0, {}
        for count, bar in enumerate(text.strip("|").split("|")):
            begin, altered, triplet = beat, {}, 0
            for three, dot, pitches, length, tie in read_notes(bar):
                if three:
                    triplet = 3
                    continue
                quarters = note_length(length) * 0.5
                if triplet:
                    quarters, triplet = quarters * 2 / 3, triplet - 1
                short = 0.45 if dot else track.gate
                for sign, name, marks in PITCH.findall(pitches):
                    if name in "zZ":
                        continue
                    if sign:
                        altered[name.upper()] = {"^": 1, "_": -1, "=": 0}[sign]
                    key = 60 + LETTERS[name.upper()] + altered.get(name.upper(), signature.get(name.upper(), 0))
                    key += 12 * (name.islower() + marks.count("'") - marks.count(",") + track.octave) + self.up
                    if key in tied:
                        note = tied.pop(key)
                        note.length += quarters * short
                    else:
                        accent = 8 if beat % 1 == 0 else 0
                        self.add(track.name, beat, quarters * short, key, 92 + accent + level)
                        note = self.song.notes[-1]
                        self.tune.append(note)
                    if tie:
                        note.length += quarters * (1 - short)
                        tied[key] = note
                beat += quarters
            if abs(beat - begin - self.meter) > 0.01:
                lasts = f"lasts {(beat - begin) * 2:g} eighths, not {self.meter * 2}"
                raise SongError(f"bar {count + 1} of '{track.name}' {lasts}: {bar}")
        if beat > self.length + 0.01:
            raise SongError(f"'{track.name}' is {beat / self.meter:g} bars long, the section {self.section['bars']}")


PITCH = re.compile(r"([\^_=]?)([A-Ga-gzZ])([,']*)")
TOKEN = re.compile(r"(\(3)|(\.?)(\[[\^_=A-Ga-g,']+\]|[\^_=]?[A-Ga-gzZ][,']*)(\d*/*\d*)(-?)")


def read_notes(bar):
    bar = bar.replace(" ", "")
    if rest := TOKEN.sub("", bar):
        raise SongError(f"cannot read '{rest}' in the bar {bar}")
    return TOKEN.findall(bar)


def note_length(text):
    if not text:
        return 1.0
    number, slash, divisor = re.match(r"(\d*)(/*)(\d*)", text).groups()
    return float(number or 1) / (float(divisor) if divisor else 2 ** len(slash))


def key_signature(key):
    count = MAJOR_KEYS[key]
    letters = SHARPS[:count] if count > 0 else SHARPS[::-1][:-count] if count else ""
    return {letter: 1 if count > 0 else -1 for letter in letters}


def parse_chord(text, up):
    match = re.fullmatch(r"([A-G])([#b]?)([^/]*)(?:/([A-G])([#b]?))?", text)
    if not match or match[3] not in CHORDS:
        raise SongError(f"unknown chord '{text}'")

    def pitch(letter, sign):
        return (LETTERS[letter] + {"#": 1, "b": -1, "": 0}[sign] + up) % 12

    root = pitch(match[1], match[2])
    return root, CHORDS[match[3]], pitch(match[4], match[5]) if match[4] else root


def voicing(root, intervals, centre):
    """The chord's tones in the octave around a key: changes of chord move few fingers. Neighbours a semitone
    apart would grind, so the lower one moves up an octave. Fifths stand on their root, as on a guitar."""
    low = centre - 6
    if intervals == CHORDS["5"]:
        return [low + (root - low) % 12 + tone for tone in intervals]
    tones = {low + (root + tone - low) % 12 for tone in intervals}
    return sorted(tone + 12 if tone + 1 in tones else tone for tone in tones)
