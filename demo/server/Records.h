// What the server keeps of a player. The game knows most of these records by the same names.
#pragma once

#include "engine/data/Json.h"

namespace demo {

using namespace engine;

struct Player {
    int64_t id = 0;
    std::string name, lastLogin;
    int totalLoginDays = 0;
    int tutorialStep = 0;  // 1000 and above: the first run is over
    std::string profile, mainCardId, supportCardId, createdAt;
    FIELDS(Player, (), id, name, lastLogin, totalLoginDays, tutorialStep, profile, mainCardId, supportCardId, createdAt)
};

struct Properties {
    uint64_t paidOrb = 0, freeOrb = 0;
    bool operator==(const Properties&) const = default;
    FIELDS(Properties, (), paidOrb, freeOrb)
};

struct Character {
    std::string characterId;
    uint32_t exp = 0;
    int rank = 1;
    int lastRewardRank = 1;  // a rank above it has a reward waiting
    bool operator==(const Character&) const = default;
    FIELDS(Character, (), characterId, exp, rank, lastRewardRank)
};

struct CharacterVoice {
    std::string characterVoiceId;
    bool isNew = true;
    bool operator==(const CharacterVoice&) const = default;
    FIELDS(CharacterVoice, (), characterVoiceId, isNew)
};

struct Card {
    std::string cardId;
    int exp = 0, level = 1, skillExp = 0, skillLevel = 1, rank = 0;
    int homeSlot = 0;  // 2 to 4: also shown on the home screen
    std::string createdAt;
    bool operator==(const Card&) const = default;
    FIELDS(Card, (), cardId, exp, level, skillExp, skillLevel, rank, homeSlot, createdAt)
};

struct Piece {
    std::string cardId;
    int count = 0;
    bool operator==(const Piece&) const = default;
    FIELDS(Piece, (), cardId, count)
};

struct Deck {
    int no = 0;
    std::string cardId1, cardId2, cardId3, cardId4, name;
    std::array<std::string, 4> Cards() const { return {cardId1, cardId2, cardId3, cardId4}; }
    FIELDS(Deck, (), no, cardId1, cardId2, cardId3, cardId4, name)
};

struct Item {
    std::string itemId;
    uint32_t count = 0;
    bool operator==(const Item&) const = default;
    FIELDS(Item, (), itemId, count)
};

struct ExchangeProduct {
    std::string exchangeProductId;
    int activeStep = 0, exchangeCount = 0;
    FIELDS(ExchangeProduct, (), exchangeProductId, activeStep, exchangeCount)
};

struct Music {
    std::string musicLevelId;
    int playedCount = 0, clearedCount = 0;
    std::string bestRank;
    int highScore = 0, maxCombo = 0;
    int fullComboCount = 0, perfectCount = 0;  // plays that ended so
    FIELDS(Music, (), musicLevelId, playedCount, clearedCount, bestRank, highScore, maxCombo, fullComboCount,
           perfectCount)
};

struct MusicMission {
    std::string musicId, level, type;
    bool operator==(const MusicMission&) const = default;
    FIELDS(MusicMission, (), musicId, level, type)
};

struct Title {
    std::string titleId;
    bool isNew = true;
    int slot = 0;  // 1 to 3: worn on the profile
    bool operator==(const Title&) const = default;
    FIELDS(Title, (), titleId, isNew, slot)
};

struct Story {
    std::string storyId;
    int playedCount = 0;
    bool operator==(const Story&) const = default;
    FIELDS(Story, (), storyId, playedCount)
};

struct Scenario {
    std::string id;
    std::vector<Story> stories;
    FIELDS(Scenario, (), id, stories)
};

struct LastPlayed {
    int deckNo = 0;
    FIELDS(LastPlayed, (), deckNo)
};

struct TotalScoreRanking {
    std::string eventId;
    uint64_t totalPoint = 0;
    std::string createdAt;
    FIELDS(TotalScoreRanking, (), eventId, totalPoint, createdAt)
};

struct ScoreChallengeMusic {
    std::string eventId, musicId;
    int highScore = 0;
    std::string createdAt;
    FIELDS(ScoreChallengeMusic, (), eventId, musicId, highScore, createdAt)
};

// The state that the game asks for after every login.
struct PlayerState {
    Player player;
    Properties properties;
    std::vector<Character> characters;
    std::vector<CharacterVoice> characterVoices;
    std::vector<Card> cards;
    std::vector<Piece> pieces;
    std::vector<Deck> decks;
    std::vector<Item> items;
    std::vector<ExchangeProduct> exchangeProducts;
    std::vector<Music> music;
    std::vector<MusicMission> musicMissions;
    std::vector<Title> titles;
    std::vector<Scenario> scenarios;
    LastPlayed lastPlayed;
    std::vector<TotalScoreRanking> totalScoreRankings;
    std::vector<ScoreChallengeMusic> scoreChallengeMusic;
    FIELDS(PlayerState, (), player, properties, characters, characterVoices, cards, pieces, decks, items,
           exchangeProducts, music, musicMissions, titles, scenarios, lastPlayed, totalScoreRankings,
           scoreChallengeMusic)
};

struct GainedObject {
    std::string type, id;
    uint32_t count = 1;
    FIELDS(GainedObject, (), type, id, count)
};

struct Mission {
    std::string missionId;
    int progress = 0;
    std::string progressedAt, receivedAt, createdAt, deadline;
    FIELDS(Mission, (), missionId, progress, progressedAt, receivedAt, createdAt, deadline)
};

struct CharacterOrder {
    std::string characterOrderId;
    std::string date;  // first day of a monthly order's month
    int progress = 0;
    int receivedProgress = 0;  // goal of the last step that was paid
    std::string progressedAt, deadline;
    bool isOldUnreceived = false;
    FIELDS(CharacterOrder, (), characterOrderId, date, progress, receivedProgress, progressedAt, deadline,
           isOldUnreceived)
};

// One player as others see them.
struct Friend {
    uint64_t id = 0;
    std::string name, lastLogin, profile;
    std::string mainCardId;
    int mainCardLevel = 0, mainCardRank = 0, mainCardSkillLevel = 0;
    std::string supportCardId;
    int supportCardLevel = 0, supportCardRank = 0, supportCardSkillLevel = 0;
    std::string titleId1, titleId2, titleId3;
    std::string friendType;  // friend, request, approval or guest
    std::string friendedAt;
    bool isNew = false, isFriendFull = false;
    FIELDS(Friend, (), id, name, lastLogin, profile, mainCardId, mainCardLevel, mainCardRank, mainCardSkillLevel,
           supportCardId, supportCardLevel, supportCardRank, supportCardSkillLevel, titleId1, titleId2, titleId3,
           friendType, friendedAt, isNew, isFriendFull)
};

// The live that the player is in. Its tickets are paid when it is finished.
struct LiveInProgress {
    uint64_t playId = 0;  // 0: none
    std::string musicLevelId;
    int deckNo = 0;
    uint32_t tickets = 0;
    std::optional<Friend> supporter;  // with the card as it was lent
    std::string startedAt;
    FIELDS(LiveInProgress, (), playId, musicLevelId, deckNo, tickets, supporter, startedAt)
};

struct LoginBonusProgress {
    std::string id, lastDay;
    int days = 0;
    FIELDS(LoginBonusProgress, (), id, lastDay, days)
};

struct DrawCount {
    std::string detailId, period;
    int count = 0;
    FIELDS(DrawCount, (), detailId, period, count)
};

// All that one row of the database holds for a player.
struct Save : PlayerState {
    LiveInProgress live;
    std::vector<Mission> missions;
    std::vector<CharacterOrder> orders;
    std::vector<LoginBonusProgress> loginBonuses;
    std::vector<DrawCount> draws;
    std::vector<GainedObject> tutorialDraw;
    int tutorialDraws = 0;
    std::string countedDay;  // the last one that began with a login
    FIELDS(Save, (PlayerState), countedDay, live, missions, orders, loginBonuses, draws, tutorialDraw, tutorialDraws)
};

}  // namespace demo
