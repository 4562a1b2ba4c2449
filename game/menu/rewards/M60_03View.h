// One thing that the player has received.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/CardTitle.h"
#include "game/menu/parts/RewardCell.h"
#include "game/menu/rewards/GainedObjectPopupModel.h"

namespace game {

class M60_03View : public ScreenView<GainedObjectPopupModel> {
    Ref<Text> _textTitle;
    Ref<Object> _card;
    Ref<CardArt> _picture;
    Ref<CardTitle> _cardTitle;
    Ref<RewardCell> _reward;  // anything else
    FIELDS(M60_03View, (SceneView), _textTitle, _card, _picture, _cardTitle, _reward)
    METHODS(M60_03View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
