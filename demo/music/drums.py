"""The band: a sound font of synthesizers and an electronic drum kit, computed from formulas.

Every instrument is a few lines in INSTRUMENTS or DRUMS; songs name them. General MIDI instruments
come from a free sound font beside this one (GM_PROGRAMS).
"""
import math
import random
import struct
from array import array

RATE = 48000
SYNTH_BANK = 8  # program numbers of the general MIDI font stay free
DRUM_PROGRAMS = {"electronic": 100, "acoustic": 0, "room": 8, "jazz": 32, "brushes": 40}

GM_PROGRAMS = {
    "piano": 0, "rhodes": 4, "musicbox": 10, "vibraphone": 11, "marimba": 12, "organ": 18, "accordion": 21,
    "nylon": 24, "guitar": 25, "clean": 27, "overdrive": 29, "drive": 30, "upright": 32, "fingerbass": 33,
    "pickbass": 34, "fiddle": 40, "cello": 42, "strings": 48, "choir": 52, "trumpet": 56, "brass": 61, "sax": 66,
    "clarinet": 71, "flute": 73, "whistle": 78, "steelpan": 114,
}

TABLE = 4096
SINE = [math.sin(2 * math.pi * i / TABLE) for i in range(TABLE)]


def cycle(frequency, partial):
    """One cycle of a wave, from its partials below the limit of hearing."""
    count = max(1, min(160, int(15000 / frequency)))
    wave = [0.0] * TABLE
    for n in range(1, count + 1):
        level = partial(n)
        if level:
            # Fading out the last partials keeps the wave from ringing at its edges.
            level *= math.cos(0.5 * math.pi * (n - 1) / (count + 1)) ** 0.5
            wave = [w + level * SINE[i * n % TABLE] for i, w in enumerate(wave)]
    return wave


def saw(n): return 1 / n
def square(n): return 1.2 / n if n % 2 else 0
def hollow(n): return (1 if n % 2 else 0.25) / n ** 1.6
def reed(n): return (1 if n < 6 else 0.5) / n ** 0.9 * (0.4 if n == 1 else 1)


def loop(key, partial, voices, spread, seed):
    """A seamless loop of slightly detuned voices: each turns a whole number of times in it."""
    frequency = 440 * 2 ** ((key - 69) / 12)
    length = RATE * (2 if key < 56 else 1)
    table = cycle(frequency, partial)
    dice = random.Random(seed * 1000 + key)
    total = [0.0] * length
    for voice in range(voices):
        cents = spread * (2 * voice / (voices - 1) - 1) if voices > 1 else 0
        turns = round(frequency * 2 ** (cents / 1200) * length / RATE)
        step, phase = round(turns * TABLE * 65536 / length), dice.randrange(TABLE) << 16
        total = [t + table[(phase + i * step >> 16) & 4095] for i, t in enumerate(total)]
    centre = round(frequency * length / RATE) * RATE / length
    return total, 1200 * math.log2(frequency / centre)


def bell(key, ratio, depth, ring, tine):
    """Two operators: the second bends the first's phase and dies away faster."""
    frequency = 440 * 2 ** ((key - 69) / 12)
    length = int(RATE * min(3.5, ring * 3))
    wave = []
    carrier = modulator = 0.0
    for i in range(length):
        t = i / RATE
        carrier += frequency * TABLE / RATE
        modulator += frequency * ratio * TABLE / RATE
        bend = depth * math.exp(-t / tine) * SINE[int(modulator) % TABLE]
        wave.append(math.exp(-t / ring) * SINE[int(carrier + bend * TABLE / 6.2832) % TABLE])
    fade = RATE // 20
    for i in range(fade):
        wave[-1 - i] *= i / fade
    return wave


# --- drums ----------------------------------------------------------------------------------------

def noise(seconds, seed, low=0.0, high=1.0):
    """Noise between two one-pole filters; 0 and 1 leave them open."""
    dice = random.Random(seed)
    wave, a, b = [], 0.0, 0.0
    for _ in range(int(seconds * RATE)):
        a += high * (dice.uniform(-1, 1) - a)
        b += low * (a - b)
        wave.append(a - b)
    return wave


