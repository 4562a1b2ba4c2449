// The exchange shop: items the player has for products.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

class ExchangeApiService : public FeatureService {
  public:
    Task<bool> ExchangeAsync(std::string exchangeProductId, int count);

  private:
    BaseCount<uint32_t> BuildConsumeItemCount(const std::string& productId, int count) const;
    void SendExchangeAnalytics(const ExchangeProduct& product, int count, uint32_t spent);

    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
