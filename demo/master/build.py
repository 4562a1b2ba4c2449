#!/usr/bin/env python3
"""Builds the demo world's data from its tables: build.py OUT_DIR

OUT_DIR/master/master.json  the master document, as the game receives it
OUT_DIR/master/world.json   the same tables with what only the server may know
OUT_DIR/data/Master_*.json  the game's tables of pictures and sounds
"""
import json
import pathlib
import re
import sys

sys.path.append(str(pathlib.Path(__file__).parent.parent / "sounds"))

from client import client_tables
from expand import expand
from tablefile import TableError, read_tables

HERE = pathlib.Path(__file__).parent
KINDS = {  # kinds of reward and the table their ids come from
    "card": "cards", "piece": "cards", "item": "items", "title": "titles", "story": "stories",
    "characterVoice": "characterVoices", "group": "groupObjects",
    "orb": None, "freeOrb": None, "paidOrb": None, "characterExp": None,
}
DATE = re.compile(r"@(month|week)([+-]\d+[md])*|\d{4}-\d\d-\d\d(T[\d:]+([+-]\d\d:\d\d|Z))?")


class Column:
    def __init__(self, spec):
        match = re.fullmatch(r"([!=]?)(\w+)(?::(\w+))?(>{0,2})(\w*)", spec)
        mark, self.name, kind, arrow, target = match.groups()
        self.private, self.short, self.kind = mark == "!", mark == "=", kind or "plain"
        self.table = target if arrow == ">" else None
        self.reward_kind = target if arrow == ">>" else None

    def value(self, text, texts):
        if self.kind in ("int", "flag"):
            return bool(text) if self.kind == "flag" else int(text or 0)
        if self.kind == "float":
            return float(text or 0)
        if self.kind == "text":
            return texts.key(text)
        if self.kind == "date" and text and not DATE.fullmatch(text):
            raise ValueError("is no date")
        return str(text)


class Texts:
    """Words for the player, each kept once under a key made of its beginning."""

    def __init__(self):
        self.keys = {}

    def key(self, words):
        if not words:
            return ""
        if words not in self.keys:
            key = "TEXT_" + re.sub(r"\W+", "_", words).upper()[:40].strip("_")
            while key in self.keys.values():
                key += "_"
            self.keys[words] = key
        return self.keys[words]

    def rows(self):
        return [{"id": key, "ja": words} for words, key in self.keys.items()]


def read_schema():
    """The columns of the finished tables, and the names of all that may be written."""
    lines = (line for line in (HERE / "schema.txt").read_text("utf-8").splitlines()
             if line.strip() and not line.startswith("#"))
    schema, name = {}, None
    for line in lines:
        words = line.split()
        if not line.startswith(" "):
            name, schema[words[0]] = words[0], []
            words = words[1:]
        schema[name] += [Column(word) for word in words]
    known = {name.lstrip("!="): {column.name for column in columns} for name, columns in schema.items()}
    return {name: [column for column in columns if not column.short]
            for name, columns in schema.items() if name[0] != "="}, known


def convert(schema, tables, texts):
    """Rows with values of the right types."""
    result, mistakes = {}, []
    for name, columns in schema.items():
        result[name] = []
        for number, row in enumerate(tables.get(name.lstrip("!"), []), 1):
            row.setdefault("id", f"{name}_{number}")
            entry = {}
            for column in columns:
                try:
                    entry[column.name] = column.value(row.get(column.name, ""), texts)
                except ValueError:
                    mistakes.append(f"{row.where(column.name)}: '{row[column.name]}' is not of the kind {column.kind}")
            result[name].append(entry)
    if mistakes:
        raise TableError("\n".join(mistakes))
    return result


def check(schema, tables, document):
    """Every id that a row names exists, and none exists twice."""
    ids = {name: {row.get("id") for row in rows} | {row.get("group_id") for row in rows}
           for name, rows in document.items()}
    ids["screens"] = {file.stem for file in (HERE.parent.parent / "assets/scenes").iterdir()}
    ids["episodes"] = {sheet.parent.name for sheet in (HERE.parent / "stories").glob("*/Start.tsv")}
    mistakes = []
    for name, columns in schema.items():
        seen = set()
        for row, entry in zip(tables.get(name.lstrip("!"), []), document[name]):
            def wrong(column, what):
                mistakes.append(f"{row.where(column)}: {what}")
            if "id" in entry:
                if entry["id"] in seen:
                    wrong("id", f"{entry['id']} exists twice")
                seen.add(entry["id"])
            for column in columns:
                value = entry[column.name]
                if column.table and value and value not in ids[column.table]:
                    wrong(column.name, f"{column.table} has no {value}")
                if column.reward_kind:
                    kind = entry[column.reward_kind]
                    if kind not in KINDS or KINDS[kind] and value not in ids[KINDS[kind]]:
                        wrong(column.name, f"no reward {kind} {value}")
                    count = "count" if "count" in entry else "reward_count"
                    if not entry[count]:
                        wrong(count, "a reward of nothing")
    return mistakes


def missing_pictures(*documents):
    """Addresses of pictures that neither demo/art nor demo/artists makes."""
    sys.path.append(str(HERE.parent / "art"))
    from draw.catalogue import names, photographs
    asked = {address for document in documents for address in re.findall(r'"pictures/([^"]+)"', document)}
    return [f"demo/art and demo/artists have no picture {name}" for name in sorted(asked - set(names()) - {file.rsplit(".", 1)[0] for file in photographs()})]


def write(path, value):
    """Leaves an unchanged file alone, so that nothing behind it is built again."""
    text = json.dumps(value, ensure_ascii=False, separators=(",", ":"))
    path.parent.mkdir(parents=True, exist_ok=True)
    if not path.exists() or path.read_text("utf-8") != text:
        path.write_text(text, "utf-8")


def build(out):
    schema, known = read_schema()
    tables, texts = read_tables(HERE / "tables", known), Texts()
    expand(tables, HERE.parent, out)
    document = convert(schema, tables, texts)
    art = json.loads((HERE.parent / "artists/cast/artists.json").read_text("utf-8"))
    client = client_tables(tables, art, texts.key)
    document["texts"] = texts.rows()
    guide = (HERE.parent.parent / "assets/data/Master_AssetTutorial.json").read_text("utf-8")
    mistakes = check(schema, tables, document) + missing_pictures(json.dumps([document, client]), guide)
    if mistakes:
        raise TableError("\n".join(mistakes))

    public = {name: [{column.name: row[column.name] for column in schema[name] if not column.private} for row in rows]
              for name, rows in document.items() if not name.startswith("!")}
    write(out / "master/master.json", public)
    write(out / "master/world.json", {name.lstrip("!"): rows for name, rows in document.items()})
    for name, rows in client.items():
        write(out / f"data/{name}.json", {"param": rows})


if __name__ == "__main__":
    try:
        build(pathlib.Path(sys.argv[1]))
    except TableError as error:
        sys.exit(f"The demo world's tables have mistakes:\n{error}")
