// The draw that the player looks at, and the way in which they draw.
#pragma once

#include "game/master/MasterSubSystem.h"

namespace game {

struct ChosenDraw {
    int page = 0;  // of the list of draws
    std::string gachaId;
    RowPtr<GachaDetailEntity> way;
    bool hidesRare = false;  // the lights don't tell who comes
};

}  // namespace game
