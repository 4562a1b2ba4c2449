// Raises the level of a card's skill.
#pragma once

#include "game/menu/growth/TrainingModel.h"
#include "game/rules/CardSkills.h"

namespace game {

class SkillLevelUpModel : public TrainingModel {
  public:
    // At that level; what is better than before is highlighted.
    CardSkill DescribeSkill(int levelBefore, int level) const;

  private:
    GrowthCalculator Describe(const Card& card, const CardEntity& row) const override;
    Task<bool> SendAsync(std::vector<ItemCosts> costs) override {
        return _growth->EnhanceSkillAsync(CardId(), std::move(costs));
    }

    Inject<CardSkills> _skills;
};

}  // namespace game
