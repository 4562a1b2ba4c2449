// Content on its way to the device, and what there is to read meanwhile.
#pragma once

#include "game/menu/start/StartModel.h"
#include "game/server/AssetDownloadService.h"

namespace game {

class DownloadModel : public StartModel {
  public:
    enum class Content { FirstLive, Everything };

    // What has arrived already is not fetched again. False: the game returns to its title.
    Task<bool> DownloadAsync(Content content);
    Observable<float> Progress;  // 0 to 1

    // Pages of the table: all in its order, or some of them mixed.
    void LoadPages(std::string_view group, bool isMixed);
    void NextPage();
    std::string PageImage() const { return _pages.empty() ? "" : _pages[_page]->image; }
    std::string PageText() const { return _pages.empty() ? "" : GetText(_pages[_page]->description); }
    // "2 / 3": pages that follow each other with the same picture count as one.
    std::string PictureNumber() const;

  private:
    size_t CountPictures(size_t pages) const;

    Inject<AssetDownloadService> _downloads;
    TutorialPageTable::Rows _pages;
    size_t _page = 0;
};

}  // namespace game
