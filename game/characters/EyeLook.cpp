#include "game/characters/EyeLook.h"

#include "engine/core/World.h"

namespace game {

void EyeLook::Reset() { _face = Face::Below(GetObject()); }

LookDirection EyeLook::DirectionOf(std::string_view code) {
    std::string lower(code);
    std::ranges::transform(lower, lower.begin(), [](char letter) { return char(std::tolower(uint8_t(letter))); });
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
    const auto weight = [&](LookDirection of) { return direction == of ? LookWeight : 0; };
    using enum LookDirection;
    Aim(face, {{face.LookR(), weight(Right)},
               {face.LookL(), weight(Left)},
               {face.LookU(), weight(Up)},
               {face.LookD(), weight(Down)},
               {face.LookRU(), weight(UpperRight)},
               {face.LookRD(), weight(LowerRight)},
               {face.LookLU(), weight(UpperLeft)},
               {face.LookLD(), weight(LowerLeft)}});
}

void EyeLook::SetGaze(Vec2 gaze) {
    if (!_face || !_face->FaceMesh()) return;
    const Face& face = *_face;
    // Down is the shortest way in a drawn eye: who looks at the floor needs more of it.
    constexpr Vec2 least{-1, -2}, most{1};
    gaze = glm::clamp(gaze, least, most) * LookWeight;
    Aim(face, {{face.LookR(), std::max(gaze.x, 0.f)},
               {face.LookL(), std::max(-gaze.x, 0.f)},
               {face.LookU(), std::max(gaze.y, 0.f)},
               {face.LookD(), std::max(-gaze.y, 0.f)},
               {face.LookRU(), 0},
               {face.LookRD(), 0},
               {face.LookLU(), 0},
               {face.LookLD(), 0}});
}

void EyeLook::Aim(const Face& face, std::initializer_list<std::pair<int, float>> weights) {
    _blend.Stop();
    _targets.clear();
    for (const auto& [shape, weight] : weights)
        if (shape < face.FaceMesh()->Count() && std::ranges::find(_targets, shape, &Target::shape) == _targets.end())
            _targets.push_back({shape, face.FaceMesh()->Weight(shape), weight});
    _blend = StartRoutine(Blend());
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
