"""An artist's looks, from artists.json: colours derived from the few that are given, and the head with an expression."""
import json
from pathlib import Path

import numpy as np

from clothes.headwear import HEADWEAR
from ground.colours import hexcode, rgb
from ground.vectors import mix
from people import hair
from people.hairstyles import BACK, CROWN, FINE, FRINGE, SIDES, STRAY
from people.head import face, FACES, iris, shape_face, skull

TABLE = json.loads(Path(__file__).with_name('artists.json').read_text())
ARTISTS = {a['name'].split()[0].lower(): a for a in TABLE['artists']}
UNITS = {u['id']: (u['colour'], u['accent'], u['ground']) for u in TABLE['units']}

# What the faces of a kind have in common; an artist's own `face` comes on top (see PLAIN in head.py).
BOY = dict(
    tall=0.74, wide=0.96, high=0.6, lash=0.5, brow=1.7, jaw=0.06, chin=0.16, cheek=-0.05, nose=1.3, blush=0.25, lips=0.7
)
KINDS = dict(
    girl=dict(tall=1.08, wide=1.05),
    boy=BOY,
    man={**BOY, **dict(tall=0.70, wide=0.94, high=1.0, cheek=-0.07, jaw=0.07, chin=0.2, brow=1.8, blush=0.1, nose=1.5)},
)


NECK = np.array([0, 1.5, -1.5])  # heads grow from here


def look_of(name):
    """The artist's row with all colours that head and costume need."""
    l = dict(ARTISTS[name]['look'])
    h, t = rgb(l['hair']), rgb(l['trim'])
    l.update(hair.hair_tones(l['hair'], l['tips']))
    l['face'] = {
        **dict(ears=l['sides'] in ('short', 'curl', 'wild')),
        **KINDS[l['build']],
        **l['face'],
    }  # others hide them under the hair
    l.update(
        lash=hexcode(mix(h * [0.3, 0.14, 0.2], np.array([0.27, 0.08, 0.2]), 0.5)),
        brow=hexcode(mix(rgb(l['hair_shade']), rgb(l['hair_ink']), 0.45)),
        trim_shade=hexcode(mix(t * [0.88, 0.62, 0.7], np.array([0.85, 0.34, 0.17]), 0.25)),
        trim_ink=hexcode(t * [0.54, 0.33, 0.38]),
        iris=iris(l['eyes'], l['glow']),
    )
    return l


def whole_head(look, f='neutral', tail=None, extra=(), **k):
    """All meshes of a head with the expression f; k changes parts of it. tail: another line for side tails; extra: what is worn today."""
    shape_face(look)
    look = {**look, 'tail': tail or hair.TAIL, 'wear': [*look['wear'], *extra]}
    hair.begin()
    f = {**FACES[f], **k}
    H = [skull(look['skin'])] + face(look, f['eye'], f['brow'], f['mouth'], f.get('gaze', (0, 0)), f.get('size', 1))
    H += [hair.cap(look, brow=18.4 if look['fringe'] == 'parted' else 15.8)] + hair.clumps(
        look, FRINGE[look['fringe']], ramp=(0.75, 1.6)
    )
    if 'beret' not in look['wear']:
        H += hair.clumps(look, CROWN, thick=0.5, root=0.5, rows=8, swell=0.55)
    if not look.get('tidy'):
        H += hair.clumps(look, FINE, thick=0.4, height=22, root=0.1) + hair.clumps(
            look, STRAY, thick=0.4, root=0.1, rows=11
        )
    H += hair.clumps(look, SIDES[look['sides']], True) + BACK[look['back']](look)
    for part in look['wear']:
        H += HEADWEAR[part](look)
    return sized(look, H)


def sized(look, meshes):
    """Parts of a head as they sit on this artist."""
    size = 1 if look['build'] == 'girl' else 1.05
    for m in meshes:
        m.points[:, 1] = short(m.points[:, 1])
        m.points = (m.points - NECK) * size + NECK
    return meshes


def short(y):
    """Between chin and eyes a face is shorter than the curves that it is drawn with."""
    return np.where(y > 7, y - 1.05, np.where(y > 0, y * 0.85, y))
