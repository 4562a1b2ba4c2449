#include "game/story/script/AdvCommandScenarioLabel.h"

#include "game/story/sheets/AdvColumnReader.h"

namespace game {

static const CommandName<AdvCommandScenarioLabel> name("ScenarioLabel");

AdvCommandScenarioLabel::AdvCommandScenarioLabel(const StringGridRow& row)
    : AdvCommand(row),
      _label(ParseScenarioLabel(AdvColumnName::Command)),
      _type(row.ParseCellOptional(AdvColumnName::Arg1, AdvScenarioLabelType::None)) {}

std::string AdvCommandScenarioLabel::Title() const {
    return AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Arg2);
}

}  // namespace game
