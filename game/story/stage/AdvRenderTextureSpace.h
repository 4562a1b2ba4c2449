// Where a graphic is drawn off the screen, into a picture of its own: so a model or a whole tree of widgets fades and
// dissolves like a picture.
#pragma once

#include "engine/ui/Camera.h"
#include "game/story/settings/AdvGraphicInfo.h"

namespace game {

class AdvRenderTextureSpace : public Component {
  public:
    void Init(const AdvGraphicInfo& info, float pixelsToUnits);

    const RenderTexturePtr& GetRenderTexture() const { return _texture; }
    Object& RenderRoot() const { return *_root; }
    bool HasRendered() const { return _hasRendered; }
    const AdvRenderTextureSetting& Setting() const { return _setting; }

  private:
    FIELDS(AdvRenderTextureSpace, ())
    AdvRenderTextureSetting _setting;
    RenderTexturePtr _texture;
    Ref<Object> _root;
    bool _hasRendered = false;
};

}  // namespace game
