#include "game/menu/parts/SelectedDeck.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<SelectedDeck>(); });

void SelectedDeck::Choose(int deckNo) {
    _shared->Of<ChosenDeck>().no = deckNo < 1 ? GetCount() : deckNo > GetCount() ? 1 : deckNo;
}

std::string SelectedDeck::GetName() const {
    return _texts->GetText("UI_TEXT_DEFAULT_DECK_NAME", TextArguments{*Format("{0:00}", GetNo())});
}

std::vector<DeckCardStatus> SelectedDeck::GetCards() const {
    std::vector<std::string> cardIds = _player->GetDeckCardIds(GetNo());
    cardIds.resize(Places);
    std::vector<DeckCardStatus> cards;
    for (const std::string& cardId : cardIds) cards.emplace_back(cardId, _player->FindCard(cardId));
    return cards;
}

}  // namespace game
