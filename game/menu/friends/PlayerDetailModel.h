// A player who may become a friend, as looked up last.
#pragma once

#include "game/menu/parts/CardPresenter.h"
#include "game/player/FriendApiService.h"

namespace game {

class PlayerDetailModel : public CardPresenter {
  public:
    // How many friends the player has isn't known yet when a live leads here.
    Task<> LoadAsync();

    const Friend& GetPlayer() const { return *_friends->CurrentFriend; }
    // Why this player can't be asked; empty when nothing is in the way.
    std::string GetStatusMessage() const;
    // Closes the window, whatever comes of it.
    Task<> SendRequestAsync();
    void OpenSupportCard();

  private:
    Inject<FriendApiService> _friends;
};

}  // namespace game
