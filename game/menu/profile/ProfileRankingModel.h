// Where the player stands, or stood, in each event.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/EventRankingApiService.h"

namespace game {

struct ProfileRankingRow {
    std::string logoId, eventName;
    int place = 0;  // 0: too far back for a number
};

class ProfileRankingModel : public ScreenPresenter {
  public:
    Task<bool> FetchAsync() { return _rankings->GetMyRankingsAsync(); }
    std::vector<ProfileRankingRow> BuildRows() const;

  private:
    Inject<EventRankingApiService> _rankings;
};

}  // namespace game
