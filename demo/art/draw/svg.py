"""Shapes as text: colours, curves and the sheet of SVG that a picture is written on.

Paths use absolute M, L, C and Q only, so that any of them can be moved, mirrored or bent point by point. Write numbers
as they come: the sheet shortens them.
"""
import colorsys
import math
import re


def number(value):
    text = f"{value:.1f}"
    return text[:-2] if text.endswith(".0") else text


# Colours ---------------------------------------------------------------------------------------------

def rgb(colour):
    return tuple(int(colour[i:i + 2], 16) for i in (1, 3, 5))


def mix(a, b, share):
    """`share` 0 gives a, 1 gives b."""
    return "#" + "".join(f"{round(x + (y - x) * share):02X}" for x, y in zip(rgb(a), rgb(b)))


def shade(colour, amount=0.3):
    """The colour in shadow: deeper and a little towards violet, never towards grey, so that shadows stay alive."""
    hue, depth, value = colorsys.rgb_to_hsv(*(c / 255 for c in rgb(colour)))
    towards = 0.80 if hue > 0.38 else -0.12
    hue = (hue + (towards - hue) * 0.16 * amount / 0.3) % 1 if depth > 0.12 else 0.72
    depth = min(1, depth + (0.2 if depth > 0.12 else 0.14) * amount / 0.3 * (1 - depth * 0.5))
    value *= 1 - 0.72 * amount
    return "#" + "".join(f"{round(c * 255):02X}" for c in colorsys.hsv_to_rgb(hue, depth, value))


def light(colour, amount=0.3):
    return mix(colour, "#FFFDF5", amount)


# Curves ----------------------------------------------------------------------------------------------

POINT = re.compile(r"(-?[\d.]+(?:e-\d+)?) (-?[\d.]+(?:e-\d+)?)")
LONG_NUMBER = re.compile(r"-?\d+\.\d{3,}(?:e-\d+)?|-?\d+(?:\.\d+)?e-\d+")


def bend(path, move):
    """Sends every point of a path through move(x, y) -> (x, y)."""
    def pair(match):
        x, y = move(float(match[1]), float(match[2]))
        return f"{number(x)} {number(y)}"
    return POINT.sub(pair, path)


def shift(path, dx, dy, sx=1.0, sy=None):
    sy = sx if sy is None else sy
    return bend(path, lambda x, y: (x * sx + dx, y * sy + dy))


def oval(cx, cy, rx, ry=None):
    ry = rx if ry is None else ry
    kx, ky = rx * 0.5523, ry * 0.5523
    n = number
    return (f"M{n(cx - rx)} {n(cy)} C{n(cx - rx)} {n(cy - ky)} {n(cx - kx)} {n(cy - ry)} {n(cx)} {n(cy - ry)} "
            f"C{n(cx + kx)} {n(cy - ry)} {n(cx + rx)} {n(cy - ky)} {n(cx + rx)} {n(cy)} "
            f"C{n(cx + rx)} {n(cy + ky)} {n(cx + kx)} {n(cy + ry)} {n(cx)} {n(cy + ry)} "
            f"C{n(cx - kx)} {n(cy + ry)} {n(cx - rx)} {n(cy + ky)} {n(cx - rx)} {n(cy)} Z")


def smooth(points, start="M"):
    """A soft curve through points (x, y)."""
    n = number
    text = f"{start}{n(points[0][0])} {n(points[0][1])}"
    last = len(points) - 1
    for i in range(last):
        a, b, c, d = points[max(i - 1, 0)], points[i], points[i + 1], points[min(i + 2, last)]
        text += (f" C{n(b[0] + (c[0] - a[0]) / 6)} {n(b[1] + (c[1] - a[1]) / 6)} "
                 f"{n(c[0] - (d[0] - b[0]) / 6)} {n(c[1] - (d[1] - b[1]) / 6)} {n(c[0])} {n(c[1])}")
    return text


def ring(points):
    """A soft closed curve through points."""
    n, count = number, len(points)
    text = f"M{n(points[0][0])} {n(points[0][1])}"
    for i in range(count):
        a, b, c, d = (points[(i + k) % count] for k in (-1, 0, 1, 2))
        text += (f" C{n(b[0] + (c[0] - a[0]) / 6)} {n(b[1] + (c[1] - a[1]) / 6)} "
                 f"{n(c[0] - (d[0] - b[0]) / 6)} {n(c[1] - (d[1] - b[1]) / 6)} {n(c[0])} {n(c[1])}")
    return text + " Z"


