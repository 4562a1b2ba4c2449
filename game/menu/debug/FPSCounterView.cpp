#include "game/menu/debug/FPSCounterView.h"

#include <numeric>

#include "engine/core/World.h"

namespace game {

void FrameRateMeter::Sample(float seconds) {
    _frameTimes[size_t(_nextIndex)] = seconds;
    _nextIndex = (_nextIndex + 1) % SampleCount;
    const float sum = std::accumulate(_frameTimes.begin(), _frameTimes.end(), 0.f);
    FrameRate.Set(sum > 0 ? int(std::ceil(SampleCount / sum)) : 0);
}

Task<> FPSCounterView::Start() {
    _meter.FrameRate.Subscribe(this, [this](int rate) { _textFPS->SetText(std::to_string(rate)); });
    return {};
}

void FPSCounterView::Update() { _meter.Sample(World::Current().time.delta); }

}  // namespace game
