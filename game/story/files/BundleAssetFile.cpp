#include "game/story/files/BundleAssetFile.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/data/Crypto.h"
#include "engine/data/Files.h"

namespace game {

bool BundleAssetFile::IsCachedOrLocal() const {
    std::error_code ignored;
    const std::string& hash = Info().bundle.hash;
    return !hash.empty() && std::filesystem::exists(AssetBundleInfoManager::CachePath(hash), ignored);
}

Task<bool> BundleAssetFile::DownloadAsync(float patience) {
    if (IsCachedOrLocal()) co_return true;
    const AssetBundleInfo bundle = Info().bundle;
    HttpResult answer =
        co_await OrCancelled(Info().content->http->Send({.url = bundle.url, .stallTimeout = patience}), CancelToken(this));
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
    const auto fail = [&] {
        if (FileType() == AssetFileType::Texture) _picture = Pictures::Load("pictures/missing");
        throw std::runtime_error("LoadResource Error : load from " + Info().bundle.url);
    };
    if (!bytes) fail();
    if (FileType() == AssetFileType::Texture) {
        const auto decode = [bytes = std::move(*bytes)]() -> TexturePtr {
            std::optional<Image> image = Image::Decode(bytes);
            return image ? std::make_shared<engine::Texture>(std::move(*image), Filter::Scaled) : nullptr;
        };
        const TexturePtr texture = co_await OrCancelled(Workers::Compute(decode), CancelToken(this));
        if (!texture) fail();
        _picture = std::make_shared<Sprite>(texture);
    } else {
        _text = std::move(*bytes);
    }
}

void BundleAssetFile::Unload() {
    _picture = nullptr;
    _text.clear();
}

}  // namespace game
