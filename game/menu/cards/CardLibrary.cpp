#include "game/menu/cards/CardLibrary.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardLibrary>(); });

CardLibrary::Owned CardLibrary::FindOwned() const {
    Owned owned;
    for (const auto& card : _player->PlayerState.Get()->cards) owned[card->cardId] = card.get();
    return owned;
}

// Without ranks a card is none that players can have.
Records<Card> CardLibrary::ListCards() const {
    const auto owned = FindOwned();
    Records<Card> cards;
    for (const auto& row : _master->cards.GetAll()) {
        if (_master->cardRanks.GetByRarity(row->rarity).empty()) continue;
        Card card;
        card.cardId = row->id;
        card.rank = _texts->GetCardMaxRank(row->id);
        card.level = _texts->GetCardMaxLevel(row->rarity, card.rank);
        if (const auto own = owned.find(row->id); own != owned.end()) card.createdAt = own->second->createdAt;
        cards.push_back(std::make_shared<const Card>(std::move(card)));
    }
    return cards;
}

std::vector<CardIconCellData> CardLibrary::BuildCells(const CardSortState& state) const {
    Records<Card> cards = ListCards();
    _lists->ApplyFilter(state, cards);

    // As long as nobody turns it round, the library begins with the first card.
    struct Entry {
        int value, order;
        RecordPtr<Card> card;
    };
    std::vector<Entry> entries;
    for (const auto& card : cards) {
        const auto row = _master->cards.GetById(card->cardId);
        entries.push_back({ValueOf(state.secondaryKey, *card, *row), -row->sort_order, card});
    }
    std::ranges::sort(entries, [&](const Entry& a, const Entry& b) {
        const auto values = [](const Entry& entry) { return std::pair(entry.value, entry.order); };
        return state.isAscending ? values(a) < values(b) : values(b) < values(a);
    });
    std::ranges::transform(entries, cards.begin(), &Entry::card);

    std::vector<CardIconCellData> cells = CardIconCellData::Build(cards, {});
    const auto owned = FindOwned();
    for (CardIconCellData& cell : cells) cell.isNotObtained = !owned.contains(cell.cardId);
    return cells;
}

int CardLibrary::ValueOf(CardSortKeySecondary key, const Card& card, const CardEntity& row) const {
    switch (key) {
        case CardSortKeySecondary::Rarity: return row.rarity;
        case CardSortKeySecondary::Artist: {
            const auto artist = _master->characters.GetById(row.character_id);
            return artist ? artist->sort_order : 0;
        }
        case CardSortKeySecondary::TotalPower: return _player->GetCardPower(card.cardId, card.level);
        case CardSortKeySecondary::ObtainOrder: return card.createdAt.empty() ? 0 : 1;
        default: return 0;
    }
}

std::string CardLibrary::GetSortKeyLabel(CardSortKeySecondary key) const {
    static constexpr const char* keys[] = {"IMPLEMENTATION", "RARITY", "ARTIST", "POWER", "AVAILABILITY"};
    return _texts->GetText(std::string("UI_TEXT_SORT_") + keys[size_t(key)]);
}

}  // namespace game
