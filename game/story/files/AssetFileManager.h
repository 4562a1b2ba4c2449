// The files of a story: pictures, sounds, models. A file is known by its path, loaded when somebody needs it, and kept
// while somebody holds it.
//
// This one is silent: every file is there at once and empty.
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "game/Game.h"

namespace game {

class IAssetFile {
  public:
    virtual ~IAssetFile() = default;
    virtual const std::string& FileName() const = 0;
    virtual bool IsLoaded() const = 0;
    // Who holds it is told apart by address.
    virtual void AddReference(const void* user) = 0;
    virtual void RemoveReference(const void* user) = 0;
};

class AssetFileManager {
  public:
    virtual ~AssetFileManager() = default;

    // The same one for the same path, as long as this manager lives.
    virtual IAssetFile& GetFileCreateIfMissing(const std::string& path);
    // Loads it for a user, who then holds it.
    virtual void Load(IAssetFile& file, const void* user) { file.AddReference(user); }
    virtual void Preload(IAssetFile& file, const void* user) { file.AddReference(user); }
    virtual void Download(IAssetFile&) {}

  private:
    std::map<std::string, std::unique_ptr<IAssetFile>, std::less<>> _files;
};

}  // namespace game
