// The end of a play that was given up or has failed: once more, or back to the songs?
#pragma once

#include "engine/ui/Picture.h"
#include "game/app/SceneView.h"
#include "game/play/screens/G91_02Model.h"
#include "game/play/screens/GameOverPresenter.h"

namespace game {

class G03_05View : public ScreenView<G91_02Model> {
    Ref<Picture> _card;
    FIELDS(G03_05View, (SceneView), _card)
    METHODS(G03_05View, SceneView, OnClickRetry, OnClickClose)

    Inject<GameOverPresenter> _gameOver;

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickRetry() { _model->Retry(); }
    void OnClickClose() { _model->Retire(); }
};

}  // namespace game
