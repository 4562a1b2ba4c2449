"""Bodies: their measures, surfaces and joints, and how each surface hangs on the bones.

Heights on the trunk are those of a girl of 156 cm (chin 0, waist -32, hips -48) and stretch with the person. On arms
and legs 0 is the shoulder or hip, 1 elbow or knee, 2 wrist or ankle. Angles go round a part: 0 front, 90 outwards (her
left on the trunk). So a costume fits everybody.
"""
import numpy as np

from ground.curves import profile
from ground.vectors import mix, smoothstep, unit

# Half the width, and how far the front and the back are from the middle, at the heights of the trunk.
TRUNK_HEIGHTS = [-58, -54, -48, -42, -36, -32, -27, -22, -18, -14.5, -12, -10, -8.4, -7, -5.5, -3.5, 0, 3.5]
GIRL = dict(
    width=[5.0, 10.4, 11.9, 10.7, 8.3, 7.5, 7.9, 8.9, 9.6, 10.3, 10.7, 9.7, 7.4, 5.3, 3.7, 2.9, 2.7, 2.9],
    front=[4.5, 6.4, 6.9, 6.7, 5.7, 5.4, 6.2, 7.6, 7.2, 5.4, 4.0, 2.9, 1.9, 1.2, 0.8, 0.6, 0.8, 1.2],
    back=[6.5, 9.8, 10.0, 8.4, 6.5, 6.1, 6.7, 7.5, 7.9, 7.9, 7.5, 7.0, 6.5, 6.0, 5.6, 5.2, 5.0, 5.0],
    bust=0.9,
    shoulder=(10.0, -11.7, -2.5),
    hip=(5.5, -49, -1.4),
    arm=[0.6, 2.7, 2.95, 2.75, 2.35, 2.05, 2.25, 1.9, 1.4],
    leg=[5.0, 6.4, 6.0, 4.6, 3.5, 3.95, 2.75, 1.9],
)
BOY = dict(
    width=[5.0, 9.4, 10.3, 9.8, 9.0, 8.8, 9.5, 10.6, 11.4, 12.1, 12.3, 10.9, 8.4, 6.1, 4.4, 3.5, 3.25, 3.4],
    front=[4.5, 6.0, 6.3, 6.2, 6.0, 6.2, 6.9, 7.5, 7.2, 6.0, 4.7, 3.4, 2.3, 1.5, 1.0, 0.8, 1.0, 1.4],
    back=[6.0, 8.7, 8.8, 7.8, 6.8, 6.7, 7.5, 8.3, 8.7, 8.7, 8.3, 7.7, 7.1, 6.5, 6.0, 5.6, 5.3, 5.3],
    bust=0.0,
    shoulder=(11.5, -12.4, -2.5),
    hip=(5.0, -49, -1.2),
    arm=[0.6, 3.2, 3.5, 3.2, 2.7, 2.4, 2.6, 2.2, 1.65],
    leg=[4.6, 5.7, 5.7, 4.8, 4.0, 4.1, 3.1, 2.3],
)
# Where each bone begins, and how softly.
TRUNK = dict(hips=(-50, 0), spine=(-37, 6), chest=(-27, 6), neck=(-5.5, 2.5), head=(0.5, 3))
RING, SKIRT, HAIR = 8, (-38, -56, -84), (5, -12, -30)  # skirt and long hair hang on eight chains of three bones each
SIDES = (('L', 1), ('R', -1))  # and where outwards is

# The joints of index, middle, ring, little finger and thumb: towards the thumb, along the hand, out of the palm.
FINGERS = [
    [(1.95 - 1.28 * i, 5.7 - 0.12 * (i - 1) ** 2 + length * share, 0.1) for share in (0, 0.42, 0.74, 1)]
    for i, length in enumerate((4.7, 5.3, 4.9, 3.9))
]
FINGERS.append([(0.9, 0.9, 0.3), (2.25, 2.7, 0.75), (3.35, 4.3, 1.05), (4.1, 5.7, 1.2)])


