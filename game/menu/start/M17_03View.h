// How a new player wants to be called.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/SceneView.h"
#include "game/menu/start/PlayerNameEntryModel.h"

namespace game {

class M17_03View : public ScreenView<PlayerNameEntryModel> {
    Ref<InputField> _inputField;
    Ref<Button> _buttonOK;
    FIELDS(M17_03View, (SceneView), _inputField, _buttonOK)
    METHODS(M17_03View, SceneView, OnClickOK, OnClickClose)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { _inputField->SelectForKeys(); }

    Task<> OnClickOK();
    void OnClickClose() { _model->BackAsync(); }
};

}  // namespace game
