#include "game/menu/artists/M08_03View.h"

namespace game {

Task<> M08_03View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _rewards.SetCellData(_model->BuildRows());
    return {};
}

void M08_03View::PlatformOnEnable() {
    const auto rows = _rewards.GetData();
    if (rows.empty()) return;
    // When all is received, to what came last.
    _rewards.JumpTo(
        [last = rows.back().rank](const ArtistRankRewardCellData& row) { return !row.isReceived || row.rank == last; });
}

}  // namespace game
