#!/usr/bin/env python3
"""Tells how hard the charts are, and where they don't follow their song.

    measure.py [SONG...]        such as m001; without a name all songs

Prints a line for each chart: the level number that players see, notes by kind, and notes a second: on average, and in
the densest four seconds. Below it stands what players would stumble over.
"""
import sys
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parent))
import chart  # noqa: E402
from song import SongError, read_song  # noqa: E402

DEMO = Path(__file__).parent.parent
LEVELS = ("easy", "normal", "hard", "extrahard")
PEAKS = {"chorus", "finale", "express", "tunnel", "storm", "home"}  # sections that everybody waits for
QUIET = {"intro", "break", "calm", "hush"}
SMALL = {"hat", "ride", "rim", "shaker", "tamb", "agogo", "gonkolo"}  # nobody misses the last stroke of these
WINDOW = 4  # seconds


class Measured:
    def __init__(self, chart_, song):
        self.chart, self.song = chart_, song
        self.strikes = chart.strikes(chart_)
        self.times = [song.seconds(beat) for beat, notes in self.strikes for _ in notes]
        self.rate = len(self.times) / (self.times[-1] - self.times[0])
        self.peak = max(map(self.busy, self.times))
        self.level = chart.difficulty(chart_, song)

    def busy(self, start):
        """Notes a second in the window from there."""
        return sum(start <= time < start + WINDOW for time in self.times) / WINDOW

    def section_rates(self):
        """Notes a second of each section, in order."""
        rates, bars = [], self.song.bars
        starts = [i for i, bar in enumerate(bars) if i == 0 or bars[i - 1].section != bar.section]
        for first, after in zip(starts, [*starts[1:], len(bars)]):
            begin, end = bars[first].beat, bars[after].beat if after < len(bars) else self.song.beats
            count = sum(len(notes) for beat, notes in self.strikes if begin <= beat < end)
            rates.append((bars[first].section, count / (self.song.seconds(end) - self.song.seconds(begin))))
        return rates

    def faults(self):
        song, bars = self.song, self.song.bars
        sounds = sorted({round(note.beat, 2) for note in song.notes})
        first, last = self.strikes[0][0], self.strikes[-1][0]
        if first < sounds[0] + bars[0].beats:
            yield f"begins at beat {first:g}, before a bar was heard"
        ending = max(note.beat for note in song.notes if note.track not in SMALL and note.velocity > 60)
        if last < ending - 0.05:
            yield f"ends at {song.seconds(last):.1f} s; the song strikes until {song.seconds(ending):.1f} s"
        for beat, _ in self.strikes:
            if not any(abs(beat - sound) < 0.03 for sound in sounds):
                yield f"nothing sounds under the note at {song.seconds(beat):.1f} s"
        for hold in self.chart.holds:
            ends = [note.beat + note.length for note in song.notes if abs(note.beat - hold.beat) < 0.03]
            if not any(abs(hold.end - end) < 0.6 for end in ends):
                yield f"the hold at {song.seconds(hold.beat):.1f} s ends with no tone"
        rates = self.section_rates()
        calmest = min((rate for name, rate in rates if name in PEAKS), default=float("inf"))
        for name, rate in rates:
            if name not in PEAKS and rate > calmest:
                yield f"[{name}] has {rate:.1f} notes a second, more than a chorus with {calmest:.1f}"
            if name in QUIET and rate > self.rate * 0.9:
                yield f"[{name}] has {rate:.1f} notes a second and no time to breathe"


def measure(name):
    """The song's charts from easy to hard."""
    song = read_song(str(DEMO / f"music/{name}.song"))
    for level in LEVELS:
        path = DEMO / f"stages/Stage_{name}_{level}.chart"
        read = chart.read_chart(path, song)
        if len(chart.strikes(read)) < 2:
            raise chart.ChartError(f"{path}: can't be measured before it has notes")
        yield Measured(read, song)


def main(names):
    print("song level      number notes  taps holds flicks  a second  peak")
    for name in names or sorted(path.stem for path in (DEMO / "music").glob("m*.song")):
        for level, found in zip(LEVELS, measure(name)):
            kinds = len(found.chart.taps), len(found.chart.holds), len(found.chart.flicks)
            print(f"{name} {level:10} {found.level:6} {len(found.times):5} {kinds[0]:5} {kinds[1]:5} {kinds[2]:6}"
                  f" {found.rate:9.1f} {found.peak:5.1f}")
            for fault in found.faults():
                print("    " + fault)


if __name__ == "__main__":
    try:
        main(sys.argv[1:])
    except (chart.ChartError, SongError, OSError) as error:
        sys.exit(str(error))
