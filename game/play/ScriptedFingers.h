// Plays by itself, for tours and tests: fingers that press the notes as well as they are told.
#pragma once

#include "game/play/InGameController.h"

namespace game {

enum class FingerSkill {
    Perfect,
    Great,
    Late,  // good, and late
    None,  // misses everything
};
ENUM_NAMES(FingerSkill, Perfect, Great, Late, None)

class ScriptedFingers : public Component {
  public:
    FingerSkill skill = FingerSkill::Perfect;

    FIELDS(ScriptedFingers, (), skill)

  private:
    void Wake() override;
    void LateUpdate() override;  // when the frame's moment is known

    float Delay(const NoteBase& note) const;
    Vec2 Place(float lane) const;
    void Follow(HoldNote& hold, int finger);

    Ref<InGameController> _play;
    std::array<HoldNote*, InputManager::MaxFingers> _held{};  // by finger
};

}  // namespace game
