#include "game/menu/home/M02_01BadgeButton.h"

namespace game {

void M02_01BadgeButton::SetBalloonText(const std::string& text, bool animate) {
    if (!_balloon) return;
    Object& balloon = _balloon->GetObject();
    const bool wasShown = balloon.IsActive();
    if (wasShown && _balloonText->GetText() == text) return;
    _change.Kill();
    balloon.SetActive(!text.empty());
    if (text.empty()) return;

    constexpr float seconds = 0.3f;
    const auto show = [this, text] {
        _balloonText->SetText(text);
        _balloon->SetAlpha(0);
        _change = TweenFade(_balloon->GetObject(), 1, seconds);
    };
    if (animate && wasShown) {
        _change = TweenFade(balloon, 0, seconds).OnComplete(show);
    } else {
        show();
        if (!animate) _change.Complete();
    }
}

void M02_01BadgeButton::SetLink(const std::string& address, const std::string& imageUrl) {
    _link = address;
    _iconImage->Show(imageUrl);
}

}  // namespace game
