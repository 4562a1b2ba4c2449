// A screen with the player's cards beside each other; a tap opens one. Screens that say more about the cards, or do
// more with them, derive from it:
//
//   class M07_06View : public CardListView {
//       std::vector<CardIconCellData> BuildCells(const CardSortState& state) override {
//           return _model->BuildCells(state, _editing->Cards());
//       }
//
// Its scene file begins with <CardListScreen view="M07_06View"/>, or has a CardListHead and a List of its own.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CardListHead.h"
#include "game/menu/parts/CardListModel.h"
#include "game/menu/parts/CardMenuModel.h"

namespace game {

class CardListView : public ScreenView<CardListModel> {
  protected:
    EnhScrollerController<CardCellView> _cards;
    Ref<CardListHead> _head;
    Ref<Object> _empty;
    FIELDS(CardListView, (SceneView), _cards, _head, _empty)
    METHODS(CardListView, SceneView, OnClickCard, OnHoldCard, OnClickReturn)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    // Keeps its place.
    void RefreshList();

    virtual std::vector<CardIconCellData> BuildCells(const CardSortState& state) { return _model->BuildCells(state); }
    virtual size_t CountAll() const { return _model->OwnedCards().size(); }
    virtual std::string GetSortKeyLabel(const CardSortState& state) const { return _model->GetSortKeyLabel(state); }

    virtual void OnClickCard(const CardIconCellData& card) { OnHoldCard(card); }
    virtual void OnHoldCard(const CardIconCellData& card) { _model->OpenCard(card.cardId); }
    virtual void OnClickReturn() { _menu->Return(); }

  private:
    Inject<CardMenuModel> _menu;
};

}  // namespace game
