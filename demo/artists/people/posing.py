"""From a pose, a table as in poses.py, to where every bone is."""
import numpy as np

from ground.vectors import axes_along, mix, rotation, smoothstep, turn_about, turn_between, unit
from people.skeleton import FINGERS, HAIR, RING, SIDES, TRUNK, chain_shares

UP, FRONT = np.array([0, 1.0, 0]), np.array([0, 0, 1.0])
THUMB_SHUT = [(0.9, 0.9, 0.3), (1.86, 2.61, 1.48), (1.66, 3.83, 3.0), (0.24, 4.47, 3.37)]  # over the fingers of a fist
# Bend of index, middle, ring and little finger in degrees; their spread; the thumb's spread, how far it is shut.
HANDS = dict(
    open=((4, 2, 4, 8), (9, 3, -4, -11), 34, 0.1),
    relaxed=((20, 28, 34, 42), (3, 1, -1, -3), 14, 0.4),
    fist=((82, 84, 86, 88), (0, 0, 0, 0), 20, 1),
    grip=((62, 66, 70, 74), (1, 0, 0, -2), 20, 0.8),
    peace=((2, 2, 84, 88), (10, -9, 0, 0), 14, 1),
    point=((2, 80, 84, 86), (0, 0, 0, 0), 16, 1),
    pinch=((44, 58, 66, 72), (0, 0, 0, -2), 16, 0.6),
    heart=((32, 33, 35, 37), (0, 0, 0, 0), 64, 0.55),
    round=((27, 29, 31, 33), (3, 1, -1, -3), 40, 0.35),  # about a cup
    sheet=((10, 12, 14, 16), (4, 1, -2, -5), 20, 0.5),
    flat=((6, 5, 6, 8), (1, 0, 0, -2), 10, 0.2),
    keys=((30, 26, 26, 30), (7, 2, -3, -9), 26, 0.3),
)
ARM = ((20, -48, 1), (0.3, -0.2, -1), (0.15, -1, 0.15), (-1, 0, -0.1), 'relaxed')
FOOT = ((5.5, 0, -2.0), (0.1, 0, 1), 10, 0)
# How far below the chin, half a skirt's width and depth there.
SKIRT_SIZE = np.array([(36, 11, 9), (42, 15, 12.5), (50, 19.8, 17.2), (64, 23, 19.5)])


def posed(body, meshes, pose):
    """Bends the parts by their shares of the bones."""
    turns, places = solved(body, pose)
    rest = {**body.joints, None: np.zeros(3)}
    turns[None], places[None] = np.eye(3), np.zeros(3)  # what stands on the ground
    for mesh in hung(meshes):
        points, normals, smooth = 0, 0, 0
        for bone, share in mesh.shares.items():
            turn, share = turns[bone].T, share[:, None]
            points = points + share * ((mesh.points - rest[bone]) @ turn + places[bone])
            normals, smooth = normals + share * (mesh.normals @ turn), smooth + share * (mesh.smooth @ turn)
        mesh.points, mesh.normals, mesh.smooth = points, unit(normals), unit(smooth)
    return meshes


def hung(meshes):
    """The head's parts on their bones: long hair hangs on the ring, the rest belongs to the head."""
    for mesh in meshes:
        if not hasattr(mesh, 'shares'):
            mesh.points = mesh.points - [0, 2.9, 0]
            long = mesh.name in ('hair', 'tail')
            mesh.shares = (
                chain_shares('hair', HAIR, mesh.points, 'head') if long else {'head': np.ones(len(mesh.points))}
            )
    return meshes


def solved(body, pose):
    """Every bone's turn and place."""
    bones = Bones(body, pose)
    bones.bend_trunk()
    for side, outwards in SIDES:
        bones.place_arm(side, outwards)
        bones.place_leg(side, outwards)
    bones.hang_skirt()
    bones.hang_hair()
    return bones.turns, bones.places


