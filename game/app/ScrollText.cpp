#include "game/app/ScrollText.h"

#include "engine/core/World.h"

namespace game {

namespace {
constexpr float gap = 50;
constexpr float unitsPerSecond = 150;
constexpr float pauseSeconds = 1;
}  // namespace

void ScrollText::SetText(const std::string& text) {
    _baseText->SetText(text);
    if (_copy) _copy->SetText(text);
    _textWidth = _baseText->PreferredWidth();
    _needsScroll = _textWidth > _rectMask->transform.Size().x;
    if (_copy) _copy->GetObject().SetActive(_needsScroll);
    if (!_needsScroll) return;
    if (!_copy) _basePosition = _baseText->GetObject().transform.LocalPosition();
    ResetPositions();
}

void ScrollText::StartScroll() {
    if (!_needsScroll || _isScrolling || !IsActiveAndEnabled()) return;
    _isScrolling = true;
    if (!_copy) _copy = _baseText->GetObject().Clone().Get<Text>();
    StartRoutine(Scroll(), "Scroll");
}

Routine ScrollText::Scroll() {
    for (;;) {
        ResetPositions();
        co_await Seconds(pauseSeconds);
        const float end = _basePosition.x - (_textWidth + gap);
        Transform& first = _baseText->GetObject().transform;
        while (first.LocalPosition().x > end) {
            const Vec3 step(World::Current().time.delta * unitsPerSecond, 0, 0);
            first.SetLocalPosition(first.LocalPosition() - step);
            Transform& second = _copy->GetObject().transform;
            second.SetLocalPosition(second.LocalPosition() - step);
            co_await NextFrame();
        }
    }
}

void ScrollText::StopScroll() {
    if (!_isScrolling) return;
    StopRoutine("Scroll");
    _isScrolling = false;
    ResetPositions();
}

void ScrollText::OnDisable() {
    ResetPositions();
    _isScrolling = false;
}

void ScrollText::ResetPositions() {
    if (!_copy) return;
    _baseText->GetObject().transform.SetLocalPosition(_basePosition);
    _copy->GetObject().transform.SetLocalPosition(_basePosition + Vec3(_textWidth + gap, 0, 0));
}

}  // namespace game
