#include "game/menu/options/M20_06View.h"

namespace game {

Task<> M20_06View::PlatformOnFocus(bool isLoad) {
    _cards.SetCellData(_model->BuildCells(), isLoad);
    return {};
}

}  // namespace game
