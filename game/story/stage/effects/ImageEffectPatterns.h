// The image effects by the names that writers use.
#pragma once

#include "game/story/stage/effects/ImageEffectBase.h"

namespace game {

struct ImageEffectPatterns {
    static std::vector<std::string> Names();
    // The effect on this camera, added if it has none; `wasEnabled` tells whether it showed already. None, and an error
    // in the log, when no effect has this name.
    static ImageEffectBase* GetOrAddEffect(std::string_view pattern, Object& camera, bool& wasEnabled);
    // Its name, for saves.
    static std::string_view GetTypeName(const ImageEffectBase& effect);
};

}  // namespace game
