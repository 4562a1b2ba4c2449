// What all stories of this game have in common, from assets/data/CustomProjectSetting.json.
#pragma once

#include "engine/data/Json.h"
#include "game/Game.h"

namespace game {

// Which cell of a row is read where the reader's language has a column of its own.
enum class LanguageBlankTextType {
    SwapDefaultLanguage,  // an empty one gives the text of the default language
    NoBlankText,          // an empty one is a mistake
    AllowBlankText,
};
ENUM_NAMES(LanguageBlankTextType, SwapDefaultLanguage, NoBlankText, AllowBlankText)

// Languages have the names of sheet headings: "English".
struct LanguageSetting {
    std::string language = "Auto";  // to begin in; Auto: the device's
    std::string defaultLanguage = "English";
    std::string dataLanguage = "English";           // of the columns without a language's name
    std::vector<std::string> textColumnLanguages;   // that have columns of their own
    std::vector<std::string> voiceLanguages;        // that have folders of voices
    std::vector<std::string> languageData;          // sheets of texts by key, in assets/
    bool ignoreLocalizeUiText = false;
    bool ignoreLocalizeVoice = true;
    LanguageBlankTextType blankTextType = LanguageBlankTextType::SwapDefaultLanguage;
    FIELDS(LanguageSetting, (), language, defaultLanguage, dataLanguage, textColumnLanguages, voiceLanguages,
           languageData, ignoreLocalizeUiText, ignoreLocalizeVoice, blankTextType)
};

struct CustomProjectSetting {
    LanguageSetting language;
    std::string cryptKey;  // scrambles saves. With another one they can't be read any more
    FIELDS(CustomProjectSetting, (), language, cryptKey)

    static const CustomProjectSetting& Instance();
};

}  // namespace game
