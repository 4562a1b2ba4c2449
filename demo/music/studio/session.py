"""A song is recorded: everybody plays, the desk mixes, the master gives it its loudness."""
import music
import numpy as np
from band import KITS, SOUNDS
from desk import RATE, WET, band, db, duck, echo, eq, in_time, level, master, pan, plug, save, soften_hiss, sweep
from drummer import Drummer
from scipy import signal
from singer import sing
from song import STEP, SongError

BUSES = ("drums", "bass", "wall", "band", "lead")
UNDER = -11  # dB by which an instrument is softer while its tune is sung


def check_names(song):
    """Those that only the studio knows, before anybody plays."""
    tracks, buses = song.tracks.values(), {bus for bus, *_ in song.sends}
    for kind, known, named in (
            ("sound", SOUNDS, {track.sound for track in tracks}), ("kit", KITS, {song.kit}),
            ("drum in this kit", KITS.get(song.kit, ()), {*song.drums}),
            ("effect", (*WET, "echo", "press"), {effect for _, effect, *_ in song.sends}),
            ("bus", BUSES, buses | {*song.ducks} | {track.bus for track in tracks if track.bus})):
        if unknown := named - set(known):
            raise SongError(f"there is no {kind} {', '.join(sorted(unknown))}, only {', '.join(known)}")


