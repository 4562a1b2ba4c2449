"""Photographs of artists in places, taken as a row of album.py says."""
from scipy.ndimage import gaussian_filter, maximum_filter
from person import *
from effects import air, finish, speed
from scenery import AROUND, build as build_place, dome, row as light_row, weather
import places, place

AWAKE = dict(dream='soft', joy='happy', croon='sing')  # how those look who open their eyes


def beam(turn, up):
    """Direction towards something that stands at these angles."""
    t, e = np.radians([turn, up])
    return A([np.sin(t) * np.cos(e), np.sin(e), np.cos(t) * np.cos(e)])


class Camera:
    def __init__(s, o, view):
        turn, up, height, size, s.roll, aside, s.fov = view
        s.turn, s.at = turn, A(o, float) + [0, height, 0] + aside * beam(turn + 90, 0)
        s.eye = s.at + size / 2 / np.tan(np.radians(s.fov) / 2) * beam(turn, up)

    def sees(s, p, r, w, h):
        """Where a ball lies in the picture: x, y and radius, in widths."""
        f = norm(s.at - s.eye)
        x = rig.about(f, -s.roll) @ norm(np.cross(f, [0, 1, 0]))
        d, k = p - s.eye, 2 * np.tan(np.radians(s.fov) / 2) * w / h
        z = d @ f * k
        return 0.5 + d @ x / z, 0.5 * h / w - d @ np.cross(x, f) / z, r / z


def people(rows, lens, **change):
    """Everybody in the place's own space, looking into the camera; and where their chins are. change: other parts of the first one's face."""
    out = []
    for i, (who, wears, pose, face, o, turn, *more) in enumerate(rows):
        B, R, more = build(who), rot(y=turn), dict(*more)
        o = A(o, float) + [0, B.tall, 0]
        at = o + more.pop('looks') if 'looks' in more else lens
        k = {n: more.pop(n) for n in ('colours', 'extra', 'gaze') if n in more}
        M = person(who, wears, {**poses.POSES[pose], **more}, face, **{**dict(at=R.T @ (at - o)), **k, **(change if i == 0 else {})})
        o = o + [0, -min(m.pos[:, 1].min() for m in M) - B.tall, 0]
        head = rig.solve(B, {**poses.POSES[pose], **more})[1]['head']
        out.append((put(M, o, turn), o + R @ head))
    return out


def put(meshes, o, turn):
    for m in meshes:
        m.move(rot(y=turn))
        m.pos = m.pos + A(o, float)
    return meshes


def scenery(c, cam, cast, wide):
    """The place with its people's shadows, and its light."""
    name, light = c['place'].split('/')
    t = places.PLACES[name]
    more, front = ([(getattr(places, f), *r) for f, *r in c.get(n, ())] for n in ('set', 'front'))
    mid = [r for r in t['mid'] if r[0].__name__ not in c.get('without', ())]
    p = build_place({**t, 'mid': [*mid, *more], 'near': c.get('near', t['near']), 'front': front}, cam.eye, cam.at, cam.fov, wide)
    for M, _ in cast:
        p.person(M, np.zeros(3), np.eye(3))
    return p, {**weather(name, light), **c.get('weather', {})}


