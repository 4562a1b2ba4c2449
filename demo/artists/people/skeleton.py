"""A build's joints and surfaces, how each surface hangs on the bones, and the mathematics of a pose.

Heights on the trunk are those of a girl of 156 cm (chin 0, waist -32, hips -48) and stretch with the person. On arms and
legs 0 is the shoulder or hip, 1 elbow or knee, 2 wrist or ankle. Angles go round a part: 0 front, 90 outwards (her left on
the trunk). So a costume fits everybody.
"""
import numpy as np

from ground.curves import profile
from ground.vectors import axes_along, mix, rotation, smoothstep, turn_about, turn_between, unit

TRUNK_HEIGHTS = [-58, -54, -48, -42, -36, -32, -27, -22, -18, -14.5, -12, -10, -8.4, -7, -5.5, -3.5, 0, 3.5]
GIRL = dict(
    w=[5.0, 10.4, 11.9, 10.7, 8.3, 7.5, 7.9, 8.9, 9.6, 10.3, 10.7, 9.7, 7.4, 5.3, 3.7, 2.9, 2.7, 2.9],
    f=[4.5, 6.4, 6.9, 6.7, 5.7, 5.4, 6.2, 7.6, 7.2, 5.4, 4.0, 2.9, 1.9, 1.2, 0.8, 0.6, 0.8, 1.2],
    b=[6.5, 9.8, 10.0, 8.4, 6.5, 6.1, 6.7, 7.5, 7.9, 7.9, 7.5, 7.0, 6.5, 6.0, 5.6, 5.2, 5.0, 5.0],
    bust=0.9,
    shoulder=(10.0, -11.7, -2.5),
    hip=(5.5, -49, -1.4),
    arm=[0.6, 2.7, 2.95, 2.75, 2.35, 2.05, 2.25, 1.9, 1.4],
    leg=[5.0, 6.4, 6.0, 4.6, 3.5, 3.95, 2.75, 1.9],
)
BOY = dict(
    w=[5.0, 9.4, 10.3, 9.8, 9.0, 8.8, 9.5, 10.6, 11.4, 12.1, 12.3, 10.9, 8.4, 6.1, 4.4, 3.5, 3.25, 3.4],
    f=[4.5, 6.0, 6.3, 6.2, 6.0, 6.2, 6.9, 7.5, 7.2, 6.0, 4.7, 3.4, 2.3, 1.5, 1.0, 0.8, 1.0, 1.4],
    b=[6.0, 8.7, 8.8, 7.8, 6.8, 6.7, 7.5, 8.3, 8.7, 8.7, 8.3, 7.7, 7.1, 6.5, 6.0, 5.6, 5.3, 5.3],
    bust=0.0,
    shoulder=(11.5, -12.4, -2.5),
    hip=(5.0, -49, -1.2),
    arm=[0.6, 3.2, 3.5, 3.2, 2.7, 2.4, 2.6, 2.2, 1.65],
    leg=[4.6, 5.7, 5.7, 4.8, 4.0, 4.1, 3.1, 2.3],
)
TRUNK = dict(
    hips=(-50, 0), spine=(-37, 6), chest=(-27, 6), neck=(-5.5, 2.5), head=(0.5, 3)
)  # bone: where it begins, how softly
RING, SKIRT, HAIR = 8, (-38, -56, -84), (5, -12, -30)  # skirt and long hair hang on eight chains of three bones each

# The joints of index, middle, ring, little finger and thumb: towards the thumb, along the hand, out of the palm.
FINGERS = [
    [(1.95 - 1.28 * i, 5.7 - 0.12 * (i - 1) ** 2 + l * q, 0.1) for q in (0, 0.42, 0.74, 1)]
    for i, l in enumerate((4.7, 5.3, 4.9, 3.9))
]
FINGERS.append([(0.9, 0.9, 0.3), (2.25, 2.7, 0.75), (3.35, 4.3, 1.05), (4.1, 5.7, 1.2)])
THUMB_SHUT = [(0.9, 0.9, 0.3), (1.86, 2.61, 1.48), (1.66, 3.83, 3.0), (0.24, 4.47, 3.37)]  # over the fingers of a fist


def bone_shares(t, at):
    """Shares of the bones of a chain at t; each begins at its place, softly. Falls along the chain or rises, as `at` does."""
    s = [np.ones_like(t)] + [smoothstep(a - b, a + b, t) for a, b in at[1:]] + [np.zeros_like(t)]
    return np.stack([s[i] - s[i + 1] for i in range(len(at))], -1)


