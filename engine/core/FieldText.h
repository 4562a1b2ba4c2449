// Values as people write them in scene files and themes: "12", "true", "40 -8", "#D92A5A", "coral 0.5".
//
// Any type takes part through a function `void ReadText(Type& value, std::string_view text)` beside it,
// which throws std::runtime_error saying what is wrong with the text.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"

namespace engine {

// Colours and numbers that every text may call by name; the theme fills them.
struct NamedValues {
    std::map<std::string, Color, std::less<>> colors;
    std::map<std::string, float, std::less<>> numbers;
};
NamedValues& Names();

void ReadText(bool& value, std::string_view text);
void ReadText(int& value, std::string_view text);
void ReadText(unsigned& value, std::string_view text);
void ReadText(int64_t& value, std::string_view text);
void ReadText(float& value, std::string_view text);
void ReadText(double& value, std::string_view text);
void ReadText(std::string& value, std::string_view text);
void ReadText(Vec2& value, std::string_view text);   // one number: both
void ReadText(Vec3& value, std::string_view text);   // one number: all
void ReadText(Vec4& value, std::string_view text);   // one number: all
void ReadText(Color& value, std::string_view text);  // a name or #RRGGBB, then perhaps an alpha: "ink 0.6"

// "#D92A5A" or, with an alpha, "#D92A5A80".
std::optional<Color> ReadHexColor(std::string_view text);
// The numbers of "1 2.5 gap"; throws when there are not as many as allowed.
std::vector<float> ReadNumbers(std::string_view text, size_t least, size_t most);
std::vector<std::string_view> SplitText(std::string_view text, std::string_view separators);
// " (did you mean 'Button'?)" if one of the known words is close to the wrong one.
std::string Suggest(std::string_view wrong, const std::vector<std::string>& known);

namespace detail {
[[noreturn]] void FailEnum(std::string_view text, const std::vector<std::string>& names);
}

template <HasEnumNames T>
void ReadText(T& value, std::string_view text) {
    std::vector<std::string> names;
    for (const auto& entry : EnumNames(static_cast<T*>(nullptr))) {
        if (entry.name == text) {
            value = entry.value;
            return;
        }
        names.emplace_back(entry.name);
    }
    detail::FailEnum(text, names);
}

template <class T>
requires requires(T& value, std::string_view text) { ReadText(value, text); }
void ReadText(std::optional<T>& value, std::string_view text) { ReadText(value.emplace(), text); }

// Items are parted by commas.
template <class T>
requires requires(T& value, std::string_view text) { ReadText(value, text); }
void ReadText(std::vector<T>& value, std::string_view text) {
    value.clear();
    for (const std::string_view item : SplitText(text, ",")) {
        T read{};
        ReadText(read, item);
        value.push_back(std::move(read));
    }
}

}  // namespace engine
