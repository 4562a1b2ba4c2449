#include "game/story/stage/CanvasCrossFadeRawImage.h"

#include "game/AppLog.h"

namespace game {

void CanvasCrossFadeRawImage::CrossFade(SpritePtr old, SpritePtr now, float seconds, Clock clock,
                                        std::function<void()> end) {
    _old = std::move(old), _now = std::move(now);
    _clock = clock;
    if (auto* graphic = Get<Graphic>()) graphic->MarkChanged();
    Restart(seconds, std::move(end));
}

void CanvasCrossFadeRawImage::Restart(float seconds, std::function<void()> end) {
    _fade.Kill();
    const auto show = [this](float strength) { _strength.Set(strength); };
    _fade = TweenTo<float>(this, 1, 0, seconds, show).SetEase(Ease::Linear).SetClock(_clock).OnComplete(std::move(end));
    if (seconds <= 0) _fade.Complete();
}

void CanvasCrossFadeRawImage::RebuildVertex(Mesh& mesh) const {
    const Vec2 size = _now->uv.Size();
    if (size.x == 0 || size.y == 0) return;
    for (Vertex& vertex : mesh.vertices) vertex.uv2 = _old->uv.min + (vertex.uv - _now->uv.min) / size * _old->uv.Size();
}

MaterialPtr CanvasCrossFadeRawImage::ModifyMaterial(const MaterialPtr& material) {
    Material both("CrossFadeImage", material ? material->blend : Blend::Normal);
    both.Set("_FadeTex", _old->texture);
    both.Set("_Strength", _strength);
    return std::make_shared<Material>(both);
}

void CanvasCrossFadeRawImage::OnDestroy() {
    if (auto* graphic = Get<Graphic>()) graphic->MarkChanged();
}

// ---- Kinds of graphics

void AdvCrossFade::BeginCrossFade(CanvasCrossFadeRawImage& crossFade, SpritePtr old, SpritePtr now, float seconds,
                                  Clock clock) {
    _crossFade = crossFade;
    crossFade.CrossFade(std::move(old), std::move(now), seconds, clock, [this] { ReleaseCrossFade(); });
}

void AdvCrossFade::ReleaseCrossFade() {
    if (const auto crossFade = std::exchange(_crossFade, {})) crossFade->GetObject().Remove(*crossFade);
}

void AdvCrossFade::RestartCrossFade(float seconds, std::function<void()> end) {
    if (!_crossFade) return AppLog::Error("CrossFadeComponent is not found");
    _crossFade->Restart(seconds, [this, end = std::move(end)] {
        ReleaseCrossFade();
        if (end) end();
    });
}

void AdvCrossFade::SkipCrossFade() {
    if (_crossFade) _crossFade->Skip();
    else AppLog::Error("CrossFadeComponent is not found");
}

}  // namespace game
