/*
 * Answers questions about the master data by joining rows through their ids and turning text keys
 * into words. Names and descriptions in rows are keys, so they pass through GetText before they
 * are shown. A missing row gives a harmless result, such as an empty string, 0 or the id itself,
 * instead of an error. Most methods keep nothing between calls; the combo methods are the
 * exception: BuildComboThresholds must run first for a song and difficulty, and GetComboRank and
 * GetAchievedComboMissionIds then work from what it stored.
 */
#include "game/master/MasterUtility.h"

#include <cmath>

namespace game {

using Words = ConstantList;

// ---- Texts

std::string MasterUtility::GetText(std::string_view key, const std::optional<TextArguments>& arguments) const {
    const std::string wanted(key);
    const auto row = _master->texts.GetById(key);
    // The pointer may lead into the row, so row has to stay in scope until the string is copied. A
    // row whose optional text is unset falls through to _textTable like a missing row.
    const std::string* text = row && row->ja ? &*row->ja : _textTable->Find(wanted);
    if (!text || key.empty()) return wanted;
    // No arguments and an empty list differ: the first returns the text untouched, while Name
    // passes an empty list and so still runs FormatList.
    if (!arguments) return *text;
    return FormatList(*text, *arguments).value_or(*text);
}

// The cap itself still prints as a number: with a cap of 9999, 9999 gives "9,999", and 10000 gives
// the overflow text filled with "9,999".
std::string MasterUtility::FormatCount(uint32_t value, uint32_t cap) const {
    if (value > cap) return GetText("UI_TEXT_OVERFLOW", TextArguments{*Format("{0:#,0}", cap)});
    return *Format("{0:#,0}", value);
}

std::string MasterUtility::FormatUsedItemCount(uint32_t value, uint32_t cap) const {
    return GetText("UI_TEXT_USEDITEM", TextArguments{FormatCount(value, cap)});
}

std::string MasterUtility::GetMusicLevelName(int gameLevel) const {
    // Values outside 0 to 3 count as 0. The keys start at 1, so 2 asks for UI_TEXT_MUSIC_LEVEL_3
    // and 7 for UI_TEXT_MUSIC_LEVEL_1.
    const int level = gameLevel >= 0 && gameLevel <= 3 ? gameLevel : 0;
    return Name("UI_TEXT_MUSIC_LEVEL_" + std::to_string(level + 1));
}

// Empty if either the card or its character is missing, so callers need a single test for both
// names.
std::optional<MasterUtility::Names> MasterUtility::NamesOfCard(std::string_view cardId) const {
    const auto card = _master->cards.GetById(cardId);
    const auto character = card ? _master->characters.GetById(card->character_id) : nullptr;
    if (!character) return std::nullopt;
    return Names{Name(card->name), Name(character->name)};
}

// Lines that came with a card name it.
std::string MasterUtility::TitleOfVoice(const CharacterVoiceEntity& voice) const {
    const auto card = _master->cards.GetById(voice.card_id);
    const auto character = _master->characters.GetById(voice.character_id);
    // A missing card or character is passed as an empty string, which keeps the character in the
    // second place.
    return GetText(voice.title, TextArguments{card ? Name(card->name) : "", character ? Name(character->name) : ""});
}

// nameOnly matters for voices and titles alone: a story always carries the release notice, and
// cards, pieces, items and orbs never do. An unknown type or id gives an empty string.
std::string MasterUtility::GetRewardName(std::string_view type, std::string_view id, bool nameOnly) const {
    const auto released = [&](const std::string& name) {
        return nameOnly ? name : GetText("UI_TEXT_RWD_RELEASE", TextArguments{name});
    };
    if (type == Words::OBJECT_CARD || type == Words::OBJECT_PIECE) {
        const auto names = NamesOfCard(id);
        if (!names) return "";
        return GetText(type == Words::OBJECT_CARD ? "UI_TEXT_RWD_CARD_NAME" : "UI_TEXT_PIECE_NAME",
                       TextArguments{names->card, names->character});
    }
    if (type == Words::OBJECT_CHARACTER_VOICE) {
        const auto voice = _master->characterVoices.GetById(id);
        return voice ? released(TitleOfVoice(*voice)) : "";
    }
    if (type == Words::OBJECT_TITLE) {
        const auto title = _master->titles.GetById(id);
        return title ? released(Name(title->name)) : "";
    }
    if (type == Words::OBJECT_STORY) {
        const auto story = _master->stories.GetById(id);
        return story ? GetText("UI_TEXT_RWD_RELEASE", TextArguments{Name(story->name)}) : "";
    }
    if (type == Words::OBJECT_ITEM) {
        const auto item = _master->items.GetById(id);
        return item ? Name(item->name) : "";
    }
    // Orbs are looked up in the client's own master by their type; the id is not used.
    if (type == Words::OBJECT_ORB || type == Words::OBJECT_FREE_ORB || type == Words::OBJECT_PAID_ORB) {
        const auto item = _clientMaster->AssetItem.Get(type);
        return item ? Name(item->name) : "";
    }
    return "";
}

// Cards and stories have no branch here and so get an empty string.
std::string MasterUtility::GetRewardDescription(std::string_view type, std::string_view id) const {
    if (type == Words::OBJECT_CHARACTER_VOICE) {
        const auto voice = _master->characterVoices.GetById(id);
        // Unlike in GetRewardName, a voice without its character gives nothing, because the text
        // needs the character's name.
        const auto character = voice ? _master->characters.GetById(voice->character_id) : nullptr;
        if (!character) return "";
        return GetText("UI_TEXT_VOICE_DETAIL", TextArguments{Name(character->name), TitleOfVoice(*voice)});
    }
    if (type == Words::OBJECT_PIECE) {
        const auto names = NamesOfCard(id);
        return names ? GetText("UI_TEXT_PIECE_DETAIL", TextArguments{names->card, names->character}) : "";
    }
    if (type == Words::OBJECT_TITLE) {
        const auto title = _master->titles.GetById(id);
        return title ? Name(title->description) : "";
    }
    if (type == Words::OBJECT_ITEM) {
        const auto item = _master->items.GetById(id);
        return item ? Name(item->description) : "";
    }
    if (type == Words::OBJECT_ORB || type == Words::OBJECT_FREE_ORB || type == Words::OBJECT_PAID_ORB) {
        const auto item = _clientMaster->AssetItem.Get(type);
        return item ? Name(item->description) : "";
    }
    return "";
}

std::string MasterUtility::GetUnitName(std::string_view unitId) const {
    const auto unit = _master->units.GetById(unitId);
    return unit ? Name(unit->name) : std::string(unitId);
}

std::string MasterUtility::GetStoryUnlockText(std::string_view storyId) const {
    const auto story = _master->stories.GetById(storyId);
    const auto scenario = story ? _master->scenarios.GetById(story->scenario_id) : nullptr;
    return scenario ? GetText("UI_TEXT_STORY_UNLOCK", TextArguments{Name(scenario->name), story->no}) : "";
}

// ---- Cards

CardStatuseEntity MasterUtility::GetCardStatus(std::string_view cardId, int level) const {
    // A fresh row, not one of the table: only the three strengths are filled in, and an unknown
    // card leaves them at their defaults.
    CardStatuseEntity status;
    const auto card = _master->cards.GetById(cardId);
    const auto base = card ? _master->cardStatuses.GetById(card->status_base_id) : nullptr;
    if (!base) return status;
    const auto gain = _master->cardStatuses.GetById(card->status_level_id);
    // Level 1 is the bare base, and lower levels count as 1. With a base of 100 and a gain of 5,
    // level 10 gives 100 + 9 * 5 = 145. Without a gain row steps is 0, which also keeps the lines
    // below from dereferencing gain.
    const int steps = gain ? std::max(0, level - 1) : 0;
    status.performance = base->performance + (steps ? steps * gain->performance : 0);
    status.stamina = base->stamina + (steps ? steps * gain->stamina : 0);
    status.technique = base->technique + (steps ? steps * gain->technique : 0);
    return status;
}

int MasterUtility::GetCardRarity(std::string_view cardId) const {
    const auto card = _master->cards.GetById(cardId);
    return card ? card->rarity : 0;
}

// Takes the maximum, so the order of the rank rows doesn't matter. 0 means an unknown card or a
// rarity without ranks.
int MasterUtility::GetCardMaxRank(std::string_view cardId) const {
    const auto card = _master->cards.GetById(cardId);
    int highest = 0;
    if (card)
        for (const auto& row : _master->cardRanks.GetByRarity(card->rarity)) highest = std::max(highest, row->rank);
    return highest;
}

int MasterUtility::GetCardMaxLevel(int rarity, int rank) const {
    for (const auto& row : _master->cardRanks.GetByRarity(rarity))
        if (row->rank == rank) return row->max_level;
    // Without a matching row the cap is 1, which also holds GetCardLevelForExp at 1 or below.
    return 1;
}

int MasterUtility::GetCardLevelForExp(std::string_view cardLevelId, int exp, int rarity, int rank) const {
    // Experience may suffice for more than the rank allows: level 45 with a cap of 40 gives 40.
    return std::min(_master->cardLevels.GetLevel(cardLevelId, exp), GetCardMaxLevel(rarity, rank));
}

int MasterUtility::ExpOfItem(std::string_view itemId, std::string_view category) const {
    const auto item = _master->items.GetById(itemId);
    // The category must match, so an item for card experience is worth 0 when asked about as skill
    // experience.
    return item && item->category == category ? item->effect_num : 0;
}

// ---- Skills

int MasterUtility::GetSkillMaxLevel(std::string_view skillLevelId) const {
    int highest = 1;
    for (const auto& row : _master->skillLevels.GetByGroupId(skillLevelId)) highest = std::max(highest, row->level);
    return highest;
}

std::optional<TextArguments> MasterUtility::BuildSkillDescriptionArgs(const SkillStatusEntity* status,
                                                                      const SkillStatusEntity* compareTo) const {
    if (!status) return std::nullopt;
    // Compared with itself nothing is strictly better, so nothing is highlighted.
    if (!compareTo) compareTo = status;
    const auto shown = [this](FormatValue value, bool isBetter) -> FormatValue {
        return isBetter ? GetText("UI_COLOR_POSITIVE", TextArguments{value}) : value;
    };
    TextArguments arguments;
    // Effects that are not above 0 get no argument, so the places in the text count only the
    // present ones, in the order duration, score, life. A skill with only a life effect has it in
    // the first place.
    if (status->duration > 0) arguments.push_back(shown(status->duration, compareTo->duration < status->duration));
    if (status->score_mul > 0) {
        // 0.125 becomes 12.5 and then 12, while 0.375 becomes 37.5 and then 38. The highlight
        // compares the unrounded values, so 0.104 against 0.101 is marked although both show 10.
        const int percent = int(std::nearbyintf(status->score_mul * 100.f));  // halves to even
        // The empty argument holds the place, so that a life effect after it doesn't move forward.
        if (percent < 1) arguments.push_back("");
        else arguments.push_back(shown(percent, compareTo->score_mul < status->score_mul));
    }
    if (status->life_add > 0) arguments.push_back(shown(status->life_add, compareTo->life_add < status->life_add));
    return arguments;
}

// ---- Artists

float MasterUtility::GetCharacterTotalBonus(std::string_view characterId, int rank) const {
    const auto character = _master->characters.GetById(characterId);
    const auto base = character ? _master->characterStatuses.GetById(character->status_base_id) : nullptr;
    const auto gain = character ? _master->characterStatuses.GetById(character->status_rank_id) : nullptr;
    if (!base || !gain) return 0;
    const float grown = gain->total_bonus * float(rank - 1);
    // Rank 1 is the bare base, and the cap applies to the sum: base 10, gain 2 and rank 6 give 20,
    // or 15 if the maximum is 15.
    return std::min(base->total_bonus + grown, _master->constants.CHARACTER_TOTAL_BONUS_MAX);
}

// ---- Songs

RowPtr<MusicLevelEntity> MasterUtility::LevelRow(std::string_view musicId, int gameLevel) const {
    // The rows hold the difficulty as a name, so the number is converted before the look-up.
    return _master->musicLevels.GetByLevel(musicId, GameUtility::GetGameLevelName(GameLevel(gameLevel)));
}

int MasterUtility::BuildComboThresholds(std::string_view musicId, int gameLevel) {
    // Cleared before the look-up, so that an unknown song leaves rank 0 and not the thresholds of
    // the song before.
    _comboThresholds.clear();
    _currentMusicLevel = LevelRow(musicId, gameLevel);
    if (!_currentMusicLevel) return 0;
    const ConstantList& constants = _master->constants;
    const int full = _currentMusicLevel->max_combo;
    _comboThresholds.push_back(full);
    // Runs from COMBO3 down to COMBO1 to match GetComboRank, which takes the first threshold
    // reached. For 500 notes and percentages of 70, 50 and 30 the list is 500, 350, 250, 150.
    // Fractions are cut off: 70 percent of 333 gives 233.
    for (const int percent : {constants.COMBO3_THRESHOLD, constants.COMBO2_THRESHOLD, constants.COMBO1_THRESHOLD})
        _comboThresholds.push_back(int(full * percent * 0.01));
    return int(_comboThresholds.size());
}

int MasterUtility::GetComboRank(int maxCombo) const {
    const int count = int(_comboThresholds.size());
    for (int i = 0; i < count; ++i)
        if (_comboThresholds[i] <= maxCombo) return count - i;
    return 0;
}

std::vector<std::string> MasterUtility::GetAchievedComboMissionIds(int maxCombo) const {
    if (!_currentMusicLevel) return {};
    const MusicLevelEntity& level = *_currentMusicLevel;
    const std::string* ids[] = {&level.combo1_mission_id, &level.combo2_mission_id, &level.combo3_mission_id,
                                &level.combo4_mission_id};
    std::vector<std::string> achieved;
    // Ranks include those below them: rank 2 yields the first two ids. Difficulties may leave an
    // id empty, and those are skipped.
    for (int i = 0; i < GetComboRank(maxCombo); ++i)
        if (!ids[i]->empty()) achieved.push_back(*ids[i]);
    return achieved;
}

std::vector<std::string> MasterUtility::BuildMusicMissionTypes(int rankIndex, int comboRank) {
    static const std::vector<std::string> combos = {"combo1", "combo2", "combo3", "combo4"};
    static const std::vector<std::string> ranks = {"rankC", "rankB", "rankA", "rankS"};
    // The clamp keeps the end iterator inside the four names. rankIndex 2 with comboRank 1 gives
    // combo1, rankC, rankB.
    std::vector<std::string> types(combos.begin(), combos.begin() + std::clamp(comboRank, 0, 4));
    types.insert(types.end(), ranks.begin(), ranks.begin() + std::clamp(rankIndex, 0, 4));
    return types;
}

// Looks the row up afresh, so it can be asked about another song without disturbing the stored
// thresholds. 0 if there is no such row.
int MasterUtility::GetMaxCombo(std::string_view musicId, int gameLevel) const {
    const auto level = LevelRow(musicId, gameLevel);
    return level ? level->max_combo : 0;
}

int MasterUtility::GetMusicLevelNumber(std::string_view musicId, int gameLevel) const {
    const auto level = LevelRow(musicId, gameLevel);
    return level ? level->music_level : 0;
}

}  // namespace game
