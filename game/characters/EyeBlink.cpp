#include "game/characters/EyeBlink.h"

#include "engine/core/Chance.h"
#include "engine/core/World.h"

namespace game {

namespace {
float Draw(float most) { return std::uniform_real_distribution(0.f, most)(Chance()); }
}  // namespace

void EyeBlink::Reset() {
    Object* mesh = GetObject().Find("Face_mesh");
    _SkinnedMeshRenderer = mesh ? mesh->Get<ShapedMesh>() : nullptr;
    if (const Face* face = Face::Below(GetObject())) _BlendShapeIndex = face->EyeBlink();
}

// Models don't blink in step.
Task<> EyeBlink::Start() {
    _left = Draw(timeBlink);
    return {};
}

Routine EyeBlink::RandomChange() {
    for (;;) {
        if (!_isRequested && Draw(1) > threshold) _isRequested = true;
        co_await Seconds(interval + Draw(2));
    }
}

void EyeBlink::Update() {
    constexpr float opens = 0.3f;  // the part of a cycle in which the eyes are half open
    if (!std::exchange(_isStarted, true)) _state = State::Close;
    _left -= World::Current().time.delta;
    if (_left <= 0) {
        _state = State::Open;
        _isStarted = false;
        _left = timeBlink;
    } else if (_left <= timeBlink * opens) {
        _state = State::HalfClose;
    }
}

void EyeBlink::LateUpdate() {
    if (!_isRequested || !_SkinnedMeshRenderer) return;
    const float weight = _state == State::Close       ? ratio_Close
                         : _state == State::HalfClose ? ratio_HalfClose
                                                      : ratio_Open;
    const bool isIgnored =
        std::ranges::any_of(_BlendIgnore, [&](int shape) { return _SkinnedMeshRenderer->Weight(shape) != 0; });
    _SkinnedMeshRenderer->SetWeight(_BlendShapeIndex, isIgnored ? 0 : weight);
    if (_state == State::Open) _isRequested = false;
}

}  // namespace game
