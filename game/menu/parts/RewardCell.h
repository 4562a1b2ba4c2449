// Something that the player has received: its picture, its name and how many.
//
//   EnhScrollerController<RewardCell> _rewards;  // <List field="_rewards" cell="RewardRow"/>
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/EveryIconS.h"
#include "game/player/PlayerRecords.h"

namespace game {

class RewardCell : public EnhCellView<GainedObject, MasterUtility> {
    Ref<EveryIconS> _icon;
    Ref<Text> _name, _count;
    FIELDS(RewardCell, (ListCell), _icon, _name, _count)

    void UpdateCellView() override;
};

}  // namespace game
