#include "game/menu/parts/LoginFollowUpService.h"

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/app/ShownNews.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LoginFollowUpService>(); });

Task<bool> LoginFollowUpService::ShowMaintenanceNotice(Maintenance maintenance, std::string dialogKey) {
    const auto& types = maintenance.types;
    if (std::ranges::find(types, Maintenance::Type_Normal) == types.end() || maintenance.message.empty())
        co_return false;
    const auto open = GameUtility::TryParseDate(maintenance.openAt),
               close = GameUtility::TryParseDate(maintenance.closeAt);
    const DateTime now = GameUtility::GetNow();
    if (!open || !close || *open < now || *close < now) co_return false;

    const DateTime start = open->ToLocal(), end = close->ToLocal();
    const std::string endText =
        start.Date() == end.Date() ? *Format("{0:HH:mm}", end) : GameUtility::FormatDateTime(end);
    co_await _presenter->ShowCommonDialogAsync(std::move(dialogKey),
                                               {maintenance.message, GameUtility::FormatDateTime(start), endText});
    co_return true;
}

Task<SceneId> LoginFollowUpService::GetStartScene() {
    _shared->Of<ShownNews>().ids = GetSkippedNews();
    PreloadItemIcons();
    if (!co_await _bonuses->GetLoginBonusesAsync()) co_return SceneId::None;
    co_return _bonuses->LoginBonuses.empty() ? "M02_01" : "M19_02";
}

void LoginFollowUpService::PreloadItemIcons() {
    _itemIcons.clear();
    for (const auto& item : _assets->AssetItem.GetAll())
        if (!item->icon_s.empty()) _itemIcons.push_back(Pictures::Load(item->icon_s));
}

// ---- The first entry of the list is the day that the others belong to.

namespace {
std::string Today() { return *Format("{0:yyyy-MM-dd}", GameUtility::GetGameDate()); }
}  // namespace

std::vector<std::string> LoginFollowUpService::GetSkippedNews() {
    std::vector<std::string> news = PlayerPrefsKeys::GetStringList(PlayerPrefsKeys::MENU_HOME_NEWS);
    if (news.empty() || news.front() != Today()) return {};
    news.erase(news.begin());
    return news;
}

void LoginFollowUpService::SkipNews(const std::string& id) {
    std::vector<std::string> news = GetSkippedNews();
    if (std::ranges::find(news, id) != news.end()) return;
    news.insert(news.begin(), Today());
    news.push_back(id);
    PlayerPrefsKeys::SetStringList(PlayerPrefsKeys::MENU_HOME_NEWS, news, true);
}

}  // namespace game
