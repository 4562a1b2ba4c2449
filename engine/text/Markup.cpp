/*
 * Turns text with tags into a flat list of characters, each pointing to its style, along with the
 * icons and rubies found on the way. Parse hands the text to a Parser, whose Run walks it once:
 * Tag changes the current style or adds characters itself, and everything else goes through Add. A
 * tag that can't be read is shown as text unless the style hides it. The stacks for closing tags
 * are shared by all Parsers, so only one may run at a time.
 */
#include "engine/text/Markup.h"

#include <charconv>

#include "engine/core/FieldText.h"

namespace engine {

namespace {

struct NamedColor {
    std::string_view name;
    unsigned rgb;
};
constexpr NamedColor namedColors[] = {
    {"black", 0x000000},     {"blue", 0x0000FF},     {"green", 0x008000},   {"orange", 0xFFA500},  {"purple", 0x800080},
    {"red", 0xFF0000},       {"white", 0xFFFFFF},    {"yellow", 0xFFFF00},  {"aqua", 0x00FFFF},    {"cyan", 0x00FFFF},
    {"brown", 0xA52A2A},     {"darkblue", 0x0000A0}, {"fuchsia", 0xFF00FF}, {"magenta", 0xFF00FF}, {"grey", 0x808080},
    {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},     {"maroon", 0x800000},  {"navy", 0x000080},    {"olive", 0x808000},
    {"silver", 0xC0C0C0},    {"teal", 0x008080}};

std::optional<unsigned> ReadHex(std::string_view digits) {
    unsigned value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // All of the text must be digits: empty text, a stray letter or a number too large gives
    // nothing.
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    return value;
}

// "#rgb", "#rrggbb", "#rrggbbaa" or a name. Without its own alpha it keeps the one that was.
std::optional<Color> ReadColor(const std::string& text, float alpha) {
    // Names come before the short form, because "blue" also has four letters and would be taken
    // for it.
    for (auto& color : namedColors)
        if (color.name == text) return Color::Hex(color.rgb, alpha);
    // Doubles each digit: "#f80" is read as "#ff8800".
    if (text.size() == 4) return ReadColor({text[0], text[1], text[1], text[2], text[2], text[3], text[3]}, alpha);
    auto color = ReadHexColor(text);
    if (color && text.size() == 7) color->a = alpha;
    return color;
}

// "48", "+8", "-8", "1.5em" or "150%"; `base` is what the last two are parts of.
std::optional<float> ReadLength(std::string_view text, float base, bool addsSigned = false) {
    bool isSigned = text.starts_with('+') || text.starts_with('-');
    // from_chars reads a minus but no plus, so the plus is taken off after the sign is noted.
    if (text.starts_with('+')) text.remove_prefix(1);
    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    std::string_view unit(end, size_t(text.data() + text.size() - end));
    if (error != std::errc()) return {};
    if (unit == "em") return value * base;
    if (unit == "%") return value * base / 100;
    if (!unit.empty() && unit != "px") return {};
    // With a base of 40 and addsSigned, "+8" gives 48, "-8" gives 32 and "8" gives 8. Lengths in
    // em or % have returned above and are never added.
    return addsSigned && isSigned ? base + value : value;
}

std::string_view WithoutQuotes(std::string_view text) {
    if (text.size() >= 2 && text.front() == '"' && text.back() == '"') return text.substr(1, text.size() - 2);
    return text;
}

class Parser {
  public:
    Parser(MarkupText& out, std::string_view text, const TextStyle& style) : _out(out), _text(text), _base(style.size) {
        _now = {.color = style.color,
               .size = style.size,
               .weight = style.weight,
               .spacing = style.letterSpacing,
               .align = style.align};
        // Tags left open in the previous text would otherwise be closed by this one.
        colors.clear(), sizes.clear(), spacings.clear(), aligns.clear();
        _readsTags = style.readsTags;
        _hidesOthers = style.hidesOtherTags;
    }

    void Run() {
        for (size_t at = 0; at < _text.size();) {
            if (_readsTags && _text[at] == '<') {
                size_t end = _text.find('>', at);
                // Tag runs first and may switch _isPlain. Inside noparse a refused tag stays
                // visible even if the style hides unknown ones. A '<' without any '>' after it is
                // plain text.
                if (end != _text.npos && (Tag(_text.substr(at + 1, end - at - 1), at) || (_hidesOthers && !_isPlain))) {
                    at = end + 1;
                    continue;
                }
            }
            auto source = uint32_t(at);
            char32_t code = NextCharacter(_text, at);
            // Dropped so that "\r\n" makes one line break.
            if (code != '\r') Add(code, source);
        }
        // A ruby that was never closed reaches to the end of the text.
        EndRuby();
    }

