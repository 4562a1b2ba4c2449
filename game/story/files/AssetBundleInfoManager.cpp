#include "game/story/files/AssetBundleInfoManager.h"

#include "engine/core/Letters.h"
#include "engine/data/Files.h"
#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/FileIOManager.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

static const StoryInstaller installer(StoryStaging::Full,
                                      [](Container& episode) { episode.Bind<AssetBundleInfoManager>(); });

void AssetBundleInfoManager::AddAssetBundleInfo(const std::string& path, AssetBundleInfo info) {
    if (!_infos.try_emplace(ToLower(path), std::move(info)).second)
        AppLog::Error(path, "is already contains in AssetBundleManger");
}

const AssetBundleInfo* AssetBundleInfoManager::FindAssetBundleInfo(std::string_view path) const {
    auto found = _infos.find(ToLower(path));
    if (found == _infos.end())
        found = _infos.find(ToLower(FilePathUtil::ChangeExtension(path, ".asset")));
    return found == _infos.end() ? nullptr : &found->second;
}

Task<bool> AssetBundleInfoManager::DownloadManifestAsync(std::string rootUrl, std::string manifestName) {
    const std::string url = FilePathUtil::Combine({rootUrl, manifestName});
    const std::filesystem::path cached = CachePath(manifestName);
    const HttpResult answer = co_await OrCancelled(
        _http->Send({.url = FilePathUtil::AddCacheBustingQuery(url), .stallTimeout = 5}), CancelToken(this));
    if (!answer.Succeeded()) {
        AppLog::Error("WWW load error ", url, "\n", answer.error);
    } else if (AddManifest(answer.body, url, rootUrl)) {
        WriteFile(cached, answer.body);
        co_return true;
    }
    const std::optional<std::string> kept = ReadFile(cached);
    co_return kept && AddManifest(*kept, cached, rootUrl);
}

bool AssetBundleInfoManager::AddManifest(const std::string& text, const std::string& source,
                                         const std::string& rootUrl) {
    try {
        for (const auto& [name, hash] : ReadJson<AssetBundleManifest>(text, source).bundles) {
            const std::string address = FilePathUtil::Combine({rootUrl, name});
            AddAssetBundleInfo(address, {address, hash});
        }
        return true;
    } catch (const JsonError& error) {
        AppLog::Error("WWW load error ", error.what());
        return false;
    }
}

std::filesystem::path AssetBundleInfoManager::CachePath(std::string_view name) {
    // A name may come from the network: it stays in the folder.
    return FileIOManager::SdkTemporaryCachePath() + "Cache/" + FilePathUtil::GetBareFileName(name);
}

void AssetBundleInfoManager::DeleteAllCache() {
    FileIOManager().DeleteDirectory(FileIOManager::SdkTemporaryCachePath() + "Cache");
}

}  // namespace game
