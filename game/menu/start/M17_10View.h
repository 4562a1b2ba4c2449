// One artist, and the card that comes along.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/parts/CharacterIcon.h"
#include "game/menu/start/FavoriteCharacterModel.h"

namespace game {

class M17_10View : public ScreenView<FavoriteCharacterModel> {
    std::vector<Ref<Panel>> _lights;  // in the unit's colour
    Ref<CardPortrait> _portrait;
    std::vector<Ref<Picture>> _unitIcons;
    Ref<Text> _textName, _textBackground, _textCard;
    Ref<CardIcon> _cardIcon;
    EnhScrollerController<ProfileCell> _profile;
    Ref<Button> _buttonOK;
    FIELDS(M17_10View, (SceneView), _lights, _portrait, _unitIcons, _textName, _textBackground, _textCard, _cardIcon,
           _profile, _buttonOK)
    METHODS(M17_10View, SceneView, OnClickPrevious, OnClickNext, OnClickCard, OnClickOK, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void Refresh();

    void OnClickPrevious() { _model->SelectPreviousCharacter(), Refresh(); }
    void OnClickNext() { _model->SelectNextCharacter(), Refresh(); }
    void OnClickCard() { _model->PrepareForCard(); }
    Task<> OnClickOK();
    void OnClickReturn() { _model->ReturnOrNavigate(SceneId::M17_09, {SceneId::M17_09}); }
};

}  // namespace game
