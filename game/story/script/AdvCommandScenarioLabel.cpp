#include "game/story/script/AdvCommandScenarioLabel.h"

#include "game/story/sheets/AdvColumnReader.h"

namespace game {

static const CommandName<AdvCommandScenarioLabel> name("ScenarioLabel");

AdvCommandScenarioLabel::AdvCommandScenarioLabel(const StringGridRow& row)
    : AdvCommand(row),
      _label(ParseScenarioLabel(AdvColumnName::Command)),
      _type(row.ParseCellOptional(AdvColumnName::Arg1, AdvScenarioLabelType::None)) {}

std::string AdvCommandScenarioLabel::Title() const {
    if (RowData().IsEmptyCell(AdvColumnName::Arg2)) return {};  // no language misses one
    return AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Arg2);
}

}  // namespace game
