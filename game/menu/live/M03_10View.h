// How many tickets the live takes.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/live/LiveTicketSettingModel.h"

namespace game {

class M03_10View : public ScreenView<LiveTicketSettingModel> {
    Ref<Button> _buttonMin, _buttonDec, _buttonInc, _buttonMax;
    Ref<Text> _count, _ownedTickets, _rewards, _eventPoints;
    Ref<Object> _eventPointsRow;
    FIELDS(M03_10View, (SceneView), _buttonMin, _buttonDec, _buttonInc, _buttonMax, _count, _ownedTickets, _rewards,
           _eventPoints, _eventPointsRow)
    METHODS(M03_10View, SceneView, OnClickMin, OnClickDec, OnClickInc, OnClickMax, OnClickOK, OnClickCancel)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ApplyCount(int count);

    void OnClickMin() { ApplyCount(_model->GetMinCount()); }
    void OnClickDec() { ApplyCount(_model->Count() - 1); }
    void OnClickInc() { ApplyCount(_model->Count() + 1); }
    void OnClickMax() { ApplyCount(_model->GetMaxCount()); }
    void OnClickOK() {
        _model->Commit();
        _model->BackAsync();
    }
    void OnClickCancel() { _model->BackAsync(); }
};

}  // namespace game
