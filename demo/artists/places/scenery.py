"""Places in layers, as menus and stories show them, and the light that falls on people there."""
import hashlib
import os
from functools import lru_cache
from pathlib import Path

import numpy as np

from drawing.compiled import BUILD
from drawing.developing import develop, screen_colours
from drawing.tracing import FAR, MIDDLE, NEAR, UNSEEN, trace
from ground.records import Camera, Light
from ground.vectors import mix, unit
from places import outdoors, sky, things, town
from places.place import Place
from places.sets import LIGHTS, PLACES, STORIES

AROUND = unit(np.random.default_rng(1).standard_normal((48, 3)))  # directions from which light is felt
PERSON = np.array([0, 118, 90.0])  # where the face of an artist will be in a story


@lru_cache(2)
def dome(name):
    """The sky of a light. It takes long to paint, so it is kept."""
    row = LIGHTS[name]['dome']
    text = Path(sky.__file__).read_text() + repr(row) + str(sky.WIDTH)
    kept = BUILD / f'{name}-{hashlib.sha1(text.encode()).hexdigest()[:12]}.npy'
    if not kept.exists():
        BUILD.mkdir(parents=True, exist_ok=True)
        part = kept.with_name(f'{name}.{os.getpid()}.npy')
        np.save(part, sky.sky(**row).astype('f2'))
        os.replace(part, kept)
    return np.load(kept).astype('f4')


def thing(name):
    """What builds the thing of this name into a place."""
    return next(getattr(module, name) for module in (things, town, outdoors) if hasattr(module, name))


def furnished(rows, camera, wide):
    """far, mid, back: rows of thing, place, turn, details. near: its place is one in the window, and a distance."""
    place = Place()
    right, up, forward = Camera(camera.eye, camera.at, camera.fov).axes()
    for layer, name in ((FAR, 'far'), (MIDDLE, 'mid'), (NEAR, 'near'), (NEAR, 'front'), (UNSEEN, 'back')):
        for build, at, turn, details in map(whole_row, rows.get(name, ())):
            if name == 'near':
                at = np.array(camera.eye) + (forward + camera.spread() * (at[0] * wide * right + at[1] * up)) * at[2]
            with place.at(at, turn, layer):
                build(place, **details)
    return place


def whole_row(row):
    """Turn and details may be left out."""
    return (*row, *(0, {})[len(row) - 2 :])


def light_on_people(falling, towards_eye, light):
    """The Light of people on whom this much light falls from AROUND, seen from a direction."""
    bright = falling @ np.array([0.3, 0.55, 0.15])
    eye = unit(np.array(towards_eye, float))
    strongest = np.maximum(bright - np.median(bright) * 0.8, 0)[:, None]
    sun = unit((AROUND * strongest).sum(0) + eye * bright.mean() * 0.25)
    share = np.clip(AROUND @ sun, 0, 1) ** 2
    sun = unit(sun + eye * max(0, 0.62 - sun @ eye) - [0, max(0, sun[1] - 0.6), 0])  # a face isn't left in the dark

    def colour(linear, low, high, full):  # keeps the hue, holds the brightness where a face stays readable
        shown = screen_colours(linear[None] * 0.95, light.get('exposure', 1))[0]
        return np.maximum(mix(np.ones(3), shown / shown.max(), full), 0) * np.clip(shown.max(), low, high)

    def rim(side):
        behind = unit(side * unit(np.cross([0, 1, 0], eye)) - eye * 0.8 + [0, 0.3, 0])
        return 1.1 * colour((falling * np.clip(AROUND @ behind, 0, 1)[:, None] ** 3).sum(0), 0.15, 1.0, 1.35)

    return Light(
        sun=sun,
        face_sun=unit(sun + eye * 0.9 + [0, 0.35, 0]),
        lit=colour((falling * share[:, None]).sum(0) / share.sum(), 0.92, 1.06, 0.38),
        shade=colour(falling.mean(0), 0.78, 0.96, 0.55),
        rim=rim(1),
        rim2=rim(-1),
        rim_height=0.35,
        rim_width=0.0034,
    )


def weather(place, light):
    """The light's row, and where in this place it is outdoors."""
    return {**LIGHTS[light], **{n: PLACES[place][n] for n in ('outside',) if n in PLACES[place]}}


def altered(row, change):
    """A thing of the place as this story finds it."""
    build, at, turn, details = whole_row(row)
    return build, at, turn, {**details, **change.get(build.__name__, {})}


def empty_place(name, w, h, samples=12):
    """A place without people, for menus and stories: far, middle, near; and the light on whoever comes there."""
    place, light = name.split('/')
    story = STORIES.get(name, {})
    rows, light = PLACES[place], weather_and_sky(place, light, story)
    camera = Camera(
        *(story.get('wide', rows['wide']) if w > h else story.get('view') or (rows['eye'], rows['at'], rows['fov']))
    )
    rows = {
        layer: [
            altered(row, story.get('change', {}))
            for row in (*rows.get(layer, ()), *(story.get('more', ()) if layer == 'mid' else ()))
            if row[0].__name__ not in story.get('without', ())
        ]
        for layer in ('far', 'mid', 'near', 'back')
    }
    raw, falling = trace(furnished(rows, camera, w / h), *light, camera, w, h, samples, felt_at(PERSON))
    return develop(raw, light[0], story.get('blur', (0, 0, 0.0025))), light_on_people(
        falling, np.array(camera.eye) - PERSON, light[0]
    )


def weather_and_sky(place, light, row):
    return {**weather(place, light), **row.get('weather', {})}, dome(light)


def felt_at(place):
    """Probes all round a head."""
    return [(*(place + direction * 26), *direction) for direction in AROUND]
