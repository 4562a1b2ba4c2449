"""Artists alone: portraits, and figures cut out for whatever stands behind them."""
import numpy as np
from scipy.ndimage import gaussian_filter, maximum_filter

from cast.artists import UNITS
from cast.person import person, studio_photo
from drawing.figures import draw_figures
from ground.colours import hexcode, rgb
from ground.records import Camera, Light
from ground.vectors import mix, rotation

# How each of them stands, and the faces of both moods.
REST = dict(
    koharu='wave', noa='peace', riku='march', reika='offer', sei='bow', towa='beckon',
    ren='guitar', itsuki='sticks', yuzu='hip', shizuku='heart', nagi='tada', io='listen',
)  # fmt: skip
MOODS = dict(normal='neutral', smile='happy')
CALM = dict(reika='soft', sei='soft', io='soft', ren='grin')
DISTANCE, TURN = 520, rotation(y=-10)
WHITE = np.ones(3)


def standing(name, mood='normal', **change):
    """The artist in the stage dress. change: other parts of the face."""
    face = CALM.get(name, 'neutral') if mood == 'normal' else MOODS[mood]
    return person(name, None, REST[name], face, **change)


def figure(name, mood='normal', w=900, h=1600, samples=2, **change):
    """The whole artist, RGBA."""
    light = Light(
        sun=TURN @ (0.55, 0.65, 0.75),
        face_sun=TURN @ (0.12, 0.42, 1),
        shade=(0.98, 0.93, 1.0),
        rim=(0.35, 0.30, 0.35),
        rim2=(0.3, 0.3, 0.4),
        rim_width=0.002,
    )
    meshes = standing(name, mood, **change)
    return draw_figures(meshes, camera_for(name), light, w, h, samples, 0.0009, head=(0, 10, 0), fold=0.45)


def camera_for(name):
    """Whatever the face does, the figure stays where it is."""
    points = np.vstack([mesh.points for mesh in person(name, None, REST[name])]) @ TURN  # as the picture shows them
    low, high = points.min(0), points.max(0)
    at = TURN @ ((low[0] + high[0]) / 2, mix(low[1], high[1], 0.52), 0)
    shown = (high[1] - low[1]) * 1.055  # with room above the head: screens cut there
    return Camera(at + DISTANCE * TURN @ (0, 0.02, 1), at, 2 * np.degrees(np.arctan(shown / 2 / DISTANCE)))


def moving(name, mood, whole, **change):
    """What of the face looks different then, to be laid over the whole figure."""
    h, w = whole.shape[:2]
    changed = figure(name, mood, w, h, **change)  # not only a part: rims of light differ at its border
    moved = np.abs(changed - whole)[..., :3].max(-1) > 0.03
    cover = gaussian_filter(maximum_filter(moved * 1.0, 7), 1.5)
    shown = np.dstack([changed[..., :3], np.clip(cover * 1.6, 0, 1) * changed[..., 3]])
    return shown * (cover > 0.01)[..., None]


def portrait(name, unit, size=256, samples=3):
    """Head and shoulders before the unit's colours."""
    colour = rgb(UNITS[unit][0])
    top, low = (hexcode(mix(colour, WHITE, share)) for share in (0.72, 0.2))
    meshes = person(name, None, 'stand', 'happy')
    return np.clip(
        studio_photo(meshes, size, size, (0, 7.2, 0), -14, 0, 4.3, top=top, low=low, samples=samples, ink=0.0014), 0, 1
    )
