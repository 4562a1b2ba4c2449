"""Artists alone: portraits, and figures cut out for whatever stands behind them."""
from person import *

# How each of them stands, and the faces of both moods.
REST = dict(koharu='wave', noa='peace', riku='fist', reika='offer', sei='hip', towa='stand', ren='hip', itsuki='sticks', yuzu='stand', shizuku='heart', nagi='hip', io='listen')
MOODS = dict(normal='neutral', smile='happy')
CALM = dict(reika='soft', sei='soft', io='soft', ren='grin')


def figure(name, mood='normal', w=900, h=1600, ss=2, part=(0, 0, 1, 1), **change):
    """The whole artist in the stage dress, RGBA."""
    face = CALM.get(name, 'neutral') if mood == 'normal' else MOODS[mood]
    M = person(name, None, REST[name], face, **change)
    p = np.vstack([m.pos for m in person(name, None, REST[name])])  # always in the same place
    top, low = p[:, 1].max(), p[:, 1].min()
    tall, turn = (top - low) * 1.055, np.radians(-10)  # with room above the head: screens cut there
    at = A([(p[:, 0].max() + p[:, 0].min()) / 4, top * 0.52 + low * 0.48, 0])
    go = lambda x, y, z: (x * np.cos(turn) + z * np.sin(turn), y, z * np.cos(turn) - x * np.sin(turn))
    eye = at + 520 * A(go(0, 0.02, 1))
    light = dict(sun=go(0.55, 0.65, 0.75), facesun=go(0.12, 0.42, 1), amb=(0.98, 0.93, 1.0), rim=(0.35, 0.30, 0.35), rim2=(0.3, 0.3, 0.4), rimw=0.002)
    return shoot(M, at, eye, 2 * np.degrees(np.arctan(tall / 2 / 520)), w, h, ss=ss, head=(0, 10, 0), ink=0.0009, fold=0.45, part=part, **light)


def face_at(name, w=900, h=1600):
    """Left, top, right and bottom of the face in that picture, in shares."""
    a = figure(name, 'normal', w // 6, h // 6, 1)[..., 3] > 0.5
    b = figure(name, 'normal', w // 6, h // 6, 1, eye='wide', mouth='smile', size=0.5)[..., :3] - figure(name, 'normal', w // 6, h // 6, 1)[..., :3]
    y, x = np.nonzero((np.abs(b).max(-1) > 0.05) * a)
    lo, hi = np.percentile(x, [1, 99]), np.percentile(y, [1, 99])
    dx, dy = (lo[1] - lo[0]) * 0.6 + 2, (hi[1] - hi[0]) * 0.6 + 2
    clip = lambda *q: tuple(float(np.clip(v, 0, 1)) for v in q)
    return clip((lo[0] - dx) / (w // 6), (hi[0] - dy) / (h // 6), (lo[1] + dx) / (w // 6), (hi[1] + dy) / (h // 6))


def portrait(name, unit, size=256, ss=3):
    """Head and shoulders before the unit's colours."""
    c = rgb(UNITS[unit][0])
    M = person(name, None, 'stand', 'happy')
    im = photo(M, size, size, (0, 7.2, 0), -14, 0, 4.3, top=hx(mix(c, A([1, 1, 1.0]), 0.72)), low=hx(mix(c, A([1, 1, 1.0]), 0.2)), ss=ss, ink=0.0014)
    return np.clip(im, 0, 1)
