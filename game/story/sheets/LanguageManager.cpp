#include "game/story/sheets/LanguageManager.h"

#include "engine/core/Assets.h"
#include "game/AppLog.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

namespace {

// As sheets name it.
std::string DeviceLanguage() {
    static constexpr std::pair<std::string_view, const char*> names[] = {
        {"af", "Afrikaans"},  {"ar", "Arabic"},     {"eu", "Basque"},      {"be", "Belarusian"}, {"bg", "Bulgarian"},
        {"ca", "Catalan"},    {"cs", "Czech"},      {"da", "Danish"},      {"nl", "Dutch"},      {"en", "English"},
        {"et", "Estonian"},   {"fo", "Faroese"},    {"fi", "Finnish"},     {"fr", "French"},     {"de", "German"},
        {"el", "Greek"},      {"he", "Hebrew"},     {"hu", "Hungarian"},   {"is", "Icelandic"},  {"id", "Indonesian"},
        {"it", "Italian"},    {"ja", "Japanese"},   {"ko", "Korean"},      {"lv", "Latvian"},    {"lt", "Lithuanian"},
        {"nb", "Norwegian"},  {"pl", "Polish"},     {"pt", "Portuguese"},  {"ro", "Romanian"},   {"ru", "Russian"},
        {"sr", "SerboCroatian"}, {"sk", "Slovak"},  {"sl", "Slovenian"},   {"es", "Spanish"},    {"sv", "Swedish"},
        {"th", "Thai"},       {"tr", "Turkish"},    {"uk", "Ukrainian"},   {"vi", "Vietnamese"}, {"hi", "Hindi"},
        {"zh_TW", "ChineseTraditional"}, {"zh", "ChineseSimplified"}};
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        for (const auto& [code, name] : names)
            if (std::string_view(value).starts_with(code)) return name;
        break;
    }
    return "Unknown";
}

}  // namespace

LanguageManager::LanguageManager(LanguageSetting setting) : _setting(std::move(setting)) {
    for (const std::string& file : _setting.languageData) {
        if (auto text = ReadAsset(file)) _data.Add(StringGrid(file, StringGridType::Tsv, std::move(*text)));
        else AppLog::Error(file, ": the texts of this file are missing");
    }
    _data.AddLanguage(_setting.dataLanguage);
    for (const std::string& language : _setting.textColumnLanguages) _data.AddLanguage(language);
    const bool isChosen = !_setting.language.empty() && _setting.language != "Auto";
    _currentLanguage = isChosen ? _setting.language : DeviceLanguage();
}

LanguageManager& LanguageManager::Instance() {
    static LanguageManager manager(CustomProjectSetting::Instance().language);
    if (!detail::storyText) detail::storyText = [](std::string_view key) { return manager.TryLocalizeText(key); };
    return manager;
}

void LanguageManager::Change(std::string& language, const std::string& to) {
    if (language == to) return;
    language = to;
    OnChangeLanugage();
}

void LanguageManager::OverwriteData(const StringGrid& grid) {
    _data.Add(grid);
    OnChangeLanugage();
}

std::optional<std::string> LanguageManager::TryLocalizeText(std::string_view key) const {
    return _data.FindText(key, _currentLanguage, _setting.defaultLanguage);
}

// ---- Rows

std::string_view LanguageManager::GetLocalizedCellText(const StringGridRow& row, AdvColumnName column) const {
    const std::string_view text = CellOfLanguage(row, column);
    if (!text.empty()) return text;
    if (_setting.blankTextType == LanguageBlankTextType::SwapDefaultLanguage) return row.Cell(column);
    if (_setting.blankTextType == LanguageBlankTextType::NoBlankText && row.IsEmptyCell(AdvColumnName::PageCtrl))
        row.LogError(_currentLanguage + " is empty cell. Set localize text");
    return {};
}

// From the column of the language, else of the default one. What has no column is read from the one without a name.
std::string_view LanguageManager::CellOfLanguage(const StringGridRow& row, AdvColumnName column) const {
    for (const std::string* language : {&_currentLanguage, &_setting.defaultLanguage}) {
        if (row.Grid().ContainsColumn(*language)) return row.Cell(*language);
        if (language->empty() || *language == _setting.dataLanguage) break;
        if (std::ranges::count(_setting.textColumnLanguages, *language) &&
            _reportedColumns.insert(row.Grid().Name() + *language).second)
            row.LogError(*language + " is empty column. Set localize text column");
    }
    return row.Cell(column);
}

bool LanguageManager::HasLocalizedText(const StringGridRow& row, AdvColumnName column) const {
    return !row.IsEmptyCell(column) || std::ranges::any_of(_setting.textColumnLanguages, [&](const std::string& language) {
        return !row.IsEmptyCell(language);
    });
}

bool LanguageManager::IsSkipPage(const StringGridRow& row, AdvColumnName column) const {
    return CellOfLanguage(row, column) == "<skip_page>";
}

bool LanguageManager::IsEmptyLocalizedText(const StringGridRow& row, AdvColumnName column) const {
    return HasLocalizedText(row, column) && CellOfLanguage(row, column).empty();
}

bool LanguageManager::IsEmptyInAllTextLanguages(const StringGridRow& row) const {
    return _setting.blankTextType == LanguageBlankTextType::SwapDefaultLanguage ||
           std::ranges::all_of(_setting.textColumnLanguages,
                               [&](const std::string& language) { return row.IsEmptyCell(language); });
}

}  // namespace game
