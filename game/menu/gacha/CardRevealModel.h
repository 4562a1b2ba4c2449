// The cards of a draw, to be met one by one.
#pragma once

#include "game/menu/gacha/ChosenDraw.h"
#include "game/menu/gacha/DrawPresenter.h"

namespace game {

struct RevealCard {
    std::string id, picture, unitPicture, unitSound, artist, line, voice;
    bool isRare = false, isNew = false;
};

class CardRevealModel : public DrawPresenter {
  public:
    void Load();
    bool HasCard() const { return _index < _cards.size(); }
    const RevealCard& Card() const { return _cards[_index]; }
    void Next() { ++_index; }
    // The next one that the player didn't have yet.
    void NextNew();
    bool HasNewAhead() const;
    bool HidesRare() const { return _shared->Of<ChosenDraw>().hidesRare; }
    const std::vector<RevealCard>& Cards() const { return _cards; }

  private:
    Inject<PlayerDataService> _player;
    std::vector<RevealCard> _cards;
    size_t _index = 0;
};

}  // namespace game
