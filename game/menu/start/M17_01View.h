// The terms of service, when they are new to the player.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/account/TermsOfServiceModel.h"

namespace game {

class M17_01View : public ScreenView<TermsOfServiceModel> {
    FIELDS(M17_01View, (SceneView))
    METHODS(M17_01View, SceneView, OnClickRules, OnClickPrivacyPolicy, OnClickOK, OnClickCancel)

    void OnClickRules() { _model->OpenLink("URL_M23_03_001"); }
    void OnClickPrivacyPolicy() { _model->OpenLink("URL_M23_04_001"); }
    void OnClickOK() { Leave(true); }
    void OnClickCancel() { Leave(false); }
    void Leave(bool accepted);

    Inject<ScreenPresenter> _screens;
};

}  // namespace game
