#include "game/story/files/AssetFileManager.h"

#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AssetFileManager>(); });

namespace {
class SilentFile : public IAssetFile {
  public:
    SilentFile(std::string path, const IAssetFileSettingData* data) : _path(std::move(path)), _data(data) {}
    const std::string& FileName() const override { return _path; }
    AssetFileType FileType() const override { return AssetFileType::Object; }
    const IAssetFileSettingData* SettingData() const override { return _data.Get(); }
    bool IsLoaded() const override { return true; }
    void AddReference(const void*) override {}
    void RemoveReference(const void*) override {}

  private:
    std::string _path;
    Ref<const IAssetFileSettingData> _data;
};
}  // namespace

IAssetFile* AssetFileManager::GetFileCreateIfMissing(const std::string& path, const IAssetFileSettingData* data) {
    if (path.empty()) return nullptr;
    std::unique_ptr<IAssetFile>& file = _files[path];
    if (!file) file = CreateFile(path, data);
    return file.get();
}

IAssetFile* AssetFileManager::GetSoundFileCreateIfMissing(const std::string& path, std::string_view key) {
    const auto isRenamed = [&](const auto& entry) {
        const IAssetFileSettingData* data = entry.second->SettingData();
        return dynamic_cast<const ISoundSettingData*>(data) && data->Key() == key;
    };
    const auto found = key.empty() || _files.contains(path) ? _files.end() : std::ranges::find_if(_files, isRenamed);
    return found == _files.end() ? GetFileCreateIfMissing(path) : found->second.get();
}

std::unique_ptr<IAssetFile> AssetFileManager::CreateFile(const std::string& path, const IAssetFileSettingData* data) {
    return std::make_unique<SilentFile>(path, data);
}

AssetFileReference AssetFileManager::Load(IAssetFile& file) {
    AssetFileReference reference(file);
    Load(file, &reference);
    return reference;
}

}  // namespace game
