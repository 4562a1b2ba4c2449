#include "game/menu/events/EventRewardCell.h"

namespace game {

void EventRewardCell::UpdateCellView() {
    _reward->SetData(Data().object);
    _reward->SetName(Data().name);
    _threshold->SetText(Data().text);
    _reached->SetActive(Data().isReached);
}

}  // namespace game
