#include "game/app/ScrollText.h"

#include "engine/core/World.h"
#include "engine/ui/Ui.h"

namespace game {

namespace {
constexpr float gap = 50;
constexpr float unitsPerSecond = 150;
constexpr float pauseSeconds = 1;
}  // namespace

void ScrollText::SetText(const std::string& text) {
    _baseText->SetText(text);
    if (_copy) _copy->SetText(text);
    Measure();
    if (!_isScrolling) _basePosition = _baseText->GetObject().transform.AnchoredPosition();
    Place(0);
}

void ScrollText::Measure() {
    _textWidth = _baseText->PreferredWidth();
    _needsScroll = _textWidth > _rectMask->transform.Size().x;
    if (_copy) _copy->GetObject().SetActive(_needsScroll);
}

void ScrollText::StartScroll() {
    _isWanted = true;
    if (!_needsScroll || _isScrolling || !IsActiveAndEnabled()) return;
    _isScrolling = true;
    if (!_copy) _copy = _baseText->GetObject().Clone().Get<Text>();
    StartRoutine(Scroll(), "Scroll");
}

Routine ScrollText::Scroll() {
    for (;;) {
        Place(0);
        co_await Seconds(pauseSeconds);
        for (float way = 0; way < _textWidth + gap; way += World::Current().time.delta * unitsPerSecond) {
            Place(way);
            co_await NextFrame();
        }
    }
}

void ScrollText::StopScroll() {
    _isWanted = false;
    if (!_isScrolling) return;
    StopRoutine("Scroll");
    _isScrolling = false;
    Place(0);
}

void ScrollText::Wake() {
    Ui::Current().Resized.Subscribe(this, [this] { Refit(); });
}

// A row of a list is filled before it is seen and has its width, and that changes with the window.
void ScrollText::Refit() {
    const bool isWanted = _isWanted;
    StopScroll();
    Measure();
    if (isWanted) StartScroll();
}

void ScrollText::OnDisable() {
    _isScrolling = false;
    Place(0);
}

void ScrollText::Place(float way) {
    if (!_copy) return;
    _baseText->GetObject().transform.SetAnchoredPosition(_basePosition - Vec2(way, 0));
    _copy->GetObject().transform.SetAnchoredPosition(_basePosition + Vec2(_textWidth + gap - way, 0));
}

}  // namespace game
