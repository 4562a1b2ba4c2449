"""The mixing desk: everything that changes a sound. A sound is a numpy array of frames (left, right)."""
import subprocess
import tempfile
import warnings

import numpy as np
from scipy import signal
from scipy.io import wavfile
from workshop import tool

RATE = 48000
PLUGINS = {
    "amp": "http://guitarix.sourceforge.net/plugins/gx_amp#GUITARIX",
    "compressor": "http://lsp-plug.in/plugins/lv2/compressor_stereo",
    "hall": "https://github.com/michaelwillis/dragonfly-reverb",
    "limiter": "http://gareus.org/oss/lv2/dpl#stereo",
    "plate": "urn:dragonfly:plate",
    "punch": "http://calf.sourceforge.net/plugins/TransientDesigner",
    "room": "urn:dragonfly:room",
}
WET = {"hall": "dry_level=0 early_level=20 late_level=100 low_cut=150",
       "plate": "dry_level=0 early_level=100 low_cut=200 high_cut=9000",
       "room": "dry_level=0 early_level=70 late_level=65"}
# The two filters with which broadcasters weigh loudness.
WEIGHTING = [[1.53512485958697, -2.69169618940638, 1.19839281085285, 1, -1.69065929318241, 0.73248077421585],
             [1, -2, 1, 1, -1.99004745483398, 0.99007225036621]]


def db(value): return 10 ** (value / 20)


# --- files and programs ---------------------------------------------------------------------------

def run(*command, **options):
    done = subprocess.run(command, capture_output=True, text=True, **options)
    if done.returncode:
        raise RuntimeError(f"{' '.join(command)[:200]}: {(done.stderr or done.stdout)[-600:]}")


def read_wave(path):
    with warnings.catch_warnings():
        warnings.simplefilter("ignore")  # chunks that scipy doesn't know
        _, sound = wavfile.read(path)
    sound = sound.astype(np.float32) / (32768 if sound.dtype == np.int16 else 1)
    return np.column_stack([sound, sound]) if sound.ndim == 1 else sound


def load(path):
    with tempfile.TemporaryDirectory() as work:
        run("sox", "-V1", path, "-r", str(RATE), "-e", "float", "-b", "32", work + "/a.wav")
        return read_wave(work + "/a.wav")


def save(sound, path):
    with tempfile.TemporaryDirectory() as work:
        wavfile.write(work + "/a.wav", RATE, sound.astype(np.float32))
        run("sox", "-V1", work + "/a.wav", "-C", "5", path)


def fit(sound, frames):
    return np.pad(sound[:frames], ((0, max(0, frames - len(sound))), (0, 0))).astype(np.float32)


def plug(sound, *effects):
    """Through effects such as 'plate decay=2', one after the other."""
    with tempfile.TemporaryDirectory() as work:
        source, target = work + "/a.wav", work + "/b.wav"
        wavfile.write(source, RATE, sound.astype(np.float32))
        for effect in effects:
            name, *settings = effect.split()
            run(tool("plug"), PLUGINS[name], source, target, *settings)
            source, target = target, source
        return fit(read_wave(source), len(sound))


# --- tone -----------------------------------------------------------------------------------------

def band(kind, frequency, order=2):
    return signal.butter(order, frequency, kind, fs=RATE, output="sos")


