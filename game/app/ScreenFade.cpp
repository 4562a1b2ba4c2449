#include "game/app/ScreenFade.h"

#include "engine/render/Draw.h"

namespace game {

void ScreenFade::Wake() {
    _image->SetColor(FadeColor.WithAlpha(0));
    Cover().SetActive(false);
}

Task<> ScreenFade::CoverWithPicture() {
    co_await EndOfFrame();
    _fadeTween.Kill();
    _picture->SetTexture(Grab());
    _picture->SetAlpha(1);
    _picture->GetObject().SetActive(true);
}

void ScreenFade::FadeOut(float seconds, Color color, std::function<void()> onComplete) {
    FadeColor = color;
    FadeOut(seconds, std::move(onComplete));
}

void ScreenFade::FadeOut(float seconds, std::function<void()> onComplete) {
    _isCovering = true;
    _fadeTween.Kill();
    _picture->GetObject().SetActive(false);
    Cover().SetActive(true);
    if (seconds == 0) {
        _image->SetColor(FadeColor);
        if (onComplete) onComplete();
        return;
    }
    _image->SetColor(FadeColor.WithAlpha(_image->Alpha()));
    _fadeTween = TweenFade(Cover(), 1, seconds).OnComplete(std::move(onComplete));
}

void ScreenFade::FadeIn(float seconds, Color color, std::function<void()> onComplete) {
    FadeColor = color;
    FadeIn(seconds, std::move(onComplete));
}

void ScreenFade::FadeIn(float seconds, std::function<void()> onComplete) {
    _isCovering = false;
    if (!Cover().IsActiveSelf()) {
        if (onComplete) onComplete();
        return;
    }
    _fadeTween.Kill();
    if (seconds == 0) {
        _image->SetColor(FadeColor.WithAlpha(0));
        Cover().SetActive(false);
        if (onComplete) onComplete();
        return;
    }
    _image->SetColor(FadeColor.WithAlpha(_image->Alpha()));
    _fadeTween = TweenFade(Cover(), 0, seconds).SetEase(Ease::InCubic).OnComplete([this, onComplete] {
        if (onComplete) onComplete();
        Cover().SetActive(false);
        _picture->SetTexture(nullptr);
    });
}

}  // namespace game
