#include "game/menu/profile/RankingPlaceCell.h"

namespace game {

void RankingPlaceCell::UpdateCellView() {
    const ProfileRankingRow& row = Data();
    _logo->SetAddress(row.logoId);
    _title->SetText(row.eventName);
    for (size_t i = 0; i < _medals.size(); ++i) _medals[i]->SetActive(row.place == int(i) + 1);
    const bool isNumber = row.place > int(_medals.size());
    _place->SetText(isNumber ? _model->GetText("UI_TEXT_RANKING_RANK", TextArguments{*Format("{0:#,0}", row.place)})
                             : "");
    _unranked->SetActive(row.place < 1);
}

}  // namespace game
