#include "game/menu/items/ItemCell.h"

#include "game/master/MasterUtility.h"

namespace game {

void ItemCell::UpdateCellView() {
    constexpr uint32_t highestCount = 99999;
    const OwnedItem& item = Data();
    _icon->Show("item", item.id);
    _name->SetText(item.name);
    _count->SetText(_model->GetMasterUtility().FormatCount(item.count, highestCount));
    _period->SetActive(item.closesAt.has_value());
    if (item.closesAt)
        _until->SetText(
            _model->GetText("UI_TEXT_END_DATE", TextArguments{GameUtility::FormatDateTime(item.closesAt->ToLocal())}));
    _use->SetActive(!item.use.IsNone());
}

}  // namespace game
