#include "game/menu/title/DownloadModel.h"

#include "engine/core/Chance.h"
#include "engine/render/Pictures.h"
#include "game/Installer.h"
#include "game/master/ClientMaster.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DownloadModel>(); });

Task<bool> DownloadModel::DownloadAsync(Content content) {
    // The question decides what is fetched.
    if (content == Content::FirstLive) _downloads->GetTutorialDownloadSize();
    else co_await _downloads->GetDownloadSizeAsync();
    if (!co_await _downloads->DownloadUpdatesAsync(Progress)) co_return false;
    Pictures::Forget();
    co_return true;
}

void DownloadModel::LoadPages(std::string_view group, bool isMixed) {
    _page = 0;
    _pages = GetClientMaster().AssetTutorial.GetPages(group);
    if (!isMixed) return;
    std::ranges::shuffle(_pages, Chance());
    constexpr size_t most = 5;
    _pages.resize(std::min(_pages.size(), most));
}

void DownloadModel::NextPage() {
    if (!_pages.empty()) _page = (_page + 1) % _pages.size();
}

std::string DownloadModel::PictureNumber() const {
    const size_t pictures = CountPictures(_pages.size());
    if (pictures < 2) return "";
    return GetText("UI_TEXT_M01_02_02", TextArguments{CountPictures(_page + 1), pictures});
}

size_t DownloadModel::CountPictures(size_t pages) const {
    size_t count = 0;
    for (size_t i = 0; i < pages; ++i)
        if (i == 0 || _pages[i]->image != _pages[i - 1]->image) ++count;
    return count;
}

}  // namespace game
