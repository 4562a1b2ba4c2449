// Says of the cards in a list which of them have come to the end of a way to grow, and which can go on at once.
#pragma once

#include "game/menu/parts/CardCellView.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/CardSortState.h"

namespace game {

enum class CardGrowth { Level, SkillLevel, Rank };
ENUM_NAMES(CardGrowth, Level, SkillLevel, Rank)

class CardGrowthMarks {
  public:
    // `key`: what the cells' texts are about. Cards that can get a higher rank now come to the front.
    void Mark(CardGrowth growth, CardSortKey key, std::vector<CardIconCellData>& cells) const;

  private:
    bool IsAtEnd(CardGrowth growth, const CardIconCellData& card, const CardEntity& row) const;
    bool HasPiecesForNextRank(const CardIconCellData& card, int rarity) const;

    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<PlayerDataService> _player;
};

}  // namespace game
