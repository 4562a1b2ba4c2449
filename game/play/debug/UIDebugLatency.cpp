#include "game/play/debug/UIDebugLatency.h"

#include "engine/data/Format.h"

namespace game {

Task<> UIDebugLatency::Start() {
    const float limit = _play->Parameter().NoteLatencyLimitAbs;
    _slider->SetRange(-limit, limit);
    Apply(_play->Parameter().GetLatency());
    _slider->value.SubscribeChanges(this, [this](float steps) { OnChanged(steps); });
    return {};
}

// Cuts to tenths as they are in single precision, where 1.0 has 9 of them: the slider then reports the smaller value,
// until one stays as it is.
void UIDebugLatency::OnChanged(float steps) { Apply(steps - std::fmod(steps, 0.1f)); }

void UIDebugLatency::Apply(float steps) {
    _text->SetText(*Format("Latency : {0:F1}", steps));
    _play->SetLatency(steps);
    _slider->SetValue(steps);
}

}  // namespace game
