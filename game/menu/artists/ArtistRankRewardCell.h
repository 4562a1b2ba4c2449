// A row of what an artist gives: the heading of a rank, or a reward.
#pragma once

#include "game/menu/artists/ArtistRankRewardModel.h"
#include "game/menu/parts/RewardCell.h"

namespace game {

class ArtistRankRewardCell : public EnhCellView<ArtistRankRewardCellData> {
    Ref<Text> _rank;
    Ref<RewardCell> _reward;
    Ref<Object> _acquired;
    FIELDS(ArtistRankRewardCell, (ListCell), _rank, _reward, _acquired)

    void UpdateCellView() override;
};

}  // namespace game
