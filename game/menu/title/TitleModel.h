// What lies between the start of the game and its first menu: the server, the terms, the player, the content.
//
// Whatever fails has been told to the player; he may tap again, or a fresh title is on its way.
#pragma once

#include "game/device/RemoteNotifiocation.h"
#include "game/menu/account/AccountTransferModel.h"
#include "game/menu/account/TermsOfServiceModel.h"
#include "game/menu/start/StartModel.h"
#include "game/player/LiveApiService.h"
#include "game/player/StoryApiService.h"
#include "game/server/AssetDownloadService.h"

namespace game {

class GraphicsOption;

class TitleModel : public StartModel {
  public:
    Task<bool> PrepareAsync();  // when the title opens
    Task<> EnterAsync();        // when the player taps
    // After a window in front of the title. Who has left it without an answer stays at the title.
    Task<> GoOnAfterWindowAsync();

    std::string PlayerText() const;  // his number; a new one has 0

  private:
    Task<> LogInAsync();
    Task<> GoOnWithFirstRunAsync();
    Task<> GoOnWithContentAsync();
    Task<> OpenWindow(SceneId window);
    // Asks before it downloads, and says how much. False: not now.
    Task<bool> AskForDownload(std::string dialogKey, float megabytes);

    Inject<RemoteNotifiocation> _notifications;
    Inject<SessionService> _session;
    Inject<AccountTransferModel> _account;
    Inject<TermsOfServiceModel> _terms;
    Inject<AssetDownloadService> _downloads;
    Inject<LoginFollowUpService> _followUp;
    Inject<GraphicsOption> _graphics;
    Inject<LiveApiService> _lives;
    Inject<StoryApiService> _stories;

    SceneId _window;  // that the title has opened
    bool _isMaintenanceTold = false;
};

}  // namespace game
