// Something that the player has received or is to pay: its picture, its name and how many.
//
//   EnhScrollerController<RewardCell> _rewards;  // <List field="_rewards" cell="RewardRow"/>
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/EveryIconS.h"
#include "game/player/PlayerRecords.h"

namespace game {

class RewardCell : public EnhCellView<GainedObject, MasterUtility> {
  public:
    void SetName(std::string name) { _name->SetText(std::move(name)); }  // in place of the usual one

  private:
    Ref<EveryIconS> _icon;
    Ref<Text> _name, _count;
    int _highestCount = 99999;  // of more it says only that
    FIELDS(RewardCell, (ListCell), _icon, _name, _count, _highestCount)

    void UpdateCellView() override;
};

}  // namespace game
