#include "game/story/script/AdvCommandText.h"

#include "game/story/script/AdvEngine.h"
#include "game/story/script/AdvScenarioPageData.h"
#include "game/story/sheets/AdvColumnReader.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

static const CommandName<AdvCommandText> name("Text");

AdvCommandText::AdvCommandText(const StringGridRow& row, AdvSettingDataManager&)
    : AdvCommand(row),
      _pageCtrlType(row.ParseCellOptional(AdvColumnName::PageCtrl, AdvPageControllerType::InputBrPage)) {}

void AdvCommandText::InitWithPage(AdvScenarioPageData& page) {
    page.AddTextData(*this);
    page.SetMessageWindowName(RowData().Cell(AdvColumnName::WindowType));
}

void AdvCommandText::DoCommand(AdvEngine& engine) {
    if (!CurrentThread().IsMainThread()) return LogError("Only the main thread shows text; this line is left out");
    if (RowData().IsEmptyCell(AdvColumnName::Arg1)) engine.Page().SetCharacter({});
    engine.Page().UpdatePageTextData(*this);
}

bool AdvCommandText::UpdateWait(AdvEngine& engine) {
    return CurrentThread().IsMainThread() && engine.Page().IsWaitTextCommand();
}

std::string AdvCommandText::Text() const { return AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Text); }
bool AdvCommandText::IsSkipPageText() const { return LanguageManager::Instance().IsSkipPage(RowData()); }
bool AdvCommandText::IsBlankLocalizedText() const {
    return LanguageManager::Instance().IsEmptyLocalizedText(RowData());
}

}  // namespace game
