"""An artist from the game's own tables, dressed, posed and photographed."""
from pathlib import Path

import numpy as np

from cast import props
from cast.artists import ARTISTS, look_of, whole_head
from clothes.costumes import COSTUMES, palette
from drawing.figures import draw_figures
from ground.colours import rgb
from ground.records import Camera, Light
from ground.vectors import mix, rotation, unit
from people.poses import POSES
from people.posing import hung, posed, solved
from people.skeleton import Body

CHARACTERS = Path(__file__).resolve().parents[2] / 'master/tables/characters.table'
PROFILES = [line.split('|') for line in CHARACTERS.read_text().splitlines() if line.startswith('c0')]
WIDE_SKIRTS = dict(idol=1.3, rock=1.1)  # as much wider than a plain one
TALL = {row[0].strip(): int(row[2].split()[0]) for row in PROFILES if len(row) > 5}


def body_of(name, wears=None):
    """wears: a costume, else that for the stage: models move alike in all their dresses, so the widest counts."""
    look = ARTISTS[name]['look']
    body = Body(look['build'] != 'girl', TALL[ARTISTS[name]['id']])
    body.skirt = WIDE_SKIRTS.get(wears or look['stage'], 1.0)
    return body


def gaze(body, pose, at):
    """How far the eyes turn towards a point, in centimetres on the face."""
    turns, places = solved(body, pose)
    aside, up, ahead = turns['head'].T @ unit(np.array(at, float) - places['head'] - turns['head'] @ [0, 9, 5])
    return tuple(np.clip([1.5 * aside, 1.1 * up], [-0.95, -0.5], [0.95, 0.55]) if ahead > 0 else (0, 0))


def person(name, wears=None, pose='stand', face='neutral', colours=None, at=None, **change):
    """All parts of an artist in a pose (its name or a table). Without one: look, body and the parts at rest.
    at: what the eyes look at. change: other parts of the face."""
    look, body = look_of(name), body_of(name, wears)
    pose = POSES.get(pose) if isinstance(pose, str) else pose
    dyed = palette(look, colours or look['colours'])
    if at is not None:
        change['gaze'] = gaze(body, pose, at)
    meshes = whole_head(look, face, **change) + COSTUMES[wears or look['stage']](body, dyed)
    return posed(body, meshes + props.held(body, dyed, pose), pose) if pose else (look, body, hung(meshes))


def studio_photo(
    meshes,
    w,
    h,
    at=(0, -55, 0),
    turn=0,
    up=2,
    fov=20.5,
    distance=480,
    top='#f9f5fa',
    low='#ddd4e6',
    samples=2,
    ink=0.0009,
):
    """In the studio: the light goes with the camera, a soft spot on the floor."""
    turned = rotation(y=turn)
    up = np.radians(up)
    camera = Camera(at + distance * turned @ (0, np.sin(up), np.cos(up)), at, fov)
    light = Light(
        sun=turned @ (0.62, 0.65, 0.7),
        face_sun=turned @ (0.12, 0.42, 1),
        shade=(0.98, 0.93, 1.0),
        rim=(0.35, 0.30, 0.35),
        rim_width=0.003,
    )
    figure = draw_figures(meshes, camera, light, w, h, samples, ink, head=(0, 10, 0))
    y, x = np.mgrid[0:h, 0:w]
    foot = min(mesh.points[:, 1].min() for mesh in meshes)
    scale = h / 2 / camera.spread() / distance  # pixels of a centimetre
    spot = np.exp(
        -(((x - w / 2) / (17 * scale)) ** 2) - ((y - h / 2 - (at[1] - foot - 1.5) * scale) / (3.4 * scale)) ** 2
    )
    ground = mix(rgb(top), rgb(low), (y / h)[..., None]) * (1 - 0.28 * spot[..., None] * np.array([1, 1.1, 0.7]))
    return mix(ground, figure[..., :3], figure[..., 3:])
