// A caption over the story that comes, stays for a while and goes. Its clips have the states IdleState, FadeIn and
// FadeOut; the last one leads back to the first.
#pragma once

#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

class CaptionDisplay : public Component {
  public:
    void SkipAnimation();  // it goes at once

  protected:
    // `end` is called once when it has gone, or when the next one takes over.
    void Show(float seconds, std::function<void()> end);

  private:
    void Wake() override;
    void Update() override;
    void End();

    Ref<Animator> _transitionAnimator;
    FIELDS(CaptionDisplay, (), _transitionAnimator)
    METHODS(CaptionDisplay, Component, SkipAnimation)

    float _rest = 0;  // seconds until it goes
    std::function<void()> _end;
};

}  // namespace game
