#include "game/play/NoteBase.h"

namespace game {

void NoteBase::Setup(const InGameParameter& tuning, const SkillManager& skillManager) {
    parameter = &tuning;
    skills = &skillManager;
    Judged.Reserve(8);
    Finished.Reserve(8);
    switch (Kind()) {
        case NoteKind::Tap: inputToleranceWidth = tuning._tapParams._inputToleranceWidth; break;
        case NoteKind::Hold: inputToleranceWidth = tuning._holdParams._inputToleranceWidth; break;
        case NoteKind::Flick: inputToleranceWidth = tuning._flickParams._inputToleranceWidth; break;
    }
}

void NoteBase::Initialize(const NoteKey& key, const InGameParameter::EvalThresholds& thresholds) {
    beat = key.Beat();
    lane = key.Lane();
    ranges = &thresholds;
    isFinished = false;
}

NoteJudgement NoteBase::JudgeAtBeat(float at, const MusicClock& clock, bool autoJudge) {
    if (autoJudge) {
        ReportJudgement(NoteJudgement::Perfect, JudgeTiming::None);
        return NoteJudgement::Perfect;
    }
    const float offset = GetTimingOffsetMs(at, clock);
    NoteJudgement judgement = NoteJudgement::Perfect;
    while (judgement < NoteJudgement::Miss && !(*ranges)[judgement].Accepts(offset))
        judgement = NoteJudgement(int(judgement) + 1);
    ReportJudgement(judgement, clock.currentBeat < at ? JudgeTiming::Fast : JudgeTiming::Late);
    return judgement;
}

void NoteBase::ReportJudgement(NoteJudgement judgement, JudgeTiming timing) {
    Judged.Raise(*this, skills->ModifyJudgement(judgement), timing);
}

void NoteBase::Finish() {
    if (std::exchange(isFinished, true)) return;
    Finished.Raise(*this);
    Judged.Clear();
    Finished.Clear();
}

}  // namespace game
