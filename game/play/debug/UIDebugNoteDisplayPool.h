// Whether notes are used again or made anew, to see what that costs.
#pragma once

#include "engine/ui/Text.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugNoteDisplayPool : public PlayPanel {
    void Switch();

    Ref<Text> _buttonText;
    FIELDS(UIDebugNoteDisplayPool, (), _buttonText)
    METHODS(UIDebugNoteDisplayPool, PlayPanel, Switch)
};

}  // namespace game
