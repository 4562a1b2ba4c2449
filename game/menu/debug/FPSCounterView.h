// Shows how many frames a second the game has made lately.
#pragma once

#include <array>

#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class FrameRateMeter {
  public:
    static constexpr int SampleCount = 100;  // frames that count

    // Once a frame, with its length. Until the first hundred have passed the rate reads too high.
    void Sample(float seconds);
    Observable<int> FrameRate;  // 0 while the game's time stands still

  private:
    std::array<float, SampleCount> _frameTimes{};
    int _nextIndex = 0;
};

class FPSCounterView : public Component {
    Ref<Text> _textFPS;
    FIELDS(FPSCounterView, (), _textFPS)

    Task<> Start() override;
    void Update() override;

    FrameRateMeter _meter;
};

}  // namespace game
