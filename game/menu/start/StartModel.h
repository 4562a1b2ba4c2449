// The ways from the start of the game into its menus, for the screens that lie on them.
#pragma once

#include "game/menu/parts/LoginFollowUpService.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/screens/G91_02Model.h"
#include "game/player/TutorialApiService.h"
#include "game/player/TutorialService.h"

namespace game {

class StartModel : public ScreenPresenter {
  public:
    // The server knows that the player has come that far.
    Task<bool> ReachStepAsync(int step) { return _tutorial->AdvanceTutorialStep(step); }
    // The live that a new player begins with: its own song and cards, and nothing that can be lost.
    Task<> BeginFirstLiveAsync();
    // It waits at home, if its cards don't wait already.
    Task<> GoToFirstDrawAsync();
    // The day's stamps, or home; within the first run its draw. Stays where it is when the server doesn't answer; the
    // player has been told.
    Task<> GoToMenusAsync();

  protected:
    Inject<LiveSessionRecord> _liveSession;
    Inject<TutorialService> _tutorial;
    Inject<TutorialApiService> _tutorialApi;
    Inject<PlayerDataService> _player;

  private:
    void AddFirstCards();

    Inject<LoginFollowUpService> _followUp;
    Inject<LiveApiService> _live;
    Inject<G91_02Model> _play;
};

}  // namespace game
