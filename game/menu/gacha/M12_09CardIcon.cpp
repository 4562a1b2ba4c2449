#include "game/menu/gacha/M12_09CardIcon.h"

namespace game {

void M12_09CardIcon::Show(const GainedObject& card, bool isSr) {
    constexpr uint32_t highestCount = 99999;
    _card = card;
    _cardIcon->Show(card.id, 0);
    _srCardEffect->SetActive(isSr);
    _pieceCount->SetText(
        _texts->GetText("UI_TEXT_MULTIPLE", TextArguments{_texts->FormatCount(card.count, highestCount)}));
    _animator->SetValue("IsCard", card.type == ConstantList::OBJECT_CARD);
    _animator->Play("Wait");
}

void M12_09CardIcon::TurnIntoPieces() {
    if (_card.type == ConstantList::OBJECT_PIECE) _animator->Play("PieceLoop");
}

}  // namespace game
