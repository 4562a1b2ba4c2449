// Anything that a player can receive, in words.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/RewardDetails.h"
#include "game/player/PlayerDataService.h"

namespace game {

class ItemDetailModel : public ScreenPresenter {
  public:
    const std::string& GetId() const { return _shared->Of<ChosenReward>().id; }
    const std::string& GetKind() const { return _shared->Of<ChosenReward>().kind; }
    std::string GetName() const { return _masterUtility->GetRewardName(GetKind(), GetId(), true); }
    std::string GetDescription() const { return _masterUtility->GetRewardDescription(GetKind(), GetId()); }
    std::string GetPeriodText() const;  // empty when it stays
};

}  // namespace game
