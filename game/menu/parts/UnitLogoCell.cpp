#include "game/menu/parts/UnitLogoCell.h"

namespace game {

void UnitLogoCell::UpdateCellView() {
    _emblem->Show(Data().id);
    _unconfirmed->SetActive(Data().isUnconfirmed);
    _boost->SetActive(Data().hasBoost);
}

}  // namespace game
