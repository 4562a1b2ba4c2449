"""Every picture by name, and how it is drawn. Files in svg/ are pictures as they stand."""
import json
from functools import cache
from pathlib import Path

from . import cards

HERE = Path(__file__).resolve().parent.parent
MOODS = ("normal", "smile", "surprised", "sad")


@cache
def tables():
    world = json.loads((HERE / "artists.json").read_text())
    return ({unit["id"]: unit for unit in world["units"]}, {artist["id"]: artist for artist in world["artists"]},
            {card["id"]: card for card in json.loads((HERE / "cards.json").read_text())})


@cache
def recipes():
    units, artists, rows = tables()
    book = {}
    for key, row in rows.items():
        artist = artists[row["character"]]
        book[f"card/{key}_full"] = lambda a=artist, r=row: cards.card(a, r)
        book[f"card/{key}_icon"] = lambda a=artist, r=row: cards.icon(a, r)
        book[f"card/{key}_cutin"] = lambda a=artist, r=row: cards.cutin(a, r)
    for key, artist in artists.items():
        book[f"character/{key}_icon"] = lambda a=artist: cards.character_icon(a, units[a["unit"]])
        for mood in MOODS:
            name = f"character/{key}_stand" + ("" if mood == "normal" else f"_{mood}")
            book[name] = lambda a=artist, m=mood: cards.stand(a, m)
            book[name + "_talk"] = lambda a=artist, m=mood: cards.stand(a, m, talk=True)
            book[name + "_blink"] = lambda a=artist, m=mood: cards.stand(a, m, blink=True)
    return book


def names():
    files = (path.relative_to(HERE / "svg").with_suffix("").as_posix() for path in (HERE / "svg").rglob("*.svg"))
    return sorted([*recipes(), *files])


def draw(name):
    if name in recipes():
        return recipes()[name]().text()
    return (HERE / "svg" / f"{name}.svg").read_text()
