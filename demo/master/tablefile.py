"""Reads the tables: text files with sections, a line of column names, and one row a line.

    [items]
    id        | category | name
    ITEM_GOLD | currency | Gold
"""
import pathlib


class TableError(ValueError):
    """Says what is wrong, with file and line."""


class Cell(str):
    """A text that knows where it was written, also in the rows that the build makes of it."""

    def __new__(cls, text, place):
        cell = super().__new__(cls, text)
        cell.place = place
        return cell

    def read(self, how):
        """What how() makes of the text."""
        try:
            return how(str(self))
        except ValueError:
            raise TableError(f"{self.place}: '{self}' can't be read") from None

    def look_up(self, entries, name):
        """What these have under this id; `name` is how people know them."""
        if self not in entries:
            raise TableError(f"{self.place}: {name} has no {self}")
        return entries[self]

    def __int__(self):
        return self.read(int)

    def __float__(self):
        return self.read(float)


class Row(dict):
    def __init__(self, values, place):
        super().__init__(values)
        self.place = place

    def __missing__(self, column):
        raise TableError(f"{self.place}: there is no {column}")

    def where(self, column):
        return getattr(self.get(column), "place", f"{self.place}: {column}")


def read_tables(folder, known):
    """known: the columns that each table may have."""
    tables = {}
    for path in sorted(pathlib.Path(folder).glob("*.table")):
        name = columns = None
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            line, place = line.strip(), f"{path.name}:{number}"
            if not line or line.startswith("#"):
                continue
            if line.startswith("["):
                name, columns = line.strip("[]"), None
                if name not in known:
                    raise TableError(f"{place}: schema.txt has no table {name}")
                if name in tables:
                    raise TableError(f"{place}: the table {name} exists already")
                tables[name] = []
                continue
            cells = [cell.strip() for cell in line.split("|")]
            if columns is None:
                columns = cells
                if unknown := [column for column in columns if column not in known.get(name, ())]:
                    raise TableError(f"{place}: {name} has no column {', '.join(unknown)} in schema.txt")
                continue
            if len(cells) > len(columns):
                raise TableError(f"{place}: {len(cells)} cells for {len(columns)} columns")
            cells += [""] * (len(columns) - len(cells))
            row = {column: Cell(cell, f"{place}: {column}") for column, cell in zip(columns, cells)}
            tables[name].append(Row(row, place))
    return tables
