#include "game/menu/gacha/GachaLineupModel.h"

#include "game/Installer.h"
#include "game/menu/gacha/ChosenDraw.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GachaLineupModel>(); });

std::vector<LineupRow> GachaLineupModel::BuildRows() const {
    Rows<GachaRewardEntity> featured;
    for (const auto& rarity : _master->gachaRarities.GetByGachaId(_shared->Of<ChosenDraw>().gachaId))
        for (const auto& reward : _master->gachaRewards.GetByGroupId(rarity->gacha_reward_id))
            if (reward->special_card_order != 0) featured.push_back(reward);
    std::ranges::sort(featured, {}, [](const auto& reward) { return reward->special_card_order; });

    std::vector<LineupRow> rows;
    for (const auto& reward : featured) {
        const auto card = _master->cards.GetById(reward->object_id);
        if (card) rows.push_back({card->id, _masterUtility->GetCardMaxRank(card->id)});
    }
    return rows;
}

}  // namespace game
