// Character  Arg1 who speaks. Any row with Arg1 and no command is one; its line follows by itself.
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvColumnReader.h"

namespace game {

namespace {

class AdvCommandCharacter : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine& engine) override {
        if (CurrentThread().IsMainThread())
            engine.Page().SetCharacter(std::string(RowData().Cell(AdvColumnName::Arg1)));
    }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand*) const override {
        if (AdvColumnReader::IsEmptyText(RowData())) return {};
        return {"Text"};
    }
};
const CommandName<AdvCommandCharacter> character("Character");

}  // namespace

}  // namespace game
