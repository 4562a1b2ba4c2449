// What all kinds of files share. A kind says how it is loaded, and which files are of it:
//
//   class CueSheetFile : public AssetFileBase {
//       using AssetFileBase::AssetFileBase;
//       std::vector<std::string> ContentAddresses() const override;    // is downloaded, if need be, before
//       Task<> LoadAsync() override;    // _cue = co_await OrCancelled(Find(FileName()), CancelToken(this));
//       void Unload() override { _cue = nullptr; }
//   };
//   const AssetFileKind kind([](const AssetFileInfo& info) -> std::unique_ptr<AssetFileBase> {
//       return info.type == AssetFileType::Sound ? std::make_unique<CueSheetFile>(info) : nullptr;
//   });
#pragma once

#include <functional>
#include <vector>

#include "engine/core/Task.h"
#include "game/story/files/AssetBundleInfoManager.h"
#include "game/story/files/AssetFileManagerSettings.h"

namespace engine {
class Content;
}

namespace game {

// From the most urgent one.
enum class AssetFileLoadPriority { Default, Preload, BackGround, DownloadOnly };

struct AssetFileInfo {
    std::string name;
    AssetFileType type;
    Ref<const IAssetFileSettingData> data;
    Content* content;        // downloads
    AssetBundleInfo bundle;  // of a file with an address of its own
};

class AssetFileBase : public IAssetFile {
  public:
    explicit AssetFileBase(AssetFileInfo info) : _info(std::move(info)) {}

    const std::string& FileName() const override { return _info.name; }
    AssetFileType FileType() const override { return _info.type; }
    const IAssetFileSettingData* SettingData() const override { return _info.data.Get(); }
    bool IsLoaded() const override { return _isLoaded; }
    void AddReference(const void* user) override;
    void RemoveReference(const void* user) override { std::erase(_users, user); }

  protected:
    const AssetFileInfo& Info() const { return _info; }

    // Brings onto the device what it lacks. False when that may succeed later, such as after so many seconds without a
    // byte.
    virtual Task<bool> DownloadAsync(float patience);
    virtual bool IsCachedOrLocal() const;
    // Throws what is wrong with it: then it stands for a missing one, with whatever it holds.
    virtual Task<> LoadAsync() = 0;
    virtual void Unload() = 0;

  private:
    friend class AssetFileLoader;

    AssetFileInfo _info;
    AssetFileLoadPriority _priority = AssetFileLoadPriority::DownloadOnly;
    std::vector<const void*> _users;
    bool _isLoaded = false;
    bool _isStandIn = false;  // and stays,
    bool _isMissed = false;   // unless its content is only missing on the device
};

// Registers a kind. Of several that want a file the last one makes it.
class AssetFileKind {
  public:
    using Make = std::function<std::unique_ptr<AssetFileBase>(const AssetFileInfo& info)>;
    explicit AssetFileKind(Make make);
    static std::unique_ptr<AssetFileBase> Create(const AssetFileInfo& info);
};

}  // namespace game
