#include "game/story/files/AssetBundleInfoManager.h"

#include "engine/data/Files.h"
#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/FileIOManager.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

static const StoryInstaller installer(StoryStaging::Full,
                                      [](Container& episode) { episode.Bind<AssetBundleInfoManager>(); });

void AssetBundleInfoManager::AddAssetBundleInfo(const std::string& path, AssetBundleInfo info) {
    if (!_infos.try_emplace(FilePathUtil::ToLower(path), std::move(info)).second)
        AppLog::Error(path, "is already contains in AssetBundleManger");
}

const AssetBundleInfo* AssetBundleInfoManager::FindAssetBundleInfo(std::string_view path) const {
    auto found = _infos.find(FilePathUtil::ToLower(path));
    if (found == _infos.end())
        found = _infos.find(FilePathUtil::ToLower(FilePathUtil::ChangeExtension(path, ".asset")));
    return found == _infos.end() ? nullptr : &found->second;
}

Task<bool> AssetBundleInfoManager::DownloadManifestAsync(std::string rootUrl, std::string manifestName) {
    const std::string url = FilePathUtil::Combine({rootUrl, manifestName});
    const std::filesystem::path cached = CachePath(manifestName);
    const HttpResult answer = co_await OrCancelled(
        _http->Send({.url = FilePathUtil::AddCacheBustingQuery(url), .stallTimeout = 5}), CancelToken(this));
    std::optional<std::string> text = answer.Succeeded() ? answer.body : ReadFile(cached);
    try {
        if (!text) throw std::runtime_error(answer.error);
        for (const auto& [name, hash] : ReadJson<AssetBundleManifest>(*text, url).bundles) {
            const std::string address = FilePathUtil::Combine({rootUrl, name});
            AddAssetBundleInfo(address, {address, hash});
        }
        if (answer.Succeeded()) WriteFile(cached, *text);
        co_return true;
    } catch (const std::exception& error) {
        AppLog::Error("WWW load error ", url, "\n", error.what());
        co_return false;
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
