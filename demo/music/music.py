"""From song files to what the game loads: songs for the play, excerpts for the song list, menu music.

Finished recordings lie in recordings/, each beside the fingerprint of what it is made of: only what has changed since
is recorded again, by the studio.
"""
import hashlib
import json
import os
import shutil
import subprocess
import sys
from dataclasses import replace

from drums import RATE
from song import read_song

HERE = os.path.dirname(os.path.abspath(__file__))
PREVIEW_LEAD = 0.015  # seconds before the first beat; more: it comes late when the preview goes round
STUDIO = os.path.join(HERE, "studio")
PYTHON = "/usr/bin/python3"  # Debian's own: it has the studio's packages
PACKAGES = """calf-plugins csound dragonfly-reverb-lv2 festival festlex-cmu festlex-poslex festvox-us-slt-hts g++
              guitarix-lv2 libfluidsynth3 libhtsengine-dev liblilv-dev libsndfile1-dev lsp-plugins-lv2
              musescore-general-soundfont pkg-config python3-scipy sox x42-plugins""".split()


def song_files():
    return sorted(name[:-5] for name in os.listdir(HERE) if name.endswith(".song"))


def song_of_chart(name):
    """Stage_m001_easy.chart → m001; any other chart has a song of its own name."""
    words = name[:-6].split("_")
    return words[1] if words[0] == "Stage" else name[:-6].lower()


def song_list():
    with open(os.path.join(HERE, "songs.json"), encoding="utf-8") as file:
        return {song["id"]: song for song in json.load(file)}


def load(name):
    return read_song(os.path.join(HERE, name + ".song"))


def loop_frames(song):
    """The repeated part, cut just before the beat, where nothing strikes."""
    return [round((song.seconds(beat) - 0.01) * RATE) for beat in song.loop]


# Parts of the songs that stories play: the name there, first bar, number of bars, and dB by which it is softer.
STORIES = {"m001": ("confetti_signal", 16, 24, -3), "m002": ("night_line_7", 24, 24, -3),
           "m003": ("last_tram_waltz", 8, 40, -6), "m004": ("scrapyard_sky", 28, 24, -4),
           "m005": ("lemonade_carnival", 16, 16, -3), "m006": ("snow_on_the_antenna", 4, 14, -5)}


# --- recordings -----------------------------------------------------------------------------------

def sources(song):
    """The fingerprint of all that a recording is made of."""
    heard = replace(song, preview=None, cue=None, repeat=None)
    digest = hashlib.sha1(repr(heard).encode())
    for path in ["drums.py", *(os.path.join("studio", name) for name in sorted(os.listdir(STUDIO)))]:
        with open(os.path.join(HERE, path), "rb") as file:
            digest.update(file.read())
    return digest.hexdigest()


def recordings(name):
    """The files of a song: the whole, and what plays on where a screen wants it in the background."""
    versions = ("", "-calm") if load(name).calm else ("",)
    return [os.path.join(HERE, "recordings", name + version + ".ogg") for version in versions]


def mark(name):
    """The file beside a song's recordings that says what they are made of."""
    return os.path.join(HERE, "recordings", name + ".sources")


def is_recorded(name):
    if not all(map(os.path.exists, [mark(name), *recordings(name)])):
        return False
    with open(mark(name)) as file:
        return file.read().strip() == sources(load(name))


def record_changes(name):
    """Records a song anew if its sources have changed and the studio is installed."""
    if is_recorded(name):
        return
    if not (missing := missing_packages()):
        subprocess.run([PYTHON, os.path.join(STUDIO, "record.py"), name], check=True, stdout=subprocess.DEVNULL)
        return
    advice = f"to record it: apt install {' '.join(missing)}, then {STUDIO}/record.py {name}"
    if not all(map(os.path.exists, recordings(name))):
        raise FileNotFoundError(f"{name} has no recording; {advice}")
    print(f"{name} has changed since it was recorded; {advice}", file=sys.stderr)


def missing_packages(packages=PACKAGES):
    found = subprocess.run(["dpkg-query", "-W", "-f", "${Package} ${db:Status-Status}\\n", *packages],
                           capture_output=True, text=True).stdout
    return [name for name in packages if f"{name} installed" not in found]


