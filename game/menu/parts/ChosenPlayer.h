// The other player who was looked for, as the player has written the number.
#pragma once

#include <string>

namespace game {

struct ChosenPlayer {
    std::string id;
};

}  // namespace game
