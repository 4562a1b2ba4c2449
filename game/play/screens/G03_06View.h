// No life left: go on for some orbs?
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

class G03_06View : public ScreenView<G91_02Model> {
    Ref<Object> _price;  // none where going on is free
    Ref<Text> _cost, _owned;
    Ref<Button> _continue;
    FIELDS(G03_06View, (SceneView), _price, _cost, _owned, _continue)
    METHODS(G03_06View, SceneView, OnClickContinue, OnClickGiveUp)

    Task<> PlatformOnFocus(bool isLoad) override;
    Task<> OnClickContinue();
    void OnClickGiveUp() { _model->OpenDialog("G03_05"); }
};

}  // namespace game
