// What a live has brought in the event that its song belongs to. Each kind of event has a model of its own.
#pragma once

#include "game/menu/live/LiveResultGrowthModel.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/play/LiveSessionRecord.h"

namespace game {

class EventResultModel : public ScreenPresenter {
  public:
    RowPtr<EventEntity> FindEvent() const { return _growth->FindEvent(); }

    // The popups show next what the event has paid.
    void TakeRewards() { _live->ApplyEventGainedObjects(); }
    SceneId GetGainedObjectsPopupScene() const { return _rewards->GetGainedObjectsPopupScene(); }
    bool HasNewEpisode() const;

    SceneId GetMusicSelectScene() const { return _growth->GetMusicSelectScene(); }

  protected:
    const LiveSessionRecord& Record() const { return *_liveSession; }

    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<LiveApiService> _live;
    Inject<LiveResultGrowthModel> _growth;
    Inject<EventBonusService> _bonuses;

  private:
    Inject<MenuRewardService> _rewards;
};

}  // namespace game
