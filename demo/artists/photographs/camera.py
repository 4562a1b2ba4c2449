"""Photographs of artists in places, taken as a row of album.py says."""
import copy
from dataclasses import replace

import numpy as np
from scipy.ndimage import gaussian_filter, maximum_filter

from cast import props
from cast.person import body_of, person
from drawing.developing import develop
from drawing.figures import draw_figures
from drawing.pictures import laid_over, resized, scaled, softened
from drawing.tracing import trace
from ground.records import Camera
from ground.vectors import mix, rotation, smoothstep, unit
from people.poses import POSES
from people.posing import solved
from photographs.effects import air, finish, speed
from places.scenery import felt_at, furnished, light_on_people, thing, weather_and_sky
from places.sets import PLACES

AWAKE = dict(dream='soft', joy='happy', croon='sing')  # how those look who open their eyes
PARTS = ('hips', 'spine', 'chest', 'head', 'L', 'R', 'footL', 'footR', 'sway', 'hair', 'holds')  # of a pose
UP = np.array([0, 1, 0])
NEXT_TO_FACE = np.array([8, -6])  # of a hand that holds or touches something there


def direction(turn, up):
    """Towards something that stands at these angles."""
    turn, up = np.radians([turn, up])
    return np.array([np.sin(turn) * np.cos(up), np.sin(up), np.cos(turn) * np.cos(up)])


def camera_at(place, turn, up, height, shown, fov, roll=0, aside=0):
    """As the `view` of a row in album.py says, round somebody who stands there."""
    at = np.array(place, float) + height * UP + aside * direction(turn + 90, 0)
    return Camera(at + shown / 2 / np.tan(np.radians(fov) / 2) * direction(turn, up), at, fov, roll)


def people(rows, lens, **change):
    """Everybody in the place's own space, and where their chins are. change: other parts of the first one's face."""
    return [standing(lens, **row, **({} if i else change)) for i, row in enumerate(rows)]


def standing(lens, name, wears, pose, face, at, turn, looks=None, **change):
    """As the row of an artist in album.py says; without `looks` she looks into the lens."""
    body, turned = body_of(name, wears), rotation(y=turn)
    pose = {**POSES[pose], **{part: change.pop(part) for part in PARTS if part in change}}
    chin = np.array(at, float) + body.tall * UP
    look_at = lens if looks is None else chin + looks
    meshes = person(name, wears, pose, face, **{'at': turned.T @ (look_at - chin), **change})
    feet = np.array(at, float) - min(mesh.points[:, 1].min() for mesh in meshes) * UP
    return put(meshes, feet, turn), feet + turned @ solved(body, pose)[1]['head']


def put(meshes, place, turn):
    for mesh in meshes:
        mesh.turn(rotation(y=turn))
        mesh.points = mesh.points + np.array(place, float)
    return meshes


def between_mirrors(cast, back, front, count):
    """The same people as a mirror behind them shows them, which faces another one: row by row, the last one first.
    back, front: where the mirrors are; count: how many there are then altogether."""
    rows, left = [], count - len(cast)
    while left > 0:
        flipped, away = len(rows) % 2 == 0, (len(rows) + 1) // 2 * 2 * (front - back)
        rows.append([in_mirror(one, back if flipped else None, away) for one in cast[:left]])
        left -= len(cast)
    return rows[::-1]


def in_mirror(one, wall, away):
    """Somebody who stands so far behind herself, turned round at the wall if there is one."""
    way, shift = (1, 0) if wall is None else (-1, 2 * wall)
    turn, move = np.array([1, 1, way]), np.array([0, 0, shift - away])
    meshes = [copy.copy(mesh) for mesh in one[0]]
    for mesh in meshes:
        mesh.points, mesh.normals, mesh.smooth = mesh.points * turn + move, mesh.normals * turn, mesh.smooth * turn
        mesh.triangles = mesh.triangles[:, ::way]
    return meshes, one[1] * turn + move


