// Live tickets for orbs.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

// Keeps no result of its own: what a purchase changes goes to PlayerDataService, which then tells
// its listeners.
class LiveTicketApiService : public FeatureService {
  public:
    Task<bool> ExchangeLiveTicketsAsync(int ticketCount);

  private:
    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
