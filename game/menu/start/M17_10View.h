// One artist, and the card that comes along.
#pragma once

#include "game/menu/parts/ArtistProfileView.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/start/FavoriteCharacterModel.h"

namespace game {

class M17_10View : public ArtistProfileView {
    Ref<Text> _textCard;
    Ref<CardIcon> _cardIcon;
    Ref<Button> _buttonOK;
    FIELDS(M17_10View, (ArtistProfileView), _textCard, _cardIcon, _buttonOK)
    METHODS(M17_10View, ArtistProfileView, OnClickPrevious, OnClickNext, OnClickCard, OnClickOK)

    void ShowArtist() override;
    void StepArtist(int step) { _artist->Step(step), ShowArtist(); }

    void OnClickPrevious() { StepArtist(-1); }
    void OnClickNext() { StepArtist(1); }
    void OnClickCard() { _favorite->PrepareForCard(); }
    Task<> OnClickOK();
    void OnClickReturn() override { _model->ReturnOrNavigate("M17_09", {"M17_09"}); }

    Inject<FavoriteCharacterModel> _favorite;
};

}  // namespace game
