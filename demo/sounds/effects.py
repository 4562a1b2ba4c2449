"""All sound effects, sheet by sheet. They share the notes D E F# A B, so any two sound well together.

name: (level in dB, sox effects, the sound); a cue that loops has "loop" among its effects.
"""
from synth import *  # noqa: F403

HALL = "reverb 35 40 70"
ROOM = "reverb 14 30 40"

SYSTEM = {
    "se_buttontap01": (-22, ROOM, lambda: mix((ping("A5", 0.05), 0.7), (ping("D6", 0.09), 0.8, 0.045), (click(), 0.25))),
    "se_buttontap02": (-23, ROOM, lambda: mix((ping("D6", 0.05), 0.7), (ping("A5", 0.09), 0.8, 0.045), (click(), 0.25))),
    # Plays on every tap through a story: hardly more than the touch itself.
    "se_buttontap03_muon": (-52, "", lambda: click(2, 0.003, 0.3)),
    "se_shift": (-25, ROOM, lambda: mix((ping("E6", 0.045, 0.2), 0.7), (whoosh(0.1, 0.15, 0.5), 0.25))),
    "se_dialog": (-22, HALL, lambda: mix((ping("D5", 0.16, 0.15), 0.6), (ping("A5", 0.18, 0.15), 0.5, 0.05), (ping("E6", 0.22, 0.1), 0.35, 0.1))),
    "se_determination": (-17, HALL, lambda: mix(
        (run(lambda n: ping(n, 0.3), "D5 A5 D6 F#6 A6", 0.055, 0.5), 1), (brass("D4", 0.7), 0.3, 0.2), (brass("A4", 0.7), 0.3, 0.2),
        (brass("F#5", 0.7), 0.25, 0.2), (whoosh(0.55, 0.05, 0.6, 0.4), 0.5), (metal(0.9, 21, 0.3), 0.2, 0.22))),
    "se_gacha_tap": (-18, HALL, lambda: mix((ping("D5", 0.4, 0.5), 0.6), (ping("B5", 0.5), 0.5, 0.03), (tone(0.4, 160, 60, 0.05, 0.15), 0.7), (sparkle("A6 B6 D7 E7", 10, 0.5), 0.7, 0.05))),
}