def scenery(row, camera, cast, wide):
    """The place with its people's shadows."""
    rows = PLACES[row['place'].split('/')[0]]
    more, front, back = (
        [(thing(name), *details) for name, *details in row.get(layer, ())] for layer in ('set', 'front', 'back')
    )
    middle = [thing for thing in rows['mid'] if thing[0].__name__ not in row.get('without', ())]
    things = dict(mid=[*middle, *more], near=rows['near'] if row.get('near') else (), front=front)
    place = furnished({**rows, **things, 'back': [*rows.get('back', ()), *back]}, camera, wide)
    for meshes, _ in () if 'mirrors' in row else cast:  # there they are drawn with their faces
        place.person(meshes)
    return place


class Photograph:
    """The place is drawn smaller than the people (fine): it lies out of focus anyway."""

    def __init__(self, row, w, h, samples=3, fine=0.6, rays=12):
        self.row, self.w, self.h, self.samples = row, w, h, samples
        self.camera = camera_at(row['who'][0]['at'] if row['who'] else (0, 0, 60), **row['view'])
        self.cast = people(row['who'], self.camera.eye)
        self.middle = np.mean([chin for _, chin in self.cast], 0) if self.cast else None
        layers = self.expose(int(w * fine), int(h * fine), rays)
        self.layers = [np.clip(resized(layer, w, h), 0, 1) for layer in layers]

    def expose(self, w, h, rays):
        """The place's three layers; and the light in which its people stand."""
        row = self.row
        weather, sky = weather_and_sky(*row['place'].split('/'), row)
        probes = [probe for _, chin in self.cast for probe in felt_at(chin - 14 * UP)]
        raw, falling = trace(scenery(row, self.camera, self.cast, w / h), weather, sky, self.camera, w, h, rays, probes)
        if self.cast:
            falling = falling.reshape(len(self.cast), -1, 3).mean(0)
            self.light = self.lit(light_on_people(falling, self.camera.eye - self.middle, weather))
        return develop(raw, weather, row.get('blur', (0.004, 0.002, 0.002 if 'front' in row else 0.01)))

    def lit(self, light):
        """The light of the place, with a main light as a photographer puts it."""

        def clear(colour, less, full):  # faces keep their own colour and are well lit
            return mix(colour, np.max(colour), less) * max(1, full / np.max(colour))

        turn, (beside, above) = self.row['view']['turn'], self.row['key']
        light.lit, light.shade = clear(light.lit, 0.45, 1.02), clear(light.shade, 0.3, 0.90)
        light.sun, light.face_sun = direction(turn + beside, above), direction(turn + beside * 0.4, above * 0.6)
        return replace(light, **self.row.get('light', {}))

    def figures(self, cast, w, h, camera, ink=0.0010, middle=None, **more):
        middle = self.middle if middle is None else middle
        meshes = [mesh for figure, _ in cast for mesh in figure]
        for make, details, place, turn in self.row.get('animals', ()):
            meshes += put(getattr(props, make)(*details), place, turn)
        wide = max(np.abs(chin - self.middle).max() for _, chin in self.cast)
        shadows = dict(head=middle + 10 * UP, body=middle - 45 * UP, reach=(26 + wide, 95 + wide))
        return draw_figures(meshes, camera, self.light, w, h, self.samples, ink, fold=0.45, **shadows, **more)

    def faces(self):
        """Where the faces are in the picture: x, y, radius in widths; the first one's first."""
        return [self.camera.sees(chin + [0, 8, 2], 13, self.w, self.h) for _, chin in self.cast]

    def develop(self):
        """The whole picture."""
        row, h = self.row, self.h
        if not self.cast:
            return np.clip(finish(laid_over(*self.layers), row['tint']), 0, 1)
        figures, faces = self.figures(self.cast, self.w, h, self.camera), self.faces()
        colour, cover = figures[..., :3] * self.light_on_faces(faces), figures[..., 3:]

        far, middle, near = self.layers
        for images in between_mirrors(self.cast, *row['mirrors']) if 'mirrors' in row else ():
            chin = np.mean([chin for _, chin in images], 0)
            far = laid_over(far, self.figures(images, self.w, h, self.camera, 0.0007, chin))
        back = laid_over(far, middle)
        for i, things in enumerate(row.get('air', ())):
            air(back, *things, seed=i + 3)
        around = softened(back * (1 - cover), h / 90)  # light from behind creeps round the edges
        picture = laid_over(back * (1 - cover) + (colour + around * 0.25) * cover, near)
        for i, (kind, n, *details) in enumerate(row.get('air', ())):
            if kind != 'lights':
                air(picture, kind, n // 3, *details, seed=i + 30, keep=faces)
        return np.clip(finish(picture, row['tint']), 0, 1)

    def light_on_faces(self, faces):
        """How much of the light is left further away from them."""
        y, x = np.mgrid[0 : self.h, 0 : self.w].astype('f4') / self.w
        animals = [
            self.camera.sees(np.array(place) + 22 * UP, 13, self.w, self.h)
            for _, _, place, _ in self.row.get('animals', ())
        ]
        away = np.min([np.hypot(x - u, y - v) / r for u, v, r in faces + animals], 0)[..., None]
        return 1 - np.array([0.24, 0.29, 0.22], 'f4') * self.row.get('fall', 1) * smoothstep(1.5, 7.0, away)

    def patch(self, picture, **change):
        """What of the first face looks different then, to be laid over the picture: RGBA, mostly clear."""
        x, y, r = self.faces()[0]
        size = np.array([self.w, self.h])
        low, high = (np.round(np.clip([x + side, y + side], 0, size / self.w) * self.w).astype(int) for side in (-r, r))
        part = (*(low / size), *(high / size))
        changed = people(self.row['who'], self.camera.eye, **change)
        old, new = (self.figures(cast, self.w, self.h, self.camera, part=part) for cast in (self.cast, changed))
        difference = (new - old)[..., :3]
        fine = max(1, self.w / 1024)
        moved = maximum_filter((np.abs(difference).max(-1) > 0.03) * 1.0, int(9 * fine))
        cover = np.clip(gaussian_filter(moved, 2 * fine) * 1.6, 0, 1)
        out = np.zeros((self.h, self.w, 4))
        box = np.s_[low[1] : high[1], low[0] : high[0]]
        out[box] = np.dstack([np.clip(picture[box] + difference, 0, 1), cover]) * (cover > 0.01)[..., None]
        return out

    def strip(self, picture, w=1080, h=400):
        """A close face over the picture's own colours, rushing past: shown during a song."""
        artist = self.row['who'][0]
        artist = {**artist, 'face': AWAKE.get(artist['face'], artist['face']), **self.arms_out_of_sight(artist)}
        head = next(mesh for mesh in self.cast[0][0] if mesh.name == 'head').points
        face, shown = (head.min(0) + head.max(0)) / 2, 27
        back = unit(self.camera.eye - face)
        at = face - 13 * unit(np.cross(UP, back))
        camera = Camera(None, at, 16, np.clip(self.camera.roll, -7, 7))
        camera.eye = at + back * shown / 2 / camera.spread()
        figure = self.figures(people([artist], camera.eye), w, h, camera, 0.0016)
        colour, cover = figure[..., :3], figure[..., 3:]
        streaks = speed(picture, w, h, self.faces()[0][1] * self.w)
        return np.clip(finish(mix(streaks, colour, cover), self.row['tint'], dark=0.12), 0, 1)

    def arms_out_of_sight(self, artist):
        """Those that only pass by the face hang down instead: a close picture would show a hand without its arm."""
        pose = {**POSES[artist['pose']], **artist}
        away = {side for side in 'LR' if np.hypot(*(pose[side][0][:2] - NEXT_TO_FACE)) > 11}
        holds = [thing for thing in pose.get('holds', '').split() if not away & set(props.IN_HANDS.get(thing, ''))]
        return {'holds': ' '.join(holds), **{side: POSES['stand'][side] for side in away}}

    def icon(self, picture, size=256):
        """Face, dress and some of the place."""
        x, y, r = (value * self.w for value in self.faces()[0])
        side = int(min(5.4 * r, self.w))
        left, top = int(np.clip(x - side * 0.5, 0, self.w - side)), int(np.clip(y - side * 0.40, 0, self.h - side))
        return scaled(picture[top : top + side, left : left + side], size, size)
