"""The band: what the names in song files sound like, and how loud each usually lies in the mix."""
from dataclasses import dataclass
from typing import Callable

from desk import eq, in_time, level, pan, plug, warm, width
from players import amp, font, machine, synth, wall


@dataclass
class Sound:
    bus: str         # drums, bass, wall (of guitars), band or lead
    level: float     # dB of its loud parts
    play: Callable   # notes and number of frames → sound


def recorded(program, *bands, bank=0, bend=0, stage=1.0):
    """An instrument of the sound font."""
    return lambda notes, frames: width(eq(font(notes, frames, program, bank, bend), *bands), stage)


def computed(name, *bands):
    """A synthesizer."""
    return lambda notes, frames: eq(synth(notes, frames, name), *bands)


def overtones(name, *bands):
    """Of a synthesizer too deep for a phone: from them the ear makes up its tone."""
    return lambda notes, frames: eq(warm(synth(notes, frames, name), 6), *bands)


def bass(ground, middle):
    """The ground in the centre, and above it what small speakers can play."""
    return lambda notes, frames: width(level(ground(notes, frames), -17), 0) + level(middle(notes, frames), -23)


def solo_guitar(settings, bend):
    return lambda notes, frames: eq(amp(notes, frames, 27, settings, bend), "cut 200", "bell 1800 3 0.8")


def pick_amp(notes, frames):
    sound = amp(notes, frames, 34, "PreGain=6 Drive=0.35 t_model=16 c_model=12")
    return eq(sound, "cut 150", "bell 900 3 1", "top 5000")


SOUNDS = {
    # keys and bells
    "piano": Sound("band", -25, recorded(0, "cut 140", "bell 400 -3 1", "high 5000 4")),
    "grand": Sound("band", -22, recorded(0, "cut 70", "bell 300 -2 1", "high 7000 3", bank=8, stage=1.2)),
    "rhodes": Sound("band", -25, recorded(4, "cut 120", "high 4000 3", stage=1.3)),
    "tines": Sound("band", -24, recorded(5, "cut 140", "bell 400 -2 1", "high 5000 3", bank=8, stage=1.3)),
    "organ": Sound("band", -28, recorded(18, "cut 150", "high 5000 2", stage=1.3)),
    "accordion": Sound("band", -28, recorded(21, "cut 200", "high 6000 2", stage=1.2)),
    "musicbox": Sound("lead", -21, recorded(10, "cut 250", "high 7000 4")),
    "vibraphone": Sound("lead", -23, recorded(11, "cut 180", "high 5000 3", stage=1.2)),
    "marimba": Sound("band", -26, recorded(12, "cut 150", "high 4000 4")),
    "steelpan": Sound("lead", -20, recorded(114, "cut 220", "high 5000 4")),
    # bowed and blown
    "strings": Sound("band", -27, recorded(48, "cut 200", "high 6000 3", stage=1.3)),
    "slowstrings": Sound("band", -26, recorded(49, "cut 180", "high 6000 4", stage=1.3)),
    "cello": Sound("band", -24, recorded(42, "cut 80", "high 5000 3", bend=20)),
    "choir": Sound("band", -28, recorded(52, "cut 250", "high 6000 4", stage=1.3)),
    "hum": Sound("lead", -23, recorded(53, "cut 140", "bell 300 4 0.8", "top 2200", stage=1.4)),
    "brass": Sound("band", -23, recorded(61, "cut 160", "bell 2500 2 0.8", "high 6000 3", stage=1.3)),
    "trumpet": Sound("lead", -22, recorded(56, "cut 200", "high 6000 2", bend=30)),
    "muted": Sound("band", -27, recorded(59, "cut 250", "high 6000 2", bend=30)),
    "sax": Sound("lead", -19, recorded(66, "cut 120", "bell 500 -2 1", "high 5000 3", bend=70)),
    "clarinet": Sound("lead", -23, recorded(71, "cut 150", "high 5000 3", bend=40)),
    "flute": Sound("lead", -20, recorded(73, "cut 220", "high 5000 3", bend=40)),
    "whistle": Sound("lead", -20, recorded(78, "cut 300", "high 5000 2", bend=50)),
    # strings to pluck
    "nylon": Sound("band", -25, recorded(24, "cut 110", "bell 300 -2 1", "high 5000 5")),
    "ukulele": Sound("band", -23, recorded(24, "cut 180", "bell 500 -2 1", "high 5000 4", bank=8)),
    "pizzicato": Sound("band", -23, recorded(45, "cut 90", "high 5000 4", stage=1.2)),
    "steel": Sound("band", -26, recorded(25, "cut 140", "bell 300 -3 1", "high 6000 4")),
    "clean": Sound("band", -27, lambda notes, frames: plug(
        eq(font(notes, frames, 27), "cut 140", "high 5000 3"), "compressor al=0.1 cr=4 at=10 rt=120")),
    "wall": Sound("wall", -20, wall),
    "overdrive": Sound("lead", -16.5, solo_guitar("PreGain=8 Distortion=20 Drive=0.5 t_model=6 c_model=9", 150)),
    "twin": Sound("lead", -26, solo_guitar("PreGain=6 Distortion=20 Drive=0.5 t_model=6 c_model=9", 100)),
    # synthesizers
    "saws": Sound("band", -21, computed("saws", "cut 220", "bell 450 -2 1", "high 7000 2")),
    "pad": Sound("band", -28, computed("pad", "cut 220", "high 6000 3")),
    "glass": Sound("band", -28, computed("glass", "cut 200", "high 6000 3")),
    "arp": Sound("band", -28, computed("pluck", "cut 200", "high 7000 2")),
    "lead": Sound("lead", -17, computed("lead", "cut 180")),
    "square": Sound("lead", -18, computed("square", "cut 180")),
    "soft": Sound("lead", -19, computed("soft", "cut 180", "high 6000 3")),
    "bell": Sound("lead", -25, computed("bell", "cut 250")),
    "chime": Sound("lead", -24, computed("chime", "cut 250")),
    # basses
    "bass": Sound("bass", -16, bass(computed("bass", "top 900"), pick_amp)),
    "growl": Sound("bass", -16, bass(computed("growl", "top 300"), computed("growl", "cut 140", "bell 900 3 0.8"))),
    "sub": Sound("bass", -17, bass(computed("sub", "top 160"), overtones("sub", "cut 150", "top 3000"))),
    "pickbass": Sound("bass", -16, bass(recorded(34, "top 300", "low 80 3"), pick_amp)),
    "fingerbass": Sound("bass", -17, bass(recorded(33, "top 300", "low 80 2"),
                                          recorded(33, "cut 140", "bell 800 4 0.8", "high 3000 3"))),
    "upright": Sound("bass", -18, bass(recorded(32, "top 280", "low 80 2"),
                                       recorded(32, "cut 130", "bell 900 4 0.7", "high 2500 5"))),
}


