"""An artist from the game's own tables, dressed, posed and photographed."""
from artist import *
import rig, costume, poses, props

DEMO = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..')
TALL = {
    r[0].strip(): int(r[2].split()[0])
    for r in (l.split('|') for l in open(DEMO + '/master/tables/characters.table'))
    if r[0].startswith('c0') and len(r) > 5
}


def build(name):
    return rig.Build(ARTISTS[name]['look']['build'] != 'girl', TALL[ARTISTS[name]['id']])


def gaze(B, p, at):
    """How far the eyes turn towards a point, in centimetres on the face."""
    R, P = rig.solve(B, p)
    d = R['head'].T @ norm(A(at, float) - P['head'] - R['head'] @ [0, 9, 5])
    return tuple(np.clip([1.5 * d[0], 1.1 * d[1]], [-0.95, -0.5], [0.95, 0.55]) if d[2] > 0 else (0, 0))


def person(name, wears=None, pose='stand', face='neutral', colours=None, at=None, **k):
    """All parts of an artist in a pose (its name or a table). Without one: look, build and the parts at rest. at: what the eyes look at."""
    l = look(name)
    B = build(name)
    p = poses.POSES.get(pose) if isinstance(pose, str) else pose
    c = costume.palette(l, colours or l['colours'])
    if at is not None:
        k['gaze'] = gaze(B, p, at)
    M = head(l, face, **k) + costume.COSTUMES[wears or l['stage']](B, c)
    return rig.pose(B, M + props.held(B, c, p), p) if p else (l, B, rig.hang(M))


def photo(M, w, h, at=(0, -55, 0), turn=0, up=2, fov=20.5, dist=480, top='#f9f5fa', low='#ddd4e6', ss=2, ink=0.0009):
    """In the studio: the light goes with the camera, a soft spot on the floor."""
    a, e = np.radians(turn), np.radians(up)
    eye = A(at) + dist * A([np.sin(a) * np.cos(e), np.sin(e), np.cos(a) * np.cos(e)])
    go = lambda x, y, z: (x * np.cos(a) + z * np.sin(a), y, z * np.cos(a) - x * np.sin(a))
    f = shoot(
        M,
        at,
        eye,
        fov,
        w,
        h,
        ss=ss,
        sun=go(0.62, 0.65, 0.7),
        facesun=go(0.12, 0.42, 1),
        head=(0, 10, 0),
        amb=(0.98, 0.93, 1.0),
        rim=(0.35, 0.30, 0.35),
        rimw=0.003,
        ink=ink,
    )
    y, x = np.mgrid[0:h, 0:w]
    foot = min(m.pos[:, 1].min() for m in M)
    s = h / 2 / np.tan(np.radians(fov / 2)) / dist
    g = mix(rgb(top), rgb(low), (y / h)[..., None])
    g = g * (
        1
        - 0.28
        * np.exp(-(((x - w / 2) / (17 * s)) ** 2) - ((y - h / 2 - (at[1] - foot) * s + 1.5 * s) / (3.4 * s)) ** 2)[..., None]
        * A([1, 1.1, 0.7])
    )
    return g * (1 - f[..., 3:]) + f[..., :3] * f[..., 3:]
