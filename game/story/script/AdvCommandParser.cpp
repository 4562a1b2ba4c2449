#include "game/story/script/AdvCommandParser.h"

#include "engine/core/FieldText.h"
#include "game/story/script/AdvCommand.h"
#include "game/story/sheets/AdvColumnReader.h"
#include "game/story/sheets/AdvParserUtil.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

namespace {

// Keeps the page's shape where a row is no command.
class AdvCommandError : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine&) override {}
};

std::unordered_map<std::string_view, AdvCommandParser::Create>& Creators() {
    static std::unordered_map<std::string_view, AdvCommandParser::Create> creators;
    return creators;
}

bool IsComment(const StringGridRow& row) {
    const std::string_view command = row.Cell(AdvColumnName::Command);
    return row.IsCommentOut() || command == "Comment" || command.starts_with("//");
}

// Rows without a command say something, or show who does.
std::string_view GetCommandName(const StringGridRow& row) {
    const std::string_view command = row.Cell(AdvColumnName::Command);
    if (AdvParserUtil::IsScenarioLabel(command)) return "ScenarioLabel";
    if (!command.empty()) return command;
    if (!row.IsEmptyCell(AdvColumnName::Arg1)) return "Character";
    return AdvColumnReader::IsEmptyText(row) ? "" : "Text";
}

}  // namespace

void AdvCommandParser::Add(std::string_view name, Create create) {
    if (!Creators().emplace(name, std::move(create)).second)
        throw std::logic_error("there are two commands called " + std::string(name));
}

std::vector<std::string> AdvCommandParser::Names() {
    std::vector<std::string> names;
    for (const auto& [name, create] : Creators()) names.emplace_back(name);
    std::ranges::sort(names);
    return names;
}

std::shared_ptr<AdvCommand> AdvCommandParser::CreateCommand(const StringGridRow& row, AdvSettingDataManager& settings) {
    if (IsComment(row)) return nullptr;
    if (auto command = CreateCommand(GetCommandName(row), row, settings)) return command;
    if (row.IsAllEmptyCellNamedColumn()) return nullptr;
    const std::string message = AdvErrorMessageText::Format(AdvErrorMessageId::CommandParseNull);
    row.LogError(message + Suggest(GetCommandName(row), Names()), row.IndexOf(AdvColumnName::Command));
    return std::make_shared<AdvCommandError>(row);
}

std::shared_ptr<AdvCommand> AdvCommandParser::CreateCommand(std::string_view name, const StringGridRow& row,
                                                            AdvSettingDataManager& settings) {
    const auto found = Creators().find(name);
    if (found == Creators().end()) return nullptr;
    auto command = found->second(row, settings);
    command->_id = found->first;
    return command;
}

}  // namespace game
