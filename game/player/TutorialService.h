// The way through the first run: which step follows which, and on which screen each goes on after a restart.
#pragma once

#include "game/SceneId.h"
#include "game/player/PlayerDataService.h"

namespace game {

class TutorialApiService;

class TutorialService {
  public:
    static constexpr int lastStep = 1000;  // who has reached it is no newcomer any more

    int GetNextTutorialStep(int step) const;
    // True when the player has reached the step, now or before.
    Task<bool> AdvanceTutorialStep(int step);
    SceneId GetResumeScene() const;  // none: the first run is over

  private:
    Inject<PlayerDataService> _player;
    Inject<TutorialApiService> _api;
};

}  // namespace game
