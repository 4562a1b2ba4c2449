// From where the artists are looked at, as whoever directs them says: places behind them follow as far as they are away.
#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

struct StageGlance {
    float nearer = 1;  // 2: from half the distance
    Vec2 aside{0};     // to the right and up, in heights of the screen

    bool operator==(const StageGlance&) const = default;
};

}  // namespace game
