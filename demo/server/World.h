// The tables of the demo world as the server's rules read them, and the master document that the game gets.
#pragma once

#include <filesystem>

#include "demo/server/Rows.h"
#include "engine/data/DateTime.h"

namespace demo {

struct Tables {
    Table<CardRow> cards;
    std::vector<CurveRow> cardLevels, skillLevels, characterRanks;
    std::vector<CardRankRow> cardRanks;
    Table<CardPowerRow> cardStatuses;
    Table<CharacterRow> characters;
    std::vector<BoostRow> characterExpBoosts;
    Table<OrderRow> characterOrders;
    std::vector<OrderStepRow> characterOrderRewards;
    std::vector<RankRewardRow> characterRankRewards;
    Table<CharacterBonusRow> characterStatuses;
    Table<VoiceRow> characterVoices;
    Table<ConstantRow> constants;
    Table<EventRow> events;
    Table<ExchangeRow> exchanges;
    std::vector<ProductRow> exchangeProducts;
    Table<GachaRow> gachas;
    Table<GachaDetailRow> gachaDetails;
    std::vector<GachaRarityRow> gachaRarities;
    std::vector<GachaRewardRow> gachaRewards;
    std::vector<GroupObjectRow> groupObjects;
    Table<ItemRow> items;
    Table<LoginBonusRow> loginBonuses;
    std::vector<LoginBonusRewardRow> loginBonusRewards;
    Table<MissionRow> missions;
    Table<MusicLevelRow> musicLevels;
    Table<MusicRow> music;
    Table<MusicRewardRow> musicMissionRewards;
    std::vector<RankingRewardRow> rankingRewards;
    std::vector<ChallengeMusicRow> scoreChallengeMusic;
    std::vector<ChallengeRewardRow> scoreChallengeScoreRewards;
    Table<RankingEventRow> totalScoreRankingEvents;
    std::vector<RankingMusicRow> totalScoreRankingMusic;
    std::vector<PointBonusRow> totalScoreRankingPointBonuses;
    std::vector<PointRewardRow> totalScoreRankingPointRewards;
    Table<StoryRow> stories;

    std::vector<Reward> start;
    std::vector<LiveRewardRow> liveRewards;
    std::vector<LiveDropRow> liveDrops;
    Table<ComputerPlayerRow> players;
    std::vector<NameRow> forbiddenNames;
    std::vector<VeteranRow> veteran;
    std::vector<VeteranArtistRow> veteranArtists;
    std::vector<VeteranCardRow> veteranCards;
    std::vector<VeteranDeckRow> veteranDecks;
    std::vector<VeteranDrawRow> veteranDraws;
    std::vector<VeteranGiftRow> veteranGifts;
    std::vector<VeteranMissionRow> veteranMissions;
    std::vector<VeteranMusicRow> veteranMusic;
    std::vector<Reward> veteranOwns;
    std::vector<VeteranTradeRow> veteranTrades;
    std::vector<NoticeRow> news, banners, announcements, linkButtons, externalLinks;

    FIELDS(Tables, (), cards, cardLevels, skillLevels, characterRanks, cardRanks, cardStatuses, characters,
           characterExpBoosts, characterOrders, characterOrderRewards, characterRankRewards, characterStatuses,
           characterVoices, constants, events, exchanges, exchangeProducts, gachas, gachaDetails, gachaRarities,
           gachaRewards, groupObjects, items, loginBonuses, loginBonusRewards, missions, musicLevels, music,
           musicMissionRewards, rankingRewards, scoreChallengeMusic, scoreChallengeScoreRewards,
           totalScoreRankingEvents, totalScoreRankingMusic, totalScoreRankingPointBonuses,
           totalScoreRankingPointRewards, stories, start, liveRewards, liveDrops, players, forbiddenNames, veteran,
           veteranArtists, veteranCards, veteranDecks, veteranDraws, veteranGifts, veteranMissions, veteranMusic,
           veteranOwns, veteranTrades, news, banners, announcements, linkButtons, externalLinks)
};

struct World : Tables {
    std::string document;  // the master document as text
    std::string version;   // changes with the document's contents
    std::string day;       // of its calendar, "2026-05-01"

    // `folder` holds master.json and world.json; `webAddress` is where the server's pages are.
    // Throws std::runtime_error when they can't be read.
    static std::shared_ptr<const World> Load(const std::filesystem::path& folder, std::string_view webAddress,
                                             DateTime now);

    const std::string& Text(std::string_view constant) const;
    int Number(std::string_view constant) const;
    double Fraction(std::string_view constant) const;
    int ForRarity(std::string_view constant,
                  int rarity) const;           // of a constant with a number for each rarity
    int PiecesFor(const CardRow& card) const;  // what a card becomes that the player has already

    int MaxCardLevel(int rarity, int rank) const;
    std::string_view NextLevel(std::string_view level) const;  // "level_2" after "level_1"
};

// The highest step of a curve that this experience reaches, and what a step needs.
int StepFor(const std::vector<CurveRow>& curves, std::string_view group, int exp);
int ExpFor(const std::vector<CurveRow>& curves, std::string_view group, int step);

bool IsOpen(std::string_view openAt, std::string_view closeAt, DateTime now);  // an empty end is no limit

// Days of the game begin at 04:00 of the server's clock.
std::string GameDay(DateTime now);          // "2026-05-01"
std::string GameDayThere(DateTime moment);  // on the clock that the moment was written for
std::string GameWeek(DateTime now);         // its first day, a Monday
std::string GameMonth(DateTime now);        // its first day

// Whether something is counted anew, because it was counted last for the day, week or month `kept`, and now it is
// `present`. Both are dates, with or without a time. Only a later one counts: whoever travels west lives a day twice.
bool BeginsAnew(std::string_view present, std::string_view kept, DateTime now);
// A date that a wrong clock has noted: no place on earth is so far ahead.
bool IsMistaken(std::string_view date, DateTime now);
DateTime StartOfDay(std::string_view day);

// "@month+1m-3d" and the like become dates, "{web}" the address of the web pages.
std::string FillIn(std::string_view text, std::string_view webAddress, DateTime now);

int RankIndex(std::string_view rank);  // D 0, C 1, B 2, A 3, S 4

}  // namespace demo
