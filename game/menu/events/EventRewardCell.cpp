#include "game/menu/events/EventRewardCell.h"

namespace game {

void EventRewardCell::UpdateCellView() {
    const GainedObject& object = Data().object;
    _reward->SetData(object);
    if (object.type == ConstantList::OBJECT_STORY)  // for whoever wonders where to read it
        _reward->SetName(_model->GetMasterUtility().GetStoryUnlockText(object.id));
    _threshold->SetText(Data().text);
    _reached->SetActive(Data().isReached);
}

}  // namespace game
