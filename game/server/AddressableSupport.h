// The downloadable content of the server that the game plays on.
#pragma once

#include "engine/content/Content.h"
#include "game/Game.h"

namespace game {

// What is still to be downloaded.
struct UpdatedContentsInfo {
    std::vector<Content::Missing> Entries;
    uint64_t TotalSize = 0;  // bytes

    explicit UpdatedContentsInfo(std::vector<Content::Missing> entries);
    float Megabytes() const { return float(TotalSize) / 1024 / 1024; }
};

enum class CatalogCheckResult { UpdateAvailable, NoUpdateAvailable, Failed };
ENUM_NAMES(CatalogCheckResult, UpdateAvailable, NoUpdateAvailable, Failed)

enum class CatalogUpdateResult { Succeeded, Failed };
ENUM_NAMES(CatalogUpdateResult, Succeeded, Failed)

class AddressableSupport : public Tracked {
  public:
    Inject<Content> content;

    // The host as the environment answer names it.
    Task<> InitializeAsync(std::string remoteHostUrl);
    // False when it can't be had. What was downloaded before stays usable.
    Task<bool> LoadRemoteCatalog();
    Task<CatalogCheckResult> CheckCatalogForUpdateAsync();
    Task<CatalogUpdateResult> UpdateCatalogAsync();

    // For all addresses, or for those that contain one of the texts.
    using FileList = std::optional<std::vector<std::string>>;
    Task<UpdatedContentsInfo> GetUpdatedFilesInfoAsync(FileList files = {});
    UpdatedContentsInfo GetUpdatedContentsInfoByKey(std::string_view label) const;

    void DeleteAllAssetBundleCache() { content->ClearCache(); }

  private:
    std::string _remoteHostUrl;
};

}  // namespace game
