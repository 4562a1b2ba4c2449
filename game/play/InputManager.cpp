#include "game/play/InputManager.h"

#include "engine/core/World.h"
#include "game/play/StageData.h"

namespace game {

namespace {

constexpr size_t longestTrail = 128;  // a mouse reports a thousand times a second

}  // namespace

void InputManager::Wake() {
    for (FingerState& finger : _fingers) finger.trail.reserve(longestTrail);
}

float InputManager::ToLaneCoordinate(float screenX) const {
    if (screenX < _tapSideSpace || screenX > _geometry.screenSize.x - _tapSideSpace) return -1;
    return std::clamp((screenX - _geometry.originX) / _geometry.laneWidth, 0.f, float(StageData::LaneNum));
}

InputManager::Hit InputManager::HitTest(Vec2 position) const {
    if (position.y > _tapHeightPerScreen * _geometry.screenSize.y) return {-1, -1};
    const float x = ToLaneCoordinate(position.x);
    return {x < 0 ? -1 : std::min(int(x), StageData::LaneNum - 1), x};
}

void InputManager::HandleFingerDown(int index, Vec2 position, double secondsAgo) {
    if (!_isConnected || index < 0 || index >= MaxFingers) return;
    const Hit hit = HitTest(position);
    if (hit.laneIndex < 0) return;
    FingerState& finger = _fingers[index];
    Reset(finger);
    finger.laneIndex = hit.laneIndex;
    Follow(finger, position, secondsAgo);
    OnLaneTouched(hit.laneIndex);
    OnPressedEvent(hit.x);
    ++PressedNum;
}

void InputManager::HandleFingerMove(int index, Vec2 position, double secondsAgo) {
    if (index < 0 || index >= MaxFingers || _fingers[index].laneIndex < 0) return;
    FingerState& finger = _fingers[index];
    Follow(finger, position, secondsAgo);
    DetectFlick(finger);
    const Hit hit = HitTest(position);
    if (hit.laneIndex < 0) return Reset(finger);
    if (hit.laneIndex == finger.laneIndex) return;
    finger.laneIndex = hit.laneIndex;
    OnLaneTouched(hit.laneIndex);
    OnMovedEvent(hit.x);
}

void InputManager::HandleFingerUp(int index, Vec2 position, double secondsAgo) {
    if (index < 0 || index >= MaxFingers || _fingers[index].laneIndex < 0) return;
    FingerState& finger = _fingers[index];
    Follow(finger, position, secondsAgo);
    DetectFlick(finger);
    OnReleasedEvent(ToLaneCoordinate(position.x));
    Reset(finger);
    ++ReleasedNum;
}

void InputManager::HandleFlick(int index) {
    if (index >= 0 && index < MaxFingers && _fingers[index].laneIndex >= 0)
        Flick(ToLaneCoordinate(_fingers[index].position.x));
}

void InputManager::Flick(float x) {
    OnFlickedEvent(x);
    ++FlickedNum;
}

void InputManager::ReleaseInputEvent() {
    _isConnected = false;
    for (FingerState& finger : _fingers) Reset(finger);
}

void InputManager::Reset(FingerState& finger) {
    finger.laneIndex = -1;
    finger.trail.clear();
}

void InputManager::OnEvaluated(const NoteBase& note, NoteJudgement judgement) {
    if (judgement == NoteJudgement::Miss || note.Kind() == NoteKind::Hold) return;
    for (int lane = int(std::floor(note.Lane().LeftSide())); float(lane) < std::ceil(note.Lane().RightSide()); ++lane)
        OnLaneTouched(lane);
}

void InputManager::KeepFingers() {
    for (const FingerState& finger : _fingers)
        if (finger.laneIndex >= 0) OnKeepingEvent(ToLaneCoordinate(finger.position.x));
}

void InputManager::FixedStep() {
    for (const FingerState& finger : _fingers)
        if (finger.laneIndex >= 0) KeepingMilliSeconds += int(World::FixedSeconds * 1000);
}

// The trail goes back to the last place before the time of a flick.
void InputManager::Follow(FingerState& finger, Vec2 position, double secondsAgo) {
    auto& trail = finger.trail;
    double now = World::Current().time.unscaledNow - secondsAgo;
    if (!trail.empty()) now = std::max(now, trail.back().time);
    if (trail.size() == longestTrail) trail.erase(trail.begin());
    trail.push_back({now, position});
    while (trail.size() > 2 && trail[1].time <= now - _flickSeconds) trail.erase(trail.begin());
    finger.position = position;
}

// Only the finger's way within a time counts, not how many touches or frames told of it. So a steady slide along a
// hold is no flick, and neither is a tap that wobbles.
void InputManager::DetectFlick(FingerState& finger) {
    auto& trail = finger.trail;
    const double start = trail.back().time - _flickSeconds;
    Vec2 from = trail[0].position;
    if (trail.size() > 1) {
        // A finger that rests reports nothing, so the way to the next place can't have begun long before.
        const double left = std::max(trail[0].time, trail[1].time - _flickSeconds);
        if (left < start) from += (trail[1].position - from) * float((start - left) / (trail[1].time - left));
    }
    const Vec2 way = (finger.position - from) / std::max(_geometry.dpi, 1.f);
    const float length = std::hypot(way.x, way.y);
    if (way.y <= 0 || length < _flickInputLength) return;
    if (std::acos(std::min(way.y / length, 1.f)) * 57.29578f >= _flickInputAngle) return;
    trail.erase(trail.begin(), trail.end() - 1);  // a long swipe can flick again
    Flick(ToLaneCoordinate(from.x));
}

}  // namespace game
