#include "game/menu/parts/CardPortrait.h"

#include "engine/core/Chance.h"
#include "engine/core/World.h"
#include "engine/motion/Tween.h"

namespace game {

namespace {
float Between(float low, float high) { return std::uniform_real_distribution(low, high)(Chance()); }
}  // namespace

// It breathes.
void CardPortrait::Wake() {
    TweenScale(GetObject(), 1.025f, 4).SetEase(Ease::InOutSine).SetLoops(-1, Loop::Yoyo);
    if (!_shows.empty()) Show(_shows);
}

bool CardPortrait::Show(const std::string& address) {
    if (address == _address) return false;
    if (!_address.empty() && !_picture->IsLoading()) {
        _before->SetAddress(_address);
        _before->SetAlpha(1);
        _before->GetObject().SetActive(true);
        const auto hide = [this] { _before->GetObject().SetActive(false); };
        _fade.Kill();
        _fade = TweenFade(_before->GetObject(), 0, 0.5f).OnComplete(hide);
    }
    _address = address;
    _picture->SetAddress(address);
    _blink->SetAddress(address.empty() ? "" : address + "_blink");
    _talk->SetAddress(address.empty() ? "" : address + "_talk");
    _speaks = 0;
    return true;
}

void CardPortrait::Speak(std::string_view words) {
    constexpr float secondsPerLetter = 0.055f;
    _speaks = float(words.size()) * secondsPerLetter;
}

void CardPortrait::Update() {
    const float seconds = World::Current().time.delta;
    if ((_untilBlink -= seconds) < 0) {
        _isBlinking = !_isBlinking;
        const bool isTwice = Between(0, 1) < 0.15f;
        _untilBlink = _isBlinking ? 0.13f : isTwice ? 0.12f : Between(1.8f, 5.5f);
    }
    MoveMouth(seconds);
    ShowPart(*_blink, _isBlinking);
    ShowPart(*_talk, _isMouthMoved);
}

void CardPortrait::MoveMouth(float seconds) {
    constexpr float silence = 0.03f;
    _speaks = std::max(_speaks - seconds, 0.f);
    const bool isSpeaking = _speaks > 0 || (_followsVoice && _sound->VoiceLevel().loudness > silence);
    if (!isSpeaking) {
        _isMouthMoved = false;
    } else if ((_untilMouth -= seconds) < 0) {
        _isMouthMoved = !_isMouthMoved;
        _untilMouth = Between(0.08f, 0.17f);
    }
}

// Not every card has them: another size is that of the picture which stands in for a missing one.
void CardPortrait::ShowPart(Picture& part, bool isShown) const {
    const SpritePtr &face = part.GetSprite(), &card = _picture->GetSprite();
    const bool fits = face && card && !face->IsLoading() && face->size == card->size;
    part.GetObject().SetActive(isShown && fits);
}

}  // namespace game
