"""A place's picture and its light, as rays find them. tracing.cpp does the work."""
import ctypes

import numpy as np

from drawing.compiled import address, compiled
from ground.colours import rgb
from ground.vectors import unit

FAR, MIDDLE, NEAR, UNSEEN = 0, 1, 2, -1  # the layers of a place; what is unseen stands in mirrors and throws shadows
PATTERNS = 'plain planks tiles bricks puddles windows drops ribs cloth'.split()
LIBRARY = ('tracing', '-lembree3')


def trace(place, light, dome, camera, w, h, samples=16, probes=()):
    """The layers' raw pictures (colour, cover, light, shine, air, normal, distance) and the light that falls on the probes.

    light: a row of LIGHTS in places/sets.py. dome: the sky's picture. probes: rows of a place and a direction."""
    right, up, forward = camera.axes()
    lens = as_floats([*camera.eye, *right, *up, *forward, camera.spread()])
    first = np.cumsum([0] + [len(part.corners) for part in place.parts])
    corners, uv = as_floats(np.vstack([part.corners for part in place.parts])), as_floats(
        np.vstack([part.uv for part in place.parts])
    )
    triangles = np.ascontiguousarray(
        np.vstack([part.triangles + start for part, start in zip(place.parts, first)]), 'i4'
    )
    count = [len(part.triangles) for part in place.parts]
    owners, layers = (
        np.repeat(of, count).astype('i4') for of in (np.arange(len(count)), [part.layer for part in place.parts])
    )
    surfaces = as_floats([numbers(part) for part in place.parts])
    lamps = as_floats(place.lamps if place.lamps and light.get('lamps', 1) else np.zeros((0, 13)))
    lamps[:, 3:6] *= light.get('lamps', 1)
    sizes = [np.array([t.shape[i] for t in place.textures] + [0], 'i4') for i in (1, 0)]
    pointers = np.array([t.ctypes.data for t in place.textures] + [0], 'u8')
    dome, probes = as_floats(dome), as_floats(np.reshape(probes, (-1, 6)))
    dome_size, around = np.array(dome.shape[1::-1], 'i4'), surroundings(light)
    pictures, lit = np.zeros((3, h, w, 17), 'f4'), np.zeros((len(probes), 3), 'f4')
    compiled(*LIBRARY).trace(
        *(
            len(corners),
            address(corners),
            address(uv),
            len(triangles),
            address(triangles),
            address(owners),
            address(layers),
            address(surfaces),
        ),
        *(len(place.textures), address(sizes[0]), address(sizes[1]), address(pointers), len(lamps), address(lamps)),
        *(address(dome_size), address(dome), address(around), address(lens), w, h, samples, 3, address(pictures)),
        *(len(probes), address(probes), address(lit)),
    )
    return pictures, lit


def numbers(part):
    """Its surface as tracing.cpp reads it."""
    s = part.surface
    return [
        s.emit,
        s.lights,
        s.mirror,
        s.blur,
        PATTERNS.index(s.pattern or 'plain'),
        s.size,
        part.texture,
        s.vary,
        s.alpha,
    ]


def surroundings(light):
    """Sun, sky and air of a light."""
    towards, colour, strength = light.get('sun', ((0, 1, 0), '#000000', 0))
    sky = np.array(light.get('sky', 1)) * np.ones(3)
    rest = rgb(light.get('rest', '#808090')) ** 2.0 * light.get('fill', 0.15)
    more = [light.get(name, value) for name, value in (('spread', 0.03), ('air', 0), ('wet', 0), ('lamps', 1))]
    return as_floats([*unit(np.array(towards, float)), *(rgb(colour) ** 2.0 * strength), *sky, *rest, *more])


def as_floats(values):
    return np.array(values, 'f4', order='C')


def without_grain(picture, guide, rounds, tone):
    """Takes the grain out of light, but not the edges of surfaces and shadows."""
    picture = as_floats(picture)
    h, w = picture.shape[:2]
    compiled(*LIBRARY).calm(w, h, address(picture), address(guide), rounds, ctypes.c_float(tone))
    return picture
