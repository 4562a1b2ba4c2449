#include "game/menu/presents/PresentItem.h"

namespace game {

void PresentItem::UpdateCellView() {
    constexpr uint32_t highestCount = 99999;
    const Gift& gift = *Data();
    const MasterUtility& texts = _model->GetMasterUtility();
    _icon->Show(gift.type, gift.objectId);
    _count->SetText(texts.FormatUsedItemCount(gift.count, highestCount));
    _name->SetText(texts.GetRewardName(gift.type, gift.objectId, false));
    _message->SetText(_model->GetText(gift.message));
    _period->SetText(GetPeriodText());
    _button->SetActive(gift.receivedAt.empty());
    _received->SetActive(!gift.receivedAt.empty());
}

std::string PresentItem::GetPeriodText() const {
    const bool isWaiting = Data()->receivedAt.empty();
    const auto moment = GameUtility::TryParseDate(isWaiting ? Data()->deadline : Data()->receivedAt);
    if (!moment) return "";
    return isWaiting ? _model->GetRemainingTimeText(*moment) : GameUtility::FormatDateTime(moment->ToLocal());
}

}  // namespace game
