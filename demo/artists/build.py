#!/usr/bin/python3
"""The finished pictures of artists and places, which lie in `pictures` beside this file.

  build.py                draws again what changed
  build.py --only TEXT ... those whose name contains one of the texts, whether they changed or not; --list tells the names
  build.py --keep         nothing: what changed in the programs makes no difference to the pictures
  build.py --into OUT     for the build: draws again what changed, and copies everything into OUT/pictures

Each picture remembers what it was made from (pictures/made.json): the row that describes it, the programs that draw, and the
shapes of all that is on it. So a change of one costume draws only those again on which it is worn.
"""
import argparse, ast, hashlib, json, os, shutil, sys
from pathlib import Path

os.environ.update(
    OMP_WAIT_POLICY='PASSIVE', OPENBLAS_NUM_THREADS='1'
)  # several pictures at once: nobody waits by running

sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
PICTURES, RECORD = HERE / 'pictures', HERE / 'pictures' / 'made.json'
HEIGHTS = HERE.parent / 'master' / 'tables' / 'characters.table'
DRAWN_BY = 'ground drawing people clothes cast places photographs'.split()
NEEDS = 'g++ libembree-dev libmeshoptimizer2d fonts-mplus python3-numpy python3-scipy python3-pil'
JOBS = 3
# Programs that a picture depends on beside the shapes that it shows.
PLACES = [
    'ground/records.py',
    'drawing/developing.py',
    'drawing/pictures.py',
    'drawing/tracing.py',
    'drawing/tracing.cpp',
]
DRAWING = [*PLACES, 'ground/meshes.py', 'drawing/figures.py', 'drawing/figures.cpp']


def sources():
    """One mark for everything that could change a picture."""
    total = hashlib.sha1()
    files = [
        path
        for folder in DRAWN_BY
        for path in (HERE / folder).iterdir()
        if path.suffix in ('.py', '.cpp') or path.name == 'artists.json'
    ]
    for path in sorted([*files, HEIGHTS]):
        total.update(path.name.encode() + path.read_bytes())
    return total.hexdigest()


def program(*names):
    """The text of programs without their comments."""
    text = ''
    for name in names:
        source = (HERE / name).read_text()
        if name.endswith('.py'):
            tree = ast.parse(source)
            for node in ast.walk(tree):
                if isinstance(node, (ast.Module, ast.FunctionDef, ast.ClassDef)) and ast.get_docstring(node):
                    node.body = node.body[1:]
            source = ast.dump(tree)
        text += source
    return text


# ---- what is drawn: each job makes files ----


