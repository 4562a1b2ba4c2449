// A song as a play uses it: the recording and the tempos by which charts follow it.
#pragma once

#include "game/sound/TempoMap.h"

namespace game {

struct MusicAsset {
    std::string cueName;                // the song's name in lists
    std::string file;                   // the recording in the content, such as "music/m001.ogg"
    std::vector<TempoCode> tempoCodes;  // in order of time

    TempoMap CreateTempoMap() const { return TempoMap(tempoCodes); }

    FIELDS(MusicAsset, (), cueName, file, tempoCodes)
};

// Songs are always streamed from their file; screens that offer a choice of songs use this name.
using StreamedMusicAsset = MusicAsset;

}  // namespace game
