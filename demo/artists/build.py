#!/usr/bin/python3
"""The finished pictures and models of artists and places, in `pictures` and `models` beside this file.

  build.py                makes again what changed
  build.py --only TEXT ... those whose name contains a text, whether they changed or not; --list tells the names
  build.py --keep         nothing: what changed in the programs makes no difference to what one sees
  build.py --into OUT     for the game's build: makes again what changed, and copies the pictures into OUT/pictures

made.json remembers what each was made from: the rows that describe it, the shapes of all that is on it, and the
programs. So a change of one costume makes only those again on which it is worn.
"""
import argparse
import ast
import hashlib
import json
import os
import re
import shutil
import sys
from multiprocessing import Pool
from pathlib import Path

os.environ.update(OMP_WAIT_POLICY='PASSIVE', OPENBLAS_NUM_THREADS='1')  # several at once: nobody waits by running
sys.dont_write_bytecode = True

HERE = Path(__file__).resolve().parent
sys.path.append(str(HERE.parent / 'music'))

from music import enter_studio

RECORD = HERE / 'made.json'
FOLDERS = ('ground', 'drawing', 'people', 'clothes', 'cast', 'places', 'photographs', 'export')
NEEDS = 'g++ libembree-dev libmeshoptimizer2d fonts-mplus python3-numpy python3-scipy python3-pil'.split()
PROCESSES = 3  # each draws with three threads


def sources():
    """A mark for each file that could change what is made."""
    files = [
        file
        for folder in FOLDERS
        for file in sorted((HERE / folder).iterdir())
        if file.suffix in ('.py', '.cpp', '.h') or file.name == 'artists.json'
    ]
    files.append(HERE.parent / 'master/tables/characters.table')
    return {f'{file.parent.name}/{file.name}': hashlib.sha1(meaning(file).encode()).hexdigest()[:12] for file in files}


def meaning(file):
    """Its text without comments and layout."""
    text = file.read_text('utf-8')
    if file.suffix == '.table':  # only how tall they are
        return ' '.join(re.findall(r'\d+ cm', text))
    if file.suffix in ('.cpp', '.h'):
        return ''.join(re.sub(r'//.*', '', text).split())
    if file.suffix != '.py':
        return text
    tree = ast.parse(text)
    for node in ast.walk(tree):
        if isinstance(node, (ast.Module, ast.FunctionDef, ast.ClassDef)) and ast.get_docstring(node):
            node.body = node.body[1:]
    return repr(shape(tree))


def shape(node):
    """A program's tree without what is empty. Python's own texts of it differ from version to version."""
    if isinstance(node, list):
        return [shape(each) for each in node]
    if not isinstance(node, ast.AST):
        return node
    return type(node).__name__, {name: shape(part) for name, part in ast.iter_fields(node) if part not in (None, [])}


def all_jobs():
    """By their names. These need the packages."""
    from export import models
    from names import check_album, check_artists
    from photographs import album, prints

    check_artists()
    check_album({**album.CARDS, **album.COVERS, **album.MOMENTS})
    return {job.name: job for job in (*prints.jobs(), *models.jobs())}


def work(task):
    """In a process of its own: the mark of a job, and its files if they are to be made."""
    name, makes = task
    work.jobs = getattr(work, 'jobs', None) or all_jobs()
    job = work.jobs[name]
    return name, job.mark(), job.make(HERE / job.folder) if makes else None


def differs(old, new):
    """Corners that moved by less than a hair don't count."""
    return not old or old[0] != new[0] or max(abs(a - b) for a, b in zip(old[1:], new[1:])) > 0.5


