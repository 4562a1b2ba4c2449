// "*Name" in the column Command: the rows below can be jumped to by that name.
#pragma once

#include "game/story/script/AdvCommand.h"

namespace game {

enum class AdvScenarioLabelType { None, SavePoint };
ENUM_NAMES(AdvScenarioLabelType, None, SavePoint)

class AdvCommandScenarioLabel : public AdvCommand {
  public:
    explicit AdvCommandScenarioLabel(const StringGridRow& row);
    void DoCommand(AdvEngine&) override {}

    const std::string& ScenarioLabel() const { return _label; }
    AdvScenarioLabelType Type() const { return _type; }
    std::string Title() const;  // for the list of saves

  private:
    std::string _label;
    AdvScenarioLabelType _type;
};

}  // namespace game
