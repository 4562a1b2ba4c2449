#include "game/menu/growth/GrowthView.h"

namespace game {

void GrowthView::ShowCard(const std::string& cardId, int rank) {
    _picture->Show(cardId);
    _title->ShowNames(cardId, rank);
}

}  // namespace game
