"""What the artists do, as tables: every artist has the same animations, and a manner of her own.

At its moments an animation changes parts of a pose, as in poses.py: trunk and head are added to how the artist stands,
hands and feet are where the table says. Between them the body moves softly, the hips first and the hands last; hair and
skirts follow in the engine.
"""
import numpy as np

from export.manners import CROSS_L, LAUGH, MANNER, MOUTH, STANCES, WAVE, after, again, once
from people.poses import BREATH, HANG, HIP

CHIN = ((3.5, -11.6, 11), (0.5, -1, 0.3), (-0.3, 1, -0.1), (-0.5, 0.1, -0.8), 'point')
OPEN = ((21, -29, 17), (0.6, -0.6, -0.6), (0.45, 0.25, 0.85), (-0.15, 0.95, -0.2), 'relaxed')
TALK_LOW = ((15, -33, 15), (0.8, -0.5, -0.6), (-0.1, 0.15, 1), (-0.6, 0.75, 0.0), 'relaxed')
TALK_HIGH = ((15.5, -24, 17), (0.8, -0.8, -0.5), (0.05, 0.5, 0.85), (-0.55, 0.6, 0.3), 'relaxed')
FIST_HIGH = ((16, 12, 6), (0.9, -0.3, -0.3), (0.05, 1, 0.1), (-0.6, 0, 0.8), 'fist', 18)
FIST_LOW = ((15, -13, 13), (0.9, -0.9, -0.2), (-0.05, 1, 0.1), (-0.7, 0, 0.6), 'fist', 6)
SEAM = ((11, -46, 10), (0.6, 0, -1), (-0.25, -0.95, 0.1), (-0.4, 0, -0.9), 'flat')  # of trousers, for a bow
STARTLED = ((11, -15, 15), (0.7, -1, -0.1), (0.1, 1, 0.15), (-0.1, 0, 1), 'open', 12)
RELIEVED = ((11, -18, 15), (0.7, -1, -0.1), (0.05, 1, 0.15), (-0.1, 0, 1), 'relaxed', 8)
OUT = ((23, -28, 18), (0.6, -0.6, -0.6), (0.6, 0.2, 0.75), (-0.1, 0.98, -0.1), 'open', 9)
THERE = ((13.5, -10, 24), (0.8, -1, -0.3), (0.45, 0.8, 0.4), (-0.5, -0.2, 0.8), 'point', 5)  # points to the side
GIVEN = ((9, -25, 31), (0.7, -1, -0.4), (-0.1, 0.1, 1), (-0.1, 1, 0.05), 'open')
LIPS = ((4.0, -7.5, 17), (0.9, -1, 0.1), (-0.1, 1, -0.12), (-0.75, 0, -0.6), 'point')
BEAT_HIGH = ((15, -14, 20), (0.8, -1, -0.4), (-0.1, 0.75, 0.65), (-0.6, -0.3, 0.7), 'point', 4)
BEAT_LOW = ((15, -25, 21), (0.8, -0.8, -0.5), (-0.1, 0.1, 1), (-0.6, -0.7, 0.2), 'point')
NAPE = ((8, -2, -13), (1, 0.45, 0.3), (-0.8, 0.45, 0.1), (-0.1, 0, 1), 'relaxed', 16)
APART, TOGETHER = (((x, -24, 22), (1, -0.6, -0.4), (-0.2, 0.7, 0.7), (-1, 0, 0.1), 'flat') for x in (11, 2.2))

