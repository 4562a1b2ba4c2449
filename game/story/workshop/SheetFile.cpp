#include "game/story/workshop/SheetFile.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/text/Markup.h"

namespace game {

std::string JoinCells(const std::vector<std::string>& cells) {
    std::string line;
    for (const std::string& cell : cells) line += cell + '\t';
    if (!line.empty()) line.pop_back();
    return line;
}

namespace {

// Where the cell ends that begins with this quotation mark: at the next one that isn't doubled. None when there is more
// behind it, or a tab before it: the mark was forgotten somewhere, and the rows below would be taken for its text.
size_t FindClosingMark(std::string_view text, size_t open) {
    size_t close = open + 1;
    while ((close = text.find_first_of("\"\t", close)) != text.npos && text.substr(close).starts_with("\"\"")) close += 2;
    if (close == text.npos || text[close] == '\t') return text.npos;
    const bool isEnd = close + 1 == text.size() || std::string_view("\t\r\n").find(text[close + 1]) != text.npos;
    return isEnd ? close : text.npos;
}

// Spreadsheet programs offer many forms. Some look right until a name has an accent.
void CheckForm(const std::filesystem::path& path, std::string_view text) {
    const auto refuse = [&](int row) {
        throw std::runtime_error(
            Join(path.string(), ":", row, ": Save the sheet as text in UTF-8 (Unicode), with tabs between its cells"));
    };
    int row = 1;
    for (size_t at = 0; at < text.size();) {
        const char32_t letter = NextCharacter(text, at);
        if (letter == 0 || letter == 0xFFFD) refuse(row);
        if (letter == '\n') ++row;
    }
    const std::string_view headings = text.substr(0, text.find('\n'));
    if (text.find('\t') == text.npos && headings.find_first_of(",;") != headings.npos) refuse(1);
}

}  // namespace

AdvImportedSheet ReadSheetFile(const std::filesystem::path& path) {
    const auto text = ReadFile(path);
    if (!text) throw std::runtime_error(path.string() + " can't be read");
    CheckForm(path, *text);

    AdvImportedSheet sheet{.name = path.string()};
    std::string_view rest = *text;
    if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);  // some programs put this mark in front
    int row = 0, column = 0;
    bool isCellStart = true;
    std::vector<std::pair<int, int>> strayMarks;  // rows and columns
    for (size_t i = 0; i < rest.size(); ++i) {
        const char c = rest[i];
        if (c == '"' && isCellStart) {
            const size_t close = FindClosingMark(rest, i);
            if (close == rest.npos) {
                strayMarks.emplace_back(row, column);
                sheet.text += c;
            } else {
                while (++i < close) {
                    if (rest[i] == '"') ++i;
                    if (rest[i] == '\n') sheet.text += "\\n";
                    else if (rest[i] != '\r') sheet.text += rest[i];
                }
            }
        } else if (c != '\r') {
            sheet.text += c;
        }
        isCellStart = c == '\t' || c == '\n';
        if (c == '\t') ++column;
        if (c == '\n') sheet.rowNumbers.push_back(++row), column = 0;
    }
    if (!sheet.text.ends_with('\n')) sheet.rowNumbers.push_back(row + 1);
    else sheet.text.pop_back();
    if (strayMarks.empty()) return sheet;
    const auto grid = sheet.MakeGrid();
    for (const auto& [index, cell] : strayMarks)
        grid->Rows()[size_t(index)].LogError(
            "A cell that begins with a quotation mark ends with one, too, and those within it are doubled", cell);
    return sheet;
}

}  // namespace game
