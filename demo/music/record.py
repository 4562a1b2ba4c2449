"""Plays a song's notes with the sound fonts, mixes the buses and masters the recording."""
import math
import operator
import os
import re
import struct
import subprocess
from array import array
from itertools import chain, repeat

from instruments import DRUM_PROGRAMS, GM_PROGRAMS, PROGRAMS, RATE, SYNTH_BANK
from song import STEP

GM_FONT = "/usr/share/sounds/sf2/TimGM6mb.sf2"
FLUIDSYNTH = ("synth.gain=0.35", f"synth.sample-rate={RATE}", "synth.polyphony=400", "synth.reverb.room-size=0.7",
              "synth.reverb.damp=0.35", "synth.reverb.width=0.9", "synth.reverb.level=0.7")
# The two filters with which broadcasters weigh loudness, for 48 kHz.
WEIGHTING = """biquad 1.53512485958697 -2.69169618940638 1.19839281085285 1 -1.69065929318241 0.73248077421585
               biquad 1 -2 1 1 -1.99004745483398 0.99007225036621""".split()
GLUE = "highpass 28 compand 0.02,0.25 6:-60,-60,-24,-21,-12,-11,0,-6 0 -20 0.02".split()
BLOCK = 48  # frames that share a gain: a millisecond
LATE = 120  # frames by which the players speak behind the beat


# --- notes to MIDI --------------------------------------------------------------------------------

def write_midi(song, tracks, path):
    """One tick is a millisecond, so changes of tempo need no tempo events."""
    events = []  # (milliseconds, order within one, message)
    melodic = [channel for channel in range(16) if channel != 9]
    channels = {name: 9 if name == "drums" else melodic.pop(0) for name in tracks}
    for name, channel in channels.items():
        events += [(0, 0, message) for message in settings(song, name, channel)]
        if name != "drums":
            events += sweeps(song, channel)
    for note in song.notes:
        track = song.tracks.get(note.track)
        name = note.track if track else "drums"
        if name not in channels:
            continue
        on = round(song.seconds(note.beat) * 1000 + note.late)
        off = max(on + 10, round(song.seconds(note.beat + note.length) * 1000) - 2)
        if track and track.scoop and note.length > 1.1:
            events += slide(0xE0 | channels[name], on, track.scoop)
        events.append((on, 3, bytes((0x90 | channels[name], note.key, note.velocity))))
        events.append((off, 2, bytes((0x80 | channels[name], note.key, 0))))
    events.append((round((song.seconds(song.beats) + song.tail) * 1000), 4, b"\xff\x2f\0"))
    events.sort(key=lambda event: event[:2])

    data, now = bytearray(b"\0\xff\x51\x03" + (1000000).to_bytes(3, "big")), 0
    for when, _, message in events:
        data += variable_length(when - now) + message
        now = when
    with open(path, "wb") as file:
        file.write(b"MThd" + struct.pack(">IHHH", 6, 0, 1, 1000) + b"MTrk" + struct.pack(">I", len(data)) + data)


def variable_length(number):
    digits = [number & 127]
    while number := number >> 7:
        digits.insert(0, number & 127 | 128)
    return bytes(digits)


def settings(song, name, channel):
    """What a channel plays, and its volume, place, reverb, chorus and open filter."""
    if name == "drums":
        return [bytes((0xC0 | channel, DRUM_PROGRAMS[song.kit]))]
    track = song.tracks[name]
    bank, number = program(track)
    controls = {0: bank, 7: track.level, 10: 64 + track.pan * 63 // 100, 91: track.room,
                93: track.chorus, 74: 127}
    return [bytes((0xB0 | channel, *pair)) for pair in controls.items()] + [bytes((0xC0 | channel, number))]


def program(track):
    """Bank and number of a track's sound."""
    return (SYNTH_BANK, PROGRAMS[track.sound]) if track.sound in PROGRAMS else (0, GM_PROGRAMS[track.sound])


