"""What voices and noises are made with: a sound is an array of frames, one column for each side."""
import sys
import tempfile
from pathlib import Path

HERE = Path(__file__).resolve().parent
DEMO = HERE.parents[1]
sys.dont_write_bytecode = True
sys.path[:0] = [str(DEMO / folder) for folder in ("sounds", "music", "music/studio")]

import music  # noqa: E402

music.enter_studio()

import numpy as np  # noqa: E402
from desk import RATE, db, eq, run, save  # noqa: E402
from scipy import signal  # noqa: E402


def noise(seconds, *bands, seed=1, sides=1):
    return eq(np.random.default_rng(seed).normal(0, 1, (int(seconds * RATE), sides)), *bands)


def in_room(sound, seconds, wet, *bands, seed=7):
    """With what comes back from the walls: how long it can be heard, and how loud, in dB."""
    echo = noise(seconds, *(bands or ("cut 250", "top 4500")), seed=seed, sides=2)
    echo *= np.exp(-np.linspace(0, 6.9, len(echo)))[:, None]
    dry = np.pad(sound, ((0, len(echo) - 1), (0, 0)))
    back = signal.fftconvolve(dry[:len(sound)], echo[:, :sound.shape[1]], axes=0)
    return dry + back * np.sqrt((dry ** 2).sum() / max(1e-12, (back ** 2).sum())) * db(wet)


def keep(sound, path, rate=48000, quality=3):
    """Writes it as small as it may be."""
    path.parent.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as work:
        save(sound, f"{work}/a.wav")
        run("sox", "-V1", f"{work}/a.wav", "-r", str(rate), "-C", str(quality), str(path))
