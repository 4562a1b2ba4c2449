#include "game/story/workshop/AdvMacroManager.h"

#include "engine/core/Log.h"
#include "game/story/sheets/AdvParserUtil.h"

namespace game {

bool AdvMacroManager::IsMacroSheet(std::string_view sheetName) {
    if (sheetName == "Macro") return true;
    for (size_t at = 0; (at = sheetName.find("Macro", at)) != sheetName.npos; ++at)
        if (const auto rest = sheetName.substr(at + 5); !rest.empty() && rest[0] >= '0' && rest[0] <= '9') return true;
    return false;
}

void AdvMacroManager::AddMacroSheet(const StringGrid& sheet) {
    AdvMacroData* macro = nullptr;
    AdvMacroData dropped;  // a second definition
    for (const StringGridRow& row : sheet.Rows()) {
        if (row.RowIndex() < sheet.DataTopRow() || row.IsEmptyOrCommantOut()) continue;
        std::string name;
        if (!macro) {
            if (!AdvParserUtil::TryParseScenarioLabel(row, AdvColumnName::Command, name)) continue;
            macro = _macros.Add(name);
            if (!macro) {
                row.LogError(name + " is already contains ", sheet.ColumnIndex(AdvColumnName::Command));
                macro = &dropped;
            }
            macro->header = &row;
        } else if (row.Cell(AdvColumnName::Command) == "EndMacro") {
            macro = nullptr;
        } else {
            macro->rows.push_back(&row);
        }
    }
}

bool AdvMacroManager::TryExpandMacro(const StringGridRow& row, std::deque<StringGridRow>& rows,
                                     const std::string& origin, int depth) const {
    const AdvMacroData* macro = _macros.Find(row.Cell(AdvColumnName::Command));
    if (!macro) return false;
    constexpr int mostMacros = 20;
    if (depth == mostMacros) {
        StringGridRow call = row;
        call.debugInfo.clear();  // the same place again and again
        call.LogError("The macro calls itself", row.IndexOf(AdvColumnName::Command));
        return true;
    }
    const std::string call = origin.empty() ? Join(row.Grid().Name(), ":", row.debugIndex + 1) : origin;
    const std::string from = call + " -> MACRO " + macro->header->Grid().Name();
    for (const StringGridRow* body : macro->rows) {
        StringGridRow expanded(row.Grid(), row.RowIndex(), macro->Expand(row, *body));
        expanded.debugIndex = row.debugIndex;
        expanded.debugInfo = Join(from, " : ", body->debugIndex + 1, " ");
        if (!TryExpandMacro(expanded, rows, expanded.debugInfo, depth + 1)) rows.push_back(std::move(expanded));
    }
    return true;
}

std::vector<std::string> AdvMacroManager::AdvMacroData::Expand(const StringGridRow& call,
                                                               const StringGridRow& row) const {
    std::vector<std::string> cells;
    for (const auto& [heading, column] : call.Grid().Columns()) {
        cells.resize(std::max(cells.size(), size_t(column) + 1));
        cells[size_t(column)] = ReplaceArguments(row.Cell(heading), call);
    }
    return cells;
}

std::string AdvMacroManager::AdvMacroData::ReplaceArguments(std::string_view cell, const StringGridRow& call) const {
    std::string text;
    while (!cell.empty()) {
        const auto& columns = header->Grid().Columns();
        const auto named = cell[0] != '%' ? columns.end() : std::ranges::find_if(columns, [&](const auto& column) {
            return cell.substr(1).starts_with(column.first);
        });
        if (named == columns.end()) {
            text += cell[0];
            cell.remove_prefix(1);
            continue;
        }
        const std::string_view argument = call.Cell(named->first);
        text += argument.empty() ? header->Cell(named->first) : argument;
        cell.remove_prefix(1 + named->first.size());
    }
    return text;
}

}  // namespace game
