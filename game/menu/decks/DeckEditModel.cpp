#include "game/menu/decks/DeckEditModel.h"

#include "game/Installer.h"
#include "game/play/LiveSessionRecord.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DeckEditModel>(); });

void DeckEditModel::Load() { _cards = _deck->GetCards(); }

void DeckEditModel::Refresh() {
    for (DeckCardStatus& card : _cards) card = Status(card.cardId);
}

bool DeckEditModel::IsEmpty() const {
    return std::ranges::all_of(_cards, &std::string::empty, &DeckCardStatus::cardId);
}

bool DeckEditModel::HasUnsavedChanges() const {
    return !std::ranges::equal(_cards, _deck->GetCards(), {}, &DeckCardStatus::cardId, &DeckCardStatus::cardId);
}

int DeckEditModel::FindEmptySlot(int from) const {
    for (int i = 0; i < int(_cards.size()); ++i) {
        const int slot = (from + i) % int(_cards.size());
        if (_cards[size_t(slot)].cardId.empty()) return slot;
    }
    return NoSlot;
}

int DeckEditModel::PowerOf(const std::vector<DeckCardStatus>& cards) const {
    return _power->Evaluate(cards, _shared->Of<ChosenDeck>().withEventBonus ? _liveSession->musicId : "").Total();
}

// ---- Changes

bool DeckEditModel::Place(const std::string& cardId) {
    _shared->Of<ChosenDeck>().newCardId = cardId;
    const int slot = GetSlot();
    if (!_cards.at(size_t(slot)).cardId.empty()) return false;
    _cards = WithOffered();
    SelectSlot(FindEmptySlot(slot));
    return true;
}

DeckCardStatus DeckEditModel::GetOffered() const { return Status(_shared->Of<ChosenDeck>().newCardId); }

std::vector<DeckCardStatus> DeckEditModel::WithOffered() const {
    std::vector<DeckCardStatus> cards = _cards;
    DeckCardStatus& place = cards.at(size_t(GetSlot()));
    const auto holder = std::ranges::find(cards, _shared->Of<ChosenDeck>().newCardId, &DeckCardStatus::cardId);
    if (holder != cards.end()) std::swap(place, *holder);
    else place = GetOffered();
    return cards;
}

void DeckEditModel::TakeOffered() {
    _cards = WithOffered();
    SelectSlot(FindEmptySlot(0));
}

void DeckEditModel::Clear() {
    for (DeckCardStatus& card : _cards) card = Status("");
    SelectSlot(NoSlot);
}

Task<bool> DeckEditModel::SaveAsync() {
    if (!IsComplete()) {
        co_await ShowCommonDialogAsync("D07_06_02");
        co_return false;
    }
    const int deckNo = _deck->GetNo();
    co_return co_await _decks->SaveDeckAsync(deckNo, _player->GetDeckName(deckNo), CardIds());
}

Task<> DeckEditModel::LeaveAsync() {
    if (!HasUnsavedChanges() || co_await ShowCommonDialogAsync("D07_06_01") == 1) BackAsync();
}

void DeckEditModel::PrepareForPowerDetail() {
    _shared->Of<ChosenDeck>().cardIds = CardIds();
    _shared->Of<ChosenDeck>().withSupporter = false;
}

std::vector<std::string> DeckEditModel::CardIds() const {
    std::vector<std::string> cardIds;
    for (const DeckCardStatus& card : _cards) cardIds.push_back(card.cardId);
    return cardIds;
}

}  // namespace game
