// The menu of all that concerns cards, which opens over home. The pages behind it return to it:
//
//   void OnClickReturn() { _menu->Return({"M15_11"}); }
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class CardMenuModel : public ScreenPresenter {
  public:
    // A change plays its movement when it is for the player to see, and otherwise counts at once.
    Observable<bool>& IsOpen() const;
    void Open() { Change(true); }
    void Close() { Change(false); }
    bool IsAnimated() const;

    // Back when the previous screen is one of these, else home with the menu open.
    void Return(const std::vector<SceneId>& returnable = {});

  private:
    void Change(bool open);
};

}  // namespace game
