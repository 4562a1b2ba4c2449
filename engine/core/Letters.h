// A to Z in small letters, whatever language the device speaks: for names and codes, not for what players read.
#pragma once

#include <algorithm>
#include <string>

namespace engine {

constexpr char ToLower(char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter; }

inline std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(text, lower.begin(), [](char letter) { return ToLower(letter); });
    return lower;
}

}  // namespace engine
