// The story's clock: the game's, or the one that neither stops nor slows down. It stands still while the reader looks at
// the menu, or without auto mode at the log.
#pragma once

#include "engine/core/World.h"
#include "game/Game.h"

namespace game {

class AdvTime {
  public:
    bool Unscaled = false;

    Clock GetClock() const { return Unscaled ? Clock::Unscaled : Clock::Game; }
    double Time() const { return (_isStill ? _stillSince : Now()) - _missed; }  // seconds
    float DeltaTime() const { return _isStill ? 0 : World::Current().time.Delta(GetClock()); }

    bool IsStill() const { return _isStill; }
    void SetStill(bool isStill);

    // Of what goes on meanwhile, such as eyes that blink.
    auto WaitForSeconds(float seconds) const { return Seconds(seconds, GetClock()); }

  private:
    double Now() const { return World::Current().time.Now(GetClock()); }

    bool _isStill = false;
    double _stillSince = 0, _missed = 0;
};

}  // namespace game
