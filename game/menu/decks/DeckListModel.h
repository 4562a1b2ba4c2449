// The player's decks, one at a time.
#pragma once

#include "game/menu/parts/CardPresenter.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/player/DeckApiService.h"
#include "game/rules/DeckEvaluator.h"

namespace game {

class DeckListModel : public CardPresenter {
  public:
    std::vector<DeckCardStatus> GetCards() const { return _deck->GetCards(); }
    int GetPower() const { return _power->Evaluate(GetCards()).Total(); }
    // The first deck is never empty: its leader is lent to others.
    bool CanDeleteDeck() const;
    Task<> DeleteDeckAsync();

    // ---- What the next screen must know
    void EditSlot(int slot);
    void PrepareForPowerDetail();

  private:
    Inject<SelectedDeck> _deck;
    Inject<DeckEvaluator> _power;
    Inject<DeckApiService> _decks;
};

}  // namespace game
