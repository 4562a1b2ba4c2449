#include "game/story/workshop/SheetFile.h"

#include "engine/data/Files.h"

namespace game {

std::string JoinCells(const std::vector<std::string>& cells) {
    std::string line;
    for (const std::string& cell : cells) line += cell + '\t';
    if (!line.empty()) line.pop_back();
    return line;
}

AdvImportedSheet ReadSheetFile(const std::filesystem::path& path) {
    const auto text = ReadFile(path);
    if (!text) throw std::runtime_error(path.string() + " can't be read");

    AdvImportedSheet sheet{.name = path.string()};
    std::string_view rest = *text;
    if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);  // some programs put this mark in front
    bool isQuoted = false, isCellStart = true;
    int row = 1;
    for (size_t i = 0; i < rest.size(); ++i) {
        const char c = rest[i];
        if (c == '"' && isCellStart) {
            isQuoted = true;
        } else if (c == '"' && isQuoted) {
            if (rest.substr(i + 1).starts_with('"')) sheet.text += rest[++i];
            else isQuoted = false;
        } else if (c == '\r') {
            continue;
        } else if (isQuoted && (c == '\n' || c == '\t')) {
            sheet.text += c == '\n' ? "\\n" : " ";
        } else {
            sheet.text += c;
        }
        isCellStart = !isQuoted && (c == '\t' || c == '\n');
        if (c == '\n' && !isQuoted) sheet.rowNumbers.push_back(row++);
    }
    if (!sheet.text.ends_with('\n')) sheet.rowNumbers.push_back(row);
    else sheet.text.pop_back();
    return sheet;
}

}  // namespace game
