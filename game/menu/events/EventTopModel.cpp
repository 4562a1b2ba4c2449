#include "game/menu/events/EventTopModel.h"

#include "game/menu/parts/ChosenSong.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

Task<bool> EventTopModel::LoadAsync() {
    const RowPtr<EventEntity> event = FindEvent();
    if (!event) {
        LeaveClosedEvent();
        co_return false;
    }
    _shownId = event->id;
    if (co_await FetchAsync(event->id) && co_await _missions->GetMissionsAsync("event", true))
        co_return CheckEventOpen();  // it may have ended meanwhile
    if (!_executor->CommonErrorHandled) LeaveClosedEvent();
    co_return false;
}

bool EventTopModel::CheckEventOpen() {
    const auto event = FindEvent();
    if (event && (event->id == _shownId || _shownId.empty())) return true;
    LeaveClosedEvent();
    return false;
}

std::string EventTopModel::GetTimeLeftText() const {
    const auto event = FindEvent();
    const auto end = event ? GameUtility::TryParseDate(event->close_at) : std::nullopt;
    return end ? GetRemainingTimeText(*end) : "";
}

std::vector<EventReward> EventTopModel::BuildRewards() const {
    const auto event = FindEvent();
    if (!event) return {};
    std::vector<EventReward> rewards = GetRewards(*event);
    std::ranges::stable_sort(rewards, {}, &EventReward::threshold);
    for (EventReward& reward : rewards) {
        reward.isReached = reward.threshold <= 0 || GetReached() >= uint64_t(reward.threshold);
        if (!reward.isReached) reward.object = ReplaceOwned(reward.object);
        const auto& [type, id, count] = reward.object;
        reward.name = type == ConstantList::OBJECT_STORY  // for whoever wonders where to read it
                          ? _masterUtility->GetStoryUnlockText(id)
                          : _masterUtility->GetRewardName(type, id, false);
    }
    return rewards;
}

// Events come back with the same rewards. The server pays something else for what nobody needs twice.
GainedObject EventTopModel::ReplaceOwned(const GainedObject& object) const {
    const auto& [type, id, count] = object;
    const MasterSubSystem& master = GetMasterSubSystem();
    if (type == ConstantList::OBJECT_CARD && _player->FindCard(id)) {
        const int pieces = master.constants.CONVERT_PIECE_COUNT(_masterUtility->GetCardRarity(id));
        return {std::string(ConstantList::OBJECT_PIECE), id, count * uint32_t(std::max(0, pieces))};
    }
    const PlayerDataService::State player = _player->PlayerState.Get();
    const auto story = master.stories.GetById(id);
    const auto scenario = story ? Find(player->scenarios, story->scenario_id) : nullptr;
    const bool isOwned = (type == ConstantList::OBJECT_TITLE && Find(player->titles, id)) ||
                         (type == ConstantList::OBJECT_CHARACTER_VOICE && Find(player->characterVoices, id)) ||
                         (type == ConstantList::OBJECT_STORY && scenario && Find(scenario->stories, id));
    if (!isOwned) return object;
    return {std::string(ConstantList::OBJECT_FREE_ORB), "", count * uint32_t(master.constants.CONVERT_OWNED_ORB_COUNT)};
}

void EventTopModel::Count(std::string_view missionId, int bonusRate, EventMissionCount& count) const {
    const auto row = GetMasterSubSystem().missions.GetById(missionId);
    const auto mission =
        std::ranges::find(_missions->Missions, missionId, [](const auto& each) { return each->Key(); });
    if (!row || mission == _missions->Missions.end()) return;
    ++count.total;
    if ((*mission)->progress < row->target) return;
    ++count.achieved;
    count.bonusRate += bonusRate;
    count.hasReward |= (*mission)->receivedAt.empty();
}

EventStory EventTopModel::FindStory() const {
    EventStory found;
    const auto event = FindEvent();
    if (!event) return found;
    for (const auto& story : GetMasterSubSystem().stories.GetByEventId(event->id))
        for (const auto& scenario : _player->PlayerState.Get()->scenarios)
            for (const auto& owned : scenario->stories) {
                if (owned->storyId != story->id || found.isNew) continue;
                found = {scenario->id, owned->playedCount == 0};
            }
    return found;
}

void EventTopModel::ChooseSong() {
    const auto event = FindEvent();
    const std::string song = event ? GetFirstSong(*event) : "";
    if (!song.empty()) _shared->Of<ChosenEventSong>().id = song;
}

}  // namespace game
