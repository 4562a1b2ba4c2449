// Shows what is drawn in a space off the screen, and fades it like a picture.
#pragma once

#include "game/story/stage/AdvGraphicObjectRawImage.h"
#include "game/story/stage/AdvRenderTextureSpace.h"

namespace game {

class AdvGraphicObjectRenderTextureImage : public AdvGraphicObjectRawImage {
  public:
    void SetSpace(AdvRenderTextureSpace& space) { _space = space; }
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    bool RequiresSwapFade(const AdvGraphicInfo&) const override { return false; }

  private:
    FIELDS(AdvGraphicObjectRenderTextureImage, ())
    Ref<AdvRenderTextureSpace> _space;
};

}  // namespace game
