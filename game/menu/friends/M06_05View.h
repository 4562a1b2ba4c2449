// Shows a player and asks them to be friends.
#pragma once

#include "engine/ui/Button.h"
#include "game/app/SceneView.h"
#include "game/menu/friends/PlayerDetailModel.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class M06_05View : public ScreenView<PlayerDetailModel> {
    Ref<CardArt> _picture;  // of the card that they lend
    Ref<Text> _textName, _textId, _textProfile, _textErrorMessage;
    Ref<CardIcon> _cardIcon;
    Ref<Button> _buttonOK;
    FIELDS(M06_05View, (SceneView), _picture, _textName, _textId, _textProfile, _textErrorMessage, _cardIcon, _buttonOK)
    METHODS(M06_05View, SceneView, OnClickCard, OnClickOK, OnClickClose)

    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickCard() { _model->OpenSupportCard(); }
    void OnClickOK() { _model->SendRequestAsync(); }
    void OnClickClose() { _model->BackAsync(); }
};

}  // namespace game
