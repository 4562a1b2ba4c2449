// Opens any screen at once, with a player who owns something to show: for --scene, and for tours:
//
//   open M08_08
//
// That player has seen all guides. `guide T07_02_01` opens one, `forget-guides` brings back all.
//
// What a screen must know before it opens, and above which page it lies, stands in this folder, in a source file for
// each topic:
//
//   void ChooseCard(SharedValues& shared) { shared.Of<ChosenCard>().id = "card_024"; }
//   const ScreenSetup setups[] = {... {"M08_08", {.above = "M08_07", .set = ChooseCard}}, ...};
#pragma once

#include "demo/server/Server.h"
#include "game/app/GraphicsOption.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/player/PlayerDataService.h"
#include "game/server/SessionService.h"

namespace game {

class ScreenSetup {
  public:
    struct Needs {
        SceneId above;  // opens first: where Back leads from a page, else what lies below (M03_01 if it isn't said)
        std::function<void(SharedValues& shared)> set;
        std::function<Task<>(Container& services)> prepare;  // what a word to the screen can't do
        bool login = true;                                   // false: opens although the server doesn't answer
    };
    ScreenSetup(const SceneId& scene, Needs needs);
    static const Needs& Of(const SceneId& scene);
};

class ScreenOpener : public ScreenPresenter {
  public:
    // Where the player comes from. Without it the one of this device plays.
    std::function<demo::Server::Login()> makePlayer;

    // By its row or its code. Others are scenes that open without a player, such as the gallery.
    bool IsScreen(const SceneId& scene) const;
    // In place of all that is open; at the start of the game, of its title. Fails when the table of screens lacks it.
    Task<> Open(SceneId scene);

  private:
    Task<> WaitForRoot();
    Task<> BringPlayer();
    Task<> LogIn();

    Inject<SessionService> _session;
    Inject<PlayerDataService> _player;
    Inject<SpotTutorialService> _guides;
    Inject<GraphicsOption> _graphics;
    bool _isOpening = false, _hasRoot = false, _hasAccount = false, _hasPlayer = false;
};

}  // namespace game
