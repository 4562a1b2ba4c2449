// A new player chooses between fine and fast pictures.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/options/M17_08Model.h"

namespace game {

class M17_08View : public ScreenView<M17_08Model> {
    Ref<ToggleGroup> _qualities;
    Ref<Button> _buttonOK;
    FIELDS(M17_08View, (SceneView), _qualities, _buttonOK)
    METHODS(M17_08View, SceneView, OnClickOK, OnClickClose)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;

    Task<> OnClickOK();
    void OnClickClose() { _model->BackAsync(); }
};

}  // namespace game
