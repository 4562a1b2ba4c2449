#!/usr/bin/env python3
"""Makes the movies of the demo world: demo/movies/build.py OUT_DIR MAKE_FILM

They are drawn by demo/art/draw/movies.py and land in OUT_DIR/movies/NAME.mp4.
"""
import os
import subprocess
import sys
import tempfile
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parent.parent / "art"))

from draw import movies  # noqa: E402  (needs the path above)


def render(name, number, folder):
    picture = movies.draw(name, number / movies.RATE).text()
    subprocess.run(["rsvg-convert", "-o", f"{folder}/{name}-{number:03}.png"], input=picture.encode(), check=True)


def main():
    out, make_film = Path(sys.argv[1]) / "movies", sys.argv[2]
    out.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as folder, ProcessPoolExecutor(os.cpu_count()) as pool:
        jobs = [(name, number, folder) for name in movies.MOVIES for number in range(movies.SECONDS * movies.RATE)]
        list(pool.map(render, *zip(*jobs), chunksize=4))
        for name in movies.MOVIES:
            subprocess.run([make_film, f"{folder}/{name}-%03d.png", str(movies.RATE), out / f"{name}.mp4"], check=True)


if __name__ == "__main__":
    main()
