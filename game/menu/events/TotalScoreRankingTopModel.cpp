#include "game/menu/events/TotalScoreRankingTopModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenEvent.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TotalScoreRankingTopModel>(); });

void TotalScoreRankingTopModel::ChooseRanking() {
    if (const auto event = FindEvent()) _shared->Of<ChosenEvent>().id = event->id;
}

std::vector<EventReward> TotalScoreRankingTopModel::GetRewards(const EventEntity& event) const {
    std::vector<EventReward> rewards;
    const auto rules = GetMasterSubSystem().totalScoreRankingEvents.GetById(event.id);
    if (!rules) return rewards;
    for (const auto& row : GetMasterSubSystem().totalScoreRankingPointRewards.GetByGroupId(rules->point_reward_id))
        rewards.push_back({row->point_threshold, {row->type, row->object_id, uint32_t(row->count)}});
    return rewards;
}

EventMissionCount TotalScoreRankingTopModel::CountMissions() const {
    EventMissionCount count;
    if (const auto event = FindEvent())
        for (const auto& row : GetMasterSubSystem().totalScoreRankingMissions.GetByEventId(event->id))
            Count(row->mission_id, 0, count);
    return count;
}

std::string TotalScoreRankingTopModel::GetFirstSong(const EventEntity& event) const {
    const auto songs = GetMasterSubSystem().totalScoreRankingMusics.GetByEventId(event.id);
    return songs.empty() ? "" : songs.front()->music_id;
}

}  // namespace game