def enter_studio(packages=PACKAGES):
    """For its programs: they go on in the Python that has the packages, or say which are missing."""
    if os.path.realpath(sys.executable) != os.path.realpath(PYTHON):
        os.execv(PYTHON, [PYTHON, *sys.argv])
    if missing := missing_packages(packages):
        sys.exit(f"The studio isn't complete: apt install {' '.join(missing)}")


# --- what the game loads --------------------------------------------------------------------------

def build_song(name, out):
    """Lays a song's recordings where the game finds them, and cuts its excerpt."""
    record_changes(name)
    song, (whole, *calm) = load(name), recordings(name)
    if song.cue:
        sheet, cue = song.cue
        os.makedirs(os.path.join(out, "sound", sheet), exist_ok=True)
        shutil.copyfile(whole, os.path.join(out, "sound", sheet, cue + ".ogg"))
        for path in calm:
            shutil.copyfile(path, os.path.join(out, "sound", sheet, cue + "_calm.ogg"))
        return
    target = os.path.join(out, "music", name + ".ogg")
    if song.repeat > 1:
        sox(whole, "-C", "6", target, "repeat", song.repeat - 1)
    else:
        shutil.copyfile(whole, target)
    if name in song_list():
        os.makedirs(os.path.join(out, "sound", "mu_preview"), exist_ok=True)
        cut_excerpt(song, whole, os.path.join(out, "sound", "mu_preview", f"mu_preview_{name}.ogg"), *song.preview, -2)
    if name in STORIES:
        os.makedirs(os.path.join(out, "sound", "mu_story"), exist_ok=True)
        cue, *part = STORIES[name]
        cut_excerpt(song, whole, os.path.join(out, "sound", "mu_story", cue + ".ogg"), *part)


def cut_excerpt(song, source, target, first, count, gain):
    """Some bars. They begin with their first beat, whole, and fade at the end to go round."""
    end = song.bars[first + count].beat if first + count < len(song.bars) else song.beats
    start, end = (max(song.seconds(beat) - PREVIEW_LEAD, 0) for beat in (song.bars[first].beat, end))
    sox(source, "-C", "6", target, "trim", start, f"={end}", "gain", gain, "fade", "q", PREVIEW_LEAD, end - start, 1.2)


def sox(*arguments):
    # -R: the same song gives the same bytes, so that players don't download it again.
    subprocess.run(["sox", "-V1", "-R", *map(str, arguments)], check=True)


def write_sheets(out):
    """What the game reads of each song beside its sound: title and tempo, or its place in a cue sheet."""
    songs, titles = {name: load(name) for name in song_files()}, song_list()
    sheets = {"mu_preview": [cue(f"mu_preview_{name}") for name in titles],
              "mu_story": [cue(part) for part, *_ in STORIES.values()]}
    for name, song in songs.items():
        if song.cue:
            sheet, title = song.cue
            start, end = loop_frames(song)
            loop = {"loopStart": start, "loopEnd": end}
            calm = [cue(title + "_calm", **loop)] if song.calm else []
            sheets.setdefault(sheet, []).extend([cue(title, **loop, **{"calm": c["name"] for c in calm}), *calm])
        else:
            write_tempo(out, name, song, titles.get(name))
    for sheet, cues in sheets.items():
        numbered = [{"id": number, **entry} for number, entry in enumerate(cues, 1)]
        with open(os.path.join(out, "sound", sheet + ".json"), "w", encoding="utf-8") as file:
            json.dump({"name": sheet, "cues": numbered}, file, indent=1)


def cue(name, **more):
    return {"name": name, "file": name + ".ogg", "category": "SYSTEM_MUSIC", "volume": 1.0, "loopStart": 0} | more


def write_tempo(out, name, song, about):
    with open(os.path.join(out, "music", name + ".json"), "w", encoding="utf-8") as file:
        json.dump({"cueName": about["title"] if about else name, "file": f"music/{name}.ogg",
                   "tempoCodes": tempo_codes(song),
                   "keyCodes": [{"Beat": beat, "Key": key} for beat, key in song.keys]}, file, indent=1)


def tempo_codes(song):
    return [{"Tempo": t.bpm, "Numerator": t.beats, "Denominator": 4, "Time": round(t.seconds, 6),
             "CalculatedBeat": t.beat, "CalculatedMeasure": t.bar} for t in song.tempos]
