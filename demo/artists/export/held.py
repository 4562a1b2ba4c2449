"""What artists hold in stories, and how they hold it: for each a third file over the bones of the first two.

A thing is there only while its pose is: at rest it has no size. A row of POSES: what is in the hands, where it hangs, and two
moments between which the artist sways.
"""
import copy

import numpy as np

from cast import props
from cast.artists import look_of, whole_head
from cast.person import body_of
from clothes import costumes
from export.glb import bone_turns, File
from export.moves import course, MANNER
from people import poses, skeleton
from people.head import shape_face

WHO = dict(
    io=('mic',),
    reika=('mic',),
    towa=('sax',),
    nagi=('umbrella',),
    shizuku=('listen',),
    itsuki=('phone',),
    ren=('phone',),
)


def both(name, first, second, seconds, hands='LR'):
    """The hands as in poses.py; trunk and head between two moments."""
    keep = {S: poses.POSES[name][S] for S in hands}
    return dict(seconds=seconds, repeats=True, keys=[(0, {**keep, **first}), (seconds / 2, {**keep, **second})])


CALL = ((12.6, -4.5, 6), (1, -0.9, 0.1), (-0.12, 0.95, -0.25), (-1, 0, -0.1), 'relaxed', 8)
POSES = dict(
    mic=(
        'mic',
        'handR',
        both(
            'mic',
            dict(head=(-4, 6, -5), chest=(-3, -4, 3)),
            dict(head=(-1, 3, 4), chest=(0, -2, -3), at=(1.2, 0, 0)),
            5.2,
        ),
    ),
    sax=(
        'sax',
        'chest',
        both(
            'sax',
            dict(head=(6, 0, 3), chest=(-2, 0, 3)),
            dict(head=(8, 0, -2), chest=(-6, 0, -2), spine=(-3, 0, 0)),
            4.4,
        ),
    ),
    umbrella=(
        'umbrella',
        'handR',
        both('umbrella', dict(head=(-1, 0, 3)), dict(head=(1, 2, 1), chest=(0, 0, -1.5)), 6.0, 'R'),
    ),
    phone=(
        'phone',
        'handR',
        both(
            'listen',
            dict(head=(3, 3, 7), chest=(1, 0, -2), R=CALL),
            dict(head=(6, 0, 5), chest=(2, 0, -1), R=CALL),
            5.6,
        ),
    ),
    listen=(
        '',
        None,
        both('listen', dict(head=(3, 3, 7), chest=(1, 0, -2)), dict(head=(6, 0, 5), chest=(2, 0, -1)), 5.6),
    ),
)


class Held(File):
    def save(self, path, **doc):
        for n in doc['nodes']:
            if n['name'] == 'thing':
                n['scale'] = [0, 0, 0]
        super().save(path, **doc)


def held_file(who, path):
    l, B = look_of(who), body_of(who)
    shape_face(l)
    hair = {b for m in skeleton.hung(whole_head(l, 'neutral')) for b in m.shares}
    body = [b for b in B.parent if not b.startswith('hair') or b in hair]
    thing, parent, _ = POSES[WHO[who][0]]
    if thing:
        B.joint('thing', B.joints[parent], parent)
    g = Held(B, [*body, *(['thing'] if thing else [])])
    if thing:
        M = props.PROPS[thing](B, costumes.palette(l, l['colours']))
        for m in [m for m in M if m.material.alpha < 1]:  # foil is seen from below, too
            m.material.alpha = 1
            M.append(copy.copy(m))
            M[-1].normals = -m.normals
        for m in M:
            m.shares = {'thing': np.ones(len(m.points))}
        g.mesh('Things', [(dict(), M)], pattern=False)
    animations = []
    for name in WHO[who]:
        move = POSES[name][2]
        times, pose = np.linspace(0, move['seconds'], 41), course(MANNER[who]['stand'], move)
        frames = [bone_turns(B, body, *skeleton.solved(B, pose(t))) for t in times]
        turns = np.array([[*f[0], *([[0, 0, 0, 1]] if thing else [])] for f in frames])
        for i in range(1, len(turns)):  # the same turn has two signs: neighbours agree
            turns[i] *= np.where((turns[i] * turns[i - 1]).sum(-1, keepdims=True) < 0, -1, 1)
        a = g.animation(name, times, turns, np.array([f[1] for f in frames]), dict(loop=[0, move['seconds']]))
        if thing:
            a['samplers'].append(
                dict(
                    input=g.add(np.zeros(1, 'f4'), 'SCALAR', min=[0.0], max=[0.0]),
                    output=g.add(np.ones((1, 3), 'f4'), 'VEC3'),
                )
            )
            a['channels'].append(
                dict(sampler=len(a['samplers']) - 1, target=dict(node=g.bones.index('thing'), path='scale'))
            )
        animations.append(a)
    g.write(path, animations)
