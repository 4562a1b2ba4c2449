// Opens above the others.
#pragma once

#include "game/app/SceneView.h"

namespace game {

class DemoPopupView : public ScreenView<> {
    FIELDS(DemoPopupView, (SceneView))
    METHODS(DemoPopupView, SceneView, OnClickClose)

    void OnClickClose() { _model->CloseLayerAsync(); }
};

}  // namespace game
