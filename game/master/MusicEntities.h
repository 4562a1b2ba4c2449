// Rows of the master tables about songs, events, stories, draws, missions, login bonuses and exchanges.
// Members are named as in the master document. Names and descriptions are keys of texts.
#pragma once

#include "game/master/MasterTable.h"

namespace game {

// A song. name2 is the title of its introduction, if that differs.
struct MusicEntity : EntityBase {
    std::string name, name2, unit_id, open_at, close_at, new_at, rank_c_mission_id, rank_b_mission_id,
        rank_a_mission_id, rank_s_mission_id, lyrics, composition, arrangement, balloon_text, balloon_close_at;
    int sort = 0;
    FIELDS(MusicEntity, (EntityBase), name, name2, unit_id, open_at, close_at, new_at, rank_c_mission_id,
           rank_b_mission_id, rank_a_mission_id, rank_s_mission_id, lyrics, composition, arrangement, balloon_text,
           balloon_close_at, sort)
};

// A song at one difficulty. max_combo is the number of notes.
struct MusicLevelEntity : EntityBase {
    std::string music_id, level;
    int music_level = 0;
    bool locked = false;
    int unlock_score = 0, max_combo = 0;
    std::string combo1_mission_id, combo2_mission_id, combo3_mission_id, combo4_mission_id;
    FIELDS(MusicLevelEntity, (EntityBase), music_id, level, music_level, locked, unlock_score, max_combo,
           combo1_mission_id, combo2_mission_id, combo3_mission_id, combo4_mission_id)
};

// What reaching a rank or combo in a song gives.
struct MusicMissionRewardEntity : EntityBase {
    std::string type, object_id;
    int count = 0;
    FIELDS(MusicMissionRewardEntity, (EntityBase), type, object_id, count)
};

// Both dates must be there for an event to be open.
struct EventEntity : EntityBase {
    std::string name, type, open_at, close_at, logo_id, image_id;
    FIELDS(EventEntity, (EntityBase), name, type, open_at, close_at, logo_id, image_id)
};

// A chapter of stories.
struct ScenarioEntity : EntityBase {
    std::string name, unit_id, open_at;
    int sort = 0;
    std::string unit_name, image_id1, image_id2, image_id3, image_id4;
    FIELDS(ScenarioEntity, (EntityBase), name, unit_id, open_at, sort, unit_name, image_id1, image_id2, image_id3,
           image_id4)
};

// An episode: of a chapter, or of an event.
struct StoryEntity : EntityBase {
    std::string scenario_id;
    int no = 0;
    std::string name, event_id, balloon_text, balloon_close_at;
    FIELDS(StoryEntity, (EntityBase), scenario_id, no, name, event_id, balloon_text, balloon_close_at)
};

// A draw. The one of type "tutorial" belongs to the first start and is in no list.
struct GachaEntity : EntityBase {
    std::string name, open_at, close_at, type;
    int sort = 0, detail_button = 0;
    std::string balloon_text, introduction;
    FIELDS(GachaEntity, (EntityBase), name, open_at, close_at, type, sort, detail_button, balloon_text, introduction)
};

// One way to draw: what it costs and how many cards it gives. is_limit and play_count are the player's own
// and follow the server's list of draws.
struct GachaDetailEntity : EntityBase {
    std::string gacha_id, use_type, use_id;
    int use_count = 0, lottery_count = 0, is_sr_confirmed = 0, limit_count = 0;
    std::string reset_type;
    int max_play_count = 0, is_limit = 0, play_count = 0;
    FIELDS(GachaDetailEntity, (EntityBase), gacha_id, use_type, use_id, use_count, lottery_count, is_sr_confirmed,
           limit_count, reset_type, max_play_count, is_limit, play_count)
};

// Which pool a draw takes cards of a rarity from.
struct GachaRarityEntity : EntityGroupBase {
    std::string gacha_id;
    int rarity = 0;
    std::string gacha_reward_id;
    FIELDS(GachaRarityEntity, (EntityGroupBase), gacha_id, rarity, gacha_reward_id)
};

// A card in a pool; special_card_order above 0 features it.
struct GachaRewardEntity : EntityGroupBase {
    std::string object_id;
    int special_card_order = 0;
    FIELDS(GachaRewardEntity, (EntityGroupBase), object_id, special_card_order)
};

// A mission; for type "clearGroupMission" the rewards are a bundle.
struct MissionEntity : EntityBase {
    std::string category, name, scene_id, type;
    int target = 0;
    std::string reward_type, reward_id;
    int reward_count = 0;
    std::string close_at;
    int sort = 0, beginner_days = 0;
    std::string client_param1, client_param2;
    FIELDS(MissionEntity, (EntityBase), category, name, scene_id, type, target, reward_type, reward_id, reward_count,
           close_at, sort, beginner_days, client_param1, client_param2)
};

// A calendar of daily presents.
struct LoginBonusEntity : EntityBase {
    int bg_no = 0;
    FIELDS(LoginBonusEntity, (EntityBase), bg_no)
};

// The present of one day; feature 1 highlights it.
struct LoginBonusRewardEntity : EntityBase {
    std::string login_bonus_id;
    int day = 0;
    std::string type, object_id;
    int count = 0, feature = 0;
    FIELDS(LoginBonusRewardEntity, (EntityBase), login_bonus_id, day, type, object_id, count, feature)
};

// A shop and the item it is paid with.
struct ExchangeEntity : EntityBase {
    std::string item_id;
    FIELDS(ExchangeEntity, (EntityBase), item_id)
};

// One step of a product: price and limit may change from step to step.
struct ExchangeProductEntity : EntityGroupBase {
    std::string exchange_product_id;
    int step = 0;
    std::string exchange_id;
    int sort = 0, need_count = 0, exchange_limit_count = 0;
    std::string type, object_id;
    uint32_t count = 0;
    FIELDS(ExchangeProductEntity, (EntityGroupBase), exchange_product_id, step, exchange_id, sort, need_count,
           exchange_limit_count, type, object_id, count)
};

// The lowest rank that still earns a reward.
struct RankingRewardEntity : EntityBase {
    std::string group_id;
    int rank_threshold = 0;
    std::string type, object_id;
    int count = 0;
    FIELDS(RankingRewardEntity, (EntityBase), group_id, rank_threshold, type, object_id, count)
};

// A mission of such an event.
struct ScoreChallengeMissionEntity : EntityGroupBase {
    std::string event_id, mission_id;
    int bonus_rate = 0;
    FIELDS(ScoreChallengeMissionEntity, (EntityGroupBase), event_id, mission_id, bonus_rate)
};

// A song of a score challenge.
struct ScoreChallengeMusicEntity : EntityBase {
    std::string event_id, music_id, bonus_id;
    int bonus_rate = 0;
    std::string score_reward_id;
    FIELDS(ScoreChallengeMusicEntity, (EntityBase), event_id, music_id, bonus_id, bonus_rate, score_reward_id)
};

// A unit whose cards get the song's bonus.
struct ScoreChallengeMusicBonusEntity : EntityGroupBase {
    std::string unit_id;
    FIELDS(ScoreChallengeMusicBonusEntity, (EntityGroupBase), unit_id)
};

// What a score earns.
struct ScoreChallengeScoreRewardEntity : EntityGroupBase {
    int score_threshold = 0;
    std::string type, object_id;
    int count = 0;
    FIELDS(ScoreChallengeScoreRewardEntity, (EntityGroupBase), score_threshold, type, object_id, count)
};

// The rewards of a ranking event.
struct TotalScoreRankingEventEntity : EntityBase {
    std::string spurt_at;
    float spurt_rate = 0;
    std::string ranking_reward_id, point_reward_id;
    FIELDS(TotalScoreRankingEventEntity, (EntityBase), spurt_at, spurt_rate, ranking_reward_id, point_reward_id)
};

// A mission of such an event.
struct TotalScoreRankingMissionEntity : EntityGroupBase {
    std::string event_id, mission_id;
    FIELDS(TotalScoreRankingMissionEntity, (EntityGroupBase), event_id, mission_id)
};

// A song of such an event.
struct TotalScoreRankingMusicEntity : EntityBase {
    std::string event_id, music_id;
    FIELDS(TotalScoreRankingMusicEntity, (EntityBase), event_id, music_id)
};

// What brings more event points: a card at a rank, an artist, or a card type.
struct TotalScoreRankingPointBonusEntity : EntityBase {
    std::string event_id, type, content;
    int rank = 0, bonus_rate = 0;
    FIELDS(TotalScoreRankingPointBonusEntity, (EntityBase), event_id, type, content, rank, bonus_rate)
};

// What a number of points earns.
struct TotalScoreRankingPointRewardEntity : EntityGroupBase {
    int point_threshold = 0;
    std::string type, object_id;
    int count = 0;
    FIELDS(TotalScoreRankingPointRewardEntity, (EntityGroupBase), point_threshold, type, object_id, count)
};

}  // namespace game