# --- drums ----------------------------------------------------------------------------------------

SKINS = ("snare", "gated", "rim")
TOMS = ("tomh", "tomm", "toml")
METAL = ("hat", "open", "ride", "crash")
HANDS = ("shaker", "tamb", "conga", "tumba", "agogo", "gonkolo", "apito")
SHOTS = ("riser", "impact")


@dataclass
class Drum:
    """A part of a kit: what is struck there, how loud it lies, and where the strokes come from. The sound font's
    program is a drum kit there; none: computed."""
    strokes: tuple
    level: float
    program: int | None = None
    bands: tuple = ()

    def play(self, strokes, frames):
        here = {drum: strokes[drum] for drum in self.strokes if strokes.get(drum)}
        if not here:
            return None
        if self.program is None:
            sound = sum(pan(machine(part, frames, drum), PLACES.get(drum, 0)) for drum, part in here.items())
        else:
            score = sorted(sum(here.values(), []))
            sound = in_time(font(score, frames, self.program, 0, 0, True), [second for second, *_ in score])
        return level(eq(sound, *self.bands), self.level)


PLACES = {"agogo": -0.45, "apito": 0.1, "conga": 0.4, "crash": -0.3, "gonkolo": -0.45, "hat": 0.3, "open": 0.3,
          "ride": 0.35, "rim": -0.15, "shaker": -0.4, "tamb": -0.35, "tomh": 0.35, "toml": -0.35, "tumba": 0.25}
SNARE = ("cut 90", "bell 200 3 1", "bell 500 -3 1", "high 5000 5")
CYMBALS = ("cut 350", "bell 900 -3 1", "bell 2850 -7 4", "high 9000 3")
SHARED = {"clap": Drum(("clap",), -22, None, ("cut 300", "high 6000 3")), "boom": Drum(("boom",), -17),
          "hands": Drum(HANDS, -30, 0, ("cut 200", "high 7000 2")), "shots": Drum(SHOTS, -23)}


def kit(program, kick, snare, toms=-16, metal=-27, beater=None, kick_bands=(), snare_bands=SNARE):
    """A recorded kit. beater: level of a computed bass drum under the recorded one."""
    parts = {"kick": Drum(("kick",), kick, program, kick_bands), "snare": Drum(SKINS, snare, program, snare_bands),
             "toms": Drum(TOMS, toms, program, ("cut 60", "bell 400 -4 1", "high 4000 4")),
             "metal": Drum(METAL, metal, program, CYMBALS)}
    if beater is not None:
        parts["beater"] = Drum(("kick",), beater)
    return parts | SHARED


KITS = {
    # A computed kick under a bright small kit
    "pop": kit(1, -23, -14, beater=-15, kick_bands=("cut 90", "bell 350 -5 1", "high 4000 4")),
    # A large kit with heavy skins
    "rock": kit(17, -16, -13, metal=-25, beater=-23, kick_bands=("low 70 4", "bell 350 -6 1", "bell 3500 6 1"),
                snare_bands=("cut 90", "bell 200 2 1", "bell 500 -3 1", "high 4000 7")),
    # Small and open, sticks on skin
    "jazz": kit(32, -23, -25, toms=-24, metal=-29, kick_bands=("low 70 -2",), snare_bands=("cut 120", "high 6000 3")),
    # The same, stroked with brushes
    "brushes": kit(40, -24, -24, toms=-24, metal=-31, snare_bands=("cut 150", "high 6000 4")),
    # The street: skins that everybody carries
    "samba": kit(4, -18, -20, toms=-17, metal=-29, kick_bands=("low 70 2", "bell 350 -4 1"),
                 snare_bands=("cut 150", "high 5000 4")) | {"hands": Drum(HANDS, -23, 0, ("cut 200", "high 7000 2"))},
    # Computed, every stroke like the one before
    "machine": SHARED | {
        "kick": Drum(("kick",), -15), "snare": Drum(SKINS, -15, None, ("high 6000 2",)), "toms": Drum(TOMS, -18),
        "metal": Drum(METAL, -29, None, ("cut 400",)), "hands": Drum(HANDS, -32, None, ("cut 300",))},
}
