#!/usr/bin/env python3
"""Who mistypes something in the demo world's tables is told where: tables_test.py CONTENT"""
import os
import sys
import tempfile
import unittest
from pathlib import Path
from unittest.mock import patch

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../demo/master"))
import build  # noqa: E402
from tablefile import Cell, TableError, read_tables  # noqa: E402

CONTENT = Path(sys.argv.pop()).resolve()  # has the charts


class TablesTest(unittest.TestCase):
    def test_mistakes_are_told_with_their_place(self):
        for table, column, text, complaint in (
            *((table, column, "nope", ".*nope") for table, column in (
                ("start", "count"), ("news", "open_at"), ("players", "title"),
                ("cardPowers", "stamina"), ("guests", "artist"), ("rankRewards", "object_id"),  # of which rows are made
                ("skillKinds", "duration"), ("orders", "steps"), ("gachaBackgrounds", "card_id"), ("songs", "id"),
                ("items", "scene_id"), ("stories", "id"),  # which lie beside the tables
            )),
            ("rankingRewards", "count", "", "a reward of nothing"),
        ):
            tables = read_tables(build.HERE / "tables", build.read_schema()[1])
            row = tables[table][0]
            row[column] = Cell(text, f"{row.place}: {column}")
            with self.subTest(f"{table}: {column}"), tempfile.TemporaryDirectory() as out:
                os.symlink(CONTENT / "stages", f"{out}/stages")
                with patch.object(build, "read_tables", lambda *_: tables), \
                        self.assertRaisesRegex(TableError, f"(?m)^{row.place}: {column}: {complaint}"):
                    build.build(Path(out))

    def test_mistyped_names_are_told_with_their_place(self):
        for text, complaint in (
            ("[itmes]\nid", "a.table:1: .* no table itmes"), ("[items]\nid | nmae", "a.table:2: items has no column nmae"),
            ("[cardPowers]\ntype | rarety", "a.table:2: cardPowers has no column rarety"),
        ):
            with self.subTest(text), tempfile.TemporaryDirectory() as folder:
                Path(folder, "a.table").write_text(text, "utf-8")
                with self.assertRaisesRegex(TableError, complaint):
                    read_tables(folder, build.read_schema()[1])


if __name__ == "__main__":
    unittest.main()
