// Lets a drawn face blink, now and then twice.
#pragma once

#include "game/story/AdvTime.h"
#include "game/story/actors/FacePatterns.h"
#include "game/story/settings/AdvEyeBlinkSetting.h"

namespace game {

class EyeBlinkBase : public Component {
  public:
    // None: the eyes stay as they are.
    void SetSetting(const AdvEyeBlinkData* setting);

  private:
    void OnEnable() override { _life = StartRoutine(Live()); }
    Routine Live();
    FIELDS(EyeBlinkBase, ())

    Inject<AdvTime> _time;
    const AdvEyeBlinkData* _setting = nullptr;
    RoutineHandle _life;
};

}  // namespace game
