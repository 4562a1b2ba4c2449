#include "game/menu/cards/CardGrowthMarks.h"

#include "game/Installer.h"
#include "game/rules/CardSorter.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardGrowthMarks>(); });

namespace {

const struct {
    std::vector<CardSortKey> keys;  // whose texts name what has come to its end
    const char* text;
} ends[] = {{{CardSortKey::ObtainOrder, CardSortKey::Rarity, CardSortKey::Level}, "UI_TEXT_CARD_LEVEL_LMT"},
            {{CardSortKey::SkillLevel}, "UI_TEXT_CARD_SKILLLEVEL_LMT"},
            {{CardSortKey::Rank}, "UI_TEXT_CARD_RANK_LMT"}};

}  // namespace

void CardGrowthMarks::Mark(CardGrowth growth, CardSortKey key, std::vector<CardIconCellData>& cells) const {
    const auto& end = ends[size_t(growth)];
    std::vector<bool> isReady;
    for (CardIconCellData& card : cells) {
        const auto row = _master->cards.GetById(card.cardId);
        const bool isAtEnd = row && IsAtEnd(growth, card, *row);
        if (isAtEnd && std::ranges::find(end.keys, key) != end.keys.end()) {
            card.sortLabel = _texts->GetText(end.text);
            card.isAtLimit = true;
        }
        if (growth != CardGrowth::Rank) card.isDisabled = isAtEnd;
        else card.isLimitBreakReady = row && !isAtEnd && HasPiecesForNextRank(card, row->rarity);
        isReady.push_back(card.isLimitBreakReady);
    }
    CardSorter::MoveFlaggedToFront(isReady, cells);
}

bool CardGrowthMarks::IsAtEnd(CardGrowth growth, const CardIconCellData& card, const CardEntity& row) const {
    switch (growth) {
        case CardGrowth::Level: return card.level >= _texts->GetCardMaxLevel(row.rarity, card.rank);
        case CardGrowth::SkillLevel: return card.skillLevel >= _texts->GetSkillMaxLevel(row.skill_level_id);
        default: return card.rank >= _texts->GetCardMaxRank(card.cardId);
    }
}

bool CardGrowthMarks::HasPiecesForNextRank(const CardIconCellData& card, int rarity) const {
    for (const auto& row : _master->cardRanks.GetByRarity(rarity))
        if (row->rank == card.rank + 1) return _player->GetPieceCount(card.cardId) >= row->piece_count;
    return false;
}

}  // namespace game
