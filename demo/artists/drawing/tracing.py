"""A place's picture and its light, as rays find them. tracing.cpp does the work."""
import ctypes
from dataclasses import astuple, replace
from pathlib import Path

import numpy as np

from drawing.compiled import address, compiled, texture_table
from ground.colours import rgb
from ground.vectors import unit

FAR, MIDDLE, NEAR, UNSEEN = 0, 1, 2, -1  # the layers of a place; what is unseen stands in mirrors and throws shadows
PATTERNS = 'plain planks tiles bricks puddles windows drops ribs cloth'.split()
# What is known about each pixel. light falls on the surface of this colour; shine and air come on top.
TRACED = np.dtype(
    [
        ('colour', '3f4'),
        ('cover', 'f4'),
        ('light', '3f4'),
        ('shine', '3f4'),
        ('air', '3f4'),
        ('normal', '3f4'),
        ('distance', 'f4'),
    ]
)
SKY = 1e5  # its distance
EMBREE = '-lembree4' if Path('/usr/include/embree4').exists() else '-lembree3'  # as rays.h chooses


class Geometry(ctypes.Structure):
    _fields_ = [
        ('corners', ctypes.c_void_p),
        ('corner_count', ctypes.c_int),
        ('triangles', ctypes.c_void_p),
        ('surface_of', ctypes.c_void_p),
        ('layer_of', ctypes.c_void_p),
        ('count', ctypes.c_int),
        ('surfaces', ctypes.c_void_p),
        ('textures', ctypes.c_void_p),
    ]


def trace(place, light, sky, camera, w, h, samples=16, probes=()):
    """The three layers, TRACED, and the light that falls on the probes: rows of a place and a direction.

    light: a row of LIGHTS in places/sets.py. sky: its picture."""
    first = np.cumsum([0] + [len(part.corners) for part in place.parts])
    count = [len(part.triangles) for part in place.parts]
    corners = as_floats(np.vstack([np.hstack([part.corners, part.uv]) for part in place.parts]))
    triangles = np.vstack([part.triangles + start for part, start in zip(place.parts, first)]).astype('i4')
    surface_of, layer_of = (
        np.repeat(of, count).astype('i4') for of in (range(len(count)), [part.layer for part in place.parts])
    )
    surfaces, textures = as_floats([numbers(part) for part in place.parts]), texture_table(place.textures)
    geometry = Geometry(
        *(address(corners), len(corners), address(triangles), address(surface_of), address(layer_of)),
        *(len(triangles), address(surfaces), address(textures)),
    )
    lamps = as_floats(place.lamps if place.lamps and light.get('lamps', 1) else np.zeros((0, 13)))
    lamps[:, 3:6] *= light.get('lamps', 1)
    sky, probes = texture_table([sky]), as_floats(np.reshape(probes, (-1, 6)))
    lens, around = as_floats(np.hstack([camera.eye, *camera.axes(), camera.spread()])), surroundings(light)
    layers, falling = np.zeros((3, h, w), TRACED), np.zeros((len(probes), 3), 'f4')
    compiled('tracing', EMBREE).trace(
        *(ctypes.byref(geometry), address(lamps), len(lamps), address(sky), address(around), address(lens)),
        *(w, h, samples, len(layers), address(layers), address(probes), len(probes), address(falling)),
    )
    return layers, falling


def numbers(part):
    """Its surface as tracing.cpp reads it."""
    surface = replace(part.surface, pattern=PATTERNS.index(part.surface.pattern or 'plain'))
    return [*astuple(surface), part.texture]


def surroundings(light):
    """Sun, sky and air of a light."""
    towards, colour, strength = light.get('sun', ((0, 1, 0), '#000000', 0))
    sky = np.array(light.get('sky', 1)) * np.ones(3)
    rest = rgb(light.get('rest', '#808090')) ** 2.0 * light.get('fill', 0.15)
    more = [light.get(name, value) for name, value in (('spread', 0.03), ('air', 0), ('wet', 0), ('lamps', 1))]
    return as_floats([*unit(np.array(towards, float)), *(rgb(colour) ** 2.0 * strength), *sky, *rest, *more])


def as_floats(values):
    return np.array(values, 'f4', order='C')


def without_grain(light, layer, rounds, tone):
    """Takes the grain out of a layer's light, but not the edges of surfaces and shadows."""
    light = as_floats(light)
    guides = np.dstack([layer['normal'], layer['distance'], layer['cover']])
    compiled('grain').smooth(
        light.shape[1], light.shape[0], address(light), address(guides), rounds, ctypes.c_float(tone)
    )
    return light
