#include "game/story/sheets/StringGridRow.h"

#include "game/AppLog.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/StringGrid.h"

namespace game {

namespace {

std::string_view Trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \r");
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(" \r") - first + 1);
}

template <class T>
bool ParseNumber(std::string_view text, T& value) {
    text = Trimmed(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    T number{};
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || rest != text.data() + text.size() || text.empty()) return false;
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(number)) return false;
    value = number;
    return true;
}

template <class T>
bool ParseWithThousands(std::string_view text, T& value) {
    std::string digits(Trimmed(text));
    size_t end = std::min(digits.find_first_of(".eE"), digits.size());
    for (size_t comma; (comma = digits.rfind(',')) != digits.npos; end = comma) {
        // "0,5", "0,125" and "1.000,5" are written in other countries.
        if (end - comma != 4 || digits.find_first_of("123456789") > comma) return false;
        digits.erase(comma, 1);
    }
    return ParseNumber(digits, value);
}

bool EqualsIgnoringCase(std::string_view text, std::string_view word) {
    return std::ranges::equal(text, word, {}, [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
}

}  // namespace

bool TryParseText(std::string_view text, std::string& value) { return value = text, true; }
bool TryParseText(std::string_view text, int& value) { return ParseNumber(text, value); }
bool TryParseText(std::string_view text, float& value) { return ParseWithThousands(text, value); }
bool TryParseText(std::string_view text, double& value) { return ParseWithThousands(text, value); }
bool TryParseText(std::string_view text, bool& value) {
    text = Trimmed(text);
    if (EqualsIgnoringCase(text, "true")) return value = true, true;
    if (EqualsIgnoringCase(text, "false")) return value = false, true;
    return false;
}
bool TryParseText(std::string_view text, Color& value) {
    const auto color = ColorCodeUtil::TryParseColor(text);
    if (color) value = *color;
    return color.has_value();
}

StringGridRow::StringGridRow(const StringGrid& grid, int rowIndex, std::span<const std::string_view> cells)
    : debugIndex(rowIndex),
      _grid(&grid),
      _rowIndex(rowIndex),
      _isEmpty(std::ranges::all_of(cells, &std::string_view::empty)),
      _cells(cells) {}

StringGridRow::StringGridRow(const StringGrid& grid, int rowIndex, std::vector<std::string> cells)
    : StringGridRow(grid, rowIndex, std::span<const std::string_view>()) {
    const auto own = std::make_shared<OwnCells>();
    own->texts = std::move(cells);
    own->views.assign(own->texts.begin(), own->texts.end());
    _cells = own->views;
    _isEmpty = std::ranges::all_of(_cells, &std::string_view::empty);
    _own = own;
}

int StringGridRow::IndexOf(AdvColumnName column) const { return _grid->ColumnIndex(column); }
int StringGridRow::IndexOf(std::string_view heading) const { return _grid->ColumnIndex(heading); }

bool StringGridRow::IsEmptyButForNotes() const {
    if (IsEmptyOrCommantOut()) return true;
    for (int i = 0; i < Length(); ++i)
        if (!IsEmptyCell(i) && !_grid->IsCommentOutColumn(i)) return false;
    return true;
}

bool StringGridRow::IsAllEmptyCellNamedColumn() const {
    return std::ranges::all_of(_grid->Columns(), [&](const auto& column) {
        return CellAt(column.second).empty() || _grid->IsCommentOutColumn(column.second);
    });
}

std::vector<std::string_view> StringGridRow::SplitCell(std::string_view cell) {
    std::vector<std::string_view> items;
    for (size_t end = 0; end != cell.npos; cell.remove_prefix(std::min(end + 1, cell.size())))
        items.push_back(Trimmed(cell.substr(0, end = cell.find(','))));
    return items;
}

std::string StringGridRow::ToErrorString(std::string_view message) const {
    const std::string number = std::to_string(debugIndex + 1);
    std::string text(message);
    if (!text.ends_with('\n')) text += '\n';
    text += debugInfo.empty() ? _grid->SheetName() + ":" + number + " " : debugInfo;
    std::string cells;
    for (const std::string_view cell : _cells) cells += " " + std::string(cell) + _grid->CsvSeparator();
    return text + ColorCodeUtil::ColorTag(cells, Color::Hex(0xFF0000)) + "\n<b>" + _grid->Name() + "</b>  : " + number;
}

void StringGridRow::LogError(std::string_view message, int column) const {
    if (onError) onError(*this, message, column);
    else AppLog::Error(ToErrorString(message));
}

void StringGridRow::LogUnreadable(int index) const {
    LogError(AdvSystemText::Format(AdvSystemTextId::StringGridRowPrase, index, CellAt(index)), index);
}
void StringGridRow::LogMissing(int index) const {
    LogError(AdvSystemText::Format(AdvSystemTextId::StringGridRowPraseColumnIndex, index), index);
}
void StringGridRow::LogMissing(std::string_view heading) const {
    LogError(AdvSystemText::Format(AdvSystemTextId::StringGridRowPraseColumnName, heading), IndexOf(heading));
}

}  // namespace game
