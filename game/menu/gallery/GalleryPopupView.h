// Opens above the others.
#pragma once

#include "game/app/SceneView.h"

namespace game {

class GalleryPopupView : public ScreenView<> {
    FIELDS(GalleryPopupView, (SceneView))
    METHODS(GalleryPopupView, SceneView, OnClickClose)

    void OnClickClose() { _model->CloseLayerAsync(); }
};

}  // namespace game
