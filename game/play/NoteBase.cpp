#include "game/play/NoteBase.h"

namespace game {

void NoteBase::Setup(const InGameParameter& tuning, const SkillManager& skillManager) {
    _parameter = &tuning;
    _skills = &skillManager;
    Judged.Reserve(8);
    Finished.Reserve(8);
    switch (Kind()) {
        case NoteKind::Tap: _inputToleranceWidth = tuning._tapParams._inputToleranceWidth; break;
        case NoteKind::Hold: _inputToleranceWidth = tuning._holdParams._inputToleranceWidth; break;
        case NoteKind::Flick: _inputToleranceWidth = tuning._flickParams._inputToleranceWidth; break;
    }
}

void NoteBase::Initialize(const NoteKey& key, const InGameParameter::EvalThresholds& thresholds) {
    _beat = key.Beat();
    _lane = key.Lane();
    _ranges = &thresholds;
    _isFinished = false;
}

NoteJudgement NoteBase::JudgeAtBeat(float at, const MusicClock& clock, bool autoJudge) {
    if (autoJudge) {
        ReportJudgement(NoteJudgement::Perfect, JudgeTiming::None);
        return NoteJudgement::Perfect;
    }
    const float offset = GetTimingOffsetMs(at, clock);
    NoteJudgement judgement = NoteJudgement::Perfect;
    while (judgement < NoteJudgement::Miss && !(*_ranges)[judgement].Accepts(offset))
        judgement = NoteJudgement(int(judgement) + 1);
    ReportJudgement(judgement, clock.currentBeat < at ? JudgeTiming::Fast : JudgeTiming::Late);
    return judgement;
}

void NoteBase::ReportJudgement(NoteJudgement judgement, JudgeTiming timing) {
    Judged.Raise(*this, _skills->ModifyJudgement(judgement), timing);
}

void NoteBase::Finish() {
    if (std::exchange(_isFinished, true)) return;
    Finished.Raise(*this);
    Judged.Clear();
    Finished.Clear();
}

}  // namespace game
