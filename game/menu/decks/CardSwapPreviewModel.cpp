#include "game/menu/decks/CardSwapPreviewModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardSwapPreviewModel>(); });

CardSwapPreviewModel::Side CardSwapPreviewModel::Describe(const DeckCardStatus& card, int deckPower) const {
    return {card, _player->GetOwnedCardPowerWithBonus(card.cardId), deckPower, _skills->Describe(card)};
}

}  // namespace game
