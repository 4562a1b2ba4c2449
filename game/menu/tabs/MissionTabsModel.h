// What the missions' bar of tabs knows beside its screens, which are the work of ScreenTabsView.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/HomeApiService.h"

namespace game {

class MissionTabsModel : public ScreenPresenter {
  public:
    // Rewards that wait behind each tab, as of the last visit of the home screen.
    bool dailyBadge = false, normalBadge = false, eventBadge = false;

    void RefreshBadges() {
        const MissionBadge& waiting = _home->Badge.missions;
        dailyBadge = waiting.daily > 0;
        normalBadge = waiting.normal > 0;
        eventBadge = waiting.event > 0;
    }

  private:
    Inject<HomeApiService> _home;
};

}  // namespace game
