// Rows of the master tables about cards, artists, skills, items, units, titles and texts.
// Members are named as in the master document. Names and descriptions are keys of texts.
#pragma once

#include "game/master/MasterTable.h"

namespace game {

// A card and where its numbers come from: the status at level 1 and what each further level adds.
struct CardEntity : EntityBase {
    std::string character_id, unit_id, name;
    int rarity = 0;
    std::string type, level_id, status_base_id, status_level_id, skill_id, skill_level_id, way_of_getting;
    int sort_order = 0;
    std::string line_of_gacha, unlock_voice_id;
    FIELDS(CardEntity, (EntityBase), character_id, unit_id, name, rarity, type, level_id, status_base_id,
           status_level_id, skill_id, skill_level_id, way_of_getting, sort_order, line_of_gacha, unlock_voice_id)
};

// One step of a level curve: the whole experience at which a card reaches the level.
struct CardLevelEntity : EntityGroupBase {
    int level = 0, exp = 0;
    FIELDS(CardLevelEntity, (EntityGroupBase), level, exp)
};

// What a limit break of a rarity gives and takes.
struct CardRankEntity : EntityGroupBase {
    int rarity = 0, rank = 0, max_level = 0, piece_count = 0;
    FIELDS(CardRankEntity, (EntityGroupBase), rarity, rank, max_level, piece_count)
};

// Three strengths; their sum is the power of a card. A whole status, or the gain of one level.
struct CardStatuseEntity : EntityBase {
    int performance = 0, stamina = 0, technique = 0;
    FIELDS(CardStatuseEntity, (EntityBase), performance, stamina, technique)
};

// The icon of a card type.
struct CardTypeEntity : EntityBase {
    std::string type;
    int image_no = 0;
    FIELDS(CardTypeEntity, (EntityBase), type, image_no)
};

// An artist.
struct CharacterEntity : EntityBase {
    std::string name, rank_id, rank_reward_id, status_base_id, status_rank_id, tutorial_card_id;
    int sort_order = 0;
    std::string profile_cv, profile_height, profile_hobby, profile_specialskill, profile_favorite, profile_hate,
        profile_background, profile_gender;
    bool is_set_character = false;
    FIELDS(CharacterEntity, (EntityBase), name, rank_id, rank_reward_id, status_base_id, status_rank_id,
           tutorial_card_id, sort_order, profile_cv, profile_height, profile_hobby, profile_specialskill,
           profile_favorite, profile_hate, profile_background, profile_gender, is_set_character)
};

// A period in which an artist gains more experience from orders.
struct CharacterExpBoostEntity : EntityGroupBase {
    std::string character_id, open_at, close_at;
    float limited_order_rate = 0;
    FIELDS(CharacterExpBoostEntity, (EntityGroupBase), character_id, open_at, close_at, limited_order_rate)
};

// What an artist asks of the player.
struct CharacterOrderEntity : EntityBase {
    std::string name, scene_id, type;
    int sort = 0;
    FIELDS(CharacterOrderEntity, (EntityBase), name, scene_id, type, sort)
};

// One step of an order.
struct CharacterOrderRewardEntity : EntityBase {
    std::string character_order_id;
    int target = 0;
    std::string reward_type;
    int reward_count = 0;
    FIELDS(CharacterOrderRewardEntity, (EntityBase), character_order_id, target, reward_type, reward_count)
};

// The experience at which an artist reaches a rank.
struct CharacterRankEntity : EntityGroupBase {
    int rank = 0, exp = 0;
    FIELDS(CharacterRankEntity, (EntityGroupBase), rank, exp)
};

// What an artist gives at a rank. A featured one is announced as the next highlight.
struct CharacterRankRewardEntity : EntityGroupBase {
    int rank = 0;
    std::string type, object_id;
    int count = 0, feature = 0;
    FIELDS(CharacterRankRewardEntity, (EntityGroupBase), rank, type, object_id, count, feature)
};

// A part of card power that an artist adds: at rank 1, or for each further rank.
struct CharacterStatuseEntity : EntityBase {
    float total_bonus = 0;
    FIELDS(CharacterStatuseEntity, (EntityBase), total_bonus)
};

// Who belongs to a unit; an artist may be in several.
struct CharacterUnitEntity : EntityGroupBase {
    std::string character_id, unit_id;
    FIELDS(CharacterUnitEntity, (EntityGroupBase), character_id, unit_id)
};

// A voice line. The title is a text with places for the names of card and artist.
struct CharacterVoiceEntity : EntityBase {
    std::string character_id, card_id, title, unlock;
    FIELDS(CharacterVoiceEntity, (EntityBase), character_id, card_id, title, unlock)
};

// A card's skill; its strength by level stands in the skill statuses.
struct SkillEntity : EntityBase {
    std::string name, status_id;
    FIELDS(SkillEntity, (EntityBase), name, status_id)
};

// The same curve for skills.
struct SkillLevelEntity : EntityGroupBase {
    int level = 0, exp = 0;
    FIELDS(SkillLevelEntity, (EntityGroupBase), level, exp)
};

// What a skill does at a level. Numbers that are 0 and texts that are empty mean no such effect.
struct SkillStatusEntity : EntityGroupBase {
    int level = 0;
    float duration = 0;
    std::string condition, value1;
    float score_mul = 0, life_add = 0;
    std::string evaluation_boost, status_text_s, status_text_l;
    FIELDS(SkillStatusEntity, (EntityGroupBase), level, duration, condition, value1, score_mul, life_add,
           evaluation_boost, status_text_s, status_text_l)
};

// effect_num is the experience that one item gives.
struct ItemEntity : EntityBase {
    std::string category, scene_id, name, description, open_at, close_at;
    int effect_num = 0, sort = 0;
    FIELDS(ItemEntity, (EntityBase), category, scene_id, name, description, open_at, close_at, effect_num, sort)
};

// A group of artists.
struct UnitEntity : EntityBase {
    std::string name;
    FIELDS(UnitEntity, (EntityBase), name)
};

// A badge for the profile. hide_lock: not listed until the player has it.
struct TitleEntity : EntityBase {
    std::optional<std::string> category;  // an empty one is one, none is not: such a title isn't offered
    std::string name, description, way_of_getting, icon_id;
    int sort = 0, hide_lock = 0;
    FIELDS(TitleEntity, (EntityBase), category, name, description, way_of_getting, icon_id, sort, hide_lock)
};

// A text of the server; it wins over the client's own of the same key.
struct TextEntity : EntityBase {
    std::optional<std::string> ja;  // an empty text is one, none is not
    FIELDS(TextEntity, (EntityBase), ja)
};

// Whether a failed request may be sent again.
struct ErrorCodeEntity : EntityBase {
    bool retryable = false;
    FIELDS(ErrorCodeEntity, (EntityBase), retryable)
};

// A setting of the server as text.
struct ConstantEntity : EntityBase {
    std::string value;
    FIELDS(ConstantEntity, (EntityBase), value)
};

// One reward of a bundle.
struct GroupObjectEntity : EntityGroupBase {
    std::string type, object_id;
    int count = 0;
    FIELDS(GroupObjectEntity, (EntityGroupBase), type, object_id, count)
};

}  // namespace game
