// Shows a plain picture in its own size. It dissolves into another one of the same size and pivot.
#pragma once

#include "engine/ui/Picture.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"
#include "game/story/stage/CanvasCrossFadeRawImage.h"

namespace game {

class AdvGraphicObjectRawImage : public AdvGraphicObjectCanvasBase, public IAdvCrossFade {
  public:
    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    void ApplyScale(const AdvGraphicInfo& info) override;
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override;

    bool IsCrossFading() const override { return bool(_crossFade); }
    void RestartCrossFade(float seconds, std::function<void()> end) override;
    void SkipCrossFade() override;

  protected:
    void Show(SpritePtr sprite, Vec2 size);
    void Dissolve(SpritePtr old, float seconds);

  private:
    void ReleaseCrossFade();
    FIELDS(AdvGraphicObjectRawImage, ())

    Ref<Picture> _picture;
    Ref<CanvasCrossFadeRawImage> _crossFade;
};

}  // namespace game
