// One scenario sheet: its rows as commands, from label to label.
#pragma once

#include "game/story/script/AdvImportScenarios.h"
#include "game/story/script/AdvScenarioLabelData.h"
#include "game/story/sheets/NamedList.h"

namespace game {

class AdvScenarioData {
  public:
    explicit AdvScenarioData(const AdvImportedSheet& sheet);

    void Init(AdvSettingDataManager& settings);

    const std::string& Name() const { return _grid->SheetName(); }
    const StringGrid& DataGrid() const { return *_grid; }
    const NamedList<AdvScenarioLabelData>& ScenarioLabels() const { return _labels; }
    AdvScenarioLabelData* FindScenarioLabelData(std::string_view label) const { return _labels.Find(label); }

  private:
    using Commands = AdvScenarioLabelData::Commands;
    Commands CreateCommandList(AdvSettingDataManager& settings) const;
    static Commands WithExtraCommands(Commands commands, AdvSettingDataManager& settings);
    void MakeScenarioLabelData(Commands commands);
    void LogTakenLabel(const std::string& name, const AdvCommand& second) const;

    std::unique_ptr<const StringGrid> _grid;
    std::map<int, std::shared_ptr<const AdvEntityData>> _entities;  // by the row's index
    NamedList<AdvScenarioLabelData> _labels;
};

}  // namespace game
