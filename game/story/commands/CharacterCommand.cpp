// Character  Arg1 who speaks. Any row with Arg1 and no command is one; its line follows by itself.
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvColumnReader.h"

namespace game {

namespace {

class AdvCommandCharacter : public AdvCommand {
  public:
    AdvCommandCharacter(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row), _info(AdvCharacterInfo::Create(*this, settings)) {}
    void DoCommand(AdvEngine& engine) override {
        if (CurrentThread().IsMainThread()) engine.Page().SetCharacterInfo(_info);
    }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand*) const override {
        if (AdvColumnReader::IsEmptyText(RowData())) return {};
        const bool isExtended = !RowData().IsEmptyCell(AdvColumnName::LipSyncCharacters) && !RowData().IsEmptyCell(AdvColumnName::LipSyncVoices);
        return {isExtended ? "ExText" : "Text"};
    }

  private:
    std::optional<AdvCharacterInfo> _info;
};
const CommandName<AdvCommandCharacter> character("Character");

}  // namespace

}  // namespace game
