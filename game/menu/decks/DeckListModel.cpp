#include "game/menu/decks/DeckListModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DeckListModel>(); });

bool DeckListModel::CanDeleteDeck() const {
    return _deck->GetNo() != 1 &&
           std::ranges::any_of(GetCards(), [](const auto& card) { return !card.cardId.empty(); });
}

Task<> DeckListModel::DeleteDeckAsync() {
    if (co_await ShowCommonDialogAsync("D07_02_01") == 1) co_await _decks->DeleteDeckAsync(_deck->GetNo());
}

void DeckListModel::EditSlot(int slot) {
    _shared->Of<ChosenDeck>().slot = slot;
    _shared->Of<ChosenDeck>().withEventBonus = false;
}

void DeckListModel::PrepareForPowerDetail() {
    _shared->Of<ChosenDeck>().cardIds.clear();  // those of the chosen deck
    _shared->Of<ChosenDeck>().withSupporter = _shared->Of<ChosenDeck>().withEventBonus = false;
}

}  // namespace game
