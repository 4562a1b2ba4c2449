// The cameras through which a story is seen. This one has none.
#pragma once

#include "game/Game.h"

namespace game {

class CameraManager {
  public:
    virtual ~CameraManager() = default;

    // All cameras back to their places, without effects.
    virtual void Clear() {}
};

}  // namespace game
