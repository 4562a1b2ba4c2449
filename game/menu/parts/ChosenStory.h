// The story that opens next.
#pragma once

#include <string>

namespace game {

struct ChosenStory {
    std::string id;
};

}  // namespace game
