// Leaves the menu of everything for another screen, with no page left open in between.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class OtherMenuModel : public ScreenPresenter {
  public:
    Task<> JumpAsync(SceneId screen, bool keepsMusic);
    Task<> OpenExchangeAsync();   // it lies above the present page
    Task<> ReturnToTitleAsync();  // asks first
    void Return();

  private:
    void PlayHomeMusic();
    // Home shows again what it showed: nothing has happened meanwhile.
    void SkipHomeRefresh();
};

}  // namespace game