def bone_shares(t, begins):
    """Shares of the bones of a chain at t; each begins at its place, softly. `begins` falls or rises, as t does."""
    reached = [np.ones_like(t)] + [smoothstep(at - soft, at + soft, t) for at, soft in begins[1:]] + [np.zeros_like(t)]
    return np.stack([here - further for here, further in zip(reached, reached[1:])], -1)


def chain_shares(name, levels, points, top):
    """Shares in a ring of chains, from where points lie round the axis and how deep; above them `top` holds them."""
    round_ = (np.arctan2(points[:, 0], points[:, 2] + 2) / (2 * np.pi) * RING) % RING
    deep = bone_shares(-points[:, 1], [(0, 0)] + [(-level, 5) for level in levels])
    chain, further = np.divmod(round_, 1)
    shares = {top: deep[:, 0]}
    for i in range(RING):
        near = np.where(chain % RING == i, 1 - further, np.where((chain + 1) % RING == i, further, 0))
        shares |= {f'{name}{i}{j}': near * deep[:, j + 1] for j in range(len(levels))}
    return {bone: share for bone, share in shares.items() if share.max() > 0.01}


class Form:
    """A surface round a line: half its width (towards `aside`), its front and back along t; the bones that carry it."""

    def __init__(self, line, ts, width, front, back, aside, bones, power=2.0, bust=0.0, shoulders=False):
        self.line, self.aside, self.bones, self.power = line, np.array(aside, float), bones, power
        self.width, self.front, self.back = (profile(ts, measure) for measure in (width, front, back))
        self.bust, self.shoulders = bust, shoulders

    def __call__(self, t, angle, grow=0.0):
        """The places at t and these degrees, lifted by `grow`."""
        t, angle, grow = np.broadcast_arrays(np.array(t, float), np.radians(angle), np.array(grow, float))
        squarish = lambda value: np.sign(value) * np.abs(value) ** (2 / self.power)
        front, back = self.front(t), self.back(t)
        bust = self.bust * np.exp(-(((t + 21.5) / 4.2) ** 2) - ((np.abs(angle) - 0.5) / 0.42) ** 2)
        x = (self.width(t) + grow) * squarish(np.sin(angle))
        z = (front - back) / 2 + ((front + back) / 2 + grow + bust) * squarish(np.cos(angle))
        places = self.line(t) + x[..., None] * self.aside + z[..., None] * np.array([0, 0, 1.0])
        if self.shoulders:  # there thickness goes upwards
            places[..., 1] += grow * 0.8 * smoothstep(-13, -9.5, t) * smoothstep(-4, -6.5, t)
        return places

    def shares(self, t):
        shares = bone_shares(np.ravel(t), list(self.bones.values()))
        return {bone: share for bone, share in zip(self.bones, shares.T) if share.max() > 0.01}


