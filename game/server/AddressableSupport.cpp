#include "game/server/AddressableSupport.h"

namespace game {

UpdatedContentsInfo::UpdatedContentsInfo(std::vector<Content::Missing> entries) : Entries(std::move(entries)) {
    for (auto& entry : Entries) TotalSize += entry.size;
}

Task<bool> AddressableSupport::LoadRemoteCatalog() {
    std::string host = _remoteHostUrl;
    while (host.ends_with('/')) host.pop_back();
    return content->LoadCatalog(host + "/Android/catalog_latest.json");
}

UpdatedContentsInfo AddressableSupport::GetUpdatedFilesInfo(const std::optional<std::vector<std::string>>& files) const {
    return UpdatedContentsInfo(content->MissingFor([&](std::string_view address) {
        return !files || std::ranges::any_of(*files, [&](auto& part) { return address.find(part) != address.npos; });
    }));
}

UpdatedContentsInfo AddressableSupport::GetUpdatedContentsInfoByLabel(std::string_view label) const {
    return UpdatedContentsInfo(content->MissingForLabel(label));
}

}  // namespace game
