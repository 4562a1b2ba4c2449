#include "game/characters/EyeLook.h"

#include "engine/core/Letters.h"
#include "engine/core/World.h"

namespace game {

void EyeLook::Reset() { _face = Face::Below(GetObject()); }

LookDirection EyeLook::DirectionOf(std::string_view code) {
    const std::string lower = ToLower(code);
    using enum LookDirection;
    constexpr std::pair<std::string_view, LookDirection> codes[] = {
        {"r", Right},       {"l", Left},       {"u", Up},          {"d", Down},
        {"ur", UpperRight}, {"ul", UpperLeft}, {"dr", LowerRight}, {"dl", LowerLeft}};
    const auto found = std::ranges::find(codes, lower, [](auto& entry) { return entry.first; });
    return found == std::end(codes) ? Center : found->second;
}

void EyeLook::SetDirection(std::string_view code) {
    if (!_face || !_face->FaceMesh()) return;
    const Face& face = *_face;
    const LookDirection direction = DirectionOf(code);
    using enum LookDirection;
    const std::pair<int, LookDirection> shapes[] = {
        {face.LookR(), Right},       {face.LookL(), Left},       {face.LookU(), Up},        {face.LookD(), Down},
        {face.LookRU(), UpperRight}, {face.LookRD(), LowerRight}, {face.LookLU(), UpperLeft}, {face.LookLD(), LowerLeft}};
    _blend.Stop();
    _targets.clear();
    // Where two directions share a shape, the first one has it.
    for (const auto& [shape, of] : shapes)
        if (std::ranges::find(_targets, shape, &Target::shape) == _targets.end())
            _targets.push_back({shape, face.FaceMesh()->Weight(shape), direction == of ? LookWeight : 0});
    _blend = StartRoutine(Blend());
}

void EyeLook::SetGaze(Vec2 gaze) {
    if (!_face || !_face->FaceMesh()) return;
    const Face& face = *_face;
    _blend.Stop();
    // Down is the shortest way in a drawn eye: who looks at the floor needs more of it.
    constexpr Vec2 least{-1, -3.2f}, most{1};
    gaze = glm::clamp(gaze, least, most) * LookWeight;
    for (const int shape : {face.LookRU(), face.LookRD(), face.LookLU(), face.LookLD()})
        face.FaceMesh()->SetWeight(shape, 0);
    face.FaceMesh()->SetWeight(face.LookR(), std::max(gaze.x, 0.f));
    face.FaceMesh()->SetWeight(face.LookL(), std::max(-gaze.x, 0.f));
    face.FaceMesh()->SetWeight(face.LookU(), std::max(gaze.y, 0.f));
    face.FaceMesh()->SetWeight(face.LookD(), std::max(-gaze.y, 0.f));
}

Routine EyeLook::Blend() {
    for (float elapsed = 0;; elapsed += World::Current().time.delta) {
        if (!_face || !_face->FaceMesh()) co_return;
        const float t = std::min(elapsed / BlendTime, 1.f);
        for (const Target& target : _targets)
            _face->FaceMesh()->SetWeight(target.shape,
                                         t < 1 ? glm::mix(target.start, target.target, t) : target.target);
        if (t >= 1) co_return;
        co_await NextFrame();
    }
}

}  // namespace game
