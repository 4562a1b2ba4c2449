#include "game/menu/events/M50_07View.h"

namespace game {

Task<> M50_07View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    std::vector<RankingRewardRow> rows = _model->BuildRows();
    // Below the line with the places one for each reward.
    for (RankingRewardRow& row : rows) row.cellSize = 88 + 112 * float(row.objects.size());
    _empty->SetActive(rows.empty());
    _rewards.SetCellData(std::move(rows));
    return {};
}

}  // namespace game
