// What an artist gives at each rank, from the next one on.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/artists/ArtistRankRewardCell.h"

namespace game {

class M08_03View : public ScreenView<ArtistRankRewardModel> {
    EnhScrollerController<ArtistRankRewardCell> _rewards;
    FIELDS(M08_03View, (SceneView), _rewards)
    METHODS(M08_03View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _rewards.JumpToNext(&ArtistRankRewardCellData::isReceived); }
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
