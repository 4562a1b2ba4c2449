#include "game/menu/events/RankingRewardModel.h"

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/master/MasterSubSystem.h"
#include "game/menu/parts/ChosenEvent.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<RankingRewardModel>(); });

std::vector<RankingRewardRow> RankingRewardModel::BuildRows() const {
    std::vector<RankingRewardRow> rows;
    const MasterSubSystem& master = GetMasterSubSystem();
    const auto rules = master.totalScoreRankingEvents.GetById(_shared->Of<ChosenEvent>().id);
    if (!rules) return rows;
    int from = 1;
    for (const auto& reward : master.rankingRewards.GetByGroupId(rules->ranking_reward_id)) {
        rows.push_back({FormatPlaces(from, reward->rank_threshold),
                        _rewards->BuildRewardRows(reward->type, reward->object_id, reward->count)});
        from = reward->rank_threshold + 1;
    }
    return rows;
}

std::string RankingRewardModel::FormatPlaces(int from, int to) const {
    const std::string first = *Format("{0:#,0}", from), last = *Format("{0:#,0}", to);
    return from == to ? GetText("UI_TEXT_RANKING_RANK", TextArguments{first})
                      : GetText("UI_TEXT_M50_07_05", TextArguments{first, last});
}

}  // namespace game