def chain_shares(name, levels, p, top):
    """Shares in a ring of chains, from where p lies round the axis and how deep; above them `top` holds it."""
    a = (np.arctan2(p[:, 0], p[:, 2] + 2) / (2 * np.pi) * RING) % RING
    d = bone_shares(-p[:, 1], [(0, 0)] + [(-y, 5) for y in levels])
    i = a.astype(int) % RING
    W = {top: d[:, 0]}
    for k in range(RING):
        h = np.where(i == k, 1 - a % 1, np.where((i + 1) % RING == k, a % 1, 0))
        for j in range(len(levels)):
            W[f'{name}{k}{j}'] = h * d[:, j + 1]
    return {n: w for n, w in W.items() if w.max() > 0.01}


class Form:
    """A surface round a line: half width, front and back along t; and the bones that carry it."""

    def __init__(self, line, ts, w, f, b, x, bones, power=2.0, bust=0.0, slope=0):
        self.line, self.x, self.bones, self.power, self.bust, self.slope = (
            line,
            np.array(x, float),
            bones,
            power,
            bust,
            slope,
        )
        self.w, self.f, self.b = profile(ts, w), profile(ts, f), profile(ts, b)

    def __call__(self, t, a, grow=0.0):
        t, a, grow = np.broadcast_arrays(np.array(t, float), np.radians(a), np.array(grow, float))
        e = lambda v: np.sign(v) * np.abs(v) ** (2 / self.power)
        f, b = self.f(t), self.b(t)
        r = (f + b) / 2 + grow + self.bust * np.exp(-(((t + 21.5) / 4.2) ** 2) - ((np.abs(a) - 0.5) / 0.42) ** 2)
        over = (
            grow * 0.8 * self.slope * smoothstep(-13, -9.5, t) * smoothstep(-4, -6.5, t)
        )  # on the shoulders thickness goes upwards
        return (
            self.line(t)
            + over[..., None] * np.array([0, 1.0, 0])
            + ((self.w(t) + grow) * e(np.sin(a)))[..., None] * self.x
            + ((f - b) / 2 + r * e(np.cos(a)))[..., None] * np.array([0, 0, 1.0])
        )

    def shares(self, t):
        W = bone_shares(np.ravel(t), list(self.bones.values()))
        return {n: W[:, i] for i, n in enumerate(self.bones) if W[:, i].max() > 0.01}


