// Something over everything that covers the screen in a colour. To fade out is to cover, to fade in to uncover.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Picture.h"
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
    // Covers the screen with what it shows: the next one fades in from that, without a dark moment.
    Task<> CoverWithPicture();
    void FadeSkip() { _fadeTween.Complete(); }
    bool IsFading() const { return _fadeTween.IsActive(); }
    bool IsCovering() const { return _isCovering; }  // or about to
    // How it covers in the end. A fade that takes time ends opaque; one of no time keeps the colour's alpha.
    Color CoverColor() const { return FadeColor.WithAlpha(IsFading() ? 1 : _image->Alpha()); }

  private:
    void Wake() override;
    Object& Cover() const {
        return _picture && _picture->GetObject().IsActiveSelf() ? _picture->GetObject() : _image->GetObject();
    }

    Ref<Graphic> _image;
    Ref<Picture> _picture;  // of the screen that leaves
    FIELDS(ScreenFade, (), _image, _picture)
    Tween _fadeTween;
    bool _isCovering = false;
};

}  // namespace game
