#!/usr/bin/env python3
"""Makes a part of the demo world's sound: a song by its name, charts or effects.

    sound_build.py OUT_DIR m001

The build runs the parts side by side. What sounds the same as the last time is left as it is.
"""
import argparse
import hashlib
import json
import os
import sys
from concurrent.futures import ProcessPoolExecutor

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [os.path.join(HERE, folder) for folder in ("music", "sounds", "stages")]
sys.dont_write_bytecode = True

import chart  # noqa: E402
import effects  # noqa: E402
import music  # noqa: E402
import voices  # noqa: E402


def fingerprint(*files):
    digest = hashlib.sha1()
    for name in files:
        with open(os.path.join(HERE, name), "rb") as file:
            digest.update(file.read())
    return digest.hexdigest()


class Build:
    """Runs a part's jobs whose sources or products have changed; remembers the sources' fingerprints."""

    def __init__(self, out, part, pool):
        self.out, self.pool = out, pool
        self.work = os.path.join(os.path.dirname(os.path.abspath(out)), "sound-work")
        self.memory = os.path.join(self.work, part + ".json")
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


def make_charts(build):
    """Charts, and what the game must know of the songs to play them: all that needs no sound."""
    notation = fingerprint("music/song.py", "stages/chart.py")
    for name in sorted(os.listdir(os.path.join(HERE, "stages"))):
        if name.endswith(".chart"):
            song = music.song_of_chart(name)
            path, score = os.path.join(HERE, "stages", name), os.path.join(HERE, "music", song + ".song")
            build.run(os.path.join(build.out, "stages", name[:-6] + ".json"), notation + fingerprint(path, score),
                      chart.build_stage, path, score, build.out)
    build.run("songs", None, music.write_sheets, build.out)
    build.finish()


def make_song(build, name):
    build.run(name, None, music.build_song, name, build.out)
    build.finish()


def make_effects(build):
    tools = fingerprint("music/drums.py", "sounds/effects.py", "sounds/synth.py", "sounds/sheets.py")
    for sheet, (_, sounds) in effects.read_effects().items():
        for name, lines in sounds.items():
            build.run(os.path.join(build.out, "sound", sheet, name + ".wav"), f"{tools} {lines}",
                      effects.build_effect, build.out, sheet, name)
    build.finish()
    effects.write_sheets(build.out)
    effects.lay_noises(build.out)


def make_voices(build):
    voices.build(build.out)


PARTS = {"charts": make_charts, "effects": make_effects, "voices": make_voices}


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("out")
    options.add_argument("part", choices=[*PARTS, *music.song_files()])
    options = options.parse_args()
    with ProcessPoolExecutor() as pool:
        build = Build(options.out, options.part, pool)
        PARTS[options.part](build) if options.part in PARTS else make_song(build, options.part)


if __name__ == "__main__":
    main()
