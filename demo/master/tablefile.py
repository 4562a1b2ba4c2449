"""Reads the tables: text files with sections, a line of column names, and one row a line.

    [items]
    id        | category | name
    ITEM_GOLD | currency | Gold
"""
import pathlib


class TableError(Exception):
    """Says what is wrong, with file and line."""


class Row(dict):
    """A row that knows where it was written."""

    def __init__(self, values, place):
        super().__init__(values)
        self.place = place


def read_tables(folder):
    tables = {}
    for path in sorted(pathlib.Path(folder).glob("*.table")):
        name = columns = None
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            line, place = line.strip(), f"{path.name}:{number}"
            if not line or line.startswith("#"):
                continue
            if line.startswith("["):
                name, columns = line.strip("[]"), None
                if name in tables:
                    raise TableError(f"{place}: the table {name} exists already")
                tables[name] = []
                continue
            cells = [cell.strip() for cell in line.split("|")]
            if columns is None:
                columns = cells
                continue
            if len(cells) > len(columns):
                raise TableError(f"{place}: {len(cells)} cells for {len(columns)} columns")
            cells += [""] * (len(columns) - len(cells))
            tables[name].append(Row(zip(columns, cells), place))
    return tables
