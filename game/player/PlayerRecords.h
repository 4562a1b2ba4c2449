// The player's state as the server sends it. Most answers carry the records that they changed, whole.
//
// Records never change: a newer one takes the place of the older. Whoever holds an old one, to show what a
// live or a training has brought, keeps the old values.
#pragma once

#include "game/server/Response.h"

namespace game {

template <class T>
using RecordPtr = std::shared_ptr<const T>;
template <class T>
using Records = std::vector<RecordPtr<T>>;

// The record with this key; none when there is none.
template <class T, class Key>
RecordPtr<T> Find(const Records<T>& records, const Key& key) {
    auto found = std::ranges::find_if(records, [&](auto& record) { return record->Key() == key; });
    return found == records.end() ? nullptr : *found;
}

// The record takes the place of the one with its key, or comes last. Of a thing of which none is left, the
// record is taken out.
template <class T>
void Put(Records<T>& records, RecordPtr<T> record) {
    if (!record) return;
    auto old = std::ranges::find_if(records, [&](auto& each) { return each->Key() == record->Key(); });
    bool isUsedUp = false;
    if constexpr (requires { record->count; }) isUsedUp = record->count == 0;
    if (old != records.end()) isUsedUp ? void(records.erase(old)) : void(*old = std::move(record));
    else if (!isUsedUp) records.push_back(std::move(record));
}

struct Player {
    int64_t id = 0;
    std::string name, lastLogin;
    int totalLoginDays = 0;
    int tutorialStep = 0;  // in hundreds; the first run is over at 1000
    std::string profile;
    std::string mainCardId;     // shown as the player's own
    std::string supportCardId;  // lent to others
    std::string createdAt, updatedAt;
    FIELDS(Player, (), id, name, lastLogin, totalLoginDays, tutorialStep, profile, mainCardId, supportCardId, createdAt,
           updatedAt)
};

struct Properties {
    uint64_t paidOrb = 0, freeOrb = 0;
    FIELDS(Properties, (), paidOrb, freeOrb)
};

struct Character {
    uint64_t playerId = 0;
    std::string characterId;
    uint32_t exp = 0;
    int rank = 0;            // sets the artist's part of card power
    int lastRewardRank = 0;  // a rank above it has a reward waiting
    const std::string& Key() const { return characterId; }
    FIELDS(Character, (), playerId, characterId, exp, rank, lastRewardRank)
};

struct CharacterVoice {
    uint64_t playerId = 0;
    std::string characterVoiceId;
    bool isNew = false;
    std::string createdAt, updatedAt;
    const std::string& Key() const { return characterVoiceId; }
    FIELDS(CharacterVoice, (), playerId, characterVoiceId, isNew, createdAt, updatedAt)
};

struct Card {
    uint64_t playerId = 0;
    std::string cardId;
    int exp = 0, level = 0;
    int skillExp = 0, skillLevel = 0;
    int rank = 0;      // limit breaks
    int homeSlot = 0;  // 2 to 4: also shown on the profile
    std::string createdAt, updatedAt;
    int musicBonusRate = 0, ePBonusRate = 0;
    const std::string& Key() const { return cardId; }
    FIELDS(Card, (), playerId, cardId, exp, level, skillExp, skillLevel, rank, homeSlot, createdAt, updatedAt,
           musicBonusRate, ePBonusRate)
};

// Parts of a card that the player has, spent on its limit breaks.
struct Piece {
    uint64_t playerId = 0;
    std::string cardId;
    int count = 0;
    const std::string& Key() const { return cardId; }
    FIELDS(Piece, (), playerId, cardId, count)
};

struct Deck {
    uint64_t playerId = 0;
    int no = 0;  // from 1
    std::string createdAt, updatedAt;
    std::string cardId1, cardId2, cardId3, cardId4;  // the leader first
    std::optional<std::string> name;
    int Key() const { return no; }
    FIELDS(Deck, (), playerId, no, createdAt, updatedAt, cardId1, cardId2, cardId3, cardId4, name)
};

// Gold and live tickets are items too.
struct Item {
    uint64_t playerId = 0;
    std::string itemId;
    uint32_t count = 0;
    const std::string& Key() const { return itemId; }
    FIELDS(Item, (), playerId, itemId, count)
};

struct ExchangeProduct {
    uint64_t playerId = 0;
    std::string exchangeProductId;
    int activeStep = 0;     // its price changes from step to step
    int exchangeCount = 0;  // in this step
    std::string createdAt, updatedAt;
    const std::string& Key() const { return exchangeProductId; }
    FIELDS(ExchangeProduct, (), playerId, exchangeProductId, activeStep, exchangeCount, createdAt, updatedAt)
};

// What the player has reached in a song at one difficulty.
struct Music {
    uint64_t playerId = 0;
    std::string musicLevelId;
    std::string createdAt, updatedAt;
    int playedCount = 0, clearedCount = 0;
    std::string bestRank;  // "S" to "D"
    int highScore = 0, maxCombo = 0;
    int fullComboCount = 0, perfectCount = 0;  // plays that ended so
    const std::string& Key() const { return musicLevelId; }
    FIELDS(Music, (), playerId, musicLevelId, createdAt, updatedAt, playedCount, clearedCount, bestRank, highScore,
           maxCombo, fullComboCount, perfectCount)
};

struct MusicMission {
    uint64_t playerId = 0;
    std::string musicId, level;
    std::string type;  // "combo1" to "combo4", "rankC" to "rankS"
    FIELDS(MusicMission, (), playerId, musicId, level, type)
};

struct Title {
    std::string titleId;
    bool isNew = false;
    int slot = 0;  // 1 to 3: worn on the profile
    const std::string& Key() const { return titleId; }
    FIELDS(Title, (), titleId, isNew, slot)
};

struct Story {
    std::string storyId;
    int playedCount = 0;
    const std::string& Key() const { return storyId; }
    FIELDS(Story, (), storyId, playedCount)
};

struct Scenario {
    std::string id;
    Records<Story> stories;
    const std::string& Key() const { return id; }
    FIELDS(Scenario, (), id, stories)
};

struct LastPlayed {
    int deckNo = 0;
    FIELDS(LastPlayed, (), deckNo)
};

// Another player who lends a card for one live.
struct Supporter {
    uint64_t id = 0;
    std::string name, lastLogin;
    std::string friendType;  // see ConstantList::FRIEND_TYPE_FRIEND
    std::string supportCardId;
    int supportCardLevel = 0, supportCardRank = 0, supportCardSkillLevel = 0;
    FIELDS(Supporter, (), id, name, lastLogin, friendType, supportCardId, supportCardLevel, supportCardRank,
           supportCardSkillLevel)
};

struct TotalScoreRanking {
    uint64_t playerId = 0;
    std::string eventId;
    uint64_t totalPoint = 0;
    std::string createdAt, updatedAt;
    const std::string& Key() const { return eventId; }
    FIELDS(TotalScoreRanking, (), playerId, eventId, totalPoint, createdAt, updatedAt)
};

struct ScoreChallengeMusic {
    uint64_t playerId = 0;
    std::string eventId, musicId;
    int highScore = 0;
    std::string createdAt, updatedAt;
    std::pair<std::string, std::string> Key() const { return {eventId, musicId}; }
    FIELDS(ScoreChallengeMusic, (), playerId, eventId, musicId, highScore, createdAt, updatedAt)
};

struct PlayerResponse : BaseResponse {
    RecordPtr<Player> player;  // none before the first answer, as with all that follows
    RecordPtr<Properties> properties;
    Records<Character> characters;
    Records<CharacterVoice> characterVoices;
    Records<Card> cards;
    Records<Piece> pieces;
    Records<Deck> decks;
    Records<Item> items;
    Records<ExchangeProduct> exchangeProducts;
    Records<Music> music;
    Records<MusicMission> musicMissions;
    Records<Title> titles;
    Records<Scenario> scenarios;
    RecordPtr<LastPlayed> lastPlayed;
    RecordPtr<Supporter> currentSupporter;  // for the next live
    Records<TotalScoreRanking> totalScoreRankings;
    Records<ScoreChallengeMusic> scoreChallengeMusic;
    FIELDS(PlayerResponse, (BaseResponse), player, properties, characters, characterVoices, cards, pieces, decks, items,
           exchangeProducts, music, musicMissions, titles, scenarios, lastPlayed, currentSupporter, totalScoreRankings,
           scoreChallengeMusic)
};

// One thing that the player was given. The kinds are ConstantList::OBJECT_CARD and the like.
struct GainedObject {
    std::string type, id;
    uint32_t count = 0;
    FIELDS(GainedObject, (), type, id, count)
};

// What rewards and purchases have changed: part of most answers.
struct ResultSet : BaseResponse {
    std::vector<GainedObject> gainedObjects;
    RecordPtr<Properties> properties;
    Records<Character> characters;
    Records<CharacterVoice> characterVoices;
    Records<Card> cards;
    Records<Piece> pieces;
    Records<Item> items;
    Records<Title> titles;
    Records<Story> stories;
    FIELDS(ResultSet, (BaseResponse), gainedObjects, properties, characters, characterVoices, cards, pieces, items,
           titles, stories)
};

// An item that pays for something, as the game counts it; the server compares.
struct ItemCosts {
    std::string id;
    BaseCount<uint32_t> count;
    FIELDS(ItemCosts, (), id, count)
};

using PieceCosts = BaseCount<uint32_t>;

// What pays for a draw or a purchase: "freeOrb", "paidOrb" and "item".
using Spending = std::vector<UseObject<uint32_t>>;
inline int Spent(const Spending& spending, std::string_view type) {
    uint32_t sum = 0;
    for (auto& object : spending)
        if (object.type == type) sum += object.count.Difference();
    return int(sum);
}

}  // namespace game
