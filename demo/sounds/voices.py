"""Speaks the lines of voices.txt and makes one cue sheet an artist."""
import os
import re
import subprocess
from array import array
from pathlib import Path

from sheets import finish, write_sheet

HERE = os.path.dirname(os.path.abspath(__file__))
# Numbers by which the game's tables know the cues.
CUES = {"hello": 1, "rank3": 2, "rank7": 3, "sr1": 4, "sr2": 5, "skill": 10, "gameover": 11, "stageclear": 12,
    "fullcombo": 13,
        "livestart": 14, "powerUp1": 15, "powerUp2": 16, "powerUp3": 17}
# A second, slightly different singer beside the first one, and a small room around both.
SPEECH = "highpass 110 equalizer 3000 1q +3 treble -2 7000 chorus 0.8 0.9 22 0.35 0.35 1.3 -t reverb 12 40 30"


def read_lines():
    """→ {artist: (voice, height, speed, {kind: words})}"""
    artists = {}
    for line in Path(HERE, "voices.txt").read_text("utf-8").splitlines():
        if match := re.match(r"\[(\w+)\] (\S+) (\d+) (\d+)", line):
            lines = {}
            artists[match[1]] = (match[2], match[3], match[4], lines)
        elif line.strip() and line[0] != "#":
            kind, words = line.split(None, 1)
            if kind not in CUES:
                raise ValueError(f"voices.txt: nobody asks for the line '{kind}'")
            lines[kind] = words.strip()
    return artists


def speak(words, voice, height, speed):
    spoken = subprocess.run(["espeak-ng", "--stdout", "-v", voice, "-p", height, "-s", speed, words],
        stdout=subprocess.PIPE, check=True)
    trim = "silence 1 0.005 0.5% reverse silence 1 0.005 0.5% reverse rate -h 48k".split()
    raw = subprocess.run(["sox", "-V1", "--ignore-length", "-t", "wav", "-", "-t", "f32", "-c", "1", "-", *trim],
                         input=spoken.stdout, stdout=subprocess.PIPE, check=True)
    return array("f", raw.stdout).tolist()


def build_artist(out, artist):
    voice, height, speed, lines = read_lines()[artist]
    sheet = "vo_" + artist
    os.makedirs(os.path.join(out, "sound", sheet), exist_ok=True)
    cues = []
    for kind, words in lines.items():
        finish(speak(words, voice, height, speed), os.path.join(out, "sound", sheet, kind + ".ogg"), -16, SPEECH)
        cues.append({"id": CUES[kind], "name": kind, "file": kind + ".ogg", "category": "LIVE_VOICE", "volume": 1.0})
    write_sheet(out, sheet, cues)


def build_title(out):
    """Everybody calls the name of the game."""
    choir = [speak("Van-trell!", voice, height, "120") for voice, height, _, _ in read_lines().values()]
    length = max(map(len, choir))
    call = [sum(voice[i] if i < len(voice) else 0 for voice in choir) for i in range(length)]
    os.makedirs(os.path.join(out, "sound", "vo_title"), exist_ok=True)
    finish(call, os.path.join(out, "sound", "vo_title", "vo_title.ogg"), -15,
        SPEECH.replace("reverb 12 40 30", "reverb 45 40 80"))
    write_sheet(out, "vo_title", [{"id": 1, "name": "vo_title", "file": "vo_title.ogg",
        "category": "SYSTEM_VOICE", "volume": 1.0}])
