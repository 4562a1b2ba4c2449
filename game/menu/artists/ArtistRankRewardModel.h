// What an artist gives at each rank.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/menu/parts/SelectedArtist.h"

namespace game {

struct ArtistRankRewardCellData {
    int templateIndex = 0;  // 0: the heading of a rank, 1: a reward
    int rank = 0;
    GainedObject reward;
    bool isReceived = false;
};

class ArtistRankRewardModel : public ScreenPresenter {
  public:
    std::vector<ArtistRankRewardCellData> BuildRows() const;

  private:
    Inject<SelectedArtist> _artist;
    Inject<MenuRewardService> _rewards;
};

}  // namespace game
