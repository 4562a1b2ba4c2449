"""Photographs of the artists as the ground of a drawing."""
import base64
import struct
from pathlib import Path

from .svg import Sheet

PICTURES = Path(__file__).resolve().parent.parent.parent / "artists" / "pictures"


def measure(data):
    """Width and height of a JPEG."""
    at = 2
    while data[at + 1] not in (0xC0, 0xC1, 0xC2):
        at += 2 + struct.unpack(">H", data[at + 2:at + 4])[0]
    height, width = struct.unpack(">HH", data[at + 5:at + 9])
    return width, height


def lay(sheet, name, x, y, width, height):
    """Puts a photograph on a sheet."""
    data = base64.b64encode((PICTURES / f"{name}.jpg").read_bytes()).decode()
    sheet.add(f'<image x="{x}" y="{y}" width="{width}" height="{height}" preserveAspectRatio="xMidYMid slice" '
              f'href="data:image/jpeg;base64,{data}"/>')


def photograph(name):
    """A sheet with a photograph on it, its width and its height."""
    width, height = measure((PICTURES / f"{name}.jpg").read_bytes())
    sheet = Sheet(width, height)
    lay(sheet, name, 0, 0, width, height)
    return sheet, width, height
