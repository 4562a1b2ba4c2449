#include "game/story/files/StaticAssetManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

static const StoryInstaller installer(StoryStaging::Full,
                                      [](Container& episode) { episode.Bind<StaticAssetManager>(); });

namespace {
class StaticAssetFile : public AssetFileBase {
  public:
    StaticAssetFile(const AssetFileInfo& info, SpritePtr picture) : AssetFileBase(info), _picture(std::move(picture)) {}
    bool IsLoaded() const override { return true; }
    SpritePtr Texture() const override { return _picture; }

  protected:
    Task<> LoadAsync() override { co_return; }
    void Unload() override {}

  private:
    SpritePtr _picture;
};
}  // namespace

bool StaticAssetManager::Contains(std::string_view path) const {
    return _assets.contains(FilePathUtil::GetFileNameWithoutExtension(path));
}

std::unique_ptr<AssetFileBase> StaticAssetManager::FindAssetFile(const AssetFileInfo& info) const {
    const auto found = _assets.find(FilePathUtil::GetFileNameWithoutExtension(info.name));
    return found == _assets.end() ? nullptr : std::make_unique<StaticAssetFile>(info, found->second);
}

}  // namespace game
