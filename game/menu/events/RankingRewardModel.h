// What the places of an event pay when it ends.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/MenuRewardService.h"

namespace game {

struct RankingRewardRow {
    std::string places;  // "Place 1", "Places 2 to 10"
    std::vector<GainedObject> objects;
    float cellSize = 0;
};

class RankingRewardModel : public ScreenPresenter {
  public:
    // Of the event whose ranking was opened last, the best place first.
    std::vector<RankingRewardRow> BuildRows() const;

  private:
    std::string FormatPlaces(int from, int to) const;

    Inject<MenuRewardService> _rewards;
};

}  // namespace game
