// What the setting sheets of an episode say, by kind: scenarios name files, layers and animations by labels, and these
// say what the labels mean.
//
//   settings.Texture().FindGraphicInfoList("bus_day")    settings.Sound().FindData("horn_short")
//   settings.Character().FindCharacter("Koharu", "")     settings.Layer().FindDefaultLayer(AdvLayerType::Bg)
//
// A kind is a member here and a line in FindSetting.
#pragma once

#include "engine/core/Container.h"
#include "game/story/files/AdvBootSetting.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/settings/AdvAnimationSetting.h"
#include "game/story/settings/AdvCharacterSetting.h"
#include "game/story/settings/AdvEyeBlinkSetting.h"
#include "game/story/settings/AdvLayerSetting.h"
#include "game/story/settings/AdvLipSynchSetting.h"
#include "game/story/settings/AdvParticleSetting.h"
#include "game/story/settings/AdvSceneGallerySetting.h"
#include "game/story/settings/AdvSoundSetting.h"
#include "game/story/settings/AdvTextureSetting.h"
#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvSettingDataManager {
  public:
    AdvSettingDataManager();

    // Reads the sheets of one or more chapters, then lets each kind find its files and links. They stay here.
    void BootInit(std::vector<std::unique_ptr<const StringGrid>> sheets);

    // All other sheets are scenarios or macros.
    static bool IsSettingSheet(std::string_view sheetName);

    AssetFileManager& Files() const { return *_files; }
    const AdvBootSetting& BootSetting() const { return _boot; }
    // A file of the sheets: GetFile(BootSetting().bgDirInfo.FileNameToPath("bus_day")). None for an empty path.
    IAssetFile* GetFile(const std::string& path, const IAssetFileSettingData* data = nullptr);

    AdvCharacterSetting& Character() { return _character; }
    AdvTextureSetting& Texture() { return _texture; }
    AdvSoundSetting& Sound() { return _sound; }
    AdvLayerSetting& Layer() { return _layer; }
    AdvSceneGallerySetting& SceneGallery() { return _sceneGallery; }
    AdvAnimationSetting& Animation() { return _animation; }
    AdvEyeBlinkSetting& EyeBlink() { return _eyeBlink; }
    AdvLipSynchSetting& LipSynch() { return _lipSynch; }
    AdvParticleSetting& Particle() { return _particle; }

    // The parameters as the sheets declare them; the play has a copy, by which conditions of pictures are judged.
    AdvParamManager& DefaultParam() { return _param; }
    AdvParamManager& PlayParam() { return _playParam ? *_playParam : _param; }
    void SetPlayParam(AdvParamManager& params) { _playParam = &params; }

    // The picture that a save names; none, with a line in the log, if it can't be shown again.
    AdvGraphicInfoPtr ReadGraphicInfo(BinaryReader& reader);

  private:
    AdvSettingBase* FindSetting(std::string_view sheetName);

    Inject<AssetFileManager> _files;
    AdvBootSetting _boot;
    AdvParamManager _param;
    AdvParamManager* _playParam = nullptr;
    AdvCharacterSetting _character;
    AdvTextureSetting _texture;
    AdvSoundSetting _sound;
    AdvLayerSetting _layer;
    AdvSceneGallerySetting _sceneGallery;
    AdvAnimationSetting _animation;
    AdvEyeBlinkSetting _eyeBlink;
    AdvLipSynchSetting _lipSynch;
    AdvParticleSetting _particle;
    std::vector<std::unique_ptr<const StringGrid>> _sheets;
};

}  // namespace game
