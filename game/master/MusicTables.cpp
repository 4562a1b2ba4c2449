#include "game/master/MusicTables.h"

#include "game/GameUtility.h"
#include "game/master/Period.h"

namespace game {

namespace {

template <class Row>
Rows<Row> SortedBy(int Row::*number, Rows<Row> rows) {
    std::ranges::stable_sort(rows, {}, [=](auto& row) { return (*row).*number; });
    return rows;
}

}  // namespace

Rows<MusicEntity> MusicList::GetByNowTime() const {
    return FindAll([now = GameUtility::GetNow()](const MusicEntity& music) {
        return IsWithinPeriod(now, music.open_at, music.close_at);
    });
}

RowPtr<MusicLevelEntity> MusicLevelList::GetByLevel(std::string_view musicId, std::string_view level) const {
    return FindFirst([&](const MusicLevelEntity& row) { return row.music_id == musicId && row.level == level; });
}

Rows<EventEntity> EventList::GetByNowTime() const {
    return FindAll([now = GameUtility::GetNow()](const EventEntity& event) {
        return !event.open_at.empty() && !event.close_at.empty() && IsWithinPeriod(now, event.open_at, event.close_at);
    });
}

Rows<ScenarioEntity> ScenarioList::GetByNowTime() const {
    return FindAll([now = GameUtility::GetNow()](const ScenarioEntity& scenario) {
        return IsWithinPeriod(now, scenario.open_at, "");
    });
}

Rows<StoryEntity> StoryList::GetByScenarioId(std::string_view scenarioId) const {
    return SortedBy(&StoryEntity::no,
                    FindAll([&](const StoryEntity& story) { return story.scenario_id == scenarioId; }));
}

Rows<StoryEntity> StoryList::GetByEventId(std::string_view eventId) const {
    return SortedBy(&StoryEntity::no, FindAll([&](const StoryEntity& story) { return story.event_id == eventId; }));
}

Rows<GachaEntity> GachaList::GetByNowTime() const {
    return FindAll([now = GameUtility::GetNow()](const GachaEntity& gacha) {
        return gacha.type != "tutorial" && IsWithinPeriod(now, gacha.open_at, gacha.close_at);
    });
}

RowPtr<GachaEntity> GachaList::GetTutorialGacha() const {
    return FindFirst([](const GachaEntity& gacha) { return gacha.type == "tutorial"; });
}

void GachaDetailList::SetPlayed(std::string_view detailId, int isLimit, int playCount) {
    const auto detail = std::ranges::find(*_entities, detailId, &GachaDetailEntity::id);
    if (detail == _entities->end()) return;
    detail->is_limit = isLimit;
    detail->play_count = playCount;
}

std::string GachaRarityList::GetGachaRewardId(std::string_view gachaId, int rarity) const {
    const auto row =
        FindFirst([&](const GachaRarityEntity& row) { return row.gacha_id == gachaId && row.rarity == rarity; });
    return row ? row->gacha_reward_id : "";
}

RowPtr<ExchangeProductEntity> ExchangeProductList::GetById(std::string_view productId, int step) const {
    return FindFirst(
        [&](const ExchangeProductEntity& row) { return row.exchange_product_id == productId && row.step == step; });
}

Rows<RankingRewardEntity> RankingRewardList::GetByGroupId(std::string_view groupId) const {
    return SortedBy(&RankingRewardEntity::rank_threshold,
                    FindAll([&](const RankingRewardEntity& row) { return row.group_id == groupId; }));
}

}  // namespace game
