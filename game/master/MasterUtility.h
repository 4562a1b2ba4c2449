// What the master data says in words and numbers: texts by key, names of rewards, levels, strengths, combo
// ranks.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Container.h"
#include "game/GameUtility.h"
#include "game/master/ClientMaster.h"
#include "game/master/MasterSubSystem.h"
#include "game/master/TextArguments.h"
#include "game/master/TextTable.h"

namespace game {

class MasterUtility {
  public:
    // ---- Texts
    // The server's text of the key, else the game's own, else the key itself. Arguments fill its places; a
    // text whose places don't fit comes back as it stands.
    std::string GetText(std::string_view key, const std::optional<TextArguments>& arguments = std::nullopt) const;
    // With thousands separators; above the cap the text for "more than that".
    std::string FormatCount(uint32_t value, uint32_t cap) const;
    std::string FormatCountInt(int value, int cap) const { return FormatCount(uint32_t(value), uint32_t(cap)); }
    std::string FormatUsedItemCount(uint32_t value, uint32_t cap) const;
    std::string GetMusicLevelName(int gameLevel) const;
    // nameOnly: without the notice that something was unlocked.
    std::string GetRewardName(std::string_view rewardType, std::string_view objectId, bool nameOnly) const;
    std::string GetRewardDescription(std::string_view rewardType, std::string_view objectId) const;
    std::string GetUnitName(std::string_view unitId) const;
    std::string GetStoryUnlockText(std::string_view storyId) const;

    // ---- Cards
    CardStatuseEntity GetCardStatus(std::string_view cardId, int level) const;
    int GetCardRarity(std::string_view cardId) const;
    int GetCardMaxRank(std::string_view cardId) const;
    int GetCardMaxLevel(int rarity, int rank) const;
    int GetCardLevelForExp(std::string_view cardLevelId, int exp, int rarity, int rank) const;
    int GetCardExpOfItem(std::string_view itemId) const { return ExpOfItem(itemId, ConstantList::ITEM_CARD_EXP); }

    // ---- Skills
    int GetSkillMaxLevel(std::string_view skillLevelId) const;
    int GetSkillExpOfItem(std::string_view itemId) const { return ExpOfItem(itemId, ConstantList::ITEM_SKILL_EXP); }
    // What fills the places of a skill's description; better than in `compareTo` is highlighted.
    std::optional<TextArguments> BuildSkillDescriptionArgs(const SkillStatusEntity* status,
                                                           const SkillStatusEntity* compareTo = nullptr) const;

    // ---- Artists: the part of card power that an artist of that rank adds.
    float GetCharacterTotalBonus(std::string_view characterId, int rank) const;

    // ---- Songs. The thresholds are those of the difficulty built last.
    int BuildComboThresholds(std::string_view musicId, int gameLevel);
    int GetComboRank(int maxCombo) const;  // 0 to 4, the full combo
    std::vector<std::string> GetAchievedComboMissionIds(int maxCombo) const;
    std::vector<int> GetComboThresholds() const { return _comboThresholds; }  // the full combo first
    static std::vector<std::string> BuildMusicMissionTypes(int rankIndex, int comboRank);
    int GetMaxCombo(std::string_view musicId, int gameLevel) const;
    int GetMusicLevelNumber(std::string_view musicId, int gameLevel) const;

  private:
    struct Names {
        std::string card, character;
    };
    std::string Name(std::string_view key) const { return GetText(key, TextArguments{}); }
    std::optional<Names> NamesOfCard(std::string_view cardId) const;
    std::string TitleOfVoice(const CharacterVoiceEntity& voice) const;
    int ExpOfItem(std::string_view itemId, std::string_view category) const;
    RowPtr<MusicLevelEntity> LevelRow(std::string_view musicId, int gameLevel) const;

    Inject<MasterSubSystem> _master;
    Inject<ClientMaster> _clientMaster;
    Inject<TextTable> _textTable;
    std::vector<int> _comboThresholds;
    RowPtr<MusicLevelEntity> _currentMusicLevel;
};

}  // namespace game
