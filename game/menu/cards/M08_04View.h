// The library: every card, also those that the player is still to get.
#pragma once

#include "game/menu/cards/CardLibrary.h"
#include "game/menu/parts/CardListView.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

class M08_04View : public CardListView {
    FIELDS(M08_04View, (CardListView))

    std::vector<CardIconCellData> BuildCells(const CardSortState& state) override {
        return _library->BuildCells(state);
    }
    size_t CountAll() const override { return _library->CountAll(); }
    std::string GetSortKeyLabel(const CardSortState& state) const override {
        return _library->GetSortKeyLabel(state.secondaryKey);
    }
    void OnHoldCard(const CardIconCellData& card) override {
        _model->OpenCard(card.cardId, "M08_08", CardDetailOrigin::Library);
    }
    void OnClickReturn() override { _model->NavigateAsync("M02_01", false); }

    Inject<CardLibrary> _library;
};

}  // namespace game
