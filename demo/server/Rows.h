// The rows of the demo world's tables that the server's rules read. Columns have the names of the tables.
#pragma once

#include "demo/server/Records.h"

namespace demo {

template <class Row>
struct Table : std::vector<Row> {
    const Row* Find(std::string_view id) const {
        for (auto& row : *this)
            if (row.id == id) return &row;
        return nullptr;
    }
};

struct Reward {
    std::string type, object_id;
    int count = 0;
    FIELDS(Reward, (), type, object_id, count)
};

struct CardRow {
    std::string id, character_id, unit_id, type, level_id, status_base_id, status_level_id, skill_level_id,
        unlock_voice_id;
    int rarity = 0;
    FIELDS(CardRow, (), id, character_id, unit_id, type, level_id, status_base_id, status_level_id, skill_level_id,
           unlock_voice_id, rarity)
};
struct CurveRow {  // exp at which a level, or an artist's rank, is reached
    std::string group_id;
    int level = 0, rank = 0, exp = 0;
    int Step() const { return level ? level : rank; }
    FIELDS(CurveRow, (), group_id, level, rank, exp)
};
struct CardRankRow {
    int rarity = 0, rank = 0, max_level = 0, piece_count = 0;
    FIELDS(CardRankRow, (), rarity, rank, max_level, piece_count)
};
struct CardPowerRow {
    std::string id;
    int performance = 0, stamina = 0, technique = 0;
    int Sum() const { return performance + stamina + technique; }
    FIELDS(CardPowerRow, (), id, performance, stamina, technique)
};
struct CharacterRow {
    std::string id, rank_id, rank_reward_id, status_base_id, status_rank_id, tutorial_card_id;
    FIELDS(CharacterRow, (), id, rank_id, rank_reward_id, status_base_id, status_rank_id, tutorial_card_id)
};
struct CharacterBonusRow {
    std::string id;
    float total_bonus = 0;
    FIELDS(CharacterBonusRow, (), id, total_bonus)
};
struct BoostRow {
    std::string character_id, open_at, close_at;
    float limited_order_rate = 1;
    FIELDS(BoostRow, (), character_id, open_at, close_at, limited_order_rate)
};
struct OrderRow {
    std::string id, type, character_id, category, counts;
    FIELDS(OrderRow, (), id, type, character_id, category, counts)
};
struct OrderStepRow {
    std::string character_order_id;
    int target = 0, reward_count = 0;
    FIELDS(OrderStepRow, (), character_order_id, target, reward_count)
};
struct RankRewardRow : Reward {
    std::string group_id;
    int rank = 0;
    FIELDS(RankRewardRow, (Reward), group_id, rank)
};
struct VoiceRow {
    std::string id, character_id, comes_with;
    FIELDS(VoiceRow, (), id, character_id, comes_with)
};
struct ConstantRow {
    std::string id, value;
    FIELDS(ConstantRow, (), id, value)
};
struct EventRow {
    std::string id, type, open_at, close_at;
    FIELDS(EventRow, (), id, type, open_at, close_at)
};
struct ExchangeRow {
    std::string id, item_id;
    FIELDS(ExchangeRow, (), id, item_id)
};
struct ProductRow : Reward {
    std::string exchange_product_id, exchange_id;
    int step = 0, need_count = 0, exchange_limit_count = 0;
    FIELDS(ProductRow, (Reward), exchange_product_id, exchange_id, step, need_count, exchange_limit_count)
};
struct GachaRow {
    std::string id, type, open_at, close_at;
    double sr_rate = 0, featured_rate = 0;  // percent
    FIELDS(GachaRow, (), id, type, open_at, close_at, sr_rate, featured_rate)
};
struct GachaDetailRow {
    std::string id, gacha_id, use_type, use_id, reset_type;
    int use_count = 0, lottery_count = 0, is_sr_confirmed = 0, limit_count = 0, max_play_count = 0;
    FIELDS(GachaDetailRow, (), id, gacha_id, use_type, use_id, reset_type, use_count, lottery_count, is_sr_confirmed,
           limit_count, max_play_count)
};
struct GachaRarityRow {
    std::string gacha_id, gacha_reward_id;
    int rarity = 0;
    FIELDS(GachaRarityRow, (), gacha_id, gacha_reward_id, rarity)
};
struct GachaRewardRow {
    std::string group_id, object_id;
    int special_card_order = 0;
    FIELDS(GachaRewardRow, (), group_id, object_id, special_card_order)
};
struct GroupObjectRow : Reward {
    std::string group_id;
    FIELDS(GroupObjectRow, (Reward), group_id)
};
struct ItemRow {
    std::string id, category, open_at, close_at;
    int effect_num = 0;
    FIELDS(ItemRow, (), id, category, open_at, close_at, effect_num)
};
struct LoginBonusRow {
    std::string id, name, type, open_at, close_at, message, banner;
    int priority = 0, beginner_days = 0;
    FIELDS(LoginBonusRow, (), id, name, type, open_at, close_at, message, banner, priority, beginner_days)
};
struct LoginBonusRewardRow : Reward {
    std::string login_bonus_id;
    int day = 0;
    FIELDS(LoginBonusRewardRow, (Reward), login_bonus_id, day)
};
struct MissionRow {
    std::string id, category, type, reward_type, reward_id, close_at, client_param1;
    int target = 0, reward_count = 0, beginner_days = 0;
    FIELDS(MissionRow, (), id, category, type, reward_type, reward_id, close_at, client_param1, target, reward_count,
           beginner_days)
};
struct MusicLevelRow {
    std::string id, music_id, level, combo1_mission_id, combo2_mission_id, combo3_mission_id, combo4_mission_id;
    bool locked = false;
    int unlock_score = 0, max_combo = 0;
    FIELDS(MusicLevelRow, (), id, music_id, level, combo1_mission_id, combo2_mission_id, combo3_mission_id,
           combo4_mission_id, locked, unlock_score, max_combo)
};
struct MusicRow {
    std::string id, open_at, close_at, rank_c_mission_id, rank_b_mission_id, rank_a_mission_id, rank_s_mission_id;
    FIELDS(MusicRow, (), id, open_at, close_at, rank_c_mission_id, rank_b_mission_id, rank_a_mission_id,
           rank_s_mission_id)
};
struct MusicRewardRow : Reward {
    std::string id;
    FIELDS(MusicRewardRow, (Reward), id)
};
struct RankingRewardRow : Reward {
    std::string group_id;
    int rank_threshold = 0;
    FIELDS(RankingRewardRow, (Reward), group_id, rank_threshold)
};
struct ChallengeMusicRow {
    std::string event_id, music_id, score_reward_id;
    FIELDS(ChallengeMusicRow, (), event_id, music_id, score_reward_id)
};
struct ChallengeRewardRow : Reward {
    std::string group_id;
    int score_threshold = 0;
    FIELDS(ChallengeRewardRow, (Reward), group_id, score_threshold)
};
struct RankingEventRow {
    std::string id, ranking_reward_id, point_reward_id;
    FIELDS(RankingEventRow, (), id, ranking_reward_id, point_reward_id)
};
struct RankingMusicRow {
    std::string event_id, music_id;
    FIELDS(RankingMusicRow, (), event_id, music_id)
};
struct PointBonusRow {
    std::string event_id, type, content;
    int rank = 0, bonus_rate = 0;  // tenths of a percent
    FIELDS(PointBonusRow, (), event_id, type, content, rank, bonus_rate)
};
struct PointRewardRow : Reward {
    std::string group_id;
    uint64_t point_threshold = 0;
    FIELDS(PointRewardRow, (Reward), group_id, point_threshold)
};
struct StoryRow {
    std::string id, scenario_id, unlock;
    int no = 0;
    FIELDS(StoryRow, (), id, scenario_id, unlock, no)
};

// Tables of the server alone.
struct LiveRewardRow {
    std::string rank;
    int gold = 0, exp = 0, artist_exp = 0;
    FIELDS(LiveRewardRow, (), rank, gold, exp, artist_exp)
};
struct LiveDropRow : Reward {
    int chance_c = 0, chance_b = 0, chance_a = 0, chance_s = 0;
    FIELDS(LiveDropRow, (Reward), chance_c, chance_b, chance_a, chance_s)
};
struct ComputerPlayerRow {
    uint64_t id = 0;
    std::string name, relation, veteran, card, deck, title, title_2, title_3, profile;
    int level = 0, rank = 0, skill_level = 0, skill = 0;
    FIELDS(ComputerPlayerRow, (), id, name, relation, veteran, card, deck, title, title_2, title_3, profile, level,
           rank, skill_level, skill)
};
struct NameRow {
    std::string id;
    FIELDS(NameRow, (), id)
};
struct VeteranRow {
    std::string name, profile, main_card, support_card;
    int days = 0, bonus_days = 0, festival_points = 0, challenge_score = 0;
    FIELDS(VeteranRow, (), name, profile, main_card, support_card, days, bonus_days, festival_points, challenge_score)
};
struct VeteranArtistRow {
    std::string character_id;
    int exp = 0, live = 0, rank = 0, train = 0, voice = 0, rewarded = 0;
    bool paid = false;
    FIELDS(VeteranArtistRow, (), character_id, exp, live, rank, train, voice, rewarded, paid)
};
struct VeteranCardRow {
    std::string card_id;
    int rank = 0, level = 0, skill_level = 0, home_slot = 0;
    FIELDS(VeteranCardRow, (), card_id, rank, level, skill_level, home_slot)
};
struct VeteranDeckRow {
    std::string name, card_1, card_2, card_3, card_4;
    int no = 0;
    FIELDS(VeteranDeckRow, (), name, card_1, card_2, card_3, card_4, no)
};
struct VeteranDrawRow {
    std::string detail_id;
    int count = 0;
    FIELDS(VeteranDrawRow, (), detail_id, count)
};
struct VeteranGiftRow : Reward {
    std::string message;
    int days = 0;
    bool received = false;
    FIELDS(VeteranGiftRow, (Reward), message, days, received)
};
struct VeteranMissionRow {
    std::string mission_id;
    int progress = 0;
    bool received = false;
    FIELDS(VeteranMissionRow, (), mission_id, progress, received)
};
struct VeteranMusicRow {
    std::string level_id, rank;
    int plays = 0, score = 0, combo = 0, full_combos = 0, all_perfects = 0;
    FIELDS(VeteranMusicRow, (), level_id, rank, plays, score, combo, full_combos, all_perfects)
};
struct VeteranTradeRow {
    std::string exchange_product_id;
    int step = 0, count = 0;
    FIELDS(VeteranTradeRow, (), exchange_product_id, step, count)
};
struct NoticeRow {  // news, banners, announcements and links
    std::string id, tag, sub_tag, open_at, close_at, image, link_type, link, link_button, relation_id, title, text,
        bottom_text, description;
    int priority = 0;
    bool is_redisplay = false;
    FIELDS(NoticeRow, (), id, tag, sub_tag, open_at, close_at, image, link_type, link, link_button, relation_id, title,
           text, bottom_text, description, priority, is_redisplay)
};

}  // namespace demo
