// Base of the makers' screens. Each opens alone, by `./play --scene M92_01`, and leaves for the game's title.
#pragma once

#include "game/app/SceneView.h"

namespace game {

class ToolView : public ScreenView<> {
    FIELDS(ToolView, (SceneView))

  protected:
    METHODS(ToolView, SceneView, OnClickReturn)
    void PlatformOnAnimInCompleted() override { _model->FadeInAsync(0.5f); }
    virtual void OnClickReturn() { _model->StartOverAtAsync("M01_01"); }
};

}  // namespace game
