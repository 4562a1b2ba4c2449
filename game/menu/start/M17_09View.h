// With whom a new player wants to begin: everybody, by unit.
#pragma once

#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/parts/CharacterUnitCell.h"
#include "game/menu/parts/UnitLogoCell.h"
#include "game/menu/start/FavoriteCharacterModel.h"

namespace game {

class M17_09View : public ScreenView<FavoriteCharacterModel> {
    EnhScrollerController<CharacterUnitCell> _units;
    EnhScrollerController<UnitLogoCell> _logos;
    FIELDS(M17_09View, (SceneView), _units, _logos)
    METHODS(M17_09View, SceneView, OnClickCharacter, OnClickUnit)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;

    void OnClickCharacter(const CharacterCellData& artist);
    void OnClickUnit(const CharacterUnitTabData& unit);

    Inject<SpotTutorialService> _guides;
    Inject<SelectedArtist> _artist;
    bool _isGuideDue = true;
};

}  // namespace game
