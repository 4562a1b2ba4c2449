#!/usr/bin/env python3
"""Makes the sound of the demo world: songs, effects, voices and charts, from text.

    sound_build.py OUT_DIR [--jobs N] [--charts]

What has not changed since the last time is left as it is.
"""
import argparse
import hashlib
import json
import os
import pickle
import sys
import time
from concurrent.futures import ProcessPoolExecutor

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [os.path.join(HERE, folder) for folder in ("music", "sounds", "stages")]
sys.dont_write_bytecode = True

import chart  # noqa: E402
import effects  # noqa: E402
import instruments  # noqa: E402
import music  # noqa: E402
import voices  # noqa: E402


def fingerprint(*files):
    digest = hashlib.sha1()
    for name in files:
        with open(os.path.join(HERE, name), "rb") as file:
            digest.update(file.read())
    return digest.hexdigest()


class Build:
    """Runs jobs whose sources or products have changed; remembers the sources' fingerprints."""

    def __init__(self, out, pool):
        self.pool = pool
        self.work = os.path.join(os.path.dirname(os.path.abspath(out)), "sound-work")
        self.memory = os.path.join(self.work, "built.json")
        for folder in (self.work, *(os.path.join(out, name) for name in ("music", "sound", "stages"))):
            os.makedirs(folder, exist_ok=True)
        self.built = json.load(open(self.memory)) if os.path.exists(self.memory) else {}
        self.pending = []

    def run(self, product, print_, function, *arguments):
        """A job makes one product, named by its path below the content or the work folder."""
        if self.built.get(product) == print_ and os.path.exists(product):
            return
        self.pending.append((product, print_, self.pool.submit(function, *arguments)))

    def finish(self):
        """Waits for all jobs; complains about each that failed."""
        failed = False
        for product, print_, job in self.pending:
            try:
                job.result()
                self.built[product] = print_
            except Exception as error:  # every fault in the sources is worth a line, not only the first
                print(f"{os.path.basename(product)}: {error}", file=sys.stderr)
                failed = True
        self.pending = []
        with open(self.memory, "w") as file:
            json.dump(self.built, file, indent=1)
        if failed:
            sys.exit(1)


def record_part(kind, name, path):
    with open(path, "wb") as file:
        pickle.dump(getattr(instruments, "record_" + kind)(name), file)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("out")
    options.add_argument("--jobs", type=int, default=os.cpu_count())
    options.add_argument("--charts", action="store_true", help="only the charts, which other tables count notes in")
    options = options.parse_args()
    with ProcessPoolExecutor(options.jobs) as pool:
        make_all(Build(options.out, pool), options)


def make_all(build, options):
    start = time.monotonic()

    # Charts first: they are quick, and a slip in one should be told at once.
    notation = fingerprint("music/song.py", "stages/chart.py")
    for name in sorted(os.listdir(os.path.join(HERE, "stages"))):
        if name.endswith(".chart"):
            song = music.song_of_chart(name)
            path, score = os.path.join(HERE, "stages", name), os.path.join(HERE, "music", song + ".song")
            build.run(os.path.join(options.out, "stages", name[:-6] + ".json"), notation + fingerprint(path, score),
                      chart.build_stage, path, score, options.out)
    build.finish()
    if options.charts:
        return

    # The band is recorded once; every song plays it.
    band = fingerprint("music/instruments.py")
    font = os.path.join(build.work, "band.sf2")
    parts = {(kind, name): os.path.join(build.work, name + ".part")
             for kind, names in (("instrument", instruments.INSTRUMENTS), ("drum", instruments.DRUMS))
             for name in names}
    if build.built.get(font) != band or not os.path.exists(font):
        for (kind, name), path in parts.items():
            build.run(path, band, record_part, kind, name, path)
        build.finish()
        recorded = {"instrument": {}, "drum": {}}
        for (kind, name), path in parts.items():
            with open(path, "rb") as file:
                recorded[kind][name] = pickle.load(file)
        instruments.write_font(font, recorded["instrument"], recorded["drum"])
        build.built[font] = band

    studio = band + fingerprint("music/song.py", "music/record.py", "music/music.py", "music/songs.json")
    for name in music.song_files():
        build.run(music.recording(options.out, name), studio + fingerprint(f"music/{name}.song"),
                  music.build_song, name, font, options.out, build.work)
    tools = band + fingerprint("sounds/effects.py", "sounds/synth.py", "sounds/sheets.py")
    for sheet, (_, sounds) in effects.read_effects().items():
        for name, lines in sounds.items():
            build.run(os.path.join(options.out, "sound", sheet, name + ".wav"), f"{tools} {lines}",
                      effects.build_effect, options.out, sheet, name)
    speech = fingerprint("sounds/voices.txt", "sounds/voices.py", "sounds/sheets.py")
    build.run(os.path.join(options.out, "sound", "vo_title.json"), speech, voices.build_title, options.out)
    for artist in voices.read_lines():
        build.run(os.path.join(options.out, "sound", f"vo_{artist}.json"), speech,
                  voices.build_artist, options.out, artist)
    build.finish()
    effects.write_sheets(options.out)
    music.write_sheets(options.out)
    print(f"Sound of the demo world: {time.monotonic() - start:.0f} s")


if __name__ == "__main__":
    main()
