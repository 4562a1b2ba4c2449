"""What artists hold in stories, and how they hold it: for each a third file over the bones of the first two.

A thing is there only while its pose is: at rest it has no size. A row of POSES: what is in the hands, where it hangs, and two
moments between which the artist sways.
"""
import copy

import numpy as np

from cast.artists import look_of
from cast.person import body_of
from cast.props import PROPS
from clothes.costumes import palette
from export.animation import course, filmed
from export.artist import bones_for, head_of
from export.model import Model
from export.manners import MANNER
from people import poses

WHO = dict(
    koharu=('letter',),
    noa=('coin', 'letter', 'slip'),
    sei=('kitten',),
    io=('mic', 'letter', 'slip'),
    reika=('mic',),
    towa=('sax',),
    nagi=('umbrella',),
    shizuku=('listen',),
    itsuki=('phone',),
    ren=('phone', 'letter'),
)


def swaying(pose, first, second, seconds, hands='LR'):
    """The hands as in poses.py; trunk and head between two moments."""
    stay = {side: poses.POSES[pose][side] for side in hands}
    return dict(seconds=seconds, repeats=True, keys=[(0, {**stay, **first}), (seconds / 2, {**stay, **second})])


HIGH = ((19.5, -9, 13), (0.8, -1, -0.1), (-0.95, 0, 0.3), (-0.3, 0, -0.95), 'grip', 6)  # over others' heads, too
CALL = ((12.6, -4.5, 6), (1, -0.9, 0.1), (-0.12, 0.95, -0.25), (-1, 0, -0.1), 'flat', 8)
POSES = dict(
    mic=(
        'mic',
        'handR',
        swaying(
            'mic',
            dict(head=(-4, 6, -5), chest=(-3, -4, 3)),
            dict(head=(-1, 3, 4), chest=(0, -2, -3), at=(1.2, 0, 0)),
            5.2,
        ),
    ),
    sax=(
        'sax',
        'chest',
        swaying(
            'sax',
            dict(head=(6, 0, 3), chest=(-2, 0, 3)),
            dict(head=(8, 0, -2), chest=(-6, 0, -2), spine=(-3, 0, 0)),
            4.4,
        ),
    ),
    umbrella=(
        'wide_umbrella',
        'handR',
        swaying('umbrella', dict(head=(-1, 0, 3), R=HIGH), dict(head=(1, 2, 1), chest=(0, 0, -0.6), R=HIGH), 6.0, 'R'),
    ),
    letter=('letter', 'chest', swaying('letter', dict(head=(8, -3, 6)), dict(head=(5, 2, 3), chest=(0, 0, -1.5)), 5.8)),
    coin=('coin', 'handR', swaying('coin', dict(head=(2, -8, -5)), dict(head=(0, -5, -3), chest=(0, 5, 2)), 5.0, 'R')),
    slip=(
        'slip',
        'handR',
        swaying('coin', dict(head=(4, -6, -4)), dict(head=(2, -4, -2), chest=(0, 3, 1)), 5.4, 'R'),
    ),
    kitten=('kitten', 'chest', swaying('kitten', dict(head=(12, -4, 5)), dict(head=(9, -2, 3), chest=(1, 0, -1)), 6.4)),
    phone=(
        'phone',
        'handR',
        swaying(
            'listen',
            dict(head=(3, 3, 7), chest=(1, 0, -2), R=CALL),
            dict(head=(6, 0, 5), chest=(2, 0, -1), R=CALL),
            5.6,
        ),
    ),
    listen=(
        '',
        None,
        swaying('listen', dict(head=(3, 3, 7), chest=(1, 0, -2)), dict(head=(6, 0, 5), chest=(2, 0, -1)), 5.6),
    ),
)


class Held(Model):
    """Each thing hangs on a bone of its own; at rest it has no size."""

    def node(self, bone):
        return {**super().node(bone), **(dict(scale=[0, 0, 0]) if bone.startswith('held ') else {})}

    def show(self, bone, animation):
        """The thing is there as long as this animation is."""
        time, size = self.floats([0], 'SCALAR', limits=True), self.floats(np.ones((1, 3)), 'VEC3')
        animation['samplers'].append(dict(input=time, output=size))
        target = dict(node=self.bones.index(bone), path='scale')
        animation['channels'].append(dict(sampler=len(animation['samplers']) - 1, target=target))


def things_of(who, body):
    """All that the artist holds at one time or another, each hanging on its own bone."""
    look = look_of(who)
    dyed = palette(look, look['colours'])
    return [
        mesh
        for name in WHO[who]
        if POSES[name][0]
        for mesh in hung_on(f'held {name}', PROPS[POSES[name][0]](body, dyed))
    ]


def hung_on(bone, meshes):
    for mesh in meshes:
        mesh.shares = {bone: np.ones(len(mesh.points))}
    for foil in [mesh for mesh in meshes if mesh.material.alpha < 1]:  # it is seen from below, too
        foil.material.alpha = 1
        below = copy.copy(foil)
        below.normals = -foil.normals
        meshes.append(below)
    return meshes


def write_held(who, path):
    body = body_of(who)
    bones, meshes = bones_for(body, sum(head_of(look_of(who)), [])), things_of(who, body)
    things = [f'held {name}' for name in WHO[who] if POSES[name][0]]
    for bone in things:
        hangs_on = POSES[bone.removeprefix('held ')][1]
        body.joint(bone, body.joints[hangs_on], hangs_on)
    model = Held(body, [*bones, *things])
    if meshes:
        model.mesh('Things', [({}, meshes)], pattern=False)
    animations = []
    for name in WHO[who]:
        move = POSES[name][2]
        times = np.linspace(0, move['seconds'], 41)
        turns, places = filmed(body, bones, course(MANNER[who]['stand'], move), times)
        animations.append(model.animation(name, times, turns, places, loop=[0, move['seconds']]))
        if f'held {name}' in things:
            model.show(f'held {name}', animations[-1])
    model.save(path, animations)
