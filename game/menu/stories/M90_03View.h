// Scenarios that lie on this device, for who makes them. Nothing fills the list yet.
#pragma once

#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/master/LocalScenarioList.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

class M90_03CellView : public EnhCellView<LocalScenarioList::Entity> {
    Ref<Text> _text;
    FIELDS(M90_03CellView, (ListCell), _text)

    void UpdateCellView() override { _text->SetText(Data().Title()); }
};

class M90_03View : public ScreenView<> {
    EnhScrollerController<M90_03CellView> _scenarios;
    FIELDS(M90_03View, (SceneView), _scenarios)
    METHODS(M90_03View, SceneView, OnClickReturn)

    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
