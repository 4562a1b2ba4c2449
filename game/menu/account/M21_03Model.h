// Takes over a player's id for the screen that asked for it.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/ChosenPlayer.h"

namespace game {

class M21_03Model : public ScreenPresenter {
  public:
    void SetEnteredPlayerId(std::string id) { _shared->Of<ChosenPlayer>().id = std::move(id); }
};

}  // namespace game
