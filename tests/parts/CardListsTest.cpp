// The order of cards, what is left out of their lists, and what events add to them.
#include <gmock/gmock.h>

#include "game/master/DownloadedMaster.h"
#include "game/menu/parts/CardListService.h"
#include "game/rules/CardSorter.h"
#include "game/rules/DeckEvaluator.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
using testing::ElementsAre;

namespace {

// b3's unit has no bonus in the first song; "over" would add to everything.
constexpr const char* master = R"json({
  "constants": [{"id": "TICKET_POINT_BONUS_RATE", "value": "0.5"}, {"id": "CHARACTER_TOTAL_BONUS_MAX", "value": "1"}],
  "cards": [
    {"id": "a1", "character_id": "a", "unit_id": "u1", "type": "cool", "rarity": 1, "sort_order": 3, "status_base_id": "s5"},
    {"id": "a2", "character_id": "a", "unit_id": "u1", "type": "joy", "rarity": 0, "sort_order": 1, "status_base_id": "s9"},
    {"id": "b3", "character_id": "b", "unit_id": "u2", "type": "warm", "rarity": 0, "sort_order": 2, "status_base_id": "s5"},
    {"id": "b4", "character_id": "b", "unit_id": "u3", "type": "cool", "rarity": 1, "sort_order": 4, "status_base_id": "s1"}],
  "cardStatuses": [{"id": "s1", "performance": 100}, {"id": "s5", "performance": 500}, {"id": "s9", "performance": 1900}],
  "characters": [{"id": "a", "status_base_id": "born", "status_rank_id": "grown"}],
  "characterStatuses": [{"id": "born", "total_bonus": 0.05}, {"id": "grown", "total_bonus": 0.01}],
  "cardTypes": [{"id": "1", "type": "cool", "image_no": 2}, {"id": "2", "type": "joy", "image_no": 3},
    {"id": "3", "type": "warm", "image_no": 2}],
  "events": [
    {"id": "over", "type": "totalScoreRanking", "open_at": "2001-01-01T00:00:00+00:00", "close_at": "2002-01-01T00:00:00+00:00"},
    {"id": "ranking", "type": "totalScoreRanking", "open_at": "2001-01-01T00:00:00+00:00", "close_at": "2101-01-01T00:00:00+00:00"},
    {"id": "challenge", "type": "scoreChallenge", "open_at": "2001-01-01T00:00:00+00:00", "close_at": "2101-01-01T00:00:00+00:00"}],
  "totalScoreRankingMusic": [{"id": "1", "event_id": "ranking", "music_id": "walk"}, {"id": "2", "event_id": "over", "music_id": "run"}],
  "totalScoreRankingPointBonuses": [
    {"id": "1", "event_id": "ranking", "type": "card", "content": "a1", "rank": 2, "bonus_rate": 500},
    {"id": "2", "event_id": "ranking", "type": "character", "content": "a", "bonus_rate": 100},
    {"id": "3", "event_id": "ranking", "type": "cardType", "content": "cool", "bonus_rate": 55},
    {"id": "4", "event_id": "ranking", "type": "unit", "content": "u2", "bonus_rate": 9999},
    {"id": "5", "event_id": "over", "type": "character", "content": "b", "bonus_rate": 9999}],
  "scoreChallengeMusic": [
    {"id": "1", "event_id": "challenge", "music_id": "jump", "bonus_id": "few", "bonus_rate": 40},
    {"id": "2", "event_id": "challenge", "music_id": "sing", "bonus_id": "many", "bonus_rate": 70}],
  "scoreChallengeMusicBonuses": [{"group_id": "few", "unit_id": "u1"},
    {"group_id": "many", "unit_id": "u2"}, {"group_id": "many", "unit_id": "u1"}, {"group_id": "many", "unit_id": "u2"}],
  "texts": [{"id": "UI_TEXT_SR", "ja": "SR"}, {"id": "UI_TEXT_R", "ja": "R"}, {"id": "UI_TEXT_CARD_LEVEL", "ja": "Lv. {0}"},
    {"id": "UI_TEXT_CARD_SKILLLEVEL", "ja": "Skill {0}"}, {"id": "UI_TEXT_CARD_RANK", "ja": "Rank {0}"},
    {"id": "UI_TEXT_CARD_POINTBONUS", "ja": "+{0}%"}]
})json";

class CardListsTest : public testing::Test {
  protected:
    World _world;
    ScriptedScreens _screens{_world.services};
    LiveSessionRecord _live;

