// Opens the screen that tells more about something that a player can receive.
#pragma once

#include "game/menu/parts/CardPresenter.h"

namespace game {

struct ChosenReward {
    std::string id, kind;
};

class RewardDetails : public CardPresenter {
  public:
    // The kind is a reward's: "card", "item" ... Some have nothing more to tell.
    void Open(const std::string& kind, const std::string& id);
};

}  // namespace game
