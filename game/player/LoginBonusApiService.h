// Presents for coming back, one a day and campaign.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

struct LoginBonusReward {
    int day = 0;
    std::string rewardId;
    int count = 0;
    FIELDS(LoginBonusReward, (), day, rewardId, count)
};

struct LoginBonus {
    std::string id, name;
    std::string type;  // see ConstantList::LOGIN_BONUS_TYPE_REPEAT
    std::string openAt, closeAt, message;
    int priority = 0;
    std::vector<LoginBonusReward> rewards;
    int progress = 0;  // days received before today
    std::string bannerUrl;
    FIELDS(LoginBonus, (), id, name, type, openAt, closeAt, message, priority, rewards, progress, bannerUrl)
};

class LoginBonusApiService : public FeatureService {
  public:
    Records<LoginBonus> LoginBonuses;  // that wait for the player

    Task<bool> GetLoginBonusesAsync();
    Task<bool> ReceiveLoginBonusAsync(std::string id);

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
