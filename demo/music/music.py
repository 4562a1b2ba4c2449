"""From song files to what the game loads: songs for the play, excerpts for the song list, menu music."""
import hashlib
import json
import os

import record
from instruments import RATE
from song import read_song

HERE = os.path.dirname(os.path.abspath(__file__))
PREVIEW_LEAD = 0.015  # seconds before the first beat; more: it comes late when the preview goes round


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


def recording(out, name):
    song = load(name)
    return os.path.join(out, "sound", song.cue[0], song.cue[1] + ".ogg") if song.cue else os.path.join(out,
        "music", name + ".ogg")


def score(name):
    """All that a recording plays: two songs with the same score sound the same."""
    song = load(name)
    programs = {track.sound: record.program(track) for track in song.tracks.values()}
    return hashlib.sha1(f"{song}{programs}".encode()).hexdigest()


def build_song(name, font, out, work):
    song = load(name)
    work = os.path.join(work, name)
    os.makedirs(work, exist_ok=True)
    sound = record.record(song, font, work)
    if song.cue:
        close_loop(sound, *loop_frames(song))
    path = recording(out, name)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    record.save(sound, path)
    if name in song_list():
        os.makedirs(os.path.join(out, "sound", "mu_preview"), exist_ok=True)
        record.save(excerpt(song, sound), os.path.join(out, "sound", "mu_preview", f"mu_preview_{name}.ogg"))


def loop_frames(song):
    """The repeated part, cut just before the beat, where nothing strikes."""
    return [round((song.seconds(beat) - 0.01) * RATE) for beat in song.loop]


def close_loop(sound, start, end):
    """Lets the end glide into what leads to the start, so the jump back can't be heard."""
    glide = RATE // 50
    for i in range(glide * 2):
        share = (i // 2 + 1) / glide
        at = (end - glide) * 2 + i
        sound[at] = sound[at] * (1 - share) + sound[(start - glide) * 2 + i] * share


def tempo_codes(song):
    return [{"Tempo": t.bpm, "Numerator": t.beats, "Denominator": 4, "Time": round(t.seconds, 6),
             "CalculatedBeat": t.beat, "CalculatedMeasure": t.bar} for t in song.tempos]


def excerpt(song, sound):
    """The bars named by 'preview'. It begins with their first beat, whole, and fades at the end to go round."""
    first, count = song.preview
    end = song.bars[first + count].beat if first + count < len(song.bars) else song.beats
    start, end = (int((song.seconds(beat) - PREVIEW_LEAD) * RATE) * 2 for beat in (song.bars[first].beat, end))
    seconds = (end - start) / 2 / RATE
    return record.sox(*record.RAW, "-", "gain", "-2", "fade", "q", str(PREVIEW_LEAD), f"{seconds:.3f}", "1.2",
        sound=sound[start:end])


def write_sheets(out):
    """What the game reads of each song beside its sound: title and tempo, or its place in a cue sheet."""
    songs, titles = {name: load(name) for name in song_files()}, song_list()
    sheets = {"mu_preview": [(f"mu_preview_{name}", None) for name in titles]}
    for name, song in songs.items():
        if song.cue:
            sheets.setdefault(song.cue[0], []).append((song.cue[1], song))
        else:
            write_tempo(out, name, song, titles.get(name))
    for sheet, cues in sheets.items():
        entries = []
        for number, (name, song) in enumerate(cues, 1):
            entry = {"id": number, "name": name, "file": name + ".ogg", "category": "SYSTEM_MUSIC", "volume": 1.0,
                "loopStart": 0}
            if song:
                start, end = loop_frames(song)
                entry |= {"loopStart": start, "loopEnd": end}
                if song.quiet < 1:
                    entry["quietVolume"] = song.quiet
            entries.append(entry)
        with open(os.path.join(out, "sound", sheet + ".json"), "w", encoding="utf-8") as file:
            json.dump({"name": sheet, "cues": entries}, file, indent=1)


def write_tempo(out, name, song, about):
    seconds = song.seconds(song.beats) + song.tail
    if about and abs(seconds - about["seconds"]) > 1:
        raise ValueError(f"songs.json says that {name} has {about['seconds']} seconds, but it lasts {seconds:.0f}")
    with open(os.path.join(out, "music", name + ".json"), "w", encoding="utf-8") as file:
        json.dump({"cueName": about["title"] if about else name, "file": f"music/{name}.ogg",
            "tempoCodes": tempo_codes(song),
            "keyCodes": [{"Beat": beat, "Key": key} for beat, key in song.keys]}, file, indent=1)
