// Notes that are judged once: by a press, or by a flick that follows one.
#pragma once

#include "game/play/NoteBase.h"

namespace game {

class TapNote : public NoteBase {
  public:
    void Initialize(const NoteKey& key) { NoteBase::Initialize(key, _parameter->_tapParams._evalThresholds._easy); }

    NoteKind Kind() const override { return NoteKind::Tap; }
    NotePart Part() const override { return NotePart::Tap; }
    bool OnPress(float x, const MusicClock& clock) override {
        Judge(x, clock, false);
        return _isFinished;
    }
    void Judge(float x, const MusicClock& clock, bool autoJudge) override {
        if (!Takes(_lane, x)) return;
        JudgeAtBeat(_beat, clock, autoJudge);
        Finish();
    }
};

class FlickNote : public TapNote {
  public:
    void Initialize(const NoteKey& key) {
        NoteBase::Initialize(key, _parameter->_flickParams._evalThresholds._easy);
        _isTouched = false;
    }

    NoteKind Kind() const override { return NoteKind::Flick; }
    NotePart Part() const override { return NotePart::Flick; }
    bool OnPress(float x, const MusicClock&) override {
        const bool isInside = Takes(_lane, x);
        _isTouched |= isInside;
        return isInside;
    }
    void OnFlick(float x, const MusicClock& clock) override {
        if (_isTouched) Judge(x, clock, false);
    }

  private:
    bool _isTouched = false;  // by a finger that may flick now
};

}  // namespace game
