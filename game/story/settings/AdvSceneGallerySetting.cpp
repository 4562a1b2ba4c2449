#include "game/story/settings/AdvSceneGallerySetting.h"

#include "game/story/sheets/AdvParserUtil.h"

namespace game {

void AdvSceneGallerySetting::ParseGrid(const StringGrid& sheet) {
    for (const StringGridRow& row : sheet.Rows())
        if (row.RowIndex() >= sheet.DataTopRow() && !row.IsEmptyOrCommantOut())
            _labels.insert(AdvParserUtil::ParseScenarioLabel(row, AdvColumnName::ScenarioLabel));
}

}  // namespace game
