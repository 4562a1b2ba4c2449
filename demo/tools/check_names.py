#!/usr/bin/env python3
"""Stops the build when a picture or a text is named that isn't there, or a text is there that nobody names:
check_names.py PICTURES ASSETS FILE_OR_FOLDER..."""
import json
import re
import sys
import xml.etree.ElementTree as xml
from collections import defaultdict
from pathlib import Path

SOURCES = {".xml", ".clip", ".json", ".cpp", ".h"}


def read(places):
    """The sources by their names."""
    files = (file for place in places for file in (sorted(place.rglob("*")) if place.is_dir() else [place]))
    return {file: file.read_text("utf-8") for file in files if file.suffix in SOURCES}


def named_pictures(sources):
    for file, text in sources.items():
        for number, line in enumerate(text.split("\n"), 1):
            # Whole names only: "pictures/type/" is the beginning of one that the game completes.
            for name in re.findall(r'"pictures/([\w/]*\w)"', line):
                yield name, f"{file}:{number}"


def completed_pictures(sources):
    """Names like pictures/item/{coin}, with what the uses of their template say."""
    defaults, uses, incomplete = {}, defaultdict(list), []

    def visit(element, file, template):
        if element.tag == "template":
            template = element.get("name")
            defaults[template] = element.attrib
            uses[template].append(({}, None, file))
        else:
            uses[element.tag].append((element.attrib, template, file))
            for value in element.attrib.values():
                if template and re.fullmatch(r"pictures/[\w/]*\{.*", value):
                    incomplete.append((value, template))
        for child in element:
            visit(child, file, template)

    def complete(text, template, file):
        parameters = re.findall(r"\{(\w+)\}", text)
        if not parameters or not template:
            yield text, file
            return
        for attributes, outer, place in uses[template]:
            said = defaults[template] | attributes
            if all(said.get(each) for each in parameters):  # the game's code names the others
                yield from complete(re.sub(r"\{(\w+)\}", lambda each: said[each[1]], text), outer, place)

    for file, text in sources.items():
        if file.suffix == ".xml":
            visit(xml.fromstring(text), file, None)
    for text, template in incomplete:
        for name, file in complete(text, template, None):
            yield name.removeprefix("pictures/"), f"{file}, template {template}"


def unnamed_texts(table, sources):
    others = "\n".join(text for file, text in sources.items() if file != table)
    words = set(re.findall(r"\w+", others))
    beginnings = tuple(re.findall(r'"(\w+_\d*)" \+', others))
    return [key for key in json.loads(sources[table]) if key not in words and not key.startswith(beginnings)]


def missing_texts(table, sources):
    """Whole keys that the table lacks, and where they are named: players would read the key."""
    known = json.loads(sources[table])
    whole = re.compile(r'"(UI_TEXT_\w*[^\W_]|DG?\d\d_\w+_(?:TITLE|TEXT|BUTTON\d))"(?! \+)')
    return {key: file for file, text in sources.items() for key in whole.findall(text) if key not in known}


def main():
    pictures, assets, *places = map(Path, sys.argv[1:])
    sources = read([assets, *places])
    missing = {}
    for name, where in [*named_pictures(sources), *completed_pictures(sources)]:
        if not any((pictures / f"{name}{ending}").exists() for ending in (".png", ".jpg")):
            missing.setdefault(name, where)
    for name, where in missing.items():
        print(f"{where}: there is no picture 'pictures/{name}'; demo/art/draw/catalogue.py and demo/artists/photographs/album.py list all", file=sys.stderr)
    table = assets / "data/TextTable.json"
    unnamed = unnamed_texts(table, sources)
    for key in unnamed:
        print(f"{table}: nobody shows '{key}'; delete it", file=sys.stderr)
    lacking = missing_texts(table, sources)
    for key, file in lacking.items():
        print(f"{file}: {table} has no text '{key}'", file=sys.stderr)
    sys.exit(bool(missing or unnamed or lacking))


if __name__ == "__main__":
    main()
