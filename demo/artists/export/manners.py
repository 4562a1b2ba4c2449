"""How each artist stands, waves and laughs, and where hands and feet go on the way.

A hand is, as in poses.py: place of the wrist, elbow, fingers, palm, shape, lift of the shoulder."""
import numpy as np

from people.poses import BEHIND, HANG, HIP, IN, ON_L, ON_R

CLASP_L = ((5.6, -32.6, 13.2), (1, 0, -0.6), (-1, -0.22, 0.12), (0, -0.05, -1), 'relaxed')  # above any skirt
CLASP_R = ((6.0, -34.0, 15.8), (1, 0, -0.6), (-1, -0.12, 0.02), (0, -0.05, -1), 'relaxed')
CROSS_L = ((-2, -28, 11.5), (1, -0.7, 0), (-1, 0, -0.9), (0.5, -0.1, -1), 'relaxed')  # under the other arm
CROSS_R = ((-5.5, -25.5, 15.5), (1, -0.7, 0), (-1, 0.3, -0.35), (-0.3, 0.1, -1), 'relaxed')  # upon it
POCKET = ((13.5, -45, 5), (0.9, 0, -0.8), (-0.25, -0.95, 0.2), IN, 'relaxed')
ARM = ((-1.5, -37, 14), (1, 0.1, -0.4), (-1, 0.0, -0.1), (0, -0.2, -1), 'relaxed')  # holds the other arm
HEART = ((3.5, -22, 13), (1, -0.8, -0.1), (-0.7, 0.7, 0.05), (-0.2, 0.0, -1), 'flat')
MOUTH = ((5.0, -10.5, 13), (0.8, -1, 0.1), (-0.55, 0.85, -0.1), (-0.35, -0.05, -1), 'relaxed')
BELLY = ((0, -30, 12), (1, 0, -0.3), (-1, 0.05, 0.1), (0, 0, -1), 'relaxed')


# ---- An animation: how long it takes, whether it repeats, and parts of the pose at some moments


def after(seconds, /, **parts):
    return seconds, parts


def once(seconds, *moments):
    """It begins and ends as the artist stands."""
    return dict(seconds=seconds, repeats=False, keys=[(0, {}), *moments, (seconds, {})])


def again(seconds, *moments):
    return dict(seconds=seconds, repeats=True, keys=list(moments))


# ---- The manner of each. lively: how large and quick gestures are

FEET = dict(footL=((4.5, 0, -2), (0.05, 0, 1), 12, 0), footR=((4.5, 0, -1), (0.05, 0, 1), 12, 0))  # close together
KOHARU = ((15.5, -48.5, 5), (0.5, 0, -1), (-0.05, -1, 0.3), IN, 'relaxed')

STAND = dict(
    koharu=dict(ON_R, head=(0, 3, -4), L=HANG, R=KOHARU),
    noa=dict(ON_L, chest=(2, 5, -5), head=(3, 4, 9), L=BEHIND, R=BEHIND),
    riku=dict(ON_R, head=(-1, 0, -4), L=HANG, R=HIP),
    reika=dict(ON_L, head=(-2, -5, 5), L=HIP, R=ARM),
    sei=dict(FEET, spine=(-1, 0, 0), head=(2, 5, 0), L=BEHIND, R=HANG),
    towa=dict(ON_R, chest=(2, 0, 3), head=(1, 2, -7), L=CLASP_L, R=CLASP_R),
    ren=dict(ON_L, spine=(-2, 0, -4), head=(-3, 4, 2), L=POCKET, R=HANG),
    itsuki=dict(ON_R, at=(-2.4, -1, 0), spine=(2, 0, 4), head=(4, 0, -3), L=CROSS_L, R=CROSS_R),
    yuzu=dict(ON_L, at=(1.6, -0.6, 0), chest=(4, 0, -2), head=(6, -5, 3), L=HANG, R=ARM),
    shizuku=dict(ON_R, at=(-1.8, -0.6, 0), chest=(1, 0, 3), head=(2, 4, -8), L=CLASP_L, R=CLASP_R),
    nagi=dict(ON_L, chest=(-2, 4, -4), head=(-2, -4, 5), L=HIP, R=POCKET),
    io=dict(ON_R, at=(-1.4, -0.2, 0), spine=(4, 0, 3), chest=(3, 0, 3), head=(3, 3, -10), L=ARM, R=HANG),
)
MANNER = dict(
    koharu=dict(stand=STAND['koharu'], wave='high', laugh='open', lively=1.2),
    noa=dict(stand=STAND['noa'], wave='both', laugh='hand', lively=1.1),
    riku=dict(stand=STAND['riku'], wave='high', laugh='belly', lively=1.3),
    reika=dict(stand=STAND['reika'], wave='wrist', laugh='hand', lively=0.7),
    sei=dict(stand=STAND['sei'], wave='palm', laugh='quiet', lively=0.5),
    towa=dict(stand=STAND['towa'], wave='small', laugh='belly', lively=1.0),
    ren=dict(stand=STAND['ren'], wave='salute', laugh='open', lively=0.9),
    itsuki=dict(stand=STAND['itsuki'], wave='palm', laugh='quiet', lively=0.6),
    yuzu=dict(stand=STAND['yuzu'], wave='small', laugh='quiet', lively=0.5),
    shizuku=dict(stand=STAND['shizuku'], wave='small', laugh='hand', lively=0.7),
    nagi=dict(stand=STAND['nagi'], wave='salute', laugh='open', lively=1.2),
    io=dict(stand=STAND['io'], wave='wrist', laugh='hand', lively=0.6),
)