GESTURES = dict(
    nod=once(
        1.1, after(0.25, head=(12, 0, 0), chest=(1.5, 0, 0)), after(0.45, head=(-2, 0, 0)), after(0.68, head=(8, 0, 0))
    ),
    shake=once(
        1.5,
        after(0.28, head=(3, 15, 0), chest=(0, 2, 0)),
        after(0.62, head=(3, -15, 0), chest=(0, -2, 0)),
        after(0.95, head=(3, 10, 0)),
        after(1.2, head=(2, -4, 0)),
    ),
    bow=once(
        2.2,
        *(
            after(
                time,
                at=(0, -0.8, back),
                hips=(hips, 0, 0),
                spine=(10, 0, 0),
                chest=(5, 0, 0),
                head=(head, 0, 0),
                L=SEAM,
                R=SEAM,
            )
            for time, back, hips, head in ((0.55, -4.5, 20, 6), (1.2, -4.7, 21, 7))
        ),
        after(1.85, head=(-2, 0, 0), L=HANG, R=HANG),
    ),
    think=again(
        4.8,
        after(0, head=(5, -6, 5), R=CHIN, L=CROSS_L),
        after(2.0, head=(-4, 6, 3), R=CHIN, L=CROSS_L),
        after(3.6, head=(-3, 7, 1), R=CHIN, L=CROSS_L),
    ),
    surprise=once(
        1.7,
        after(0.16, head=(-7, 0, 2), chest=(-6, 0, 0), spine=(-3, 0, 0), at=(0, 1.6, -2.5), L=STARTLED, R=STARTLED),
        after(0.95, head=(-4, 0, 3), chest=(-4, 0, 0), at=(0, 0, -2.0), L=RELIEVED, R=RELIEVED),
    ),
    look_down=again(
        5.0,
        after(0, head=(17, 5, 3), chest=(5, 0, 0), spine=(2, 0, 0)),
        after(2.5, head=(19, 3, 2), chest=(6.5, 0, 0), spine=(2.5, 0, 0)),
    ),
    point=once(
        2.2,
        after(0.4, R=THERE, head=(0, -8, -3), chest=(0, -8, -2)),
        after(1.6, R=THERE, head=(0, -5, -3), chest=(0, -8, -2)),
    ),
    shrug=once(
        1.8,
        after(0.35, L=OUT, R=OUT, head=(2, 0, 9), chest=(-2, 0, 0)),
        after(1.15, L=OUT, R=OUT, head=(3, 0, 8), chest=(-1, 0, 0)),
    ),
    give=once(
        2.6, after(0.5, R=GIVEN, chest=(3, 5, 0), head=(4, 0, 3)), after(2.0, R=GIVEN, chest=(3, 5, 0), head=(1, 0, 5))
    ),
    hush=once(
        2.0, after(0.35, R=LIPS, head=(5, 0, 4), chest=(3, 0, 0)), after(1.45, R=LIPS, head=(4, 0, 6), chest=(4, 0, 0))
    ),
    nape=again(3.2, after(0, R=NAPE, head=(7, 8, 7)), after(1.6, R=NAPE, head=(9, 6, 4), chest=(2, 0, 0))),
    yawn=once(
        3.0,
        after(0.7, R=MOUTH, head=(-9, 0, 5), chest=(-6, 0, 0)),
        after(1.7, R=MOUTH, head=(-7, 0, 7), chest=(-5, 0, 0)),
        after(2.3, head=(7, 0, 2), chest=(4, 0, 0)),
    ),
    sigh=once(
        2.4,
        after(0.5, head=(-3, 0, 0), chest=(-5, 0, 0), at=(0, 0.6, 0)),
        after(1.2, head=(13, 3, 3), chest=(8, 0, 0), spine=(3, 0, 0), at=(0, -1, 0)),
        after(1.8, head=(9, 2, 3), chest=(5, 0, 0)),
    ),
    count=again(0.9, after(0, R=BEAT_HIGH, head=(-2, 0, -2)), after(0.3, R=BEAT_LOW, head=(5, 0, 1), chest=(2, 0, 0))),
    clap=again(0.7, after(0, L=APART, R=APART), after(0.3, L=TOGETHER, R=TOGETHER, head=(3, 0, 0))),
)

