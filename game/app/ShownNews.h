// The announcements that home has shown on the present game day.
#pragma once

#include <string>
#include <vector>

namespace game {

struct ShownNews {
    std::vector<std::string> ids;
};

}  // namespace game
