#include "game/server/AddressableSupport.h"

namespace game {

UpdatedContentsInfo::UpdatedContentsInfo(std::vector<Content::Missing> entries) : Entries(std::move(entries)) {
    for (auto& entry : Entries) TotalSize += entry.size;
}

Task<> AddressableSupport::InitializeAsync(std::string remoteHostUrl) {
    while (remoteHostUrl.ends_with('/')) remoteHostUrl.pop_back();
    _remoteHostUrl = std::move(remoteHostUrl);
    co_return;
}

Task<bool> AddressableSupport::LoadRemoteCatalog() {
    return content->LoadCatalog(_remoteHostUrl + "/Android/catalog_latest.json");
}

Task<CatalogCheckResult> AddressableSupport::CheckCatalogForUpdateAsync() {
    std::optional<bool> hasNew = co_await content->HasNewCatalog();
    if (!hasNew) co_return CatalogCheckResult::Failed;
    co_return *hasNew ? CatalogCheckResult::UpdateAvailable : CatalogCheckResult::NoUpdateAvailable;
}

Task<CatalogUpdateResult> AddressableSupport::UpdateCatalogAsync() {
    co_return co_await LoadRemoteCatalog() ? CatalogUpdateResult::Succeeded : CatalogUpdateResult::Failed;
}

Task<UpdatedContentsInfo> AddressableSupport::GetUpdatedFilesInfoAsync(FileList files) {
    auto isAsked = [&](std::string_view address) {
        return !files || std::ranges::any_of(*files, [&](auto& part) { return address.find(part) != address.npos; });
    };
    co_return UpdatedContentsInfo(content->MissingFor(isAsked));
}

UpdatedContentsInfo AddressableSupport::GetUpdatedContentsInfoByKey(std::string_view label) const {
    return UpdatedContentsInfo(content->MissingForLabel(label));
}

}  // namespace game