# How anybody can stand beside this: some like it long, others only when something is the matter.
STANCES = dict(
    crossed=dict(L=CROSS_L, R=CROSS_R, chest=(-1, 0, 0)),
    hips=dict(L=HIP, R=HIP, chest=(-3, 0, 0), head=(2, 0, 0)),
    behind=dict(L=BEHIND, R=BEHIND, chest=(-1, 0, 0)),
    clasped=dict(L=CLASP_L, R=CLASP_R, head=(2, 0, 0)),
    pockets=dict(L=POCKET, R=POCKET, chest=(1, 0, 0)),
    holding=dict(L=HANG, R=ARM, chest=(3, 0, 0), head=(3, 0, 0)),
    hanging=dict(L=HANG, R=HANG, chest=(2, 0, 0)),
    heart=dict(L=HANG, R=HEART),
    leaning=dict(L=CLASP_L, R=CLASP_R, at=(0, 0.6, -1), spine=(13, 0, 0), chest=(7, 0, 0), head=(-15, 0, 4)),
)


def waving(place, elbow, palm, shape, lift, fingers, seconds, head):
    """The right hand goes to and fro; fingers: where they point at either end."""
    there, back = ((place, elbow, towards, palm, shape, lift) for towards in fingers)
    return again(seconds, after(0, R=there, head=head), after(seconds / 2, R=back, head=tuple(np.add(head, [0, 0, 2]))))


def raised(wrist, fingers):
    return wrist, (1, -0.3, -0.3), fingers, (0, 0, 1), 'open', 20


def before_her(fingers):
    return (14, -7, 14), (0.9, -1, 0), fingers, (0, 0, 1), 'open', 6


BROW = ((11.5, 5.5, 10), (1, -0.5, -0.2), (-0.75, 0.6, 0.0), (-0.3, -0.5, 0.6), 'peace', 10)
AWAY, STILL_AWAY = (
    (wrist, (1, -0.6, -0.2), (0.35, 0.85, 0.35), (-0.3, 0, 1), 'peace', 8) for wrist in ((22, 4, 19), (22, 3, 18.5))
)
WAVE = dict(
    high=again(
        0.9,
        after(0, L=raised((23, 13, 3), (0.45, 1, 0.1)), chest=(-3, 0, 4), spine=(0, 0, 3), head=(-3, 0, -5)),
        after(
            0.45,
            **dict(L=raised((11, 15, 5), (-0.35, 1, 0.1)), at=(0, 1.0, 0)),
            **dict(chest=(-3, 0, -2), spine=(0, 0, -2), head=(-3, 0, 3)),
        ),
    ),
    both=again(
        0.8,
        after(0, L=before_her((0.35, 1, 0.1)), R=before_her((0.35, 1, 0.1)), head=(0, 0, -5)),
        after(0.4, L=before_her((-0.3, 1, 0.1)), R=before_her((-0.3, 1, 0.1)), head=(0, 0, 4)),
    ),
    small=waving(
        *((13, -10, 13), (0.8, -1, 0.1), (0, 0.05, 1), 'open', 3), [(0.28, 1, 0.1), (-0.22, 1, 0.1)], 0.75, (1, 0, 3)
    ),
    wrist=waving(
        *((17, -9, 11), (0.8, -1, -0.1), (-0.2, 0, 1), 'relaxed', 4),
        [(0.4, 1, 0.1), (-0.3, 0.9, 0.35)],
        1.4,
        (-1, 4, 3),
    ),
    palm=waving(
        *((20, -4.5, 8), (0.7, -1, -0.2), (0, 0, 1), 'open', 8), [(0.16, 1, 0.05), (0.02, 1, 0.05)], 1.6, (1, 0, 2)
    ),
    salute=once(
        1.6,
        after(0.4, R=BROW, head=(0, -3, 4)),
        after(0.62, R=BROW, head=(0, -3, 5)),
        after(0.85, R=AWAY, head=(-4, -4, 7), chest=(-2, 0, 0)),
        after(1.15, R=STILL_AWAY, head=(-3, -4, 7), chest=(-2, 0, 0)),
    ),
)


def shaken(seconds, low, high, **hands):
    """Laughter: the body goes up and down between two bends, and breathes so."""
    return {**again(seconds, after(0, **hands, **low), after(seconds / 2, **hands, **high)), 'additive': False}


LAUGH = dict(
    open=shaken(
        0.42,
        dict(head=(-12, 0, -4), chest=(-7, 0, 0), spine=(-3, 0, 0)),
        dict(head=(-9, 0, -4), chest=(-3.5, 0, 0), spine=(-2, 0, 0), at=(0, -0.7, 0)),
        L=BELLY,
    ),
    belly=shaken(
        0.44,
        dict(head=(4, 0, 4), chest=(10, 0, 0), spine=(9, 0, 0)),
        dict(head=(0, 0, 5), chest=(6.5, 0, 0), spine=(7, 0, 0), at=(0, 0.6, 0)),
        L=BELLY,
        R=((-1, -33, 13), *BELLY[1:]),
    ),
    hand=shaken(
        0.5, dict(head=(5, 5, 6), chest=(4, 0, 0)), dict(head=(3, 5, 7), chest=(1.5, 0, 0), at=(0, 0.3, 0)), R=MOUTH
    ),
    quiet=shaken(0.56, dict(head=(9, 6, 2), chest=(3, 0, 0)), dict(head=(7.5, 6, 2), chest=(1, 0, 0))),
)