class Bones:
    def __init__(self, body, pose):
        self.body, self.pose = body, pose
        self.turns, self.places = {}, {}

    def put(self, bone, turn):
        body, parent = self.body, self.body.parent[bone]
        self.turns[bone] = turn
        if parent:
            self.places[bone] = self.places[parent] + self.turns[parent] @ (body.joints[bone] - body.joints[parent])
        else:
            shift = np.array(self.pose.get('at', (0, 0, 0))) * [1, body.tall / 120, 1]
            self.places[bone] = body.joints[bone] + shift + [0, body.heel, 0]

    def length(self, bone, end):
        return np.linalg.norm(self.body.joints[end] - self.body.joints[bone])

    def bend_trunk(self):
        turns = {bone: np.array(self.pose.get(bone, (0, 0, 0))) for bone in ('hips', 'spine', 'chest', 'head')}
        turns |= dict(neck=turns['head'] * 0.35, head=turns['head'] * 0.65)
        for bone in TRUNK:
            parent = self.body.parent[bone]
            self.put(bone, (self.turns[parent] if parent else np.eye(3)) @ rotation(*turns[bone]))

    def place_arm(self, side, outwards):
        """The wrist and the hand are where the pose says; elbow and shoulder follow."""
        mirrored = np.array([outwards, 1, 1.0])  # equal numbers on both sides mean symmetry
        wrist, elbow, along, palm, shape, *lift = self.pose.get(side, ARM)
        chest, joints = self.turns['chest'], self.body.joints
        elbow, along, palm = (chest @ (np.array(way, float) * mirrored) for way in (elbow, along, palm))
        collar, arm, fore, hand = (bone + side for bone in ('collar', 'arm', 'fore', 'hand'))
        self.put(collar, chest @ rotation(z=outwards * sum(lift)))
        self.put(arm, self.turns[collar])

        shoulder = self.places[arm]
        wrist = shoulder + chest @ ((np.array(wrist, float) - [10, -11.7, -2.5]) * mirrored * self.body.reach)
        if not self.body.boy:
            wrist = self.beside_skirt(wrist, along)
        elbow, wrist = bent(shoulder, wrist, elbow, self.length(arm, fore), self.length(fore, hand))

        straight = unit(joints[hand] - joints[arm])
        upper = turn_between(self.turns[collar] @ straight, elbow - shoulder) @ self.turns[collar]
        lower = turn_between(upper @ straight, wrist - elbow) @ upper
        turned = axes_along(along, palm) @ axes_along(straight, self.body.palm[side]).T
        # The forearm takes a part of the hand's turn, the upper arm a little.
        axis = unit(wrist - elbow)
        twist = angle_round(axis, lower @ FRONT, turn_between(turned @ straight, axis) @ turned @ FRONT)
        self.put(arm, turn_about(elbow - shoulder, twist * 0.2) @ upper)
        self.put(fore, turn_about(axis, twist * 0.65) @ lower)
        self.put(hand, turned)
        self.close_hand(side, outwards, shape)

    def beside_skirt(self, wrist, fingers):
        """The wrist, moved so far outwards that neither it nor the fingers are in a girl's skirt."""
        hips, place = self.turns['hips'], self.places['hips']
        x, y, z = hips.T @ (wrist - place)
        below = -TRUNK['hips'][0] - y / self.body.up
        reached = below - 6 * min(unit(fingers)[1], 0)
        wide, deep = (np.interp(reached, SKIRT_SIZE[:, 0], size * self.body.skirt) for size in SKIRT_SIZE.T[1:])
        out = mix(1, 1 / np.clip(np.hypot(x / wide, z / deep), 0.3, 1), smoothstep(33, 39, below))
        return place + hips @ [x * out, y, z * out]

    def close_hand(self, side, outwards, shape):
        bend, spread, away, shut = HANDS[shape] if isinstance(shape, str) else shape
        palm, axes = self.body.palm[side], self.body.hand_axes(side)
        for finger in range(5):
            for joint in range(3):
                aside = (spread[finger] if finger < 4 else away - 20) * (joint == 0)
                if finger < 4:
                    axis, angle = FRONT, bend[finger] * (0.9, 1.1, 0.7)[joint]
                else:
                    axis, angle = axes @ THUMB[joint][0], THUMB[joint][1] * shut
                bone = f'finger{finger}{joint}{side}'
                turn = turn_about(palm, outwards * aside) @ turn_about(axis, -outwards * angle)
                self.put(bone, self.turns[self.body.parent[bone]] @ turn)

    def place_leg(self, side, outwards):
        """The foot is where the pose says, whatever the hips do."""
        mirrored, joints = np.array([outwards, 1, 1.0]), self.body.joints
        at, knee, toes_out, toes_down = self.pose.get('foot' + side, FOOT)
        leg, shin, foot = (bone + side for bone in ('leg', 'shin', 'foot'))
        self.put(leg, self.turns['hips'])
        hip, ankle = self.places[leg], np.array(at, float) * mirrored + [0, 7 + self.body.heel - self.body.tall, 0]
        knee, ankle = bent(
            hip, ankle, np.array(knee, float) * mirrored, self.length(leg, shin), self.length(shin, foot)
        )
        turned = lambda share: rotation(y=toes_out * outwards * share)
        self.put(leg, turn_between(joints[shin] - joints[leg], knee - hip) @ turned(0.4))
        self.put(shin, turn_between(joints[foot] - joints[shin], ankle - knee) @ turned(0.7))
        self.put(foot, turned(1) @ rotation(x=toes_down))

    def hang_skirt(self):
        """It rides on the thighs."""
        aside, ahead = self.pose.get('sway', (0, 0))
        thighs = [unit(self.places[f'shin{side}'] - self.places[f'leg{side}']) for side, _ in SIDES]
        for i, angle in enumerate(np.arange(RING) / RING * 2 * np.pi):
            outwards = np.array([np.sin(angle), 0, np.cos(angle)])
            lifted = max(0, *(lift(thigh, outwards) - 12 for thigh in thighs))
            for j, (swings, rides) in enumerate(((0.5, 1), (0.8, 1), (1, 0.4))):
                sway = rotation(x=-ahead * swings, z=aside * swings)
                self.put(
                    f'skirt{i}{j}', turn_about(np.cross(-UP, outwards), lifted * rides) @ sway @ self.turns['hips']
                )

    def hang_hair(self):
        """It hangs down, whatever the head does."""
        aside, ahead = self.pose.get('hair', self.pose.get('sway', (0, 0)))
        head = self.turns['head']
        top = head @ UP
        for j, (swings, falls) in enumerate(((0.5, 0.35), (0.8, 0.7), (1, 1))):
            turn = rotation(x=-ahead * swings, z=aside * swings) @ turn_between(top, mix(top, UP, falls)) @ head
            for i in range(RING):
                self.put(f'hair{i}{j}', turn)


