#include "game/menu/live/MusicRewardsModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<MusicRewardsModel>(); });

int MusicRewardsModel::GetMaxCombo() const {
    const auto record = _player->FindMusicRecord(Record().musicId, Record().gameLevel);
    return record ? record->maxCombo : 0;
}

int MusicRewardsModel::GetPreviousRank() const {
    int best = GameUtility::GetGameRankIndexByName(_live->PreviousBestRank);
    for (const GameLevel level : {GameLevel::Level_1, GameLevel::Level_2, GameLevel::Level_3, GameLevel::Level_4}) {
        const auto record = level == Record().gameLevel ? nullptr : _player->FindMusicRecord(Record().musicId, level);
        if (record) best = std::max(best, GameUtility::GetGameRankIndexByName(record->bestRank));
    }
    return best;
}

MusicRewardData MusicRewardsModel::BuildReward(const std::string& missionId, std::string condition, int threshold,
                                               int reached, int before) const {
    MusicRewardData data{.condition = std::move(condition), .isAchieved = reached >= threshold};
    data.isNew = IsFromLiveResult() && data.isAchieved && before < threshold;
    if (const auto row = _master->musicMissionRewards.GetById(missionId))
        data.reward = {row->type, row->object_id, uint32_t(row->count)};
    return data;
}

std::vector<MusicRewardData> MusicRewardsModel::BuildRankRewards() const {
    const auto song = _master->musics.GetById(Record().musicId);
    if (!song) return {};
    const std::pair<GameRank, const std::string*> missions[] = {{GameRank::C, &song->rank_c_mission_id},
                                                                {GameRank::B, &song->rank_b_mission_id},
                                                                {GameRank::A, &song->rank_a_mission_id},
                                                                {GameRank::S, &song->rank_s_mission_id}};
    std::vector<MusicRewardData> rewards;
    for (const auto& [rank, id] : missions)
        rewards.push_back(
            BuildReward(*id, GameUtility::GetGameRankName(rank), int(rank), int(GetBestRank()), GetPreviousRank()));
    return rewards;
}

std::vector<MusicRewardData> MusicRewardsModel::BuildComboRewards() const {
    const auto level =
        _master->musicLevels.GetByLevel(Record().musicId, GameUtility::GetGameLevelName(Record().gameLevel));
    if (!level) return {};
    _masterUtility->BuildComboThresholds(Record().musicId, GameUtility::GetGameLevelIndex(Record().gameLevel));
    std::vector<int> thresholds = _masterUtility->GetComboThresholds();
    std::ranges::reverse(thresholds);  // the full combo last
    const std::string* ids[] = {&level->combo1_mission_id, &level->combo2_mission_id, &level->combo3_mission_id,
                                &level->combo4_mission_id};
    std::vector<MusicRewardData> rewards;
    for (size_t i = 0; i < std::min(std::size(ids), thresholds.size()); ++i)
        if (_master->musicMissionRewards.GetById(*ids[i]))
            rewards.push_back(BuildReward(*ids[i], std::to_string(thresholds[i]), thresholds[i], GetMaxCombo(),
                                          _live->PreviousMaxCombo));
    return rewards;
}

}  // namespace game
