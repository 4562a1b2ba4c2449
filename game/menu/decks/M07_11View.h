// How the game shall put a deck together.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/decks/AutoFormationModel.h"

namespace game {

class M07_11View : public ScreenView<AutoFormationModel> {
    Ref<ToggleGroup> _types, _units;
    Ref<Toggle> _toggleFixedLeader, _toggleEventBonus;
    Ref<Button> _buttonOK;
    FIELDS(M07_11View, (SceneView), _types, _units, _toggleFixedLeader, _toggleEventBonus, _buttonOK)
    METHODS(M07_11View, SceneView, OnClickOK, OnClickCancel)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowOptions();

    Task<> OnClickOK();
    void OnClickCancel() { _model->BackAsync(); }
};

}  // namespace game
