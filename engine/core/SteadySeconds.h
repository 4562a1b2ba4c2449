// Real time in seconds, for what doesn't follow the frames.
#pragma once

#include <chrono>

namespace engine {

inline double SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace engine
