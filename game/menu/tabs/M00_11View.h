// The tabs above the friends, with their number and the way to new ones.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/tabs/ScreenTabsView.h"
#include "game/player/FriendApiService.h"

namespace game {

class M00_11View : public ScreenTabsView {
    Ref<Text> _count, _most;
    FIELDS(M00_11View, (ScreenTabsView), _count, _most)

    void Wake() override;

    Inject<FriendApiService> _friends;
};

}  // namespace game
