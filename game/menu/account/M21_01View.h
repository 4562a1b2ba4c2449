// Ties the player to an account of the platform, so that another device can take over.
#pragma once

#include "engine/ui/Button.h"
#include "game/app/SceneView.h"
#include "game/menu/account/AccountLinkModel.h"

namespace game {

class M21_01View : public ScreenView<> {
    Ref<Button> _buttonOK;
    Ref<PlatformAuthorizationHelper> _signIn;
    FIELDS(M21_01View, (SceneView), _buttonOK, _signIn)
    METHODS(M21_01View, SceneView, OnClickOK, OnClickCancel)

    Inject<AccountLinkModel> _account;

    void PlatformOnUnfocus() override { _signIn->Cleanup(); }

    Task<> OnClickOK();
    void OnClickCancel() { _model->NavigateAsync("M16_01", false); }
};

}  // namespace game