def eq(sound, *bands):
    """'cut 120' and 'top 9000' end the sound there; 'low 90 3' and 'high 8000 2' lift what lies beyond,
    'bell 400 -3 1' what lies around, by dB and as narrow as the last number."""
    for text in bands:
        kind, frequency, *rest = text.split()
        frequency = float(frequency)
        if kind in ("cut", "top"):
            sound = signal.sosfilt(band("high" if kind == "cut" else "low", frequency), sound, axis=0)
            continue
        gain, narrow = 10 ** (float(rest[0]) / 40), float(rest[1]) if len(rest) > 1 else 0.7
        turn = 2 * np.pi * frequency / RATE
        c, alpha = np.cos(turn), np.sin(turn) / 2 / narrow
        if kind == "bell":
            filter_ = [1 + alpha * gain, -2 * c, 1 - alpha * gain, 1 + alpha / gain, -2 * c, 1 - alpha / gain]
        else:
            d, s = 2 * np.sqrt(gain) * alpha, 1 if kind == "low" else -1
            filter_ = [gain * (gain + 1 - s * (gain - 1) * c + d), s * 2 * gain * (gain - 1 - s * (gain + 1) * c),
                       gain * (gain + 1 - s * (gain - 1) * c - d), gain + 1 + s * (gain - 1) * c + d,
                       -s * 2 * (gain - 1 + s * (gain + 1) * c), gain + 1 + s * (gain - 1) * c - d]
        sound = signal.sosfilt(np.array([filter_]) / filter_[3], sound, axis=0)
    return sound.astype(np.float32)


def sweep(sound, kind, hertz):
    """A filter that moves: `hertz` has its frequency for each hundredth of a second of the sound."""
    sound, state, step = sound.copy(), np.zeros((1, 2, 2)), RATE // 100
    for i, frequency in enumerate(hertz):
        part = sound[i * step:(i + 1) * step]
        if len(part):
            part[:], state = signal.sosfilt(band(kind, min(frequency, 20000)), part, axis=0, zi=state)
    return sound


def warm(sound, drive):
    """Driven like a valve: rounder peaks, more overtones."""
    return (np.tanh(sound * drive) / drive).astype(np.float32)


def soften_hiss(sound, share=0.65, hertz=5500):
    """Softer hissing consonants, more air on vowels: the top moves towards 26 dB below the voice."""
    high = signal.sosfiltfilt(band("high", hertz), sound, axis=0)
    slow = band("low", 30, 1)
    whole, top = (np.maximum(1e-10, signal.sosfiltfilt(slow, (s ** 2).mean(1))) for s in (sound, high))
    gain = np.clip((whole * 10 ** -2.6 / top) ** (share / 2), 0.1, 3)
    return (sound + high * (gain - 1)[:, None]).astype(np.float32)


# --- time, level and place ------------------------------------------------------------------------

