// What the system knows of the installed game.
#pragma once

#include "game/RuntimeBuildConfig.h"

namespace game {

struct SystemInfoUtil {
    static std::string GetBuildNumber() { return RuntimeBuildConfig::Instance().buildNumber; }
};

}  // namespace game
