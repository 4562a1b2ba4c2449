#include "game/story/sheets/ExpressionValue.h"

#include <climits>

namespace game {

namespace {
[[noreturn]] void FailCast(const ExpressionValue& value, const char* target) {
    static constexpr const char* types[] = {"None", "Int", "Float", "Bool", "String"};
    throw std::runtime_error(std::string("Cant cast :") + types[value.index()] + target);
}
}  // namespace

std::string ToText(const ExpressionValue& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* truth = std::get_if<bool>(&value)) return *truth ? "True" : "False";
    char digits[64] = "";
    char* end = digits;
    if (const auto* whole = std::get_if<int>(&value)) end = std::to_chars(digits, std::end(digits), *whole).ptr;
    if (const auto* number = std::get_if<float>(&value)) {
        const float shown = *number == 0 ? 0 : *number;  // -0 has a sign of its own
        end = std::to_chars(digits, std::end(digits), shown, std::chars_format::fixed).ptr;
    }
    return std::string(digits, end);
}

int ExpressionCast::ToInt(const ExpressionValue& value) {
    if (const auto* whole = std::get_if<int>(&value)) return *whole;
    const auto* number = std::get_if<float>(&value);
    if (!number) FailCast(value, " ToInt");
    if (std::isnan(*number)) return 0;
    return int(std::clamp(double(*number), double(INT_MIN), double(INT_MAX)));
}

float ExpressionCast::ToFloat(const ExpressionValue& value) {
    if (const auto* number = std::get_if<float>(&value)) return *number;
    const auto* whole = std::get_if<int>(&value);
    if (!whole) FailCast(value, " ToFloat");
    return float(*whole);
}

}  // namespace game
