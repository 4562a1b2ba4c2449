"""The models that the game has: a head for each artist, her dresses, and what she holds in stories."""
import json

from cast.artists import ARTISTS, look_of
from cast.person import body_of
from export.artist import FACE, dress_of, face_of, head_of, write_dress, write_head
from export.held import POSES, WHO, things_of, write_held
from export.manners import MANNER
from export.moves import moves_of
from ground.job import Job
from photographs.album import CARDS

EVERYDAY = ('school', 'everyday')  # beside what they wear on stage
ONCE = dict(ren=('everyday_snow',))  # in one story
PROGRAMS = ('export/gltf.py', 'export/model.py', 'drawing/visible.cpp', 'drawing/raster.h')
MOVING = ('export/animation.py', 'people/posing.py', 'people/skeleton.py')


class Head(Job):
    folder = 'models'
    programs = (*PROGRAMS, *MOVING, 'export/artist.py')

    def __init__(self, who):
        super().__init__(f'model {who}')
        self.who = who

    def rows(self):
        return MANNER[self.who], moves_of(self.who)

    def shapes(self):
        look = look_of(self.who)
        for meshes in (*head_of(look), *(face_of(look, **change) for change in ({}, *FACE.values()))):
            yield from carried(meshes)

    def make(self, folder):
        write_head(self.who, folder / f'{self.who}.glb')
        return [f'{self.who}.glb']


class Dress(Job):
    folder = 'models'
    programs = PROGRAMS

    def __init__(self, who, name, wears, colours=None):
        super().__init__(f'model {who}_{name}')
        self.sewn, self.file = (who, wears, colours), f'{who}_{name}.glb'

    def shapes(self):
        return carried(dress_of(*self.sewn)[1])

    def make(self, folder):
        write_dress(*self.sewn, folder / self.file)
        return [self.file]


class Held(Job):
    folder = 'models'
    programs = (*PROGRAMS, *MOVING, 'export/held.py')

    def __init__(self, who):
        super().__init__(f'model {who}_held')
        self.who = who

    def rows(self):
        return MANNER[self.who], [POSES[name] for name in WHO[self.who]]

    def shapes(self):
        return carried(things_of(self.who, body_of(self.who)))

    def make(self, folder):
        write_held(self.who, folder / f'{self.who}_held.glb')
        return [f'{self.who}_held.glb']


class Wardrobe(Job):
    """What the game has to know: which model a card shows, and who holds something in stories."""

    folder = 'models'

    def __init__(self):
        super().__init__('model table')

    def rows(self):
        cards = {card: dict(model=who, dress=name, place=place) for card, who, name, place, _ in of_cards()}
        return {'cards.json': cards, 'held.json': WHO}

    def make(self, folder):
        for name, table in self.rows().items():
            (folder / name).write_text(json.dumps(table, indent=0))
        return list(self.rows())


def of_cards():
    """Card, artist, name of the dress, place, how it is sewn; a dress in colours of its own has a model of its own."""
    for card, row in CARDS.items():
        if card.startswith('card_'):
            who, wears, colours = (row['who'][0].get(part) for part in ('name', 'wears', 'colours'))
            name = wears + f'_{card.removeprefix("card_")}' * bool(colours)
            yield card, who, name, row['place'], (wears, colours)


def carried(meshes):
    """The shapes of meshes, and which bones carry them."""
    for mesh in meshes:
        bones = sum(share * (hash_of(bone) % 97) for bone, share in mesh.shares.items())
        yield mesh.points, mesh.lit
        yield mesh.points * bones[:, None] / 97, mesh.shade


def hash_of(bone):
    return int.from_bytes(bone.encode(), 'big')


def jobs():
    dresses = {
        who: {wears: (wears,) for wears in (row['look']['stage'], *EVERYDAY, *ONCE.get(who, ()))}
        for who, row in ARTISTS.items()
    }
    for _, who, name, _, sewn in of_cards():
        dresses[who].setdefault(name, sewn)
    return [
        *map(Head, ARTISTS),
        *(Dress(who, name, *sewn) for who, worn in dresses.items() for name, sewn in worn.items()),
        *map(Held, WHO),
        Wardrobe(),
    ]
