// One request to play a sound of a story.
#pragma once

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
    std::string label;
    SoundPlayMode playMode = SoundPlayMode::Add;
    float playVolume = 1;
    bool isLoop = false;
    std::string tag;             // of music and noises the group; of voices who asked for them
    std::string characterLabel;  // whose voice it is
    bool isRestored = false;     // by a load

    float Volume() const;  // with that of the sheet

    // Label, tag and speaker aren't saved.
    void Write(BinaryWriter& writer) const;
    static SoundData Read(BinaryReader& reader, AssetFileManager& files);
};

}  // namespace game