class Body:
    """trunk, arm[side], leg[side]: its Forms. hand[side]: places in the hand, as FINGERS has them.
    joints: where each bone begins. skirt: how much wider than a plain skirt hers is, so that hands hang beside it."""

    skirt = 1.0

    def __init__(self, boy=False, height=156):
        measures = BOY if boy else GIRL
        self.boy, self.tall = boy, 120 + (height - 156) * 0.72  # chin to ground; the heads differ less than the heights
        taller = self.tall / 120 - 1
        self.up, self.reach = 1 + taller * 0.55, 1 + taller * 0.85  # the legs take the greater part of the height
        self.joints, self.parent, self.heel = {}, {}, 0.0
        self.arm, self.leg, self.hand, self.palm = {}, {}, {}, {}
        self.add_trunk(measures)
        for side, outwards in SIDES:
            self.add_arm(side, outwards, measures)
            self.add_hand(side)
            self.add_leg(side, outwards, measures)
        self.add_chains('skirt', SKIRT, 10, 'hips', self.up)
        self.add_chains('hair', HAIR, 9, 'head', 1)

    def joint(self, bone, at, parent):
        self.joints[bone], self.parent[bone] = np.array(at, float), parent

    def add_trunk(self, measures):
        line = lambda t: np.stack([0 * t, t * self.up, 0 * t], -1)
        sizes = (measures[name] for name in ('width', 'front', 'back'))
        self.trunk = Form(line, TRUNK_HEIGHTS, *sizes, [1, 0, 0], TRUNK, 2.3, measures['bust'], True)
        for parent, (bone, (height, _)) in zip([None, *TRUNK], TRUNK.items()):
            self.joint(bone, (0, height * self.up, -2.6 if height > -8 else -1.2), parent)

    def add_arm(self, side, outwards, measures):
        """At rest it hangs aslant."""
        shoulder = np.array(measures['shoulder']) * [outwards, self.up, 1]
        along, aside = np.array([0.574 * outwards, -0.819, 0]), np.array([0.819 * outwards, 0.574, 0])
        upper, fore = 21.5 * self.reach, 19.0 * self.reach
        far = profile([-1, 0, 1, 2, 3], [-upper, 0, upper, upper + fore, upper + 2 * fore])
        line = lambda t: shoulder + far(t)[..., None] * along
        bones = {
            f'collar{side}': (0, 0),
            f'arm{side}': (0.02, 0.16),
            f'fore{side}': (1, 0.15),
            f'hand{side}': (2, 0.08),
        }
        self.arm[side] = Form(line, [-0.16, -0.09, 0, 0.25, 0.6, 1, 1.25, 1.6, 2], *[measures['arm']] * 3, aside, bones)
        self.palm[side] = -aside
        self.joint(f'collar{side}', (2.5 * outwards, shoulder[1] + 1, -2.5), 'chest')
        for bone, parent, t in (('arm', 'collar', 0), ('fore', 'arm', 1), ('hand', 'fore', 2)):
            self.joint(bone + side, line(np.array(t)), parent + side)

    def add_hand(self, side):
        wrist, size = self.joints[f'hand{side}'], self.reach * (1.12 if self.boy else 0.96)
        axes = self.hand_axes(side) * size
        self.hand[side] = lambda points: np.array(points, float) @ axes.T + wrist
        for i, finger in enumerate(FINGERS):
            for j in range(3):
                parent = f'finger{i}{j - 1}{side}' if j else f'hand{side}'
                self.joint(f'finger{i}{j}{side}', self.hand[side](finger[j]), parent)

    def hand_axes(self, side):
        """Of the hand at rest, as columns: towards the thumb, along the fingers, out of the palm."""
        along = unit(self.joints[f'hand{side}'] - self.joints[f'fore{side}'])
        return np.stack([[0, 0, 1], along, self.palm[side]], 1)

    def add_leg(self, side, outwards, measures):
        hip = np.array(measures['hip']) * [outwards, self.up, 1]
        ankle = np.array([4.4 * outwards, 7 - self.tall, -2.6])
        knee = mix(hip, ankle, 0.49) + [0.2 * outwards, 0, 1.6]
        above, below = hip + 0.2 * (hip - knee), 2 * ankle - mix(knee, ankle, 0.8)
        courses = [profile([-0.2, 0, 1, 2, 2.2], course) for course in zip(above, hip, knee, ankle, below)]
        line = lambda t: np.stack([course(t) for course in courses], -1)
        width = np.array(measures['leg'])
        front, back = width + [0, 0.4, 0.7, 0.4, 0.2, -0.5, -0.4, 0], width + [0, 1.2, 0.4, 0, -0.3, 0.8, 0.4, 0]
        bones = {'hips': (0, 0), f'leg{side}': (0.0, 0.22), f'shin{side}': (1, 0.13), f'foot{side}': (2, 0.07)}
        self.leg[side] = Form(line, [-0.15, 0, 0.3, 0.7, 1, 1.3, 1.65, 2], width, front, back, [outwards, 0, 0], bones)
        for bone, parent, at in (('leg', 'hips', hip), ('shin', f'leg{side}', knee), ('foot', f'shin{side}', ankle)):
            self.joint(bone + side, at, parent)

    def add_chains(self, name, levels, radius, top, up):
        for i, angle in enumerate(np.arange(RING) / RING * 2 * np.pi):
            for j, level in enumerate(levels):
                at = radius * np.sin(angle), level * up, radius * np.cos(angle) - 2
                self.joint(f'{name}{i}{j}', at, f'{name}{i}{j - 1}' if j else top)
