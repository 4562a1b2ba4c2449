// Chance, another one in every run unless the game was started with a seed.
#pragma once

#include <iterator>
#include <random>

namespace engine {

// For what is only seen and heard.
inline std::minstd_rand& Chance() {
    static std::minstd_rand chance{std::random_device{}()};
    return chance;
}

// For what counts: a seeded run comes to the same end however often somebody blinks on the way.
inline std::minstd_rand& RuleChance() {
    static std::minstd_rand chance{std::random_device{}()};
    return chance;
}

// One of a list that isn't empty.
template <class List>
auto& PickAny(const List& list) {
    return *std::next(list.begin(), std::uniform_int_distribution<ptrdiff_t>(0, std::ssize(list) - 1)(Chance()));
}

inline void SeedChance(unsigned seed) {
    Chance().seed(seed);
    RuleChance().seed(seed);
}

}  // namespace engine
