#include "game/story/script/AdvScenarioData.h"

#include "engine/core/Log.h"
#include "game/story/script/AdvCommandScenarioLabel.h"
#include "game/story/script/AdvEntityData.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

AdvScenarioData::AdvScenarioData(const AdvImportedSheet& sheet) : _grid(sheet.MakeGrid()) {
    for (const auto& [index, cells] : sheet.entities)
        if (int row; TryParseText(index, row)) _entities[row] = std::make_shared<AdvEntityData>(cells);
}

void AdvScenarioData::Init(AdvSettingDataManager& settings) {
    MakeScenarioLabelData(WithExtraCommands(CreateCommandList(settings), settings));
}

AdvScenarioData::Commands AdvScenarioData::CreateCommandList(AdvSettingDataManager& settings) const {
    Commands commands;
    commands.reserve(_grid->Rows().size());
    for (const StringGridRow& row : _grid->Rows()) {
        if (row.RowIndex() < _grid->DataTopRow() || row.IsEmptyOrCommantOut()) continue;
        auto command = AdvCommandParser::CreateCommand(row, settings);
        if (!command) continue;
        // A row that is no command has no name to be made anew by.
        if (const auto entity = _entities.find(row.RowIndex()); entity != _entities.end() && !command->Id().empty())
            command->SetEntity(entity->second);
        commands.push_back(std::move(command));
    }
    return commands;
}

AdvScenarioData::Commands AdvScenarioData::WithExtraCommands(Commands commands, AdvSettingDataManager& settings) {
    Commands all;
    all.reserve(commands.size() * 2);
    for (size_t i = 0; i < commands.size(); ++i) {
        all.push_back(commands[i]);
        for (const auto id :
             commands[i]->GetExtraCommandIds(i + 1 < commands.size() ? commands[i + 1].get() : nullptr)) {
            auto extra = AdvCommandParser::CreateCommand(id, commands[i]->RowData(), settings);
            if (!extra) continue;
            extra->SetEntity(commands[i]->EntityData());
            all.push_back(std::move(extra));
        }
    }
    return all;
}

void AdvScenarioData::MakeScenarioLabelData(Commands commands) {
    // The rows before the first label are found under the sheet's name.
    std::string name = Name();
    std::shared_ptr<AdvCommandScenarioLabel> opening;
    AdvScenarioLabelData* previous = nullptr;
    for (auto start = commands.begin(); !commands.empty();) {
        const auto end =
            std::find_if(start, commands.end(), [](const auto& each) { return each->Is("ScenarioLabel"); });
        auto next = end == commands.end() ? nullptr : std::static_pointer_cast<AdvCommandScenarioLabel>(*end);
        // A sheet may begin with a label of its own name.
        const bool isOpenedByNext = !opening && start == end && next && next->ScenarioLabel() == name;
        if (!isOpenedByNext) {
            AdvScenarioLabelData* label = _labels.Add(name, name, opening, Commands(start, end));
            if (!label) {
                LogTakenLabel(name, *opening);
            } else {
                if (previous) previous->NextLabelData = label;
                previous = label;
            }
        }
        if (!next) break;
        name = next->ScenarioLabel();
        opening = std::move(next);
        start = end + 1;
    }
}

void AdvScenarioData::LogTakenLabel(const std::string& name, const AdvCommand& second) const {
    const bool isOfBeginning = !_labels.Find(name)->ScenarioLabelCommand();
    const auto message = AdvErrorMessageId::RedefinitionScenarioLabel;
    second.LogError(isOfBeginning ? Join("The rows above the first label are called ", name,
                                         " like their sheet: this one needs another name")
                                  : AdvErrorMessageText::Format(message, name, _grid->Name()),
                    AdvColumnName::Command);
}

}  // namespace game
