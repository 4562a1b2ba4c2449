#include "game/story/script/AdvEntityData.h"

namespace game {

namespace {
// Of the name that begins there, whatever its first character is. Japanese and French texts have spaces of their own.
size_t EndOfName(std::string_view cell, size_t begin) {
    size_t end = std::min(cell.find_first_of(".[] \t\r\n!%&()*+,-/|<=>", begin + 1), cell.size());
    for (const char* space : {"\u3000", "\u00A0", "\u202F"}) end = std::min(end, cell.find(space, begin + 1));
    return end;
}
}  // namespace

bool AdvEntityData::ContainsEntity(const StringGridRow& row) {
    for (int i = 0; i < row.Length(); ++i) {
        const std::string_view cell = row.CellAt(i);
        const size_t at = cell.find('&');
        if (at != cell.npos && !cell.substr(at + 1).starts_with('&')) return true;
    }
    return false;
}

std::vector<std::string> AdvEntityData::CreateEntityStrings(const AdvParamManager& params) const {
    std::vector<std::string> cells;
    for (const std::string& cell : _originalStrings) {
        std::string& text = cells.emplace_back();
        for (size_t i = 0; i < cell.size();) {
            if (cell[i] != '&' || i + 1 == cell.size()) {
                text += cell[i++];
                continue;
            }
            const size_t end = EndOfName(cell, i + 1);
            const ExpressionValue value = params.GetParameter(std::string_view(cell).substr(i + 1, end - i - 1));
            if (IsNone(value)) text += cell[i++];
            else text += ToText(value), i = end;
        }
    }
    return cells;
}

}  // namespace game
