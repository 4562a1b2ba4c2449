#include "game/menu/artists/M08_03View.h"

namespace game {

Task<> M08_03View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _rewards.SetCellData(_model->BuildRows());
    return {};
}

// At what comes next, or at the end.
void M08_03View::PlatformOnEnable() {
    const auto rows = _rewards.GetData();
    const auto next = std::ranges::find(rows, false, &ArtistRankRewardCellData::isReceived);
    _rewards->JumpToDataIndex(int(next - rows.begin()));
}

}  // namespace game
