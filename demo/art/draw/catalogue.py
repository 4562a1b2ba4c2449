"""Every picture by name, and how it is drawn."""
import json
from functools import cache
from pathlib import Path

from . import concert, grounds, items, jackets, marks, moods, movies, sprites

HERE = Path(__file__).resolve().parent.parent


@cache
def recipes():
    world = json.loads((HERE.parent / "artists" / "cast" / "artists.json").read_text())
    units = {unit["id"]: unit for unit in world["units"]}
    book = {}
    for artist in world["artists"]:
        book[f"title/{artist['id']}"] = lambda a=artist: items.fan_badge(a, units[a["unit"]])
        book[f"character/{artist['id']}_autograph"] = lambda a=artist: marks.autograph(a)
    book |= {f"unit/{key}": lambda u=unit: marks.emblem(u) for key, unit in units.items()}
    book |= {f"jacket/{key}": lambda k=key: jackets.jacket(k) for key in jackets.NAMES}
    book |= {f"type/{key}": lambda k=key: marks.card_type(k) for key in marks.TYPE_LOOKS}
    book |= {spec["id"]: lambda s=spec: marks.banner(s) for spec in json.loads((HERE / "banners.json").read_text())}
    book |= {spec["id"] + "_logo": lambda s=spec: marks.event_logo(s) for spec in json.loads((HERE / "events.json").read_text())}
    book |= {f"ground/{area}": paint for area, paint in grounds.GROUNDS.items()}
    book |= {f"item/{key}": paint for key, paint in items.ITEMS.items()}
    book |= {f"guide/{key}": lambda k=key: movies.draw(k, 1.1) for key in movies.MOVIES}  # where no movie can be shown
    book |= {f"title/{key}": paint for key, paint in items.TITLES.items()}
    book |= {f"mood/{key}": paint for key, paint in moods.MOODS.items()}
    return book | sprites.SPRITES | concert.PICTURES | {"logo": marks.logo, "app_icon": marks.app_icon, "missing": items.missing}


def names():
    return sorted(recipes())


def photographs():
    """Files of the finished pictures that demo/artists keeps."""
    made = json.loads((HERE.parent / "artists" / "made.json").read_text())
    return {file for job in made["jobs"].values() if job["folder"] == "pictures" for file in job["files"]}


def draw(name):
    return recipes()[name]().text()