class Photograph:
    """The place is drawn smaller than the people (fine): it lies out of focus anyway."""

    def __init__(s, c, w, h, ss=3, fine=0.6, samples=12):
        s.c, s.w, s.h, s.ss = c, w, h, ss
        s.cam = Camera(c['who'][0][4] if c['who'] else (0, 0, 60), c['view'])
        s.cast = people(c['who'], s.cam.eye)
        W, H = int(w * fine), int(h * fine)
        layers, s.light = s.expose(W, H, samples)
        s.layers = [np.clip(stretch(q, w, h), 0, 1) for q in layers]

    def expose(s, w, h, samples):
        """The place's three layers, and the light in which its people stand."""
        c, cam, cast = s.c, s.cam, s.cast
        p, l = scenery(c, cam, cast, w / h)
        probes = [(*(o + [0, -14, 0] + n * 26), *n) for _, o in cast for n in AROUND] or np.zeros((0, 6))
        raw, lit = place.trace(p, l, dome(c['place'].split('/')[1]), cam.eye, cam.at, cam.fov, w, h, samples, cam.roll, probes)
        layers = place.develop(raw, l, c.get('blur', (0.004, 0.002, 0.002 if 'front' in c else 0.01)))
        if not cast:
            return layers, None
        mid = np.mean([o for _, o in cast], 0)
        k = light_row(lit.reshape(-1, 48, 3).mean(0), AROUND, cam.eye - mid, l)
        for n, less, full in (('lit', 0.45, 1.02), ('amb', 0.3, 0.90)):  # faces keep their own colour and are well lit
            k[n] = (A(k[n]) + (np.max(k[n]) - A(k[n])) * less) * max(1, full / np.max(k[n]))
        beside, above = c['key']
        k.update(sun=beam(cam.turn + beside, above), facesun=beam(cam.turn + beside * 0.4, above * 0.6), **c.get('light', {}))
        return layers, k

    def figures(s, cast, w, h, cam, ss, ink=0.0010, **k):
        meshes = [m for M, _ in cast for m in M]
        for make, arg, o, turn in s.c.get('with_', ()):
            meshes += put(getattr(props, make)(*arg), o, turn)
        o = np.mean([o for _, o in s.cast], 0)
        wide = max(np.abs(q - o).max() for _, q in s.cast)
        k.update(roll=cam.roll, head=o + [0, 10, 0], body=o - [0, 45, 0], reach=(26 + wide, 95 + wide), ink=ink, fold=0.45, **s.light)
        return shoot(meshes, cam.at, cam.eye, cam.fov, w, h, ss=ss, **k)

    def faces(s):
        """Where the faces are in the picture: x, y, radius in widths; the first one's first."""
        return [s.cam.sees(q + [0, 8, 2], 13, s.w, s.h) for _, q in s.cast]

    def develop(s):
        """The whole picture."""
        c, w, h = s.c, s.w, s.h
        if not s.cast:
            return np.clip(finish(place.over(*s.layers), c['tint']), 0, 1)
        f = s.figures(s.cast, w, h, s.cam, s.ss)
        a, faces = f[..., 3:], s.faces()
        y, x = np.mgrid[0:h, 0:w].astype('f4') / w
        seen = faces + [s.cam.sees(A(o) + [0, 22, 0], 13, w, h) for _, _, o, _ in c.get('with_', ())]
        away = np.min([np.hypot(x - u, y - v) / r for u, v, r in seen], 0)[..., None]
        f[..., :3] *= 1 - A([0.34, 0.32, 0.21], 'f4') * c.get('fall', 1) * step(1.5, 7.0, away)  # the light lies on the faces

        far, mid, near = s.layers
        back = place.over(far, mid)
        for i, row in enumerate(c.get('air', ())):
            air(back, *row, seed=i + 3)
        around = place.soften(back * (1 - a), h / 90)  # light from behind creeps round the edges
        im = place.over(back * (1 - a) + (f[..., :3] + around * 0.25) * a, near)
        for i, (kind, n, *row) in enumerate(c.get('air', ())):
            if kind != 'lights':
                air(im, kind, n // 3, *row, seed=i + 30, keep=faces)
        return np.clip(finish(im, c['tint']), 0, 1)

    def patch(s, im, **change):
        """What of the first face looks different then, to be laid over the picture: RGBA, mostly clear."""
        x, y, r = s.faces()[0]
        lo, hi = A([max(x - r, 0), max(y - r, 0)]), A([min(x + r, 1), min(y + r, s.h / s.w)])
        lo, hi = (np.round(q * s.w).astype(int) for q in (lo, hi))
        part = (*(lo / [s.w, s.h]), *(hi / [s.w, s.h]))
        old, new = (s.figures(c, s.w, s.h, s.cam, s.ss, part=part) for c in (s.cast, people(s.c['who'], s.cam.eye, **change)))
        step_ = (new - old)[..., :3]
        k = max(1, s.w / 1024)
        a = np.clip(gaussian_filter(maximum_filter((np.abs(step_).max(-1) > 0.03) * 1.0, int(9 * k)), 2 * k) * 1.6, 0, 1)
        out = np.zeros((s.h, s.w, 4))
        box = np.s_[lo[1] : hi[1], lo[0] : hi[0]]
        out[box] = np.dstack([np.clip(im[box] + step_, 0, 1), a]) * (a > 0.01)[..., None]
        return out

    def strip(s, im, w=1080, h=400):
        """A close face over the picture's own colours, rushing past: shown during a song."""
        x, y, r = (q * s.w for q in s.faces()[0])
        face = s.c['who'][0][3]
        rows = [(*s.c['who'][0][:3], AWAKE.get(face, face), *s.c['who'][0][4:])]
        chin = s.cast[0][1]
        cam = copy.copy(s.cam)
        size, cam.fov, cam.roll = 25.0, 16, np.clip(s.cam.roll, -7, 7)
        look = norm(s.cam.eye - (chin + [0, 8, 0]))
        side = norm(np.cross([0, 1, 0], look))
        cam.at = chin + [0, 9.5, 0] - side * 13
        cam.eye = cam.at + look * size / 2 / np.tan(np.radians(cam.fov) / 2)
        f = s.figures(people(rows, cam.eye), w, h, cam, s.ss, 0.0016)
        a = f[..., 3:]
        back = speed(im, w, h, y)
        return np.clip(finish(back * (1 - a) + f[..., :3] * a, s.c['tint'], dark=0.12), 0, 1)

    def icon(s, im, n=256):
        """Face, dress and some of the place."""
        x, y, r = (q * s.w for q in s.faces()[0])
        side = min(5.4 * r, s.w)
        x0, y0 = (int(np.clip(q - side * k, 0, m - side)) for q, k, m in ((x, 0.5, s.w), (y, 0.40, s.h)))
        return resize(im[y0 : y0 + int(side), x0 : x0 + int(side)], n, n)


def resize(im, w, h):
    from PIL import Image

    q = Image.fromarray((np.clip(im, 0, 1) * 255 + 0.5).astype('u1')).resize((w, h), Image.LANCZOS)
    return A(q, float) / 255
