// Shows the skills of the cards. This one shows nothing; the play scene has one that does.
#pragma once

#include "engine/core/Component.h"
#include "game/play/InGameParameter.h"
#include "game/play/SkillEffect.h"

namespace game {

class SkillEffectPlayer : public Component {
  public:
    virtual Task<> Initialize(const std::vector<SkillParameter>&, const InGameParameter&) { return {}; }
    virtual void PlayEffect(SkillEffect&, int /*slot*/) {}
    virtual void Pause() {}
    virtual void Resume() {}
};

}  // namespace game
