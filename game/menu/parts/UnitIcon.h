// The emblem of a unit:
//
//   <UnitIcon field="_unit"/>     _unit->Show("u04");
#pragma once

#include "engine/ui/Picture.h"
#include "game/master/ClientMaster.h"

namespace game {

// `Left` stands at the left end of its place; `OL` has an outline for pictures behind it.
enum class UnitIconImageType { Default, OL, Left, OL_Left, Medium, Background };
ENUM_NAMES(UnitIconImageType, Default, OL, Left, OL_Left, Medium, Background)

class UnitIcon : public Component {
  public:
    void Show(std::string_view unitId);  // an unknown one leaves the place empty

  private:
    UnitIconImageType _imageType = UnitIconImageType::Default;
    FIELDS(UnitIcon, (), _imageType)

    Inject<ClientMaster> _tables;
};

}  // namespace game
