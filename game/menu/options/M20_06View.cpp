#include "game/menu/options/M20_06View.h"

namespace game {

Task<> M20_06View::PlatformOnFocus(bool isLoad) {
    _cards.SetCellData(_model->BuildCells(), isLoad);
    _buttonReset->SetInteractable(_model->IsPlaceTaken());
    return {};
}

}  // namespace game
