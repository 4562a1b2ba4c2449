#!/usr/bin/python3
"""Records a song.

    record.py m001 home ...
    record.py --keep m001 ...       the recordings are still good: what has changed since can't be heard
"""
import argparse
import os
import sys
from dataclasses import replace

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.dirname(HERE)]
sys.dont_write_bytecode = True

import music  # noqa: E402
from song import SongError  # noqa: E402


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("songs", nargs="+", choices=music.song_files(), metavar="SONG")
    options.add_argument("--keep", action="store_true")
    options = options.parse_args()
    if not options.keep:
        music.enter_studio()
        from session import record  # needs the studio's packages, which --keep does without
    for name in options.songs:
        song = music.load(name)
        made_of = music.sources(song)
        if not options.keep:
            whole, *calm = music.recordings(name)
            record(song, whole)
            for path in calm:
                record(replace(song, notes=[note for note in song.notes if note.track in song.calm]), path)
        with open(music.mark(name), "w") as file:
            file.write(made_of + "\n")


if __name__ == "__main__":
    try:
        main()
    except SongError as error:
        sys.exit(str(error))
