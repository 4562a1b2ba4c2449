// Notes that are judged once: by a press, or by a flick that follows one.
#pragma once

#include "game/play/NoteBase.h"

namespace game {

class TapNote : public NoteBase {
  public:
    void Initialize(const NoteKey& key) { NoteBase::Initialize(key, parameter->_tapParams._evalThresholds._easy); }

    NoteKind Kind() const override { return NoteKind::Tap; }
    NotePart Part() const override { return NotePart::Tap; }
    bool OnPress(float x, const MusicClock& clock) override {
        Judge(x, clock, false);
        return isFinished;
    }
    void Judge(float x, const MusicClock& clock, bool autoJudge) override {
        if (!Takes(lane, x)) return;
        JudgeAtBeat(beat, clock, autoJudge);
        Finish();
    }
};

class FlickNote : public TapNote {
  public:
    void Initialize(const NoteKey& key) {
        NoteBase::Initialize(key, parameter->_flickParams._evalThresholds._easy);
        isTouched = false;
    }

    NoteKind Kind() const override { return NoteKind::Flick; }
    NotePart Part() const override { return NotePart::Flick; }
    bool OnPress(float x, const MusicClock&) override {
        const bool isInside = Takes(lane, x);
        isTouched |= isInside;
        return isInside;
    }
    void OnFlick(float x, const MusicClock& clock) override {
        if (isTouched) Judge(x, clock, false);
    }

  private:
    bool isTouched = false;  // by a finger that may flick now
};

}  // namespace game
