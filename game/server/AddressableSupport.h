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

class AddressableSupport : public Tracked {
  public:
    Inject<Content> content;

    // The host as the environment answer names it.
    void Initialize(std::string remoteHostUrl) { _remoteHostUrl = std::move(remoteHostUrl); }
    // False when it can't be had. What was downloaded before stays usable.
    Task<bool> LoadRemoteCatalog();

    // For all addresses, or for those that contain one of the texts.
    UpdatedContentsInfo GetUpdatedFilesInfo(const std::optional<std::vector<std::string>>& files = {}) const;
    UpdatedContentsInfo GetUpdatedContentsInfoByLabel(std::string_view label) const;

    void DeleteAllAssetBundleCache() { content->ClearCache(); }

  private:
    std::string _remoteHostUrl;
};

}  // namespace game