def bent(start, end, pole, first, second):
    """Where the middle joint of a limb lies, bent towards `pole`; and its end, drawn nearer if it is too far."""
    way = end - start
    far = np.clip(np.linalg.norm(way), abs(first - second) + 0.5, (first + second) * 0.997)
    way = unit(way)
    along = (first * first - second * second + far * far) / (2 * far)
    aside = unit(pole - way * (pole @ way))
    return start + way * along + aside * np.sqrt(max(first * first - along * along, 0)), start + way * far


def angle_round(axis, a, b):
    """Degrees from a to b."""
    return np.degrees(np.arctan2(np.cross(a, b) @ axis, a @ b))


def lift(thigh, outwards):
    """How many degrees a thigh lifts the skirt on this side of the body."""
    ahead = np.hypot(thigh[0], thigh[2])
    beside = np.clip((thigh @ outwards) / max(ahead, 1e-6), 0, 1) ** 0.8
    return 0.86 * np.degrees(np.arctan2(ahead, -thigh[1])) * beside


def closing(open_, shut):
    """Axis and degrees by which each joint of a finger turns, from its open joints to the shut ones."""
    turned, joints = np.eye(3), []
    for before, after in zip(np.diff(open_, axis=0), np.diff(shut, axis=0)):
        after = turned.T @ after  # as the bone before it sees it
        axis = np.cross(before, after)
        joints.append((axis, np.degrees(np.arctan2(np.linalg.norm(axis), before @ after))))
        turned = turned @ turn_about(*joints[-1])
    return joints


THUMB = closing(FINGERS[4], THUMB_SHUT)