def shape(wave, decay, attack=0.0005):
    return [w * math.exp(-i / RATE / decay) * min(1, i / RATE / attack) for i, w in enumerate(wave)]


def tone(seconds=0.5, start=150.0, end=50.0, glide=0.05, decay=0.2):
    """A sine that falls from one pitch to another."""
    phase, wave = 0.0, []
    for i in range(int(seconds * RATE)):
        t = i / RATE
        phase += (end + (start - end) * math.exp(-t / glide)) * TABLE / RATE
        wave.append(SINE[int(phase) % TABLE] * math.exp(-t / decay))
    return wave


def layer(*parts):
    """Parts are (level, wave) or (level, wave, seconds of delay)."""
    parts = [(p + (0,))[:3] for p in parts]
    total = [0.0] * max(len(w) + int(d * RATE) for _, w, d in parts)
    for level, wave, delay in parts:
        for i, w in enumerate(wave, int(delay * RATE)):
            total[i] += level * w
    return total


def drive(wave, amount):
    return [math.tanh(w * amount) for w in wave]


def metal(seconds=1.0, seed=1, decay=0.3, base=410):
    """Clashing squares through a high pass: cymbals."""
    ratios = (1.0, 1.342, 1.2312, 1.6532, 1.9523, 2.1523)
    hiss = noise(seconds, seed, 0.25)
    smooth, wave = 0.0, []
    for i in range(int(seconds * RATE)):
        ring = sum(1 if (i * base * r * 2 / RATE) % 2 < 1 else -1 for r in ratios) / 6
        value = 0.55 * ring + hiss[i] * 0.9
        smooth += 0.55 * (value - smooth)
        wave.append(value - smooth)
    return shape(wave, decay)


def clap():
    burst = noise(0.35, 5, 0.08, 0.45)
    hands = [shape(burst[i * 700:], 0.007) for i in range(3)]
    return layer(*[(1.0, h, 0.011 * i) for i, h in enumerate(hands)], (1.1, shape(burst, 0.07), 0.032))


def riser():
    """Noise that opens and climbs over two bars, for the way into a chorus."""
    dice, a, b, wave, seconds = random.Random(9), 0.0, 0.0, [], 3.6
    for i in range(int(seconds * RATE)):
        x = i / RATE / seconds
        a += (0.05 + 0.75 * x ** 2) * (dice.uniform(-1, 1) - a)
        b += (0.02 + 0.3 * x) * (a - b)
        wave.append((a - b) * x ** 1.6 * min(1, (1 - x) * 60))
    return wave


def impact():
    return layer((0.9, tone(1.8, 110, 34, 0.12, 0.55)), (0.5, shape(noise(1.8, 12, 0.01, 0.12), 0.5)),
                 (0.25, metal(1.6, 13, 0.5)))


def snare(low, high, ring):
    skin = tone(0.3, high, low, 0.025, 0.08)
    return drive(layer((0.6, skin), (0.95, shape(noise(0.34, 2, 0.1, 0.75), ring))), 1.5)


def gated():
    """A snare in a large hall whose echo is cut off: the sound of the eighties."""
    wave, end = snare(150, 240, 0.22), int(0.26 * RATE)
    return wave[:end] + [w * max(0, 1 - i / 900) for i, w in enumerate(wave[end:])]


def tom(pitch):
    return drive(layer((1.0, tone(0.45, pitch * 1.7, pitch, 0.04, 0.15)),
        (0.2, shape(noise(0.1, 17, 0.1, 0.5), 0.02))), 1.3)


def agogo(pitch):
    """One of two small bells on a stick."""
    return layer((0.6, tone(0.3, pitch, pitch, 0.1, 0.07)), (0.4, tone(0.3, pitch * 1.51, pitch * 1.51, 0.1, 0.04)))


