// Where the files of a story lie. Sheets name them briefly: the background bg01 is ROOT/Texture/BG/bg01.jpg.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Game.h"

namespace game {

class LanguageManager;

class AdvBootSetting {
  public:
    // One kind of files.
    struct DefaultDirInfo {
        std::string defaultDir;
        std::string defaultExt;  // of names that have none
        bool legacyAutoChangeSoundExt = false;

        // "/pictures/logo" is a file of the game's own. A language's folder is put right behind the kind's:
        // Sound/VoiceEnglish. Empty stays empty.
        std::string FileNameToPath(std::string_view fileName, std::string_view subDirectory = "") const;
    };

    // Without a manager all voices lie in one folder.
    void BootInit(std::string resourceDir, bool legacyAutoChangeSoundExt = false,
                  const LanguageManager* languages = nullptr);

    std::string VoicePathForCurrentLanguage(std::string_view fileName) const;
    // The default one first, then those of all languages.
    std::vector<std::string> VoicePathsForAllLanguages(std::string_view fileName) const;

    std::string resourceDir;
    DefaultDirInfo characterDirInfo, bgDirInfo, eventDirInfo, spriteDirInfo, thumbnailDirInfo;
    DefaultDirInfo bgmDirInfo, seDirInfo, ambienceDirInfo, voiceDirInfo;
    DefaultDirInfo particleDirInfo, videoDirInfo;

  private:
    const LanguageManager* _languages = nullptr;  // none: voices have one language
};

}  // namespace game
