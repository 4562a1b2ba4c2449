// Who speaks a line, as its row says it:
//
//   Arg1 Koharu                     the name, and the character of that name
//   Arg2 <Character=Koharu>smile    another character behind this name, with the pattern "smile"
//   Arg2 <Off>                      speaks without being seen
#pragma once

#include "game/story/script/AdvCommand.h"
#include "game/story/settings/AdvGraphicInfoList.h"

namespace game {

struct AdvCharacterInfo {
    std::string label;  // of the character
    std::string nameText;
    std::string pattern;
    bool isHide = false;
    std::string characterId;  // of the icon
    bool isAnonymous = false;
    const AdvGraphicInfoList* graphic = nullptr;  // none: only heard, or the row is wrong

    // As the reader sees it: in the own language, with the values of parameters.
    std::string LocalizedNameText() const;

    // None without a name in Arg1. What else is wrong is logged, and the name stays.
    static std::optional<AdvCharacterInfo> Create(const AdvCommand& command, AdvSettingDataManager& settings);
};

}  // namespace game
