// The tabs above the friends, with the requests that wait for an answer.
#pragma once

#include "game/menu/parts/CountBadge.h"
#include "game/menu/tabs/ScreenTabsView.h"
#include "game/player/FriendApiService.h"

namespace game {

class M00_11View : public ScreenTabsView {
    Ref<CountBadge> _requests;
    FIELDS(M00_11View, (ScreenTabsView), _requests)

    void Wake() override;

    Inject<FriendApiService> _friends;
};

}  // namespace game
