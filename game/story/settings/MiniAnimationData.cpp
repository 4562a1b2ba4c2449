#include "game/story/settings/MiniAnimationData.h"

namespace game {

namespace {
bool IsInBrackets(std::string_view name) { return name.starts_with("*(") && name.ends_with(')'); }
bool IsAddition(std::string_view name) { return name.size() >= 2 && name[0] == '*' && !IsInBrackets(name); }
}  // namespace

std::string MiniAnimationData::Data::ComposePatternName(std::string_view base) const {
    if (IsAddition(name)) return std::string(base) + name.substr(1);
    if (!IsInBrackets(name)) return name;
    const size_t bracket = base.find('(');
    return std::string(base.substr(0, bracket)) + (bracket == base.npos ? "" : name.substr(1));
}

std::string MiniAnimationData::Data::GetOptionPatternName() const { return IsAddition(name) ? name.substr(1) : name; }

MiniAnimationData MiniAnimationData::ParseFrom(const StringGridRow& row) {
    MiniAnimationData animation;
    const int first = row.IndexOf(AdvColumnName::Name0);
    for (int i = first; first >= 0 && i < row.Length(); i += 2) {
        if (row.Grid().IsCommentOutColumn(i) || (row.IsEmptyCell(i) && row.IsEmptyCell(i + 1))) break;
        animation.dataList.push_back({row.ParseCell<std::string>(i), row.ParseCell<float>(i + 1)});
    }
    return animation;
}

}  // namespace game
