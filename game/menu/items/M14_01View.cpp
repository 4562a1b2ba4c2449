#include "game/menu/items/M14_01View.h"

namespace game {

// Some may have been spent in front of it.
Task<> M14_01View::PlatformOnFocus(bool) {
    ShowItems();
    return {};
}

void M14_01View::ShowItems() {
    std::vector<OwnedItem> items = _model->BuildItems();
    _empty->SetActive(items.empty());
    _items.SetCellData(std::move(items), false);
}

Task<> M14_01View::OnClickUse(const OwnedItem& item) {
    if (!co_await _model->UseAsync(item)) ShowItems();
}

}  // namespace game
