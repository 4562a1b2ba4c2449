// How home is entered, and left to its picture.
#pragma once

#include "engine/core/Event.h"
#include "game/Game.h"

namespace game {

struct HomeVisit {
    bool skipsRequest = false;  // the next time: nothing has happened meanwhile
    Observable<bool> isUiVisible;
    size_t cardIndex = 0;  // of the player's cards there
};

}  // namespace game
