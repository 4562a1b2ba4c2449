#include "game/story/stage/effects/AdvTweenData.h"

#include "engine/core/FieldText.h"
#include "engine/data/Json.h"
#include "game/story/sheets/StringGridRow.h"

namespace game {

using enum AdvTweenType;

// Whether this kind of tween listens to the option.
static bool IsAllowed(AdvTweenType type, std::string_view name) {
    constexpr std::string_view colors[] = {"time", "delay", "color", "alpha", "r", "g", "b", "a"};
    constexpr std::string_view places[] = {"time", "delay", "x", "y", "z"};
    const auto isIn = [name](const auto& names) { return std::ranges::find(names, name) != std::end(names); };
    if (type == ColorFrom || type == ColorTo) return isIn(colors);
    const bool isPunchOrShake = (type >= PunchPosition && type <= PunchScale) || type >= ShakePosition;
    const bool isPlace = type == MoveFrom || type == MoveTo || type == RotateFrom || type == RotateTo;
    return isIn(places) || (name == "speed" && !isPunchOrShake) ||
           (name == "islocal" && (isPlace || type == ShakePosition));
}

AdvTweenData::AdvTweenData(std::string type, std::string options, std::string easeType, std::string loopType)
    : _typeText(std::move(type)), _optionText(std::move(options)), _easeText(std::move(easeType)),
      _loopText(std::move(loopType)) {
    try {
        ParseOptions();
    } catch (const std::runtime_error& error) {
        AddError(_optionText + "内が、「パラメーター名=値」 の形式で書かれていません。" + error.what());
    }
    if (_type == Stop) return;
    if (!_easeText.empty()) ParseEase();
    if (!_loopText.empty()) ParseLoop();
}

void AdvTweenData::AddError(const std::string& message) { _error += (_error.empty() ? "" : "\n") + message; }

void AdvTweenData::ParseOptions() {
    if (!TryParseText(_typeText, _type)) throw std::runtime_error("there is no tween " + _typeText);
    if (_type == Stop) return;
    const auto words = SplitText(_optionText, " =");
    if (words.empty() || words.size() % 2 != 0) throw std::runtime_error("write name=value, parted by blanks");
    std::set<std::string_view> names;
    for (size_t i = 0; i < words.size(); i += 2) {
        if (!names.insert(words[i]).second) throw std::runtime_error(Join(words[i], " stands there twice"));
        if (IsAllowed(_type, words[i])) ParseOption(std::string(words[i]), words[i + 1]);
    }
    if (const auto alpha = Number("alpha")) _numbers["a"] = *alpha, _numbers.erase("alpha");
}

void AdvTweenData::ParseOption(const std::string& name, std::string_view text) {
    if (name == "color") {
        if (Color color; TryParseText(text, color)) {  // all four come before single ones; only alpha has the last word
            _numbers["r"] = color.r, _numbers["g"] = color.g, _numbers["b"] = color.b, _numbers["a"] = color.a;
            return;
        }
    } else if (name == "islocal") {
        if (TryParseText(text, _isLocal)) return;
    } else if (float number; TryParseText(text, number)) {
        _numbers.try_emplace(name, number);
        return;
    }
    throw std::runtime_error(Join(text, " is no value for ", name));
}

void AdvTweenData::ParseEase() {
    _isPunch = _easeText == "punch";
    if (_isPunch) return;
    std::string name = _easeText.starts_with("ease") ? _easeText.substr(4) : _easeText;
    name[0] = char(std::toupper(static_cast<unsigned char>(name[0])));
    if (!TryParseText(name, _ease.emplace())) {
        _ease.reset();
        AddError(_easeText + " is no way to move: write easeOutQuad, linear, spring or punch");
    }
}

void AdvTweenData::ParseLoop() {
    const auto words = SplitText(_loopText, " =");
    if (words.size() == 2 && TryParseText(words[0], _loopType) && TryParseText(words[1], _loopCount)) return;
    _loopType = AdvTweenLoopType::none;
    AddError(_loopText + "は、LoopTypeとして解析できません。write loop=2 or pingPong=0");
}

std::optional<float> AdvTweenData::Number(std::string_view option) const {
    const auto found = _numbers.find(option);
    return found == _numbers.end() ? std::nullopt : std::optional(found->second);
}

void AdvTweenData::Drop(int part) {
    _numbers.erase(std::string(PartName(part)));
    _optionText = _isLocal ? "" : "islocal=false";
    for (const auto& [name, number] : _numbers) _optionText += " " + name + "=" + WriteJson(number);
}

void AdvTweenData::Write(BinaryWriter& writer) const {
    for (const std::string* text : {&_typeText, &_optionText, &_easeText, &_loopText}) writer.WriteText(*text);
}

AdvTweenData AdvTweenData::Read(BinaryReader& reader) {
    std::array<std::string, 4> texts;
    for (std::string& text : texts) text = reader.ReadText();
    return {texts[0], texts[1], texts[2], texts[3]};
}

}  // namespace game
