// The player's items.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/items/ItemListModel.h"

namespace game {

class M14_01View : public ScreenView<ItemListModel> {
    EnhScrollerController<ItemCell> _items;
    Ref<Object> _empty;
    FIELDS(M14_01View, (SceneView), _items, _empty)
    METHODS(M14_01View, SceneView, OnHoldItem, OnClickUse, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowItems();

    void OnHoldItem(const OwnedItem& item) { _model->OpenDetail(item); }
    Task<> OnClickUse(const OwnedItem& item);
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }
};

}  // namespace game