  private:
    MarkupText& _out;
    std::string_view _text;
    float _base;
    CharacterStyle _now;
    // What a closing tag goes back to.
    static inline std::vector<Color> colors;
    static inline std::vector<float> sizes, spacings;
    static inline std::vector<TextAlign> aligns;
    int _bold = 0, _normalWeight = 0, _groups = 0;
    float _sizeAround = 0;  // of a small letter above or below; 0: there is none
    float _before = 0;
    bool _readsTags = false, _hidesOthers = false, _isPlain = false;
    int _ruby = -1;        // the one whose letters come now
    int _groupAround = 0;  // what they stand in
    std::string_view _mark;

    MarkupText::Character& Add(char32_t code, uint32_t source) {
        // Characters in a row with equal styles share one entry, so the last entry is the one that
        // belongs to this character.
        if (_out.styles.empty() || _out.styles.back() != _now) _out.styles.push_back(_now);
        const auto index = uint32_t(_out.characters.size());
        const bool isMarked = !_mark.empty() && code != '\n' && !LineBreakRules::IsSpace(code);
        // Under an emphasis mark each visible character gets a ruby of its own, one character
        // long.
        if (isMarked) _out.rubies.push_back({std::string(_mark), index, index + 1, true});
        _out.characters.push_back({.code = code,
                                   .source = source,
                                   .style = uint32_t(_out.styles.size() - 1),
                                   .before = std::exchange(_before, 0.0f),
                                   .hasRuby = isMarked || _ruby >= 0});
        return _out.characters.back();
    }

    // Saves the current value for the closing tag and sets the new one. An unreadable value
    // changes nothing and makes Tag refuse the whole tag.
    template <class T>
    static bool Open(std::vector<T>& stack, T& current, const std::optional<T>& value) {
        if (!value) return false;
        stack.push_back(current);
        current = *value;
        return true;
    }
    // Goes back to the value before the matching opening tag. A closing tag too many is accepted
    // and does nothing, so it doesn't show up as text.
    template <class T>
    static bool Close(std::vector<T>& stack, T& current) {
        if (stack.empty()) return true;
        current = stack.back();
        stack.pop_back();
        return true;
    }

    // False if it is none of ours: then it is text.
    bool Tag(std::string_view tag, size_t source) {
        // Within noparse nothing counts but its end.
        if (_isPlain) {
            if (tag == "/noparse") _isPlain = false;
            return tag == "/noparse";
        }
        size_t split = tag.find('=');
        std::string_view name = tag.substr(0, split);
        std::string_view value = split == tag.npos ? "" : WithoutQuotes(tag.substr(split + 1));

        if (name == "noparse") return _isPlain = true;
        if (name == "/noparse") return true;
        if (name == "br") return Add('\n', uint32_t(source)), true;
        if (name == "color") return Open(colors, _now.color, ReadColor(std::string(value), _now.color.a));
        // Short for the color tag, and closed by /color as well.
        if (name.starts_with('#')) return Open(colors, _now.color, ReadColor(std::string(name), _now.color.a));
        if (name == "/color") return Close(colors, _now.color);
        if (name == "alpha") {
            auto alpha = value.size() == 3 && value[0] == '#' ? ReadHex(value.substr(1)) : std::nullopt;
            // Not put on a stack: "#80" sets 128/255 until the next change. A later /color brings
            // back the saved colour with the alpha it had.
            if (alpha) _now.color.a = float(*alpha) / 255;
            return alpha.has_value();
        }
        // Relative to the style's own size, not the current one, so nested sizes don't multiply:
        // in a style of 40, "150%" is 60 wherever it stands.
        if (name == "size") return Open(sizes, _now.size, ReadLength(value, _base, true));
        if (name == "/size") return Close(sizes, _now.size);
        if (name == "sup") return StartScript(0.36f);
        if (name == "sub") return StartScript(-0.14f);
        if (name == "/sup" || name == "/sub") return EndScript();
        // Remembers the index of the next character; -1 means there is none.
        if (name == "indent" && value.empty()) return _now.hang = int(_out.characters.size()), true;
        if (name == "/indent") return _now.hang = -1, true;
        if (name == "cspace") return Open(spacings, _now.spacing, ReadLength(value, _now.size));
        if (name == "/cspace") return Close(spacings, _now.spacing);
        if (name == "space") {
            auto width = ReadLength(value, _now.size);
            // Added up, so space tags in a row count together until a character takes their sum.
            _before += width.value_or(0);
            return width.has_value();
        }
        if (name == "align") return Open(aligns, _now.align, ReadAlign(value));
        if (name == "/align") return Close(aligns, _now.align);
        if (name == "b") {
            // Only the outermost b changes the weight: 400 becomes 700, while 600 and more become
            // 900. The count lets the last /b restore it.
            if (_bold++ == 0) _normalWeight = std::exchange(_now.weight, _now.weight < 600 ? 700 : 900);
            return true;
        }
        if (name == "/b") {
            if (_bold && --_bold == 0) _now.weight = _normalWeight;
            return true;
        }
        if (name == "i" || name == "/i") return _now.isItalic = name == "i", true;
        if (name == "u" || name == "/u") return _now.isUnderlined = name == "u", true;
        // A stroke that is missing or unreadable falls back to the default, so the tag itself is
        // never refused.
        if (name == "s") _now.stroke = ReadLength(value, 1).value_or(CharacterStyle().stroke);
        if (name == "s" || name == "/s") return _now.isStruck = name == "s", true;
        // A new number each time keeps two stretches that touch from counting as one.
        if (name == "nobr") return _now.group = ++_groups, true;
        if (name == "/nobr") return _now.group = 0, true;
        if (name == "ruby" && !value.empty()) {
            // Before the group is saved below, or the new ruby would remember the group of the
            // previous one as its surroundings.
            EndRuby();
            _ruby = int(_out.rubies.size());
            _groupAround = _now.group;
            // The letters under a ruby form a group, unless a nobr around them already does.
            if (!_now.group) _now.group = ++_groups;
            const auto first = uint32_t(_out.characters.size());
            _out.rubies.push_back({std::string(value), first, first});
            return true;
        }
        if (name == "/ruby") return EndRuby(), true;
        // A view into the text, which must outlive the parser; Add copies it into each ruby.
        if (name == "em" && !value.empty()) return _mark = value, true;
        if (name == "/em") return _mark = {}, true;
        if ((name == "sprite" || name == "sprite name" || name == "sprite index") && !value.empty()) {
            constexpr char32_t placeholder = 0x25A1;
            // The icon stands in the text as one character. Its index is taken before the name is
            // added, so it points to that name.
            Add(placeholder, uint32_t(source)).icon = int(_out.icons.size());
            _out.icons.emplace_back(value);
            return true;
        }
        return false;
    }

