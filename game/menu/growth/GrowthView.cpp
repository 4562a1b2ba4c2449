#include "game/menu/growth/GrowthView.h"

namespace game {

void GrowthView::ShowCard(const std::string& cardId, int rank) {
    const auto card = _master->cards.GetById(cardId);
    const auto assets = _assets->AssetCard.Get(cardId);
    const auto character = card ? _master->characters.GetById(card->character_id) : nullptr;
    _picture->SetAddress(assets ? assets->icon_l : "");
    _title->Show(cardId, rank, card ? _texts->GetText(card->name) : "");
    _characterName->SetText(
        character ? _texts->GetText(character->name) + "   ·   " + _texts->GetUnitName(card->unit_id) : "");
}

}  // namespace game
