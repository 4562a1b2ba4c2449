// How fast notes come. The setting is kept for the next plays.
#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugNoteSpeed : public PlayPanel {
    Task<> Start() override;
    void OnChanged(float speed);
    void Show();

    Ref<Slider> _slider;
    Ref<Text> _valueText;
    FIELDS(UIDebugNoteSpeed, (), _slider, _valueText)
};

}  // namespace game
