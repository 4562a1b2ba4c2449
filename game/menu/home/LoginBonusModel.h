// The presents for coming back: one page for each bonus that waits, what matters most first. Each is received when it is
// shown.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/LoginBonusApiService.h"

namespace game {

struct LoginBonusDayCellData {
    std::string kind, objectId, dayText, countText;
    bool isBefore = false, isToday = false, isNext = false;  // received, received now, tomorrow's
    bool isSpecial = false;
};

struct LoginBonusPageData {
    std::string id, nameText, message;
    std::string periodText;                       // none for a bonus that begins anew after its last day
    std::vector<LoginBonusDayCellData> dayCells;  // as many as the screen holds
    int backgroundNo = 0;
    std::string bannerUrl;
};

class LoginBonusModel : public ScreenPresenter {
  public:
    void Build();
    const LoginBonusPageData* Current() const { return _index < _pages.size() ? &_pages[_index] : nullptr; }
    void AdvanceToNextBonus() { ++_index; }
    Task<bool> ReceiveCurrentAsync() { return _bonuses->ReceiveLoginBonusAsync(Current()->id); }

    // The artist of the player's own card hands them over.
    std::string ArtistName() const;
    std::string ArtistPicture() const;

  private:
    LoginBonusPageData BuildPage(const LoginBonus& bonus) const;
    std::string ArtistId() const;

    Inject<LoginBonusApiService> _bonuses;
    Inject<PlayerDataService> _player;
    std::vector<LoginBonusPageData> _pages;
    size_t _index = 0;
};

}  // namespace game
