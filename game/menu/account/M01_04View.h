// The title's menu: what can be done with the data on this device, and where to find help.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/account/AccountTransferModel.h"

namespace game {

class M01_04View : public ScreenView<> {
    Ref<PlatformAuthorizationHelper> _signIn;
    FIELDS(M01_04View, (SceneView), _signIn)
    METHODS(M01_04View, SceneView, OnClickDataTransfer, OnClickCacheClear, OnClickDataDelete, OnClickReturn)

    Inject<AccountTransferModel> _account;

    void PlatformOnUnfocus() override { _signIn->Cleanup(); }

    Task<> OnClickDataTransfer();
    Task<> OnClickCacheClear();
    Task<> OnClickDataDelete();
    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
