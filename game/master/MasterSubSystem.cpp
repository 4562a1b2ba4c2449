/*
 * Parses the text of a master document and installs its rows in the tables that the game reads.
 * ReadMaster only builds a DownloadedMaster; SetDownloadedMaster then moves each list of that
 * document into its table through SetList, which also drops the table's key index and runs its
 * Initialize hook. The tables change one after another, so whatever runs during an installation
 * sees new rows in the earlier tables and old rows in the later ones.
 */
#include "game/master/MasterSubSystem.h"

#include "engine/core/Log.h"
#include "game/JsonConvertHelper.h"
#include "game/master/DownloadedMaster.h"

namespace game {

// No table changes here, so a document can be parsed in full before anything is replaced.
// SetDownloadedMaster takes its document by value: passing the pointed-to object as it is copies
// all rows, while std::move lets them be handed over.
std::shared_ptr<DownloadedMaster> ReadMaster(std::string_view text, std::string_view name) {
    return std::make_shared<DownloadedMaster>(JsonConvertHelper::Deserialize<DownloadedMaster>(text, name));
}

MasterSubSystem::MasterSubSystem() = default;
MasterSubSystem::~MasterSubSystem() = default;

// The document is this function's own copy, so its lists may be emptied. A list that is empty in
// the document empties its table too; no rows of the earlier document are kept or merged. The
// version is used for the log line alone and is not stored.
void MasterSubSystem::SetDownloadedMaster(const std::string& masterVersion, DownloadedMaster master) {
    cards.SetList(std::move(master.cards));
    cardLevels.SetList(std::move(master.cardLevels));
    cardRanks.SetList(std::move(master.cardRanks));
    cardStatuses.SetList(std::move(master.cardStatuses));
    cardTypes.SetList(std::move(master.cardTypes));
    characters.SetList(std::move(master.characters));
    characterExpBoosts.SetList(std::move(master.characterExpBoosts));
    characterOrders.SetList(std::move(master.characterOrders));
    characterOrderRewards.SetList(std::move(master.characterOrderRewards));
    characterRanks.SetList(std::move(master.characterRanks));
    characterRankRewards.SetList(std::move(master.characterRankRewards));
    characterStatuses.SetList(std::move(master.characterStatuses));
    characterUnits.SetList(std::move(master.characterUnits));
    characterVoices.SetList(std::move(master.characterVoices));
    constants.SetList(std::move(master.constants));
    errorCodes.SetList(std::move(master.errorCodes));
    events.SetList(std::move(master.events));
    exchanges.SetList(std::move(master.exchanges));
    exchangeProducts.SetList(std::move(master.exchangeProducts));
    gachas.SetList(std::move(master.gachas));
    gachaDetails.SetList(std::move(master.gachaDetails));
    gachaRarities.SetList(std::move(master.gachaRarities));
    gachaRewards.SetList(std::move(master.gachaRewards));
    groupObjects.SetList(std::move(master.groupObjects));
    items.SetList(std::move(master.items));
    loginBonuses.SetList(std::move(master.loginBonuses));
    loginBonusRewards.SetList(std::move(master.loginBonusRewards));
    missions.SetList(std::move(master.missions));
    musicLevels.SetList(std::move(master.musicLevels));
    // The document calls this list music, while the table is musics. The same difference returns
    // below for scoreChallengeMusic and totalScoreRankingMusic.
    musics.SetList(std::move(master.music));
    musicMissionRewards.SetList(std::move(master.musicMissionRewards));
    rankingRewards.SetList(std::move(master.rankingRewards));
    scenarios.SetList(std::move(master.scenarios));
    scoreChallengeMissions.SetList(std::move(master.scoreChallengeMissions));
    scoreChallengeMusics.SetList(std::move(master.scoreChallengeMusic));
    scoreChallengeMusicBonuses.SetList(std::move(master.scoreChallengeMusicBonuses));
    scoreChallengeScoreRewards.SetList(std::move(master.scoreChallengeScoreRewards));
    skills.SetList(std::move(master.skills));
    skillLevels.SetList(std::move(master.skillLevels));
    skillStatuses.SetList(std::move(master.skillStatuses));
    stories.SetList(std::move(master.stories));
    texts.SetList(std::move(master.texts));
    titles.SetList(std::move(master.titles));
    totalScoreRankingEvents.SetList(std::move(master.totalScoreRankingEvents));
    totalScoreRankingMissions.SetList(std::move(master.totalScoreRankingMissions));
    totalScoreRankingMusics.SetList(std::move(master.totalScoreRankingMusic));
    totalScoreRankingPointBonuses.SetList(std::move(master.totalScoreRankingPointBonuses));
    totalScoreRankingPointRewards.SetList(std::move(master.totalScoreRankingPointRewards));
    units.SetList(std::move(master.units));
    // Reached only when every SetList has returned, so the line in the log means that the whole
    // document is in place.
    LogDebug("master data ", masterVersion, " is installed");
}

}  // namespace game
