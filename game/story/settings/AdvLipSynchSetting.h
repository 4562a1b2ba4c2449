// How drawn mouths move. Characters name a row in their column LipSynch.
#pragma once

#include "game/story/settings/AdvSettingDictionary.h"
#include "game/story/settings/MiniAnimationData.h"

namespace game {

// What makes the mouth move.
enum class LipSynchType { Text, Voice, TextAndVoice };
ENUM_NAMES(LipSynchType, Text, Voice, TextAndVoice)

struct AdvLipSynchData : AdvSettingDataBase {
    AdvLipSynchData(std::string key, const StringGridRow& row);

    LipSynchType type;
    float interval;  // seconds of rest between two words
    float scaleVoiceVolume;
    std::string tag;  // the part of the face
    MiniAnimationData animationData;
};

using AdvLipSynchSetting = AdvLabelSetting<AdvLipSynchData>;

}  // namespace game
