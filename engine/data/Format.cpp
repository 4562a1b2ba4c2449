#include "engine/data/Format.h"

#include <charconv>

namespace engine {

namespace {

// A number as people write it: the digits of 0.DIGITS x 10^point.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;

    bool IsZero() const { return digits.empty(); }

    void Trim() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        size_t leading = std::min(digits.find_first_not_of('0'), digits.size());
        digits.erase(0, leading);
        point = digits.empty() ? 0 : point - int(leading);
    }

    void Round(int decimals) {
        int keep = point + decimals;
        if (keep < 0) digits.clear();
        if (keep >= 0 && keep < int(digits.size())) {
            bool up = digits[keep] >= '5';
            digits.resize(keep);
            if (up) {
                while (!digits.empty() && digits.back() == '9') digits.pop_back();
                if (digits.empty()) digits = "1", ++point;
                else ++digits.back();
            }
        }
        Trim();
    }

    char Digit(int place) const {  // 0 is the first after the point, -1 the last before it
        int index = point + place;
        return index >= 0 && index < int(digits.size()) ? digits[index] : '0';
    }

    // At least and at most so many decimals; the number is rounded already.
    std::string Write(int minWhole, int minDecimals, int maxDecimals, bool grouped) const {
        std::string text;
        for (int left = std::max(point, minWhole); left > 0; --left) {
            text += Digit(-left);
            if (grouped && left > 1 && left % 3 == 1) text += ',';
        }
        int decimals = std::clamp(int(digits.size()) - point, minDecimals, maxDecimals);
        if (decimals > 0) text += '.';
        for (int i = 0; i < decimals; ++i) text += Digit(i);
        return text;
    }
};

template <class T>
Decimal ToDecimal(T value) {
    Decimal number;
    char text[64];
    if constexpr (std::is_integral_v<T>) {
        number.digits.assign(text, std::to_chars(text, std::end(text), value).ptr);
    } else {
        // The shortest digits that mean this value: what the author of 0.145f wrote.
        number.digits.assign(text, std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr);
    }
    if (number.digits[0] == '-') number.negative = true, number.digits.erase(0, 1);
    number.point = int(number.digits.size());
    if (size_t e = number.digits.find('e'); e != std::string::npos) {
        number.point = 1 + std::atoi(number.digits.c_str() + e + 1);
        number.digits.resize(e);
        if (number.digits.size() > 1) number.digits.erase(1, 1);
    }
    number.Trim();
    return number;
}

std::string Signed(const Decimal& number, std::string text) {
    return number.negative && !number.IsZero() ? "-" + text : text;
}

// Quoted and escaped letters of a pattern stand for themselves.
std::optional<std::string> Literal(std::string_view pattern, size_t& i) {
    char c = pattern[i];
    if (c == '\\') return ++i < pattern.size() ? std::optional(std::string(1, pattern[i])) : std::nullopt;
    if (c != '\'' && c != '"') return std::string(1, c);
    size_t end = pattern.find(c, i + 1);
    if (end == pattern.npos) return {};
    std::string text(pattern.substr(i + 1, end - i - 1));
    i = end;
    return text;
}

std::optional<std::string> Section(std::string_view pattern, const Decimal& value, bool writeSign) {
    std::string before, after;
    int wholeZeros = 0, zeroDecimals = 0, decimals = 0;
    bool started = false, inDecimals = false, grouped = false, percent = false, zeroSeen = false;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        if (c == '0' || c == '#') {
            started = true;
            zeroSeen |= c == '0';
            if (!inDecimals) wholeZeros += zeroSeen;
            else if (++decimals; c == '0') zeroDecimals = decimals;
        } else if (c == '.' && !inDecimals) {
            started = inDecimals = true;
        } else if (c == ',' && started && !inDecimals) {
            grouped = true;
        } else {
            percent |= c == '%';
            auto text = Literal(pattern, i);
            if (!text) return {};
            (started ? after : before) += *text;
        }
    }
    if (!started) return before;
    Decimal number = value;
    if (percent && !number.IsZero()) number.point += 2;
    number.Round(decimals);
    std::string text = before + number.Write(wholeZeros, zeroDecimals, decimals, grouped) + after;
    return writeSign ? Signed(number, text) : text;
}

// The parts of a pattern for positive, negative and zero numbers. More have no meaning.
struct Sections {
    std::array<std::string_view, 3> texts;
    size_t count = 0;

    explicit Sections(std::string_view pattern);
    void Add(std::string_view text) {
        if (count < texts.size()) texts[count++] = text;
    }
    std::string_view operator[](size_t i) const { return texts[i]; }
};

Sections::Sections(std::string_view pattern) {
    size_t start = 0;
    char quote = 0;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        if (c == '\\') {
            ++i;
        } else if (quote) {
            if (c == quote) quote = 0;
        } else if (c == '\'' || c == '"') {
            quote = c;
        } else if (c == ';') {
            Add(pattern.substr(start, i - start));
            start = i + 1;
        }
    }
    Add(pattern.substr(start));
}

