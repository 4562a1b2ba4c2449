// The artists by unit, for every screen that lists them. What a screen says about an artist or a unit comes from itself:
//
//   return _artists->BuildUnitGroups([this](const std::string& id) -> std::optional<CharacterCellData> {
//       const auto artist = _player->FindCharacter(id);
//       if (!artist) return std::nullopt;  // not in this list
//       return CharacterCellData{.id = id, ... .hasBoost = _boosts->IsOn(id)};
//   });
#pragma once

#include <functional>

#include "engine/core/Container.h"
#include "game/master/MasterSubSystem.h"

namespace game {

struct CharacterCellData {
    std::string id;
    std::string status;  // a line such as the rank
    bool isUnconfirmed = false;
    bool hasBoost = false;
    bool isButtonActive = true;
};

// A unit with those of its artists that the screen lists; at least one.
struct CharacterUnitGroupData {
    std::string unitId;
    std::vector<CharacterCellData> cells;
};

struct CharacterUnitTabData {
    std::string id;
    bool isUnconfirmed = false;
    bool hasBoost = false;
    int index = 0;  // its place among the tabs
};

class CharacterListBuilder {
  public:
    using UnitRows = Rows<CharacterUnitEntity>;  // a unit's artists

    // To page through. Who sings in two units stands where the first one is.
    std::vector<std::string> GetCharacterIds() const;
    std::vector<CharacterUnitGroupData> BuildUnitGroups(
        const std::function<std::optional<CharacterCellData>(const std::string& characterId)>& makeCell) const;
    // None leaves the unit out.
    std::vector<CharacterUnitTabData> BuildUnitTabs(
        const std::function<std::optional<CharacterUnitTabData>(int index, const UnitRows& unit)>& makeTab) const;

  private:
    UnitRows ListedRows() const;
    // In the order in which the table first names them.
    std::vector<UnitRows> Units() const;

    Inject<MasterSubSystem> _master;
};

}  // namespace game