# Played on top of the music: short, with the sharpest edge at the very first sample.
LIVE = {
    "se_tap_perfect": (-22, "", lambda: mix((clack(1150, 0.010), 0.9), (ping("D7", 0.05, 0.25, 0.0003), 0.42), (ping("A6", 0.07, 0.1, 0.0003), 0.28))),
    "se_tap_great": (-23, "", lambda: mix((clack(1000, 0.010), 0.9), (ping("A6", 0.045, 0.15, 0.0003), 0.34))),
    "se_tap_good": (-25, "", lambda: clack(760, 0.012)),
    "se_tap_bad": (-27, "", lambda: mix((clack(380, 0.014), 0.8), (tone(0.08, 190, 150, 0.02, 0.02), 0.5))),
    "se_flick_perfect": (-22, "", lambda: mix((clack(1250, 0.008), 0.7), (whoosh(0.16, 0.2, 0.9, 0.15), 0.9), (run(lambda n: ping(n, 0.06, 0.2, 0.0003), "A6 D7 F#7", 0.022, 0.34), 1))),
    "se_flick_great": (-23, "", lambda: mix((clack(1100, 0.008), 0.7), (whoosh(0.15, 0.2, 0.8, 0.15), 0.9), (run(lambda n: ping(n, 0.05, 0.1, 0.0003), "A6 D7", 0.022, 0.28), 1))),
    "se_flick_good": (-25, "", lambda: mix((clack(800, 0.010), 0.7), (whoosh(0.14, 0.15, 0.6, 0.15), 0.9))),
    "se_flick_bad": (-27, "", lambda: mix((clack(380, 0.014), 0.8), (whoosh(0.12, 0.1, 0.3, 0.15), 0.7))),
    "se_hold_begin": (-23, "", lambda: mix((clack(1000, 0.010), 0.8), (ping("D6", 0.08, 0.2, 0.0003), 0.45), (ping("A6", 0.08, 0.1, 0.0003), 0.25, 0.02))),
    "se_hold_loop": (-32, "loop", lambda: endless(1.0, lambda t: 0.3 * (1 + 0.5 * sin(8 * t)) * (sin(1175 * t) + 0.7 * sin(1760 * t) + 0.3 * sin(2349 * t)))),
    "se_hold_tick": (-33, "", lambda: ping("D7", 0.018, 0.1, 0.0003)),
    "se_hold_end": (-22, "", lambda: mix((clack(1150, 0.010), 0.8), (run(lambda n: ping(n, 0.08, 0.2, 0.0003), "D6 A6 D7", 0.018, 0.36), 1))),
    "se_tap_empty": (-34, "", lambda: mix((clack(620, 0.006), 0.6), (click(5, 0.003), 0.3))),
    "se_skill": (-15, HALL, lambda: mix((whoosh(0.45, 0.04, 0.7, 0.75), 0.8), (run(lambda n: ping(n, 0.35), "D5 F#5 A5 D6 F#6", 0.05, 0.34), 1, 0.12), (glow("D5", 0.9, 0.1), 0.25, 0.15), (glow("A5", 0.9, 0.1), 0.2, 0.15))),
    "se_life_alert": (-18, "", lambda: run(lambda n: ping(n, 0.08, 0.6), "E5 D5 E5 D5", 0.11, 0.6)),
    "se_life_recover": (-18, HALL, lambda: run(lambda n: ping(n, 0.2, 0.1), "D5 E5 A5 B5 D6", 0.05, 0.45)),
    "se_combo": (-20, ROOM, lambda: run(lambda n: ping(n, 0.12, 0.25), "A5 D6 E6 A6", 0.05, 0.5)),
    "se_countdown": (-17, ROOM, lambda: mix((ping("A5", 0.12, 0.3), 0.7), (clack(900), 0.4))),
    "se_start": (-15, HALL, lambda: mix((ping("D6", 0.3, 0.3), 0.6), (ping("A6", 0.3, 0.2), 0.4), (clack(900), 0.4), (metal(0.7, 22, 0.2), 0.2))),
    "se_clear": (-13, HALL, lambda: mix(
        *[(brass(n, 0.22), 0.24, at) for at, ns in ((0, "D4 A4 D5 F#5"), (0.17, "D4 A4 D5 F#5"), (0.34, "G4 B4 E5 G5")) for n in ns.split()],
        *[(brass(n, 1.5), 0.24, 0.68) for n in "D4 A4 D5 F#5 A5".split()], (metal(1.8, 23, 0.5), 0.35, 0.68), (tone(0.8, 140, 45, 0.06, 0.3), 0.7, 0.68),
        (sparkle("A6 B6 D7 E7 F#7", 20, 1.1), 0.7, 0.7), (applause(2.2), 0.5, 0.6))),
    "se_fullcombo": (-13, HALL, lambda: mix((sparkle("D6 F#6 A6 D7 F#7", 30, 0.9), 0.9), (whoosh(0.9, 0.03, 0.6, 0.9), 0.6), *[(brass(n, 1.6), 0.24, 0.85) for n in "D4 G4 B4 D5 G5".split()],
        *[(brass(n, 1.4), 0.24, 1.5) for n in "D4 A4 D5 F#5 A5 D6".split()], (metal(2.0, 24, 0.6), 0.4, 0.85), (tone(0.8, 140, 45, 0.06, 0.3), 0.8, 0.85), (crowd(2.6), 0.45, 0.7))),
    "se_allperfect": (-13, HALL, lambda: mix((sparkle("D6 E6 F#6 A6 B6 D7 E7 F#7 A7", 46, 1.3), 0.9), (whoosh(1.1, 0.03, 0.7, 0.9), 0.6),
        *[(brass(n, 0.7), 0.22, at) for at, ns in ((1.0, "B3 F#4 B4 D5 F#5"), (1.3, "G3 D4 B4 D5 G5"), (1.6, "A3 E4 A4 C#5 E5 A5")) for n in ns.split()],
        *[(brass(n, 2.0), 0.24, 1.9) for n in "D3 D4 A4 D5 F#5 A5 D6".split()], (metal(2.2, 25, 0.7), 0.5, 1.9), (tone(0.8, 140, 45, 0.06, 0.3), 0.9, 1.9), (crowd(3.2, 34), 0.55, 1.2))),
    "se_gameover": (-15, HALL, lambda: mix(*[(ping(n, 0.5, 0.1), 0.4, 0.2 * i) for i, n in enumerate("A5 F#5 E5 B4".split())], (glow("B3", 2.2, 0.2), 0.4, 0.6), (glow("F#4", 2.2, 0.2), 0.3, 0.6), (glow("D4", 2.2, 0.2), 0.3, 0.6), (tone(0.9, 110, 40, 0.2, 0.4), 0.6, 0.6))),
    "se_continue": (-15, HALL, lambda: mix((whoosh(0.6, 0.03, 0.6, 0.9), 0.7), (run(lambda n: ping(n, 0.25), "B4 D5 E5 A5 B5 D6", 0.07, 0.4), 1, 0.15))),
}

