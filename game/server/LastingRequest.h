// A request that may be sent again by the next start of the game: its message id is kept on this device until its
// answer is, so the server does its work once however often the game is killed in between.
#pragma once

#include <string>

namespace game {

struct LastingRequest {
    std::string keptMessageId;
};

}  // namespace game
