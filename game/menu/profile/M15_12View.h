// The player's places in the events.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/profile/RankingPlaceCell.h"

namespace game {

class M15_12View : public ScreenView<ProfileRankingModel> {
    EnhScrollerController<RankingPlaceCell> _places;
    Ref<Object> _emptyNode;
    FIELDS(M15_12View, (SceneView), _places, _emptyNode)
    METHODS(M15_12View, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }
};

}  // namespace game