class Body:
    def __init__(self, boy=False, height=156):
        g = BOY if boy else GIRL
        self.boy, self.tall = boy, 120 + (height - 156) * 0.72  # chin to ground; the heads differ less than the heights
        k = self.tall / 120
        self.up, self.reach = 1 + (k - 1) * 0.55, 1 + (k - 1) * 0.85  # the legs take the greater part of the height
        self.joints, self.parent, self.heel = {}, {}, 0.0
        self.trunk = Form(
            lambda t: np.stack([0 * t, t * self.up, 0 * t], -1),
            TRUNK_HEIGHTS,
            g['w'],
            g['f'],
            g['b'],
            [1, 0, 0],
            TRUNK,
            2.3,
            g['bust'],
            1,
        )
        for p, (n, (y, _)) in zip([None, *TRUNK], TRUNK.items()):
            self.joint(n, (0, y * self.up, -2.6 if y > -8 else -1.2), p)
        self.arm, self.leg, self.hand, self.palm = {}, {}, {}, {}
        for side, m in (('L', 1), ('R', -1)):
            sh, hip = np.array(g['shoulder']) * [m, self.up, 1], np.array(g['hip']) * [m, self.up, 1]
            d, o = np.array([0.574 * m, -0.819, 0]), np.array([0.819 * m, 0.574, 0])
            lu, lf = 21.5 * self.reach, 19.0 * self.reach
            at = profile([-1, 0, 1, 2, 3], [-lu, 0, lu, lu + lf, lu + 2 * lf])
            r = np.array(g['arm'])
            bones = {
                'collar' + side: (0, 0),
                'arm' + side: (0.02, 0.16),
                'fore' + side: (1, 0.15),
                'hand' + side: (2, 0.08),
            }
            self.arm[side] = Form(
                lambda t, sh=sh, d=d: sh + at(t)[..., None] * d,
                [-0.16, -0.09, 0, 0.25, 0.6, 1, 1.25, 1.6, 2],
                r,
                r,
                r,
                o,
                bones,
            )
            self.joint('collar' + side, (2.5 * m, sh[1] + 1, -2.5), 'chest')
            for n, p, t in (('arm', 'collar', 0), ('fore', 'arm', 1), ('hand', 'fore', 2)):
                self.joint(n + side, sh + d * float(at(t)), p + side)
            self.palm[side], k = -o, self.reach * (1.12 if boy else 0.96)
            self.hand[side] = (
                lambda p, w=self.joints['hand' + side], M=np.stack([[0, 0, 1.0], d, -o], 1) * k: np.array(p, float)
                @ M.T
                + w
            )
            for i, f in enumerate(FINGERS):
                for j in range(3):
                    self.joint(
                        f'finger{i}{j}{side}', self.hand[side](f[j]), f'finger{i}{j - 1}{side}' if j else 'hand' + side
                    )
            ank = np.array([4.4 * m, 7 - self.tall, -2.6])
            knee = mix(hip, ank, 0.49) + [0.2 * m, 0, 1.6]
            line = lambda t, q=(hip, knee, ank): np.stack(
                [
                    profile(
                        [-0.2, 0, 1, 2, 2.2],
                        [
                            q[0][i] + 0.2 * (q[0][i] - q[1][i]),
                            *[v[i] for v in q],
                            q[2][i] * 2 - mix(q[1][i], q[2][i], 0.8),
                        ],
                    )(t)
                    for i in range(3)
                ],
                -1,
            )
            r = np.array(g['leg'])
            bones = {'hips': (0, 0), 'leg' + side: (0.0, 0.22), 'shin' + side: (1, 0.13), 'foot' + side: (2, 0.07)}
            self.leg[side] = Form(
                line,
                [-0.15, 0, 0.3, 0.7, 1, 1.3, 1.65, 2],
                r,
                r + [0, 0.4, 0.7, 0.4, 0.2, -0.5, -0.4, 0],
                r + [0, 1.2, 0.4, 0, -0.3, 0.8, 0.4, 0],
                [m, 0, 0],
                bones,
            )
            for n, p, q in (('leg', 'hips', hip), ('shin', 'leg' + side, knee), ('foot', 'shin' + side, ank)):
                self.joint(n + side, q, p)
        for name, levels, r, top, k in (('skirt', SKIRT, 10, 'hips', self.up), ('hair', HAIR, 9, 'head', 1)):
            for i in range(RING):
                a = i / RING * 2 * np.pi
                for j, y in enumerate(levels):
                    self.joint(
                        f'{name}{i}{j}', (r * np.sin(a), y * k, r * np.cos(a) - 2), f'{name}{i}{j - 1}' if j else top
                    )

    def joint(self, name, at, parent):
        self.joints[name], self.parent[name] = np.array(at, float), parent


def reach(a, goal, pole, l1, l2):
    """Where the middle joint lies between a and the goal; also the goal, drawn nearer if it is too far."""
    v = goal - a
    d = np.clip(np.linalg.norm(v), abs(l1 - l2) + 0.5, (l1 + l2) * 0.997)
    v = unit(v)
    x = (l1 * l1 - l2 * l2 + d * d) / (2 * d)
    p = unit(pole - v * (pole @ v))
    return a + v * x + p * np.sqrt(max(l1 * l1 - x * x, 0)), a + v * d


def closing(open_, shut):
    """Axis and degrees by which each joint of a finger turns, from its open joints to the shut ones."""
    turned, out = np.eye(3), []
    for a, b in zip(np.diff(open_, axis=0), np.diff(shut, axis=0)):
        b = turned.T @ b  # as the bone before it sees it
        axis = np.cross(a, b)
        out.append((axis, np.degrees(np.arctan2(np.linalg.norm(axis), a @ b))))
        turned = turned @ turn_about(*out[-1])
    return out


THUMB = closing(FINGERS[4], THUMB_SHUT)
HANDS = dict(  # bend of index, middle, ring and little finger in degrees; their spread; the thumb's spread, and how far it is shut
    open=((4, 2, 4, 8), (9, 3, -4, -11), 34, 0.1),
    relaxed=((20, 28, 34, 42), (3, 1, -1, -3), 14, 0.4),
    fist=((82, 84, 86, 88), (0, 0, 0, 0), 20, 1),
    grip=((62, 66, 70, 74), (1, 0, 0, -2), 20, 0.8),
    peace=((2, 2, 84, 88), (10, -9, 0, 0), 14, 1),
    point=((2, 80, 84, 86), (0, 0, 0, 0), 16, 1),
    pinch=((44, 58, 66, 72), (0, 0, 0, -2), 16, 0.6),
    heart=((46, 52, 56, 60), (0, 0, 0, 0), 30, 0.1),
    flat=((6, 5, 6, 8), (1, 0, 0, -2), 10, 0.2),
    keys=((30, 26, 26, 30), (7, 2, -3, -9), 26, 0.3),
)


