// The player's titles.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class TitleApiService : public FeatureService {
  public:
    // Replaced as a whole when an answer comes; until the first one it's empty.
    Records<Title> Titles;

    Task<bool> GetTitlesAsync();

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
