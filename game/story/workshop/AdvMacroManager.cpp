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

// All rows that one call stands for.
class AdvMacroManager::Expansion {
  public:
    Expansion(const NamedList<AdvMacroData>& macros, std::deque<StringGridRow>& rows) : _macros(macros), _rows(rows) {}

    bool TryAdd(const StringGridRow& call, const std::string& origin, int depth = 0) {
        const AdvMacroData* macro = _macros.Find(call.Cell(AdvColumnName::Command));
        if (!macro) return false;
        constexpr int mostMacros = 20;
        if (depth == mostMacros) throw std::length_error("The macro calls itself");
        const std::string from = origin + " -> MACRO " + macro->header->Grid().Name();
        for (const StringGridRow* body : macro->rows) {
            StringGridRow row(call.Grid(), call.RowIndex(), FillIn(*macro, *body, call));
            row.debugIndex = call.debugIndex;
            row.debugInfo = Join(from, " : ", body->debugIndex + 1, " ");
            if (!TryAdd(row, row.debugInfo, depth + 1)) _rows.push_back(std::move(row));
        }
        return true;
    }

  private:
    std::vector<std::string> FillIn(const AdvMacroData& macro, const StringGridRow& body, const StringGridRow& call) {
        std::vector<std::string> cells;
        for (const auto& [heading, column] : call.Grid().Columns()) {
            cells.resize(std::max(cells.size(), size_t(column) + 1));
            cells[size_t(column)] = ReplaceArguments(macro, body.Cell(heading), call);
        }
        for (const auto& [heading, column] : body.Grid().Columns())
            if (!body.CellAt(column).empty() && !heading.starts_with("//") && call.IndexOf(heading) < 0)
                call.LogError(Join("The macro needs a column ", heading, " in this sheet"),
                              call.IndexOf(AdvColumnName::Command));
        constexpr size_t bytesOfRow = 100;
        Take(bytesOfRow);
        return cells;
    }

    std::string ReplaceArguments(const AdvMacroData& macro, std::string_view cell, const StringGridRow& call) {
        std::string text;
        while (!cell.empty()) {
            const auto& columns = macro.header->Grid().Columns();
            const auto named = cell[0] != '%' ? columns.end() : std::ranges::find_if(columns, [&](const auto& column) {
                return cell.substr(1).starts_with(column.first);
            });
            if (named == columns.end()) {
                text += cell[0];
                cell.remove_prefix(1);
                continue;
            }
            const std::string_view given = call.Cell(named->first);
            const std::string_view argument = given.empty() ? macro.header->Cell(named->first) : given;
            Take(argument.size());
            text += argument;
            cell.remove_prefix(1 + named->first.size());
        }
        return text;
    }

    // Macros that call each other a few times each would soon fill any memory.
    void Take(size_t bytes) {
        if (bytes > _room) throw std::length_error("The macro stands for too many rows, or for too long ones");
        _room -= bytes;
    }

    const NamedList<AdvMacroData>& _macros;
    std::deque<StringGridRow>& _rows;
    size_t _room = 1'000'000;
};

bool AdvMacroManager::TryExpandMacro(const StringGridRow& row, std::deque<StringGridRow>& rows) const {
    try {
        return Expansion(_macros, rows).TryAdd(row, Join(row.Grid().Name(), ":", row.debugIndex + 1));
    } catch (const std::length_error& error) {
        row.LogError(error.what(), row.IndexOf(AdvColumnName::Command));
        rows.clear();
        return true;
    }
}

}  // namespace game
