#include "game/menu/parts/MenuRewardService.h"

#include "game/Installer.h"
#include "game/menu/parts/SelectedArtist.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<MenuRewardService>(); });

SceneId MenuRewardService::GetGainedObjectsPopupScene() const {
    const size_t count = _player->GainedObjects.size();
    return count == 0 ? SceneId() : count == 1 ? "M60_03" : "M60_04";
}

std::vector<GainedObject> MenuRewardService::BuildRewardRows(const std::string& type, const std::string& id,
                                                             int count) const {
    if (type != ConstantList::OBJECT_GROUP) return {{type, id, uint32_t(count)}};
    std::vector<GainedObject> rewards;
    for (const auto& object : _master->groupObjects.GetByGroupId(id))
        rewards.push_back({object->type, object->object_id, uint32_t(object->count)});
    return rewards;
}

std::vector<GainedObject> MenuRewardService::BuildMissionRewardRows(const RowPtr<MissionEntity>& mission) const {
    if (!mission) return {};
    return BuildRewardRows(mission->reward_type, mission->reward_id, mission->reward_count);
}

std::string MenuRewardService::GetMissionDeadlineText(const Mission& mission) const {
    const auto row = _master->missions.GetById(mission.missionId);
    if (!row) return "";
    const bool isOwn =
        row->beginner_days > 0 || row->category == ConstantList::MISSION_DAILY;  // each player's ends at another time
    const auto end = GameUtility::TryParseDate(isOwn ? mission.deadline : row->close_at);
    if (!end) return "";
    const auto [key, number] = GameUtility::GetRemainingTime(*end);
    return _texts->GetText(key, TextArguments{number});
}

bool MenuRewardService::HasUnreceivedRankReward() const {
    const auto artist = _player->FindCharacter(_shared->Of<ChosenArtist>().id.Get());
    return artist && artist->lastRewardRank < artist->rank;
}

}  // namespace game
