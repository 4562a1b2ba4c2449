// Opens any screen at once, with a player who owns something to show: for --scene, and for tours:
//
//   open M08_08
//
// What a screen must know before it opens, and above which page it lies, stands in this folder, in a source file for
// each topic:
//
//   const ScreenSetup detail(SceneId::M08_08, {.above = SceneId::M08_07, .prepare = [](Container& services) -> Task<> {
//       services.Get<ScreenContext>().SelectedCardId = "card_040";
//       return {};
//   }});
#pragma once

#include "demo/server/Server.h"
#include "game/app/ScreenPresenter.h"
#include "game/player/PlayerDataService.h"
#include "game/server/SessionService.h"

namespace game {

class ScreenSetup {
  public:
    struct Needs {
        SceneId above = SceneId::M03_01;  // for a screen that isn't a page itself
        std::function<Task<>(Container& services)> prepare;
    };
    ScreenSetup(const SceneId& scene, Needs needs);
    static const Needs& Of(const SceneId& scene);
};

class ScreenOpener : public ScreenPresenter {
  public:
    // Where the player comes from. Without it the one of this device plays.
    std::function<demo::Server::Login()> makePlayer;

    bool IsScreen(const SceneId& scene) const { return _sceneGroups->Find(scene); }
    // In place of all that is open; at the start of the game, of its title. Fails when the screen, or a part of it,
    // doesn't exist yet.
    Task<> Open(SceneId scene);

  private:
    void Check(const SceneId& scene) const;
    Task<> WaitForRoot();
    Task<> LogIn();

    Inject<SessionService> _session;
    Inject<PlayerDataService> _player;
    bool _hasRoot = false, _hasPlayer = false;
};

}  // namespace game
