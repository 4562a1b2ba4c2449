#include "game/story/files/AssetFileManager.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AssetFileManager>(); });

namespace {
class SilentFile : public IAssetFile {
  public:
    explicit SilentFile(std::string path) : _path(std::move(path)) {}
    const std::string& FileName() const override { return _path; }
    bool IsLoaded() const override { return true; }
    void AddReference(const void*) override {}
    void RemoveReference(const void*) override {}

  private:
    std::string _path;
};
}  // namespace

IAssetFile& AssetFileManager::GetFileCreateIfMissing(const std::string& path) {
    std::unique_ptr<IAssetFile>& file = _files[path];
    if (!file) file = std::make_unique<SilentFile>(path);
    return *file;
}

}  // namespace game
