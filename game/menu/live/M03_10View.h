// How many tickets the live takes.
#pragma once

#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/live/LiveTicketSettingModel.h"
#include "game/menu/parts/CountStepper.h"

namespace game {

class M03_10View : public ScreenView<LiveTicketSettingModel> {
    Ref<CountStepper> _count;
    Ref<Text> _ownedTickets, _rewards, _eventPoints;
    Ref<Object> _eventPointsRow;
    FIELDS(M03_10View, (SceneView), _count, _ownedTickets, _rewards, _eventPoints, _eventPointsRow)
    METHODS(M03_10View, SceneView, OnClickOK, OnClickCancel)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void ApplyCount(int count);

    void OnClickOK() {
        _model->Commit();
        _model->BackAsync();
    }
    void OnClickCancel() { _model->BackAsync(); }
};

}  // namespace game
