"""Turns a chart written as text into the stage that the game plays.

A chart has one line a bar, with as many steps as the bar needs. README.md shows the notation.
"""
import json
import math
import os
import re
import sys
from dataclasses import dataclass, field
from pathlib import Path

sys.path.insert(0, os.path.join(os.path.dirname(__file__), "..", "music"))
from song import read_song  # noqa: E402

TOKEN = re.compile(r"!|([1-4])(\)\^|\]\^|[\^(~*)\[=+\]])?")
# Marks of a hold for the first hand; the second hand has its own, so two holds may overlap.
HOLD_MARKS = {"(": (0, "begin"), "~": (0, "bend"), "*": (0, "tick"), ")": (0, "end"), ")^": (0, "flick"),
              "[": (1, "begin"), "=": (1, "bend"), "+": (1, "tick"), "]": (1, "end"), "]^": (1, "flick")}
EARLY_SECONDS = 0.14  # so early a hold may be let go: a Great of its end
THUMB_SECONDS = 0.14  # between two strikes of one thumb; less: runs that only few can play
TAP_SECONDS = 0.1  # until a thumb is lifted after a tap
FLICK_SECONDS = 0.08  # so long a thumb is away for a flick
NEAR_SECONDS = 0.25  # so long a thumb stands in the way of the other one


class ChartError(Exception):
    pass


@dataclass(eq=False)
class Hold:
    beat: float
    lane: int
    path: list = field(default_factory=list)   # (beat, lane)
    ticks: list = field(default_factory=list)  # beats of the visible ones
    end: float = -1
    end_lane: int = 0
    flick: bool = False

    def lane_at(self, beat):
        points = [(self.beat, self.lane), *self.path, (self.end, self.end_lane)]
        for (a, from_lane), (b, to_lane) in zip(points, points[1:]):
            if beat <= b:
                return from_lane + (to_lane - from_lane) * (beat - a) / (b - a)
        return self.end_lane

    def judged(self, interval):
        """Where it is judged between its ends: at the visible ticks, and after each at hidden ones."""
        points = [self.beat, *self.ticks, self.end]
        rounding = 0.001  # as in HoldNoteKey::VisitTicks
        hidden = (a + i * interval for a, b in zip(points, points[1:])
                  for i in range(1, math.ceil((b - a - rounding) / interval)))
        return sorted([*self.ticks, *hidden])


def tick_beats(song):
    """Beats between the ticks of holds. Half a beat of a fast song is too short to let go before it."""
    return 0.5 if max(tempo.bpm for tempo in song.tempos) < 160 else 1


@dataclass
class Chart:
    taps: list = field(default_factory=list)    # (beat, lane)
    flicks: list = field(default_factory=list)  # (beat, lane)
    holds: list = field(default_factory=list)
    skills: list = field(default_factory=list)  # beats
    lines: dict = field(default_factory=dict)   # of the file, by bar

    def where(self, beat, song):
        """Its line, and the beat in that bar."""
        bar = max(bar for bar in self.lines if song.bars[bar].beat <= beat)
        return f"{self.lines[bar]}: beat {beat - song.bars[bar].beat + 1:g}"


def read_chart(path, song):
    chart, open_holds = Chart(), [None, None]
    bar, section_end = 0, len(song.bars)
    for number, line in enumerate(Path(path).read_text("utf-8").splitlines(), 1):
        line = line.partition("#")[0].strip()
        if not line:
            continue
        try:
            if line[0] == "[":
                name = line.strip("[] ")
                starts = [i for i, b in enumerate(song.bars) if b.section == name and i >= bar
                          and (i == 0 or song.bars[i - 1].section != name)]
                if not starts:
                    if bar < section_end and song.bars[bar].section == name:
                        raise ChartError(f"'{name}' goes on until bar {section_end}; twice in a row is one section")
                    raise ChartError(f"the song has no section '{name}' after bar {bar}")
                bar = starts[0]
                section_end = next((i for i in range(bar, len(song.bars)) if song.bars[i].section != name),
                                   len(song.bars))
                continue
            if bar >= section_end:
                raise ChartError("more bars than the section has")
            chart.lines[bar] = number
            steps = line.split()
            for i, step in enumerate(steps):
                beat = round(song.swung(song.bars[bar].beat + i * song.bars[bar].beats / len(steps)), 4)
                if step != ".":
                    read_step(chart, open_holds, beat, step)
            bar += 1
        except ChartError as error:
            raise ChartError(f"{path}:{number}: {error}") from error
    for hold in filter(None, open_holds):
        raise ChartError(f"{path}:{chart.where(hold.beat, song)}: this hold never ends")
    check(chart, song, path)
    return chart


