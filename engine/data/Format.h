// Texts with places for values, as translators and tables write them:
//   Format("{0:#,0} of {1}", 12345, "gold")  ->  "12,345 of gold"
//
// {index,width:pattern}; "{{" and "}}" stand for braces. A pattern that is wrong, or asks for a value that
// isn't there, gives nothing.
// Numbers: "0" a digit always shown, "#" one shown if needed, "," thousands, "%" percent, sections for
// positive;negative;zero ("+0;-0"); or a letter with a number of digits: D4, F2, N0, X2. Halves round away
// from zero.
// Dates: yyyy MM dd HH mm ss fff, M d H m s without leading zero; "d" alone is the short date yyyy/MM/dd.
#pragma once

#include <array>
#include <concepts>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/data/DateTime.h"

namespace engine {

class FormatValue {
  public:
    FormatValue(std::signed_integral auto value) : _value(int64_t(value)) {}
    FormatValue(std::unsigned_integral auto value) : _value(uint64_t(value)) {}
    FormatValue(float value) : _value(value) {}
    FormatValue(double value) : _value(value) {}
    FormatValue(const char* text) : _value(std::string(text)) {}
    FormatValue(std::string_view text) : _value(std::string(text)) {}
    FormatValue(std::string text) : _value(std::move(text)) {}
    FormatValue(DateTime moment) : _value(moment) {}

    std::optional<std::string> ToText(std::string_view pattern) const;

  private:
    std::variant<int64_t, uint64_t, float, double, std::string, DateTime> _value;
};

std::optional<std::string> FormatList(std::string_view pattern, std::span<const FormatValue> values);

template <class... Values>
std::optional<std::string> Format(std::string_view pattern, const Values&... values) {
    std::array<FormatValue, sizeof...(Values)> list{FormatValue(values)...};
    return FormatList(pattern, list);
}

}  // namespace engine
