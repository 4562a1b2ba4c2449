// What home shows: the chosen cards, what waits behind each entry, what is on, and what the game has to tell by itself.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/home/ArtistLines.h"
#include "game/menu/parts/HomeVisit.h"
#include "game/player/HomeApiService.h"

namespace game {

class EventBonusService;
class ExternalLinkHelper;

class HomeModel : public ScreenPresenter {
  public:
    // False when the server hasn't answered; home then shows what it knows.
    Task<bool> RequestHomeAsync(bool isLoad);
    void Refresh();
    // Within the first run home only leads on.
    bool IsInTutorial() const { return _player->IsInTutorial(); }
    Observable<bool>& UiShown() const { return _shared->Of<HomeVisit>().isUiVisible; }

    // ---- The cards that the player has chosen for home, one at a time
    const std::string& HomeCardId() const;
    std::string CardIconId() const;  // the address of its large picture
    std::string ArtistName() const;
    bool HasSeveralCards() const { return _homeCardIds.size() > 1; }
    void NextHomeCard();
    std::string PickCharacterLine();  // empty: there is nothing to say

    // ---- Banners and links that the server gives
    Records<Banner> Banners() const;
    float BannerInterval() const;  // seconds
    Task<> OpenBanner(RecordPtr<Banner> banner);
    Records<HomeLinkButton> LinkButtons() const;
    void OpenLink(const std::string& address);

    // ---- What the buttons say: each has words of its own, and they take turns
    struct Balloons {
        std::string live, story, gacha;
    };
    Balloons NextBalloons();

    int GetFriendBadgeCount() const;
    int GetPresentBadgeCount() const { return IsInTutorial() ? 0 : _home->Badge.gifts; }
    int GetMissionBadgeCount() const { return IsInTutorial() ? 0 : _home->Badge.GetMissionsCount(); }
    int GetStoryBadgeCount() const { return IsInTutorial() ? 0 : _home->Badge.stories; }

    // ---- What is told once
    Task<> ShowMaintenanceNoticeAsync();
    bool HasUnseenAnnouncement() const;

  private:
    size_t& CardIndex() const { return _shared->Of<HomeVisit>().cardIndex; }
    void BuildHomeCards();
    void BuildCharacterLines();
    void BuildBalloons();
    bool CanOpenEventScreen(const SceneId& scene) const;

    Inject<HomeApiService> _home;
    Inject<ApiCallExecutor> _api;
    Inject<PlayerDataService> _player;
    Inject<EventBonusService> _events;
    Inject<ExternalLinkHelper> _links;

    std::vector<std::string> _homeCardIds;
    ArtistLines _lines;
    std::vector<std::string> _liveBalloons, _storyBalloons, _gachaBalloons;
    size_t _balloonTurn = 0;
    bool _isMaintenanceTold = false;
};

}  // namespace game
