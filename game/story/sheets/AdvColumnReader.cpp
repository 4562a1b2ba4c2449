#include "game/story/sheets/AdvColumnReader.h"

#include "game/story/sheets/LanguageManager.h"

namespace game {

std::string AdvColumnReader::GetLocalizedText(const StringGridRow& row, AdvColumnName column) {
    return std::string(LanguageManager::Instance().GetLocalizedCellText(row, column));
}

bool AdvColumnReader::IsEmptyText(const StringGridRow& row) {
    return row.IsEmptyCell(AdvColumnName::PageCtrl) && row.IsEmptyCell(AdvColumnName::Text) &&
           LanguageManager::Instance().IsEmptyInAllTextLanguages(row);
}

}  // namespace game
