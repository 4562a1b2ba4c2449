// What the menus ask about screens that the server names.
#pragma once

#include "game/SceneId.h"

namespace game {

struct MenuUiUtility {
    // Whether a banner, a notice, a mission or an item may lead there.
    static bool IsJumpTargetScene(const SceneId& scene);
};

}  // namespace game
