// What the player wants to say to those who look at the profile.
#pragma once

#include "engine/ui/InputField.h"
#include "game/app/SceneView.h"
#include "game/menu/profile/ProfileModel.h"

namespace game {

class M61_02View : public ScreenView<ProfileModel> {
    Ref<InputField> _inputField;
    FIELDS(M61_02View, (SceneView), _inputField)
    METHODS(M61_02View, SceneView, OnClickOK, OnClickClose)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { _inputField->SelectForKeys(); }

    Task<> OnClickOK();
    void OnClickClose() { _model->CloseLayerAsync(false); }
};

}  // namespace game