def ribbon(spine):
    """A band along points (x, y, half width); half width 0 makes a pointed end. Locks, limbs, laces."""
    fine = []
    last = len(spine) - 1
    for i in range(last):
        a, b, c, d = spine[max(i - 1, 0)], spine[i], spine[i + 1], spine[min(i + 2, last)]
        for t in (0, 1 / 3, 2 / 3):
            fine.append(tuple(0.5 * (2 * b[k] + (c[k] - a[k]) * t + (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t * t
                                     + (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t ** 3) for k in range(3)))
    fine.append(spine[-1])
    left, right = [], []
    for i, (x, y, width) in enumerate(fine):
        before, after = fine[max(i - 1, 0)], fine[min(i + 1, len(fine) - 1)]
        dx, dy = after[0] - before[0], after[1] - before[1]
        length = math.hypot(dx, dy) or 1
        width = max(width, 0)
        left.append((x + dy / length * width, y - dx / length * width))
        right.append((x - dy / length * width, y + dx / length * width))
    return smooth(left) + smooth(right[::-1], " L") + " Z"


def block(x, y, w, h):
    return f"M{x} {y} L{x + w} {y} L{x + w} {y + h} L{x} {y + h} Z"


def star(cx, cy, outer, inner=None, points=5, turn=0.0):
    inner = outer * 0.45 if inner is None else inner
    corners = []
    for i in range(points * 2):
        angle = math.pi * i / points - math.pi / 2 + turn
        r = inner if i % 2 else outer
        corners.append(f"{number(cx + r * math.cos(angle))} {number(cy + r * math.sin(angle))}")
    return "M" + " L".join(corners) + " Z"


def twinkle(cx, cy, r):
    """A four-pointed star with hollow sides."""
    n, k = number, r * 0.12
    return (f"M{n(cx)} {n(cy - r)} Q{n(cx + k)} {n(cy - k)} {n(cx + r)} {n(cy)} Q{n(cx + k)} {n(cy + k)} {n(cx)} "
            f"{n(cy + r)} "
            f"Q{n(cx - k)} {n(cy + k)} {n(cx - r)} {n(cy)} Q{n(cx - k)} {n(cy - k)} {n(cx)} {n(cy - r)} Z")


def heart(cx, cy, r):
    return shift("M0 30 C-10 20 -34 4 -34 -14 C-34 -34 -8 -36 0 -16 C8 -36 34 -34 34 -14 C34 4 10 20 0 30 Z", cx,
                 cy, r / 32)


# The sheet -------------------------------------------------------------------------------------------

class Sheet:
    """Collects shapes in drawing order; hands out names for gradients and clips."""

    def __init__(self, width, height, view=None):
        self.width, self.height = width, height
        self.view = view or (0, 0, width, height)
        self.defs, self.parts, self.names = [], [], {}

    def add(self, text):
        self.parts.append(text)

    def define(self, text):
        """`text` holds ID where its name belongs; the same text gets the same name."""
        if text not in self.names:
            self.names[text] = f"d{len(self.names)}"
            self.defs.append(text.replace("ID", self.names[text], 1))
        return f"url(#{self.names[text]})"

    def fade(self, stops, line=(0, 0, 0, 1), spread=None):
        """A linear gradient; stops are (place, colour[, opacity]). Without `spread` over the shape's own box."""
        unit = "userSpaceOnUse" if spread else "objectBoundingBox"
        x1, y1, x2, y2 = spread or line
        return self.define(f'<linearGradient id="ID" gradientUnits="{unit}" x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}">'
                           f'{stop_list(stops)}</linearGradient>')

    def glow(self, stops, circle=None):
        """A radial gradient, over the shape's box or a circle (x, y, r) in user space."""
        place = (f'gradientUnits="userSpaceOnUse" cx="{circle[0]}" cy="{circle[1]}" '
                 f'r="{circle[2]}"' if circle else "")
        return self.define(f'<radialGradient id="ID" {place}>{stop_list(stops)}</radialGradient>')

    def clip(self, *paths):
        return self.define('<clipPath id="ID">' + "".join(f'<path d="{p}"/>' for p in paths) + "</clipPath>")

    def fill(self, path, paint, opacity=1, extra=""):
        fade = f' opacity="{opacity}"' if opacity < 1 else ""
        self.add(f'<path d="{path}" fill="{paint}"{fade} {extra}/>')

    def line(self, path, paint, width, opacity=1, extra=""):
        fade = f' opacity="{opacity}"' if opacity < 1 else ""
        self.add(f'<path d="{path}" fill="none" stroke="{paint}" stroke-width="{width}" '
                 f'stroke-linecap="round" stroke-linejoin="round"{fade} {extra}/>')

    def inked(self, paths, paint, ink, width=3.2, inner=None):
        """Shapes as one: a common outline round all of them, with fine lines of colour `inner` between."""
        paths = [paths] if isinstance(paths, str) else paths
        whole = " ".join(paths)
        self.line(whole, ink, width * 2)
        for path in paths:
            self.fill(path, paint)
            if inner and len(paths) > 1:
                self.line(path, inner, width * 0.5)

    def open(self, extra):
        self.add(f"<g {extra}>")

    def inside(self, *paths):
        """What follows, up to close(), shows only inside these shapes."""
        self.open(f'clip-path="{self.clip(*paths)}"')

    def close(self, count=1):
        self.add("</g>" * count)

    def text(self):
        x, y, w, h = self.view
        drawing = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{self.width}" height="{self.height}" '
                   f'viewBox="{x} {y} {w} {h}"><defs>{"".join(self.defs)}</defs>' + "\n".join(self.parts) + "</svg>")
        return LONG_NUMBER.sub(lambda long: f"{float(long[0]):.3f}", drawing)


def stop_list(stops):
    text = ""
    for stop in stops:
        fade = f' stop-opacity="{stop[2]}"' if len(stop) > 2 else ""
        text += f'<stop offset="{stop[0]}" stop-color="{stop[1]}"{fade}/>'
    return text
