"""The finished pictures: cards, covers, artists and places, each with all its files."""
import io
import json

import numpy as np
from scipy.ndimage import gaussian_filter

from cast.artists import ARTISTS
from drawing.pictures import as_image
from ground.job import Job
from ground.records import Camera
from people.face import FACES
from photographs.album import CARDS, COVERS, MOMENTS
from photographs.camera import Photograph, camera_at, people, scenery
from photographs.portraits import MOODS, figure, moving, portrait, standing
from places.scenery import empty_place, furnished, weather
from places.sets import PLACES, STORIES

PLACE_PROGRAMS = (
    'ground/records.py', 'drawing/developing.py', 'drawing/pictures.py', 'drawing/tracing.py', 'drawing/tracing.cpp',
    'drawing/random.h', 'drawing/surfaces.h', 'drawing/rays.h', 'drawing/vectors.h', 'drawing/grain.cpp',
    'places/scenery.py', 'places/sky.py',
)  # fmt: skip
FIGURE_PROGRAMS = (
    'ground/meshes.py', 'ground/records.py', 'drawing/figures.py', 'drawing/figures.cpp', 'drawing/raster.h',
    'drawing/vectors.h',
)  # fmt: skip


class Cover(Job):
    """A photograph as a row of the album says."""

    programs = (*PLACE_PROGRAMS, *FIGURE_PROGRAMS, 'photographs/camera.py', 'photographs/effects.py')

    def __init__(self, name, row):
        super().__init__(f'cover {name}')
        self.file, self.row = name, row

    def rows(self):
        return {**self.row, 'who': None}, weather(*self.row['place'].split('/'))

    def shapes(self):
        row = self.row
        camera = camera_at(row['who'][0]['at'] if row['who'] else (0, 0, 60), **row['view'])
        yield from of_meshes(mesh for meshes, _ in people(row['who'], camera.eye) for mesh in meshes)
        yield from of_place(scenery(row, camera, (), 1))

    def make(self, folder):
        return [photo(folder, self.file, Photograph(self.row, *self.row['size'], 2, 0.5, 7).develop())]


class Card(Cover):
    def __init__(self, name, row):
        super().__init__(name, row)
        self.name = name

    def make(self, folder):
        shot = Photograph(self.row, 1024, 1536, 2, 0.5, 7)
        picture = shot.develop()
        singing = FACES[self.row['who'][0]['face']]['mouth'] == 'a'
        file = f'card/{self.name}_'
        return [
            photo(folder, file + 'full', picture),
            patch(folder, file + 'full_blink', shot.patch(picture, eye='shut')),
            patch(folder, file + 'full_talk', shot.patch(picture, mouth='calm' if singing else 'a')),
            photo(folder, file + 'icon', shot.icon(picture), 92),
            photo(folder, file + 'cutin', shot.strip(picture)),
        ]


class Moment(Cover):
    """Lies where a place would: all of it far away."""

    def make(self, folder):
        files = []
        for shape, view, w, h in (('wide/', 'wide', 1280, 720), ('', 'view', 720, 1280)):
            shot = Photograph({**self.row, 'view': self.row[view]}, w, h, 2, 1, 9)
            file = f'place/{self.file}/{shape}'
            files.append(photo(folder, file + 'far', shot.develop()))
            files += [cutout(folder, file + layer, np.zeros((h // 80, w // 80, 4))) for layer in ('middle', 'near')]
        return [*files, lamp(folder, file, shot.light)]


class Portrait(Job):
    programs = (*FIGURE_PROGRAMS, 'photographs/portraits.py')

    def __init__(self, artist):
        super().__init__(f'artist {artist}')
        self.artist = artist

    def shapes(self):
        for mood in MOODS:
            yield from of_meshes(standing(self.artist, mood))

    def make(self, folder):
        id = ARTISTS[self.artist]['id']
        files = [photo(folder, f'character/{id}_icon', portrait(self.artist, ARTISTS[self.artist]['unit']), 92)]
        for mood in MOODS:
            file = f'character/{id}_stand' + f'_{mood}' * (mood != 'normal')
            whole = figure(self.artist, mood)
            files.append(cutout(folder, file, whole))
            for move, change in (('blink', dict(eye='shut')), ('talk', dict(mouth='i' if mood == 'smile' else 'a'))):
                files.append(patch(folder, f'{file}_{move}', moving(self.artist, mood, whole, **change)))
        return files


class Scene(Job):
    """A place without people, for menus and stories."""

    programs = PLACE_PROGRAMS

    def __init__(self, place):
        super().__init__(f'place {place}')
        self.place = place

    def rows(self):
        return STORIES.get(self.place), weather(*self.place.split('/'))

    def shapes(self):
        rows = PLACES[self.place.split('/')[0]]
        return of_place(furnished(rows, Camera(rows['eye'], rows['at'], rows['fov']), 1))

    def make(self, folder):
        files = []
        for shape, w, h in (('wide/', 1280, 720), ('', 720, 1280)):
            (far, middle, near), light = empty_place(self.place, w, h, 9)
            file = f'place/{self.place}/{shape}'
            files += [
                photo(folder, file + 'far', far[..., :3]),
                cutout(folder, file + 'middle', middle),
                cutout(folder, file + 'near', near),
            ]
        return [*files, lamp(folder, file, light)]


def lamp(folder, file, light):
    """The light on artists in a place, as the game reads it."""
    colours = dict(sun=light.sun, lit=light.lit, amb=light.shade, rim=light.rim, rim2=light.rim2)
    colours = {name: [round(float(value), 3) for value in values] for name, values in colours.items()}
    return written(folder, file + 'light.json', (json.dumps(colours) + '\n').encode())


def jobs():
    cards = [row['place'] for name, row in CARDS.items() if name.startswith('card_')]  # home shows their artists there
    return [
        *(Card(*row) for row in CARDS.items()),
        *(Cover(*row) for row in COVERS.items()),
        *(Moment(*row) for row in MOMENTS.items()),
        *map(Portrait, ARTISTS),
        *map(Scene, dict.fromkeys([*STORIES, *cards])),
    ]


def of_meshes(meshes):
    return ((mesh.points, mesh.lit) for mesh in meshes)


def of_place(place):
    lamps = np.reshape(place.lamps, (-1, 13))
    return [(lamps[:, :3], lamps[:, 3:6]), *((part.corners[:, :3], part.corners[:, 6:]) for part in place.parts)]


def written(folder, name, content):
    file = folder / name
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_bytes(content)
    return name


def encoded(picture, kind, **options):
    file = io.BytesIO()
    as_image(picture).save(file, kind, optimize=True, **options)
    return file.getvalue()


def photo(folder, name, picture, quality=86):
    return written(folder, name + '.jpg', encoded(picture, 'JPEG', quality=quality))


def patch(folder, name, picture):
    return written(folder, name + '.png', encoded(picture, 'PNG'))


def cutout(folder, name, picture):
    """A JPEG, followed by a grey PNG of how opaque it is: a quarter of what one PNG needs. The game reads both."""
    colour, cover = picture[..., :3], picture[..., 3:]
    near = gaussian_filter(colour * cover, (4, 4, 0)) / np.maximum(gaussian_filter(cover, (4, 4, 0)), 1e-4)
    beside = gaussian_filter(cover, (4, 4, 0)) > 0.02
    colour = np.where(cover > 0.02, colour, np.where(beside, near, 0.5))  # edges keep their colour below what is clear
    mask = np.where(cover < 0.012, 0, cover)[..., 0]
    return written(folder, name + '.jpg', encoded(colour, 'JPEG', quality=86) + encoded(mask, 'PNG'))
