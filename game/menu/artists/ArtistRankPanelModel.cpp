#include "game/menu/artists/ArtistRankPanelModel.h"

#include "game/Installer.h"
#include "game/menu/parts/BonusText.h"

namespace game {

using namespace std::chrono;

static const Installer installer([](Container& services) { services.Bind<ArtistRankPanelModel>(); });

ArtistRanks ArtistRankPanelModel::Ranks() const {
    const auto artist = _artist->Row();
    return ArtistRanks(artist ? _master->characterRanks.GetByGroupId(artist->rank_id) : Rows<CharacterRankEntity>());
}

std::string ArtistRankPanelModel::TotalBonusText(int rank) const {
    const float percent = _masterUtility->GetCharacterTotalBonus(_artist->Id(), rank) * 100;
    return BonusText(*this, percent);
}

bool ArtistRankPanelModel::IsTotalBonusMax(int rank) const {
    return _masterUtility->GetCharacterTotalBonus(_artist->Id(), rank) >= _master->constants.CHARACTER_TOTAL_BONUS_MAX;
}

ArtistRankPanelModel::Reward ArtistRankPanelModel::MakeReward(const CharacterRankRewardEntity& row) const {
    const std::vector<GainedObject> objects = _rewards->BuildRewardRows(row.type, row.object_id, row.count);
    return {row.rank, objects.empty() ? GainedObject() : objects.front()};
}

std::vector<ArtistRankPanelModel::Reward> ArtistRankPanelModel::NextRewards() const {
    const auto artist = _artist->Row();
    const auto record = _artist->Record();
    if (!artist || !record) return {};
    auto rows = _master->characterRankRewards.GetByGroupId(artist->rank_reward_id);
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->rank; });
    // One that is reached stays until the player has got it.
    std::erase_if(rows, [&](const auto& row) { return row->rank <= std::min(record->rank, record->lastRewardRank); });
    if (rows.empty()) return {};
    std::vector<Reward> rewards{MakeReward(*rows.front())};
    const auto featured = std::ranges::find_if(rows, [](const auto& row) { return row->feature != 0; });
    if (featured != rows.end() && featured != rows.begin()) rewards.push_back(MakeReward(**featured));
    return rewards;
}

std::string ArtistRankPanelModel::MonthlyTermText() const {
    // The month changes with the game's day, at 4 in the morning.
    const year_month_day today = GameUtility::GetGameDate().Date();
    const year_month next = year_month(today.year(), today.month()) + months(1);
    return GetRemainingTimeText(DateTime::Local(int(next.year()), int(unsigned(next.month())), 1, 4));
}

bool ArtistRankPanelModel::HasVoices() const {
    return !_master->characterVoices.GetByCharacterId(_artist->Id()).empty();
}

bool ArtistRankPanelModel::HasNewVoice() const {
    return std::ranges::any_of(_player->GetOwnedCharacterVoices(_artist->Id()),
                               [](const auto& voice) { return voice->isNew; });
}

}  // namespace game
