// A lamp of the stage. In its light waits a card: gold, or all colours for a rare one.
#pragma once

#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

class M12_10Spotlight : public Component {
  public:
    void TurnOn(bool isRainbow);

  private:
    void Author() override { _animator = Get<Animator>(); }

    Ref<Animator> _animator;
    FIELDS(M12_10Spotlight, (), _animator)
};

}  // namespace game
