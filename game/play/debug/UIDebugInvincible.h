// Misses cost no life while it is on.
#pragma once

#include "engine/ui/Text.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugInvincible : public PlayPanel {
    Task<> Start() override;
    void Switch();
    void Show();

    Ref<Text> _buttonText;
    FIELDS(UIDebugInvincible, (), _buttonText)
    METHODS(UIDebugInvincible, PlayPanel, Switch)
};

}  // namespace game
