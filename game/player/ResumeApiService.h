// Tells the server that the player is back from another app. Nobody waits for it or hears of its failure.
#pragma once

#include "game/server/ApiCallExecutor.h"

namespace game {

class ResumeApiService : public Tracked {
  public:
    Task<bool> ResumeAsync();

  private:
    Inject<ApiCallExecutor> _api;
};

}  // namespace game
