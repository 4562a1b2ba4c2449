// What kind of file a path names, by its ending, and where such files lie.
#pragma once

#include <vector>

#include "game/story/files/IAssetFile.h"

namespace game {

enum class AssetFileStorageType {
    Server,           // at an address of its own
    StreamingAssets,  // shipped with the game as it is
    Resources         // the game's content, which may have to be downloaded
};

enum class FileLoadType { Local, Server, StreamingAssets, Advanced };  // Advanced: each kind says it for itself

struct AssetFileSetting {
    AssetFileType fileType;
    std::vector<std::string> extensions;  // in small letters
    bool isStreamingAssets = false;       // counts when the load type is Advanced
};

class AssetFileManagerSettings {
  public:
    FileLoadType loadType = FileLoadType::Local;

    // An ending that no kind has is that of an object.
    const AssetFileSetting& FindSettingByPath(std::string_view path) const;
    AssetFileSetting& FindSettingByType(AssetFileType type) { return _settings[size_t(type)]; }
    AssetFileStorageType StorageOf(std::string_view path) const;

  private:
    std::vector<AssetFileSetting> _settings{
        {AssetFileType::Text,
         {".txt", ".json", ".html", ".htm", ".xml", ".yaml", ".fnt", ".bin", ".bytes", ".csv", ".tsv"}},
        {AssetFileType::Texture, {".png", ".jpg", ".bmp", ".psd", ".tif", ".tga", ".gif", ".iff", ".pict"}},
        {AssetFileType::Sound, {".mp3", ".ogg", ".wav", ".aif", ".aiff", ".xm", ".mod", ".it", ".s3m"}},
        {AssetFileType::Object, {""}}};
};

}  // namespace game
