// The play could not begin, or what comes after it could not be shown.
#pragma once

#include "game/app/SceneView.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

class G03_07View : public ScreenView<G91_02Model> {
    FIELDS(G03_07View, (SceneView))
    METHODS(G03_07View, SceneView, OnClickRetry, OnClickRetire)

    void OnClickRetry() { _model->TryAgain(); }
    void OnClickRetire() { _model->GiveUp(); }
};

}  // namespace game
