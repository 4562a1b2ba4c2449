// A player who can lend a card, as a row of a list.
#pragma once

#include <string>

#include "engine/data/DateTime.h"
#include "game/Game.h"

namespace game {

struct SupporterCellData {
    std::string supportCardId, cardType, unitId;
    int rarity = 0, power = 0, level = 0, rank = 0, skillLevel = 0;
    double eventPointBonus = 0, songBonus = 0;  // percent
    DateTime lastLoginTime;

    uint64_t playerId = 0;
    std::string name, sortLabel;
    bool isFriend = false, isSelected = false;
};

}  // namespace game
