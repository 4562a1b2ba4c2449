// Shares its place with the left one, and has news that scroll.
#pragma once

#include "game/app/SceneView.h"
#include "game/app/ScrollText.h"

namespace game {

class GalleryRightView : public ScreenView<> {
    Ref<ScrollText> _news;
    FIELDS(GalleryRightView, (SceneView), _news)
    METHODS(GalleryRightView, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
