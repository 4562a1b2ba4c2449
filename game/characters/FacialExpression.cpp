#include "game/characters/FacialExpression.h"

#include "engine/core/World.h"

namespace game {

void FacialExpression::Reset() { _face = Face::Below(GetObject()); }

void FacialExpression::SetExpression(std::string_view type) {
    const Face* face = GetFace();
    if (!face) return;
    const auto set = std::ranges::find(face->FaceSets(), type, &FaceSet::type);
    _leaving.push_back(_current);
    BeginFade(*face, set == face->FaceSets().end() ? std::nullopt : std::optional(*set), FadeTime);
}

void FacialExpression::LipSyncOn() {
    const Face* face = GetFace();
    if (face && !std::exchange(_isLipSyncOn, true)) BeginFade(*face, _current.CurrentSet, FadeTime);
}

void FacialExpression::LipSyncOff(float fadeTime) {
    const Face* face = GetFace();
    if (face && std::exchange(_isLipSyncOn, false)) BeginFade(*face, _current.CurrentSet, fadeTime);
}

std::pair<int, float> FacialExpression::LentMouth() const {
    if (!_isLipSyncOn || !_current.CurrentSet) return {-1, 0};
    return {_current.CurrentSet->Mouth(), _current.CurrentSet->weights.z};
}

// Everything goes on from what the face shows now, so whatever is cut short doesn't jump.
void FacialExpression::BeginFade(const Face& face, std::optional<FaceSet> set, float seconds) {
    for (ExpressionBlendState& state : _leaving) state.Begin(face, state.CurrentSet, 0);
    _current.Begin(face, std::move(set), 1);
    if (_isLipSyncOn) _current.TargetMouth = 0;
    _fade.Stop();
    _fade = StartRoutine(Fade(seconds));
}

// What comes is written after what goes: a shape that both use ends as the new one wants it.
Routine FacialExpression::Fade(float seconds) {
    for (float elapsed = 0;; elapsed += World::Current().time.delta) {
        const Face* face = GetFace();
        if (!face) co_return;
        const float t = elapsed < seconds ? elapsed / seconds : 1;
        for (const ExpressionBlendState& state : _leaving) state.Apply(*face, t);
        _current.Apply(*face, t);
        if (t >= 1) break;
        co_await NextFrame();
    }
    _leaving.clear();
}

}  // namespace game