def sweeps(song, channel):
    """Filters that open in the course of a section."""
    for start, end, low, high in song.sweeps:
        for i in range(65):
            when = round(song.seconds(start + (end - start) * i / 64) * 1000)
            yield when, 0, bytes((0xB0 | channel, 74, low + (high - low) * i // 64))
        yield round(song.seconds(end) * 1000), 1, bytes((0xB0 | channel, 74, 127))


def slide(wheel, start, cents):
    """Pitch wheel messages that let a note arrive from below within 80 ms."""
    for i in range(9):
        value = 8192 - round(cents * 8192 / 200 * (1 - i / 8) ** 2)
        yield start + i * 10, 2, bytes((wheel, value & 127, value >> 7))


# --- sound ----------------------------------------------------------------------------------------

RAW = ("-t", "f32", "-r", str(RATE), "-c", "2")


def sox(*arguments, sound=None):
    """Runs sox on raw frames or on a file → frames (left, right, left ...)."""
    source = [*RAW, "-"] if sound is not None else []
    done = subprocess.run(["sox", "-V1", *source, *arguments], input=sound and sound.tobytes(),
                          stdout=subprocess.PIPE, check=True)
    return array("f", done.stdout)


def play_bus(song, bus, font, work):
    """The instruments of one bus with its effects; '{3}' in an effect is the length of three sixteenths."""
    tracks = [t.name for t in song.tracks.values() if t.bus == bus]
    if bus == "drums":
        tracks.append("drums")
    midi, wave = os.path.join(work, bus + ".mid"), os.path.join(work, bus + ".wav")
    write_midi(song, tracks, midi)
    options = [word for setting in FLUIDSYNTH for word in ("-o", setting)]
    subprocess.run(["fluidsynth", "-ni", "-q", *options, "-T", "wav", "-O", "float", "-F", wave, GM_FONT, font, midi],
                   check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
    sixteenth = 60000 * STEP / song.tempos[0].bpm
    effects = re.sub(r"\{([\d.]+)\}", lambda m: f"{float(m[1]) * sixteenth:.1f}", song.buses.get(bus, ""))
    return sox(wave, *RAW, "-", *effects.split())


def scaled(sound, gains):
    """The sound with one gain for each block of frames, gliding from block to block."""
    result, gain = array("f"), gains[0]
    for i, target in enumerate(gains):
        part = sound[i * 2 * BLOCK:(i + 1) * 2 * BLOCK]
        if not part:
            break
        if gain == target:
            result.extend(part if gain == 1 else [s * gain for s in part])
        else:
            slope = (target - gain) / BLOCK
            result.extend([s * (gain + slope * (n >> 1)) for n, s in enumerate(part)])
        gain = target
    return result


def duck(song, sound, depth):
    """Bows to each kick drum and swells back: the pumping of dance music."""
    kicks = [song.seconds(n.beat) for n in song.notes if n.track == "kick"]
    gains = [1.0] * (len(sound) // 2 // BLOCK + 1)
    for kick in kicks:
        for n in range(260):
            i = int(kick * 1000) + n
            if i < len(gains):
                gains[i] = 1 - depth * math.cos(n / 260 * math.pi / 2) ** 2
    return scaled(sound, gains)


def loudness(sound):
    """Integrated loudness in LUFS as broadcasters measure it: weighted, without the quiet parts."""
    weighted = sox(*RAW, "-", *WEIGHTING, sound=sound)
    tenth = RATE // 10 * 2
    powers = [sum(map(operator.mul, part, part)) / tenth * 2
              for part in (weighted[i:i + tenth] for i in range(0, len(weighted) - tenth, tenth))]
    blocks = [sum(powers[i:i + 4]) / 4 for i in range(len(powers) - 3)]
    level = lambda values: -0.691 + 10 * math.log10(max(1e-12, sum(values) / max(1, len(values))))
    audible = [b for b in blocks if level([b]) > -70]
    return level([b for b in audible if level([b]) > level(audible) - 10])


def limited(sound, ceiling=0.6):
    """Turns peaks down just before they come: what players hit has to fit above them."""
    peaks = [max(max(part), -min(part)) for part in (sound[i:i + 2 * BLOCK] for i in range(0, len(sound), 2 * BLOCK))]
    needed = [min(1.0, ceiling / p) if p else 1.0 for p in peaks]
    ahead = 3
    gains, gain = [], 1.0
    for i in range(len(needed)):
        target = min(needed[max(0, i - 1):i + ahead])
        gain = target if target < gain else min(target, gain + (1 - gain) * 0.012 + 0.0002)
        gains.append(gain)
    return scaled(sound, gains)


def record(song, font, work):
    """→ the finished frames, starting exactly at the song's time 0."""
    buses = ["drums"] + sorted({t.bus for t in song.tracks.values()} - {"drums"})
    mix = array("f")
    for bus in buses:
        sound = play_bus(song, bus, font, work)
        if depth := song.ducks.get(bus):
            sound = duck(song, sound, depth)
        if len(sound) > len(mix):
            mix, sound = sound, mix
        mix = array("f", map(operator.add, mix, chain(sound, repeat(0.0))))
    length = int((song.seconds(song.beats) + song.tail) * RATE)
    mix = mix[LATE * 2:(LATE + length) * 2]
    mix = sox(*RAW, "-", *GLUE, sound=mix)
    for _ in range(2):  # limiting takes a little loudness away: make it up once
        gain = 10 ** ((song.loudness - loudness(mix)) / 20)
        mix = limited(array("f", [s * gain for s in mix]))
    return mix * song.repeat


def save(sound, path):
    sox("-C", "6", path, sound=sound) if path.endswith(".ogg") else sox("-b", "16", path, sound=sound)
