#include "game/menu/home/HomeModel.h"

#include "game/AnalyticsEventSender.h"
#include "game/Installer.h"
#include "game/app/ExternalLinkHelper.h"
#include "game/app/ShownNews.h"
#include "game/menu/parts/ChosenEvent.h"
#include "game/menu/parts/MenuUiUtility.h"
#include "game/rules/EventBonusService.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<HomeModel>(); });

// What lay in front may have ended at the title, a day later.
Task<bool> HomeModel::RequestHomeAsync(bool isLoad) {
    if (std::exchange(_shared->Of<HomeVisit>().skipsRequest, false) && !isLoad) co_return true;
    co_return co_await _home->GetHomeAsync();
}

void HomeModel::Refresh() {
    BuildHomeCards();
    BuildCharacterLines();
    BuildBalloons();
}

// ---- Cards

void HomeModel::BuildHomeCards() {
    _homeCardIds.clear();
    const auto& state = _player->PlayerState.Get();
    if (state->player && !state->player->mainCardId.empty()) {
        _homeCardIds.push_back(state->player->mainCardId);
        for (const int slot : {2, 3, 4}) {
            const auto card = std::ranges::find(state->cards, slot, [](const auto& owned) { return owned->homeSlot; });
            if (card != state->cards.end()) _homeCardIds.push_back((*card)->cardId);
        }
    }
    if (CardIndex() >= _homeCardIds.size()) CardIndex() = 0;
}

const std::string& HomeModel::HomeCardId() const {
    static const std::string none;
    return _homeCardIds.empty() ? none : _homeCardIds[CardIndex()];
}

std::string HomeModel::CardIconId() const {
    const auto assets = GetClientMaster().AssetCard.Get(HomeCardId());
    return assets ? assets->icon_l : "";
}

std::string HomeModel::ArtistName() const {
    const auto card = GetMasterSubSystem().cards.GetById(HomeCardId());
    const auto artist = card ? GetMasterSubSystem().characters.GetById(card->character_id) : nullptr;
    return artist ? GetText(artist->name) : "";
}

void HomeModel::NextHomeCard() {
    if (_homeCardIds.empty()) return;
    CardIndex() = (CardIndex() + 1) % _homeCardIds.size();
    BuildCharacterLines();
}

void HomeModel::BuildCharacterLines() {
    const auto card = GetMasterSubSystem().cards.GetById(HomeCardId());
    if (!card || IsInTutorial()) return _lines.Clear();
    _lines.Load(card->id, GetClientMaster().AssetCharacterLine.GetLines(card->character_id), GameUtility::GetNow());
}

std::string HomeModel::PickCharacterLine() {
    BuildCharacterLines();  // the hour may have changed
    const std::string text = _lines.Pick();
    return text.empty() ? "" : GetText(text);
}

// ---- Banners and links

// In the server's order, which may have sent them a while ago.
Records<Banner> HomeModel::Banners() const {
    if (IsInTutorial()) return {};
    Records<Banner> open = _home->Banners;
    std::erase_if(open, [now = GameUtility::GetNow()](const auto& banner) {
        const auto close = GameUtility::TryParseDate(banner->closeAt);
        return close && *close < now;
    });
    return open;
}

float HomeModel::BannerInterval() const { return std::max(GetMasterSubSystem().constants.HOME_BANNER_TIME, 1.f); }

Task<> HomeModel::OpenBanner(RecordPtr<Banner> banner) {
    if (banner->linkType == "externalUrl") {
        _analytics->SendEvent(JumpHomeAnalyticsEvent(""));
        OpenUrl(banner->link);
    }
    if (banner->linkType != "inApp") co_return;
    PlayTap();
    const SceneId scene(banner->link);
    if (!MenuUiUtility::HasTarget(*banner)) co_return;
    if (!CanOpenEventScreen(scene)) {
        co_await ShowCommonDialogAsync("D50_01_01");
        co_return;
    }
    _analytics->SendEvent(JumpHomeAnalyticsEvent(scene.Name()));
    if (EventBonusService::IsRelationIdScene(scene)) _shared->Of<ChosenEvent>().id = banner->relationId;
    co_await NavigateAsync(scene);
}