std::optional<std::string> Number(Decimal number, std::string_view pattern) {
    char letter = char(std::toupper(pattern[0]));
    if (std::isalpha(letter) && pattern.find_first_not_of("0123456789", 1) == pattern.npos) {
        int digits = -1;
        if (pattern.size() > 3) return {};
        if (pattern.size() > 1) digits = std::atoi(std::string(pattern.substr(1)).c_str());
        if (letter == 'D') {
            if (number.point < int(number.digits.size())) return {};  // whole numbers only
            return Signed(number, number.Write(std::max(digits, 1), 0, 0, false));
        }
        if (letter == 'F' || letter == 'N') {
            int decimals = digits < 0 ? 2 : digits;
            number.Round(decimals);
            return Signed(number, number.Write(1, decimals, decimals, letter == 'N'));
        }
        if (letter == 'G') return Signed(number, number.Write(1, 0, 99, false));
        return {};
    }

    const Sections sections(pattern);
    if (sections.count == 1) return Section(sections[0], number, true);
    // What rounds to nothing is written as zero, not as a small negative number.
    Decimal rounded = number;
    auto decimals = sections[number.negative].substr(
        std::min(sections[number.negative].find('.'), sections[number.negative].size()));
    rounded.Round(int(std::ranges::count_if(decimals, [](char c) { return c == '0' || c == '#'; })));
    if (rounded.IsZero()) return Section(sections.count > 2 ? sections[2] : sections[0], rounded, false);
    return Section(sections[number.negative && !sections[1].empty() ? 1 : 0], number, sections[1].empty());
}

std::optional<std::string> Date(const DateTime& moment, std::string_view pattern) {
    using namespace std::chrono;
    if (pattern == "d") pattern = "yyyy/MM/dd";
    if (pattern.size() == 1) return {};
    auto date = moment.Date();
    hh_mm_ss time(moment.Shown() - floor<days>(moment.Shown()));
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        size_t count = std::min(pattern.find_first_not_of(c, i), pattern.size()) - i;
        int value;
        switch (c) {
            case 'y': value = count > 2 ? int(date.year()) : int(date.year()) % 100; break;
            case 'M': value = int(unsigned(date.month())); break;
            case 'd': value = int(unsigned(date.day())); break;
            case 'H': value = int(time.hours().count()); break;
            case 'h': value = int((time.hours().count() + 11) % 12 + 1); break;
            case 'm': value = int(time.minutes().count()); break;
            case 's': value = int(time.seconds().count()); break;
            case 'f': value = int(time.subseconds().count()); break;
            default: {
                auto literal = Literal(pattern, i);
                if (!literal) return {};
                text += *literal;
                continue;
            }
        }
        if (count > 4 || (c == 'f' && count > 3)) return {};
        std::string digits = std::to_string(value);
        size_t width = c == 'f' ? 3 : count;
        if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
        text += c == 'f' ? digits.substr(0, count) : digits;
        i += count - 1;
    }
    return text;
}

}  // namespace

std::optional<std::string> FormatValue::ToText(std::string_view pattern) const {
    return std::visit(
        [&]<class T>(const T& value) -> std::optional<std::string> {
            if constexpr (std::is_same_v<T, std::string>) {
                return value;
            } else if constexpr (std::is_same_v<T, DateTime>) {
                return Date(value, pattern.empty() ? "yyyy/MM/dd HH:mm:ss" : pattern);
            } else {
                if constexpr (std::is_floating_point_v<T>)
                    if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "∞" : "-∞";
                if constexpr (std::is_integral_v<T>)
                    if (!pattern.empty() && (pattern[0] == 'x' || pattern[0] == 'X')) {
                        char digits[24];
                        std::string text(digits, std::to_chars(digits, std::end(digits), uint64_t(value), 16).ptr);
                        if (pattern[0] == 'X') std::ranges::transform(text, text.begin(), ::toupper);
                        size_t width = size_t(std::atoi(std::string(pattern.substr(1)).c_str()));
                        if (text.size() < width && width < 100) text.insert(0, width - text.size(), '0');
                        return text;
                    }
                return Number(ToDecimal(value), pattern.empty() ? "G" : pattern);
            }
        },
        _value);
}

std::optional<std::string> FormatList(std::string_view pattern, std::span<const FormatValue> values) {
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        if (c != '{' && c != '}') {
            text += c;
            continue;
        }
        if (i + 1 < pattern.size() && pattern[i + 1] == c) {
            text += c, ++i;
            continue;
        }
        size_t end = pattern.find('}', i);
        if (c == '}' || end == pattern.npos) return {};
        std::string_view place = pattern.substr(i + 1, end - i - 1), value;
        if (size_t colon = place.find(':'); colon != place.npos) {
            value = place.substr(colon + 1);
            place = place.substr(0, colon);
        }
        size_t index = 0;
        int width = 0;
        auto last = place.data() + place.size();
        auto [next, error] = std::from_chars(place.data(), last, index);
        if (error != std::errc{} || index >= values.size()) return {};
        if (next != last) {
            if (*next != ',') return {};
            auto [stop, bad] = std::from_chars(next + 1, last, width);
            if (bad != std::errc{} || stop != last || width < -1000 || width > 1000) return {};
        }
        auto written = values[index].ToText(value);
        if (!written) return {};
        size_t missing = size_t(std::abs(width)) - std::min(written->size(), size_t(std::abs(width)));
        text.append(width > 0 ? missing : 0, ' ').append(*written).append(width < 0 ? missing : 0, ' ');
        i = end;
    }
    return text;
}

}  // namespace engine
