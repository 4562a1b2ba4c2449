// The best players of an event: the one that a screen before has chosen, else the one that is on.
#pragma once

#include "game/menu/events/EventPresenter.h"
#include "game/menu/parts/ChosenEvent.h"
#include "game/player/EventRankingApiService.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/EventBonusService.h"

namespace game {

class EventRankingModel : public EventPresenter {
  public:
    // False: the player has been told why not, and doesn't stay.
    Task<bool> LoadAsync();
    RowPtr<EventEntity> FindEvent() const { return GetMasterSubSystem().events.GetById(_shared->Of<ChosenEvent>().id); }

    const Records<RankingPlayer>& GetPlayers() const { return _ranking->TopPlayers; }
    bool IsMyself(const RankingPlayer& player) const;
    int GetPlace() const { return _ranking->GetMyPlace(); }
    std::string GetUnrankedText() const { return EventPresenter::GetUnrankedText(*_ranking); }

  private:
    Inject<EventRankingApiService> _ranking;
    Inject<PlayerDataService> _player;
    Inject<EventBonusService> _bonuses;
    Inject<ApiCallExecutor> _executor;
};

}  // namespace game
