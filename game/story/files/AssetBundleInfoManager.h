// Files of a story that lie at addresses of their own, outside the game's catalog.
//
//   bundles.AddAssetBundleInfo("events/snow.png", {"https://example.com/snow.png", "9f86d0..."});
#pragma once

#include <filesystem>
#include <map>

#include "engine/core/Container.h"
#include "engine/data/Json.h"
#include "engine/net/Http.h"
#include "game/Game.h"

namespace game {

struct AssetBundleInfo {
    std::string url;
    std::string hash;  // SHA-256 of the file, hexadecimal: the device keeps it under this name. Empty: it keeps nothing
};

// The files that lie beside it: their names and hashes.
struct AssetBundleManifest {
    std::map<std::string, std::string> bundles;
    FIELDS(AssetBundleManifest, (), bundles)
};

class AssetBundleInfoManager : public Tracked {
  public:
    void AddAssetBundleInfo(const std::string& path, AssetBundleInfo info);
    // Without regard to case. "a.png" is also found as "a.asset".
    const AssetBundleInfo* FindAssetBundleInfo(std::string_view path) const;

    // Adds what the manifest lists, by address. If it doesn't come, or is damaged, the one that was read last counts.
    // False, with a line in the log, when there is none.
    Task<bool> DownloadManifestAsync(std::string rootUrl, std::string manifestName);

    static std::filesystem::path CachePath(std::string_view name);
    static void DeleteAllCache();

  private:
    bool AddManifest(const std::string& text, const std::string& source, const std::string& rootUrl);

    Inject<Http> _http;
    std::map<std::string, AssetBundleInfo> _infos;
};

}  // namespace game
