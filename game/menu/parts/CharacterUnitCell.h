// A unit with its artists side by side, however many they are.
//
//   EnhScrollerController<CharacterUnitCell> _units;   // <List field="_units" cell="UnitRow"/>
//   void OnClickCharacter(const CharacterCellData& artist);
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

}  // namespace game