    CardListsTest() {
        Container& services = _world.services;
        services.BindInstance(_live);
        services.Bind<SharedValues>();
        services.Bind<TextTable>();
        services.Bind<MasterUtility>();
        services.Bind<PlayerDataService>();
        services.Bind<EventBonusService>();
        services.Bind<CardListService>();
        services.Bind<CardSorter>();
        services.Bind<DeckEvaluator>();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
    }
    template <class Service>
    Service& Get() {
        return _world.services.Get<Service>();
    }
    void CloseEvents() {
        std::vector<EventEntity> none;
        Get<MasterSubSystem>().events.SetList(none);
    }
    static RecordPtr<Card> Make(std::string id, int level, int skillLevel, int rank, std::string createdAt) {
        Card card;
        card.cardId = std::move(id);
        card.level = level, card.skillLevel = skillLevel, card.rank = rank, card.createdAt = std::move(createdAt);
        return std::make_shared<Card>(card);
    }
    static std::vector<std::string> Ids(const Records<Card>& cards) {
        std::vector<std::string> ids;
        for (const auto& card : cards) ids.push_back(card->cardId);
        return ids;
    }
};

}  // namespace

TEST_F(CardListsTest, CardsEarnInTheEventsThatAreOn) {
    const EventBonusService& bonuses = Get<EventBonusService>();
    const auto events = bonuses.GetCurrentEvents();
    const struct {
        const char* card;
        int rank, points, score;
    } cases[] = {{"a1", 2, 500 + 100 + 55, 40},
                 {"a1", 3, 100 + 55, 40},
                 {"a2", 2, 100, 40},
                 {"b3", 2, 0, 70},
                 {"b4", 0, 55, 0},
                 {"nobody", 0, 0, 0}};
    for (const auto& each : cases) {
        EXPECT_EQ(bonuses.GetCardEventPointBonusRateInEvents(each.card, each.rank, events), each.points) << each.card;
        EXPECT_EQ(bonuses.GetCardSongBonusRate(each.card, events), each.score) << each.card;
    }
    EXPECT_EQ(bonuses.GetCardEventPointBonusRatio("a1", 2, "ranking"), 0.655);
    EXPECT_EQ(bonuses.GetTicketPointBonusRate(3), 1.5);
}

TEST_F(CardListsTest, SongsBelongToTheEventsThatAreOn) {
    const EventBonusService& bonuses = Get<EventBonusService>();
    const auto events = bonuses.GetCurrentEvents();
    const struct {
        const char* song;
        bool isChallenge, isRanking;
        int rate;
        std::vector<std::string> units;
    } cases[] = {{"jump", true, false, 40, {"u1"}},
                 {"sing", true, false, 70, {"u2", "u1"}},
                 {"walk", false, true, 0, {}},
                 {"run", false, false, 0, {}},
                 {"", false, false, 40, {"u1", "u2"}}};
    for (const auto& each : cases) {
        EXPECT_EQ(bonuses.IsScoreChallengeMusic(each.song, events), each.isChallenge) << each.song;
        EXPECT_EQ(bonuses.IsTotalScoreRankingMusic(each.song, events), each.isRanking) << each.song;
        EXPECT_EQ(bonuses.GetMusicSongBonusRate(events, each.song), each.rate) << each.song;
        EXPECT_EQ(bonuses.GetSongBonusUnitIds(events, each.song), each.units) << each.song;
    }
}

TEST_F(CardListsTest, ADeckIsWorthItsCardsAndTheirBonuses) {
    Character artist;
    artist.characterId = "a", artist.rank = 3;  // 7 %
    Get<PlayerDataService>().PutRecord(&PlayerResponse::characters, std::make_shared<const Character>(artist));
    const auto deck = [](std::initializer_list<const char*> ids) {
        std::vector<DeckCardStatus> cards;
        for (const char* id : ids) cards.emplace_back(id, Make(id, 1, 1, 2, ""));
        return cards;
    };
    const struct {
        std::vector<DeckCardStatus> cards;
        const char* song;
        int total;
        std::optional<int> score, points;
    } cases[] = {{deck({"a1", "a2", "b3", "b4"}), "run", 535 + 2033 + 500 + 100, {}, {}},
                 {deck({"a1", "a2", "b3", "b4"}), "walk", 535 + 2033 + 500 + 100, {}, 655 + 100 + 0 + 55},
                 {deck({"a1", "a2", "b3", "b4"}), "sing", 535 + 2033 + 500 + 100 + 3000 * 150 / 1000, 40 + 40 + 70, {}},
                 {deck({"b3", "b4", "", ""}), "sing", 500 + 100 + 600 * 70 / 1000, 70, {}},
                 {deck({"a1", "b4", "b4", "b4"}), "jump", 535 + 300 + 800 * 40 / 1000, 40, {}},
                 {deck({"b4", "", "unknown", ""}), "jump", 100, 0, {}},
                 {{}, "walk", 0, {}, 0}};
    for (const auto& each : cases) {
        const DeckPower power = Get<DeckEvaluator>().Evaluate(each.cards, each.song);
        EXPECT_EQ(power.Total(), each.total) << each.song;
        EXPECT_EQ(power.songBonusRate, each.score) << each.song;
        EXPECT_EQ(power.eventPointBonusRate, each.points) << each.song;
    }
}

