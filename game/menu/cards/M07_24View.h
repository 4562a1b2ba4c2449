// What a list of cards leaves out. Only OK changes the list.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/parts/CardListModel.h"

namespace game {

class M07_24View : public ScreenView<CardListModel> {
    Ref<ToggleGroup> _types, _rarities, _units;
    FIELDS(M07_24View, (SceneView), _types, _rarities, _units)
    METHODS(M07_24View, SceneView, OnClickReset, OnClickOK, OnClickClose)

    Task<> PlatformOnFocus(bool isLoad) override;
    void AddOptions();
    std::vector<std::pair<CardFilterKind, ToggleGroup*>> Groups() const;

    void OnClickReset();
    void OnClickOK();
    void OnClickClose() { _model->BackAsync(); }
};

}  // namespace game