OUTGAME = {
    "se_assets_acquired": (-17, HALL, lambda: mix((run(lambda n: ping(n, 0.2), "A5 D6 F#6", 0.07, 0.5), 1), (sparkle("A6 D7 F#7", 9, 0.4), 0.6, 0.15))),
    "se_assets_acquired_big": (-15, HALL, lambda: mix((run(lambda n: ping(n, 0.3), "D5 A5 D6 F#6 A6", 0.07, 0.45), 1), *[(brass(n, 1.0), 0.2, 0.35) for n in "D4 A4 D5 F#5".split()],
        (sparkle("D6 A6 D7 F#7 A7", 24, 1.0), 0.7, 0.3), (metal(1.2, 26, 0.4), 0.25, 0.35))),
    "se_trail": (-20, HALL, lambda: mix((sparkle("D6 E6 F#6 A6 B6 D7 E7", 20, 0.6), 0.8), (whoosh(0.7, 0.1, 0.7, 0.7), 0.4))),
    "se_gaugeup": (-25, "loop", lambda: endless(0.8, lambda t: 0.5 * (1 - t * 10 % 1) ** 2 * (sin(1175 * t) + 0.5 * sin(2350 * t)) * (0.8 + 0.2 * sin(1.25 * t)))),
    "se_result_ui_loop": (-27, "loop", lambda: endless(0.6, lambda t: (1 - t * 20 % 1) ** 6 * (sin(1760 * t) + 0.5 * sin(3520 * t)))),
    "se_score": (-16, HALL, lambda: mix((run(lambda n: ping(n, 0.3, 0.4), "D6 F#6 A6 D7", 0.05, 0.45), 1), (metal(0.8, 27, 0.25), 0.3))),
    "se_rank": (-14, HALL, lambda: mix((tone(0.6, 150, 50, 0.05, 0.2), 0.9), (clack(700, 0.02), 0.6), *[(brass(n, 0.8), 0.22) for n in "D4 A4 D5 F#5".split()], (metal(1.2, 28, 0.4), 0.35))),
    "se_exp_get": (-19, HALL, lambda: run(lambda n: ping(n, 0.12, 0.2), "D5 E5 F#5 A5 B5 D6", 0.035, 0.45)),
    "se_liveticketsadd": (-18, HALL, lambda: mix((whoosh(0.2, 0.1, 0.6), 0.6), (run(lambda n: ping(n, 0.15), "B5 E6", 0.07, 0.5), 1, 0.1))),
    "se_levelup": (-15, HALL, lambda: mix((run(lambda n: ping(n, 0.25), "D5 F#5 A5 D6 F#6 A6 D7", 0.045, 0.42), 1), *[(brass(n, 0.9), 0.2, 0.3) for n in "D4 A4 F#5".split()], (sparkle("D7 E7 F#7 A7", 14, 0.7), 0.6, 0.3))),
    "se_skilllevel": (-16, HALL, lambda: mix((run(lambda n: ping(n, 0.25, 0.6), "E5 A5 B5 E6 A6", 0.055, 0.42), 1), (glow("A4", 1.1, 0.1), 0.3, 0.2), (glow("E5", 1.1, 0.1), 0.25, 0.2))),
    "se_awakening": (-14, HALL, lambda: mix((whoosh(1.2, 0.02, 0.7, 0.92), 0.8), (sparkle("D5 A5 D6 F#6 A6 D7", 26, 1.1), 0.6), *[(brass(n, 1.6), 0.22, 1.12) for n in "G3 D4 B4 D5 F#5".split()], (metal(1.8, 29, 0.6), 0.45, 1.12), (tone(0.9, 140, 42, 0.06, 0.35), 0.9, 1.12))),
    "se_artrankup": (-15, HALL, lambda: mix((run(lambda n: ping(n, 0.3), "B4 D5 F#5 B5 D6", 0.08, 0.42), 1), *[(brass(n, 1.0), 0.2, 0.42) for n in "G4 B4 D5 A5".split()], (applause(1.6), 0.45, 0.4))),
    # The draw: a stage is set, lights search, a curtain opens.
    "se_star": (-18, HALL, lambda: sparkle("D6 A6 D7 F#7 A7", 12, 0.35, 31)),
    "se_stage_in": (-16, HALL, lambda: mix((whoosh(0.9, 0.02, 0.25, 0.8), 0.9), (tone(0.8, 120, 45, 0.1, 0.3), 0.8, 0.7), (brass("D3", 0.9), 0.3, 0.7))),
    "se_audiences": (-19, HALL, lambda: crowd(2.8, 26, 0.6, 32)),
    "se_audiences2": (-17, HALL, lambda: mix((crowd(3.4, 36, 0.3, 33), 1), (applause(3.0, 200, 34), 0.5))),
    "se_near_whoosh": (-17, ROOM, lambda: whoosh(0.45, 0.05, 0.5, 0.5, 35)),
    "se_spotlight": (-16, HALL, lambda: mix((clack(240, 0.03), 0.9), (tone(0.5, 100, 60, 0.04, 0.12), 0.8), (metal(0.5, 36, 0.1), 0.15, 0.02))),
    "se_spotlight_rainbow": (-14, HALL, lambda: mix((clack(240, 0.03), 0.8), (tone(0.5, 100, 60, 0.04, 0.12), 0.8), (run(lambda n: ping(n, 0.35), "D5 F#5 A5 C#6 E6 F#6 A6 C#7", 0.05, 0.34), 1, 0.05), (sparkle("A6 C#7 E7 A7", 20, 0.9, 37), 0.7, 0.2))),
    "se_spotlight_whoosh_left": (-18, "remix 1v1 1v0.35 " + ROOM, lambda: whoosh(0.5, 0.2, 0.05, 0.35, 38)),
    "se_spotlight_whoosh_right": (-18, "remix 1v0.35 1v1 " + ROOM, lambda: whoosh(0.5, 0.05, 0.2, 0.65, 39)),
    "se_curtainopen": (-17, HALL, lambda: mix((whoosh(1.3, 0.06, 0.18, 0.4, 40), 0.9), *[(click(41 + i, 0.003, 0.5), 0.25, 0.05 + i * 0.045 * (1 + i / 40)) for i in range(20)])),
    "se_raise": (-16, HALL, lambda: mix((whoosh(0.8, 0.03, 0.5, 0.9, 42), 0.7), (run(lambda n: glow(n, 0.4, 0.03), "D4 E4 F#4 A4 B4 D5 E5 F#5", 0.07, 0.4), 1))),
    "se_r_cutin": (-16, HALL, lambda: mix((whoosh(0.2, 0.1, 0.8, 0.5, 43), 0.8), (run(lambda n: ping(n, 0.25), "D5 A5 D6", 0.04, 0.5), 1, 0.12), (tone(0.4, 150, 55, 0.04, 0.12), 0.6, 0.12))),
    "se_sr_logo": (-14, HALL, lambda: mix(*[(brass(n, 1.6), 0.22) for n in "D3 D4 A4 D5 F#5 A5".split()], (tone(0.9, 150, 42, 0.06, 0.35), 0.9), (metal(1.8, 44, 0.6), 0.5), (sparkle("D6 F#6 A6 D7 F#7 A7", 34, 1.4, 45), 0.8, 0.05))),
    "se_change_whoosh": (-18, ROOM, lambda: whoosh(0.35, 0.08, 0.6, 0.6, 46)),
    "se_gacha_cityambient_lp": (-29, "loop", lambda: city(16)),
    # One signature a unit, for its logo.
    "se_logo_u01": (-16, HALL, lambda: mix((run(lambda n: ping(n, 0.3, 0.5), "D6 F#6 A6 D7 A6 D7", 0.06, 0.45), 1), (applause(0.9), 0.4, 0.1))),
    "se_logo_u02": (-17, HALL, lambda: mix(*[(glow(n, 1.5, 0.03, 0.002), 0.3) for n in "G3 F#4 A4 B4 D5".split()], (run(lambda n: ping(n, 0.35, 0.1), "E5 D5 B4", 0.16, 0.3), 1, 0.2))),
    "se_logo_u03": (-15, HALL, lambda: mix(*[(drive(brass(n, 1.1, 9), 5), 0.2) for n in "D3 A3 D4".split()], (tone(0.5, 150, 50, 0.04, 0.16), 0.9), (metal(1.2, 47, 0.4), 0.4))),
    "se_logo_u04": (-17, HALL, lambda: mix((run(lambda n: ping(n, 0.08, 0.8), "B5 B6 F#6 B5 B6 F#6 E6 E7", 0.06, 0.4), 1), (tone(0.9, 70, 40, 0.3, 0.4), 0.9), (whoosh(0.6, 0.5, 0.05, 0.1), 0.4))),
}

