// Gives some life, as a skill does.
#pragma once

#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugLifeUp : public PlayPanel {
    void Recover() { _play->LifeManager.Recover(100); }

    FIELDS(UIDebugLifeUp, ())
    METHODS(UIDebugLifeUp, PlayPanel, Recover)
};

}  // namespace game
