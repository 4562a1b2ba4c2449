#include "game/menu/artists/ArtistRankRewardModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ArtistRankRewardModel>(); });

std::vector<ArtistRankRewardCellData> ArtistRankRewardModel::BuildRows() const {
    const auto artist = _artist->Row();
    const auto record = _artist->Record();
    if (!artist || !record) return {};
    auto rewards = _master->characterRankRewards.GetByGroupId(artist->rank_reward_id);
    std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return reward->rank; });
    std::vector<ArtistRankRewardCellData> rows;
    for (const auto& reward : rewards) {
        const bool isReceived = reward->rank <= record->lastRewardRank;
        rows.push_back({0, reward->rank, {}, isReceived});
        for (GainedObject& object : _rewards->BuildRewardRows(reward->type, reward->object_id, reward->count))
            rows.push_back({1, reward->rank, std::move(object), isReceived});
    }
    return rows;
}

}  // namespace game
