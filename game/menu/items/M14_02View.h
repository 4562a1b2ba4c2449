// Tells more about a reward.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/items/ItemDetailModel.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

class M14_02View : public ScreenView<ItemDetailModel> {
    Ref<ItemIcon> _itemIcon;
    Ref<Text> _textName, _textDescription, _textPeriod;
    FIELDS(M14_02View, (SceneView), _itemIcon, _textName, _textDescription, _textPeriod)
    METHODS(M14_02View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
