// Sets how long the phone ticks, until the game ends, and lets it tick once.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/sound/VibrationService.h"

namespace game {

class UIDebugVibrate : public Component {
    Ref<Slider> _androidVibSlider;
    Ref<Text> _androidVibLabel;
    Ref<Button> _testButton;
    FIELDS(UIDebugVibrate, (), _androidVibSlider, _androidVibLabel, _testButton)

    Task<> Start() override;

    Inject<VibrationService> _vibration;
};

}  // namespace game
