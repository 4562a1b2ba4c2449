#include "game/menu/parts/WebPictures.h"

#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/net/Http.h"
#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<WebPictures>(); });

Task<TexturePtr> WebPictures::Load(std::string url) {
    if (url.empty()) co_return nullptr;
    std::shared_ptr<Entry>& known = _entries[url];
    const bool isNew = !known;
    if (isNew) known = std::make_shared<Entry>();
    const std::shared_ptr<Entry> entry = known;
    entry->lastUse = ++_uses;
    if (!isNew) {
        co_await Until([&entry] { return !entry->isLoading; });
        co_return entry->texture;
    }

    const ScopeGuard loaded([entry] { entry->isLoading = false; });
    constexpr size_t largest = 8 << 20;  // bytes: banners have some hundred thousand
    const auto file = std::make_shared<std::string>();
    const auto take = [file](std::string_view piece) {
        file->append(piece);
        return file->size() <= largest;
    };
    const HttpResult answer = co_await _http->Send({.url = url, .timeout = 20, .sink = take});
    if (answer.Succeeded()) {
        constexpr auto decode = [](const std::string& file) {
            const std::optional<Image> image = Image::Decode(file);
            return image ? MakeLevels(*image, Filter::Scaled) : PictureLevels();
        };
        PictureLevels levels = co_await Workers::Compute([file, decode] { return decode(*file); });
        if (!levels.empty()) entry->texture = std::make_shared<Texture>(std::move(levels), Filter::Scaled);
    }
    if (!entry->texture) {
        LogWarning("The picture ", url, " can't be shown: ", answer.Succeeded() ? "it is none" : answer.error);
        _entries.erase(url);
    }
    ForgetOldest();
    co_return entry->texture;
}

void WebPictures::ForgetOldest() {
    constexpr size_t most = 24;
    if (_entries.size() <= most) return;
    const auto isOlder = [](const auto& a, const auto& b) { return a.second->lastUse < b.second->lastUse; };
    const auto oldest = std::ranges::min_element(_entries, isOlder);
    if (!oldest->second->isLoading) _entries.erase(oldest);
}

}  // namespace game
