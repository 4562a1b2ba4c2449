// Tells the server which stories the player reads; the answer opens the next ones.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class StoryApiService : public FeatureService {
  public:
    Task<bool> StartStoryAsync(std::string storyId);
    Task<bool> PlayStoryAsync(std::string storyId, bool skip);  // to its end, or skipped there

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
