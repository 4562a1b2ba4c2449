// All master tables of the last document that the server sent.
#pragma once

#include "game/master/CardTables.h"
#include "game/master/ConstantList.h"
#include "game/master/MusicTables.h"

namespace game {

// A declaration is enough although SetDownloadedMaster takes the document by value: only code that
// defines or calls it needs the full type from DownloadedMaster.h.
struct DownloadedMaster;

// The tables are held by value and refilled in place, so a reference to a table outlasts an
// installation, while the rows behind it change.
class MasterSubSystem {
  public:
    MasterSubSystem();
    ~MasterSubSystem();

    // A new table needs its own SetList line in SetDownloadedMaster, or it is never filled from a
    // document. Its row type must also stand in one of the two lists in MasterTable.cpp.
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
    // Also offers single values as plain members, such as CHARACTER_TOTAL_BONUS_MAX, which
    // MasterUtility reads at the time of each calculation.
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
    // MasterUtility keeps one row of this table between calls, and that row stays the earlier
    // document's until its combo thresholds are built again.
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
