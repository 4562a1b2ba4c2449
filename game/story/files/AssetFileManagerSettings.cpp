#include "game/story/files/AssetFileManagerSettings.h"

#include "engine/core/Letters.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

const AssetFileSetting& AssetFileManagerSettings::FindSettingByPath(std::string_view path) const {
    const std::string extension = ToLower(FilePathUtil::GetInnerExtension(path, ".pavek"));
    for (const AssetFileSetting& setting : _settings)
        if (std::ranges::count(setting.extensions, extension)) return setting;
    return _settings[size_t(AssetFileType::Object)];
}

}  // namespace game
