// Everybody who sings, by unit.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/artists/ArtistListModel.h"
#include "game/menu/parts/CardMenuModel.h"
#include "game/menu/parts/CharacterUnitCell.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/menu/parts/UnitLogoCell.h"

namespace game {

class M08_01View : public ScreenView<ArtistListModel> {
    EnhScrollerController<CharacterUnitCell> _units;
    EnhScrollerController<UnitLogoCell> _logos;
    FIELDS(M08_01View, (SceneView), _units, _logos)
    METHODS(M08_01View, SceneView, OnClickCharacter, OnClickUnit, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    // Back at the same place also after a live, for which all screens go.
    void PlatformOnEnable() override { _units->SetScrollPosition(_model->ListPlace()); }
    void PlatformOnAnimOutCompleted() override { _model->ListPlace() = _units->ScrollPosition(); }

    void OnClickCharacter(const CharacterCellData& artist);
    void OnClickUnit(const CharacterUnitTabData& unit);
    void OnClickReturn() { _menu->Return({"M15_11"}); }

    Inject<SelectedArtist> _artist;
    Inject<CardMenuModel> _menu;
};

}  // namespace game
