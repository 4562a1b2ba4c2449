#include "game/menu/home/AnnouncementPopupModel.h"

#include "game/Installer.h"
#include "game/app/ShownNews.h"
#include "game/menu/parts/HomeVisit.h"
#include "game/menu/parts/LoginFollowUpService.h"
#include "game/menu/parts/MenuUiUtility.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<AnnouncementPopupModel>(); });

RecordPtr<Announcement> AnnouncementPopupModel::SelectNextAnnouncement() {
    auto& seen = _shared->Of<ShownNews>().ids;
    const auto isNew = [&seen](const auto& news) { return std::ranges::find(seen, news->id) == seen.end(); };
    const auto next = std::ranges::find_if(_home->Announcements, isNew);
    if (next == _home->Announcements.end()) return nullptr;
    _current = *next;
    seen.push_back(_current->id);
    return _current;
}

Task<> AnnouncementPopupModel::CloseAsync(bool skipToday) {
    // Home gets the focus back, but nothing has changed there.
    _shared->Of<HomeVisit>().skipsRequest = GetLayerSceneId(0) == "M02_01";
    if (skipToday && _current) LoginFollowUpService::SkipNews(_current->id);
    return CloseLayerAsync();
}

Task<> AnnouncementPopupModel::JumpAsync(bool skipToday) {
    const RecordPtr<Announcement> news = _current;
    const bool isOutside = news->linkType == "externalUrl";
    if (!isOutside) PlayTap();
    co_await CloseAsync(skipToday);
    if (!MenuUiUtility::HasTarget(*news)) co_return;
    if (isOutside) OpenUrl(news->link);
    else co_await NavigateAsync(SceneId(news->link));
}

}  // namespace game
