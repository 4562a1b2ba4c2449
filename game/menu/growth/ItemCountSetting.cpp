#include "game/menu/growth/ItemCountSetting.h"

#include "game/master/MasterUtility.h"

namespace game {

void ItemCountSetting::Show(const TrainingItem& item, bool isAtCap) {
    _itemIcon->Show("item", item.id, item.owned);
    _name->SetText(_texts->GetRewardName("item", item.id, true));
    _exp->SetText(_texts->GetText(item.owned > 0 ? "UI_TEXT_EXP_EACH" : "UI_TEXT_EXP_ITEM_SOURCE",
                                  TextArguments{*Format("{0:#,0}", item.exp)}));
    _textCount->SetText(*Format("{0:#,0}", item.chosen));
    const bool hasMore = item.chosen < item.owned && !isAtCap;
    _buttonMin->SetInteractable(item.chosen > 0);
    _buttonDec->SetInteractable(item.chosen > 0);
    _buttonInc->SetInteractable(hasMore);
    _buttonMax->SetInteractable(hasMore);
}

void ItemCountSetting::StopRepeating() {
    _buttonDec->StopRepeating();
    _buttonInc->StopRepeating();
}

}  // namespace game
