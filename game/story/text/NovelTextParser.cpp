#include "game/story/text/NovelTextParser.h"

#include "engine/core/Letters.h"
#include "engine/core/Log.h"
#include "engine/text/Markup.h"
#include "game/story/sheets/AdvParserUtil.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/ColorCodeUtil.h"

namespace game {

namespace {

// Two characters of the text, "\" and "n", or the end of a line in a file.
bool IsBr(std::string_view rest) { return rest.starts_with("\\n") || rest.starts_with("\r\n"); }

template <class T>
bool TryParse(std::string_view text, std::optional<T>& value) {
    T read{};
    value.reset();
    if (TryParseText(text, read)) value = read;
    return value.has_value();
}

}  // namespace

std::string NovelTextParser::MakeTag(std::string_view text, std::string_view name, std::string_view value) {
    return Join("<", name, "=", value, ">", text, "</", name, ">");
}

void NovelTextParser::Parse(std::string_view text) {
    _data.charList.reserve(text.size());
    for (size_t i = 0; i < text.size();) {
        if (IsBr(text.substr(i))) {
            AddChar("\n").customInfo.isBr = true;
            i += 2;
            continue;
        }
        std::string param, shown;
        const AdvParserUtil::OnTag onTag = [&](std::string_view name, std::string_view value) {
            if (_isNoParse || name == "noparse") {
                const bool isTag = name == (_isNoParse ? "/noparse" : "noparse");
                if (isTag) _isNoParse = !_isNoParse;
                return isTag;
            }
            if (auto inserted = TryParseParamTag(name, value)) return param = std::move(*inserted), true;
            shown = DisplayTag(text.substr(i, text.find('>', i) + 1 - i), name, value);
            return TryParseTag(name, value);
        };
        const size_t end = text[i] == '<' ? AdvParserUtil::TryParseTag(text, i, onTag) : i;
        if (end == i) {
            size_t next = i;
            NextCharacter(text, next);
            AddChar(text.substr(i, next - i));
            i = next;
            continue;
        }
        _data.displayText += shown;
        for (size_t at = 0; at < param.size();) {
            const size_t from = at;
            NextCharacter(param, at);
            AddChar(std::string_view(param).substr(from, at - from));
        }
        i = end + 1;
    }
}

std::string NovelTextParser::ReplaceParams(std::string_view text) {
    std::string replaced;
    for (size_t i = 0; i < text.size(); ++i) {
        if (IsBr(text.substr(i))) {
            replaced += '\n';
            ++i;
            continue;
        }
        const size_t end = AdvParserUtil::TryParseTag(text, i, [&](std::string_view name, std::string_view value) {
            if (name == (_isNoParse ? "/noparse" : "noparse")) _isNoParse = !_isNoParse;
            if (_isNoParse) return false;
            const auto inserted = TryParseParamTag(name, value);
            if (inserted) replaced += AsPlainText(*inserted);
            return inserted.has_value();
        });
        if (end == i) replaced += text[i];
        i = end;
    }
    return replaced;
}

// ---- Characters

NovelTextCharacter& NovelTextParser::AddChar(std::string_view utf8) {
    size_t at = 0;
    _data.charList.push_back({NextCharacter(utf8, at), _now});
    _data.noTagText += utf8;
    _data.displayText += AsPlainText(utf8);
    _now.rubyText.clear();
    _now.isHitEventTop = false;
    return _data.charList.back();
}

// Where a tag's own markup stands for its characters.
bool NovelTextParser::TryAddEmoji(std::string_view key) {
    if (key.empty()) return false;
    const size_t shown = _data.displayText.size();
    AddChar("□").customInfo.emojiKey = key;
    _data.displayText.resize(shown);
    return true;
}

void NovelTextParser::AddDash(std::string_view size) {
    const size_t shown = _data.displayText.size();
    int count = 1;
    if (!TryParseText(size, count)) count = 1;
    AddChar("—").customInfo.dashSize = count;
    _data.displayText.resize(shown);
}

void NovelTextParser::AddErrorMsg(std::string_view message) {
    if (!_data.errorMsg.empty()) _data.errorMsg += '\n';
    _data.errorMsg += message;
}

// ---- Tags

bool NovelTextParser::TryParseSwitch(std::string_view name) {
    static constexpr std::pair<std::string_view, bool NovelTextCustomInfo::*> switches[] = {
        {"b", &NovelTextCustomInfo::isBold},          {"i", &NovelTextCustomInfo::isItalic},
        {"u", &NovelTextCustomInfo::isUnderline},     {"strike", &NovelTextCustomInfo::isStrike},
        {"sup", &NovelTextCustomInfo::isSuperScript}, {"sub", &NovelTextCustomInfo::isSubScript},
        {"group", &NovelTextCustomInfo::isGroup}};
    const bool isClosing = name.starts_with('/');
    for (const auto& [known, isOn] : switches)
        if (known == name.substr(isClosing)) return _now.*isOn = !isClosing, true;
    return false;
}

bool NovelTextParser::TryParseHitEvent(std::string_view name, std::string_view value) {
    static constexpr std::string_view names[] = {"sound", "link", "tips"};
    const bool isClosing = name.starts_with('/');
    const auto found = std::ranges::find(names, name.substr(isClosing));
    if (found == std::end(names)) return false;
    _now.isHitEventTop = !isClosing;
    _now.hitEventArg = isClosing ? "" : value;
    _now.hitEventType.reset();
    if (!isClosing) _now.hitEventType = NovelTextHitEventType(found - names);
    return true;
}

bool NovelTextParser::TryStartRuby(std::string_view text, bool isEmphasis) {
    size_t first = 0;
    if (text.empty() || (isEmphasis && (NextCharacter(text, first), first != text.size()))) return false;
    _now.isRuby = true;
    _now.isEmphasis = isEmphasis;
    _now.rubyText = text;
    return true;
}

bool NovelTextParser::TryParseTag(std::string_view name, std::string_view value) {
    if (TryParseSwitch(name) || TryParseHitEvent(name, value)) return true;
    if (name == "ruby" || name == "em") return TryStartRuby(value, name == "em");
    if (name == "/ruby" || name == "/em") {
        _now.isRuby = _now.isEmphasis = false;
        _now.rubyText.clear();
        return true;
    }
    if (name == "size") return TryParse(value, _now.size);
    if (name == "/size") return _now.size.reset(), true;
    if (name == "color") return (_now.color = ColorCodeUtil::TryParseColor(value)).has_value();
    if (name == "/color") return _now.color.reset(), true;
    if (name == "speed") return TryParse(value, _now.speed);
    if (name == "/speed") return _now.speed.reset(), true;
    if (name == "interval") return !_data.charList.empty() && TryParse(value, _data.charList.back().customInfo.interval);
    if (name == "space") {
        int size = 0;
        if (!TryParseText(value, size)) return false;
        AddChar(" ").customInfo.spaceSize = size;
        return true;
    }
    if (name == "dash") return AddDash(value), AddDash(value), true;
    if (name == "emoji") return TryAddEmoji(value);
    if (name == "skip_text") {
        _data.hasSkipTextTag = true;
        if (value.size() == 4 || value.size() == 5) {
            const std::string word = ToLower(value);
            if (word == "true" || word == "false") _data.skipTextValue = word == "true";
        }
        return true;
    }
    return false;
}

// As the text on the screen knows it. What says when a character comes, or what a tap on it does, isn't seen.
std::string NovelTextParser::DisplayTag(std::string_view tag, std::string_view name, std::string_view value) {
    static constexpr std::string_view unseen[] = {"speed", "interval", "sound", "tips", "skip_text"};
    if (std::ranges::find(unseen, name.substr(name.starts_with('/'))) != std::end(unseen)) return "";
    if (name == "strike") return "<s>";
    if (name == "/strike") return "</s>";
    if (name == "group") return "<nobr>";
    if (name == "/group") return "</nobr>";
    if (name == "emoji") return Join("<sprite name=\"", value, "\">");
    if (name == "dash") {  // a line through two spaces that stand so far apart
        int size = 1;
        if (!TryParseText(value, size)) size = 1;
        return Join("<nobr><space=0.1em><s> <space=", std::max(size, 1) - 1, "em> </s><space=0.1em></nobr>");
    }
    return std::string(tag);
}

// ---- Parameters

std::optional<std::string> NovelTextParser::TryParseParamTag(std::string_view name, std::string_view value) {
    if (name != "param" && name != "format") return {};
    if (!Params) {
        AddErrorMsg(AdvSystemText::Format(AdvSystemTextId::TextCallbackCalcExpression));
        return "";
    }
    // One that can't be computed leaves a gap, not the rest of the page unread.
    try {
        return name == "param" ? ToText(Calc(value)) : FormatParamText(value);
    } catch (const std::exception& error) {
        AddErrorMsg(Join("<", name, "=", value, ">: ", error.what()));
        return "";
    }
}

ExpressionValue NovelTextParser::Calc(std::string_view expression) {
    const ExpressionValue value = Params->CalcExpressionText(expression);
    if (IsNone(value))
        throw std::runtime_error(AdvSystemText::Format(AdvSystemTextId::TextFailedCalcExpression, expression));
    return value;
}

// "{0:D3}/{1}:coins:all": the format, then the expressions.
std::string NovelTextParser::FormatParamText(std::string_view value) {
    std::vector<std::string_view> parts;
    int braces = 0;
    for (size_t i = 0, first = 0; i <= value.size(); ++i) {
        if (i < value.size() && value[i] == '{') ++braces;
        if (i < value.size() && value[i] == '}') --braces;
        if (i < value.size() && (value[i] != ':' || braces > 0)) continue;
        if (i > first) parts.push_back(value.substr(first, i - first));
        first = i + 1;
    }
    if (parts.empty()) throw std::runtime_error("it needs a format and expressions, such as {0}/{1}:coins:all");
    std::vector<FormatValue> values;
    for (size_t i = 1; i < parts.size(); ++i) {
        const ExpressionValue computed = Calc(parts[i]);
        if (const int* whole = std::get_if<int>(&computed)) values.emplace_back(*whole);
        else if (const float* number = std::get_if<float>(&computed)) values.emplace_back(*number);
        else values.emplace_back(ToText(computed));
    }
    const auto text = FormatList(parts[0], values);
    if (!text) throw std::runtime_error("the format doesn't fit its values");
    return *text;
}

}  // namespace game