    // Starts a raised or lowered small letter. Any script still open is ended first, so scripts
    // don't nest and shrink again. With size 50, sup raises by 18 and writes at 31.
    bool StartScript(float height) {
        constexpr float part = 0.62f;
        EndScript();
        _sizeAround = _now.size;
        _now.raise = height * _now.size;
        _now.size *= part;
        return true;
    }
    bool EndScript() {
        // Without an open script _sizeAround is 0 and the size stays as it is.
        if (_sizeAround > 0) _now.size = std::exchange(_sizeAround, 0.f);
        _now.raise = 0;
        return true;
    }

    // Sets the end of the open ruby and restores the group around it. Does nothing when none is
    // open, so it can be called at any time.
    void EndRuby() {
        if (_ruby < 0) return;
        _out.rubies[size_t(std::exchange(_ruby, -1))].end = uint32_t(_out.characters.size());
        _now.group = _groupAround;
    }

    static std::optional<TextAlign> ReadAlign(std::string_view value) {
        if (value == "left") return TextAlign::Left;
        if (value == "center") return TextAlign::Center;
        if (value == "right") return TextAlign::Right;
        if (value == "flush" || value == "justified") return TextAlign::Flush;
        return {};
    }
};

}  // namespace

std::string AsPlainText(std::string_view written) {
    std::string text;
    // After "<noparse>" the parser meets "<</noparse>" and first tries "</noparse" as a tag. That
    // is refused, so the '<' becomes text and the real closing tag follows. Fit only for styles
    // that read tags, since others would show the noparse.
    for (const char letter : written) letter == '<' ? text += "<noparse><</noparse>" : text += letter;
    return text;
}

// Reads one UTF-8 character and moves `at` past it. `at` must be inside the text; at least one
// byte is used up, so a loop over damaged text still ends.
char32_t NextCharacter(std::string_view text, size_t& at) {
    constexpr char32_t damaged = 0xFFFD;
    auto first = uint8_t(text[at++]);
    if (first < 0x80) return first;
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // These bytes can't begin a character: they continue one, make a needlessly long form or lead
    // beyond 0x10FFFF.
    if (first < 0xC2 || first > 0xF4) return damaged;
    // Keeps the payload of the first byte. For C3 A9 that is 3, and 3 << 6 | 0x29 gives 0xE9, an
    // é.
    char32_t code = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        // The byte that doesn't fit isn't used up, so it is read next as a character of its own.
        if (at >= text.size() || (uint8_t(text[at]) & 0xC0) != 0x80) return damaged;
        code = code << 6 | (uint8_t(text[at++]) & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    // Refuses characters written with more bytes than they need, and the surrogates.
    bool isSound = code >= smallest[more] && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
    return isSound ? code : damaged;
}

void MarkupText::Parse(std::string_view text, const TextStyle& style) {
    // Lets the same object be parsed into again without keeping anything from the last text.
    characters.clear(), styles.clear(), icons.clear(), rubies.clear();
    if (style.font == "Icons") {
        // In the icon font the whole text is the name of one icon, so it becomes a single blank
        // character with that icon and tags aren't read. The style is there even when the text is
        // empty.
        styles.push_back({.color = style.color, .size = style.size, .align = style.align});
        if (text.empty()) return;
        characters.push_back({' ', 0, 0, 0, 0});
        icons.emplace_back(text);
    } else {
        Parser(*this, text, style).Run();
    }
}

}  // namespace engine