class Record:
    """made.json: `sources`, and for each job its `mark`, `folder` and `files`."""

    def __init__(self):
        try:
            known = json.loads(RECORD.read_text()) if RECORD.exists() else {}
        except ValueError as fault:
            sys.exit(f'{RECORD} is damaged ({fault}). Take it as it is on the main branch, then run build.py.')
        self.sources, self.jobs = known.get('sources', {}), known.get('jobs', {})

    def write(self):
        """A row a line, so that changes of several people come together."""
        rows = lambda table: ',\n'.join(f'{json.dumps(name)}: {json.dumps(table[name])}' for name in sorted(table))
        part = RECORD.with_suffix('.part')
        part.write_text(f'{{"sources": {{\n{rows(self.sources)}\n}}, "jobs": {{\n{rows(self.jobs)}\n}}}}\n')
        part.replace(RECORD)

    def is_current(self):
        return self.sources == sources() and all(job['mark'] for job in self.jobs.values())

    def outdated(self, jobs, marks, now, keep=False):
        """The names of the jobs to be done, with what is known `now`; or only takes down that everything is current.
        Until they are done they have no mark, so that a build that was stopped goes on."""
        changed = {file for file in now if self.sources.get(file) != now[file]}
        for name in self.jobs.keys() - jobs.keys():  # nobody wants them any more
            gone = self.jobs.pop(name)
            for file in gone['files']:
                (HERE / gone['folder'] / file).unlink(missing_ok=True)
        self.sources = now
        for name, job in jobs.items():
            row = self.jobs.setdefault(name, dict(mark=None, folder=job.folder, files=[]))
            if keep and row['files']:
                row['mark'] = marks[name]
            elif changed & set(job.programs) or differs(row['mark'], marks[name]):
                row['mark'] = None
        return [name for name in jobs if not self.jobs[name]['mark']]

    def files(self, folder):
        return {file for job in self.jobs.values() if job['folder'] == folder for file in job['files']}


def refresh(record, wanted=None, keep=False):
    """Makes what is wanted, else what grew old."""
    jobs = all_jobs()
    with Pool(PROCESSES, maxtasksperchild=12) as pool:
        if wanted:
            names = [name for name in jobs if any(text in name for text in wanted)]
        else:
            now, tasks = sources(), [(name, False) for name in jobs]
            marks = {name: mark for name, mark, _ in pool.imap_unordered(work, tasks, 2)}
            names = record.outdated(jobs, marks, now, keep)
            record.write()
        for i, (name, mark, files) in enumerate(pool.imap_unordered(work, [(name, True) for name in names])):
            record.jobs[name] = dict(mark=mark, folder=jobs[name].folder, files=files)
            record.write()
            print(f'{i + 1}/{len(names)} {name}', flush=True)


def copy(files, out):
    """Into the game's content, without what only demo/art needs. What has gone here goes there, too."""
    files = {file for file in files if not file.startswith('photo/')}
    known = out / 'artists.files'
    for old in set(json.loads(known.read_text()) if known.exists() else ()) - files:
        (out / 'pictures' / old).unlink(missing_ok=True)
    for name in files:
        source, copied = HERE / 'pictures' / name, out / 'pictures' / name
        if not copied.exists() or copied.read_bytes() != source.read_bytes():
            copied.parent.mkdir(parents=True, exist_ok=True)
            shutil.copyfile(source, copied)
    known.write_text(json.dumps(sorted(files)))


def build(record, out):
    """For the game's build: without the packages everything stays as it is, and that is said."""
    if not record.is_current():
        try:
            refresh(record)
        except (ImportError, FileNotFoundError) as fault:
            print(
                f'{HERE}: the artists changed, but their pictures and models stay as they are ({fault}). '
                f'To make them: apt install {" ".join(NEEDS)}, then {HERE}/build.py',
                file=sys.stderr,
            )
    copy(record.files('pictures'), out)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument('--only', nargs='+')
    options.add_argument('--list', action='store_true')
    options.add_argument('--keep', action='store_true')
    options.add_argument('--into', type=Path)
    options = options.parse_args()
    if not options.into:
        enter_studio(NEEDS)
    record = Record()
    if options.list:
        print('\n'.join(all_jobs()))
    elif options.into:
        build(record, options.into)
    else:
        refresh(record, options.only, options.keep)


if __name__ == '__main__':
    main()
