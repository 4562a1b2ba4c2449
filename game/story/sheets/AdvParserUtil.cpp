#include "game/story/sheets/AdvParserUtil.h"

#include "engine/core/FieldText.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

bool AdvParserUtil::TryParseScenarioLabel(const StringGridRow& row, AdvColumnName column, std::string& label) {
    const std::string_view text = row.Cell(column);
    const bool isLabel = IsScenarioLabel(text);
    if (isLabel && text.size() >= 3 && text[1] == '*') label = row.Grid().SheetName() + std::string(text.substr(1));
    else label = text.substr(isLabel ? 1 : 0);
    return isLabel;
}

std::string AdvParserUtil::ParseScenarioLabel(const StringGridRow& row, AdvColumnName column) {
    std::string label;
    if (!TryParseScenarioLabel(row, column, label))
        row.LogError(AdvErrorMessageText::Format(AdvErrorMessageId::NotScenarioLabel, label), row.IndexOf(column));
    return label;
}

namespace {

// "x=0.2 y=1" into a vector. False for any other form.
template <class Vector>
bool ParseParts(std::string_view text, Vector& parts) {
    for (const std::string_view part : SplitText(text, " ")) {
        const size_t axis = part.size() > 2 && part[1] == '=' ? size_t(part[0] - 'x') : 3;
        if (axis >= size_t(Vector::length()) || !TryParseText(part.substr(2), parts[int(axis)])) return false;
    }
    return true;
}

}  // namespace

Vec2 AdvParserUtil::ParsePivot(std::string_view text, Vec2 otherwise) {
    static constexpr std::string_view names[] = {"BottomLeft", "Bottom",  "BottomRight", "Left",    "Center",
                                                 "Right",      "TopLeft", "Top",         "TopRight"};
    if (text.empty()) return otherwise;
    for (size_t i = 0; i < std::size(names); ++i)
        if (names[i] == text) return Vec2(i % 3, i / 3) * 0.5f;
    Vec2 pivot(0.5f);
    if (!ParseParts(text, pivot)) throw std::runtime_error(AdvSystemText::Format(AdvSystemTextId::PivotParse, text));
    return pivot;
}

Vec3 AdvParserUtil::ParseScale3D(std::string_view text, Vec3 otherwise) {
    if (text.empty()) return otherwise;
    if (float all; TryParseText(text, all)) return Vec3(all);
    if (!ParseParts(text, otherwise)) throw std::runtime_error("Parse Scale3D Error " + std::string(text));
    return otherwise;
}

size_t AdvParserUtil::TryParseTag(std::string_view text, size_t index, const OnTag& onTag) {
    const size_t end = text.substr(index).starts_with('<') ? text.find('>', index) : text.npos;
    if (end == text.npos) return index;
    std::string_view name = text.substr(index + 1, end - index - 1), value;
    while (name.starts_with('=')) name.remove_prefix(1);
    if (const size_t equals = name.find('='); equals != name.npos) {
        value = name.substr(equals + 1);
        name = name.substr(0, equals);
    }
    return !name.empty() && onTag(name, value) ? end : index;
}

std::string AdvParserUtil::ParseTags(std::string_view text, const OnTag& onTag) {
    std::string rest;
    for (size_t i = 0; i < text.size(); ++i) {
        const size_t end = TryParseTag(text, i, onTag);
        if (end == i) rest += text[i];
        i = end;
    }
    return rest;
}

}  // namespace game
