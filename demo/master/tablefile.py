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

    def __new__(cls, text, place, column):
        cell = super().__new__(cls, text)
        cell.place, cell.column = place, column
        return cell

    def read(self, how):
        """What how() makes of the text."""
        try:
            return how(str(self))
        except ValueError:
            raise TableError(f"{self.place}: {self.column}: '{self}' can't be read") from None

    def look_up(self, entries, name):
        """What these have under this id; `name` is how people know them."""
        if self not in entries:
            raise TableError(f"{self.place}: {self.column}: {name} has no {self}")
        return entries[self]

    def __int__(self):
        return self.read(int)

    def __float__(self):
        return self.read(float)

    def replace(self, *words):
        return Cell(super().replace(*words), self.place, self.column)


class Row(dict):
    def __init__(self, values, place):
        super().__init__(values)
        self.place = place

    def where(self, column):
        cell = self.get(column)
        return f"{cell.place}: {cell.column}" if isinstance(cell, Cell) else f"{self.place}: {column}"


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
            tables[name].append(Row({column: Cell(cell, place, column) for column, cell in zip(columns, cells)}, place))
    return tables
