// The languages of the stories: which one is read and which one is heard, texts by key, and which cell of a row holds the
// text for the reader. Voices lie in folders of their languages (AdvBootSetting).
#pragma once

#include "engine/core/Event.h"
#include "game/story/sheets/CustomProjectSetting.h"
#include "game/story/sheets/LanguageData.h"

namespace game {

class LanguageManager {
  public:
    explicit LanguageManager(LanguageSetting setting);
    static LanguageManager& Instance();  // of the whole game

    const std::string& CurrentLanguage() const { return _currentLanguage; }
    void SetCurrentLanguage(const std::string& language) { Change(_currentLanguage, language); }
    // The reader's, unless another one was set.
    const std::string& CurrentVoiceLanguage() const { return _voiceLanguage.empty() ? _currentLanguage : _voiceLanguage; }
    void SetVoiceLanguage(const std::string& language) { Change(_voiceLanguage, language); }
    const LanguageSetting& Setting() const { return _setting; }
    Event<> OnChangeLanugage;

    const LanguageData& Data() const { return _data; }
    void OverwriteData(const StringGrid& grid);  // a sheet of texts by key

    std::optional<std::string> TryLocalizeText(std::string_view key) const;
    // The key itself where there is no text.
    std::string LocalizeText(std::string_view key) const { return TryLocalizeText(key).value_or(std::string(key)); }

    // ---- Rows of a story. The column is the one that is named for no language, such as Text.
    std::string_view GetLocalizedCellText(const StringGridRow& row, AdvColumnName column) const;
    bool HasLocalizedText(const StringGridRow& row, AdvColumnName column) const;  // in any language
    // This language leaves the page out, though others have it.
    bool IsSkipPage(const StringGridRow& row, AdvColumnName column = AdvColumnName::Text) const;
    bool IsEmptyLocalizedText(const StringGridRow& row, AdvColumnName column = AdvColumnName::Text) const;
    bool IsEmptyInAllTextLanguages(const StringGridRow& row) const;

  private:
    void Change(std::string& language, const std::string& to);
    std::string_view CellOfLanguage(const StringGridRow& row, AdvColumnName column) const;

    LanguageSetting _setting;
    std::string _currentLanguage, _voiceLanguage;
    LanguageData _data;
    mutable std::set<std::string> _reportedColumns;  // each is missed once
};

}  // namespace game
