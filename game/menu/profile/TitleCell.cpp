#include "game/menu/profile/TitleCell.h"

namespace game {

void TitleCell::UpdateCellView() {
    const TitleCellData& title = Data();
    _title->Show(title.titleId);
    _none->SetActive(title.titleId.empty());
    _worn->SetActive(title.slot > 0);
    _slot->SetText(std::to_string(title.slot));
    _selected->SetActive(title.isSelected);
    _lock->SetActive(title.isLocked);
    _new->SetActive(title.isNew);
}

}  // namespace game
