#include "game/menu/parts/RewardCell.h"

#include "game/master/MasterUtility.h"

namespace game {

void RewardCell::UpdateCellView() {
    _icon->Show(Data().type, Data().id);
    _name->SetText(_model->GetRewardName(Data().type, Data().id, false));
    _count->SetText(_model->FormatUsedItemCount(Data().count, uint32_t(_highestCount)));
}

}  // namespace game
