"""The head: skin, eyes, brows, nose and mouth.

Head space: the origin lies between the eyes' height and the nose, the skull's top at y -130, the chin at 128;
the face is about 176 wide. `turn` (-1..1) looks to the picture's left or right by sliding what lies on the round
of the face.
"""
from .svg import bend, light, mix, oval, ring, shade, shift

INK = "#40203F"

# Mood: brow lift, brow slant (inner end up is positive), eye, mouth
MOODS = {
    "normal": (-1, 2, "open", "soft"),
    "smile": (-3, 2, "happy", "grin"),
    "joy": (-5, 2, "open", "grin"),
    "surprised": (-13, 3, "wide", "oh"),
    "sad": (1, 9, "low", "wave"),
    "cool": (3, -4, "low", "smirk"),
    "sing": (-5, 4, "open", "sing"),
    "calm": (0, 2, "closed", "soft"),
    "wink": (-4, 1, "wink", "cat"),
    "shout": (1, -7, "open", "shout"),
}


def rounding(turn, reach=112):
    """Slides points on the front of a round head; its rims stay where they are."""
    def move(x, y):
        return x + turn * 22 * max(0.0, 1 - (x / reach) ** 2), y
    return move


JAWS = {"soft": ((80, 56), (64, 91), (35, 117)), "fine": ((79, 54), (60, 90), (31, 117)),
        "firm": ((81, 60), (67, 96), (37, 120))}


def skull(artist, turn=0.0):
    half = [(87, -36), (87, 14)] + list(JAWS[artist.get("jaw", "soft")])
    crown = [(66, -104), (0, -130), (-66, -104)]
    path = ring([(-x, y) for x, y in half] + [(0, 127)] + half[::-1] + crown)
    return bend(path, lambda x, y: (x + turn * 13 * max(0, (y + 10) / 138), y))


def skin(sheet, artist, turn=0.0):
    tone = artist["skin"]
    ink = mix(INK, "#8A3A3A", 0.35)
    for side in (-1, 1):
        place = side * (86 - side * turn * 5)
        sheet.inked(shift("M0 -14 C12 -26 22 -16 19 2 C17 18 8 30 0 28 Z", place, 22, side, 1), tone, ink, 1.4)
        sheet.line(shift("M5 -6 C12 -10 14 0 9 8", place, 22, side, 1), mix(tone, "#C9546A", 0.38), 2)
    outline = skull(artist, turn)
    sheet.line(outline, ink, 3)
    sheet.fill(outline, sheet.fade([(0, mix(tone, "#FFFFFF", .12)), (.62, tone), (1, mix(tone, "#F08A86", 0.2))],
                                   spread=(0, -40, 0, 130)))


def features(sheet, artist, mood="normal", turn=0.0, talk=False, blink=False):
    """Everything that moves: drawn after the fringe's shadow, so that eyes stay bright."""
    ink = mix(INK, "#8A3A3A", 0.35)
    place = rounding(turn)
    cheeks(sheet, place, mood)
    nose = shift("M-2 0 C2 3 5 8 4 11 C2 13 -2 12 -4 10 C0 9 1 6 -2 0 Z", 3 * turn, 56)
    sheet.fill(bend(nose, place), mix(artist["skin"], "#C9546A", 0.38), 0.9)
    lift, slant, eye, mouth = MOODS[mood]
    if blink:
        eye = "happy" if eye == "happy" else "closed"
    for side in (-1, 1):
        kind = {"wink": "open" if side < 0 else "happy"}.get(eye, eye)
        draw_eye(sheet, artist, side, kind, place)
        brow(sheet, artist, side, lift, slant, place)
    if talk:
        mouth = "soft" if mouth in ("grin", "sing", "shout", "oh") else "talk"
    draw_mouth(sheet, mouth, place, ink)


def cheeks(sheet, place, mood):
    strength = {"joy": .6, "smile": .65, "wink": .6, "sad": .3}.get(mood, .42)
    for side in (-1, 1):
        x, _ = place(side * 56, 0)
        sheet.fill(oval(x, 62, 23, 13), sheet.glow([(0, "#FF6F7D", strength), (1, "#FF6F7D", 0)]))


EYES = {  # width, height, tilt of the outer corner (up is negative)
    "round": (1.0, 1.04, 1), "sharp": (1.04, 0.86, -7), "gentle": (1.02, 0.94, 6),
    "cat": (1.06, 0.98, -5), "narrow": (1.0, 0.74, -4),
}


