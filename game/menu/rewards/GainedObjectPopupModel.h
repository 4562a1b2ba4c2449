// What the last answer of the server has brought, and where it came from.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/PlayerDataService.h"

namespace game {

class GainedObjectPopupModel : public ScreenPresenter {
  public:
    const std::vector<GainedObject>& GainedObjects() const { return _player->GainedObjects; }
    // Named after the screen below.
    std::string TitleText() const;

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