def apito():
    """The whistle that leads a samba: its pea chops the tone."""
    return [w * (0.6 + 0.4 * SINE[i * 42 * TABLE // RATE % TABLE])
            for i, w in enumerate(shape(tone(0.28, 2350, 2450, 0.02, 0.3), 0.2, 0.01))]


def kick():
    return drive(layer((1.0, tone(0.42, 190, 47, 0.028, 0.16)), (0.35, shape(noise(0.02, 1, 0.1, 0.7), 0.004))), 1.7)


def crash():
    return layer((0.9, metal(2.2, 10, 0.6, 330)), (0.4, shape(noise(2.2, 11, 0.2), 0.7)))


# name: (MIDI key, wave, level, pan -1..1, group in which a new sound ends the last one)
DRUMS = {
    "kick": (36, kick, 0.56, 0, 0),
    "boom": (35, lambda: drive(tone(0.9, 150, 41, 0.05, 0.4), 1.5), 0.5, 0, 0),
    "snare": (38, lambda: snare(185, 290, 0.085), 0.6, 0, 0),
    "gated": (40, gated, 0.55, 0, 0),
    "clap": (39, clap, 0.8, 0.1, 0),
    "rim": (37, lambda: layer((0.7, tone(0.05, 1750, 1650, 0.01, 0.009)),
        (0.5, tone(0.05, 520, 480, 0.01, 0.012))), 0.7, -0.2, 0),
    "hat": (42, lambda: metal(0.12, 6, 0.022), 1.0, 0.25, 1),
    "open": (46, lambda: metal(0.5, 7, 0.13), 0.95, 0.25, 1),
    "shaker": (70, lambda: shape(noise(0.1, 8, 0.5, 0.95), 0.03, 0.018), 0.95, -0.35, 0),
    "tamb": (54, lambda: layer((0.8, metal(0.22, 14, 0.05, 900)), (0.4, metal(0.2, 15, 0.03, 1300), 0.012)), 0.95,
        -0.3, 0),
    "crash": (49, crash, 0.8, -0.15, 0),
    "ride": (51, lambda: layer((0.5, metal(0.9, 16, 0.25, 520)), (0.25, tone(0.5, 3100, 3050, 0.1, 0.12))), 0.8,
        0.3, 0),
    "tomh": (50, lambda: tom(165), 0.5, 0.3, 0),
    "tomm": (47, lambda: tom(125), 0.5, 0, 0),
    "toml": (43, lambda: tom(88), 0.52, -0.3, 0),
    "conga": (63, lambda: tom(260), 0.5, 0.35, 0),
    "tumba": (64, lambda: tom(195), 0.5, 0.2, 0),
    "agogo": (67, lambda: agogo(1180), 0.6, -0.4, 0),
    "gonkolo": (68, lambda: agogo(820), 0.6, -0.4, 0),
    "apito": (71, apito, 0.5, 0.1, 0),
    "riser": (90, riser, 0.8, 0, 0),
    "impact": (91, impact, 0.42, 0, 0),
}

# Wave: partials, voices, detune in cents; then how the note lives. Times in seconds, filter in Hz,
# sweep in cents that the filter opens at the start of a note, vibrato in cents.
INSTRUMENTS = {
    "supersaw": dict(wave=(saw, 5, 16), wide=True, attack=0.004, release=0.22, filter=9500, level=0.50),
    "pad": dict(wave=(saw, 5, 20), wide=True, attack=0.35, release=0.9, filter=2600, level=0.55),
    "glass": dict(wave=(hollow, 3, 9), wide=True, attack=0.12, release=0.8, filter=6000, level=0.60),
    "lead": dict(wave=(saw, 2, 7), attack=0.006, release=0.16, filter=5200, sweep=1500, decay=0.35, sustain=0.8,
        vibrato=16, level=0.72),
    "flutelead": dict(wave=(hollow, 2, 5), attack=0.015, release=0.18, filter=7000, vibrato=14, level=0.85),
    "square": dict(wave=(square, 2, 6), attack=0.003, release=0.12, filter=6500, sweep=900, decay=0.3,
        sustain=0.6, vibrato=12, level=0.55),
    "pluck": dict(wave=(saw, 3, 10), wide=True, attack=0.001, release=0.28, filter=1500, sweep=3600, decay=0.32,
        sustain=0.0, level=0.80),
    "arp": dict(wave=(square, 2, 8), wide=True, attack=0.001, release=0.12, filter=1900, sweep=2900, decay=0.2,
        sustain=0.1, level=0.62),
    "bass": dict(wave=(saw, 2, 5), attack=0.002, release=0.06, filter=420, sweep=3000, decay=0.22, sustain=0.55,
        resonance=4, level=1.0),
    "sub": dict(wave=(hollow, 1, 0), attack=0.004, release=0.08, filter=500, sweep=700, decay=0.2, sustain=0.9,
        level=1.0),
    "growl": dict(wave=(reed, 2, 6), attack=0.004, release=0.08, filter=700, sweep=2600, decay=0.3, sustain=0.6,
        resonance=6, level=0.9),
    "bell": dict(strike=(3.5, 2.2, 0.8, 0.25), release=0.5, level=0.7),
    "tines": dict(strike=(1.0, 1.1, 0.9, 0.35), release=0.25, level=0.85),
    "chime": dict(strike=(2.76, 1.5, 1.1, 0.5), release=0.9, level=0.6),
}
PROGRAMS = {name: number for number, name in enumerate(INSTRUMENTS)}
ROOTS = {True: range(40, 100, 8), False: range(28, 100, 8)}


# --- sound font -----------------------------------------------------------------------------------

def timecents(seconds): return max(-12000, round(1200 * math.log2(max(seconds, 0.001))))


def voice_generators(v):
    """Sound font settings of one instrument."""
    cents = round(1200 * math.log2(v.get("filter", 20000) / 8.176))
    sustain = v.get("sustain", 1.0)
    gens = {8: min(13500, cents), 9: v.get("resonance", 0) * 10, 34: timecents(v.get("attack", 0.001)),
            38: timecents(v["release"])}
    if "sweep" in v:
        gens |= {11: v["sweep"], 26: timecents(0.001), 28: timecents(v["decay"]), 29: 1000,
            30: timecents(v["release"])}
    if sustain < 1:
        gens |= {36: timecents(v["decay"] * 4), 37: 1000 if sustain == 0 else round(-200 * math.log10(sustain))}
    if "vibrato" in v:
        gens |= {6: v["vibrato"], 23: timecents(0.28), 24: round(1200 * math.log2(5.6 / 8.176))}
    return gens


def record_instrument(name):
    """→ list of (root key, cents of correction, pan, looped, 16-bit samples)."""
    v = INSTRUMENTS[name]
    result = []
    for root in ROOTS["wide" in v]:
        if "strike" in v:
            sides = [(0, (bell(root, *v["strike"]), 0))]
        elif "wide" in v:
            sides = [(-500, loop(root, *v["wave"], 1)), (500, loop(root, *v["wave"], 2))]
        else:
            sides = [(0, loop(root, *v["wave"], 3))]
        for pan, (wave, cents) in sides:
            result.append((root, cents, pan, "strike" not in v, pcm(wave, v["level"])))
    return result


def record_drum(name):
    return pcm(DRUMS[name][1](), DRUMS[name][2])


def pcm(wave, level):
    scale = 32000 * level / max(map(abs, wave))
    return array("h", [int(w * scale) for w in wave])


def write_font(path, instruments, drums):
    """instruments, drums: name → what record_instrument and record_drum gave."""
    samples, headers = array("h"), []
    zones, presets = [], []  # zones: per instrument a list of (generators, sample)

    def add_sample(name, wave, root, cents, looped):
        start = len(samples)
        # The loop goes on a little behind its end, where the player may still look for its next value.
        samples.extend(wave + (wave[:8] if looped else array("h", [0] * 8)) + array("h", [0] * 48))
        end = start + len(wave)
        headers.append(struct.pack("<20sIIIIIBbHH", name.encode()[:19], start, end + 8, start, end, RATE, root,
            round(cents), 0, 1))
        return len(headers) - 1

    for name, recorded in instruments.items():
        roots = sorted({r[0] for r in recorded})
        parts = []
        for root, cents, pan, looped, wave in recorded:
            i = roots.index(root)
            low = 0 if i == 0 else (roots[i - 1] + root) // 2 + 1
            high = 127 if i == len(roots) - 1 else (root + roots[i + 1]) // 2
            gens = {43: low | high << 8, 17: pan} | voice_generators(INSTRUMENTS[name]) | {54: 1 if looped else 0}
            parts.append((gens, add_sample(f"{name}{root}", wave, root, cents, looped)))
        zones.append((name, parts))
        presets.append((name, PROGRAMS[name], SYNTH_BANK))
    kit = []
    for name, wave in drums.items():
        key, _, _, pan, group = DRUMS[name]
        gens = {43: key | key << 8, 17: round(pan * 500), 38: timecents(30), 54: 0, 57: group, 58: key}
        kit.append((gens, add_sample(name, wave, key, 0, False)))
    zones.append(("kit", kit))
    presets.append(("kit", DRUM_PROGRAMS["electronic"], 128))

    ibag, igen, inst, phdr, pbag, pgen = [], [], [], [], [], []
    # Controller 74 closes the filter, so a song can let a section grow brighter.
    imod = struct.pack("<HHhHH", 74 | 1 << 7 | 1 << 8, 8, -5400, 0, 0)
    mods = 0
    for number, (name, parts) in enumerate(zones):
        inst.append(struct.pack("<20sH", name.encode(), len(ibag)))
        for gens, sample in parts:
            ibag.append(struct.pack("<HH", len(igen), mods))
            mods += 1
            igen += [struct.pack("<HH" if key == 43 else "<Hh", key, value) for key, value in gens.items()]
            igen.append(struct.pack("<HH", 53, sample))
        phdr.append((presets[number], number))
    # Players search presets in order of bank and program.
    phdr.sort(key=lambda p: (p[0][2], p[0][1]))
    records = []
    for (name, program, bank), number in phdr:
        records.append(struct.pack("<20sHHHIII", name.encode(), program, bank, len(pbag), 0, 0, 0))
        pbag.append(struct.pack("<HH", len(pgen), 0))
        pgen.append(struct.pack("<HH", 41, number))
    records.append(struct.pack("<20sHHHIII", b"EOP", 0, 0, len(pbag), 0, 0, 0))
    pbag.append(struct.pack("<HH", len(pgen), 0))
    inst.append(struct.pack("<20sH", b"EOI", len(ibag)))
    ibag.append(struct.pack("<HH", len(igen), mods))
    headers.append(struct.pack("<20sIIIIIBbHH", b"EOS", 0, 0, 0, 0, 0, 0, 0, 0, 0))

    def chunk(kind, data):
        return kind + struct.pack("<I", len(data)) + data + b"\0" * (len(data) % 2)

    none_mod, none_gen = bytes(10), bytes(4)
    info = chunk(b"ifil", struct.pack("<HH", 2, 1)) + chunk(b"isng", b"EMU8000\0") + chunk(b"INAM", b"Vantrel\0")
    pdta = b"".join(chunk(kind, b"".join(data)) for kind, data in (
        (b"phdr", records), (b"pbag", pbag), (b"pmod", [none_mod]), (b"pgen", pgen + [none_gen]),
        (b"inst", inst), (b"ibag", ibag), (b"imod", [imod] * mods + [none_mod]), (b"igen", igen + [none_gen]),
        (b"shdr", headers)))
    body = b"sfbk" + chunk(b"LIST", b"INFO" + info) + chunk(b"LIST", b"sdta" + chunk(b"smpl", samples.tobytes())) \
        + chunk(b"LIST", b"pdta" + pdta)
    with open(path, "wb") as file:
        file.write(chunk(b"RIFF", body))
