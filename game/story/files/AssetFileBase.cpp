#include "game/story/files/AssetFileBase.h"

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
