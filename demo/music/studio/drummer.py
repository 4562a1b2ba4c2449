"""Plays a song's drum lines as hands would.

What is written stays where it is. Accents follow the place in the bar, rolls swell and wander over the toms, and
quiet strokes between the written ones let no bar sound like the one before.
"""
import random

from drums import DRUMS
from song import STEP

TIMES = ("hat", "ride", "shaker", "tamb")  # what keeps the time: its accents make the groove
LOOSE = {"kick": 0.0006, "boom": 0.0006, "snare": 0.001, "gated": 0.001, "clap": 0.001}  # seconds; others 0.002
ACCENTS = (6, -24, -10, -20)


class Drummer:
    def __init__(self, song):
        self.song, self.dice = song, random.Random(1)
        self.strokes = {}  # drum → [(second, length, key, velocity)]
        self.grid = {}     # (bar, sixteenth) → drums there
        bar = 0
        for note in sorted((n for n in song.notes if n.track in DRUMS), key=lambda n: n.written):
            while bar + 1 < len(song.bars) and song.bars[bar + 1].beat <= note.written + 1e-6:
                bar += 1
            step = round((note.written - song.bars[bar].beat) / STEP)
            self.grid.setdefault((bar, step), {})[note.track] = note.velocity
        for place, here in sorted(self.grid.items()):
            for drum, velocity in here.items():
                self.play(drum, place, velocity)
        for bar in range(1, len(song.bars)):
            if song.repeat == 1:
                self.add(bar)

    def play(self, drum, place, velocity):
        step = place[1]
        if drum in TIMES:
            self.hit(drum, place, velocity + ACCENTS[step % 4])
        elif drum in ("snare", "gated"):
            before, after = self.run(drum, place, -1), self.run(drum, place, 1)
            length, share = before + after + 1, before / max(1, before + after)
            if length < 3:
                self.hit(drum, place, velocity)
            else:
                toms = length > 3 and share >= 0.45 and self.song.kit != "machine"
                where = drum if not toms else "tomh" if share < 0.75 else "toml"
                self.hit(where, place, (velocity + 62 + 58 * share) / 2 + (8 if step % 2 == 0 else -8))
        else:
            self.hit(drum, place, velocity + (10 if step == 0 else 0))

    def run(self, drum, place, way):
        """How many strokes of this drum follow without a gap."""
        bar, step = place
        count = 0
        while True:
            step += way
            steps = round(self.song.bars[bar].beats / STEP)
            if not 0 <= step < steps:
                bar += way
                if not 0 <= bar < len(self.song.bars):
                    return count
                step = 0 if way > 0 else round(self.song.bars[bar].beats / STEP) - 1
            if drum not in self.grid.get((bar, step), {}):
                return count
            count += 1

    def add(self, bar):
        """Quiet strokes around a backbeat, with an open hat at the end of a phrase; or a few that answer. Machines
        roll on the hat instead."""
        steps = round(self.song.bars[bar].beats / STEP)
        here, before = ([self.grid.get((b, step), {}).keys() for step in range(steps)] for b in (bar, bar - 1))
        skins = [step for step in range(steps) if {"snare", "gated"} & here[step]]
        if steps == 16 and {4, 12} <= set(skins):
            free = [step for step in (7, 9, 15) if step not in skins and self.dice.random() < 0.6]
            if bar % 4 == 3 and "hat" in here[12]:
                self.hit("open", (bar, 14), 84)
            elif bar % 4 == 1 and "kick" not in here[11]:
                self.hit("kick", (bar, 11), 70)
        elif here == before and self.song.kit != "machine" and any(here):
            free = self.dice.sample([step for step in range(2, steps, 2) if step not in skins and step % 4], 2)
        else:
            free = []
            hats = [step for step in range(2, steps) if "hat" in here[step]]
            for step in self.dice.sample(hats, 2) if here == before and len(hats) > 4 else ():
                self.hit("hat", (bar, step + 0.5), 64)
        for step in free:
            self.hit("snare", (bar, step), self.dice.uniform(24, 42))

    def hit(self, drum, place, velocity):
        bar, step = place
        second = self.song.seconds(self.song.swung(self.song.bars[bar].beat + step * STEP))
        if self.song.kit != "machine":
            second += self.dice.gauss(0, LOOSE.get(drum, 0.002))
            velocity += self.dice.gauss(0, 4)
        velocity = max(8, min(127, velocity))
        self.strokes.setdefault(drum, []).append((max(0, second), 0.4, DRUMS[drum][0], velocity))
