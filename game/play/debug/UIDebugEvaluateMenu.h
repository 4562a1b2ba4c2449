// How exact touches have to be.
#pragma once

#include "engine/ui/Text.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugEvaluateMenu : public PlayPanel {
    Task<> Start() override;

    Ref<Text> _ranges;
    FIELDS(UIDebugEvaluateMenu, (), _ranges)
};

}  // namespace game
