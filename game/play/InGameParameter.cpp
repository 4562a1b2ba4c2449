#include "game/play/InGameParameter.h"

#include "engine/core/Assets.h"
#include "game/PlayerPrefsKeys.h"

namespace game {

using Keys = PlayerPrefsKeys;

const InGameParameter& InGameParameter::Shipped() {
    static const InGameParameter shipped =
        ReadJson<InGameParameter>(ReadAsset("data/InGameParameter.json").value_or("{}"), "data/InGameParameter.json");
    return shipped;
}

const InGameParameter::NoteParamBase& InGameParameter::Part(NotePart part) const {
    switch (part) {
        case NotePart::HoldBegin: return _holdParams._begin;
        case NotePart::HoldTick: return _holdParams._intr;
        case NotePart::HoldEnd: return _holdParams._end;
        case NotePart::Flick: return _flickParams;
        default: return _tapParams;
    }
}

GameRank InGameParameter::GetRank(int score) const {
    if (score >= _sRankThreshold) return GameRank::S;
    if (score >= _aRankThreshold) return GameRank::A;
    if (score >= _bRankThreshold) return GameRank::B;
    return score >= _cRankThreshold ? GameRank::C : GameRank::D;
}

// A straight line through the times at the default speed and at the highest one.
float InGameParameter::GetNoteArrivalSeconds(float noteSpeed, float present) const {
    if (MaxNoteSpeed - _defaultNoteSpeed <= 0 || MaxNoteSpeed - MinNoteSpeed <= 0) return present;
    const float atMinSpeed = _noteArrivalSeconds + (_defaultNoteSpeed - MinNoteSpeed) *
                                                       (_noteArrivalSeconds - _noteArrivalSecondsMaxSpeed) /
                                                       (MaxNoteSpeed - _defaultNoteSpeed);
    const float share = std::clamp((noteSpeed - MinNoteSpeed) / (MaxNoteSpeed - MinNoteSpeed), 0.f, 1.f);
    return atMinSpeed + share * (_noteArrivalSecondsMaxSpeed - atMinSpeed);
}

float InGameParameter::GetNoteSpeed() const { return Keys::GetFloat(Keys::INGAME_NOTESPEED, _defaultNoteSpeed); }
float InGameParameter::GetLatency() const { return Keys::GetFloat(Keys::INGAME_LATENCY, _defaultNoteLatency); }
bool InGameParameter::GetVibrationEnabled() const { return Keys::GetBool(Keys::INGAME_VIBRATION, _defaultVibration); }
bool InGameParameter::GetSkillCutInEnabled() const { return Keys::GetBool(Keys::INGAME_CUT_IN, _defaultSkillCutIn); }

void InGameParameter::SetVibrationEnabled(bool value, bool save) const {
    Keys::SetBool(Keys::INGAME_VIBRATION, value, save);
}
void InGameParameter::SetSkillCutInEnabled(bool value, bool save) const {
    Keys::SetBool(Keys::INGAME_CUT_IN, value, save);
}

void InGameParameter::ResetSettings() const {
    Keys::SetFloat(Keys::INGAME_NOTESPEED, _defaultNoteSpeed);
    Keys::SetFloat(Keys::INGAME_LATENCY, _defaultNoteLatency);
    Keys::SetBool(Keys::INGAME_VIBRATION, _defaultVibration);
    Keys::SetBool(Keys::INGAME_CUT_IN, _defaultSkillCutIn);
    Keys::Save();
}

}  // namespace game
