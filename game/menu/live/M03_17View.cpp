#include "game/menu/live/M03_17View.h"

namespace game {

Task<> M03_17View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    std::vector<EventBonusRow> rows = _model->BuildRows();
    _empty->SetActive(rows.empty());
    _rows.SetCellData(std::move(rows));
    return {};
}

}  // namespace game
