#!/usr/bin/env python3
"""Renders the pictures of the demo world: demo/art/build.py OUT_DIR [--jobs N] [--sheet FILE.png] [--only TEXT]

Pictures land in OUT_DIR/pictures/NAME.png. Only those whose drawing changed are rendered again, and those that nobody
draws any more go.
"""
import argparse
import hashlib
import json
import os
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE))

from draw import catalogue  # noqa: E402  (needs the path above)


def fingerprint():
    """Of everything that pictures are made from."""
    total = hashlib.sha1()
    artists = HERE.parent / "artists"
    photographs = [artists / "cast" / "artists.json", *artists.glob("pictures/*/*.jpg")]
    for path in sorted([p for p in HERE.rglob("*") if p.suffix in (".py", ".json")] + photographs):
        total.update(path.name.encode() + path.read_bytes())
    return total.hexdigest()


def render(name, out, known):
    """Draws one picture and renders it unless the drawing is the one already rendered; returns its mark."""
    text = catalogue.draw(name)
    mark = hashlib.sha1(text.encode()).hexdigest()
    target = out / f"{name}.png"
    if mark != known or not target.exists():
        target.parent.mkdir(parents=True, exist_ok=True)
        part = target.with_suffix(f".part{os.getpid()}")
        subprocess.run(["rsvg-convert", "-o", str(part)], input=text.encode(), check=True)
        part.replace(target)
    return mark


def contact_sheet(names, out, target):
    """All pictures on one page, each in a cell with its name."""
    columns, cell = 16, 200
    rows = (len(names) + columns - 1) // columns
    page = [f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
            f'width="{columns * cell}" height="{rows * (cell + 20)}"><rect width="100%" height="100%" fill="#5A5F80"/>']
    for i, name in enumerate(names):
        x, y = i % columns * cell, i // columns * (cell + 20)
        page.append(f'<image x="{x + 3}" y="{y + 3}" width="{cell - 6}" height="{cell - 6}" xlink:href="{name}.png"/>'
                    f'<text x="{x + cell / 2}" y="{y + cell + 12}" font-size="13" fill="#fff" text-anchor="middle">{name}</text>')
    source = out / ".sheet.svg"  # beside the pictures: the renderer reads no images from elsewhere
    source.write_text("\n".join(page) + "</svg>")
    subprocess.run(["rsvg-convert", "--unlimited", str(source), "-o", target], check=True)
    source.unlink()


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("out", type=Path)
    options.add_argument("--jobs", type=int, default=os.cpu_count())
    options.add_argument("--sheet", help="also write a page with all pictures")
    options.add_argument("--only", default="", help="only pictures whose name contains this")
    options = options.parse_args()

    out = options.out / "pictures"
    out.mkdir(parents=True, exist_ok=True)
    record = out / ".made.json"
    made = json.loads(record.read_text()) if record.exists() else {}
    sources = fingerprint()
    names = [name for name in catalogue.names() if options.only in name]
    if made.get("") != sources or not all((out / f"{name}.png").exists() for name in names):
        with ProcessPoolExecutor(options.jobs) as pool:
            marks = pool.map(render, names, [out] * len(names), [made.get(name) for name in names], chunksize=2)
            made.update(zip(names, marks))
        if not options.only:
            made = {name: made[name] for name in names} | {"": sources}
        record.write_text(json.dumps(made, indent=0))
    if not options.only:
        drawn = {out / f"{name}.png" for name in names} | {out / file for file in catalogue.photographs()}
        for old in set(out.rglob("*.png")) - drawn:
            old.unlink()
    if options.sheet:
        contact_sheet(names, out, options.sheet)


if __name__ == "__main__":
    main()
