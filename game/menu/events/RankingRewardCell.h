// What some places in a ranking pay.
#pragma once

#include "game/menu/events/RankingRewardModel.h"
#include "game/menu/parts/RewardCell.h"

namespace game {

class RankingRewardCell : public EnhCellView<RankingRewardRow> {
    Ref<Text> _places;
    std::vector<Ref<RewardCell>> _rewards;  // as many as fit; fewer are shown when it pays less
    FIELDS(RankingRewardCell, (ListCell), _places, _rewards)

    void UpdateCellView() override;
};

}  // namespace game
