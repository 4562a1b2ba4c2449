#include "game/story/script/AdvEntityData.h"

namespace game {

bool AdvEntityData::ContainsEntity(const StringGridRow& row) {
    for (int i = 0; i < row.Length(); ++i) {
        const std::string_view cell = row.CellAt(i);
        const size_t at = cell.find('&');
        if (at != cell.npos && !cell.substr(at + 1).starts_with('&')) return true;
    }
    return false;
}

std::vector<std::string> AdvEntityData::CreateEntityStrings(const AdvParamManager& params) const {
    constexpr std::string_view nameEnds = ".[] \t\r\n!%&()*+,-/|<=>";
    std::vector<std::string> cells;
    for (const std::string& cell : _originalStrings) {
        std::string& text = cells.emplace_back();
        for (size_t i = 0; i < cell.size();) {
            if (cell[i] != '&' || i + 1 == cell.size()) {
                text += cell[i++];
                continue;
            }
            const size_t end = std::min(cell.find_first_of(nameEnds, i + 2), cell.size());
            const ExpressionValue value = params.GetParameter(std::string_view(cell).substr(i + 1, end - i - 1));
            if (IsNone(value)) text += cell[i++];
            else text += ToText(value), i = end;
        }
    }
    return cells;
}

}  // namespace game
