// The menu from which everything is reachable.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/directory/OtherMenuModel.h"

namespace game {

class M16_01View : public ScreenView<OtherMenuModel> {
    FIELDS(M16_01View, (SceneView))
    METHODS(M16_01View, SceneView, OnClickDataTransfer, OnClickTitle, OnClickReturn)

    // It comes in place of this menu and leads back to it.
    void OnClickDataTransfer() { _model->NavigateAsync("M21_01", false); }
    void OnClickTitle() { _model->ReturnToTitleAsync(); }
    void OnClickReturn() { _model->Return(); }
};

}  // namespace game
