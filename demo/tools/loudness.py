#!/usr/bin/env python3
"""How loud recordings are: as a whole (LUFS), their highest peak, and how often they come close to the limit.

    build/vantrel --headless --tour TOUR --record mix.wav
    demo/tools/loudness.py mix.wav build/content/music/*.ogg
"""
import math
import os
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../music"))
from record import RATE, RAW, loudness, sox  # noqa: E402

NEAR = 0.89  # -1 dB

for path in sys.argv[1:]:
    sound = sox(path, *RAW, "-")
    tenths = [max(max(part), -min(part)) for part in
              (sound[i:i + RATE // 5] for i in range(0, len(sound), RATE // 5))]
    print(f"{loudness(sound):6.1f} LUFS  {20 * math.log10(max(tenths) or 1e-9):5.1f} dB peak  "
          f"{100 * sum(peak > NEAR for peak in tenths) / len(tenths):3.0f} % of tenths above -1 dB  {path}")
