// Stays in its place while the two screens that share it come and go.
#pragma once

#include "game/app/SceneView.h"

namespace game {

class GalleryOverlayView : public ScreenView<> {
    FIELDS(GalleryOverlayView, (SceneView))
    METHODS(GalleryOverlayView, SceneView, OnClickLeft, OnClickRight)
    void OnClickLeft() { _model->NavigateAsync("GalleryLeft"); }
    void OnClickRight() { _model->NavigateAsync("GalleryRight"); }
};

}  // namespace game
