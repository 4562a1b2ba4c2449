#include "game/menu/growth/GrowthView.h"

namespace game {

void GrowthView::ShowCard(const std::string& cardId, int rank) {
    const auto assets = _assets->AssetCard.Get(cardId);
    _picture->SetAddress(assets ? assets->icon_l : "");
    _title->ShowNames(cardId, rank);
}

}  // namespace game
