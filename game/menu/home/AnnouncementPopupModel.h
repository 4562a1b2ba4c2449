// What the server wants every player to know: each announcement once after a login, and not again on a day on which the
// player has put it away.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/HomeApiService.h"

namespace game {

class AnnouncementPopupModel : public ScreenPresenter {
  public:
    // Takes the next one. None when all have been seen.
    RecordPtr<Announcement> SelectNextAnnouncement();
    Task<> CloseAsync(bool skipToday);
    // To what it is about: a screen, or a page in the browser.
    Task<> JumpAsync(bool skipToday);

  private:
    Inject<HomeApiService> _home;
    RecordPtr<Announcement> _current;
};

}  // namespace game
