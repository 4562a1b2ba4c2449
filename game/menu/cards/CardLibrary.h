// Every card that there is, at its best, whether the player has it or not.
#pragma once

#include "game/menu/parts/CardCellView.h"
#include "game/menu/parts/CardListService.h"
#include "game/player/PlayerDataService.h"

namespace game {

class CardLibrary {
  public:
    std::vector<CardIconCellData> BuildCells(const CardSortState& state) const;
    size_t CountAll() const { return ListCards().size(); }
    std::string GetSortKeyLabel(CardSortKeySecondary key) const;

  private:
    using Owned = std::unordered_map<std::string_view, const Card*>;
    Owned FindOwned() const;
    Records<Card> ListCards() const;
    int ValueOf(CardSortKeySecondary key, const Card& card, const CardEntity& row) const;

    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<PlayerDataService> _player;
    Inject<CardListService> _lists;
};

}  // namespace game
