#!/usr/bin/env python3
"""Which pictures and models of the artists the build makes again."""
import os
import sys
import tempfile
import unittest
from pathlib import Path
from types import SimpleNamespace
from unittest.mock import patch

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../demo/artists"))
import build  # noqa: E402

SOURCES = {"drawing/figures.cpp": "a1", "export/model.py": "b1", "people/poses.py": "c1"}
JOBS = {
    "card_001": SimpleNamespace(folder="pictures", programs=("drawing/figures.cpp",)),
    "card_002": SimpleNamespace(folder="pictures", programs=("drawing/figures.cpp",)),
    "model koharu": SimpleNamespace(folder="models", programs=("export/model.py",)),
}
MARKS = {"card_001": ["rows", 10.0], "card_002": ["rows", 20.0], "model koharu": ["rows", 30.0]}


class StudioTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.here = Path(folder.name)
        for name, value in (("HERE", self.here), ("RECORD", self.here / "made.json")):
            patcher = patch.object(build, name, value)
            patcher.start()
            self.addCleanup(patcher.stop)
        record = build.Record()
        self.assertEqual(record.outdated(JOBS, MARKS, SOURCES), list(JOBS))  # at first all
        self.make(record, JOBS)

    def make(self, record, names):
        for name in names:
            record.jobs[name].update(mark=MARKS[name], files=[f"{name}.out"])
        record.write()

    def outdated(self, marks=None, sources=None, jobs=JOBS, **more):
        self.record = build.Record()
        names = self.record.outdated(jobs, {**MARKS, **(marks or {})}, {**SOURCES, **(sources or {})}, **more)
        self.record.write()
        return names

    def test_only_what_grew_old_is_made_again(self):
        self.assertEqual(self.outdated(), [])
        cases = (
            ("a row changed", dict(marks={"card_002": ["other rows", 20.0]}), ["card_002"]),
            ("a shape moved", dict(marks={"card_001": ["rows", 12.0]}), ["card_001"]),
            ("by less than a hair", dict(marks={"card_001": ["rows", 10.3]}), []),
            ("a program changed", dict(sources={"drawing/figures.cpp": "a2"}), ["card_001", "card_002"]),
            ("a table that moved nothing", dict(sources={"people/poses.py": "c2"}), []),
        )
        for what, change, expected in cases:
            with self.subTest(what):
                self.assertEqual(self.outdated(**change), expected)
                self.make(self.record, JOBS)
                self.outdated(keep=True)

    def test_a_stopped_build_goes_on(self):
        changed = {"drawing/figures.cpp": "a2"}
        self.assertEqual(self.outdated(sources=changed), ["card_001", "card_002"])
        self.make(self.record, ["card_001"])
        self.assertEqual(self.outdated(sources=changed), ["card_002"])

    def test_kept_is_what_was_made(self):
        more = {**JOBS, "card_003": JOBS["card_001"]}
        marks = {"card_001": ["other", 99.0], "card_003": ["rows", 40.0]}
        self.assertEqual(self.outdated(marks, jobs=more, keep=True), ["card_003"])
        self.assertEqual(self.outdated(marks, jobs=more), ["card_003"])

    def test_files_of_removed_rows_go(self):
        file = self.here / "pictures/card_002.out"
        file.parent.mkdir()
        file.touch()
        self.assertEqual(self.outdated(jobs={name: job for name, job in JOBS.items() if name != "card_002"}), [])
        self.assertFalse(file.exists())
        self.assertNotIn("card_002.out", build.Record().files("pictures"))


class CommittedTest(unittest.TestCase):
    def test_nothing_is_to_be_made_whichever_python_asks(self):
        self.assertTrue(build.Record().is_current(), "run demo/artists/build.py and commit what it makes")


if __name__ == "__main__":
    unittest.main()
