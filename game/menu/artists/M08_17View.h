// All wishes that were received at once.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/artists/ReceivedOrderCell.h"

namespace game {

class M08_17View : public ScreenView<ArtistOrdersModel> {
    EnhScrollerController<ReceivedOrderCell> _orders;
    Ref<Text> _textTotalExp;
    FIELDS(M08_17View, (SceneView), _orders, _textTotalExp)
    METHODS(M08_17View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _orders->SlideIn(); }
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