TITLE = {
    "se_titlelogo": (-13, HALL, lambda: mix((whoosh(0.7, 0.03, 0.7, 0.9), 0.7), *[(brass(n, 1.8), 0.2, 0.62) for n in "D3 A3 E4 F#4 A4 D5".split()], (sparkle("D6 E6 F#6 A6 B6 D7 E7 F#7", 40, 1.6, 48), 0.8, 0.6), (tone(0.8, 140, 45, 0.06, 0.3), 0.7, 0.62), (metal(1.8, 49, 0.6), 0.35, 0.62))),
    "se_appstart": (-14, HALL, lambda: mix((run(lambda n: ping(n, 0.35), "D5 A5 B5 D6 F#6 A6", 0.06, 0.45), 1), (glow("D4", 1.4, 0.05), 0.3), (glow("A4", 1.4, 0.05), 0.3), (whoosh(0.9, 0.05, 0.6, 0.7), 0.4))),
}

# Replaces a sheet that cannot be loaded: its only cue is silence.
DUMMY = {"silence": (-96, "", lambda: [0.0] * 4800)}

SHEETS = {
    "se_system": ("SYSTEM_SE", SYSTEM), "se_outgame": ("SYSTEM_SE", OUTGAME), "se_title": ("SYSTEM_SE", TITLE),
    "se_ingame": ("LIVE_SE", LIVE), "dummy": ("SYSTEM_SE", DUMMY),
}


def city(seconds):
    """A quiet street at night that can go round for ever: hum, passing cars, far voices."""
    hum = noise(seconds, 51, 0.004, 0.02)
    cars = noise(seconds, 52, 0.02, 0.08)
    wave = [3.5 * h + 3.0 * c * max(0, sin(i / RATE / seconds * 3 - 0.1)) ** 3 + 1.6 * c * max(0, sin(i / RATE / seconds * 2 + 0.4)) ** 5
            for i, (h, c) in enumerate(zip(hum, cars))]
    blend = RATE  # the last second fades into the first
    for i in range(blend):
        wave[i] = wave[i] * (i / blend) ** 0.5 + wave[len(wave) - blend + i] * (1 - i / blend) ** 0.5
    return wave[:-blend]
