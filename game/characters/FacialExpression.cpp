#include "game/characters/FacialExpression.h"

#include "engine/core/World.h"

namespace game {

void FacialExpression::Reset() { _face = Face::Below(GetObject()); }

void FacialExpression::SetExpression(std::string_view type) {
    const Face* face = GetFace();
    if (!face) return;
    const auto set = std::ranges::find(face->FaceSets(), type, &FaceSet::type);
    _previous.Leave(*face, _current.CurrentSet);
    _previous.Begin(*face, _current.CurrentSet, 0);
    _current.Begin(*face, set == face->FaceSets().end() ? std::nullopt : std::optional(*set), 1);
    if (_isLipSyncOn) _current.TargetMouth = 0;
    BeginFade(_expressionFade, FadeTime);
}

void FacialExpression::LipSyncOn() {
    const Face* face = GetFace();
    if (!face || std::exchange(_isLipSyncOn, true)) return;
    _previous.Begin(*face, _previous.CurrentSet, 0);
    _current.Begin(*face, _current.CurrentSet, 1);
    _current.TargetMouth = 0;
    BeginFade(_lipSyncFade, FadeTime);
}

void FacialExpression::LipSyncOff(float fadeTime) {
    const Face* face = GetFace();
    if (!face || !std::exchange(_isLipSyncOn, false)) return;
    _previous.Begin(*face, _previous.CurrentSet, 0);
    _current.Begin(*face, _current.CurrentSet, 1);
    BeginFade(_lipSyncFade, fadeTime);
}

void FacialExpression::BeginFade(RoutineHandle& fade, float seconds) {
    fade.Stop();
    fade = StartRoutine(Fade(seconds));
}

// What comes is written after what goes: a shape that both use ends as the new one wants it.
Routine FacialExpression::Fade(float seconds) {
    for (float elapsed = 0;; elapsed += World::Current().time.delta) {
        const Face* face = GetFace();
        if (!face) co_return;
        const float t = elapsed < seconds ? elapsed / seconds : 1;
        _previous.Apply(*face, t);
        _current.Apply(*face, t);
        if (t >= 1) co_return;
        co_await NextFrame();
    }
}

}  // namespace game
