// Shows a plain picture in its own size. It dissolves into another one of the same size and pivot.
#pragma once

#include "engine/ui/Picture.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"
#include "game/story/stage/CanvasCrossFadeRawImage.h"

namespace game {

class AdvGraphicObjectRawImage : public AdvGraphicObjectCanvasBase, public AdvCrossFade {
  public:
    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    void ApplyScale(const AdvGraphicInfo& info) override;
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override;

  protected:
    void Show(SpritePtr sprite, Vec2 size);
    void Dissolve(SpritePtr old, float seconds);

  private:
    FIELDS(AdvGraphicObjectRawImage, ())

    Ref<Picture> _picture;
};

}  // namespace game
