#include "game/story/stage/CanvasCrossFadeRawImage.h"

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

}  // namespace game
