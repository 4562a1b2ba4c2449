// How to get a card.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/cards/CardDetailModel.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class M08_11View : public ScreenView<CardDetailModel> {
    Ref<CardIcon> _cardIcon;
    Ref<Text> _cardName, _characterName, _wayOfGetting;
    FIELDS(M08_11View, (SceneView), _cardIcon, _cardName, _characterName, _wayOfGetting)
    METHODS(M08_11View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
