#include "game/story/sheets/LanguageData.h"

namespace game {

namespace {
// Line breaks are written as \n.
std::string WithLineBreaks(std::string_view cell) {
    std::string text(cell);
    for (size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, 1, '\n');
    return text;
}
}  // namespace

void LanguageData::AddLanguage(const std::string& language) {
    if (!language.empty() && !std::ranges::count(_languages, language)) _languages.push_back(language);
}

void LanguageData::Add(const StringGrid& grid) {
    for (const auto& [language, column] : grid.Columns())
        if (column > 0) AddLanguage(language);
    for (const StringGridRow& row : grid.Rows()) {
        if (row.RowIndex() == grid.HeaderRow() || row.IsEmptyOrCommantOut() || row.CellAt(0).empty()) continue;
        auto& texts = _texts[std::string(row.CellAt(0))];
        texts.clear();
        for (const auto& [language, column] : grid.Columns())
            if (column > 0) texts[language] = WithLineBreaks(row.CellAt(column));
    }
}

std::optional<std::string> LanguageData::FindText(std::string_view key, std::string_view language,
                                                  std::string_view defaultLanguage) const {
    const auto texts = _texts.find(key);
    if (texts == _texts.end()) return {};
    for (const std::string_view wanted : {language, defaultLanguage})
        if (const auto text = texts->second.find(wanted); text != texts->second.end()) return text->second;
    return {};
}

}  // namespace game