class Session:
    def __init__(self, song):
        check_names(song)
        self.song = song
        self.frames = int((song.seconds(song.beats) + song.tail) * RATE)
        self.strokes = Drummer(song).strokes
        self.buses = {name: np.zeros((self.frames, 2), np.float32) for name in BUSES}
        self.silent = np.ones(self.frames, np.float32)  # 1 where nobody sings

    def record(self):
        """→ the finished frames, starting exactly at the song's time 0"""
        for singer in self.song.singers:
            self.sing(singer)
        for track in self.song.tracks.values():
            self.play(track)
        for name, part in KITS[self.song.kit].items():
            sound = part.play(self.strokes, self.frames)
            if sound is not None:
                self.buses["drums"] += sound * db(self.song.drums.get(name, 0))
        dry = dict(self.buses)
        for bus, effect, gain, settings in self.song.sends:
            self.buses[bus] = self.buses[bus] + self.send(dry[bus], effect, settings) * db(gain)
        return self.finish()

    # --- everybody plays --------------------------------------------------------------------------

    def play(self, track):
        notes = [n for n in self.song.notes if n.track == track.name]
        if not notes:
            return
        score = [(round(self.song.seconds(n.beat) + n.late / 1000, 4),
                  round(self.song.seconds(n.beat + n.length) - self.song.seconds(n.beat), 4), n.key, n.velocity,
                  round(n.written, 3)) for n in notes]
        sound = SOUNDS[track.sound]
        wave = in_time(sound.play(score, self.frames), [second for second, *_ in score])
        wave = pan(level(wave, sound.level + track.level), track.pan / 100)
        if any(singer.tune == track.name for singer in self.song.singers):
            wave = wave * (db(UNDER) + (1 - db(UNDER)) * self.silent)[:, None]
        self.buses[track.bus or sound.bus] += wave

    def sing(self, singer):
        """One in front; around her, where it is loud, two doubles and two with the second voice."""
        voice = eq(sing(self.song, singer, self.frames), "cut 140", "bell 300 -2 1", "bell 3000 3 0.8", "high 9000 4")
        voice = plug(level(voice, -15), "compressor al=0.08 cr=4 at=5 rt=80 kn=0.3")[:, :1]
        voice = level(soften_hiss(voice), -19 + singer.level)
        power = signal.sosfiltfilt(band("low", 4, 1), (voice ** 2).mean(1))
        self.silent = np.minimum(self.silent, 1 - np.clip(power / (power.max() * 0.01), 0, 1))
        choir = np.zeros((self.frames, 2), np.float32)
        for seed, place in ((2, -0.75), (3, 0.75)):
            for second in (False, True) if singer.second else (False,):
                double = sing(self.song, singer, self.frames, seed + 2 * second, second, 0.012)
                double = eq(double, "cut 250", "high 8000 3")
                choir += pan(level(soften_hiss(double, 0.7), -26.5 + singer.level), place)
        loud = self.curve(lambda section: section.choir)
        self.buses["lead"] += pan(voice, 0) + choir * loud[:, None]

    # --- the desk ---------------------------------------------------------------------------------

    def send(self, sound, effect, settings):
        """What an effect adds: room, plate, hall; 'echo 3' after three sixteenths; 'press' for body."""
        if effect == "echo":
            return echo(sound, float(settings) * STEP * 60 / self.song.tempos[0].bpm)
        if effect == "press":
            return plug(sound, "compressor al=0.03 cr=8 at=12 rt=60 mk=1")
        return plug(sound, f"{effect} {WET[effect]} {settings}")

    def curve(self, value):
        """A value of each section, as a line over time that glides within 30 ms before a bar."""
        times, values = [0.0], [value(self.song.sections[self.song.bars[0].section])]
        for bar in self.song.bars:
            start = self.song.seconds(bar.beat)
            times += [max(times[-1], start - 0.03), start]
            values += [values[-1], value(self.song.sections[bar.section])]
        return np.interp(np.arange(self.frames) / RATE, times, values).astype(np.float32)

    def move_filters(self):
        """Where a section opens the treble or takes the ground away."""
        lengths = {}  # music that goes round ends with a part of its first section
        for i, bar in enumerate(self.song.bars):
            section = self.song.sections[bar.section]
            if i and self.song.bars[i - 1].section == bar.section or not (section.open or section.lift):
                continue
            last = next((b for b in self.song.bars[i:] if b.section != bar.section), None)
            start, end = (int(self.song.seconds(beat) * RATE) for beat in (
                bar.beat, last.beat if last else self.song.beats))
            whole = lengths.setdefault(bar.section, end - start)
            share = np.linspace(0, (end - start) / whole, (end - start) // (RATE // 100) + 1)
            if section.open:
                low, high = map(float, section.open.split(".."))
                self.buses["band"][start:end] = sweep(self.buses["band"][start:end], "low", low * (high / low) ** share)
            for name in ("bass", "wall", "band") if section.lift else ():
                rising = 30 * (section.lift / 30) ** share
                self.buses[name][start:end] = sweep(self.buses[name][start:end], "high", rising)

    def finish(self):
        self.move_filters()
        kicks = [stroke[0] for stroke in self.strokes.get("kick", [])]
        gain, spread = db(self.curve(lambda section: section.gain)), self.curve(lambda section: section.width)
        for name, sound in self.buses.items():
            if name in self.song.ducks:
                sound = duck(sound, kicks, self.song.ducks[name])
            if name in ("wall", "band"):
                # She gets her part of the spectrum while she sings.
                sound = sound * self.silent[:, None] + eq(sound, "bell 2000 -4 0.5") * (1 - self.silent[:, None])
                middle, side = sound.mean(1), (sound[:, 0] - sound[:, 1]) / 2 * spread
                sound = np.column_stack([middle + side, middle - side])
            self.buses[name] = sound * (gain ** 0.6 if name == "lead" else gain)[:, None]
        self.tell_balance()
        return master(sum(self.buses.values()), self.song.loudness)

    def tell_balance(self):
        """How loud each bus is in each section where ears are sharpest, against all together."""
        heard = {name: (signal.sosfilt(band("band", (400, 5000)), sound.mean(1)) ** 2).cumsum(dtype=float)
                 for name, sound in self.buses.items()}
        starts = [bar for i, bar in enumerate(self.song.bars) if i == 0 or self.song.bars[i - 1].section != bar.section]
        for bar, after in zip(starts, [*starts[1:], None]):
            start, end = (int(self.song.seconds(beat) * RATE) for beat in (
                bar.beat, after.beat if after else self.song.beats))
            power = {name: line[end - 1] - line[start] + 1e-9 for name, line in heard.items()}
            shares = (f"{name} {10 * np.log10(p / sum(power.values())):4.0f}" for name, p in power.items())
            print(f"{bar.section:9}", *shares, flush=True)


def close_loop(sound, start, end):
    """Lets the end glide into what leads to the start, so the jump back can't be heard."""
    share = np.linspace(0, 1, RATE // 50)[:, None]
    sound[end - len(share):end] *= 1 - share
    sound[end - len(share):end] += sound[start - len(share):start] * share


def record(song, path):
    sound = Session(song).record()
    if song.cue:
        close_loop(sound, *music.loop_frames(song))
    elif song.repeat == 1:
        end = int(0.3 * RATE)
        sound[-end:] *= np.linspace(1, 0, end)[:, None]
    save(sound, path)
