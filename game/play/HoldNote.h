// A note to be pressed, followed along its path and left, or flicked, at its end.
#pragma once

#include "game/play/NoteBase.h"

namespace game {

enum class HoldState { Idle, Start, Holding, Finish, WaitingForDestruction };

struct HoldPoint {
    float beat;
    NoteLane lane;
    bool isVisible;
};

// It is judged at its start, at every tick and at its end; Part tells which. A bad start or a missed tick
// doesn't end it: whoever comes back in time gets the rest.
class HoldNote : public NoteBase {
  public:
    HoldNote() { _points.reserve(32), _ticks.reserve(64); }
    // Holds are judged every so many beats.
    void Initialize(const NoteKey& key, float interval);

    NoteKind Kind() const override { return NoteKind::Hold; }
    HoldNote* AsHoldNote() override { return this; }
    NotePart Part() const override;

    bool OnPress(float x, const MusicClock& clock) override;
    void OnKeep(float x, const MusicClock& clock) override;
    void OnRelease(float x, const MusicClock& clock) override;
    void OnFlick(float x, const MusicClock& clock) override;
    void Judge(float x, const MusicClock& clock, bool autoJudge) override;
    float GetTimeoutMs() const override;

    HoldState State() const { return _state; }
    bool IsHolding() const { return _state == HoldState::Holding; }
    float StartBeat() const { return _points.front().beat; }
    float EndBeat() const { return _points.back().beat; }
    bool EndFlick() const { return _endFlick; }
    bool IsPathFinished() const { return _nextTick >= _ticks.size(); }
    const std::vector<HoldPoint>& TickPoints() const { return _ticks; }
    const std::vector<HoldPoint>& PathPoints() const { return _points; }  // start, bends, end
    NoteLane GetLaneAtBeat(float at) const;
    // Whether the player's finger, or its grace, is on the hold.
    bool IsHeld(const MusicClock& clock) const;

  private:
    void JudgeBegin(float x, const MusicClock& clock, bool autoJudge);
    void StepTicks(float x, const MusicClock& clock, bool autoJudge);
    bool JudgeTick(float x, const MusicClock& clock, bool autoJudge);
    bool IsTickMissed(const MusicClock& clock);
    void JudgeEnd(float x, const MusicClock& clock, bool flicked, bool autoJudge);
    void TargetNext();

    std::vector<HoldPoint> _points, _ticks;
    size_t _nextTick = 0;
    HoldState _state = HoldState::Idle;
    bool _endFlick = false;
    float _releasedBeat = -1;  // when the finger left; -1 while it is there
    float _touchedBeat = -1;   // when a finger was last seen
};

}  // namespace game
