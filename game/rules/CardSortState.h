// In which order a list of cards stands, and which of them it leaves out.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

enum class CardSortKey { ObtainOrder, TotalPower, Rarity, Level, SkillLevel, Rank, EPBonus, SongBonus, Login };
ENUM_NAMES(CardSortKey, ObtainOrder, TotalPower, Rarity, Level, SkillLevel, Rank, EPBonus, SongBonus, Login)

// Of the library, which shows cards that the player doesn't own, too.
enum class CardSortKeySecondary { EntryOrder, Rarity, Artist, TotalPower, ObtainOrder };
ENUM_NAMES(CardSortKeySecondary, EntryOrder, Rarity, Artist, TotalPower, ObtainOrder)

enum class CardFilterKind { None, Type, Rarity, Unit };
ENUM_NAMES(CardFilterKind, None, Type, Rarity, Unit)

struct CardSortState {
    CardSortKey sortKey;
    CardSortKeySecondary secondaryKey;
    const CardSortKey defaultSortKey;
    const CardSortKeySecondary defaultSecondaryKey;
    bool isAscending = false;

    explicit CardSortState(CardSortKey key, CardSortKeySecondary secondary = CardSortKeySecondary::EntryOrder)
        : sortKey(key), secondaryKey(secondary), defaultSortKey(key), defaultSecondaryKey(secondary) {}

    // The options that the player has switched off: the number of a type's picture, "SR" or "R", the id of a unit.
    std::vector<std::string>& GetFilterValues(CardFilterKind kind) { return _filterValues[kind]; }
    bool IsOff(CardFilterKind kind, const std::string& option) const {
        const auto values = _filterValues.find(kind);
        return values != _filterValues.end() && std::ranges::find(values->second, option) != values->second.end();
    }
    bool HasAnyFilter() const {
        return std::ranges::any_of(_filterValues, [](const auto& values) { return !values.second.empty(); });
    }

  private:
    std::map<CardFilterKind, std::vector<std::string>> _filterValues;
};

}  // namespace game
