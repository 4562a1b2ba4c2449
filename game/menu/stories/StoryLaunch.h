// The episode that is read next.
#pragma once

#include <filesystem>
#include <string>

namespace game {

struct StoryLaunch {
    std::string storyId;
    std::filesystem::path file;  // a writer's own, in place of the one in the content
};

}  // namespace game
