#include "engine/core/FieldText.h"

#include <charconv>
#include <numeric>
#include <stdexcept>

#include "engine/core/Log.h"

namespace engine {

NamedValues& Names() {
    static NamedValues names;
    return names;
}

std::vector<std::string_view> SplitText(std::string_view text, std::string_view separators) {
    constexpr std::string_view blanks = " \t\r\n";
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const size_t end = std::min(text.find_first_of(separators), text.size());
        std::string_view part = text.substr(0, end);
        const size_t first = part.find_first_not_of(blanks);
        if (first != part.npos) parts.push_back(part.substr(first, part.find_last_not_of(blanks) - first + 1));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

std::string Suggest(std::string_view wrong, const std::vector<std::string>& known) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    const std::string* best = nullptr;
    size_t bestDistance = std::min(std::max<size_t>(2, wrong.size() / 3) + 1, wrong.size());  // some of it is right
    std::vector<size_t> row;
    for (const std::string& word : known) {
        row.resize(word.size() + 1);
        std::iota(row.begin(), row.end(), 0);
        for (size_t i = 0; i < wrong.size(); ++i) {
            size_t diagonal = std::exchange(row[0], i + 1);
            for (size_t j = 0; j < word.size(); ++j) {
                const size_t change = diagonal + (lower(wrong[i]) != lower(word[j]));
                diagonal = row[j + 1];
                row[j + 1] = std::min({change, row[j] + 1, row[j + 1] + 1});
            }
        }
        if (row.back() < bestDistance) bestDistance = row.back(), best = &word;
    }
    return best ? Join(" (did you mean '", *best, "'?)") : "";
}

namespace {

[[noreturn]] void Fail(std::string_view text, std::string_view expected) {
    throw std::runtime_error(Join("'", text, "' is not ", expected));
}

template <class T>
bool ReadNumber(T& value, std::string_view text) {
    const char* end = text.data() + text.size();
    const char* start = text.data() + text.starts_with('+');
    const auto [rest, error] = std::from_chars(start, end, value);
    return error == std::errc() && rest == end && !text.empty();
}

template <class T>
void ReadWhole(T& value, std::string_view text) {
    if (!ReadNumber(value, text)) Fail(text, "a whole number");
}

template <class V>
void ReadVector(V& value, std::string_view text) {
    const size_t length = size_t(value.length());
    const auto numbers = ReadNumbers(text, 1, length);
    if (numbers.size() != 1 && numbers.size() != length) Fail(text, Join(length, " numbers"));
    for (size_t i = 0; i < length; ++i) value[int(i)] = numbers[numbers.size() == 1 ? 0 : i];
}

std::vector<std::string> Keys(const auto& map) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}

}  // namespace

void detail::FailEnum(std::string_view text, const std::vector<std::string>& names) {
    std::string all;
    for (const std::string& name : names) all += (all.empty() ? "" : ", ") + name;
    Fail(text, "one of " + all);
}

std::vector<float> ReadNumbers(std::string_view text, size_t least, size_t most) {
    std::vector<float> numbers;
    for (const std::string_view word : SplitText(text, " \t\r\n")) ReadText(numbers.emplace_back(), word);
    if (numbers.size() < least || numbers.size() > most)
        Fail(text, least == most ? Join(least, " numbers") : Join(least, " to ", most, " numbers"));
    return numbers;
}

void ReadText(bool& value, std::string_view text) {
    if (text != "true" && text != "false") Fail(text, "true or false");
    value = text == "true";
}
void ReadText(int& value, std::string_view text) { ReadWhole(value, text); }
void ReadText(unsigned& value, std::string_view text) { ReadWhole(value, text); }
void ReadText(int64_t& value, std::string_view text) { ReadWhole(value, text); }
void ReadText(double& value, std::string_view text) {
    if (!ReadNumber(value, text)) Fail(text, "a number");
}

void ReadText(float& value, std::string_view text) {
    if (ReadNumber(value, text)) return;
    const bool negative = text.starts_with('-');
    const auto named = Names().numbers.find(text.substr(negative));
    if (named == Names().numbers.end()) Fail(text, "a number or a name from the theme" + Suggest(text, Keys(Names().numbers)));
    value = negative ? -named->second : named->second;
}

void ReadText(std::string& value, std::string_view text) { value = text; }
void ReadText(Vec2& value, std::string_view text) { ReadVector(value, text); }
void ReadText(Vec3& value, std::string_view text) { ReadVector(value, text); }
void ReadText(Vec4& value, std::string_view text) { ReadVector(value, text); }

std::optional<Color> ReadHexColor(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    unsigned code = 0;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data() + 1, end, code, 16);
    if (error != std::errc() || rest != end) return {};
    return text.size() == 7 ? Color::Hex(code) : Color::Hex(code >> 8, float(code & 255) / 255);
}

void ReadText(Color& value, std::string_view text) {
    const auto words = SplitText(text, " ");
    if (words.empty() || words.size() > 2) Fail(text, "a colour");
    const std::string_view name = words[0];
    if (name.starts_with('#')) {
        const auto color = ReadHexColor(name);
        if (!color) Fail(name, "#RRGGBB or #RRGGBBAA");
        value = *color;
    } else {
        const auto named = Names().colors.find(name);
        if (named == Names().colors.end()) Fail(name, "a colour of the theme" + Suggest(name, Keys(Names().colors)));
        value = named->second;
    }
    if (words.size() == 2) {
        float alpha = 1;
        ReadText(alpha, words[1]);
        value.a *= alpha;
    }
}

}  // namespace engine
