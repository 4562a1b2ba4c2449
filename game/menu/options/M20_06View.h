// Chooses a card for the home screen.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/options/HomeCardSelectModel.h"

namespace game {

class M20_06View : public ScreenView<HomeCardSelectModel> {
    EnhScrollerController<HomeCardCell> _cards;
    FIELDS(M20_06View, (SceneView), _cards)
    METHODS(M20_06View, SceneView, OnClickCard, OnHoldCard, OnClickReset, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickCard(const HomeCardData& card) {
        if (!card.isDisabled) _model->PutAsync(card.cardId);
    }
    void OnHoldCard(const HomeCardData& card) { _model->OpenCard(card.cardId); }
    void OnClickReset() { _model->ClearAsync(); }
    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
