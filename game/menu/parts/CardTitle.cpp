#include "game/menu/parts/CardTitle.h"

namespace game {

void CardTitle::ShowNames(const std::string& cardId, int rank) {
    const auto card = _master->cards.GetById(cardId);
    const auto artist = card ? _master->characters.GetById(card->character_id) : nullptr;
    Show(cardId, rank, card ? _texts->GetText(card->name) : "");
    _artist->SetText(artist ? _texts->GetText(artist->name) + "   ·   " + _texts->GetUnitName(card->unit_id) : "");
}

}  // namespace game
