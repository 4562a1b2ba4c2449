// Lets the phone tick under the player's finger, as far as the player wants it.
#pragma once

#include "engine/core/SteadySeconds.h"
#include "game/Game.h"

namespace game {

enum class VibrationKind { Tap, Failure };

class VibrationService {
  public:
    bool IsEnabled = false;
    int DurationMs = 20;  // of a tap

    // Takes over the player's setting.
    void Initialize();
    // Does nothing within 0.13 s of the last one: pulses that touch each other feel like a buzz.
    void Vibrate(VibrationKind kind);

    std::function<double()> realSeconds = SteadySeconds;  // tests set their own

  private:
    double _last = -1;
};

}  // namespace game
