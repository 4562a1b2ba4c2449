#include "game/story/settings/AdvAnimationSetting.h"

#include "game/story/sheets/AdvParserUtil.h"

namespace game {

void AdvAnimationSetting::ParseGrid(const StringGrid& sheet) {
    for (size_t row = 0; row < sheet.Rows().size();) {
        const StringGridRow& head = sheet.Rows()[row];
        if (AdvParserUtil::IsScenarioLabel(head.CellAt(0))) {
            _list.emplace_back(sheet, row);
            continue;
        }
        if (!head.IsEmptyOrCommantOut()) head.LogError("An animation begins with its name, such as *Hop");
        ++row;
    }
}

const AdvAnimationData* AdvAnimationSetting::FindData(std::string_view name) const {
    const auto found = std::ranges::find(_list, name, &AdvAnimationData::Name);
    return found == _list.end() ? nullptr : &*found;
}

}  // namespace game
