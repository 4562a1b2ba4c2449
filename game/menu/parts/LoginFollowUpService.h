// What follows a login: the notice of a maintenance that is planned, and the first screen of the menus.
#pragma once

#include "engine/render/Pictures.h"
#include "game/app/ScreenPresenter.h"
#include "game/master/ClientMaster.h"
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
    // So that lists of items come with their pictures.
    void PreloadItemIcons();

    Inject<LoginBonusApiService> _bonuses;
    Inject<ScreenPresenter> _presenter;
    Inject<SharedValues> _shared;
    Inject<ClientMaster> _assets;
    std::vector<SpritePtr> _itemIcons;
};

}  // namespace game
