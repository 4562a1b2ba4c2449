// A unit with its artists side by side, however many they are; and the emblem that leads to it in a long list.
//
//   EnhScrollerController<CharacterUnitCell> _units;   // <List field="_units" cell="UnitRow"/>
//   EnhScrollerController<UnitLogoCell> _logos;        // <List field="_logos" cell="UnitLogo" horizontal="true"/>
//   void OnClickCharacter(const CharacterCellData& artist);
//   void OnClickUnit(const CharacterUnitTabData& unit);
#pragma once

#include "game/menu/parts/CharacterIcon.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/UnitIcon.h"

namespace game {

class CharacterUnitCell : public EnhCellView<CharacterUnitGroupData> {
    Ref<UnitIcon> _emblem;
    Ref<Text> _name;
    Ref<CharacterIcon> _artist;  // copied for each
    FIELDS(CharacterUnitCell, (ListCell), _emblem, _name, _artist)

    void UpdateCellView() override;

    std::vector<Ref<CharacterIcon>> _artists;
};

class UnitLogoCell : public EnhCellView<CharacterUnitTabData> {
    Ref<UnitIcon> _emblem;
    Ref<Object> _unconfirmed, _boost;
    FIELDS(UnitLogoCell, (ListCell), _emblem, _unconfirmed, _boost)

    void UpdateCellView() override;
};

}  // namespace game
