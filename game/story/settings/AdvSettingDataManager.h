// What the setting sheets of an episode say, by kind. A kind is a member here and a line in FindSetting.
#pragma once

#include "engine/core/Container.h"
#include "game/story/files/AdvBootSetting.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/settings/AdvSceneGallerySetting.h"
#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvSettingDataManager {
  public:
    AdvSettingDataManager();

    // Reads the sheets of one chapter, then lets each kind find its files and links. They stay here.
    void BootInit(std::vector<std::unique_ptr<const StringGrid>> sheets);
    void DownloadAll();

    // All other sheets are scenarios or macros.
    static bool IsSettingSheet(std::string_view sheetName);

    // A file by its short name: Files().GetFileCreateIfMissing(BootSetting().bgDirInfo.FileNameToPath("bus_day"))
    AssetFileManager& Files() const { return *_files; }
    const AdvBootSetting& BootSetting() const { return _boot; }
    // The parameters as the sheets declare them; the play has a copy.
    AdvParamManager& DefaultParam() { return _param; }
    AdvSceneGallerySetting& SceneGallery() { return _sceneGallery; }

  private:
    AdvSettingBase* FindSetting(std::string_view sheetName);

    Inject<AssetFileManager> _files;
    AdvBootSetting _boot;
    AdvParamManager _param;
    AdvSceneGallerySetting _sceneGallery;
    std::vector<std::unique_ptr<const StringGrid>> _sheets;
};

}  // namespace game
