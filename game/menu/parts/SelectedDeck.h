// The deck that the player has chosen. All screens with decks share the choice.
#pragma once

#include "game/app/ScreenContext.h"
#include "game/menu/parts/DeckCardStatus.h"
#include "game/player/PlayerDataService.h"

namespace game {

class SelectedDeck {
  public:
    static constexpr size_t Places = 4;  // the leader's is the first

    int GetNo() const { return std::max(_context->SelectedDeckNo, 1); }
    void Choose(int deckNo);  // beyond the last one follows the first
    int GetCount() const { return _master->constants.DECK_COUNT; }
    std::string GetName() const;

    // As it is saved, with a status for every place.
    std::vector<DeckCardStatus> GetCards() const;

  private:
    Inject<ScreenContext> _context;
    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
};

}  // namespace game
