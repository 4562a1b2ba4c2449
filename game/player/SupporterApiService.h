// Other players who lend a card for the next live.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class SupporterApiService : public FeatureService {
  public:
    Records<Supporter> Supporters;  // to choose from

    Task<bool> GetSupportersAsync();
    // Sees to it that the player has one, chosen by the server where the player hasn't.
    Task<bool> GetFirstSupportersAsync();

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
