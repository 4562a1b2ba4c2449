"""From the tables in moves.py to what each bone does."""
import numpy as np
from scipy.interpolate import PchipInterpolator
from scipy.spatial.transform import Rotation

from export.manners import MANNER
from export.moves import moves_of
from ground.vectors import mix, smoothstep
from people.poses import BREATH, HANG
from people.posing import HANDS, solved

RATE = 15  # moments a second that are worked out; few of them stay in the file
# How much later than the hips a part moves, in seconds.
LATE = dict(at=0, hips=0, spine=0.03, chest=0.06, head=0.12, L=0.09, R=0.09, footL=0, footR=0, sway=0.1, hair=0.1)
FOOT = ((5.5, 0, -2.0), (0.1, 0, 1), 10, 0)
REST = dict(
    **dict.fromkeys(('at', 'hips', 'spine', 'chest', 'head'), (0, 0, 0)), **dict.fromkeys(('sway', 'hair'), (0, 0))
)
ADDED = tuple(REST)  # to how the artist stands; the others are where a table says
REST.update(L=HANG, R=HANG, footL=FOOT, footR=FOOT)
BREATHING = ('spine', 'chest', 'collar', 'neck', 'head')


def recorded(body, who, name, bones):
    """Moments, each bone's turns and the hips' places, and what the game must know."""
    stand, move = MANNER[who]['stand'], moves_of(who)[name]
    seconds = move['seconds']
    pose = walk(stand, seconds) if name == 'walk_in' else breath if name == 'breath' else course(stand, move)
    times = np.linspace(0, seconds, max(2, round(seconds * RATE) + 1))
    turns, places = filmed(body, bones, pose, times)
    if name == 'breath':
        turns[:, [not bone.startswith(BREATHING) for bone in bones]] = 0, 0, 0, 1
    more = {} if move.get('additive', True) else dict(additive=False)
    return times, turns, places, dict(loop=[0, seconds] if move['repeats'] else [0, 0], **more)


def filmed(body, bones, pose, times):
    """Each bone's turn against its parent as a quaternion, and the hips' place in metres, at each moment."""
    turns, places = np.zeros((len(times), len(bones), 3, 3)), np.zeros((len(times), 3))
    for i, time in enumerate(times):
        turned, at = solved(body, pose(time))
        places[i] = at['hips'] / 100
        for j, bone in enumerate(bones):
            parent = body.parent[bone]
            turns[i, j] = turned[parent].T @ turned[bone] if parent else turned[bone]
    turns = Rotation.from_matrix(turns.reshape(-1, 3, 3)).as_quat().reshape(len(times), len(bones), 4)
    # The same turn has two signs: all begin with the shorter way, and neighbours agree.
    turns[0] *= np.where(turns[0][:, 3:] < 0, -1, 1)
    for before, turn in zip(turns, turns[1:]):
        turn *= np.where((turn * before).sum(-1, keepdims=True) < 0, -1, 1)
    return turns, places


# ---- Parts of a pose as rows of numbers, so that they can be mixed


def numbers(name, part):
    if name not in ('L', 'R'):
        return np.concatenate([np.ravel(value) for value in part]).astype(float)
    *vectors, shape, lift = (*part, 0) if len(part) == 5 else part
    curl, spread, away, shut = HANDS[shape]
    return np.concatenate([*vectors, curl, spread, [away, shut, lift]]).astype(float)


def as_part(name, row):
    if name in ('L', 'R'):
        return row[:3], row[3:6], row[6:9], row[9:12], (row[12:16], row[16:20], row[20], row[21]), row[22]
    return (row[:3], row[3:6], row[6], row[7]) if name.startswith('foot') else tuple(row)


def as_pose(rows):
    return {name: as_part(name, row) for name, row in rows.items()}


def whole(stand, changes):
    """The whole pose as rows: how the artist stands, and what a moment changes of it."""
    rows = {name: numbers(name, part) for name, part in {**REST, **stand}.items() if name in REST}
    for name, part in changes.items():
        rows[name] = numbers(name, part) + (rows[name] if name in ADDED else 0)
    return rows


# ---- The pose at any moment


def course(stand, move):
    """Softly from one moment of the table to the next."""
    seconds = move['seconds']
    keys = [(time, whole(stand, changes)) for time, changes in move['keys']]
    if move['repeats']:
        keys = [(time + round * seconds, rows) for round in (-1, 0, 1, 2) for time, rows in keys]
    else:
        keys = [(keys[0][0] - 1, keys[0][1]), *keys, (seconds + 1, keys[-1][1])]
    times = [time for time, _ in keys]
    lines = {name: PchipInterpolator(times, [rows[name] for _, rows in keys]) for name in REST}
    late = min(1, seconds / 1.6)
    return lambda time: as_pose({name: line(time - LATE[name] * late) for name, line in lines.items()})


def breath(time):
    """What is added to everything: nobody stands quite still."""
    wave = lambda late: np.sin(2 * np.pi * (time / BREATH - late))
    pose = as_pose(whole({}, {}))
    pose.update(chest=(-1.5 * wave(0), 0, 0), spine=(0.7 * wave(0.05), 0, 0), head=(wave(0.12), 0, 0.5 * wave(0.6)))
    return {**pose, **{side: (*pose[side][:-1], 1.6 * wave(0.02)) for side in 'LR'}}


def walk(stand, seconds):
    """From the side to her place in four steps; then she turns to the front."""
    rest = whole(stand, {})
    long, steps, aside = 27, 4, 62  # centimetres, and degrees that she is turned

    def pose(time):
        done = min(time / (seconds - 0.5), 1) * steps
        front = smoothstep(seconds - 0.9, seconds - 0.15, time)  # how far she has turned to the front
        swing, away = np.sin(np.pi * done) * (1 - front), 1 - front
        rows = {
            name: row * front if name in ('at', 'hips', 'chest', 'head') else row.copy() for name, row in rest.items()
        }
        rows['at'] += [-long * (steps - done), -1.2 + 1.4 * abs(swing), 0]
        rows['hips'] += [2 * away, aside * away, 0]
        rows['chest'] += [0, 7 * swing, 0]
        rows['head'] += [0, -0.5 * aside * away, 0]
        for side, outwards, odd in (('L', 1, 0), ('R', -1, 1)):
            place, lift = step(done, odd)
            walking = [outwards * min(place - steps, 0) * long, lift, -4 * outwards]
            foot = np.array([*walking, 0.9 * outwards, 0, 0.45, outwards * aside, 0])
            rows['foot' + side] = mix(foot, rows['foot' + side], front)
            rows['foot' + side][7] = 12 * lift / 7
            if front < 1:
                hanging, relaxed = numbers('L', HANG), numbers('L', (*as_part('L', rest[side])[:4], 'relaxed', 0))
                hanging[1:3] += 2 * abs(swing), 13 * swing * outwards
                rows[side] = mix(hanging, relaxed, front)
        return as_pose(rows)

    return pose


def step(done, odd):
    """Where a foot is after so many steps, and how high: it stands for a step, then overtakes the other one."""
    round, part = divmod((done + odd) / 2, 1)
    return 2 * (round + smoothstep(0.5, 1, part)) - odd + 0.5, 7 * np.sin(np.pi * max(2 * part - 1, 0))
