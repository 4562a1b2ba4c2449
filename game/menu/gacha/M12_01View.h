// Draws: a page for each, with the cards that it is about behind it.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/gacha/ButtonGacha.h"
#include "game/menu/gacha/DrawPageCell.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/parts/CardTitle.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

class M12_01View : public ScreenView<GachaTopModel> {
    Ref<CardPortrait> _portrait;
    Ref<CardTitle> _cardName;
    Ref<Text> _textMaxPower, _textSkill;
    Ref<Object> _infomation;  // about the card in the picture
    Ref<Object> _buttonCardDetails, _buttonGachaDetails, _buttonSwitchBG;
    std::vector<Ref<Object>> _arrows;
    SwipeScrollerController<DrawPageCell> _pages;
    std::vector<Ref<ButtonGacha>> _buttonGachas;
    Ref<Object> _moreGachas;                     // the third and the fourth
    std::vector<Ref<ItemIcon>> _gachaResources;  // the player's own, of the items that these draws cost
    Ref<Object> _empty;
    FIELDS(M12_01View, (SceneView), _portrait, _cardName, _textMaxPower, _textSkill, _infomation, _buttonCardDetails,
           _buttonGachaDetails, _buttonSwitchBG, _arrows, _pages, _buttonGachas, _moreGachas, _gachaResources, _empty)
    METHODS(M12_01View, SceneView, OnClickLineup, OnClickOdds, OnClickCard, OnClickPicture, OnClickNext,
            OnClickPrevious, OnClickDraw, OnClickReturn)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;
    void Update() override;

    void ShowPage();
    void ShowOffers();
    void ShowPicture();

    void OnClickLineup() { _model->ChooseGacha(); }
    void OnClickOdds() { _model->ChooseGacha(); }
    void OnClickCard() { _model->OpenFeatured(); }
    void OnClickPicture();
    void OnClickNext() { _pages.Turn(1); }
    void OnClickPrevious() { _pages.Turn(-1); }
    void OnClickDraw(const DrawOffer& offer) { _model->OpenOffer(offer); }
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }

    float _untilNextPicture = 0;
};

}  // namespace game
