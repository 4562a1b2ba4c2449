// Finds a player by the id that they have told. The id stays until the player has been asked, or the search is given up.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/ChosenPlayer.h"
#include "game/player/FriendApiService.h"
#include "game/server/SessionService.h"

namespace game {

class FriendSearchModel : public ScreenPresenter {
  public:
    const std::string& GetSearchText() const { return _shared->Of<ChosenPlayer>().id; }
    // Goes on to the player who is found.
    Task<> SearchAsync(std::string playerId);
    void Cancel();

  private:
    Inject<FriendApiService> _friends;
    Inject<SessionService> _session;
};

}  // namespace game
