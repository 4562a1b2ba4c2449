// Makes commands of rows. Each command makes its name known in its own source file, see AdvCommand.h.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/story/sheets/AdvColumnName.h"

namespace game {

class AdvCommand;
class AdvSettingDataManager;
class StringGridRow;

class AdvCommandParser {
  public:
    using Create = std::function<std::shared_ptr<AdvCommand>(const StringGridRow& row, AdvSettingDataManager& settings)>;

    // None for a comment. A row that is no command is reported and becomes one that does nothing.
    static std::shared_ptr<AdvCommand> CreateCommand(const StringGridRow& row, AdvSettingDataManager& settings);
    // None when nobody has made the name known.
    static std::shared_ptr<AdvCommand> CreateCommand(std::string_view name, const StringGridRow& row,
                                                     AdvSettingDataManager& settings);

    static void Add(std::string_view name, Create create);
    static std::vector<std::string> Names();
};

template <class Command>
struct CommandName {
    CommandName(const char* name) {
        AdvCommandParser::Add(name, [](const StringGridRow& row, AdvSettingDataManager& settings) {
            if constexpr (std::is_constructible_v<Command, const StringGridRow&, AdvSettingDataManager&>)
                return std::shared_ptr<AdvCommand>(std::make_shared<Command>(row, settings));
            else return std::shared_ptr<AdvCommand>(std::make_shared<Command>(row));
        });
    }
};

}  // namespace game
