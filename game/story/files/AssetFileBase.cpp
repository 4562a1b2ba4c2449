#include "game/story/files/AssetFileBase.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "game/story/files/AddressableAssetFile.h"
#include "game/story/files/BundleAssetFile.h"

namespace game {

namespace {
std::vector<AssetFileKind::Make>& Kinds() {
    static std::vector<AssetFileKind::Make> kinds;
    return kinds;
}
}  // namespace

void AssetFileBase::AddReference(const void* user) {
    if (std::ranges::find(_users, user) == _users.end()) _users.push_back(user);
}

bool AssetFileBase::IsCachedOrLocal() const {
    return std::ranges::none_of(ContentAddresses(), [&](auto& address) { return _info.content->IsMissing(address); });
}

Task<bool> AssetFileBase::DownloadAsync(float patience) {
    const CancelToken token(this);
    for (const std::string& address : ContentAddresses()) {
        if (!_info.content->IsMissing(address)) continue;
        const std::shared_ptr<ContentDownload> download = _info.content->Download(address, patience);
        const auto isOver = [&] { return download->finished.IsDone(); };
        co_await Until(isOver, token);
        if (download->failure == ContentDownload::Failure::None) continue;
        LogWarning(FileName(), " isn't downloaded yet: ", download->error);
        co_return false;
    }
    co_return true;
}

AssetFileKind::AssetFileKind(Make make) { Kinds().push_back(std::move(make)); }

std::unique_ptr<AssetFileBase> AssetFileKind::Create(const AssetFileInfo& info) {
    std::unique_ptr<AssetFileBase> file;
    for (const Make& make : Kinds())
        if (auto made = make(info)) file = std::move(made);
    if (file) return file;
    if (!info.bundle.url.empty()) return std::make_unique<BundleAssetFile>(info);
    return std::make_unique<AddressableAssetFile>(info);
}

}  // namespace game
