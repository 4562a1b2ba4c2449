// Lets the next card use its skill now.
#pragma once

#include "game/play/debug/PlayPanel.h"

namespace game {

class UIDebugSkillActivate : public PlayPanel {
    void Activate() { _play->SkillManager.ActivateNextSkill(_play->CurrentSeconds()); }

    FIELDS(UIDebugSkillActivate, ())
    METHODS(UIDebugSkillActivate, PlayPanel, Activate)
};

}  // namespace game
