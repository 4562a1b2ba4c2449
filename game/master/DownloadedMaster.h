// The document of master data as the server sends it: one list a table.
#pragma once

#include "game/master/CardEntities.h"
#include "game/master/MusicEntities.h"

namespace game {

struct DownloadedMaster {
    std::vector<CardEntity> cards;
    std::vector<CardLevelEntity> cardLevels;
    std::vector<CardRankEntity> cardRanks;
    std::vector<CardStatuseEntity> cardStatuses;
    std::vector<CardTypeEntity> cardTypes;
    std::vector<CharacterEntity> characters;
    std::vector<CharacterExpBoostEntity> characterExpBoosts;
    std::vector<CharacterOrderEntity> characterOrders;
    std::vector<CharacterOrderRewardEntity> characterOrderRewards;
    std::vector<CharacterRankEntity> characterRanks;
    std::vector<CharacterRankRewardEntity> characterRankRewards;
    std::vector<CharacterStatuseEntity> characterStatuses;
    std::vector<CharacterUnitEntity> characterUnits;
    std::vector<CharacterVoiceEntity> characterVoices;
    std::vector<ConstantEntity> constants;
    std::vector<ErrorCodeEntity> errorCodes;
    std::vector<EventEntity> events;
    std::vector<ExchangeEntity> exchanges;
    std::vector<ExchangeProductEntity> exchangeProducts;
    std::vector<GachaEntity> gachas;
    std::vector<GachaDetailEntity> gachaDetails;
    std::vector<GachaRarityEntity> gachaRarities;
    std::vector<GachaRewardEntity> gachaRewards;
    std::vector<GroupObjectEntity> groupObjects;
    std::vector<ItemEntity> items;
    std::vector<LoginBonusEntity> loginBonuses;
    std::vector<LoginBonusRewardEntity> loginBonusRewards;
    std::vector<MissionEntity> missions;
    std::vector<MusicLevelEntity> musicLevels;
    std::vector<MusicEntity> music;
    std::vector<MusicMissionRewardEntity> musicMissionRewards;
    std::vector<RankingRewardEntity> rankingRewards;
    std::vector<ScenarioEntity> scenarios;
    std::vector<ScoreChallengeMissionEntity> scoreChallengeMissions;
    std::vector<ScoreChallengeMusicEntity> scoreChallengeMusic;
    std::vector<ScoreChallengeMusicBonusEntity> scoreChallengeMusicBonuses;
    std::vector<ScoreChallengeScoreRewardEntity> scoreChallengeScoreRewards;
    std::vector<SkillEntity> skills;
    std::vector<SkillLevelEntity> skillLevels;
    std::vector<SkillStatusEntity> skillStatuses;
    std::vector<StoryEntity> stories;
    std::vector<TextEntity> texts;
    std::vector<TitleEntity> titles;
    std::vector<TotalScoreRankingEventEntity> totalScoreRankingEvents;
    std::vector<TotalScoreRankingMissionEntity> totalScoreRankingMissions;
    std::vector<TotalScoreRankingMusicEntity> totalScoreRankingMusic;
    std::vector<TotalScoreRankingPointBonusEntity> totalScoreRankingPointBonuses;
    std::vector<TotalScoreRankingPointRewardEntity> totalScoreRankingPointRewards;
    std::vector<UnitEntity> units;
    FIELDS(DownloadedMaster, (), cards, cardLevels, cardRanks, cardStatuses, cardTypes, characters, characterExpBoosts,
           characterOrders, characterOrderRewards, characterRanks, characterRankRewards, characterStatuses,
           characterUnits, characterVoices, constants, errorCodes, events, exchanges, exchangeProducts, gachas,
           gachaDetails, gachaRarities, gachaRewards, groupObjects, items, loginBonuses, loginBonusRewards, missions,
           musicLevels, music, musicMissionRewards, rankingRewards, scenarios, scoreChallengeMissions,
           scoreChallengeMusic, scoreChallengeMusicBonuses, scoreChallengeScoreRewards, skills, skillLevels,
           skillStatuses, stories, texts, titles, totalScoreRankingEvents, totalScoreRankingMissions,
           totalScoreRankingMusic, totalScoreRankingPointBonuses, totalScoreRankingPointRewards, units)
};

// Any thread. Throws JsonError with the place of the mistake.
std::shared_ptr<DownloadedMaster> ReadMaster(std::string_view text, std::string_view name);

}  // namespace game
