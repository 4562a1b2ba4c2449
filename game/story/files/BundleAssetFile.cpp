#include "game/story/files/BundleAssetFile.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/data/Crypto.h"
#include "engine/data/Files.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

bool BundleAssetFile::IsCachedOrLocal() const {
    std::error_code ignored;
    const std::string& hash = Info().bundle.hash;
    return !hash.empty() && std::filesystem::exists(AssetBundleInfoManager::CachePath(hash), ignored);
}

Task<bool> BundleAssetFile::DownloadAsync(float patience) {
    if (IsCachedOrLocal()) co_return true;
    const AssetBundleInfo bundle = Info().bundle;
    // A cache on the way may still have the file that the manifest listed before.
    const std::string url =
        FilePathUtil::NormalizeUri(bundle.hash.empty() ? bundle.url : FilePathUtil::AddCacheBustingQuery(bundle.url));
    HttpResult answer =
        co_await OrCancelled(Info().content->http->Send({.url = url, .stallTimeout = patience}), CancelToken(this));
    const bool isWhole = bundle.hash.empty() || ToHex(Sha256(answer.body)) == bundle.hash;
    if (!answer.Succeeded() || !isWhole) {
        LogWarning("WWW load error ", bundle.url, "\n",
                   answer.Succeeded() ? "it isn't the promised file" : answer.error);
        co_return false;
    }
    if (bundle.hash.empty() || !WriteFile(AssetBundleInfoManager::CachePath(bundle.hash), answer.body))
        _download = std::move(answer.body);
    co_return true;
}

Task<> BundleAssetFile::LoadAsync() {
    std::optional<std::string> bytes = std::exchange(_download, {});
    if (!bytes) bytes = ReadFile(AssetBundleInfoManager::CachePath(Info().bundle.hash));
    if (FileType() == AssetFileType::Texture) {
        const auto decode = [bytes = std::move(bytes)]() -> TexturePtr {
            std::optional<Image> image = bytes ? Image::Decode(*bytes) : std::nullopt;
            return image ? std::make_shared<engine::Texture>(std::move(*image), Filter::Scaled) : nullptr;
        };
        const TexturePtr texture = co_await OrCancelled(Workers::Compute(decode), CancelToken(this));
        _picture = texture ? std::make_shared<Sprite>(texture) : Pictures::Load("pictures/missing");
        const auto isHere = [this] { return !_picture->IsLoading(); };
        co_await Until(isHere, CancelToken(this));  // it is drawn as large as it is then
        if (texture) co_return;
    } else if (bytes) {
        _text = std::move(*bytes);
        co_return;
    }
    throw std::runtime_error("LoadResource Error : load from " + Info().bundle.url);
}

void BundleAssetFile::Unload() {
    _picture = nullptr;
    _text.clear();
}

}  // namespace game
