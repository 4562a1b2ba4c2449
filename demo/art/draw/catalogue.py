"""Every picture by name, and how it is drawn."""
import json
from functools import cache
from pathlib import Path

from . import backgrounds, cards, concert, grounds, items, jackets, marks, movies, sprites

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
        for move in cards.MOVES:
            book[f"card/{key}_full_{move}"] = lambda a=artist, r=row, m=move: cards.card(a, r, move=m)
        book[f"card/{key}_icon"] = lambda a=artist, r=row: cards.icon(a, r)
        book[f"card/{key}_cutin"] = lambda a=artist, r=row: cards.cutin(a, r)
    for key, artist in artists.items():
        book[f"character/{key}_icon"] = lambda a=artist: cards.character_icon(a, units[a["unit"]])
        book[f"title/{key}"] = lambda a=artist: cards.title(a, units[a["unit"]])
        book[f"character/{key}_autograph"] = lambda a=artist: marks.autograph(a)
        for mood in MOODS:
            name = f"character/{key}_stand" + ("" if mood == "normal" else f"_{mood}")
            book[name] = lambda a=artist, m=mood: cards.stand(a, m)
            book[name + "_talk"] = lambda a=artist, m=mood: cards.stand(a, m, talk=True)
            book[name + "_blink"] = lambda a=artist, m=mood: cards.stand(a, m, blink=True)
    book |= {f"unit/{key}": lambda u=unit: marks.emblem(u) for key, unit in units.items()}
    book |= {f"jacket/{key}": lambda k=key: jackets.jacket(k, artists) for key in jackets.JACKETS}
    book |= {f"jacket/{key}_large": lambda k=key: jackets.jacket(k, artists, 1024) for key in jackets.JACKETS}
    book |= {f"type/{key}": lambda k=key: marks.card_type(k) for key in marks.TYPE_LOOKS}
    book |= {spec["id"]: lambda s=spec: marks.banner(s, artists) for spec in json.loads((HERE / "banners.json").read_text())}
    for spec in json.loads((HERE / "events.json").read_text()):
        book[spec["id"]] = lambda s=spec: marks.event(s, artists)
        book[spec["id"] + "_logo"] = lambda s=spec: marks.event_logo(s)
    book |= {f"background/{key}": lambda p=paint: p(artists) for key, paint in backgrounds.BACKGROUNDS.items()}
    book |= {f"ground/{key}": lambda p=paint: p(artists) for key, paint in grounds.GROUNDS.items()}
    book |= {f"item/{key}": paint for key, paint in items.ITEMS.items()}
    book |= {f"guide/{key}": lambda k=key: movies.draw(k, 1.1) for key in movies.MOVIES}  # where no movie can be shown
    book |= {f"title/{key}": paint for key, paint in items.TITLES.items()}
    return book | sprites.SPRITES | concert.PICTURES | {"logo": marks.logo, "app_icon": marks.app_icon, "missing": items.missing}


def names():
    """Slow ones first, so that the last processor isn't left alone with them."""
    return sorted(recipes(), key=lambda name: (not name.startswith("background/"), "_full" not in name, name))


def draw(name):
    return recipes()[name]().text()
