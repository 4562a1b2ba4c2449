"""The C++ files beside this one as libraries, built when they are new."""
import ctypes
import os
import subprocess
from functools import cache
from pathlib import Path


HERE = Path(__file__).resolve().parent
BUILD = HERE.parents[2] / 'build/artists'


@cache
def compiled(name, *options):
    source, made = HERE / f'{name}.cpp', BUILD / f'{name}.so'
    if not made.exists() or made.stat().st_mtime < source.stat().st_mtime:
        BUILD.mkdir(parents=True, exist_ok=True)
        part = f'{made}.{os.getpid()}'  # others may need it at the same time
        flags = '-O3 -march=native -ffast-math -fopenmp -shared -fPIC'.split()
        subprocess.run(['g++', *flags, source, '-o', part, *options], check=True)
        os.replace(part, made)
    return ctypes.CDLL(str(made))


def address(array):
    """For a C function's pointer; the array has to be contiguous and of its type."""
    assert array.flags.c_contiguous
    return array.ctypes.data_as(ctypes.c_void_p)
