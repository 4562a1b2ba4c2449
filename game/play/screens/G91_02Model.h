// The play that is running, for its screen and the dialogs in front of it: opening them, and what their buttons do.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/InGameController.h"
#include "game/player/LiveApiService.h"

namespace game {

class G91_02Model : public ScreenPresenter {
  public:
    Ref<InGameController> play;  // set by the play's screen
    LiveSessionRecord& Record() { return *_context->LiveSession; }

    // Opens one of the play's dialogs as soon as nothing else moves.
    Task<> OpenDialog(SceneId dialog);

    // ---- What the player decides
    Task<> Resume();
    Task<> Retry();         // the song from its beginning
    Task<> Retire();        // shows the end without a result
    Task<bool> Continue();  // pays for a new life; false when the player can't
    Task<> LeaveTo(SceneId scene);
    int ContinueCost() const { return _live->PlayId == 0 ? 0 : GetMasterSubSystem().constants.CONTINUE_ORB_COST; }
    int OwnedOrbs() const { return int(_player->GetItemCount("orb")); }

    // Completes the record with how the play went so far.
    void StoreOutcome();

  private:
    // A play that the server doesn't know of, such as a tutorial, needs nobody's word.
    Task<bool> Ask(std::function<Task<bool>()> request);

    Inject<LiveApiService> _live;
    Inject<PlayerDataService> _player;
};

}  // namespace game
