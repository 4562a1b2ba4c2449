#include "game/story/stage/AdvGraphicObjectRawImage.h"

#include "game/story/stage/AdvGraphicManager.h"

namespace game {

void AdvGraphicObjectRawImage::Init(AdvGraphicObject& parent) {
    AdvGraphicObjectCanvasBase::Init(parent);
    TakeOwnSize();
    _picture = GetObject().GetOrAdd<Picture>();
    _picture->SetBlocks(false);
}

bool AdvGraphicObjectRawImage::RequiresSwapFade(const AdvGraphicInfo& info) const {
    const SpritePtr next = info.File ? info.File->Texture() : nullptr;
    const SpritePtr& now = _picture->GetSprite();
    const Vec2 way = GetObject().transform.Pivot() - info.Pivot;
    return !next || !now || now->size != next->size || glm::dot(way, way) >= 1e-10f;
}

void AdvGraphicObjectRawImage::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    const SpritePtr old = _picture->GetSprite(), now = info.File ? info.File->Texture() : nullptr;
    const bool isDissolving = LastResource() && !RequiresSwapFade(info);
    Show(now, now ? now->size : Vec2(0));
    if (!isDissolving) ParentObject().FadeIn(fadeTime);
    else if (old != now) Dissolve(old, fadeTime);
}

// A place fills the screen, whatever the shape of the window.
void AdvGraphicObjectRawImage::ApplyScale(const AdvGraphicInfo& info) {
    AdvGraphicObjectCanvasBase::ApplyScale(info);
    if (ParentObject().Name() != ParentObject().Manager().BgSpriteName) return;
    Transform& place = GetObject().transform;
    const Vec2 size = glm::abs(place.Size() * Vec2(place.LocalScale()));
    const Transform& screen = ParentObject().GetObject().transform;
    const Vec2 missing = (screen.Size() + 2.0f * glm::abs(screen.AnchoredPosition())) / glm::max(size, 1.0f);
    place.SetLocalScale(place.LocalScale() * std::max({missing.x, missing.y, 1.0f}));
}

void AdvGraphicObjectRawImage::Show(SpritePtr sprite, Vec2 size) {
    ReleaseCrossFade();
    _picture->SetSprite(std::move(sprite));
    GetObject().transform.SetSize(size);
}

void AdvGraphicObjectRawImage::Dissolve(SpritePtr old, float seconds) {
    if (seconds <= 0) return;
    BeginCrossFade(GetObject().Add<CanvasCrossFadeRawImage>(), std::move(old), _picture->GetSprite(), seconds,
                   ParentObject().Manager().GetClock());
}

}  // namespace game
