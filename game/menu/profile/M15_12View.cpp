#include "game/menu/profile/M15_12View.h"

namespace game {

Task<> M15_12View::PlatformOnFocus(bool isLoad) {
    if (!isLoad || !co_await _model->FetchAsync()) co_return;
    std::vector<ProfileRankingRow> rows = _model->BuildRows();
    _emptyNode->SetActive(rows.empty());
    _places.SetCellData(std::move(rows), false);
}

}  // namespace game
