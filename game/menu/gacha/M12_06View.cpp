#include "game/menu/gacha/M12_06View.h"

namespace game {

Task<> M12_06View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _cards.SetCellData(_model->BuildRows(), false);
    return {};
}

}  // namespace game
