#include "game/story/settings/AdvAnimationSetting.h"

namespace game {

void AdvAnimationSetting::ParseGrid(const StringGrid& sheet) {
    for (size_t row = 0; row < sheet.Rows().size();)
        if (sheet.Rows()[row].IsEmptyOrCommantOut()) ++row;
        else _list.emplace_back(sheet, row);
}

const AdvAnimationData* AdvAnimationSetting::FindData(std::string_view name) const {
    const auto found = std::ranges::find(_list, name, &AdvAnimationData::Name);
    return found == _list.end() ? nullptr : &*found;
}

}  // namespace game
