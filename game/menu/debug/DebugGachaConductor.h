// How somebody who works on the draws would like one to end, as a data file. Draws always show what the server has
// given: nothing reads this in the game.
#pragma once

#include "game/GameUtility.h"
#include "game/player/PlayerRecords.h"

namespace game {

enum class DebugUnit { None, U01, U02, TUT, U04, U05, U06, U07, U08, U09, U10, U11 };
ENUM_NAMES(DebugUnit, None, U01, U02, TUT, U04, U05, U06, U07, U08, U09, U10, U11)

class DebugGachaConductor {
  public:
    static constexpr const char* DefaultCardId = "CRD_TUT_C01_R01_001";

    bool IsWorking() const { return _working; }
    int ForceGuaranteedPattern() const { return _forceGuaranteedPattern; }
    int ForceDrawnCount() const { return _forceDrawnCount; }
    const std::vector<GainedObject>& DummyGainedObjects() const { return _dummyGainedObjects; }

    // None means the first unit.
    static std::string UnitId(DebugUnit unit) {
        if (unit == DebugUnit::None) unit = DebugUnit::U01;
        return "UNT_" + std::string(EnumNames(&unit)[size_t(unit)].name) + "_001";
    }

  private:
    bool _working = false;
    int _forceGuaranteedPattern = 0, _forcePromotionValue = 0, _forceDrawnCount = 0;
    // By the place of the card in the draw.
    std::vector<std::string> _forceCardList;
    std::vector<DebugUnit> _forceUnitList;
    std::vector<Rarity> _forceRarityList;
    std::vector<int> _forceIsNewList;
    std::vector<GainedObject> _dummyGainedObjects;
    FIELDS(DebugGachaConductor, (), _working, _forceGuaranteedPattern, _forcePromotionValue, _forceDrawnCount,
           _forceCardList, _forceUnitList, _forceRarityList, _forceIsNewList, _dummyGainedObjects)
};

}  // namespace game
