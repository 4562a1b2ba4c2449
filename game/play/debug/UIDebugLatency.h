// How late touches are heard, in steps. The setting is kept for the next plays.
#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugLatency : public PlayPanel {
    Task<> Start() override;
    void OnChanged(float steps);
    void Apply(float steps);

    Ref<Slider> _slider;
    Ref<Text> _text;
    FIELDS(UIDebugLatency, (), _slider, _text)
};

}  // namespace game
