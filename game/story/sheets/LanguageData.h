// Texts by key, in several languages. They come from sheets whose headings are languages:
//
//   Key    English   French
//   Ok     OK        D'accord
#pragma once

#include "game/story/sheets/StringGrid.h"

namespace game {

class LanguageData {
  public:
    // A key that was there already gets all its texts from this sheet.
    void Add(const StringGrid& grid);
    void AddLanguage(const std::string& language);
    const std::vector<std::string>& Languages() const { return _languages; }

    bool Contains(std::string_view key) const { return _texts.contains(key); }
    // In the language, or where it has none, in the default one. An empty text counts.
    std::optional<std::string> FindText(std::string_view key, std::string_view language,
                                        std::string_view defaultLanguage) const;

  private:
    std::vector<std::string> _languages;
    std::map<std::string, std::map<std::string, std::string, std::less<>>, std::less<>> _texts;  // by key, by language
};

}  // namespace game
