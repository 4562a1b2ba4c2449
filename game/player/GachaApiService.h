// Draws: which are open, what they give, and drawing.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

struct Gacha {
    // One way of drawing, as far as this player has used it.
    struct Detail {
        std::string detailId;
        int isLimit = 0;  // 1: used up
        int playCount = 0;
        FIELDS(Detail, (), detailId, isLimit, playCount)
    };
    std::string gachaId;
    std::vector<Detail> details;
    FIELDS(Gacha, (), gachaId, details)
};

struct GachaRate {
    struct Reward {
        std::string type, objectId;
        double rate = 0;  // percent of all draws
        FIELDS(Reward, (), type, objectId, rate)
    };
    int rarity = 0;
    double rate = 0;
    std::vector<Reward> rewards;
    FIELDS(GachaRate, (), rarity, rate, rewards)
};

class GachaApiService : public FeatureService {
  public:
    std::vector<Gacha> GachaList;
    std::vector<GachaRate> RateList;  // of the draw asked for last

    Task<bool> GetGachasAsync();
    Task<bool> GetGachaRatesAsync(std::string gachaId);
    Task<bool> PlayGachaAsync(std::string detailId, int playCount, Spending spending);

  private:
    // A draw may end while the player looks at it.
    HandleError ExplainEnd() { return Explain({{"OUT_OF_TERM", "D14_03_01"}}); }
    void ReplaceGachaDetail(const Gacha::Detail& detail);
    void SendAnalytics(const std::string& detailId, int playCount, const Spending& spending);

    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