TEST_F(CardListsTest, EachOrderHasItsTies) {
    // b4 isn't the player's any more.
    const Records<Card> cards = {Make("a1", 7, 1, 2, "2026-01-02"), Make("a2", 3, 1, 0, "2026-01-02"),
                                 Make("b3", 7, 2, 0, "2026-01-01"), Make("b4", 3, 9, 2, "2026-01-03")};
    Get<PlayerDataService>().MergeRecords(&PlayerResponse::cards, {cards.begin(), cards.end() - 1});
    const struct {
        CardSortKey key;
        std::vector<std::string> ascending, labels;
    } cases[] = {
        {CardSortKey::ObtainOrder, {"b3", "a2", "a1", "b4"}, {"Lv. 7", "Lv. 3", "Lv. 7", "Lv. 3"}},
        {CardSortKey::TotalPower, {"b4", "b3", "a1", "a2"}, {"0", "500", "500", "1,900"}},
        {CardSortKey::Rarity, {"b3", "a2", "a1", "b4"}, {"Lv. 7", "Lv. 3", "Lv. 7", "Lv. 3"}},
        {CardSortKey::Level, {"a2", "b4", "b3", "a1"}, {"Lv. 3", "Lv. 3", "Lv. 7", "Lv. 7"}},
        {CardSortKey::SkillLevel, {"a2", "a1", "b3", "b4"}, {"Skill 1", "Skill 1", "Skill 2", "Skill 9"}},
        {CardSortKey::Rank, {"b3", "a2", "a1", "b4"}, {"Rank 0", "Rank 0", "Rank 2", "Rank 2"}},
        {CardSortKey::EPBonus, {"b3", "b4", "a2", "a1"}, {"+0%", "+5.5%", "+10%", "+65.5%"}},
        {CardSortKey::SongBonus, {"b4", "a2", "a1", "b3"}, {"+0%", "+4%", "+4%", "+7%"}},
        {CardSortKey::Login, {"a1", "a2", "b3", "b4"}, {}},
    };
    for (const auto& each : cases) {
        Records<Card> sorted = cards;
        EXPECT_EQ(Get<CardSorter>().SortCards(each.key, sorted, false), each.labels) << int(each.key);
        EXPECT_EQ(Ids(sorted), each.ascending) << int(each.key);
        if (each.labels.empty()) continue;
        Get<CardSorter>().SortCards(each.key, sorted, true);
        std::ranges::reverse(sorted);
        EXPECT_EQ(Ids(sorted), each.ascending) << int(each.key) << ", descending";
    }

    // Cards of the deck stand in front, with their texts.
    Records<Card> sorted = cards;
    const std::vector<DeckCardStatus> deck = {{"a1", cards[0]}, {"b4", cards[3]}, {"", nullptr}};
    EXPECT_THAT(Get<CardSorter>().SortCards(CardSortKey::Level, sorted, false, deck),
                ElementsAre("Lv. 3", "Lv. 7", "Lv. 3", "Lv. 7"));
    EXPECT_THAT(Ids(sorted), ElementsAre("b4", "a1", "a2", "b3"));

    CloseEvents();
    EXPECT_TRUE(Get<CardSorter>().SortCards(CardSortKey::EPBonus, sorted, false, deck).empty());
    EXPECT_THAT(Ids(sorted), ElementsAre("b4", "a1", "a2", "b3"));
}

