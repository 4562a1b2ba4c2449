// How many tickets the next live takes, and what they multiply.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/EventBonusService.h"

namespace game {

class LiveTicketSettingModel : public ScreenPresenter {
  public:
    // At least one as long as the player has any.
    int GetMinCount() const { return std::min(1, GetMaxCount()); }
    int GetMaxCount() const {
        return std::min(GetMasterSubSystem().constants.LIVE_TICKET_CONSUME_LIMIT_COUNT, GetOwnedTicketCount());
    }
    int GetOwnedTicketCount() const { return int(_player->GetLiveTicketCount()); }

    // ---- The number that the player tries out; Commit makes it the live's.
    void Refresh() { SetCount(_liveSession->ticketCount); }
    void SetCount(int count) { _count = std::clamp(count, GetMinCount(), GetMaxCount()); }
    void Commit() { _liveSession->ticketCount = _count; }
    int Count() const { return _count; }
    int RewardRate() const { return _count + 1; }
    // None: the live's song brings no event points.
    std::optional<double> EventPointRate() const;

  private:
    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<EventBonusService> _bonuses;
    int _count = 0;
};

}  // namespace game
