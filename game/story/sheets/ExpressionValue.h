// What expressions and parameters hold: nothing, a number, true or false, or a text.
#pragma once

#include <string>
#include <variant>

#include "game/Game.h"

namespace game {

using ExpressionValue = std::variant<std::monostate, int, float, bool, std::string>;

inline bool IsNone(const ExpressionValue& value) { return value.index() == 0; }
// "3", "1.5", "True", the text itself; nothing is empty.
std::string ToText(const ExpressionValue& value);

// Numbers into each other. Both throw for anything else.
struct ExpressionCast {
    static int ToInt(const ExpressionValue& value);  // towards zero; what is too large becomes the largest
    static float ToFloat(const ExpressionValue& value);
};

}  // namespace game
