// The event whose pages are open; none means the running one.
#pragma once

#include <string>

namespace game {

struct ChosenEvent {
    std::string id;
};

}  // namespace game
