// All that the player has received at once.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/RewardCell.h"
#include "game/menu/rewards/GainedObjectPopupModel.h"

namespace game {

class M60_04View : public ScreenView<GainedObjectPopupModel> {
    Ref<Text> _textTitle;
    EnhScrollerController<RewardCell> _rewards;
    Ref<Object> _window;
    FIELDS(M60_04View, (SceneView), _textTitle, _rewards, _window)
    METHODS(M60_04View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _rewards->SlideIn(); }
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
