#include "game/story/sheets/StringGrid.h"

#include "game/AppLog.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

std::string StringGrid::SheetNameOf(const std::string& name) {
    std::string sheet = name.substr(name.find_last_of(':') + 1);
    if (sheet.find('.') == sheet.npos) return sheet;
    sheet = name.substr(name.find_last_of("/\\") + 1);
    for (int i = 0; i < 2; ++i) sheet.resize(std::min(sheet.rfind('.'), sheet.size()));
    // Braces come escaped out of file names.
    for (const auto& [escaped, brace] : {std::pair("%7B", '{'), std::pair("%7D", '}')})
        for (size_t at; (at = sheet.find(escaped)) != sheet.npos;) sheet.replace(at, 3, 1, brace);
    return sheet;
}

StringGrid::StringGrid(std::string name, StringGridType type, std::string text, int headerRow)
    : _name(std::move(name)), _sheetName(SheetNameOf(_name)), _type(type), _text(std::move(text)) {
    const char separator = CsvSeparator();
    _cells.reserve(size_t(std::ranges::count(_text, separator) + std::ranges::count(_text, '\n')) + 1);
    for (std::string_view rest = _text;;) {
        const size_t end = rest.find('\n');
        std::string_view line = rest.substr(0, end);
        if (line.ends_with('\r')) line.remove_suffix(1);
        const size_t first = _cells.size();
        for (size_t cell;; line.remove_prefix(cell + 1)) {
            cell = line.find(separator);
            _cells.push_back(line.substr(0, cell));
            if (cell == line.npos) break;
        }
        _rows.emplace_back(*this, int(_rows.size()), std::span<const std::string_view>(_cells).subspan(first));
        if (end == rest.npos) break;
        rest.remove_prefix(end + 1);
    }
    ParseHeader(headerRow);
}

StringGrid::StringGrid(std::string name, std::string sheetName, StringGridType type)
    : _name(std::move(name)), _sheetName(std::move(sheetName)), _type(type) {
    _known.fill(-1);
}

StringGridRow& StringGrid::AddRow(std::vector<std::string> cells) {
    return _rows.emplace_back(*this, int(_rows.size()), std::move(cells));
}

void StringGrid::ParseHeader(int headerRow) {
    _headerRow = headerRow;
    _columns.clear();
    _known.fill(-1);
    if (size_t(headerRow) >= _rows.size()) {
        AppLog::Error(AdvSystemText::Format(AdvSystemTextId::StringGridParseHaeder, headerRow, _name));
        return;
    }
    const StringGridRow& header = _rows[size_t(headerRow)];
    for (int i = 0; i < header.Length(); ++i) {
        const std::string_view heading = header.CellAt(i);
        if (heading.empty()) continue;  // a tab at a row's end makes such a column
        if (ColumnIndex(heading) >= 0) {
            if (header.CellAt(0).starts_with('*')) continue;  // a small animation, which has no headings
            const std::string tagged = ColorCodeUtil::ColorTag(heading, Color::Hex(0xFF0000));
            header.LogError(tagged + "  is already contains", i);
            continue;
        }
        _columns.emplace_back(heading, i);
        if (AdvColumnName known; TryParseText(heading, known)) _known[size_t(known)] = i;
    }
}

int StringGrid::ColumnIndex(std::string_view heading) const {
    const auto found =
        std::ranges::find(_columns, heading, [](const auto& column) { return std::string_view(column.first); });
    return found == _columns.end() ? -1 : found->second;
}

bool StringGrid::IsCommentOutColumn(int index) const {
    return size_t(_headerRow) < _rows.size() && _rows[size_t(_headerRow)].CellAt(index).starts_with("//");
}

}  // namespace game
