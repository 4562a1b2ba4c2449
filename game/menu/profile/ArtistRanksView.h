// M15_11 and M06_13: how far a player has come with each artist, by unit.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CharacterUnitCell.h"
#include "game/menu/profile/ArtistRanksModel.h"

namespace game {

class ArtistRanksView : public ScreenView<ArtistRanksModel> {
    bool _ofOther = false;  // of the player who was looked up last
    EnhScrollerController<CharacterUnitCell> _units;
    FIELDS(ArtistRanksView, (SceneView), _ofOther, _units)
    METHODS(ArtistRanksView, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickReturn();
};

}  // namespace game
