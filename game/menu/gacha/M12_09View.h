// What a draw has given.
#pragma once

#include "engine/ui/GridLayoutGroupEx.h"
#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/device/InAppReviewController.h"
#include "game/menu/gacha/ButtonGacha.h"
#include "game/menu/gacha/GachaResultModel.h"
#include "game/menu/gacha/M12_09CardIcon.h"

namespace game {

class M12_09View : public ScreenView<GachaResultModel> {
    Ref<M12_09CardIcon> _cardIcon;  // the pattern
    Ref<GridLayoutGroupEx> _cards;
    Ref<Object> _gotPieces;
    Ref<Object> _normalButtons, _tutorialButtons;
    Ref<ButtonGacha> _buttonGacha;
    Ref<Object> _owned;  // of the tickets that drawing again would take
    Ref<ItemIcon> _ownedIcon;
    Ref<Text> _ownedCount;
    Ref<Button> _buttonTutorialGacha;
    Ref<Text> _textTutorialRest;
    std::vector<Ref<Button>> _buttonOK;
    FIELDS(M12_09View, (SceneView), _cardIcon, _cards, _gotPieces, _normalButtons, _tutorialButtons, _buttonGacha,
           _owned, _ownedIcon, _ownedCount, _buttonTutorialGacha, _textTutorialRest, _buttonOK)
    METHODS(M12_09View, SceneView, OnHoldCard, OnClickAgain, OnClickOK, OnClickTutorialAgain, OnClickTutorialOK)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { PresentCards(); }

    void BuildCards();
    // As large as the window allows.
    void ArrangeCards();
    Task<> PresentCards();
    void ShowButtons();

    void OnHoldCard(const GainedObject& card);
    void OnClickAgain() { _model->OpenAgain(); }
    void OnClickOK() { _model->NavigateAsync("M12_01", false); }
    void OnClickTutorialAgain() { _model->DrawTutorialAgainAsync(); }
    void OnClickTutorialOK() { _model->KeepTutorialCardsAsync(); }

    Inject<SpotTutorialService> _guides;
    Inject<StoreReview> _store;
    std::shared_ptr<InAppReviewController> _review;
    std::vector<Ref<M12_09CardIcon>> _icons;
    bool _isTutorial = false;
    bool _isPresented = false;
};

}  // namespace game
