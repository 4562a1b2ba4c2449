#include "game/story/files/AssetFileManagerSettings.h"

#include "game/story/files/FilePathUtil.h"

namespace game {

const AssetFileSetting& AssetFileManagerSettings::FindSettingByPath(std::string_view path) const {
    std::string extension = FilePathUtil::GetInnerExtension(path, ".pavek");
    for (char& letter : extension) letter = char(std::tolower(uint8_t(letter)));
    for (const AssetFileSetting& setting : _settings)
        if (std::ranges::count(setting.extensions, extension)) return setting;
    return _settings[size_t(AssetFileType::Object)];
}

AssetFileStorageType AssetFileManagerSettings::StorageOf(std::string_view path) const {
    const bool isStreaming = loadType == FileLoadType::Advanced ? FindSettingByPath(path).isStreamingAssets
                                                                : loadType == FileLoadType::StreamingAssets;
    if (isStreaming) return AssetFileStorageType::StreamingAssets;
    const bool isOnServer = loadType == FileLoadType::Server || FilePathUtil::IsAbsoluteUri(path);
    return isOnServer ? AssetFileStorageType::Server : AssetFileStorageType::Resources;
}

}  // namespace game
