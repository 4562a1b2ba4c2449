// What an event pays, and from when on.
#pragma once

#include "game/menu/events/EventTopModel.h"
#include "game/menu/parts/RewardCell.h"

namespace game {

// With the threshold as players read it.
struct EventRewardRow : EventReward {
    std::string text;
};

class EventRewardCell : public EnhCellView<EventRewardRow> {
    Ref<RewardCell> _reward;
    Ref<Text> _threshold;
    Ref<Object> _reached;
    FIELDS(EventRewardCell, (ListCell), _reward, _threshold, _reached)

    void UpdateCellView() override;
};

}  // namespace game
