// The odds of a draw, and its small print.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/gacha/GachaRatesModel.h"

namespace game {

class M12_07View : public ScreenView<GachaRatesModel> {
    EnhScrollerController<OddsCell> _offerRates;
    Ref<Object> _odds, _explanation;  // a page for each tab
    Ref<Text> _detail, _cautions;
    Ref<ToggleGroup> _tabs;
    FIELDS(M12_07View, (SceneView), _offerRates, _odds, _explanation, _detail, _cautions, _tabs)
    METHODS(M12_07View, SceneView, OnClickOK)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
