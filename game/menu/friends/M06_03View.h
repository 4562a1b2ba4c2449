// Finds a player by the id that they have told.
#pragma once

#include "engine/ui/InputField.h"
#include "game/app/SceneView.h"
#include "game/menu/friends/FriendSearchModel.h"

namespace game {

class M06_03View : public ScreenView<FriendSearchModel> {
    Ref<InputField> _inputPlayerId;
    FIELDS(M06_03View, (SceneView), _inputPlayerId)
    METHODS(M06_03View, SceneView, OnClickOK, OnClickClose)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { _inputPlayerId->SelectForKeys(); }

    void OnClickOK() { _model->SearchAsync(_inputPlayerId->GetText()); }
    void OnClickClose() { _model->Cancel(); }
};

}  // namespace game
