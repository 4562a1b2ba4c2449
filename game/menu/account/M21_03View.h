// Asks for a player's id.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/SceneView.h"
#include "game/menu/account/M21_03Model.h"

namespace game {

class M21_03View : public ScreenView<M21_03Model> {
    Ref<InputField> _inputFieldPlayerId;
    Ref<Button> _buttonOK;
    FIELDS(M21_03View, (SceneView), _inputFieldPlayerId, _buttonOK)
    METHODS(M21_03View, SceneView, OnClickOK, OnClickClose)

    void Wake() override;
    void OnClickOK();
    void OnClickClose() { _model->BackAsync(); }
};

}  // namespace game
