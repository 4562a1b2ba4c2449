// How drawn faces blink. Characters name a row in their column EyeBlink.
#pragma once

#include "game/story/settings/AdvSettingDictionary.h"
#include "game/story/settings/MiniAnimationData.h"

namespace game {

struct AdvEyeBlinkData : AdvSettingDataBase {
    AdvEyeBlinkData(std::string key, const StringGridRow& row);

    float intervalMin, intervalMax;  // seconds between two blinks
    float randomDoubleEyeBlink;      // how often there are two at once, 0..1
    std::string tag;                 // the part of the face
    MiniAnimationData animationData;
};

using AdvEyeBlinkSetting = AdvLabelSetting<AdvEyeBlinkData>;

}  // namespace game
