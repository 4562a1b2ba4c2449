#include "game/menu/events/RankingRewardCell.h"

namespace game {

void RankingRewardCell::UpdateCellView() {
    _places->SetText(Data().places);
    for (size_t i = 0; i < _rewards.size(); ++i) {
        const bool isPaid = i < Data().objects.size();
        _rewards[i]->GetObject().SetActive(isPaid);
        if (isPaid) _rewards[i]->SetData(Data().objects[i]);
    }
}

}  // namespace game
