#!/usr/bin/env python3
"""Each example in the README and in the headers is cut from code that is built: this finds the lines that aren't.

Headers indent their examples further than the text around them. An example may leave out what isn't its subject:
attributes of an element, and anything where it says "...". What no other code holds can be put into Examples.cpp.
"""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent.parent
CODE = {'.h', '.cpp'}
SCENES = {'.xml'}
OTHERS = {'.clip', '.tour', '.table', '.json'}


def plain(text):
    return re.sub(r'\s+', ' ', text).strip()


def elements(text):
    """Each element of a scene file as its tag and the names of its attributes: an example may have values of its own."""
    return [(tag, set(re.findall(r'([\w.-]+)="', rest)))
            for tag, rest in re.findall(r'<(\w+)((?:\s+[\w.-]+="[^"]*")*)\s*/?>', text)]


def read_all():
    code, scenes, others = [], {}, []
    for folder in ('engine', 'game', 'main', 'demo', 'tests', 'bench', 'assets'):
        for file in (ROOT / folder).rglob('*'):
            if file.suffix in CODE:
                text = re.sub(r'(?<![:"])//.*', '', file.read_text())
                code.append(text)
                text = ' '.join(re.findall(r'R"\w*\((.*?)\)\w*"', text, re.S))  # scenes within tests
            elif file.suffix in SCENES | OTHERS:
                text = file.read_text()
                if file.suffix in OTHERS: others.append(text)
            else:
                continue
            for tag, attributes in elements(text): scenes.setdefault(tag, []).append(attributes)
    return code, scenes, others


def examples():
    """Each line of code as its file, its number and its text."""
    is_code = False
    for number, line in enumerate((ROOT / 'README.md').read_text().split('\n'), 1):
        if line.startswith('```'): is_code = not is_code
        elif is_code and line.strip(): yield ROOT / 'README.md', number, line.strip()
    for folder in ('engine', 'game', 'main', 'demo'):
        for file in sorted((ROOT / folder).rglob('*.h')):
            for number, line in enumerate(file.read_text().split('\n'), 1):
                found = re.match(r'\s*//   +(\S.*)', line)
                if found and re.search(r'<\w|[;{}](\s|$)', found[1]): yield file, number, found[1]  # others are words


def main():
    code, scenes, others = read_all()
    everything = plain(' '.join(code + others))
    found = False
    for file, number, example in examples():
        for part in re.split(r'\s{3,}', re.sub(r'\s+(//|#) .*', '', example)):
            if part[0] == '<':
                wrong = [f'no <{tag}> has all of: {", ".join(sorted(wanted))}' for tag, wanted in elements(part)
                         if (wanted or tag[0].isupper()) and not any(wanted <= real for real in scenes.get(tag, []))]
            elif file.suffix == '.md' or re.search('[;{}]$', part):
                wrong = [f'no code has: {piece}' for piece in (plain(each).rstrip(';') for each in part.split('...'))
                         if piece not in everything]
            else:
                continue  # a word about the code
            for each in wrong: print(f'{file.relative_to(ROOT)}:{number}: {each}')
            found = found or bool(wrong)
    if found: print('Cut these examples from code that is built, or build them in tests/examples/Examples.cpp.')
    return found


sys.exit(main())
