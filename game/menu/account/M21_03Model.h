// Takes over a player's id for the screen that asked for it.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class M21_03Model : public ScreenPresenter {
  public:
    void SetEnteredPlayerId(std::string id) { _context->SelectedPlayerId = std::move(id); }
};

}  // namespace game
