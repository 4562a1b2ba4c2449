"""The studio's own tools, built when they are first needed, and the folder where takes are kept.

Set STUDIO to a folder: then what was played stays there, and a new mix takes half a minute instead of three.
"""
import atexit
import os
import shutil
import subprocess
import tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
WORK = os.environ.get("STUDIO")
if not WORK:
    WORK = tempfile.mkdtemp()
    atexit.register(shutil.rmtree, WORK)
os.makedirs(WORK, exist_ok=True)
LIBRARIES = {"plug": "$(pkg-config --cflags --libs lilv-0 sndfile)", "sing": "-lHTSEngine"}


def tool(name):
    """The program made from NAME.cpp."""
    source, program = os.path.join(HERE, name + ".cpp"), os.path.join(WORK, name)
    if not os.path.exists(program) or os.path.getmtime(program) < os.path.getmtime(source):
        fresh = f"{program}.{os.getpid()}"
        subprocess.run(f"g++ -std=c++20 -O2 '{source}' -o '{fresh}' {LIBRARIES[name]}", shell=True, check=True)
        os.replace(fresh, program)
    return program


def take(print_):
    """Where a performance with this fingerprint is kept."""
    os.makedirs(os.path.join(WORK, "takes"), exist_ok=True)
    return os.path.join(WORK, "takes", print_ + ".npy")