def read_step(chart, open_holds, beat, step):
    if TOKEN.sub("", step):
        raise ChartError(f"cannot read the step '{step}'")
    for match in TOKEN.finditer(step):
        if match[0] == "!":
            chart.skills.append(beat)
            continue
        lane, mark = int(match[1]) - 1, match[2]
        if not mark:
            chart.taps.append((beat, lane))
        elif mark == "^":
            chart.flicks.append((beat, lane))
        else:
            hand, kind = HOLD_MARKS[mark]
            hold = open_holds[hand]
            if (kind == "begin") == bool(hold):
                fault = "begins a hold before the last one has ended" if hold else "has no hold to go on"
                raise ChartError(f"'{match[0]}' {fault}")
            if kind == "begin":
                open_holds[hand] = Hold(beat, lane)
                chart.holds.append(open_holds[hand])
            elif kind in ("bend", "tick"):
                hold.path.append((beat, lane))
                if kind == "tick":
                    hold.ticks.append(beat)
            else:
                hold.end, hold.end_lane, hold.flick = beat, lane, kind == "flick"
                open_holds[hand] = None


@dataclass(frozen=True)
class Thumb:
    """What a thumb did last."""
    lane: float = -1
    free: float = -9  # seconds at which it let go
    hold: Hold = None

    def place(self, beat):
        return self.hold.lane_at(beat) if self.hold and beat <= self.hold.end else self.lane


def strikes(chart):
    """What comes together: (beat, [(lane, "tap", "flick" or the hold)]) in order."""
    beats = {}
    for notes, kind in ((chart.taps, "tap"), (chart.flicks, "flick")):
        for beat, lane in notes:
            beats.setdefault(beat, []).append((lane, kind))
    for hold in chart.holds:
        beats.setdefault(hold.beat, []).append((hold.lane, hold))
    return sorted((beat, sorted(notes, key=lambda n: n[0])) for beat, notes in beats.items())


def strike(thumbs, hand, beat, lane, what, song):
    """Both thumbs after one of them has struck there, or the reason why it can't."""
    now, thumb, other = song.seconds(beat), thumbs[hand], thumbs[1 - hand]
    if thumb.free > now:
        return "needs more than two thumbs"
    if now - thumb.free < THUMB_SECONDS:
        return f"needs one thumb again after {(now - thumb.free) * 1000:.0f} ms"
    if now - other.free < NEAR_SECONDS and (lane - other.place(beat)) * (1 - 2 * hand) > -0.5:
        return "the thumbs would cross"
    if isinstance(what, Hold):
        struck = Thumb(what.end_lane, song.seconds(what.end) + FLICK_SECONDS * what.flick, what)
    else:
        struck = Thumb(lane, now + FLICK_SECONDS * (what == "flick"))
    return (struck, other) if hand == 0 else (other, struck)


def play_with_thumbs(chart, song):
    """Follows every way to share the notes between the thumbs; tells (beat, why) where none is left."""
    ways = {(Thumb(), Thumb())}
    for beat, notes in strikes(chart):
        if len(notes) > 2:
            yield beat, "needs more than two thumbs"
            continue
        found, reasons = set(), []
        for thumbs in ways:
            for first in (0, 1) if len(notes) == 1 else (0,):
                after = thumbs
                for hand, (lane, what) in zip((first, 1), notes):
                    after = strike(after, hand, beat, lane, what, song)
                    if isinstance(after, str):
                        reasons.append(after)
                        break
                else:
                    found.add(after)
        if not found:
            yield beat, max(reasons)
            found = {(Thumb(), Thumb())}
        ways = found


