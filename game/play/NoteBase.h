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
    float Beat() const { return beat; }
    const NoteLane& Lane() const { return lane; }
    bool IsFinished() const { return isFinished; }

    // Whether the note took the touch, so that no other one gets it.
    virtual bool OnPress(float x, const MusicClock& clock) = 0;
    virtual void OnKeep(float, const MusicClock&) {}
    virtual void OnRelease(float, const MusicClock&) {}
    virtual void OnFlick(float, const MusicClock&) {}
    // Judges what is due: perfectly by itself, or by the time.
    virtual void Judge(float x, const MusicClock& clock, bool autoJudge) = 0;

    // Whether the note may take touches already.
    bool IsReachable(const MusicClock& clock) const { return -GetTimingOffsetMs(beat, clock) <= ranges->_miss._fast; }
    // Later than this the note waits for no touch.
    virtual float GetTimeoutMs() const { return ranges->_bad._late; }

    void Finish();

    // How late the music is for the beat, in milliseconds; negative before it.
    static float GetTimingOffsetMs(float beat, const MusicClock& clock) {
        return (clock.GetSeconds() - clock.tempoMap.BeatToSeconds(beat)) * 1000;
    }

  protected:
    void Initialize(const NoteKey& key, const InGameParameter::EvalThresholds& thresholds);
    bool Takes(const NoteLane& touched, float x) const { return touched.Contains(x, inputToleranceWidth); }
    // The judgement that the touch deserves; skills may lift the one that is reported.
    NoteJudgement JudgeAtBeat(float at, const MusicClock& clock, bool autoJudge);
    void ReportJudgement(NoteJudgement judgement, JudgeTiming timing);

    const InGameParameter* parameter = nullptr;
    const SkillManager* skills = nullptr;
    const InGameParameter::EvalThresholds* ranges = nullptr;
    float inputToleranceWidth = 0;
    float beat = 0;
    NoteLane lane;
    bool isFinished = true;
};

}  // namespace game
