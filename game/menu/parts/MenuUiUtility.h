// What the menus ask about screens that the server names.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

struct MenuUiUtility {
    // Whether a banner, a notice, a mission or an item may lead there.
    static bool IsJumpTargetScene(const SceneId& scene);
    // Whether a tap opens anything: a page in the browser, or a screen that exists. Of a banner or an announcement.
    template <class Notice>
    static bool HasTarget(const ScreenPresenter& screens, const Notice& notice) {
        const SceneId scene(notice.link);
        return notice.linkType == "externalUrl" ? !notice.link.empty()
                                                : IsJumpTargetScene(scene) && screens.IsMade(scene);
    }
};

}  // namespace game
