// The player's place in an event: a medal for the first ones, then a number.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/profile/ProfileRankingModel.h"

namespace game {

class RankingPlaceCell : public EnhCellView<ProfileRankingRow> {
    Ref<Picture> _logo;
    Ref<Text> _title, _place;
    std::vector<Ref<Object>> _medals;  // from the first place
    Ref<Object> _unranked;
    FIELDS(RankingPlaceCell, (ListCell), _logo, _title, _place, _medals, _unranked)

    void UpdateCellView() override;
};

}  // namespace game
