#include "game/menu/live/M03_11Card.h"

#include "game/menu/parts/BonusText.h"

namespace game {

void M03_11Card::SetCard(const EventPoints::Card& card) {
    GetObject().SetActive(!card.cardId.empty());
    _card->Show(card.cardId, card.rank, _texts->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level}));
}

void M03_11Card::ShowBonus(int rate) { _bonus->SetText(LitBonusText(*_texts, rate / 10.0)); }

}  // namespace game
