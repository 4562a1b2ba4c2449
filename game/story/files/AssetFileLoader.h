// Loads the files of a story while it is read: a few at once, the most urgent ones first. What nobody holds stays for a
// while, so that a place seen again is there at once.
//
// A download that fails is tried again; what can't be had has a stand-in, and the story goes on. Once the network is back,
// whoever holds it or asks for it has it.
#pragma once

#include "engine/content/Content.h"
#include "game/story/files/AssetFileBase.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/files/StaticAssetManager.h"

namespace game {

class AssetFileLoader : public AssetFileManager, public Tracked {
  public:
    AssetFileLoader();

    AssetFileManagerSettings settings;
    size_t loadFileMax = 5;                               // at once
    size_t minFilesOnMemory = 20, maxFilesOnMemory = 40;  // above the second, what nobody holds goes down to the first
    int autoRetryCountOnDonwloadError = 5;
    float retryPause = 1;         // seconds
    float timeOutDownload = 10;   // seconds without a byte; after half of them nothing is tried again
    float timeOutOffline = 3;     // the same where the last download has failed for good

    using AssetFileManager::Load;
    void Load(IAssetFile& file, const void* user) override { Request(file, AssetFileLoadPriority::Default, user); }
    void Preload(IAssetFile& file, const void* user) override { Request(file, AssetFileLoadPriority::Preload, user); }
    void BackGroundLoad(IAssetFile& file, const void* user) override {
        Request(file, AssetFileLoadPriority::BackGround, user);
    }
    void Download(IAssetFile& file) override;

    int CountLoading() const override { return Count(AssetFileLoadPriority::Preload); }
    int CountDownloading() const { return Count(AssetFileLoadPriority::DownloadOnly); }

  protected:
    std::unique_ptr<IAssetFile> CreateFile(const std::string& path, const IAssetFileSettingData* data) override;

  private:
    void Request(IAssetFile& file, AssetFileLoadPriority priority, const void* user);
    void Start(AssetFileBase& file);
    Task<> Run(AssetFileBase& file);
    Task<bool> DownloadWithRetries(AssetFileBase& file);
    Task<> LoadOrStandIn(AssetFileBase& file);
    void UnloadUnused();
    int Count(AssetFileLoadPriority leastUrgent) const;

    Inject<Content> _content;
    Inject<AssetBundleInfoManager> _bundles;
    Inject<StaticAssetManager> _staticAssets;
    std::vector<AssetFileBase*> _active, _pending;
    std::vector<AssetFileBase*> _filesInUse;  // in the order in which they were wanted
    bool _isOffline = false;
};

}  // namespace game
