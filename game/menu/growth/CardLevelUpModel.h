// Raises a card's level.
#pragma once

#include "game/menu/growth/TrainingModel.h"

namespace game {

class CardLevelUpModel : public TrainingModel {
  public:
    int GetPower() const { return _player->GetOwnedCardPower(CardId()); }
    int GetPowerAfter() { return _player->GetCardPower(CardId(), Plan().LevelAfter()); }

  private:
    GrowthCalculator Describe(const Card& card, const CardEntity& row) const override;
    Task<bool> SendAsync(std::vector<ItemCosts> costs) override {
        return _growth->EnhanceAsync(CardId(), std::move(costs));
    }
};

}  // namespace game
