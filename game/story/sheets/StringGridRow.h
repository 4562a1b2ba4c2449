// One row of a sheet: cells of text, read by column as what they mean.
//
//   const float seconds = row.ParseCellOptional(AdvColumnName::Arg6, 0.2f);
//   const std::optional<float> x = row.TryParseCell<float>("X");               // none: empty, or no number
//
// A column is named by its AdvColumnName, its heading or its index. What can't be read is logged with its place and
// read as the default: a mistake in a sheet never stops a story.
#pragma once

#include <optional>

#include "engine/core/Fields.h"
#include "game/story/sheets/AdvColumnName.h"
#include "game/story/sheets/ColorCodeUtil.h"

namespace game {

class StringGrid;

// What the text of a cell means. False, with the value untouched, when it doesn't mean such a thing.
bool TryParseText(std::string_view text, std::string& value);
bool TryParseText(std::string_view text, int& value);
bool TryParseText(std::string_view text, float& value);  // "1,000.5", the same in every country
bool TryParseText(std::string_view text, double& value);
bool TryParseText(std::string_view text, bool& value);  // "true" and "FALSE"
bool TryParseText(std::string_view text, Color& value);
template <HasEnumNames T>
bool TryParseText(std::string_view text, T& value) {
    for (const auto& entry : EnumNames(&value))
        if (entry.name == text) return value = entry.value, true;
    return false;
}

class StringGridRow {
  public:
    // Cells in the sheet's own text.
    StringGridRow(const StringGrid& grid, int rowIndex, std::span<const std::string_view> cells);
    // A row made while importing or playing keeps its cells itself.
    StringGridRow(const StringGrid& grid, int rowIndex, std::vector<std::string> cells);

    const StringGrid& Grid() const { return *_grid; }
    int RowIndex() const { return _rowIndex; }
    int Length() const { return int(_cells.size()); }
    // Missing cells are empty.
    std::string_view CellAt(int index) const {
        return size_t(index) < _cells.size() ? _cells[size_t(index)] : std::string_view();
    }
    template <class Column>
    std::string_view Cell(const Column& column) const {
        return CellAt(IndexOf(column));
    }
    std::vector<std::string> Strings() const { return {_cells.begin(), _cells.end()}; }

    bool IsEmpty() const { return _isEmpty; }
    bool IsCommentOut() const { return !_isEmpty && _cells[0].starts_with("//"); }
    bool IsEmptyOrCommantOut() const { return _isEmpty || IsCommentOut(); }
    bool IsEmptyButForNotes() const;  // also those in the writers' own columns
    template <class Column>
    bool IsEmptyCell(const Column& column) const {
        return Cell(column).empty();
    }
    bool IsAllEmptyCellNamedColumn() const;  // but for comments

    // For messages: the place in the file that the writer knows. A macro's rows say where they come from.
    int debugIndex;
    std::string debugInfo;
    std::string ToErrorString(std::string_view message) const;
    // Into the log, or to whoever checks the sheets. The column is the faulty cell's, where there is one.
    void LogError(std::string_view message, int column = -1) const;
    static inline std::function<void(const StringGridRow& row, std::string_view message, int column)> onError;

    template <class T, class Column>
    std::optional<T> TryParseCell(const Column& column) const {
        const int index = IndexOf(column);
        const std::string_view cell = CellAt(index);
        if (cell.empty()) return {};
        if (T value{}; TryParseText(cell, value)) return value;
        LogUnreadable(index);
        return {};
    }
    template <class T, class Column>
    T ParseCellOptional(const Column& column, T otherwise) const {
        return TryParseCell<T>(column).value_or(std::move(otherwise));
    }
    // An empty cell is a mistake here.
    template <class Column>
    void Require(const Column& column) const {
        if (IsEmptyCell(column)) LogMissing(column);
    }
    template <class T, class Column>
    T ParseCell(const Column& column) const {
        Require(column);
        return TryParseCell<T>(column).value_or(T{});
    }
    // "a, b, c". An empty cell gives the default, a bad item spoils the whole list.
    template <class T, class Column>
    std::vector<T> ParseCellOptionalArray(const Column& column, std::vector<T> otherwise = {}) const {
        const int index = IndexOf(column);
        if (CellAt(index).empty()) return otherwise;
        std::vector<T> values;
        for (const std::string_view item : SplitCell(CellAt(index)))
            if (!TryParseText(item, values.emplace_back())) return LogUnreadable(index), otherwise;
        return values;
    }

    int IndexOf(int index) const { return index; }
    int IndexOf(AdvColumnName column) const;
    int IndexOf(std::string_view heading) const;

    static std::vector<std::string_view> SplitCell(std::string_view cell);  // at commas, without blanks around

  private:
    friend class StringGrid;
    struct OwnCells {
        std::vector<std::string> texts;
        std::vector<std::string_view> views;
    };

    void LogUnreadable(int index) const;
    void LogMissing(int index) const;
    void LogMissing(AdvColumnName column) const { LogMissing(NameOf(column)); }
    void LogMissing(std::string_view heading) const;

    const StringGrid* _grid;
    int _rowIndex;
    bool _isEmpty;
    std::span<const std::string_view> _cells;
    std::shared_ptr<const OwnCells> _own;
};

}  // namespace game
