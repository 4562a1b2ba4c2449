#!/usr/bin/python3
"""The artists as models, in models/: demo/artists/models.py [WORD ...] makes again those whose scripts have changed.

With words only what has one of them in its name. The game's own build takes the finished files: nobody needs what this needs
(Debian's python3-numpy python3-scipy python3-pil libmeshoptimizer2d g++).
"""
import hashlib, json, os, sys
from concurrent.futures import ProcessPoolExecutor

os.environ['OMP_NUM_THREADS'] = '1'  # each model has a process of its own
sys.dont_write_bytecode = True
HERE = os.path.dirname(os.path.abspath(__file__))
OUT = HERE + '/models/'

BOTH = 'export/glb ground/curves ground/meshes people/skeleton cast/person cast/artists people/hairstyles people/hair'.split()
SOURCES = dict(
    head=BOTH + 'people/head export/moves people/poses clothes/headwear'.split(),
    dress=BOTH + 'clothes/fabric clothes/garments clothes/costumes people/body'.split(),
    held=BOTH + 'export/held people/head export/moves people/poses cast/props clothes/headwear'.split(),
)
EVERYDAY = ('school', 'everyday')  # beside what they wear on stage


def cards():
    """What the artists of the cards wear; a dress in colours of its own has a model of its own."""
    from photographs import album

    out = {}
    for card, row in album.CARDS.items():
        who, dress, colours = (row['who'][0].get(name) for name in ('name', 'wears', 'colours'))
        if card.startswith('card_'):
            out[card] = dict(
                model=who, dress=dress + (f'_{card[5:]}' if colours else ''), place=row['place'], sewn=(dress, colours)
            )
    return out


def rows():
    """File: what it is made of, and the mark of all that it depends on."""
    from export import held

    artists = json.load(open(HERE + '/cast/artists.json'))['artists']
    text = lambda names: ''.join(open(f'{HERE}/{n}.py').read() for n in names)
    worn = cards()
    common = {kind: text(names) for kind, names in SOURCES.items()}
    for a in artists:
        who = a['name'].split()[0].lower()
        sewn = {d: (d, None) for d in (a['look']['stage'], *EVERYDAY)} | {
            c['dress']: c['sewn'] for c in worn.values() if c['model'] == who
        }
        for dress, how in {None: None, **sewn}.items():
            mark = hashlib.sha1((common['dress' if dress else 'head'] + json.dumps([a, how])).encode()).hexdigest()[:16]
            yield f'{who}_{dress}' if dress else who, who, how, mark
        if who in held.WHO:
            yield f'{who}_held', who, 'held', hashlib.sha1(
                (common['held'] + json.dumps([a, held.WHO[who]])).encode()
            ).hexdigest()[:16]


def make(who, how, path):
    import warnings

    warnings.simplefilter('ignore')
    from export import glb, held

    part = f'{path}.part{os.getpid()}'
    if how == 'held':
        held.held_file(who, part)
    elif how:
        glb.dress_file(who, how[0], part, how[1])
    else:
        glb.head_file(who, part)
    os.replace(part, path)


def main(words):
    os.makedirs(OUT, exist_ok=True)
    record = OUT + 'made.json'
    made = json.load(open(record)) if os.path.exists(record) else {}
    json.dump(
        {k: {n: c[n] for n in ('model', 'dress', 'place')} for k, c in cards().items()},
        open(OUT + 'cards.json', 'w'),
        indent=0,
    )
    new = [
        r
        for r in rows()
        if (not words or any(w in r[0] for w in words))
        and not (made.get(r[0]) == r[3] and os.path.exists(f'{OUT}{r[0]}.glb'))
    ]
    with ProcessPoolExecutor(os.cpu_count() // 2) as pool:
        jobs = [(r, pool.submit(make, r[1], r[2], f'{OUT}{r[0]}.glb')) for r in new]
        for (name, _, _, mark), job in jobs:
            job.result()
            made[name] = mark
            print(name, os.path.getsize(f'{OUT}{name}.glb') // 1024, 'KB', flush=True)
            json.dump(made, open(record, 'w'), indent=0, sort_keys=True)


if __name__ == '__main__':
    main(sys.argv[1:])
