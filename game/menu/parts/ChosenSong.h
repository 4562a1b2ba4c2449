// The song and the difficulty that were chosen last: in the list of all songs, and in that of an event.
#pragma once

#include <string>

#include "game/GameUtility.h"

namespace game {

struct ChosenSong {
    std::string id;
    GameLevel level = GameLevel::Level_1;
};

struct ChosenEventSong : ChosenSong {};

}  // namespace game
