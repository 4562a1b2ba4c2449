"""Tells whoever writes a row which name in it doesn't exist, and what there is instead."""
import sys

from cast.artists import ARTISTS
from clothes.costumes import COSTUMES
from export.manners import MANNER
from people.face import FACES
from people.poses import POSES
from photographs.portraits import REST
from places.sets import LIGHTS, PLACES


def check(kind, names, known, row=None):
    """row: the one of the album that asks for them."""
    missing = [name for name in names if name not in known]
    if missing:
        place = f' for {row}' if row else ''
        sys.exit(f'There is no {kind} "{", ".join(missing)}"{place}; there are {", ".join(known)}.')


def check_place(name, row=None):
    place, _, light = name.partition('/')
    check('place', [place], PLACES, row)
    check('light', [light], LIGHTS, row)


def check_artists():
    """Looks alone don't make one."""
    check('row in MANNER of export/manners.py for', ARTISTS, MANNER)
    check('row in REST of photographs/portraits.py for', ARTISTS, REST)


def check_album(rows):
    """Of cards, covers or moments."""
    for name, row in rows.items():
        check_place(row['place'], name)
        for one in row['who']:
            check('artist', [one['name']], ARTISTS, name)
            check('costume', [one['wears']], COSTUMES, name)
            check('pose', [one['pose']], POSES, name)
            check('face', [one['face']], FACES, name)
