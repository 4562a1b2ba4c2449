// What makes up the power of a deck: of the one that is being edited, or else of the chosen one. Before a live the
// supporter and the song count, too.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/play/LiveSessionRecord.h"
#include "game/rules/DeckEvaluator.h"

namespace game {

class DeckPowerDetailModel : public ScreenPresenter {
  public:
    struct Parts {
        int total = 0, cards = 0, artists = 0;
        std::optional<int> supporter, song;  // none: they don't count here
    };
    Parts Compute() const;

  private:
    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<SelectedDeck> _deck;
    Inject<DeckEvaluator> _power;
};

}  // namespace game
