#!/usr/bin/env python3
"""Fails when a screen has no tour in which a finger comes to it through the game's own buttons, and leaves it."""
import json
import pathlib
import re
import sys

root = pathlib.Path(__file__).parent.parent.parent
groups = json.loads((root / "assets/data/SceneGroupAsset.json").read_text())["_sceneGroups"]
screens = {group["SceneId"] for group in groups if (root / f"assets/scenes/{group['SceneId']}.xml").exists()}

# Nobody can wait for these: they go on by themselves, or nothing in the game leads to them.
screens -= {"M01_02", "M01_05", "M01_06"}  # downloads
screens -= {"G03_07"}  # a play that can't begin
screens -= {"M00_02", "M21_03"}
screens -= {"G90_01", "M91_01", "M92_01", "M93_01", "M90_03"}  # for makers

reached, left = set(), set()
for tour in pathlib.Path(__file__).parent.glob("*.tour"):
    opened = here = None
    for line in tour.read_text().splitlines():
        if found := re.match(r"# options:.*--scene (\w+)|(?:open|song) (\w+)", line):
            opened, here = found[1] or found[2], None
        elif found := re.match(r"wait screen (\w+)", line):
            if found[1] != opened:
                reached.add(found[1])
            if here not in (None, found[1]):
                left.add(here)
            here, opened = found[1], None

unreached, kept = screens - reached, (screens & reached) - left
for what, missing in ("no tour comes by the game's own buttons to", unreached), ("no tour leaves", kept):
    if missing:
        print(what, *sorted(missing), "(it says 'wait screen' there)")
sys.exit(screens - (reached & left) != set())
