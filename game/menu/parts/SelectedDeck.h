// The deck that the player has chosen. All screens with decks share the choice.
#pragma once

#include "game/app/SharedValues.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/DeckCardStatus.h"

namespace game {

struct ChosenDeck {
    int no = 1;
    int slot = -1;  // the place that is to be filled
    // For the dialog about its power. Without cards those of the chosen deck count.
    std::vector<std::string> cardIds;
    bool withSupporter = false, withEventBonus = false;
    std::string newCardId;  // that is offered for the place
};

class SelectedDeck {
  public:
    static constexpr size_t Places = 4;  // the leader's is the first

    int GetNo() const { return _shared->Of<ChosenDeck>().no; }
    void Choose(int deckNo);  // beyond the last one follows the first
    int GetCount() const { return _master->constants.DECK_COUNT; }
    std::string GetName() const;

    // As it is saved, with a status for every place.
    std::vector<DeckCardStatus> GetCards() const;

  private:
    Inject<SharedValues> _shared;
    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
};

}  // namespace game
