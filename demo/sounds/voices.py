"""Who says what: the artists' calls from voices.txt, and the spoken lines of the stories' sheets. Their recordings lie
in recordings/; studio/record_voices.py makes them."""
import csv
import hashlib
import json
import re
import shutil
import sys
from dataclasses import dataclass
from pathlib import Path

from sheets import write_sheet

HERE = Path(__file__).parent
RECORDINGS = HERE / "recordings"
# Numbers by which the game's tables know the calls.
CALLS = {"hello": 1, "rank3": 2, "rank7": 3, "sr1": 4, "sr2": 5, "skill": 10, "gameover": 11, "stageclear": 12,
         "fullcombo": 13, "livestart": 14, "powerUp1": 15, "powerUp2": 16, "powerUp3": 17,
         "vo_title": 1}


@dataclass(frozen=True)
class Line:
    speaker: str
    words: str
    face: str = ""
    heard_as: str = ""  # through a telephone, from a tape

    def print(self, voice):
        """What its recording was made of."""
        return hashlib.sha1(repr((self, voice)).encode()).hexdigest()[:12]


def read_voices():
    """→ {name: (sheet of the calls, how the voice sounds)}, {sheet: {call: line}}"""
    voices, calls = {}, {}
    for line in (HERE / "voices.txt").read_text("utf-8").splitlines():
        if match := re.match(r"\[(\S+)\] (.+?)  +(.*)", line):
            sheet, name, sound = match.groups()
            voices[name] = (sheet, sound)
        elif line.strip() and line[0] != "#":
            kind, words = line.split(None, 1)
            if kind not in CALLS:
                raise ValueError(f"voices.txt: nobody asks for the line '{kind}'")
            calls.setdefault(sheet, {})[kind] = Line(name, words.strip())
    return voices, calls


def read_stories():
    """→ {episode: {name in the column Voice: line}}"""
    episodes = {}
    for sheet in sorted((HERE.parent / "stories").glob("*/*.tsv")):
        with open(sheet, encoding="utf-8", newline="") as file:
            for row in csv.DictReader(file, delimiter="\t", quotechar='"'):
                if name := row.get("Voice"):
                    words = re.sub(r"<.*?>", "", row["Text"])
                    line = Line(row["Arg1"], words, row.get("Face") or "", row.get("VoiceAs") or "")
                    episodes.setdefault(sheet.parent.name, {})[name] = line
    return episodes


def read_prints(sheet):
    """What the recordings of a sheet were made of, by their names."""
    path = RECORDINGS / sheet / "made-of.json"
    return json.loads(path.read_text()) if path.exists() else {}


def build(out):
    voices, calls = read_voices()
    stale = []
    for sheet, lines in {**calls, **read_stories()}.items():
        prints, cues = read_prints(sheet), []
        folder = Path(out, "sound", sheet)
        shutil.rmtree(folder, ignore_errors=True)
        folder.mkdir(parents=True)
        for number, (name, line) in enumerate(lines.items(), 1):
            if line.speaker not in voices or prints.get(name) != line.print(voices[line.speaker][1]):
                stale.append(f"{sheet}/{name}")
            if name not in prints:
                continue
            shutil.copyfile(RECORDINGS / sheet / f"{name}.ogg", folder / f"{name}.ogg")
            cues.append({"id": CALLS.get(name, number), "name": name, "file": name + ".ogg", "volume": 1.0,
                         "category": "LIVE_VOICE" if sheet.startswith("vo_c") else "SYSTEM_VOICE"})
        write_sheet(out, sheet, cues)
    if stale:
        print(f"{len(stale)} spoken lines aren't recorded as they are written now, such as {', '.join(stale[:3])}: "
              "run demo/sounds/studio/record_voices.py", file=sys.stderr)
