// Stays in its place while the two screens that share it come and go.
#pragma once

#include "game/app/SceneView.h"

namespace game {

class DemoOverlayView : public ScreenView<> {
    FIELDS(DemoOverlayView, (SceneView))
    METHODS(DemoOverlayView, SceneView, OnClickLeft, OnClickRight)
    void OnClickLeft() { _model->NavigateAsync(SceneId("DemoLeft")); }
    void OnClickRight() { _model->NavigateAsync(SceneId("DemoRight")); }
};

}  // namespace game
