// Takes the running game back to its title as if it had just been started.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/server/GameServer.h"

namespace game {

class RebootService : public ScreenPresenter {
  public:
    // Ends dialogs, unloads every scene, forgets where the player was, and starts the root scene again.
    Task<> RebootAsync();

  private:
    Inject<GameServer> _server;
};

}  // namespace game
