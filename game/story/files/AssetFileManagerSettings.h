// What kind of file a path names, by its ending.
#pragma once

#include <vector>

#include "game/story/files/IAssetFile.h"

namespace game {

struct AssetFileSetting {
    AssetFileType fileType;
    std::vector<std::string> extensions;  // in small letters
};

class AssetFileManagerSettings {
  public:
    // An ending that no kind has is that of an object. A file may carry ".pavek" behind its real one.
    const AssetFileSetting& FindSettingByPath(std::string_view path) const;
    AssetFileSetting& FindSettingByType(AssetFileType type) { return _settings[size_t(type)]; }

  private:
    std::vector<AssetFileSetting> _settings{
        {AssetFileType::Text,
         {".txt", ".json", ".html", ".htm", ".xml", ".yaml", ".fnt", ".bin", ".bytes", ".csv", ".tsv"}},
        {AssetFileType::Texture, {".png", ".jpg", ".bmp", ".psd", ".tif", ".tga", ".gif", ".iff", ".pict"}},
        {AssetFileType::Sound, {".mp3", ".ogg", ".wav", ".aif", ".aiff", ".xm", ".mod", ".it", ".s3m"}},
        {AssetFileType::Object, {""}}};
};

}  // namespace game
