// Training one card. The costs are built by PlayerDataService.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class CardGrowthApiService : public FeatureService {
  public:
    // The card trained last, for the screens that show what it has gained.
    RecordPtr<Card> CardBefore, CardAfter;

    Task<bool> EnhanceAsync(std::string cardId, std::vector<ItemCosts> items);       // its level
    Task<bool> EnhanceSkillAsync(std::string cardId, std::vector<ItemCosts> items);  // its skill's level
    Task<bool> LimitBreakAsync(std::string cardId, PieceCosts pieces,
                               std::vector<ItemCosts> items);  // its rank

  private:
    template <class Request>
    Task<bool> SendGrowth(std::shared_ptr<Request> request);

    Inject<PlayerDataService> _player;
};

}  // namespace game
