#!/usr/bin/env python3
"""Makes the movies of the demo world: demo/movies/build.py OUT_DIR MAKE_FILM

They are drawn by demo/art/draw/movies.py, sound as beat.py says, and land in OUT_DIR/movies/NAME.mp4.
"""
import os
import subprocess
import sys
import tempfile
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parent.parent / "art"))

import beat  # noqa: E402  (needs the path above)
from draw import movies  # noqa: E402

ROUNDS = 4  # in one film, so that the beat goes on evenly for as long as a page is read


def render(name, number, folder):
    picture = movies.draw(name, number / movies.RATE).text()
    first = f"{folder}/{name}-{number:03}.png"
    subprocess.run(["rsvg-convert", "-o", first], input=picture.encode(), check=True)
    for again in range(1, ROUNDS):
        os.link(first, f"{folder}/{name}-{number + again * movies.SECONDS * movies.RATE:03}.png")


def main():
    out, make_film = Path(sys.argv[1]) / "movies", sys.argv[2]
    out.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as folder, ProcessPoolExecutor(os.cpu_count()) as pool:
        jobs = [(name, number, folder) for name in movies.MOVIES for number in range(movies.SECONDS * movies.RATE)]
        sounds = [pool.submit(beat.write, name, f"{folder}/{name}.flac", ROUNDS) for name in movies.MOVIES]
        list(pool.map(render, *zip(*jobs), chunksize=4))
        for name, sound in zip(movies.MOVIES, sounds):
            sound.result()
            subprocess.run([make_film, f"{folder}/{name}-%03d.png", str(movies.RATE), f"{folder}/{name}.flac",
                            out / f"{name}.mp4"], check=True)


if __name__ == "__main__":
    main()
