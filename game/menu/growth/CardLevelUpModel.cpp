#include "game/menu/growth/CardLevelUpModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardLevelUpModel>(); });

GrowthCalculator CardLevelUpModel::Describe(const Card& card, const CardEntity& row) const {
    const MasterSubSystem& master = GetMasterSubSystem();
    const MasterUtility& utility = GetMasterUtility();
    GrowthCalculator plan;
    plan.level = card.level;
    plan.exp = card.exp;
    plan.steps = StepsUpTo(utility.GetCardMaxLevel(row.rarity, card.rank), master.cardLevels, row.level_id);
    for (const char* id : {"ITEM_CARD_EXP_1", "ITEM_CARD_EXP_2", "ITEM_CARD_EXP_3"})
        plan.items.push_back({id, utility.GetCardExpOfItem(id)});
    plan.goldPerExp = master.constants.ENHANCE_CARD_BASE_GOLD;
    return plan;
}

}  // namespace game
