// The tabs above the missions, with the rewards that wait behind each.
#pragma once

#include "game/menu/parts/CountBadge.h"
#include "game/menu/tabs/ScreenTabsView.h"
#include "game/player/HomeApiService.h"

namespace game {

class M00_06View : public ScreenTabsView {
    Ref<CountBadge> _daily, _normal, _event;
    FIELDS(M00_06View, (ScreenTabsView), _daily, _normal, _event)

    void Wake() override;
    void ShowBadges();

    Inject<HomeApiService> _home;
};

}  // namespace game
