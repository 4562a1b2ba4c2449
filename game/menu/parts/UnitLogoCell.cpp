#include "game/menu/parts/UnitLogoCell.h"

namespace game {

void UnitLogoCell::UpdateCellView() {
    _emblem->Show(Data().id);
    _mark->Show(Data().isUnconfirmed, Data().hasBoost);
}

}  // namespace game
