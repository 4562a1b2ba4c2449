// Leaves the menu of everything for another screen, with no page left open in between.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/PlayerDataService.h"

namespace game {

class OtherMenuModel : public ScreenPresenter {
  public:
    // A first run is finished first; only home belongs to it.
    bool CanJumpTo(const SceneId& screen) const { return screen == "M02_01" || !_player->IsInTutorial(); }
    Task<> JumpAsync(SceneId screen, bool keepsMusic);
    Task<> OpenExchangeAsync();   // it takes the menu's place above the page
    Task<> ReturnToTitleAsync();  // asks first
    void Return();

  private:
    void PlayHomeMusic();
    // Home shows again what it showed: nothing has happened meanwhile.
    void SkipHomeRefresh();

    Inject<PlayerDataService> _player;
};

}  // namespace game