class Jobs:
    """All that needs the drawing packages."""

    def __init__(self):
        from cast.artists import ARTISTS
        from photographs import album, camera, portraits
        from places import scenery, sets

        self.album, self.camera, self.portraits, self.artists = album, camera, portraits, ARTISTS
        self.scenery, self.sets = scenery, sets
        # Home shows the artist of a card where and in which light the card was taken.
        grounds = dict.fromkeys(
            [*sets.STORIES, *(row['place'] for id, row in album.CARDS.items() if id.startswith('card_'))]
        )
        self.names = [
            *album.CARDS,
            *(f'cover {n}' for n in album.COVERS),
            *(f'artist {n}' for n in self.artists),
            *(f'place {n}' for n in grounds),
        ]

    # Of what: a mark for texts, and some sums over all corners that change with any of them.
    def mark(self, name):
        import numpy as np

        kind, _, what = name.rpartition(' ')
        text, sums = '', np.zeros(6)

        def add(points, colours):
            n = np.arange(len(points)) + len(points)
            sums[:3] += np.sin(n * 1.7) @ points
            sums[3:] += 30 * (np.sin(n * 2.3) @ colours[:, :3])

        def shapes(place):
            for part in place.parts:
                add(part.corners[:, :3], part.corners[:, 6:])

        if kind in ('', 'cover'):
            row = self.row(name)
            lens = self.camera.camera_at(row['who'][0]['at'] if row['who'] else (0, 0, 60), **row['view'])
            cast = self.camera.people(row['who'], lens.eye)
            for meshes, _ in cast:
                for m in meshes:
                    add(m.points, m.lit)
            shapes(self.camera.scenery(row, lens, (), 1))
            place, light = row['place'].split('/')
            text = repr([(k, v) for k, v in row.items() if k != 'who']) + repr(self.scenery.weather(place, light))
            text += program('photographs/camera.py', 'photographs/effects.py', 'places/sky.py', *DRAWING)
        elif kind == 'artist':
            for mood in self.portraits.MOODS:
                for m in self.portraits.person(what, None, self.portraits.REST[what], self.portraits.MOODS[mood]):
                    add(m.points, m.lit)
            text = program(
                'photographs/portraits.py',
                'ground/meshes.py',
                'ground/records.py',
                'drawing/figures.py',
                'drawing/figures.cpp',
            )
        else:
            place, light = what.split('/')
            rows = self.sets.PLACES[place]
            shapes(self.scenery.furnished(rows, self.scenery.Camera(rows['eye'], rows['at'], rows['fov']), 1))
            text = repr(self.sets.STORIES.get(what, {})) + repr(self.scenery.weather(place, light))
            text += program('places/scenery.py', 'places/sky.py', *PLACES)
        return [
            hashlib.sha1(text.replace(str(HERE), '').encode()).hexdigest()[:16],
            *(round(float(v), 1) for v in sums),
        ]

    def row(self, name):
        kind, _, what = name.rpartition(' ')
        return (self.album.COVERS if kind else self.album.CARDS)[what]

    def make(self, name):
        kind, _, what = name.rpartition(' ')
        return {'': self.card, 'cover': self.cover, 'artist': self.artist, 'place': self.scene}[kind](what)

    def card(self, id):
        from people.head import FACES

        row = self.album.CARDS[id]
        shot = self.camera.Photograph(row, 1024, 1536, 2, 0.5, 7)
        im = shot.develop()
        mouth = 'calm' if FACES[row['who'][0]['face']]['mouth'] == 'a' else 'a'
        file = f'card/{id}_'
        return [
            photo(file + 'full', im),
            patch(file + 'full_blink', shot.patch(im, eye='shut')),
            patch(file + 'full_talk', shot.patch(im, mouth=mouth)),
            photo(file + 'icon', shot.icon(im), 92),
            photo(file + 'cutin', shot.strip(im)),
        ]

    def cover(self, name):
        row = self.album.COVERS[name]
        return [photo(name, self.camera.Photograph(row, *row['size'], 2, 0.5, 7).develop())]

    def artist(self, who):
        import numpy as np
        from scipy.ndimage import gaussian_filter, maximum_filter

        s, id = self.portraits, self.artists[who]['id']
        out = [photo(f'character/{id}_icon', s.portrait(who, self.artists[who]['unit']), 92)]
        part = s.face_at(who)
        for mood in s.MOODS:
            file = f'character/{id}_stand' + f'_{mood}' * (mood != 'normal')
            whole = s.figure(who, mood)
            out.append(cutout(file, whole))
            h, w = whole.shape[:2]
            x0, y0, x1, y1 = (int(round(q * n)) for q, n in zip(part, (w, h, w, h)))
            old = whole[y0:y1, x0:x1]
            for move, change in (('blink', dict(eye='shut')), ('talk', dict(mouth='i' if mood == 'smile' else 'a'))):
                new = s.figure(who, mood, part=part, **change)
                a = gaussian_filter(maximum_filter((np.abs(new - old)[..., :3].max(-1) > 0.03) * 1.0, 7), 1.5)
                im = np.zeros((h, w, 4))
                im[y0:y1, x0:x1] = (
                    np.dstack([new[..., :3], np.clip(a * 1.6, 0, 1) * new[..., 3]]) * (a > 0.01)[..., None]
                )
                out.append(patch(f'{file}_{move}', im))
        return out

    def scene(self, what):
        out = []
        for wide, (w, h) in (('', (720, 1280)), ('wide/', (1280, 720))):
            layers, light = self.scenery.empty_place(what, w, h, 9)
            file = f'place/{what}/{wide}'
            out += [
                photo(file + 'far', layers[0][..., :3]),
                cutout(file + 'middle', layers[1]),
                cutout(file + 'near', layers[2]),
            ]
            if not wide:
                fields = dict(sun=light.sun, lit=light.lit, amb=light.shade, rim=light.rim, rim2=light.rim2)
                lamp = {name: [round(float(x), 3) for x in value] for name, value in fields.items()}
                target = PICTURES / f'place/{what}/light.json'
                target.write_text(json.dumps(lamp) + '\n')
                out.append(f'place/{what}/light.json')
        return out


# ---- files ----


def pixels(im):
    from PIL import Image
    import numpy as np

    return Image.fromarray((np.clip(im, 0, 1) * 255 + 0.5).astype('u1'))


def target(name):
    path = PICTURES / name
    path.parent.mkdir(parents=True, exist_ok=True)
    return path


def photo(name, im, quality=86):
    pixels(im).save(target(name + '.jpg'), quality=quality, optimize=True, progressive=False)
    return name + '.jpg'


