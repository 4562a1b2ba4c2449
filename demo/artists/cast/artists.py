"""An artist's looks, from artists.json: colours that follow from the few given ones, the head with an expression."""
import json
from pathlib import Path

import numpy as np

from clothes.headwear import HEADWEAR
from ground.colours import hexcode, rgb
from ground.vectors import mix
from people import hair
from people.face import FACES, face, iris
from people.hairstyles import BACK, CROWN, FINE, FRINGE, SIDES, STRAY
from people.head import PLAIN, skull

TABLE = json.loads(Path(__file__).with_name('artists.json').read_text('utf-8'))
ARTISTS = {row['name'].split()[0].lower(): row for row in TABLE['artists']}
UNITS = {unit['id']: (unit['colour'], unit['accent'], unit['ground']) for unit in TABLE['units']}

# What the faces of a build have in common; an artist's own `face` comes on top.
BOY = dict(
    **dict(tall=0.74, wide=0.96, high=0.6, lash=0.5, brow=1.7, nose=1.3, blush=0.25, lips=0.7),
    **dict(jaw=0.06, chin=0.16, cheek=-0.05),
)
MAN = {**BOY, **dict(tall=0.70, wide=0.94, high=1.0, brow=1.8, nose=1.5, blush=0.1, jaw=0.07, chin=0.2, cheek=-0.07)}
BUILDS = dict(girl=dict(tall=1.08, wide=1.05), boy=BOY, man=MAN)
NECK = np.array([0, 1.5, -1.5])  # heads grow from here


def look_of(name):
    """The artist's row with all colours that head and costume need."""
    look = dict(ARTISTS[name]['look'])
    hair_colour, trim = rgb(look['hair']), rgb(look['trim'])
    ears = look['sides'] in ('short', 'curl', 'wild')  # others hide them under the hair
    look['face'] = {**PLAIN, 'ears': ears, **BUILDS[look['build']], **look['face']}
    look |= hair.hair_tones(look['hair'], look['tips'])
    return look | dict(
        lash=hexcode(mix(hair_colour * [0.3, 0.14, 0.2], np.array([0.27, 0.08, 0.2]), 0.5)),
        brow=brow_colour(look),
        trim_shade=hexcode(mix(trim * [0.88, 0.62, 0.7], np.array([0.85, 0.34, 0.17]), 0.25)),
        trim_ink=hexcode(trim * [0.54, 0.33, 0.38]),
        iris=iris(look['eyes'], look['glow']),
    )


def brow_colour(look):
    """Brows are drawn over the fringe: darker than the hair, but on black hair brighter."""
    if rgb(look['hair']).max() < 0.35:
        return hexcode(mix(rgb(look['hair']), rgb('#b8a0d8'), 0.6))
    return hexcode(mix(rgb(look['hair_shade']), rgb(look['hair_ink']), 0.65))


def whole_head(look, expression='neutral', tail=None, extra=(), **change):
    """All meshes of a head. change: parts of the expression; tail: another line for side tails; extra: more to wear."""
    look = {**look, 'tail': tail or hair.TAIL, 'wear': [*look['wear'], *extra]}
    meshes = [skull(look), *face(look, **{**FACES[expression], **change}), *all_hair(look)]
    for worn in look['wear']:
        meshes += HEADWEAR[worn](look)
    return sized(look, meshes)


def all_hair(look):
    hair.begin()
    locks = [hair.cap(look, brow=18.4 if look['fringe'] == 'parted' else 15.8)]
    locks += hair.clumps(look, FRINGE[look['fringe']], ramp=(0.75, 1.6))
    if 'beret' not in look['wear']:
        locks += hair.clumps(look, CROWN, thick=0.5, root=0.5, rows=8, swell=0.55)
    if not look.get('tidy'):
        locks += hair.clumps(look, FINE, thick=0.4, height=22, root=0.1)
        locks += hair.clumps(look, STRAY, thick=0.4, root=0.1, rows=11)
    return locks + hair.clumps(look, SIDES[look['sides']], True) + BACK[look['back']](look)


def sized(look, meshes):
    """Parts of a head as they sit on this artist."""
    size = 1 if look['build'] == 'girl' else 1.05
    for mesh in meshes:
        y = mesh.points[:, 1]
        mesh.points[:, 1] = np.where(
            y > 7, y - 1.05, np.where(y > 0, y * 0.85, y)
        )  # chin to eyes is shorter than drawn
        mesh.points = (mesh.points - NECK) * size + NECK
    return meshes
