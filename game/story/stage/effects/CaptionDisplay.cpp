#include "game/story/stage/effects/CaptionDisplay.h"

#include "engine/core/World.h"

namespace game {

void CaptionDisplay::Wake() { _transitionAnimator->GetObject().SetActive(false); }

void CaptionDisplay::Show(float seconds, std::function<void()> end) {
    End();
    _end = std::move(end);
    _rest = std::max(seconds, 0.001f);
    _transitionAnimator->GetObject().SetActive(true);
    _transitionAnimator->Play("FadeIn");
}

void CaptionDisplay::SkipAnimation() {
    if (_rest > 0) _transitionAnimator->Play("FadeOut");
    _rest = 0;
}

void CaptionDisplay::Update() {
    if (!_transitionAnimator->GetObject().IsActiveSelf()) return;
    if (_rest > 0) {
        _rest -= World::Current().time.delta;
        if (_rest <= 0) _transitionAnimator->Play("FadeOut");
    } else if (_transitionAnimator->IsIn("IdleState")) {
        _transitionAnimator->GetObject().SetActive(false);
        End();
    }
}

void CaptionDisplay::End() {
    if (const auto end = std::exchange(_end, {})) end();
}

}  // namespace game
