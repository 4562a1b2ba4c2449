// What the places of an event pay, above its ranking.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/events/RankingRewardCell.h"

namespace game {

class M50_07View : public ScreenView<RankingRewardModel> {
    EnhScrollerController<RankingRewardCell> _rewards;
    Ref<Object> _empty;
    FIELDS(M50_07View, (SceneView), _rewards, _empty)
    METHODS(M50_07View, SceneView, OnClickClose)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickClose() { _model->CloseLayerAsync(); }
};

}  // namespace game
