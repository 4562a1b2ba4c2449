#include "game/menu/gacha/LineupCell.h"

namespace game {

void LineupCell::UpdateCellView() {
    const auto assets = _model->GetClientMaster().AssetCard.Get(Data().cardId);
    _picture->SetAddress(assets ? assets->cutin : "");
    _title->ShowNames(Data().cardId, Data().rank);
}

}  // namespace game