def rises(sound):
    """How suddenly the sound grows in each millisecond."""
    power = signal.sosfiltfilt(band("low", 80, 1), sound.mean(1) ** 2)[::RATE // 1000]
    return np.maximum(0, np.diff(np.log(np.maximum(power, power.max() * 1e-4 + 1e-12))))


def lateness(sound, seconds):
    """Milliseconds by which notes are heard after their time, from -15 to 25."""
    rise = rises(eq(sound, "cut 250"))
    at = np.array([round(second * 1000) for second in seconds])
    at = at[(at > 30) & (at < len(rise) - 30)]
    return int(np.argmax([rise[at + late].sum() for late in range(-15, 26)])) - 15


def in_time(sound, seconds):
    """Brings the strokes to where they were meant: plectrums, reeds and amplifiers take some milliseconds."""
    late = min(12, lateness(sound, seconds) + 2) * RATE // 1000  # a stroke without any delay measures -2
    return fit(sound[late:], len(sound)) if late > 0 else sound

def level(sound, wanted):
    """Brings the loud parts to a level in dB, so that faders mean the same for every sound."""
    blocks = np.sqrt((sound[:len(sound) // 4800 * 4800].reshape(-1, 4800 * sound.shape[1]) ** 2).mean(1))
    if not len(blocks) or blocks.max() < 1e-6:
        return sound
    return sound * np.float32(db(wanted) / np.percentile(blocks[blocks > blocks.max() * 0.05], 80))


def pan(sound, place):
    """-1 left .. 1 right, as loud everywhere."""
    return sound * np.array([np.sqrt(1 - place), np.sqrt(1 + place)], np.float32)


def width(sound, amount, mono_below=0):
    middle, side = sound.mean(1), (sound[:, 0] - sound[:, 1]) / 2
    if mono_below:
        side = signal.sosfilt(band("high", mono_below), side)
    side = side * amount
    return np.column_stack([middle + side, middle - side]).astype(np.float32)


def echo(sound, seconds, feedback=0.35):
    """The echoes alone, each darker than the last and on the other side."""
    out, step, wet = np.zeros_like(sound), int(seconds * RATE), sound
    for n in range(1, 6):
        wet = eq(wet[:, ::-1], "cut 300", "top 5000") * (feedback if n > 1 else 1)
        out[step * n:] += wet[:max(0, len(out) - step * n)]
    return out


def duck(sound, strokes, depth, seconds=0.2):
    """Bows to each stroke and swells back: the pumping of dance music."""
    gain, count = np.ones(len(sound), np.float32), int(seconds * RATE)
    shape = 1 - depth * np.cos(np.linspace(0, np.pi / 2, count)) ** 2
    shape[:96] = np.linspace(1, shape[96], 96)
    for second in strokes:
        at = int(second * RATE)
        gain[at:at + count] = np.minimum(gain[at:at + count], shape[:max(0, len(gain) - at)])
    return sound * gain[:, None]


# --- the whole ------------------------------------------------------------------------------------

def loudness(sound):
    """The whole in LUFS, as broadcasters measure it, and the loudness of every tenth of a second."""
    weighted = signal.sosfilt(WEIGHTING, sound, axis=0)
    power = (weighted[:len(sound) // 4800 * 4800].reshape(-1, 4800, 2) ** 2).mean(1).sum(1)
    blocks = np.convolve(power, np.ones(4) / 4, "valid") + 1e-12
    lufs = lambda power: -0.691 + 10 * np.log10(power)
    audible = blocks[lufs(blocks) > -70]
    if not len(audible):
        return -70.0, lufs(blocks)
    return lufs(audible[lufs(audible) > lufs(audible.mean()) - 10].mean()), lufs(blocks)


def spectrum(sound):
    """Thirds of octaves: their centres, and the dB in bands of equal width, where records fall in a line."""
    hertz, power = signal.welch(sound.mean(1), RATE, nperseg=16384)
    centres = 1000 * 2 ** (np.arange(-15, 13) / 3)
    bands = [power[(hertz >= c / 2 ** (1 / 6)) & (hertz < c * 2 ** (1 / 6))].mean() for c in centres]
    return centres, 10 * np.log10(np.array(bands) + 1e-20)


def lean(sound, slope=-4.5, most=4.0, share=0.6):
    """A broad, careful equalizer: leans the spectrum towards that of records, so many dB an octave."""
    centres, have = spectrum(sound)
    heard = (centres > 60) & (centres < 10000)
    away = have - slope * np.log2(centres / 1000)
    away -= away[heard].mean()
    broad = np.convolve(np.pad(away, 2, "edge"), np.array([1, 2, 3, 2, 1]) / 9, "valid")
    gain = np.clip(-broad * share, -most, most)
    gain[centres < 45] = min(0, gain[centres < 45].min())
    taps = signal.firwin2(4097, [0, *centres, RATE / 2], db(np.array([gain[0], *gain, gain[-1]])), fs=RATE)
    return np.column_stack([signal.fftconvolve(side, taps, "same") for side in sound.T]).astype(np.float32)


def master(sound, lufs, ceiling=-5.5):
    """What players hit has to fit above the song: hence the low ceiling."""
    sound = lean(eq(width(sound, 1, mono_below=130), "cut 28"))
    sound = plug(sound * db(-18 - loudness(sound)[0]), "compressor al=0.1 cr=2 at=25 rt=120 kn=0.25 mk=1")
    gain = lufs - loudness(sound)[0]
    for _ in range(3):  # the limiter takes a little away: make it up
        done = plug(sound * db(gain), f"limiter threshold={ceiling} release=0.05 truepeak=1")
        gain += lufs - loudness(done)[0]
    return done
