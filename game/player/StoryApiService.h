// Tells the server which stories the player reads; the answer opens the next ones.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class StoryApiService : public FeatureService {
  public:
    Task<bool> StartStoryAsync(std::string storyId);
    // Read to its end, or skipped. It isn't lost any more when the server can't be asked, or the game ends.
    Task<bool> PlayStoryAsync(std::string storyId, bool skip);
    // The same for those that the server hasn't answered to. Their records come with the player's.
    Task<> PlayInterruptedStoriesAsync();

  private:
    Task<bool> SendKept(std::string kept, bool isAgain);

    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
};

}  // namespace game
