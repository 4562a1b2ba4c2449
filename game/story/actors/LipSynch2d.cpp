#include "game/story/actors/LipSynch2d.h"

namespace game {

void LipSynch2d::SetSetting(const AdvLipSynchData* setting) {
    if (setting == _setting) return;
    Stop();
    _setting = setting;
}

bool LipSynch2d::IsVoiceHeard() const {
    return _setting->type != LipSynchType::Text && _sound->IsPlayingCharacterVoice(CharacterLabel);
}

bool LipSynch2d::IsLineAppearing() const {
    return _setting->type != LipSynchType::Voice && _page->isSendChar && _page->characterLabel == CharacterLabel;
}

void LipSynch2d::Update() {
    if (!_setting) return;
    constexpr float pause = 0.2f;  // without a letter
    _sinceLetter = _page->textLength == _textLength ? _sinceLetter + _time->DeltaTime() : 0;
    _textLength = _page->textLength;
    const bool isHeard = IsVoiceHeard();
    if ((!isHeard && !IsLineAppearing()) || (IsIgnored && IsIgnored())) return Stop();
    _isPausing = !isHeard && _sinceLetter > pause;
    if (std::exchange(_isPlaying, true)) return;
    _mouth = StartRoutine(Speak());
}

void LipSynch2d::Stop() {
    if (!std::exchange(_isPlaying, false)) return;
    _mouth.Stop();
    if (auto* face = Get<FacePatterns>()) face->ShowRest(_setting->tag);
}

Routine LipSynch2d::Speak() {
    const auto goesOn = [this] { return !_isPausing; };
    for (auto* face = Get<FacePatterns>(); face;) {
        for (const MiniAnimationData::Data& frame : _setting->animationData.dataList) {
            if (!face->ShowFrame(_setting->tag, frame)) break;
            co_await _time->WaitForSeconds(frame.duration);
            co_await Until(goesOn);
        }
        face->ShowRest(_setting->tag);
        // At least a frame, or a setting without any time would never end.
        co_await NextFrame();
        co_await _time->WaitForSeconds(_setting->interval);
        co_await Until(goesOn);
    }
}

}  // namespace game
