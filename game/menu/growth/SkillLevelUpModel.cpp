#include "game/menu/growth/SkillLevelUpModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<SkillLevelUpModel>(); });

GrowthCalculator SkillLevelUpModel::Describe(const Card& card, const CardEntity& row) const {
    const MasterSubSystem& master = GetMasterSubSystem();
    const MasterUtility& utility = GetMasterUtility();
    GrowthCalculator plan;
    plan.level = std::max(card.skillLevel, 1);
    plan.exp = card.skillExp;
    plan.steps = StepsUpTo(utility.GetSkillMaxLevel(row.skill_level_id), master.skillLevels, row.skill_level_id);
    for (const char* id : {"ITEM_SKILL_EXP_1", "ITEM_SKILL_EXP_2", "ITEM_SKILL_EXP_3"})
        plan.items.push_back({id, utility.GetSkillExpOfItem(id)});
    plan.goldPerExp = master.constants.ENHANCE_SKILL_BASE_GOLD;
    return plan;
}

CardSkill SkillLevelUpModel::DescribeSkill(int levelBefore, int level) const {
    DeckCardStatus card(CardId(), _card);
    card.skillLevel = level;
    return _skills->Describe(card, levelBefore);
}

}  // namespace game
