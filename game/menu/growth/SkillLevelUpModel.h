// Raises the level of a card's skill.
#pragma once

#include "game/menu/growth/TrainingModel.h"

namespace game {

class SkillLevelUpModel : public TrainingModel {
  public:
    std::string GetSkillName() const;
    // What the skill will do; what gets better is highlighted.
    std::string GetSkillDetailAfter() { return DescribeSkill(Plan().level, Plan().LevelAfter()); }
    std::string DescribeSkill(int levelBefore, int level) const;

  private:
    GrowthCalculator Describe(const Card& card, const CardEntity& row) const override;
    Task<bool> SendAsync(std::vector<ItemCosts> costs) override {
        return _growth->EnhanceSkillAsync(CardId(), std::move(costs));
    }
};

}  // namespace game
