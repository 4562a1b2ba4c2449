// Colours as story sheets write them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

struct ColorCodeUtil {
    // "#D92A5A", "#D92A5A80" or a name in small letters, such as "navy".
    static std::optional<Color> TryParseColor(std::string_view text);
    static std::string ToColorCodeRGBA(Color color);  // "d92a5aff"
    // The text in a colour, for texts that know tags.
    static std::string ColorTag(std::string_view text, Color color);
};

}  // namespace game
