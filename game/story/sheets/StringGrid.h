// A sheet: a row of headings and rows of cells below it, as a spreadsheet program saves them.
#pragma once

#include <deque>

#include "game/story/sheets/StringGridRow.h"

namespace game {

enum class StringGridType { Csv, Tsv };
ENUM_NAMES(StringGridType, Csv, Tsv)

class StringGrid {
  public:
    // The name may be a path or "book:sheet".
    StringGrid(std::string name, StringGridType type, std::string text, int headerRow = 0);
    // Without rows yet.
    StringGrid(std::string name, std::string sheetName, StringGridType type);
    StringGrid(const StringGrid&) = delete;  // rows know their sheet

    // "book:Main" and "dir/Main.tsv.bytes" are the sheet Main.
    static std::string SheetNameOf(const std::string& name);

    const std::string& Name() const { return _name; }
    const std::string& SheetName() const { return _sheetName; }
    StringGridType Type() const { return _type; }
    char CsvSeparator() const { return _type == StringGridType::Csv ? ',' : '\t'; }

    const std::deque<StringGridRow>& Rows() const { return _rows; }
    int HeaderRow() const { return _headerRow; }
    int DataTopRow() const { return _headerRow + 1; }
    StringGridRow& AddRow(std::vector<std::string> cells);
    // Rows that were moved or made tell the place that the writer knows.
    void SetOrigin(int row, int debugIndex, std::string debugInfo = {}) {
        _rows[size_t(row)].debugIndex = debugIndex;
        _rows[size_t(row)].debugInfo = std::move(debugInfo);
    }

    // Reads the headings. Of two equal ones the first counts.
    void ParseHeader(int headerRow);
    // -1: there is no such column.
    int ColumnIndex(std::string_view heading) const;
    int ColumnIndex(AdvColumnName column) const { return _known[size_t(column)]; }
    bool ContainsColumn(std::string_view heading) const { return ColumnIndex(heading) >= 0; }
    // A column whose heading begins with // is the writers' own.
    bool IsCommentOutColumn(int index) const;
    // Headings that aren't empty, with their columns, from left to right.
    const std::vector<std::pair<std::string, int>>& Columns() const { return _columns; }

  private:
    std::string _name, _sheetName;
    StringGridType _type;
    std::string _text;                     // the cells lie in here
    std::vector<std::string_view> _cells;  // all of them, row after row
    std::deque<StringGridRow> _rows;
    int _headerRow = 0;
    std::vector<std::pair<std::string, int>> _columns;
    std::array<int, size_t(AdvColumnName::LipSyncCharacters) + 1> _known;
};

}  // namespace game
