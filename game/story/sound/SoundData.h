// One request to play a sound of a story.
#pragma once

#include <string>

#include "engine/data/Binary.h"
#include "game/story/files/AssetFileManager.h"

namespace game {

// What becomes of the sounds that play under the same label. Saves hold the numbers.
enum class SoundPlayMode {
    Add,          // they go on
    Replay,       // the last one fades out
    NotPlaySame,  // the same, except that a sound that plays already isn't begun again
    ReplayAll     // all fade out
};

struct SoundData {
    IAssetFile* file = nullptr;
    SoundPlayMode playMode = SoundPlayMode::Add;
    float playVolume = 1;
    bool isLoop = false;
    std::string tag;             // of voices: who asked for it
    std::string characterLabel;  // whose voice it is
};

}  // namespace game
