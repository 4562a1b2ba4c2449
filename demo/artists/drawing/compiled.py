"""The C++ files beside this one as libraries, built when they are new."""
import ctypes
import os
import subprocess
from functools import cache
from pathlib import Path

import numpy as np

HERE = Path(__file__).resolve().parent
BUILD = HERE.parents[2] / 'build/artists'
FLAGS = '-std=c++20 -O3 -march=native -ffast-math -fopenmp -shared -fPIC'.split()
TEXTURE = np.dtype([('width', 'i4'), ('height', 'i4'), ('texels', 'u8')])  # as in vectors.h


@cache
def compiled(name, *options):
    source, made = HERE / f'{name}.cpp', BUILD / f'{name}.so'
    changed = max(path.stat().st_mtime for path in (source, *HERE.glob('*.h')))
    if not made.exists() or made.stat().st_mtime < changed:
        BUILD.mkdir(parents=True, exist_ok=True)
        part = f'{made}.{os.getpid()}'  # others may need it at the same time
        subprocess.run(['g++', *FLAGS, source, '-o', part, *options], check=True)
        os.replace(part, made)
    return ctypes.CDLL(str(made))


def address(array):
    """For a C function's pointer; the array has to be contiguous and of its type."""
    assert array.flags.c_contiguous
    return array.ctypes.data_as(ctypes.c_void_p)


def texture_table(pictures):
    """Float pictures as textures in C++. They have to stay as long as the table is used."""
    assert all(picture.flags.c_contiguous and picture.dtype == 'f4' for picture in pictures)
    return np.array([(picture.shape[1], picture.shape[0], picture.ctypes.data) for picture in pictures], TEXTURE)
