// Chance, another one in every run unless the game was started with a seed.
#pragma once

#include <random>

namespace engine {

inline std::minstd_rand& Chance() {
    static std::minstd_rand chance{std::random_device{}()};
    return chance;
}

}  // namespace engine
