// How the reader likes to read.
#pragma once

#include "game/Game.h"

namespace game {

class AdvConfig {
  public:
    float skipSpeed = 20;  // waits and effects are so much shorter while a page is skipped

    bool IsSkip = false;  // the reader skips
    bool CheckSkip() const { return IsSkip; }
};

}  // namespace game
