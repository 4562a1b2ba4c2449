#include "game/play/InputManager.h"

#include "engine/core/World.h"
#include "game/play/StageData.h"

namespace game {

void InputManager::Wake() {
    for (FingerState& finger : _fingers) finger.samples.reserve(size_t(_flickValidFramesNum) + 1);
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

void InputManager::HandleFingerDown(int index, Vec2 position) {
    if (!_isConnected || index < 0 || index >= MaxFingers) return;
    const Hit hit = HitTest(position);
    if (hit.laneIndex < 0) return;
    FingerState& finger = _fingers[index];
    Reset(finger);
    finger.laneIndex = hit.laneIndex;
    finger.position = position;
    OnLaneTouched(hit.laneIndex);
    OnPressedEvent(hit.x);
    ++PressedNum;
}

void InputManager::HandleFingerMove(int index, Vec2 position) {
    if (index < 0 || index >= MaxFingers || _fingers[index].laneIndex < 0) return;
    FingerState& finger = _fingers[index];
    finger.movement += position - finger.position;
    finger.position = position;
    const Hit hit = HitTest(position);
    if (hit.laneIndex < 0) return Reset(finger);
    if (hit.laneIndex == finger.laneIndex) return;
    finger.laneIndex = hit.laneIndex;
    OnLaneTouched(hit.laneIndex);
    OnMovedEvent(hit.x);
}

void InputManager::HandleFingerUp(int index, Vec2 position) {
    if (index < 0 || index >= MaxFingers || _fingers[index].laneIndex < 0) return;
    FingerState& finger = _fingers[index];
    if (const auto startX = DetectFlick(finger)) Flick(ToLaneCoordinate(*startX));  // it ended within the frame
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
    finger.movement = finger.previousMovement = Vec2(0);
    finger.samples.clear();
}

void InputManager::OnEvaluated(const NoteBase& note, NoteJudgement judgement) {
    if (judgement == NoteJudgement::Miss || note.Kind() == NoteKind::Hold) return;
    for (int lane = int(std::floor(note.Lane().LeftSide())); float(lane) < std::ceil(note.Lane().RightSide()); ++lane)
        OnLaneTouched(lane);
}

void InputManager::FixedStep() {
    for (FingerState& finger : _fingers) {
        if (finger.laneIndex < 0) continue;
        OnKeepingEvent(ToLaneCoordinate(finger.position.x));
        KeepingMilliSeconds += int(World::FixedSeconds * 1000);
        if (const auto startX = DetectFlick(finger)) Flick(ToLaneCoordinate(*startX));
    }
}

void InputManager::Update() {
    for (FingerState& finger : _fingers) finger.movement = Vec2(0);
}

// What counts is how much faster the finger has become: a steady slide along a hold is no flick. Neither is a
// swipe downwards that stops.
std::optional<float> InputManager::DetectFlick(FingerState& finger) const {
    auto& samples = finger.samples;
    if (int(samples.size()) >= _flickValidFramesNum) samples.erase(samples.begin());
    const float frames = World::Current().time.unscaledDelta * 60;
    const Vec2 movement = frames > 0 ? finger.movement / frames : Vec2(0);
    samples.push_back({finger.position.x - finger.movement.x,
                       (movement - std::exchange(finger.previousMovement, movement)) / std::max(_geometry.dpi, 1.f)});

    if (movement.y <= 0) return {};
    Vec2 sum(0);
    for (size_t i = samples.size(); i-- > 0;) {
        sum += samples[i].deltaInches;
        const float length = std::hypot(sum.x, sum.y);
        if (sum.y < 0 || length < _flickInputLength) continue;
        const float angle = std::acos(std::clamp(sum.y / length, -1.f, 1.f)) * 57.29578f;
        if (angle >= _flickInputAngle) return {};
        const float startX = samples.front().startX;
        samples.clear();
        return startX;
    }
    return {};
}

}  // namespace game
