"""Places in layers, as menus and stories show them, and the light that falls on people there."""
import hashlib, os
from places import *
import sky


@lru_cache(2)
def dome(name):
    """The sky of a light. It takes long to paint, so it is kept."""
    row = LIGHTS[name]['dome']
    text = open(os.path.join(HERE, 'sky.py')).read() + repr(row) + str(sky.W)
    kept = os.path.join(HERE, '../../build/artists', f'{name}-{hashlib.sha1(text.encode()).hexdigest()[:12]}.npy')
    if not os.path.exists(kept):
        os.makedirs(os.path.dirname(kept), exist_ok=True)
        part = f'{kept[:-4]}.{os.getpid()}.npy'
        np.save(part, sky.sky(**row).astype('f2'))
        os.replace(part, kept)
    return np.load(kept).astype('f4')


def build(rows, eye, at, fov, wide):
    """far, mid, back: rows of thing, place, turn, details. near: the place is one in the window, -1 to 1, and a distance."""
    p, look = Place(), norm(A(at, float) - eye)
    r = norm(np.cross(look, [0, 1, 0]))
    t = np.tan(np.radians(fov / 2))
    for k, layer in ((FAR, 'far'), (MID, 'mid'), (NEAR, 'near'), (NEAR, 'front'), (UNSEEN, 'back')):
        for f, o, turn, arg in ((*r, *(0, {})[len(r) - 2 :]) for r in rows.get(layer, ())):
            if layer == 'near':
                o = A(eye) + (look + t * (o[0] * wide * r + o[1] * np.cross(r, look))) * o[2]
            with p.at(o, turn, k):
                f(p, **arg)
    return p


def row(E, N, eye, light):
    """The light row for the figure's renderer, from the light E that falls on a person in the directions N."""
    v = E @ A([0.3, 0.55, 0.15])
    d = norm((N * np.maximum(v - np.median(v) * 0.8, 0)[:, None]).sum(0) + norm(eye) * v.mean() * 0.25)
    share = np.clip(N @ d, 0, 1) ** 2
    c = norm(A(eye, float))
    d = norm(d + c * max(0, 0.62 - d @ c) - [0, max(0, d[1] - 0.6), 0])  # a face isn't left in the dark
    key, fill = (E * share[:, None]).sum(0) / share.sum(), E.mean(0)
    x = light.get('exposure', 1)

    def colour(c, lo, hi, full):  # keeps the hue, holds the brightness where a face stays readable
        c = tone(c[None] * 0.95, x)[0]
        m = c.max()
        return np.maximum(mix(A([1, 1, 1.0]), c / m, full), 0) * np.clip(m, lo, hi)

    side = norm(np.cross([0, 1, 0], eye))
    rim = [colour((E * (np.clip(N @ norm(s * side - norm(eye) * 0.8 + [0, 0.3, 0]), 0, 1) ** 3)[:, None]).sum(0), 0.15, 1.0, 1.35) for s in (1, -1)]
    f = norm(d + norm(eye) * 0.9 + [0, 0.35, 0])
    return dict(
        sun=d,
        facesun=f,
        lit=colour(key, 0.92, 1.06, 0.38),
        amb=colour(fill, 0.78, 0.96, 0.55),
        rim=rim[0] * 1.1,
        rimdir=(1, 0.35),
        rim2=rim[1] * 1.1,
        rimdir2=(-1, 0.35),
        rimw=0.0034,
    )


AROUND = norm(np.random.default_rng(1).standard_normal((48, 3)))  # directions from which light is felt


def weather(place, light):
    """The light's row, and where in this place it is outdoors."""
    return {**LIGHTS[light], **{n: PLACES[place][n] for n in ('outside',) if n in PLACES[place]}}


def altered(row, more):
    """A thing of the place as this story finds it."""
    f, o, turn, arg = (*row, *(0, {})[len(row) - 2 :])
    return f, o, turn, {**arg, **more.get('change', {}).get(f.__name__, {})}


def empty(name, w, h, samples=12):
    """A place without people, for menus and stories: far, middle, near; and the light of whoever comes to stand there."""
    place, light = name.split('/')
    more = STORIES.get(name, {})
    t, l = PLACES[place], {**weather(place, light), **more.get('weather', {})}
    eye, at, fov = t['wide'] if w > h else more.get('view') or (t['eye'], t['at'], t['fov'])
    t = {k: [altered(r, more) for r in t.get(k, ()) if r[0].__name__ not in more.get('without', ())] for k in ('far', 'mid', 'near', 'back')}
    o = A([0, 118, 90.0])
    probes = [(*(o + n * 26), *n) for n in AROUND]
    raw, lit = trace(build(t, eye, at, fov, w / h), l, dome(light), eye, at, fov, w, h, samples, probes=probes)
    return develop(raw, l, more.get('blur', (0, 0, 0.0025))), row(lit, AROUND, A(eye) - o, l)
