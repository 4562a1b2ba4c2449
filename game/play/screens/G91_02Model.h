// The play that is running, for its screen and the dialogs in front of it: opening them, and what their buttons do.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/InGameController.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/screens/GameOverPresenter.h"
#include "game/player/LiveApiService.h"

namespace game {

class G91_02Model : public ScreenPresenter {
  public:
    Ref<InGameController> play;  // set by the play's screen
    bool isRehearsal = false;    // every play: panels to try things out lie over it, and nothing of it counts
    LiveSessionRecord& Record() { return *_liveSession; }

    // Shows the song's card at once and changes to the play behind it.
    Task<> EnterPlay();
    // Its server forgets the live.
    Task<> BeginRehearsal();
    // Opens one of the play's dialogs as soon as nothing else moves. The player gets on without one that can't be built.
    Task<> OpenDialog(SceneId dialog);

    // ---- What the player decides
    Task<> Resume();
    Task<> Retry();   // the song from its beginning
    Task<> Retire();  // leaves without a result
    // Asks first: the play so far is lost.
    Task<> RetryWhenSure();
    Task<> GiveUpWhenSure();
    Task<bool> Continue();  // pays for a new life; false when the player can't
    Task<> LeaveTo(SceneId scene);
    Task<> LeaveToResult();  // a newcomer's first live pays nothing: the first run goes on
    // When a play can't begin, or what comes after it can't be shown: the same once more, or away from it.
    Task<> TryAgain();
    Task<> GiveUp();
    int ContinueCost() const { return _live->PlayId == 0 ? 0 : GetMasterSubSystem().constants.CONTINUE_ORB_COST; }
    int OwnedOrbs() const { return int(_player->GetItemCount("orb")); }

    // Completes the record with how the play went so far.
    void StoreOutcome();
    // A newcomer's first live and a rehearsal pay nothing: no screens follow that tell about it.
    bool HasResult() const { return !_liveSession->isTutorial && !isRehearsal; }
    void KeepCleared() { _live->KeepClearedLive(); }
    // One of the leader's lines, by its field in the table; silent for an empty deck.
    std::string FindVoice(std::string AssetCharacterParam::*line) const;

  private:
    // A play that the server doesn't know of, such as a tutorial, needs nobody's word.
    Task<bool> Ask(std::function<Task<bool>()> request);

    SceneId _unreached;  // that the play should have led to
    Inject<LiveSessionRecord> _liveSession;
    Inject<LiveApiService> _live;
    Inject<PlayerDataService> _player;
    Inject<GameOverPresenter> _gameOver;
};

}  // namespace game
