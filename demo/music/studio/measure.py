#!/usr/bin/python3
"""Measures sounds as a mastering engineer would: songs section by section, as numbers and as a picture.

    measure.py m001 m004                                 songs by their names
    measure.py --before FOLDER --picture a.png m001      beside older recordings of the same names
    measure.py mix.wav                                   anything, such as what the game has put out (--record)
"""
import argparse
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.dirname(HERE)]
sys.dont_write_bytecode = True

import music  # noqa: E402

music.enter_studio(["python3-scipy", "sox"])

import numpy as np  # noqa: E402
from desk import RATE, band, lateness, load, loudness, spectrum  # noqa: E402
from scipy import signal  # noqa: E402

NEAR = 0.89  # -1 dB
OCTAVES = (63, 125, 250, 500, 1000, 2000, 4000, 8000, 16000)


def decibel(power): return 10 * np.log10(power + 1e-12)


def peak(sound):
    """Between the samples, too, where a converter would put it."""
    return 2 * decibel(max(np.abs(signal.resample_poly(sound[i:i + 10 * RATE], 4, 1, axis=0)).max()
                                           for i in range(0, len(sound), 10 * RATE)))


def crest(sound): return 2 * decibel(np.percentile(np.abs(sound), 99.95)) - decibel((sound ** 2).mean())


def sides(sound):
    """The sides against the middle above 300 Hz."""
    sound = signal.sosfilt(band("high", 300), sound, axis=0)
    return decibel(((sound[:, 0] - sound[:, 1]) ** 2).mean()) - decibel(((sound[:, 0] + sound[:, 1]) ** 2).mean())


def octaves(sound):
    """The energy of each octave against the whole."""
    hertz, power = signal.welch(sound.mean(1), RATE, nperseg=16384)
    whole = power.sum()
    return [decibel(power[(hertz >= c / 2 ** 0.5) & (hertz < c * 2 ** 0.5)].sum() / whole) for c in OCTAVES]


def sections(song):
    starts = [bar for i, bar in enumerate(song.bars) if i == 0 or song.bars[i - 1].section != bar.section]
    for bar, after in zip(starts, [*starts[1:], None]):
        yield bar.section, song.seconds(bar.beat), song.seconds(after.beat if after else song.beats)


def describe(title, sound, song=None):
    tenths = np.abs(sound[:len(sound) // 4800 * 4800]).reshape(-1, 9600).max(1)
    print(f"{title}\n  {loudness(sound)[0]:6.1f} LUFS  peak {peak(sound):5.1f} dB  "
          f"{100 * (tenths > NEAR).mean():.0f} % of tenths above -1 dB  octaves "
          + " ".join(f"{hertz}:{level:.0f}" for hertz, level in zip(OCTAVES, octaves(sound))))
    if song:
        strokes = [song.seconds(note.beat) for note in song.notes if note.track in ("kick", "snare", "gated", "clap")]
        print(f"  strokes come {lateness(sound, strokes):+d} ms after their place in the score")
    for name, start, end in sections(song) if song else ():
        part = sound[int(start * RATE):int(end * RATE)]
        print(f"    {name:9}{loudness(part)[0]:6.1f} LUFS  crest {crest(part):4.1f}  sides {sides(part):5.1f}")


def draw(song, versions, figure, column):
    axes = [figure.add_subplot(4, figure.songs, row * figure.songs + column + 1) for row in range(4)]
    for axis, (title, sound) in zip(axes, versions.items()):
        axis.specgram(sound.mean(1), 4096, RATE, noverlap=2048, vmin=-130, vmax=-40, cmap="magma")
        axis.set(title=title, yscale="symlog", ylim=(40, 20000))
    for title, sound in versions.items():
        short = np.convolve(10 ** (loudness(sound)[1] / 10), np.ones(30) / 30, "same")
        axes[2].plot(np.arange(len(short)) / 10, decibel(short), label=title)
        centres, bands = spectrum(sound)
        axes[3].semilogx(centres, bands - bands[(centres > 60) & (centres < 10000)].mean(), label=title)
    for name, start, _ in sections(song):
        axes[2].axvline(start, lw=0.5, color="grey")
        axes[2].text(start, -31, name, rotation=90, fontsize=8)
    axes[2].set(title="loudness of 3 s", ylim=(-32, -8))
    axes[3].semilogx(centres, -4.5 * np.log2(centres / 775), "k--", lw=0.8, label="-4.5 dB an octave")
    axes[3].set(title="spectrum", ylim=(-45, 30))
    for axis in axes[2:]:
        axis.legend(), axis.grid(alpha=0.3)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("sounds", nargs="+")
    options.add_argument("--before", metavar="FOLDER")
    options.add_argument("--picture", metavar="FILE")
    options = options.parse_args()
    songs = [name for name in options.sounds if name in music.song_files()]
    for path in options.sounds:
        if path not in songs:
            describe(path, load(path))
    if options.picture:
        import matplotlib
        matplotlib.use("Agg")
        import matplotlib.pyplot as plt
        figure = plt.figure(figsize=(9 * len(songs), 16), constrained_layout=True)
        figure.songs = len(songs)
    for column, name in enumerate(songs):
        song, versions = music.load(name), {}
        if options.before:
            versions[name + " before"] = load(os.path.join(options.before, name + ".ogg"))
        versions[name] = load(music.recordings(name)[0])
        for title, sound in versions.items():
            describe(title, sound, song)
        if options.picture:
            draw(song, versions, figure, column)
    if options.picture:
        figure.savefig(options.picture, dpi=60)


if __name__ == "__main__":
    main()
