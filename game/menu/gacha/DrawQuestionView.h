// Asks before a draw is paid, with orbs or with an item.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/gacha/DrawQuestionModel.h"

namespace game {

class DrawQuestionView : public ScreenView<DrawQuestionModel> {
    Ref<Picture> _banner;
    Ref<Text> _textTop, _textNote, _textPeriod;
    Ref<Object> _period;
    Ref<Button> _buttonOK;
    EnhScrollerController<BalanceCell> _costs;
    FIELDS(DrawQuestionView, (SceneView), _banner, _textTop, _textNote, _textPeriod, _period, _buttonOK, _costs)
    METHODS(DrawQuestionView, SceneView, OnClickOK, OnClickCancel)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->Draw(); }
    void OnClickCancel() { _model->BackAsync(); }
};

}  // namespace game
