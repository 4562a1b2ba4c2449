// How well a live went, and what its server says about it.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/live/MusicRewardsModel.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/LiveApiService.h"

namespace game {

class LiveResultScoreModel : public ScreenPresenter {
  public:
    const LiveSessionRecord& Record() const { return *_liveSession; }

    // Reports the play, once however often it is asked for. False: the game returns to its title.
    Task<bool> FinishLiveAsync();

    // ---- Afterwards
    bool IsNewRecord() const { return _live->IsNewHighScore; }
    int GetPreviousHighScore() const { return _live->PreviousHighScore; }
    int GetHighScore() const;
    // For what the song's missions have just brought; none when that is nothing.
    SceneId GetGainedObjectsPopupScene() const { return _rewards->GetGainedObjectsPopupScene(); }
    // The list of the song's rewards shows next which of them are new.
    void MarkRewardsFromLiveResult() { _shared->Of<SongRewards>().areFromLive = true; }
    // Tells of a level that this play has opened; empty when there is none.
    std::string GetUnlockedLevelDialogKey() const;

  private:
    Task<> ReturnToTitle();

    Inject<LiveSessionRecord> _liveSession;
    Inject<LiveApiService> _live;
    Inject<MenuRewardService> _rewards;
    Inject<ApiCallExecutor> _executor;
};

}  // namespace game
