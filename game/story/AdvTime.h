// The story's clock: the game's, or the one that neither stops nor slows down.
#pragma once

#include "engine/core/World.h"
#include "game/Game.h"

namespace game {

class AdvTime {
  public:
    bool Unscaled = false;

    Clock GetClock() const { return Unscaled ? Clock::Unscaled : Clock::Game; }
    double Time() const { return World::Current().time.Now(GetClock()); }  // seconds
    float DeltaTime() const { return World::Current().time.Delta(GetClock()); }
    auto WaitForSeconds(float seconds) const { return Seconds(seconds, GetClock()); }
};

}  // namespace game
