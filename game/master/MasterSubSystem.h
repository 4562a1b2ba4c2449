// All master tables of the last document that the server sent.
#pragma once

#include "game/master/CardTables.h"
#include "game/master/ConstantList.h"
#include "game/master/MusicTables.h"

namespace game {

// The document as it arrives: one list a table.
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

class MasterSubSystem {
  public:
    MasterSubSystem();
    ~MasterSubSystem();

    CardList cards;
    CardLevelList cardLevels;
    CardRankList cardRanks;
    CardStatuseList cardStatuses;
    CardTypeList cardTypes;
    CharacterList characters;
    CharacterExpBoostList characterExpBoosts;
    CharacterOrderList characterOrders;
    CharacterOrderRewardList characterOrderRewards;
    CharacterRankList characterRanks;
    CharacterRankRewardList characterRankRewards;
    CharacterStatuseList characterStatuses;
    CharacterUnitList characterUnits;
    CharacterVoiceList characterVoices;
    ConstantList constants;
    ErrorCodeList errorCodes;
    EventList events;
    ExchangeList exchanges;
    ExchangeProductList exchangeProducts;
    GachaList gachas;
    GachaDetailList gachaDetails;
    GachaRarityList gachaRarities;
    GachaRewardList gachaRewards;
    GroupObjectList groupObjects;
    ItemList items;
    LoginBonusList loginBonuses;
    LoginBonusRewardList loginBonusRewards;
    MissionList missions;
    MusicLevelList musicLevels;
    MusicList musics;
    MusicMissionRewardList musicMissionRewards;
    RankingRewardList rankingRewards;
    ScenarioList scenarios;
    ScoreChallengeMissionList scoreChallengeMissions;
    ScoreChallengeMusicList scoreChallengeMusics;
    ScoreChallengeMusicBonusList scoreChallengeMusicBonuses;
    ScoreChallengeScoreRewardList scoreChallengeScoreRewards;
    SkillList skills;
    SkillLevelList skillLevels;
    SkillStatusList skillStatuses;
    StoryList stories;
    TextList texts;
    TitleList titles;
    TotalScoreRankingEventList totalScoreRankingEvents;
    TotalScoreRankingMissionList totalScoreRankingMissions;
    TotalScoreRankingMusicList totalScoreRankingMusics;
    TotalScoreRankingPointBonusList totalScoreRankingPointBonuses;
    TotalScoreRankingPointRewardList totalScoreRankingPointRewards;
    UnitList units;

    // Replaces every table. Rows handed out before stay readable but are in no table any more.
    void SetDownloadedMaster(const std::string& masterVersion, DownloadedMaster master);
};

}  // namespace game
