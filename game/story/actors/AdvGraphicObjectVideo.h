// The kind of graphic that is a film: FileType Video. It lies on its layer like a picture.
#pragma once

#include "game/story/actors/StoryFilm.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"

namespace game {

class AdvGraphicObjectVideo : public AdvGraphicObjectCanvasBase {
  public:
    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    bool RequiresSwapFade(const AdvGraphicInfo&) const override { return true; }

  private:
    void Update() override;
    FIELDS(AdvGraphicObjectVideo, ())
    Ref<StoryFilm> _film;
    bool _hasSize = false;
};

}  // namespace game
