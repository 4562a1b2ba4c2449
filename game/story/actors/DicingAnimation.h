// Shows all patterns of the DicingImage beside it, one after the other.
#pragma once

#include "game/story/AdvTime.h"
#include "game/story/actors/DicingImage.h"

namespace game {

enum class DicingAnimationWrapMode { Default, Loop, PingPong };
ENUM_NAMES(DicingAnimationWrapMode, Default, Loop, PingPong)

class DicingAnimation : public Component {
  public:
    void Play(std::function<void()> end = {}) { StartRoutine(Run(std::move(end))); }

  private:
    void OnEnable() override {
        if (playOnAwake) Play();
    }
    Routine Run(std::function<void()> end);

    bool playOnAwake = false, reverse = false;
    DicingAnimationWrapMode wrapMode = DicingAnimationWrapMode::Default;
    float frameRate = 15;
    FIELDS(DicingAnimation, (), playOnAwake, reverse, wrapMode, frameRate)
    Inject<AdvTime> _time;
};

}  // namespace game