def patch(name, im):
    pixels(im).save(target(name + '.png'), optimize=True)
    return name + '.png'


def cutout(name, im):
    """A JPEG, followed by a grey PNG of how opaque it is: a quarter of what one PNG needs. The game reads both."""
    import io
    import numpy as np
    from scipy.ndimage import gaussian_filter

    a, c = im[..., 3:], im[..., :3]
    spread = lambda r: gaussian_filter(c * a, (r, r, 0)) / np.maximum(gaussian_filter(a, (r, r, 0)), 1e-4)
    inside = gaussian_filter(a, (4, 4, 0)) > 0.02
    c = np.where(a > 0.02, c, np.where(inside, spread(4), 0.5))  # edges keep their colour below what is clear
    file, mask = io.BytesIO(), io.BytesIO()
    pixels(c).save(file, 'JPEG', quality=86, optimize=True)
    pixels(np.where(a < 0.012, 0, a)[..., 0]).save(mask, 'PNG', optimize=True)
    target(name + '.jpg').write_bytes(file.getvalue() + mask.getvalue())
    return name + '.jpg'


# ---- which ones ----


def differs(old, new):
    return not old or old[0] != new[0] or max(abs(a - b) for a, b in zip(old[1:], new[1:])) > 0.5


def work(task):
    """In a process of its own: the mark of a job, or its files."""
    name, draws = task
    jobs = work.jobs = getattr(work, 'jobs', None) or Jobs()
    return name, jobs.mark(name), jobs.make(name) if draws else None


def refresh(made, wanted=None, keeps=False):
    """Draws again what changed, or what is wanted; or only takes down that nothing needs it."""
    from multiprocessing import Pool

    jobs = Jobs()
    names = [n for n in jobs.names if not wanted or any(text in n for text in wanted)]
    with Pool(JOBS, maxtasksperchild=12) as pool:
        if not wanted:
            marks = {n: mark for n, mark, _ in pool.imap_unordered(work, [(n, False) for n in names], 2)}
            if keeps:
                made.update({n: {**made[n], 'from': marks[n]} for n in names if n in made})
            names = [n for n in names if differs(made.get(n, {}).get('from'), marks[n])]
        for i, (name, mark, files) in enumerate(pool.imap_unordered(work, [(n, True) for n in names], 1)):
            made[name] = {'from': mark, 'files': files}
            print(f'{i + 1}/{len(names)} {name}', flush=True)
            write(made)
    for name in set(made) - set(jobs.names) - {''}:
        del made[name]
    if not wanted:
        made[''] = sources()
        write(made)


def write(made):
    RECORD.parent.mkdir(exist_ok=True)
    part = RECORD.with_suffix('.part')
    part.write_text('{\n' + ',\n'.join(f'{json.dumps(n)}: {json.dumps(made[n])}' for n in sorted(made)) + '\n}\n')
    part.replace(RECORD)


def copy(made, out):
    """Into the game's content, without what only demo/art needs. What has gone here goes there, too."""
    files = {f for job in made.values() if isinstance(job, dict) for f in job['files'] if not f.startswith('photo/')}
    known = out / 'artists.files'
    for old in set(json.loads(known.read_text()) if known.exists() else ()) - files:
        (out / 'pictures' / old).unlink(missing_ok=True)
    for name in files:
        source, copied = PICTURES / name, out / 'pictures' / name
        if not copied.exists() or copied.read_bytes() != source.read_bytes():
            copied.parent.mkdir(parents=True, exist_ok=True)
            shutil.copyfile(source, copied)
    known.write_text(json.dumps(sorted(files)))


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument('--only', nargs='+')
    options.add_argument('--list', action='store_true')
    options.add_argument('--keep', action='store_true')
    options.add_argument('--into', type=Path)
    options = options.parse_args()
    made = json.loads(RECORD.read_text()) if RECORD.exists() else {}
    if options.list:
        print('\n'.join(Jobs().names))
    elif not options.into:
        refresh(made, options.only, options.keep)
    else:
        seen = options.into / 'artists.seen'  # sources that changed no picture are looked at once
        if sources() not in (made.get(''), seen.read_text() if seen.exists() else ''):
            try:
                refresh(made)
                seen.write_text(sources())
            except (ImportError, FileNotFoundError) as fault:
                print(
                    f'{HERE}: the artists changed, but their pictures stay as they are ({fault}). To draw them: apt install {NEEDS}',
                    file=sys.stderr,
                )
        copy(made, options.into)


if __name__ == '__main__':
    main()
