// One note of a running play. It is offered touches and judges those that are its own.
#pragma once

#include "game/play/ChartKey.h"
#include "game/play/InGameParameter.h"
#include "game/play/Signal.h"
#include "game/play/SkillManager.h"
#include "game/sound/MusicClock.h"

namespace game {

class HoldNote;

enum class NoteKind { Tap, Hold, Flick };

// Notes are used again and again: Setup once, then Initialize by the note's kind for every key. Touches
// come as lane coordinates (see NoteLane).
class NoteBase {
  public:
    NoteBase() = default;
    NoteBase(const NoteBase&) = delete;
    virtual ~NoteBase() = default;

    Signal<NoteBase&, NoteJudgement, JudgeTiming> Judged;  // holds are judged several times
    Signal<NoteBase&> Finished;                            // once; nobody listens any longer afterwards

    void Setup(const InGameParameter& tuning, const SkillManager& skillManager);

    virtual NoteKind Kind() const = 0;
    virtual HoldNote* AsHoldNote() { return nullptr; }
    virtual NotePart Part() const = 0;  // what is due, or being judged

    // When and where the note is due; for a hold, its next point.
    float Beat() const { return _beat; }
    const NoteLane& Lane() const { return _lane; }
    bool IsFinished() const { return _isFinished; }

    // Whether the note took the touch, so that no other one gets it.
    virtual bool OnPress(float x, const MusicClock& clock) = 0;
    virtual void OnKeep(float, const MusicClock&) {}
    virtual void OnRelease(float, const MusicClock&) {}
    virtual void OnFlick(float, const MusicClock&) {}
    // Judges what is due: perfectly by itself, or by the time.
    virtual void Judge(float x, const MusicClock& clock, bool autoJudge) = 0;

    // Whether the note may take touches already.
    bool IsReachable(const MusicClock& clock) const { return -GetTimingOffsetMs(_beat, clock) <= _ranges->_miss._fast; }
    // Later than this the note waits for no touch.
    virtual float GetTimeoutMs() const { return _ranges->_bad._late; }

    void Finish();

    // How late the music is for the beat, in milliseconds; negative before it.
    static float GetTimingOffsetMs(float beat, const MusicClock& clock) {
        return (clock.GetSeconds() - clock.tempoMap.BeatToSeconds(beat)) * 1000;
    }

  protected:
    void Initialize(const NoteKey& key, const InGameParameter::EvalThresholds& thresholds);
    bool Takes(const NoteLane& touched, float x) const { return touched.Contains(x, _inputToleranceWidth); }
    // The judgement that the touch deserves; skills may lift the one that is reported.
    NoteJudgement JudgeAtBeat(float at, const MusicClock& clock, bool autoJudge);
    void ReportJudgement(NoteJudgement judgement, JudgeTiming timing);

    const InGameParameter* _parameter = nullptr;
    const SkillManager* _skills = nullptr;
    const InGameParameter::EvalThresholds* _ranges = nullptr;
    float _inputToleranceWidth = 0;
    float _beat = 0;
    NoteLane _lane;
    bool _isFinished = true;
};

}  // namespace game
