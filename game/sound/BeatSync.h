// A moment of a song as a drummer counts it, by the song's own tempos: to hold the clock of a play against.
#pragma once

#include "game/sound/MusicAsset.h"

namespace game {

struct BeatSync {
    float tempo = 0;  // quarter notes a minute
    unsigned beatsPerBar = 0;
    int offset = 0;  // of the first bar from the song's beginning, in milliseconds
    unsigned barCount = 0, beatCount = 0;  // whole bars, and beats since the last one
    float beatProgress = 0;                // 0..1

    // Nothing before the first bar.
    static BeatSync At(const MusicAsset& song, double seconds);
};

}  // namespace game