def check(chart, song, path):
    """Two thumbs must be able to play it, without crossing."""
    faults = []

    def complain(beat, text):
        faults.append(f"{path}:{chart.where(beat, song)}: {text}")

    for beat, why in play_with_thumbs(chart, song):
        complain(beat, why)
    presses = sorted(chart.taps + chart.flicks + [(h.beat, h.lane) for h in chart.holds])
    for hold in chart.holds:
        last = max(hold.judged(tick_beats(song)), default=hold.beat)
        # Whatever finger is lifted there after the last tick ends the hold.
        if any(song.seconds(last) - TAP_SECONDS < song.seconds(beat) and hold.beat < beat < hold.end
               and abs(lane - hold.end_lane) < 2 for beat, lane in presses):
            complain(hold.end, "lifting the finger of a note beside this hold's end could end the hold")
        room = song.seconds(hold.end) - song.seconds(last)
        if not hold.flick and last > hold.beat and room < EARLY_SECONDS:
            complain(hold.end, f"nobody could let go a little early, {room * 1000:.0f} ms after the hold's last tick")
    if presses and presses[-1][0] >= song.beats:
        complain(presses[-1][0], "a note after the song's end")
    if faults:
        raise ChartError("\n".join(faults))


def difficulty(chart, song):
    """The level that players see: what the thumbs do in the hardest quarter of the song."""
    window = 4  # seconds

    def effort(beat, notes):
        held = any(hold.beat < beat < hold.end for hold in chart.holds)
        return sum(1.3 if what == "flick" else 1 for _, what in notes) - 0.4 * (len(notes) - 1) + 0.3 * held

    efforts = [(song.seconds(beat), effort(beat, notes)) for beat, notes in strikes(chart)]
    windows = sorted(sum(e for time, e in efforts if start <= time < start + window) / window
                     for start in range(int(song.seconds(song.beats))))
    hardest = windows[-len(windows) // 4:]
    return max(1, round(4 * sum(hardest) / len(hardest) - 2))


def stage_json(chart, music, interval):
    def note(beats, lanes):
        return {"type": "NoteKey", "_beats": beats, "_lanes": lanes}

    def hold(h):
        return {"type": "HoldNoteKey", "_beats": [h.beat, h.end], "_lanes": [h.lane, h.end_lane],
                "_visibleInterBeats": h.ticks, "_endFlick": h.flick,
                "_paths": [{"_beat": beat, "_lane": lane} for beat, lane in h.path]}

    tracks = (
        ("TapNote", [note([beat], [lane]) for beat, lane in sorted(chart.taps)]),
        ("HoldNote", [hold(h) for h in sorted(chart.holds, key=lambda h: (h.beat, h.lane))]),
        ("FlickNote", [note([beat], [lane]) for beat, lane in sorted(chart.flicks)]),
        ("SkillActivation", [{"type": "SkillActivationKey", "_beats": [beat], "_isLeader": False}
                             for beat in chart.skills]),
    )
    judged = len(chart.taps) + len(chart.flicks) + sum(2 + len(h.judged(interval)) for h in chart.holds)
    tracks = [{"_chartKeys": keys, "_trackType": kind} for kind, keys in tracks if keys]
    return {"noteCount": judged, "_chart": [{"_tracks": tracks}], "_holdPointIntervalBeat": interval,
            "_musicAssetPreview": music, "_musicAssetInGame": music}


def build_stage(chart_path, song_path, out):
    name = os.path.basename(chart_path)[:-len(".chart")]
    song_id = os.path.basename(song_path)[:-len(".song")]
    song = read_song(song_path)
    chart = read_chart(chart_path, song)
    stage = stage_json(chart, "music/" + song_id, tick_beats(song)) | {"level": difficulty(chart, song)}
    with open(os.path.join(out, "stages", name + ".json"), "w", encoding="utf-8") as file:
        # One key a line keeps the file readable without making it long.
        file.write(json.dumps(stage).replace('{"type"', '\n{"type"') + "\n")
