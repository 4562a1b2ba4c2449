#!/usr/bin/env python3
"""Stops the build when something names a picture that isn't there: check_pictures.py PICTURES FILE_OR_FOLDER..."""
import re
import sys
from pathlib import Path

SOURCES = {".xml", ".clip", ".json", ".cpp", ".h"}


def names_in(place):
    for file in sorted(place.rglob("*")) if place.is_dir() else [place]:
        if file.suffix in SOURCES:
            for number, line in enumerate(file.read_text("utf-8").split("\n"), 1):
                # Whole names only: "pictures/type/" is the beginning of one that the game completes.
                for name in re.findall(r'"pictures/([\w/]*\w)"', line):
                    yield name, f"{file}:{number}"


def main():
    pictures = Path(sys.argv[1])
    missing = {}
    for place in sys.argv[2:]:
        for name, where in names_in(Path(place)):
            if not any((pictures / f"{name}{ending}").exists() for ending in (".png", ".jpg")):
                missing.setdefault(name, where)
    for name, where in missing.items():
        print(f"{where}: there is no picture 'pictures/{name}'; demo/art/draw/catalogue.py and demo/artists/album.py list all", file=sys.stderr)
    sys.exit(bool(missing))


if __name__ == "__main__":
    main()
