// What the menus ask about screens that the server names.
#pragma once

#include "game/SceneId.h"

namespace game {

struct MenuUiUtility {
    // Whether a banner, a notice, a mission or an item may lead there.
    static bool IsJumpTargetScene(const SceneId& scene);
    // Whether a tap opens anything: a page in the browser, or a screen. Of a banner or an announcement.
    template <class Notice>
    static bool HasTarget(const Notice& notice) {
        return notice.linkType == "externalUrl" ? !notice.link.empty() : IsJumpTargetScene(SceneId(notice.link));
    }
};

}  // namespace game