# A step to the side, with the other foot drawn up beside it.
WIDE = {'foot' + side: ((10, 0, -1), (0.2, 0, 1), 16, 0) for side in 'LR'}
STEP_L, STEP_R = ({**WIDE, 'foot' + side: ((-1, 4, 4), (0.5, 0, 1), 20, 28)} for side in 'RL')
ASIDE = ((24, -24, 12), (0.9, -0.3, -0.5), (0.8, 0.2, 0.5), (0, -1, 0.2), 'flat')
UP = ((25, 10, 3), (0.9, -0.6, -0.4), (0.45, 1, 0.1), (0, 0, 1), 'open', 18)
HIGH = ((21, 8, 5), (0.9, -0.6, -0.4), (0.2, 1, 0.1), (0, 0, 1), 'open', 16)
DANCE = again(
    4,
    after(0, **STEP_L, at=(8, -2.4, 0), hips=(0, 6, 6), chest=(0, -5, -6), head=(2, 0, 5), L=ASIDE, R=FIST_LOW),
    after(0.5, **WIDE, at=(0, 0.6, 0), R=FIST_LOW, L=FIST_LOW),
    after(1, **STEP_R, at=(-8, -2.4, 0), hips=(0, -6, -6), chest=(0, 5, 6), head=(2, 0, -5), R=ASIDE, L=FIST_LOW),
    after(1.5, **WIDE, at=(0, 0.6, 0), R=FIST_LOW, L=FIST_LOW),
    after(2, **STEP_L, at=(8, -2.4, 0), hips=(0, 10, 5), chest=(-4, -8, -5), head=(-6, 0, 6), L=UP, R=HIP),
    after(2.5, **WIDE, at=(0, 0.8, 0), L=HIGH, R=HIP),
    after(3, **STEP_R, at=(-8, -2.4, 0), hips=(0, -10, -5), chest=(-4, 8, 5), head=(-6, 0, -6), R=UP, L=HIP),
    after(3.5, **WIDE, at=(0, 0.8, 0), R=HIGH, L=HIP),
)


def moves_of(who):
    """All animations of an artist by their names."""
    manner = MANNER[who]
    lively = manner['lively']
    return dict(
        breath=dict(seconds=BREATH, repeats=True),
        idle=idle(lively),
        talk=talk(lively),
        wave=WAVE[manner['wave']],
        laugh=LAUGH[manner['laugh']],
        cheer=cheer(lively),
        walk_in=dict(seconds=2.2, repeats=False),
        dance=DANCE,
        **GESTURES,
        **{name: stance(pose, lively) for name, pose in STANCES.items()},
    )


def more(lively, *degrees):
    return tuple(lively * value for value in degrees)


def idle(k):
    """Four breaths; between them the weight goes to the other leg and back, and the head looks round a little."""
    there = dict(at=more(k, -2.2, 0.1, 0), hips=more(k, 0, 0, -2.4), spine=more(k, 0, 0, 2.6), head=more(k, 1, -4, 0))
    still = dict(at=more(k, -2.0, 0.1, 0), hips=more(k, 0, 0, -2.2), spine=more(k, 0, 0, 2.4), head=more(k, -1, 3, -2))
    return again(
        14.4, after(0), after(4.6, head=more(k, 0, 2, 1)), after(6.4, **there), after(10.6, **still), after(12.4)
    )


def talk(k):
    return again(
        5.6,
        after(0, head=(2, 0, 0), R=TALK_LOW),
        after(0.7, head=more(k, -3, 4, 3), chest=more(k, -2, 2, 0), R=TALK_HIGH),
        after(1.5, head=more(k, 3, 2, 1), chest=more(k, 1, 0, 0), R=TALK_LOW),
        after(2.3, head=more(k, -1, -5, -4), chest=more(k, -1, -2, 0), R=OPEN),
        after(3.3, head=more(k, 4, -3, -2), chest=more(k, 2, 0, 0), R=TALK_LOW),
        after(4.3, head=more(k, -3, 3, 3), chest=more(k, -1, 0, 1), R=TALK_HIGH),
    )


def cheer(k):
    """With a hop."""
    feet = {'foot' + side: ((6, 5.5 * k, -3), (0.15, 0, 1), 12, 26) for side in 'LR'}
    up = dict(at=(0, 6 * k, 0), head=(-7, 0, 5), chest=(-5, 0, -5), R=FIST_HIGH, L=FIST_LOW)
    down = dict(at=(0, -2.2, 0), head=(2, 0, 0), chest=(3, 0, 0), R=FIST_LOW, L=FIST_LOW)
    return again(0.84, after(0, **down), after(0.34, **up, **feet))


def stance(pose, k):
    """Held for long, with a look and a shift of weight."""
    moved = lambda part, *by: {part: tuple(np.add(pose.get(part, (0, 0, 0)), more(k, *by)))}
    look, shift = moved('head', 1, 3, 2), {**moved('at', 1.8, 0, 0), **moved('spine', 0, 0, -2)}
    return again(9.6, after(0, **pose), after(3.4, **{**pose, **look}), after(5.2, **{**pose, **shift}))


MOVES = list(moves_of('koharu'))