TEST_F(CardListsTest, SupportersWithTheSameValueStandByPower) {
    const auto at = [](int hour) { return DateTime::Local(2026, 1, 1, hour); };
    std::vector<SupporterCellData> supporters = {
        {.supportCardId = "a1", .power = 50, .level = 2, .songBonus = 1.5, .lastLoginTime = at(3)},
        {.supportCardId = "a2", .power = 50, .level = 1, .songBonus = 1.6, .lastLoginTime = at(1)},
        {.supportCardId = "b3", .power = 70, .level = 1, .songBonus = 0, .lastLoginTime = at(2)}};
    const struct {
        CardSortKey key;
        std::vector<std::string> descending;
    } cases[] = {{CardSortKey::TotalPower, {"b3", "a1", "a2"}},
                 {CardSortKey::Level, {"a1", "b3", "a2"}},
                 {CardSortKey::Rank, {"b3", "a1", "a2"}},
                 {CardSortKey::SongBonus, {"a2", "a1", "b3"}},
                 {CardSortKey::Login, {"a1", "b3", "a2"}}};
    for (const auto& each : cases) {
        Get<CardSorter>().SortSupporters(each.key, supporters, true);
        std::vector<std::string> ids;
        for (const auto& supporter : supporters) ids.push_back(supporter.supportCardId);
        EXPECT_EQ(ids, each.descending) << int(each.key);
    }
}

TEST_F(CardListsTest, WhatIsSwitchedOffIsLeftOut) {
    using enum CardFilterKind;
    const struct {
        std::map<CardFilterKind, std::vector<std::string>> off;
        std::vector<std::string> left;
    } cases[] = {{{}, {"a1", "a2", "b3", "b4", "unknown"}},
                 {{{Type, {"2"}}}, {"a2", "unknown"}},  // two types have this picture
                 {{{Type, {"x", "9"}}}, {"a1", "a2", "b3", "b4", "unknown"}},
                 {{{Rarity, {"SR"}}}, {"a2", "b3", "unknown"}},
                 {{{Rarity, {"SR", "R"}}}, {"unknown"}},
                 {{{Unit, {"u1", "u3"}}}, {"b3", "unknown"}},
                 {{{Type, {"3"}}, {Unit, {"u3"}}}, {"a1", "b3", "unknown"}},
                 {{{None, {"SR", "u1"}}}, {"a1", "a2", "b3", "b4", "unknown"}}};
    for (const auto& each : cases) {
        CardSortState state(CardSortKey::Level);
        for (const auto& [kind, values] : each.off) state.GetFilterValues(kind) = values;
        EXPECT_EQ(state.HasAnyFilter(), !each.off.empty());

        Records<Card> cards;
        std::vector<SupporterCellData> supporters;
        for (const char* id : {"a1", "a2", "b3", "b4", "unknown"}) {
            cards.push_back(Make(id, 1, 1, 0, ""));
            if (const auto row = Get<MasterSubSystem>().cards.GetById(id))
                supporters.push_back(
                    {.supportCardId = id, .cardType = row->type, .unitId = row->unit_id, .rarity = row->rarity});
        }
        Get<CardListService>().ApplyFilter(state, cards);
        Get<CardListService>().ApplyFilterToSupporters(state, supporters);
        EXPECT_EQ(Ids(cards), each.left);
        EXPECT_EQ(supporters.size(), each.left.size() - 1);
    }
}

TEST_F(CardListsTest, AnOrderByABonusEndsWithItsEvent) {
    using enum CardSortKey;
    CardListService& lists = Get<CardListService>();
    const auto choose = [&](const SceneId& scene, CardSortKey key) {
        lists.GetSortState(scene, Level).sortKey = key;
        return lists.GetSortState(scene, Rank).sortKey;
    };
    EXPECT_EQ(choose("M07_08", EPBonus), EPBonus);
    EXPECT_EQ(choose("M07_08", SongBonus), SongBonus);
    EXPECT_EQ(lists.GetSortState("M08_07", Rank).sortKey, Rank);  // each screen has its own

    // A supporter is chosen for one song.
    const struct {
        const char* song;
        CardSortKey points, score;
    } cases[] = {{"walk", EPBonus, Level}, {"jump", Level, SongBonus}, {"run", Level, Level}, {"", Level, Level}};
    for (const auto& each : cases) {
        _live.musicId = each.song;
        EXPECT_EQ(choose("M03_07", EPBonus), each.points) << each.song;
        EXPECT_EQ(choose("M03_07", SongBonus), each.score) << each.song;
    }
    CloseEvents();
    EXPECT_EQ(lists.GetSortState("M07_08", Rank).sortKey, Level);
    Get<SharedValues>().Reset();  // another player
    EXPECT_EQ(lists.GetSortState("M07_08", Rank).sortKey, Rank);
}