SKIRT_SIZE = np.array(
    [(36, 11, 9), (42, 14.5, 11.5), (50, 18.7, 15), (64, 23, 19)]
)  # how far below the chin, half its width and depth there


def beside_skirt(body, hips, place, wrist, fingers):
    """The wrist, moved so far outwards that neither it nor the fingers, which point along `fingers`, are in a girl's skirt."""
    x, y, z = hips.T @ (wrist - place)
    below = -TRUNK['hips'][0] - y / body.up
    wide, deep = (np.interp(below - 6 * min(unit(fingers)[1], 0), SKIRT_SIZE[:, 0], size) for size in SKIRT_SIZE.T[1:])
    out = mix(1, 1 / np.clip(np.hypot(x / wide, z / deep), 0.3, 1), smoothstep(33, 39, below))
    return place + hips @ [x * out, y, z * out]


def solved(body, p, flare=30):
    """Every bone's turn and place for a pose, a table as in poses.py."""
    R, P = {}, {}
    g = lambda k, d: p.get(k, d)

    def put(n, M):
        q = body.parent[n]
        R[n] = M
        P[n] = (
            body.joints[n] + np.array(g('at', (0, 0, 0)), float) * [1, body.tall / 120, 1] + [0, body.heel, 0]
            if q is None
            else P[q] + R[q] @ (body.joints[n] - body.joints[q])
        )

    put('hips', rotation(*g('hips', (0, 0, 0))))
    for n, q in (('spine', 'hips'), ('chest', 'spine'), ('neck', 'chest'), ('head', 'neck')):
        h = 0.35 if n == 'neck' else 0.65 if n == 'head' else 1
        put(n, R[q] @ rotation(*(np.array(g('head' if n == 'neck' else n, (0, 0, 0)), float) * h)))
    for side, m in (('L', 1), ('R', -1)):
        F = np.array([m, 1, 1.0])  # the right side's numbers are mirrored: equal numbers mean symmetry
        hand, elbow, along, palm, shape, *shrug = g(
            side, ((20, -48, 1), (0.3, -0.2, -1), (0.15, -1, 0.15), (-1, 0, -0.1), 'relaxed')
        )
        put('collar' + side, R['chest'] @ rotation(z=m * (shrug[0] if shrug else 0)))
        put('arm' + side, R['collar' + side])
        C = R['chest']
        goal = P['arm' + side] + C @ ((np.array(hand, float) - [10, -11.7, -2.5]) * F * body.reach)
        if not body.boy:
            goal = beside_skirt(body, R['hips'], P['hips'], goal, C @ (np.array(along, float) * F))
        J = body.joints
        l1, l2 = np.linalg.norm(J['fore' + side] - J['arm' + side]), np.linalg.norm(J['hand' + side] - J['fore' + side])
        e, w = reach(P['arm' + side], goal, C @ (np.array(elbow, float) * F), l1, l2)
        d = unit(J['hand' + side] - J['arm' + side])
        U = turn_between(R['collar' + side] @ d, e - P['arm' + side]) @ R['collar' + side]
        V = turn_between(U @ d, w - e) @ U
        H = (
            axes_along(C @ (np.array(along, float) * F), C @ (np.array(palm, float) * F))
            @ axes_along(d, [-0.819 * m, -0.574, 0]).T
        )
        ax, q = unit(w - e), V.T @ unit(w - e)
        y, z = V @ [0, 0, 1.0], turn_between(H @ d, w - e) @ H @ [0, 0, 1.0]
        tw = np.degrees(
            np.arctan2(np.cross(y, z) @ ax, y @ z)
        )  # the forearm takes a part of the hand's turn, the upper arm a little
        put('arm' + side, turn_about(e - P['arm' + side], tw * 0.2) @ U)
        put('fore' + side, turn_about(ax, tw * 0.65) @ V)
        put('hand' + side, H)
        curl, spread, away, shut = HANDS[shape] if isinstance(shape, str) else shape
        n = body.palm[side]
        axes = np.stack(
            [[0, 0, 1.0], d, n], 1
        )  # of the hand at rest: towards the thumb, along the fingers, out of the palm
        for i in range(5):
            for j in range(3):
                if i < 4:
                    trunk = turn_about(n, m * spread[i] * (j == 0)) @ turn_about(
                        [0, 0, 1], -m * curl[i] * (0.9, 1.1, 0.7)[j]
                    )
                else:
                    axis, angle = THUMB[j]
                    trunk = turn_about(n, m * (away - 20) * (j == 0)) @ turn_about(axes @ axis, -m * angle * shut)
                f = f'finger{i}{j}{side}'
                put(f, R[body.parent[f]] @ trunk)
        foot, knee, yaw, pitch = g('foot' + side, ((5.5, 0, -2.0), (0.1, 0, 1), 10, 0))
        put('leg' + side, R['hips'])
        G = np.array(foot, float) * F + [0, 7 + body.heel - body.tall, 0]
        l1, l2 = np.linalg.norm(J['shin' + side] - J['leg' + side]), np.linalg.norm(J['foot' + side] - J['shin' + side])
        k, a = reach(P['leg' + side], G, np.array(knee, float) * F, l1, l2)
        U = turn_between(J['shin' + side] - J['leg' + side], k - P['leg' + side])
        yw = turn_about([0, 1, 0], yaw * m)
        put('leg' + side, U @ turn_about([0, 1, 0], yaw * m * 0.4))
        put(
            'shin' + side,
            turn_between(J['foot' + side] - J['shin' + side], a - k) @ turn_about([0, 1, 0], yaw * m * 0.7),
        )
        put('foot' + side, yw @ rotation(x=pitch))
    sway = dict(skirt=g('sway', (0, 0)), hair=g('hair', g('sway', (0, 0))))
    for i in range(RING):
        a = i / RING * 2 * np.pi
        u = np.array([np.sin(a), 0, np.cos(a)])
        push = 0
        for side in 'LR':  # the skirt rides on the thighs
            D = unit(P['shin' + side] - P['leg' + side])
            h = np.hypot(D[0], D[2])
            push = max(
                push,
                0.86 * np.degrees(np.arctan2(h, -D[1])) * np.clip((D @ u) / max(h, 1e-6), 0, 1) ** 0.8 - flare + 14,
            )
        for name, top in (('skirt', 'hips'), ('hair', 'head')):
            for j in range(3):
                n = f'{name}{i}{j}'
                q = body.parent[n]
                M = R['hips'] if name == 'skirt' else np.eye(3)  # hair hangs down, whatever the head does
                if name == 'hair':
                    M = (
                        turn_between(
                            R['head'] @ [0, 1.0, 0],
                            mix(R['head'] @ [0, 1.0, 0], np.array([0, 1.0, 0]), (0.35, 0.7, 1)[j]),
                        )
                        @ R['head']
                    )
                k = (0.5, 0.8, 1)[j]
                M = rotation(x=-sway[name][1] * k, z=sway[name][0] * k) @ M
                if name == 'skirt' and push > 0:
                    M = turn_about(np.cross([0, -1, 0], u), push * (1, 1, 0.4)[j]) @ M
                put(n, M)
    return R, P


def hung(meshes):
    """The head's parts on their bones: long hair hangs on the ring, the rest belongs to the head."""
    for m in meshes:
        if not hasattr(m, 'shares'):
            m.points = m.points - [0, 2.0, 0]
            m.shares = (
                chain_shares('hair', HAIR, m.points, 'head')
                if m.name in ('hair', 'tail')
                else {'head': np.ones(len(m.points))}
            )
    return meshes


def posed(body, meshes, p, flare=30):
    """Bends the parts by their shares of the bones."""
    R, P = solved(body, p, flare)
    R[None], P[None], body.joints[None] = np.eye(3), np.zeros(3), np.zeros(3)  # what stands on the ground
    for m in hung(meshes):
        pos, normals, hull = 0, 0, 0
        for n, w in m.shares.items():
            w = w[:, None]
            pos = pos + w * ((m.points - body.joints[n]) @ R[n].T + P[n])
            normals, hull = normals + w * (m.normals @ R[n].T), hull + w * (m.smooth @ R[n].T)
        m.points, m.normals, m.smooth = pos, unit(normals), unit(hull)
    return meshes
