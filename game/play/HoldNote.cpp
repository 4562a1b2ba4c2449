#include "game/play/HoldNote.h"

namespace game {

void HoldNote::Initialize(const NoteKey& key, float interval) {
    NoteBase::Initialize(key, _parameter->_holdParams._begin._evalThresholds._easy);
    _state = HoldState::Idle;
    _nextTick = 0;
    _releasedBeat = _touchedBeat = -1;
    _points.assign({{_beat, _lane, true}});
    _ticks.clear();

    const auto* hold = dynamic_cast<const HoldNoteKey*>(&key);
    _endFlick = hold && hold->EndFlick();
    if (!hold) {
        _points.push_back({_beat + 1, _lane, true});
        return;
    }
    for (const auto& path : hold->Paths()) _points.push_back({path.Beat(), path.Lane(), false});
    _points.push_back({hold->EndNoteBeat(), hold->EndNoteLane(), true});
    hold->VisitTicks(interval, [&](float at, bool isVisible) { _ticks.push_back({at, GetLaneAtBeat(at), isVisible}); });
}

NotePart HoldNote::Part() const {
    switch (_state) {
        case HoldState::Idle:
        case HoldState::Start: return NotePart::HoldBegin;
        case HoldState::Holding: return NotePart::HoldTick;
        default: return NotePart::HoldEnd;
    }
}

NoteLane HoldNote::GetLaneAtBeat(float at) const {
    size_t next = 1;
    while (next + 1 < _points.size() && _points[next].beat <= at) ++next;
    const HoldPoint& from = _points[next - 1];
    const HoldPoint& to = _points[next];
    return from.lane.Lerp(to.lane, from.beat, at, to.beat);
}

bool HoldNote::IsHeld(const MusicClock& clock) const {
    constexpr float betweenTouchesMs = 100;
    return _state == HoldState::Holding && _touchedBeat >= 0 &&
           GetTimingOffsetMs(_touchedBeat, clock) < betweenTouchesMs;
}

bool HoldNote::OnPress(float x, const MusicClock& clock) {
    JudgeBegin(x, clock, false);
    return _state == HoldState::Holding;
}

void HoldNote::OnKeep(float x, const MusicClock& clock) {
    if (_state != HoldState::Holding) return;
    if (Takes(GetLaneAtBeat(clock.currentBeat), x)) _touchedBeat = clock.currentBeat;
    StepTicks(x, clock, false);
}

void HoldNote::OnRelease(float x, const MusicClock& clock) {
    if (IsPathFinished()) JudgeEnd(x, clock, false, false);
    else if (_state == HoldState::Holding && Takes(_lane, x)) _releasedBeat = clock.currentBeat;
}

void HoldNote::OnFlick(float x, const MusicClock& clock) {
    if (IsPathFinished()) JudgeEnd(x, clock, true, false);
}

void HoldNote::Judge(float x, const MusicClock& clock, bool autoJudge) {
    if (_state == HoldState::WaitingForDestruction) Finish();
    else if (_state == HoldState::Idle) JudgeBegin(x, clock, autoJudge);
    else if (IsPathFinished()) JudgeEnd(x, clock, _endFlick, autoJudge);
    else StepTicks(x, clock, autoJudge);
}

float HoldNote::GetTimeoutMs() const {
    if (_state == HoldState::WaitingForDestruction) return -1;
    return _state == HoldState::Holding && !IsPathFinished() ? _ranges->_perfect._late : _ranges->_bad._late;
}

void HoldNote::JudgeBegin(float x, const MusicClock& clock, bool autoJudge) {
    if (_state != HoldState::Idle || !Takes(_lane, x)) return;
    _state = HoldState::Start;
    if (JudgeAtBeat(_beat, clock, autoJudge) == NoteJudgement::Miss) {
        // As if the finger had been gone for as long as a hold forgives.
        const auto left = clock.GetRawMilliseconds() - _parameter->_holdSafetyMilliSeconds;
        _releasedBeat = clock.tempoMap.SecondsToBeat(float(left) / 1000);
    } else {
        _touchedBeat = clock.currentBeat;
    }
    _state = HoldState::Holding;
    TargetNext();
}

// Ticks are never judged early, and one at a time.
void HoldNote::StepTicks(float x, const MusicClock& clock, bool autoJudge) {
    if (_state != HoldState::Holding || IsPathFinished() || clock.currentBeat < _beat) return;
    if (!JudgeTick(x, clock, autoJudge)) return;
    ++_nextTick;
    TargetNext();
}

bool HoldNote::JudgeTick(float x, const MusicClock& clock, bool autoJudge) {
    if (!autoJudge && !Takes(_lane, x)) {
        if (_releasedBeat <= 0) _releasedBeat = clock.currentBeat;
        return false;
    }
    ReportJudgement(!autoJudge && IsTickMissed(clock) ? NoteJudgement::Miss : NoteJudgement::Perfect,
                    JudgeTiming::None);
    return true;
}

// A tick that comes late counts if the finger was there shortly before: it may have slipped, or a long
// frame may have swallowed the moment.
bool HoldNote::IsTickMissed(const MusicClock& clock) {
    if (GetTimingOffsetMs(_beat, clock) <= _ranges->_perfect._late) {
        _releasedBeat = -1;
        return false;
    }
    const float lastBeat = _releasedBeat < 0 ? _touchedBeat : _releasedBeat;
    return lastBeat < 0 || GetTimingOffsetMs(lastBeat, clock) > float(_parameter->_holdSafetyMilliSeconds);
}

void HoldNote::JudgeEnd(float x, const MusicClock& clock, bool flicked, bool autoJudge) {
    if (_state != HoldState::Holding || !Takes(GetLaneAtBeat(clock.currentBeat), x)) return;
    if (_endFlick) {
        if (-GetTimingOffsetMs(EndBeat(), clock) > _ranges->_perfect._fast) return;
        if (!flicked) {
            ReportJudgement(NoteJudgement::Miss, JudgeTiming::None);
            return Finish();
        }
    } else if (flicked) {
        return;
    }
    _state = HoldState::Finish;
    JudgeAtBeat(EndBeat(), clock, autoJudge);
    // One that was flicked early stays until its end reaches the line.
    if (_endFlick && !autoJudge && clock.currentBeat < EndBeat()) _state = HoldState::WaitingForDestruction;
    else Finish();
}

void HoldNote::TargetNext() {
    if (!IsPathFinished()) {
        _beat = _ticks[_nextTick].beat;
        _lane = _ticks[_nextTick].lane;
        return;
    }
    _beat = EndBeat();
    _lane = _points.back().lane;
    const auto& end = _parameter->_holdParams._end;
    _ranges = &(_endFlick ? end._flickEvalThresholds : end._evalThresholds)._easy;
}

}  // namespace game
