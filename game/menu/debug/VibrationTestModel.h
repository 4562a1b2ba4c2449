// The songs that the beat test can play, and its series of vibrations.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/sound/MusicAsset.h"
#include "game/sound/VibrationService.h"

namespace game {

class VibrationTestModel : public ScreenPresenter {
  public:
    // Those of the game's table, as a play uses them.
    Task<std::vector<MusicAsset>> LoadSongsAsync();

    // Begins with the first pulse; nothing while a series runs.
    void StartPulses(int count, int intervalMs);
    // Once a frame.
    void Tick(float seconds);
    int RemainingPulses() const { return std::max(_remainingPulses, 0); }

  private:
    void Pulse();

    Inject<VibrationService> _vibration;
    int _remainingPulses = 0, _intervalMs = 0;
    float _elapsedSeconds = 0;  // since the last pulse
};

}  // namespace game