def draw_eye(sheet, artist, side, kind, place):
    wide, high, tilt = EYES[artist["eye_shape"]]
    ink = mix(INK, shade(artist["hair"], .6), 0.35)

    def put(path, flip=True):
        """Eye space: origin at the eye's middle, outer corner at positive x."""
        lean = tilt if flip else 0
        turned = bend(path, lambda x, y: (x * wide, y * high + lean * (x / 28)))
        return bend(shift(turned, side * 45, 24, side if flip else 1, 1), place)

    if kind in ("happy", "closed"):
        arc = ("M-27 10 C-18 -12 14 -14 29 8 C14 -5 -14 -4 -27 10 Z" if kind == "happy"
               else "M-26 6 C-14 19 12 20 29 5 C14 27 -14 26 -26 6 Z")
        sheet.fill(put(arc), ink)
        sheet.line(put(arc), ink, 2.6)
        sheet.line(put("M24 9 C29 9 33 5 35 2" if kind == "happy" else "M22 14 C27 16 32 15 36 12"), ink, 3)
        return
    top = {"open": -30, "wide": -37, "low": -21}[kind]
    white = (f"M-25 8 C-24 {top + 14} -10 {top} 6 {top} C20 {top} 29 {top + 18} 28 2 C26 18 16 29 2 29 C-12 29 -22 "
             f"22 -25 8 Z")
    sheet.fill(put(white), sheet.fade([(0, "#CFC4E4"), (.42, "#FFFFFF")], (0, 0, 0, 1)))
    sheet.inside(put(white))
    iris(sheet, artist["eyes"], put, kind, side)
    sheet.fill(put(f"M-30 {top - 4} L34 {top - 4} L34 {top + 22} C20 {top + 8} -8 {top + 8} -30 {top + 26} Z"),
               mix(artist["eyes"], "#2A1040", .75), .36)
    sheet.close()
    lash = (f"M-28 12 C-27 {top + 13} -12 {top - 4} 6 {top - 4} C22 {top - 4} 33 {top + 14} 37 "
            f"{-8 if tilt < 0 else -3} C34 -2 30 1 28 6 C28 {top + 22} 18 {top + 5} 5 {top + 4} C-9 {top + 4} -21 {top + 18} -25 10 Z")
    sheet.fill(put(lash), ink)
    if artist.get("lashes", True):
        sheet.fill(put(f"M24 {top + 16} C31 {top + 12} 36 {top + 9} 40 {top + 3} C39 {top + 13} 35 {top + 19} 30 "
                       f"{top + 24} Z"), ink)
    sheet.line(put("M8 31 C17 30 23 24 26 15"), ink, 2, .75)
    sheet.line(put(f"M-14 {top - 7} C-2 {top - 15} 16 {top - 14} 27 {top - 3}"),
               mix(artist["skin"], "#B04A55", .55), 2, .8)


def iris(sheet, colour, put, kind, side):
    """Not mirrored: the light comes from one side for both eyes."""
    small = 0.84 if kind == "wide" else 1
    cx, cy = (-1.5 * side, 1 if kind != "low" else 5)
    rx, ry = 20 * small, 27.5 * small
    deep = mix(colour, "#1E0B33", .74)
    paint = sheet.fade([(0, deep), (.34, mix(colour, deep, .45)), (.72, colour), (1, light(colour, .55))],
                       (0, 0, 0, 1))
    sheet.fill(put(oval(cx, cy, rx + 1.4, ry + 1.4), False), deep)
    sheet.fill(put(oval(cx, cy, rx, ry), False), paint)
    sheet.fill(put(oval(cx, cy - 1, rx * .42, ry * .46), False), mix(deep, "#0D0520", .5))
    sheet.fill(put(shift("M-13 6 C-10 22 10 22 13 6 C9 13 -9 13 -13 6 Z", cx, cy, small), False),
               light(colour, .72), .75)
    sheet.fill(put(oval(cx - 7 * small, cy - 11 * small, 6.4 * small, 7.6 * small), False), "#FFFFFF")
    sheet.fill(put(oval(cx + 8 * small, cy + 10 * small, 3 * small), False), "#FFFFFF", .92)
    sheet.fill(put(oval(cx + 6.5 * small, cy - 13 * small, 2 * small), False), "#FFFFFF", .7)


def brow(sheet, artist, side, lift, slant, place):
    thick = 1.5 if artist.get("brows") == "strong" else 1
    path = (f"M-22 {4 - slant} C-6 {-5 - slant * .5} 12 {-7 + slant * .4} 30 {3 + slant * .6} C12 "
            f"{-3 * thick + slant * .4 + 1} -6 {1 * thick - slant * .5 + 1} -22 {9 * thick - slant} Z")
    path = bend(shift(path, side * 46, -31 + lift, side, 1), place)
    colour = mix(shade(artist["hair"], .55), INK, .25)
    sheet.fill(path, colour)
    sheet.line(path, colour, 1.4)


def draw_mouth(sheet, kind, place, ink):
    def put(path):
        return bend(shift(path, 0, 88), place)

    if kind in ("soft", "smirk", "wave", "cat"):
        curve = {"soft": "M-13 0 C-6 6 6 6 13 0", "smirk": "M-11 3 C-2 6 8 4 15 -3",
                 "wave": "M-11 6 C-6 0 6 0 11 6", "cat": "M-16 -2 C-12 7 -3 7 0 1 C3 7 12 7 16 -2"}[kind]
        sheet.line(put(curve), ink, 3)
        if kind != "cat":
            sheet.line(put("M-4 11 C-1 12 2 12 5 11"), ink, 1.8, .35)
        return
    shape = {
        "grin": "M-19 -5 C-8 -1 8 -1 19 -5 C18 11 9 20 0 20 C-9 20 -18 11 -19 -5 Z",
        "talk": "M-12 -2 C-5 -4 5 -4 12 -2 C11 8 6 13 0 13 C-6 13 -11 8 -12 -2 Z",
        "oh": "M-8 2 C-8 -7 8 -7 8 2 C8 14 5 17 0 17 C-5 17 -8 14 -8 2 Z",
        "sing": "M-15 -6 C-6 -9 6 -9 15 -6 C17 10 11 24 0 24 C-11 24 -17 10 -15 -6 Z",
        "shout": "M-19 -8 C-7 -11 7 -11 19 -8 C22 8 15 25 0 25 C-15 25 -22 8 -19 -8 Z",
    }[kind]
    sheet.fill(put(shape), "#8E2340")
    sheet.inside(put(shape))
    sheet.fill(put("M-24 -12 L24 -12 L24 0 C10 3 -10 3 -24 0 Z" if kind in ("grin", "shout") else "M-24 -14 L24 -14 "
                   "L24 -4 L-24 -4 Z"), "#FFFFFF")
    sheet.fill(put(oval(0, 21, 13, 9)), "#F4768A")
    sheet.close()
    sheet.line(put(shape), ink, 2.6)
