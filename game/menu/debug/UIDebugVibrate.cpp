#include "game/menu/debug/UIDebugVibrate.h"

#include "engine/data/Format.h"

namespace game {

Task<> UIDebugVibrate::Start() {
    _androidVibSlider->SetRange(1, 100);
    _androidVibSlider->SetStep(1);
    _androidVibSlider->SetValue(float(_vibration->DurationMs));
    _androidVibSlider->value.Subscribe(this, [this](float length) {
        _vibration->DurationMs = int(length);
        _androidVibLabel->SetText(*Format("AndroidVib : {0}ms", int(length)));
    });
    _testButton->Clicked.Subscribe(this, [this] { _vibration->Vibrate(VibrationKind::Tap); });
    return {};
}

}  // namespace game
