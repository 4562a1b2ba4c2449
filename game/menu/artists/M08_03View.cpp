#include "game/menu/artists/M08_03View.h"

namespace game {

Task<> M08_03View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _rewards.SetCellData(_model->BuildRows());
    return {};
}

}  // namespace game
