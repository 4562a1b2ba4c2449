// The master tables about songs, events, stories, draws, missions, login bonuses and exchanges.
#pragma once

#include "game/master/MusicEntities.h"

namespace game {

// GetByNowTime: what is open by the server's clock, both ends included.

class MusicList : public MasterTable<MusicEntity> {
  public:
    Rows<MusicEntity> GetByNowTime() const;
};

class MusicLevelList : public MasterTable<MusicLevelEntity> {
  public:
    ROWS_BY(GetByMusicId, MusicLevelEntity, music_id)
    RowPtr<MusicLevelEntity> GetByLevel(std::string_view musicId,
                                        std::string_view level) const;  // "level_1" ...
};

class MusicMissionRewardList : public MasterTable<MusicMissionRewardEntity> {};

class EventList : public MasterTable<EventEntity> {
  public:
    Rows<EventEntity> GetByNowTime() const;
};

class ScenarioList : public MasterTable<ScenarioEntity> {
  public:
    Rows<ScenarioEntity> GetByNowTime() const;
};

// Episodes come in the order of their numbers.
class StoryList : public MasterTable<StoryEntity> {
  public:
    RowPtr<StoryEntity> GetByStoryId(std::string_view storyId) const { return GetById(storyId); }
    Rows<StoryEntity> GetByScenarioId(std::string_view scenarioId) const;
    Rows<StoryEntity> GetByEventId(std::string_view eventId) const;
};

class GachaList : public MasterTable<GachaEntity> {
  public:
    Rows<GachaEntity> GetByNowTime() const;  // without the tutorial's
    RowPtr<GachaEntity> GetTutorialGacha() const;
};

class GachaDetailList : public MasterTable<GachaDetailEntity> {
  public:
    ROWS_BY(GetbyGachaId, GachaDetailEntity, gacha_id)
    // The player's own values, from the server's list of draws. Nothing else of the master data ever changes.
    void SetPlayed(std::string_view detailId, int isLimit, int playCount);
};

class GachaRarityList : public MasterGroupTable<GachaRarityEntity> {
  public:
    // By draw, whatever the group.
    ROWS_BY(GetByGachaId, GachaRarityEntity, gacha_id)
    Rows<GachaRarityEntity> GetByGroupId(std::string_view gachaId) const override { return GetByGachaId(gachaId); }
    std::string GetGachaRewardId(std::string_view gachaId, int rarity) const;  // empty when there is none
};

class GachaRewardList : public MasterGroupTable<GachaRewardEntity> {};
class MissionList : public MasterTable<MissionEntity> {};
class LoginBonusList : public MasterTable<LoginBonusEntity> {};

class LoginBonusRewardList : public MasterTable<LoginBonusRewardEntity> {
  public:
    ROWS_BY(GetByLoginBonusId, LoginBonusRewardEntity, login_bonus_id)
};

class ExchangeList : public MasterTable<ExchangeEntity> {};

class ExchangeProductList : public MasterGroupTable<ExchangeProductEntity> {
  public:
    RowPtr<ExchangeProductEntity> GetById(std::string_view productId, int step) const;
    ROWS_BY(GetByExchangeId, ExchangeProductEntity, exchange_id)
};

class RankingRewardList : public MasterTable<RankingRewardEntity> {
  public:
    Rows<RankingRewardEntity> GetByGroupId(std::string_view groupId) const;  // the best rank first
};

class ScoreChallengeMissionList : public MasterGroupTable<ScoreChallengeMissionEntity> {
  public:
    ROWS_BY(GetByEventId, ScoreChallengeMissionEntity, event_id)
};

class ScoreChallengeMusicList : public MasterTable<ScoreChallengeMusicEntity> {
  public:
    ROWS_BY(GetByEventId, ScoreChallengeMusicEntity, event_id)
    ROWS_BY(GetByMusicId, ScoreChallengeMusicEntity, music_id)
};

class ScoreChallengeMusicBonusList : public MasterGroupTable<ScoreChallengeMusicBonusEntity> {};
class ScoreChallengeScoreRewardList : public MasterGroupTable<ScoreChallengeScoreRewardEntity> {};
class TotalScoreRankingEventList : public MasterTable<TotalScoreRankingEventEntity> {};

class TotalScoreRankingMissionList : public MasterGroupTable<TotalScoreRankingMissionEntity> {
  public:
    ROWS_BY(GetByEventId, TotalScoreRankingMissionEntity, event_id)
};

class TotalScoreRankingMusicList : public MasterTable<TotalScoreRankingMusicEntity> {
  public:
    ROWS_BY(GetByEventId, TotalScoreRankingMusicEntity, event_id)
    ROWS_BY(GetByMusicId, TotalScoreRankingMusicEntity, music_id)
};

class TotalScoreRankingPointBonusList : public MasterTable<TotalScoreRankingPointBonusEntity> {
  public:
    ROWS_BY(GetByEventId, TotalScoreRankingPointBonusEntity, event_id)
};

class TotalScoreRankingPointRewardList : public MasterGroupTable<TotalScoreRankingPointRewardEntity> {};

}  // namespace game
