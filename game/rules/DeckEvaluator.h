// What a deck is worth.
#pragma once

#include "game/player/PlayerDataService.h"
#include "game/rules/DeckCardStatus.h"
#include "game/rules/EventBonusService.h"

namespace game {

struct DeckPower {
    int cards = 0;        // alone
    int withArtists = 0;  // and with what the cards' artists add
    int songBonus = 0;    // what a song of a score challenge adds
    // Of all cards, in tenths of a percent. None: the song belongs to no such event.
    std::optional<int> songBonusRate, eventPointBonusRate;

    int Total() const { return withArtists + songBonus; }
};

class DeckEvaluator {
  public:
    DeckPower Evaluate(const std::vector<DeckCardStatus>& cards, std::string_view musicId = {}) const;

  private:
    Inject<PlayerDataService> _player;
    Inject<EventBonusService> _bonuses;
};

}  // namespace game