bool HomeModel::CanOpenEventScreen(const SceneId& scene) const {
    if (scene == "M50_03") return _events->IsTotalScoreRankingRunning();
    return scene != "M50_04" || _events->IsScoreChallengeRunning();
}

Records<HomeLinkButton> HomeModel::LinkButtons() const {
    Records<HomeLinkButton> open;
    const DateTime now = GameUtility::GetNow();
    for (const auto& button : _home->LinkButtons) {
        const auto from = GameUtility::TryParseDate(button->openAt), to = GameUtility::TryParseDate(button->closeAt);
        if (from && to && *from < now && now < *to) open.push_back(button);
    }
    std::ranges::stable_sort(open, std::greater(), [](const auto& button) { return button->priority; });
    return open;
}

void HomeModel::OpenLink(const std::string& address) {
    if (address.empty()) return;
    _analytics->SendEvent(LinkButtonAnalyticsEvent(address, "home_button"));
    _links->OpenUrlInBrowser(address);
}

// ---- What the buttons say

void HomeModel::BuildBalloons() {
    const DateTime now = GameUtility::GetNow();
    const auto add = [&](std::vector<std::string>& texts, const std::string& key, const std::string& closeAt) {
        const auto close = GameUtility::TryParseDate(closeAt);
        if (key.empty() || (!closeAt.empty() && (!close || *close < now))) return;
        if (std::string text = GetText(key); std::ranges::find(texts, text) == texts.end()) texts.push_back(text);
    };
    for (auto* texts : {&_liveBalloons, &_storyBalloons, &_gachaBalloons}) texts->clear();
    if (IsInTutorial()) return;
    const MasterSubSystem& master = GetMasterSubSystem();
    for (const auto& music : master.musics.GetByNowTime())
        add(_liveBalloons, music->balloon_text, music->balloon_close_at);
    for (const auto& scenario : master.scenarios.GetByNowTime())
        for (const auto& story : master.stories.GetByScenarioId(scenario->id))
            add(_storyBalloons, story->balloon_text, story->balloon_close_at);
    Rows<GachaEntity> draws = master.gachas.GetByNowTime();
    std::ranges::stable_sort(draws, {}, [](const auto& draw) { return draw->sort; });
    for (const auto& draw : draws) add(_gachaBalloons, draw->balloon_text, "");
}

HomeModel::Balloons HomeModel::NextBalloons() {
    const auto pick = [turn = _balloonTurn++](const std::vector<std::string>& texts) {
        return texts.empty() ? "" : texts[turn % texts.size()];
    };
    return {pick(_liveBalloons), pick(_storyBalloons), pick(_gachaBalloons)};
}

int HomeModel::GetFriendBadgeCount() const {
    return IsInTutorial() ? 0 : _home->Badge.friends + _home->Badge.friendApprovals;
}

// ---- What is told once

Task<> HomeModel::ShowMaintenanceNoticeAsync() {
    const Maintenance& notice = _home->Maintenance;
    const bool isForLives = std::ranges::find(notice.types, Maintenance::Type_Game) != notice.types.end();
    const auto open = GameUtility::TryParseDate(notice.openAt), close = GameUtility::TryParseDate(notice.closeAt);
    const DateTime now = GameUtility::GetNow();
    if (!isForLives || _isMaintenanceTold || (open && now < *open) || (close && *close < now)) co_return;
    _isMaintenanceTold = true;
    const std::string openAt = notice.openAt, closeAt = notice.closeAt;
    co_await WaitUntilInputUnblockedAsync();
    co_await _api->ShowMaintenanceNoticeAsync(openAt, closeAt, "D01_05_08", "D01_05_03");
}

bool HomeModel::HasUnseenAnnouncement() const {
    const auto& seen = _shared->Of<ShownNews>().ids;
    return std::ranges::any_of(_home->Announcements,
                               [&](const auto& news) { return std::ranges::find(seen, news->id) == seen.end(); });
}

}  // namespace game
