#include "game/story/files/AdvBootSetting.h"

#include "engine/core/Log.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

std::string AdvBootSetting::DefaultDirInfo::FileNameToPath(std::string_view fileName,
                                                           std::string_view subDirectory) const {
    if (fileName.empty()) return {};
    const bool isOfGame = fileName.starts_with('/');
    std::string path = isOfGame ? std::string(fileName.substr(1)) : Join(defaultDir, subDirectory, "/", fileName);
    if (FilePathUtil::GetExtension(fileName).empty()) path += defaultExt;
    return legacyAutoChangeSoundExt ? FileExtensionRules::ReplaceLegacySoundExtension(path) : path;
}

void AdvBootSetting::BootInit(std::string root, bool legacy, const LanguageManager* languages) {
    resourceDir = std::move(root);
    _languages = languages && !languages->Setting().ignoreLocalizeVoice ? languages : nullptr;
    const auto make = [&](std::string_view folder, const char* extension, bool isSound = false) {
        return DefaultDirInfo{FilePathUtil::Combine({resourceDir, folder}), extension, isSound && legacy};
    };
    characterDirInfo = make("Texture/Character", ".png");
    bgDirInfo = make("Texture/BG", ".jpg");
    eventDirInfo = make("Texture/Event", ".jpg");
    spriteDirInfo = make("Texture/Sprite", ".png");
    thumbnailDirInfo = make("Texture/Thumbnail", ".jpg");
    bgmDirInfo = make("Sound/BGM", ".wav", true);
    seDirInfo = make("Sound/SE", ".wav", true);
    ambienceDirInfo = make("Sound/Ambience", ".wav", true);
    voiceDirInfo = make("Sound/Voice", ".wav", true);
    particleDirInfo = make("Particle", ".prefab");
    videoDirInfo = make("Video", ".mp4");
}

std::string AdvBootSetting::VoicePathForCurrentLanguage(std::string_view fileName) const {
    const std::string& language = _languages ? _languages->CurrentVoiceLanguage() : "";
    const bool hasFolder = _languages && std::ranges::count(_languages->Setting().voiceLanguages, language);
    return voiceDirInfo.FileNameToPath(fileName, hasFolder ? language : "");
}

std::vector<std::string> AdvBootSetting::VoicePathsForAllLanguages(std::string_view fileName) const {
    std::vector paths{voiceDirInfo.FileNameToPath(fileName)};
    if (_languages)
        for (const std::string& language : _languages->Setting().voiceLanguages)
            paths.push_back(voiceDirInfo.FileNameToPath(fileName, language));
    return paths;
}

}  // namespace game
