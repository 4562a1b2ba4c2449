// What lies between the start of the game and its first menu: the server, the player, the content.
//
// Every step that fails has told the player why when it answers false; some have led back to a fresh title.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/device/RemoteNotifiocation.h"
#include "game/player/PlayerDataService.h"
#include "game/server/AssetDownloadService.h"
#include "game/server/SessionService.h"

namespace game {

class GraphicsOption;

class TitleModel : public ScreenPresenter {
  public:
    Task<bool> PrepareAsync();  // when the title opens
    Task<bool> EnterAsync();    // when the player taps

    Observable<float> DownloadProgress;  // within EnterAsync, 0 to 1
    // The name, as far as it is known yet, or the number; empty for a new player.
    std::string PlayerText() const;

    Task<> AskToQuit();

  private:
    Task<bool> LoadContentAsync();

    Inject<RemoteNotifiocation> _notifications;
    Inject<SessionService> _session;
    Inject<PlayerDataService> _player;
    Inject<AssetDownloadService> _downloads;
    Inject<GraphicsOption> _graphics;
};

}  // namespace game
