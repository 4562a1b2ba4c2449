// What follows a login: the notice of a maintenance that is planned, and the first screen of the menus.
#pragma once

#include "game/menu/parts/ExchangeMenuService.h"
#include "game/player/LoginBonusApiService.h"
#include "game/server/SessionRequests.h"

namespace game {

class LoginFollowUpService : public Tracked {
  public:
    // As long as it hasn't begun. Goes on when the player has read it; false when there is nothing to tell.
    Task<bool> ShowMaintenanceNotice(Maintenance maintenance, std::string dialogKey);
    // The stamps of the day if some wait, else home. None when the server doesn't say; the player has been told.
    Task<SceneId> GetStartScene();

    // Announcements that the player doesn't want to see again on this day of the game.
    static std::vector<std::string> GetSkippedNews();
    static void SkipNews(const std::string& id);

  private:
    Inject<LoginBonusApiService> _bonuses;
    Inject<ExchangeMenuService> _items;
    Inject<ScreenPresenter> _presenter;
    Inject<ScreenContext> _context;
};

}  // namespace game
