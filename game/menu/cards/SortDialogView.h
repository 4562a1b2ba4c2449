// Base of the dialogs that choose by what the list below them is sorted. A choice counts at once, so nothing undoes it.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CardListModel.h"
#include "game/menu/parts/Choice.h"

namespace game {

template <class Key, Key CardSortState::*chosen, const Key CardSortState::*byDefault>
class SortDialogView : public ScreenView<CardListModel> {
  protected:
    Choice<Key> _order;
    FIELDS(SortDialogView, (SceneView), _order)
    METHODS(SortDialogView, SceneView, OnClickReset, OnClickOK)

    Task<> Start() override {
        _order.Subscribe(this, [this](Key key) { _model->GetStateBelow().*chosen = key; });
        return SceneView::Start();
    }
    Task<> PlatformOnFocus(bool) override {
        _order.Set(_model->GetStateBelow().*chosen);
        return {};
    }
    void OnClickReset() { _order.Set(_model->GetStateBelow().*byDefault); }
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
