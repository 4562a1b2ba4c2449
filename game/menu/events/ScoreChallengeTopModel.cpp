#include "game/menu/events/ScoreChallengeTopModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ScoreChallengeTopModel>(); });

uint64_t ScoreChallengeTopModel::GetReached() const {
    int best = 0;
    if (const auto event = FindEvent())
        for (const auto& song : _player->PlayerState.Get()->scoreChallengeMusic)
            if (song->eventId == event->id) best = std::max(best, song->highScore);
    return uint64_t(best);
}

std::vector<EventReward> ScoreChallengeTopModel::GetRewards(const EventEntity& event) const {
    std::vector<EventReward> rewards;
    const auto songs = GetMasterSubSystem().scoreChallengeMusics.GetByEventId(event.id);
    if (songs.empty()) return rewards;
    for (const auto& row : GetMasterSubSystem().scoreChallengeScoreRewards.GetByGroupId(songs.front()->score_reward_id))
        rewards.push_back({row->score_threshold, {row->type, row->object_id, uint32_t(row->count)}});
    return rewards;
}

EventMissionCount ScoreChallengeTopModel::CountMissions() const {
    EventMissionCount count;
    if (const auto event = FindEvent())
        for (const auto& row : GetMasterSubSystem().scoreChallengeMissions.GetByEventId(event->id))
            Count(row->mission_id, row->bonus_rate, count);
    return count;
}

std::string ScoreChallengeTopModel::GetFirstSong(const EventEntity& event) const {
    const auto songs = GetMasterSubSystem().scoreChallengeMusics.GetByEventId(event.id);
    return songs.empty() ? "" : songs.front()->music_id;
}

}  // namespace game
