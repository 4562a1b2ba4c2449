#include "game/play/HoldNote.h"

namespace game {

void HoldNote::Initialize(const NoteKey& key, float interval) {
    NoteBase::Initialize(key, parameter->_holdParams._begin._evalThresholds._easy);
    state = HoldState::Idle;
    nextTick = 0;
    releasedBeat = touchedBeat = -1;
    points.assign({{beat, lane, true}});
    ticks.clear();

    const auto* hold = dynamic_cast<const HoldNoteKey*>(&key);
    endFlick = hold && hold->EndFlick();
    if (!hold) {
        points.push_back({beat + 1, lane, true});
        return;
    }
    for (const auto& path : hold->Paths()) points.push_back({path.Beat(), path.Lane(), false});
    points.push_back({hold->EndNoteBeat(), hold->EndNoteLane(), true});
    hold->VisitTicks(interval, [&](float at, bool isVisible) { ticks.push_back({at, GetLaneAtBeat(at), isVisible}); });
}

NotePart HoldNote::Part() const {
    switch (state) {
        case HoldState::Idle:
        case HoldState::Start: return NotePart::HoldBegin;
        case HoldState::Holding: return NotePart::HoldTick;
        default: return NotePart::HoldEnd;
    }
}

NoteLane HoldNote::GetLaneAtBeat(float at) const {
    size_t next = 1;
    while (next + 1 < points.size() && points[next].beat <= at) ++next;
    const HoldPoint& from = points[next - 1];
    const HoldPoint& to = points[next];
    return from.lane.Lerp(to.lane, from.beat, at, to.beat);
}

bool HoldNote::IsHeld(const MusicClock& clock) const {
    constexpr float BetweenTouchesMs = 100;
    return state == HoldState::Holding && touchedBeat >= 0 && GetTimingOffsetMs(touchedBeat, clock) < BetweenTouchesMs;
}

bool HoldNote::OnPress(float x, const MusicClock& clock) {
    JudgeBegin(x, clock, false);
    return state == HoldState::Holding;
}

void HoldNote::OnKeep(float x, const MusicClock& clock) {
    if (state != HoldState::Holding) return;
    if (Takes(GetLaneAtBeat(clock.currentBeat), x)) touchedBeat = clock.currentBeat;
    StepTicks(x, clock, false);
}

void HoldNote::OnRelease(float x, const MusicClock& clock) {
    if (IsPathFinished()) JudgeEnd(x, clock, false, false);
    else if (state == HoldState::Holding && Takes(lane, x)) releasedBeat = clock.currentBeat;
}

void HoldNote::OnFlick(float x, const MusicClock& clock) {
    if (IsPathFinished()) JudgeEnd(x, clock, true, false);
}

void HoldNote::Judge(float x, const MusicClock& clock, bool autoJudge) {
    if (state == HoldState::WaitingForDestruction) Finish();
    else if (state == HoldState::Idle) JudgeBegin(x, clock, autoJudge);
    else if (IsPathFinished()) JudgeEnd(x, clock, endFlick, autoJudge);
    else StepTicks(x, clock, autoJudge);
}

float HoldNote::GetTimeoutMs() const {
    if (state == HoldState::WaitingForDestruction) return -1;
    return state == HoldState::Holding && !IsPathFinished() ? ranges->_perfect._late : ranges->_bad._late;
}

void HoldNote::JudgeBegin(float x, const MusicClock& clock, bool autoJudge) {
    if (state != HoldState::Idle || !Takes(lane, x)) return;
    state = HoldState::Start;
    if (JudgeAtBeat(beat, clock, autoJudge) == NoteJudgement::Miss) {
        // As if the finger had been gone for as long as a hold forgives.
        const auto left = clock.GetRawMilliseconds() - parameter->_holdSafetyMilliSeconds;
        releasedBeat = clock.tempoMap.SecondsToBeat(float(left) / 1000);
    } else {
        touchedBeat = clock.currentBeat;
    }
    state = HoldState::Holding;
    TargetNext();
}

// Ticks are never judged early, and one at a time.
void HoldNote::StepTicks(float x, const MusicClock& clock, bool autoJudge) {
    if (state != HoldState::Holding || IsPathFinished() || clock.currentBeat < beat) return;
    if (!JudgeTick(x, clock, autoJudge)) return;
    ++nextTick;
    TargetNext();
}

bool HoldNote::JudgeTick(float x, const MusicClock& clock, bool autoJudge) {
    if (!autoJudge && !Takes(lane, x)) {
        if (releasedBeat <= 0) releasedBeat = clock.currentBeat;
        return false;
    }
    ReportJudgement(!autoJudge && IsTickMissed(clock) ? NoteJudgement::Miss : NoteJudgement::Perfect,
                    JudgeTiming::None);
    return true;
}

// A tick that comes late counts if the finger was there shortly before: it may have slipped, or a long
// frame may have swallowed the moment.
bool HoldNote::IsTickMissed(const MusicClock& clock) {
    if (GetTimingOffsetMs(beat, clock) <= ranges->_perfect._late) {
        releasedBeat = -1;
        return false;
    }
    const float lastBeat = releasedBeat < 0 ? touchedBeat : releasedBeat;
    return lastBeat < 0 || GetTimingOffsetMs(lastBeat, clock) > float(parameter->_holdSafetyMilliSeconds);
}

void HoldNote::JudgeEnd(float x, const MusicClock& clock, bool flicked, bool autoJudge) {
    if (state != HoldState::Holding || !Takes(GetLaneAtBeat(clock.currentBeat), x)) return;
    if (endFlick) {
        if (-GetTimingOffsetMs(EndBeat(), clock) > ranges->_perfect._fast) return;
        if (!flicked) {
            ReportJudgement(NoteJudgement::Miss, JudgeTiming::None);
            return Finish();
        }
    } else if (flicked) {
        return;
    }
    state = HoldState::Finish;
    JudgeAtBeat(EndBeat(), clock, autoJudge);
    // One that was flicked early stays until its end reaches the line.
    if (endFlick && !autoJudge && clock.currentBeat < EndBeat()) state = HoldState::WaitingForDestruction;
    else Finish();
}

void HoldNote::TargetNext() {
    if (!IsPathFinished()) {
        beat = ticks[nextTick].beat;
        lane = ticks[nextTick].lane;
        return;
    }
    beat = EndBeat();
    lane = points.back().lane;
    const auto& end = parameter->_holdParams._end;
    ranges = &(endFlick ? end._flickEvalThresholds : end._evalThresholds)._easy;
}

}  // namespace game
