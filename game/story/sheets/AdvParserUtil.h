// Cells with a form of their own: labels, places, scales, tags.
#pragma once

#include <functional>

#include "game/story/sheets/StringGrid.h"

namespace game {

struct AdvParserUtil {
    static bool IsScenarioLabel(std::string_view text) { return text.size() >= 2 && text[0] == '*'; }
    // "*Name" gives the name; "**Name" a label of this sheet alone. False for anything else, which is then the name.
    static bool TryParseScenarioLabel(const StringGridRow& row, AdvColumnName column, std::string& label);
    // The same; what is no label is reported.
    static std::string ParseScenarioLabel(const StringGridRow& row, AdvColumnName column);

    // "TopLeft", "x=0.2 y=1": from the lower left corner, a part left out is the middle. These throw what is wrong.
    static Vec2 ParsePivot(std::string_view text, Vec2 otherwise);
    // "2" for all, or "x=1 y=2"; a part left out is the default's.
    static Vec3 ParseScale3D(std::string_view text, Vec3 otherwise);

    // Takes out the tags, <name> and <name=value>, that the callback accepts.
    using OnTag = std::function<bool(std::string_view name, std::string_view value)>;
    static std::string ParseTags(std::string_view text, const OnTag& onTag);
    // One that begins here: the index of its ">". Otherwise this index.
    static size_t TryParseTag(std::string_view text, size_t index, const OnTag& onTag);
};

}  // namespace game
