// What went wrong in the game, one line each, for whoever looks into it.
#pragma once

#include "engine/core/Log.h"
#include "game/Game.h"

namespace game {

struct AppLog {
    // The parts are joined: Error(file, " has no rows").
    template <class... Parts>
    static void Error(const Parts&... parts) {
        LogError(parts...);
    }
    static void Exception(const std::exception& error) { LogError(error.what()); }
};

}  // namespace game
