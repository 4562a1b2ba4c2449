// What brings more points in the event that is on.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/live/LiveBonusInfoModel.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

class M03_17View : public ScreenView<LiveBonusInfoModel> {
    EnhScrollerController<EventBonusCell> _rows;
    Ref<Object> _empty;
    FIELDS(M03_17View, (SceneView), _rows, _empty)
    METHODS(M03_17View, SceneView, OnHoldCard, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnHoldCard(const std::string& cardId) { _model->OpenCard(cardId, "M08_08", CardDetailOrigin::Library); }
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
