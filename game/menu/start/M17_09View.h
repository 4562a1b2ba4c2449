// With whom a new player wants to begin: everybody, by unit.
#pragma once

#include "game/app/EscapeKeySystem.h"
#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/parts/CharacterUnitCell.h"
#include "game/menu/start/FavoriteCharacterModel.h"

namespace game {

class M17_09View : public ScreenView<FavoriteCharacterModel> {
    EnhScrollerController<CharacterUnitCell> _units;
    EnhScrollerController<UnitLogoCell> _logos;
    FIELDS(M17_09View, (SceneView), _units, _logos)
    METHODS(M17_09View, SceneView, OnClickCharacter, OnClickUnit)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnDisable() override { _escapeKeys->OnKeyDownEscape = nullptr; }

    void OnClickCharacter(const CharacterCellData& artist);
    void OnClickUnit(const CharacterUnitTabData& unit);

    Inject<EscapeKeySystem> _escapeKeys;
    Inject<SpotTutorialService> _guides;
    Inject<SelectedArtist> _artist;
    bool _isGuideDue = true;
};

}  // namespace game
