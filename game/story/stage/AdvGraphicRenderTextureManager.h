// The places off the screen where graphics are drawn into pictures. They lie above each other, far from the stage.
#pragma once

#include "game/story/stage/AdvRenderTextureSpace.h"

namespace game {

class AdvGraphicRenderTextureManager : public Component {
  public:
    AdvRenderTextureSpace& CreateSpace();

  private:
    float offset = 10000;  // world units between two of them
    FIELDS(AdvGraphicRenderTextureManager, (), offset)
    std::vector<Ref<AdvRenderTextureSpace>> _spaces;
};

}  // namespace game
