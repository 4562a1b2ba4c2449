#!/usr/bin/env python3
"""Charts and songs as text → the beats, lanes and tempos that the game plays."""
import filecmp
import os
import sys
import tempfile
import unittest

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../demo/stages"))
import chart  # noqa: E402
import measure  # noqa: E402
import music  # noqa: E402
from song import SongError, read_song  # noqa: E402

SONG = """
tempo 120
lead_in 1
instrument lead lead
section a 2
  lead | c8 | d8 |
section b 2 tempo=60 meter=3/4
section c 1 tempo=60 meter=4/4
play a b c
"""


class ChartTest(unittest.TestCase):
    def read(self, text, song=SONG):
        with tempfile.TemporaryDirectory() as folder:
            for name, content in (("a.song", song), ("a.chart", text)):
                with open(os.path.join(folder, name), "w") as file:
                    file.write(content)
            self.song = read_song(os.path.join(folder, "a.song"))
            return chart.read_chart(os.path.join(folder, "a.chart"), self.song)

    def test_tempo_and_meter_changes(self):
        self.read("")
        self.assertEqual([(c["Time"], c["CalculatedBeat"], c["CalculatedMeasure"], c["Tempo"], c["Numerator"])
                          for c in music.tempo_codes(self.song)],
                         [(1, 0, 0, 120, 4), (5, 8, 2, 60, 3), (11, 14, 4, 60, 4)])

    def test_notes_fall_on_their_steps(self):
        read = self.read("[a]\n1 . 2^ .\n!14 . . . . . . 3\n[c]\n. 2 . .\n")
        self.assertEqual(read.taps, [(0, 0), (4, 0), (4, 3), (7.5, 2), (15, 1)])
        self.assertEqual((read.flicks, read.skills), ([(2, 1)], [4]))

    def test_swung_notes_follow_the_music(self):
        self.assertEqual(self.read("[a]\n1 2 . . . . . .\n", "swing 0.15 8" + SONG).taps, [(0, 0), (0.65, 1)])

    def test_excerpts_are_always_the_same(self):
        """Else players would download them again with every build."""
        song = music.load("m001")
        with tempfile.TemporaryDirectory() as folder:
            cuts = [os.path.join(folder, name) for name in ("a.ogg", "b.ogg")]
            for cut in cuts:
                music.cut_excerpt(song, music.recordings("m001")[0], cut, 0, 1, 0)
            self.assertTrue(filecmp.cmp(*cuts, shallow=False))

    def test_hold(self):
        stage = chart.stage_json(self.read("[a]\n1( . 2~ . 3* . . 4)^\n"), "music/a", 0.5)
        key = stage["_chart"][0]["_tracks"][0]["_chartKeys"][0]
        self.assertEqual(key, {"type": "HoldNoteKey", "_beats": [0, 3.5], "_lanes": [0, 3], "_visibleInterBeats": [2],
                               "_paths": [{"_beat": 1, "_lane": 1}, {"_beat": 2, "_lane": 2}], "_endFlick": True})
        # Begin, end, the visible tick, and hidden ones at 0.5, 1, 1.5, 2.5 and 3.
        self.assertEqual(stage["noteCount"], 8)

    def test_fast_songs_judge_holds_less_often(self):
        """So that there is time to let go a little early after the last tick."""
        hold = "[a]\n1( . . . 1) . . .\n"
        for tempo, judged in ((120, [0.5, 1, 1.5]), (180, [1])):
            read = self.read(hold, SONG.replace("tempo 120", f"tempo {tempo}"))
            self.assertEqual(read.holds[0].judged(chart.tick_beats(self.song)), judged)

    def test_faults_are_refused_with_their_place(self):
        for text, complaint in (
            ("[x]\n1", "no section 'x'"), ("[c]\n1\n1", "more bars"),
            ("[a]\n1\n[a]\n1", "'a' goes on until bar 2"), ("[a]\n5 .", ":2: cannot read the step '5'"),
            ("[a]\n1( . . .", ":2: beat 1: this hold never ends"), ("[a]\n1) . . .", "no hold"),
            ("[a]\n2( . . . . . . . . . 3 2)", "beside this hold"),
            ("[a]\n2( . . . . 2) . . . . . . . . . .", "let go a little early, 125 ms after"),
        ):
            with self.subTest(text), self.assertRaisesRegex(chart.ChartError, complaint):
                self.read(text)

    def test_the_readmes_example_fits_into_songs(self):
        example = (measure.DEMO / "stages/README.md").read_text("utf-8").split("```")[1]
        for tempo in range(80, 190, 10):
            self.read(example, f"tempo {tempo}\ninstrument lead lead\nsection chorus 4\n  lead | c8 |\nplay chorus\n")

    def test_only_what_two_thumbs_can_play(self):
        """At 120 beats a minute, sixteen steps a bar are 125 ms apart."""
        for bar, complaint in (
            ("1 3 2 4 1 3 2 4 . . . . . . . .", None), ("14 . 23 . 14 . 23 . . . . . . . . .", None),
            ("1 2 3 4 . . . . . . . . . . . .", "beat 1.5: the thumbs would cross"),
            ("14 3 . . . . . . . . . . . . . .", "beat 1.25: needs one thumb again after 125 ms"),
            ("1 1 . . . . . . . . . .", None), ("1^ 1 . . . . . . . . . .", "beat 1.3333: the thumbs would cross"),
            ("3 2 . 4 . . . . . . . . . . . .", None), ("123 . . .", "two thumbs"),
            ("1( . 3 . 4 . 1) .", None), ("1( . 34 . . . 1) .", "beat 2: the thumbs would cross"),
            ("1( . 2 . 3) .", "cross"), ("2( . 1 . 4 . . 2)", "cross"), ("2( . 2 2)", "cross"),
        ):
            with self.subTest(bar):
                if complaint:
                    self.assertRaisesRegex(chart.ChartError, complaint, self.read, "[a]\n" + bar)
                else:
                    self.read("[a]\n" + bar)

    def test_the_games_charts_follow_their_songs(self):
        for song in sorted(path.stem for path in (measure.DEMO / "music").glob("m0*.song")):
            for level, found in zip(measure.LEVELS, measure.measure(song)):
                self.assertEqual(list(found.faults()), [], f"{song} {level}")

    def test_a_song_needs_no_chorus_to_be_measured(self):
        chart_ = self.read("[a]\n. . . .\n1 . . .\n[a]\n1 . . .\n1 . . .", SONG.replace("play a b c", "play a c a"))
        found = measure.Measured(chart_, self.song)
        self.assertEqual(list(found.faults()), [])

    def test_faults_of_songs_are_told_with_their_line(self):
        for right, wrong, complaint in (
            ("d8", "d7", "6: bar 2 of 'lead' lasts 7 eighths, not 8"), ("tempo 120", "key H", "2: unknown key 'H'"),
            ("tempo=60 meter=3/4", "tempo=6o", "7: .*'6o'"), ("| c8 | d8 |", "", "6: 'lead' plays nothing"),
            ("lead | c8 | d8 |", "kick x...*y", "6: .*'y'"), ("tempo 120", "pattern drive", "2: "),
            ("tempo 120", "preview 40 8", " 'preview' begins at bar 40 of"),
        ):
            with self.subTest(wrong), self.assertRaisesRegex(SongError, "a.song:" + complaint):
                self.read("", SONG.replace(right, wrong))

    def test_each_note_of_a_melody_has_its_syllable(self):
        sung = "| c4 d4 | e8 |\n  words | ne-ver | mind |"
        self.read("", SONG.replace("| c8 | d8 |", sung))
        self.assertEqual([note.syllable for note in self.song.notes], ["ne-", "ver", "mind"])
        with self.assertRaisesRegex(SongError, "bar 2 has 1 notes for the 2 syllables of 'you mind'"):
            self.read("", SONG.replace("| c8 | d8 |", sung.replace("mind", "you mind")))


if __name__ == "__main__":
    unittest.main()
