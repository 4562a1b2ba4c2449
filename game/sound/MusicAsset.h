// A song as a play uses it: the recording and the tempos by which charts follow it.
#pragma once

#include "game/sound/TempoMap.h"

namespace game {

// From this beat on the song is in this key: 0 for C major or A minor, 1 a semitone higher.
struct KeyCode {
    float Beat = 0;
    int Key = 0;
    FIELDS(KeyCode, (), Beat, Key)
};

struct MusicAsset {
    std::string cueName;                // the song's name in lists
    std::string file;                   // the recording in the content, such as "music/m001.ogg"
    std::vector<TempoCode> tempoCodes;  // in order of time
    std::vector<KeyCode> keyCodes;      // in order of beats

    TempoMap CreateTempoMap() const { return TempoMap(tempoCodes); }

    // The speed at which an effect in D, as all of them are, sounds in the song's key.
    float EffectSpeed(float beat) const {
        constexpr int d = 2, octave = 12;
        int key = d;
        for (const KeyCode& code : keyCodes)
            if (code.Beat <= beat) key = code.Key;
        return std::exp2(float((key - d + octave + 6) % octave - 6) / octave);
    }

    FIELDS(MusicAsset, (), cueName, file, tempoCodes, keyCodes)
};

// Songs are always streamed from their file; screens that offer a choice of songs use this name.
using StreamedMusicAsset = MusicAsset;

}  // namespace game
