// One picture over everything that covers the screen in a colour. To fade out is to cover, to fade in to
// uncover.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

class ScreenFade : public Component {
  public:
    Color FadeColor{0, 0, 0, 1};

    // A fade that another one replaces never calls back; whoever waits asks IsFading.
    void FadeOut(float seconds, std::function<void()> onComplete = {});
    void FadeOut(float seconds, Color color, std::function<void()> onComplete = {});
    void FadeIn(float seconds, std::function<void()> onComplete = {});
    void FadeIn(float seconds, Color color, std::function<void()> onComplete = {});
    void FadeSkip() { _fadeTween.Complete(); }
    bool IsFading() const { return _fadeTween.IsActive(); }

  private:
    void Wake() override;
    Object& Cover() const { return _image->GetObject(); }

    Ref<Graphic> _image;
    FIELDS(ScreenFade, (), _image)
    Tween _fadeTween;
};

}  // namespace game
