#include "game/story/sheets/AdvColumnReader.h"

namespace game {

std::string AdvColumnReader::GetLocalizedText(const StringGridRow& row, AdvColumnName column) {
    return std::string(row.Cell(column));
}

bool AdvColumnReader::IsEmptyText(const StringGridRow& row) {
    return row.IsEmptyCell(AdvColumnName::PageCtrl) && row.IsEmptyCell(AdvColumnName::Text);
}

}  // namespace game
