// The emblem of a unit, which leads to it in a long list of artists.
//
//   EnhScrollerController<UnitLogoCell> _logos;        // <List field="_logos" cell="UnitLogo" horizontal="true"/>
//   void OnClickUnit(const CharacterUnitTabData& unit);
#pragma once

#include "game/menu/parts/ArtistMark.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/UnitIcon.h"
#include "game/rules/CharacterListBuilder.h"

namespace game {

class UnitLogoCell : public EnhCellView<CharacterUnitTabData> {
    Ref<UnitIcon> _emblem;
    Ref<ArtistMark> _mark;
    FIELDS(UnitLogoCell, (ListCell), _emblem, _mark)

    void UpdateCellView() override;
};

}  // namespace game
