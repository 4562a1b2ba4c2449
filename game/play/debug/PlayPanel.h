// Base of the panels: at hand is the play that they lie in.
#pragma once

#include "engine/core/Object.h"
#include "game/play/InGameController.h"

namespace game {

class PlayPanel : public Component {
  protected:
    void Wake() override { _play = GetInParent<InGameController>(); }

    Ref<InGameController> _play;
};

}  // namespace game
