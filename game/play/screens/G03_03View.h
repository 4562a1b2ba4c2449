// Pause.
#pragma once

#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

class G03_03View : public ScreenView<G91_02Model> {
    Ref<Text> _song;
    FIELDS(G03_03View, (SceneView), _song)
    METHODS(G03_03View, SceneView, OnClickResume, OnClickRetry, OnClickRetire)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickResume() { _model->Resume(); }
    void OnClickRetry() { _model->RetryWhenSure(); }
    void OnClickRetire() { _model->GiveUpWhenSure(); }
};

}  // namespace game
