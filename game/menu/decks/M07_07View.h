// Two cards beside each other before one takes the other's place in a deck.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/decks/CardSwapPreviewModel.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class M07_07View : public ScreenView<CardSwapPreviewModel> {
    // The card that leaves, then the one that comes.
    std::vector<Ref<CardIcon>> _cards;
    std::vector<Ref<Text>> _deckPowers, _powers, _skillLevels, _skillNames, _skillDetails;
    std::vector<Ref<Object>> _leaders;  // a mark on each
    FIELDS(M07_07View, (SceneView), _cards, _deckPowers, _powers, _skillLevels, _skillNames, _skillDetails, _leaders)
    METHODS(M07_07View, SceneView, OnHoldCurrent, OnHoldNext, OnClickChange, OnClickCancel)

    Task<> PlatformOnFocus(bool isLoad) override;
    void Show(size_t place, const CardSwapPreviewModel::Side& side, const CardSwapPreviewModel::Side& other);
    std::string Compare(int power, int other) const;

    void OnHoldCurrent() { _model->OpenCard(_cards[0]->Id()); }
    void OnHoldNext() { _model->OpenCard(_cards[1]->Id()); }
    void OnClickChange();
    void OnClickCancel() { _model->BackAsync(); }
};

}  // namespace game
