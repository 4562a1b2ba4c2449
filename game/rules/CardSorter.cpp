/*
 * Orders cards and supporters by a chosen key and makes the label for each card's icon. SortCards
 * gives every card an entry with its value, sorts the entries, writes them back into the caller's
 * list and then brings the deck's cards to the front together with their labels. SortSupporters
 * uses the same SortBy, with values that the supporter data already holds.
 */
#include "game/rules/CardSorter.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardSorter>(); });

namespace {

// ObtainOrder and TotalPower both end in the default and go by power. Everything becomes a double,
// so that one function serves all keys.
double ValueOf(CardSortKey key, const SupporterCellData& supporter) {
    switch (key) {
        case CardSortKey::Rarity: return supporter.rarity;
        case CardSortKey::Level: return supporter.level;
        case CardSortKey::SkillLevel: return supporter.skillLevel;
        case CardSortKey::Rank: return supporter.rank;
        case CardSortKey::EPBonus: return supporter.eventPointBonus;
        case CardSortKey::SongBonus: return supporter.songBonus;
        case CardSortKey::Login: return double(supporter.lastLoginTime.moment.time_since_epoch().count());
        default: return supporter.power;
    }
}

// By the first value in which two entries differ.
template <class Entry, class Values>
void SortBy(std::vector<Entry>& entries, bool descending, Values valuesOf) {
    // Descending swaps the two sides instead of negating the result: equal entries must compare
    // false both ways, as the sort demands. The tie-breakers turn round with the value.
    std::ranges::sort(entries, [&](const Entry& a, const Entry& b) {
        return descending ? valuesOf(b) < valuesOf(a) : valuesOf(a) < valuesOf(b);
    });
}

}  // namespace

std::vector<std::string> CardSorter::SortCards(CardSortKey key, Records<Card>& cards, bool descending,
                                               const std::vector<DeckCardStatus>& deck) const {
    std::string eventId;
    // Each of the two bonus keys belongs to its own type of event, and ValueOf needs the id of the
    // one now running.
    if (key == CardSortKey::EPBonus || key == CardSortKey::SongBonus) {
        const auto event =
            _bonuses->FindCurrentEvent(key == CardSortKey::EPBonus ? ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING
                                                                   : ConstantList::EVENT_TYPE_SCORE_CHALLENGE);
        if (!event) return {};
        eventId = event->id;
    }
    // Cards have no login time; this key is for supporters.
    if (key == CardSortKey::Login) return {};

    struct Entry {
        RecordPtr<Card> card;
        int value, order;
    };
    std::vector<Entry> entries;
    // The value is looked up once per card, not in each comparison, and LabelOf uses it again.
    for (const auto& card : cards) entries.push_back({card, ValueOf(key, *card, eventId), OrderOf(card->cardId)});
    SortBy(entries, descending, [](const Entry& entry) {
        // The type is written out to hold createdAt by reference; a deduced tuple would copy the
        // string at every comparison. Equal values go by createdAt, then by the master order.
        return std::tuple<int, const std::string&, int>(entry.value, entry.card->createdAt, entry.order);
    });

    std::vector<std::string> labels;
    std::vector<bool> isInDeck;
    cards.clear();
    for (const Entry& entry : entries) {
        cards.push_back(entry.card);
        labels.push_back(LabelOf(key, *entry.card, entry.value));
        // Filled in step with cards and labels, because MoveFlaggedToFront matches them by index.
        isInDeck.push_back(std::ranges::find(deck, entry.card->cardId, &DeckCardStatus::cardId) != deck.end());
    }
    // Flags of no, yes, no, yes turn a, b, c, d into b, d, a, c, so the sorted order holds within
    // each part.
    MoveFlaggedToFront(isInDeck, cards, labels);
    return labels;
}

int CardSorter::ValueOf(CardSortKey key, const Card& card, std::string_view eventId) const {
    switch (key) {
        case CardSortKey::TotalPower: return _player->GetOwnedCardPower(card.cardId);
        case CardSortKey::Rarity: return _texts->GetCardRarity(card.cardId);
        case CardSortKey::Level: return card.level;
        case CardSortKey::SkillLevel: return card.skillLevel;
        case CardSortKey::Rank: return card.rank;
        case CardSortKey::EPBonus: return _bonuses->GetCardEventPointBonusRate(card.cardId, card.rank, eventId);
        case CardSortKey::SongBonus: return _bonuses->GetCardSongBonusRateForEvent(card.cardId, eventId);
        default: return 0;  // when it came decides
    }
}

std::string CardSorter::LabelOf(CardSortKey key, const Card& card, int value) const {
    switch (key) {
        case CardSortKey::TotalPower: return *Format("{0:#,0}", value);
        case CardSortKey::SkillLevel: return _texts->GetText("UI_TEXT_CARD_SKILLLEVEL", TextArguments{value});
        case CardSortKey::Rank: return _texts->GetText("UI_TEXT_CARD_RANK", TextArguments{value});
        case CardSortKey::EPBonus:
        // The rate counts tenths, so 125 is shown as 12.5.
        case CardSortKey::SongBonus: return _texts->GetText("UI_TEXT_CARD_POINTBONUS", TextArguments{value / 10.0});
        // ObtainOrder and Rarity show the card's level too, not the value that they sort by.
        default: return _texts->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level});
    }
}

int CardSorter::OrderOf(std::string_view cardId) const {
    const auto card = _master->cards.GetById(cardId);
    // Only breaks ties, so a card without a master row can stand as 0.
    return card ? card->sort_order : 0;
}

void CardSorter::SortSupporters(CardSortKey key, std::vector<SupporterCellData>& supporters, bool descending) const {
    SortBy(supporters, descending, [&](const SupporterCellData& supporter) {
        // Equal values go by power, then by the master order. The game:: is needed because the
        // member ValueOf hides the free function.
        return std::tuple(game::ValueOf(key, supporter), supporter.power, OrderOf(supporter.supportCardId));
    });
}

std::string CardSorter::GetSortKeyLabel(CardSortKey key) const {
    // Must follow the order of CardSortKey, one text for each key, as the enum's number is the
    // index: EPBonus is 6 and gives UI_TEXT_SORT_EVENT_B.
    static constexpr const char* keys[] = {"GET",  "POWER",   "RARITY",  "LEVEL", "SKILL_LEVEL",
                                           "RANK", "EVENT_B", "MUSIC_B", "LOGIN"};
    return _texts->GetText(std::string("UI_TEXT_SORT_") + keys[size_t(key)]);
}

}  // namespace game
