// The files of a story: pictures, sounds, models. One file for each path, as long as the episode is open.
//
//   IAssetFile* file = files.GetFileCreateIfMissing(boot.seDirInfo.FileNameToPath("horn_short"));
//   AssetFileReference held = files.Load(*file);    // held->IsLoaded() some frames later
//
// This one is silent: every file is there at once and empty. AssetFileLoader is the real one.
#pragma once

#include <functional>
#include <unordered_map>

#include "game/story/files/IAssetFile.h"

namespace game {

class AssetFileManager {
  public:
    virtual ~AssetFileManager() = default;

    // None for an empty path. Its setting data is that of the first who names it.
    IAssetFile* GetFileCreateIfMissing(const std::string& path, const IAssetFileSettingData* data = nullptr);
    // Of a save. Where no sheet knows the path any more, the key of its row tells what it is called now.
    IAssetFile* GetSoundFileCreateIfMissing(const std::string& path, std::string_view key);

    const auto& AllFiles() const { return _files; }  // that anybody has named, by path

    // Loads it for a user, who then holds it. The first kind is for what is needed now.
    virtual void Load(IAssetFile& file, const void* user) { file.AddReference(user); }
    virtual void Preload(IAssetFile& file, const void* user) { file.AddReference(user); }
    virtual void BackGroundLoad(IAssetFile& file, const void* user) { file.AddReference(user); }
    AssetFileReference Load(IAssetFile& file);
    // Only onto the device.
    virtual void Download(IAssetFile&) {}

    // Files that were asked for and aren't there yet; those of BackGroundLoad and Download don't count.
    virtual int CountLoading() const { return 0; }
    bool IsLoadEnd() const { return CountLoading() == 0; }

  protected:
    virtual std::unique_ptr<IAssetFile> CreateFile(const std::string& path, const IAssetFileSettingData* data);

  private:
    std::unordered_map<std::string, std::unique_ptr<IAssetFile>> _files;
};

}  // namespace game
