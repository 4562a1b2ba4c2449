// What an event's pages say: how far the player has come, and what comes next.
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/events/RankingRewardModel.h"
#include "game/menu/events/ScoreChallengeTopModel.h"
#include "game/menu/events/TotalScoreRankingTopModel.h"
#include "game/menu/parts/ChosenEvent.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class EventsTest : public AppTest {
  protected:
    TotalScoreRankingTopModel& _festival = Get<TotalScoreRankingTopModel>();
    ScoreChallengeTopModel& _challenge = Get<ScoreChallengeTopModel>();

    EventsTest() {
        Get<TextTable>().Load();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "constants": [{"id": "MAX_RANKING", "value": "100"}, {"id": "CONVERT_OWNED_ORB_COUNT", "value": "50"},
            {"id": "CONVERT_PIECE_COUNT", "value": "{\"1\": 20}"}],
          "cards": [{"id": "card", "rarity": 1}],
          "stories": [{"id": "episode", "scenario_id": "tale"}],
          "events": [
            {"id": "last", "type": "scoreChallenge", "open_at": "2001-01-01T00:00:00Z", "close_at": "2002-01-01T00:00:00Z"},
            {"id": "best", "type": "scoreChallenge", "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"},
            {"id": "next", "type": "scoreChallenge", "open_at": "2999-01-01T00:00:00Z", "close_at": "3999-01-01T00:00:00Z"},
            {"id": "many", "type": "totalScoreRanking", "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"}],
          "scoreChallengeMusic": [{"id": "1", "event_id": "best", "music_id": "walk", "score_reward_id": "scores"}],
          "scoreChallengeScoreRewards": [{"group_id": "scores", "score_threshold": 100000, "type": "item"},
            {"group_id": "scores", "score_threshold": 50000, "type": "item"},
            {"group_id": "scores", "score_threshold": 200000, "type": "title", "object_id": "star", "count": 1},
            {"group_id": "scores", "score_threshold": 300000, "type": "characterVoice", "object_id": "hello", "count": 1},
            {"group_id": "scores", "score_threshold": 400000, "type": "story", "object_id": "episode", "count": 1},
            {"group_id": "scores", "score_threshold": 500000, "type": "card", "object_id": "card", "count": 1}],
          "scoreChallengeMissions": [{"event_id": "best", "mission_id": "play", "bonus_rate": 5},
            {"event_id": "best", "mission_id": "combo", "bonus_rate": 10},
            {"event_id": "best", "mission_id": "rank", "bonus_rate": 20},
            {"event_id": "best", "mission_id": "unknown", "bonus_rate": 40}],
          "missions": [{"id": "play", "target": 3}, {"id": "combo", "target": 1}, {"id": "rank", "target": 2}],
          "totalScoreRankingEvents": [{"id": "many", "point_reward_id": "points", "ranking_reward_id": "places"}],
          "totalScoreRankingPointRewards": [{"group_id": "points", "point_threshold": 1000, "type": "item"},
            {"group_id": "points", "point_threshold": 5000, "type": "item"}],
          "rankingRewards": [{"id": "c", "group_id": "places", "rank_threshold": 1000, "type": "item"},
            {"id": "a", "group_id": "places", "rank_threshold": 1, "type": "group", "object_id": "prizes"},
            {"id": "b", "group_id": "places", "rank_threshold": 3, "type": "item"}],
          "groupObjects": [{"group_id": "prizes", "type": "item", "object_id": "GOLD", "count": 5},
            {"group_id": "prizes", "type": "title", "object_id": "first", "count": 1}]})",
                                                                              "test")));
    }
    void Played(std::string event, std::string song, int score) {
        ScoreChallengeMusic record;
        record.eventId = std::move(event), record.musicId = std::move(song), record.highScore = score;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::scoreChallengeMusic,
                                           std::make_shared<const ScoreChallengeMusic>(record));
    }
    static std::string Next(const EventTopModel& event) {
        for (const EventReward& reward : event.BuildRewards())
            if (!reward.isReached) return event.GetToNextText(reward);
        return "";
    }
};

}  // namespace

TEST_F(EventsTest, PointsLeadToTheNextRewardAndAPlace) {
    const struct {
        int rank;
        uint64_t points;
        int place;
        const char* next;
    } cases[] = {{0, 0, 0, "Points to go: 1,000"},
                 {101, 999, 0, "Points to go: 1"},  // too far behind to have a place
                 {100, 1000, 100, "Points to go: 4,000"},
                 {3, 1500, 3, "Points to go: 3,500"},
                 {1, 5000, 1, ""}};
    for (const auto& each : cases) {
        Get<EventRankingApiService>().MyRank = {.rank = each.rank, .score = each.points};
        EXPECT_EQ(_festival.GetPlace(), each.place) << each.points;
        EXPECT_EQ(Next(_festival), each.next) << each.points;
    }
}

TEST_F(EventsTest, TheBestScoreInAnySongCounts) {
    EXPECT_EQ(_challenge.GetReached(), 0u);
    EXPECT_EQ(_challenge.FormatThreshold(50'000), "50000");  // no zeros before it, as the best score has them
    Played("last", "walk", 200'000);
    Played("best", "walk", 12'345);
    EXPECT_THAT(Next(_challenge), testing::HasSubstr("50000"));
    Played("best", "run", 50'000);
    EXPECT_EQ(_challenge.GetReached(), 50'000u);
    EXPECT_THAT(Next(_challenge), testing::HasSubstr("100000"));
    Played("best", "run", 1'234'567);
    EXPECT_EQ(Next(_challenge), "");
}

// As the server pays it. What was reached stays what it was.
TEST_F(EventsTest, WhatThePlayerHasBecomesSomethingElse) {
    const auto rewards = [&] {
        std::vector<std::string> all;
        for (const EventReward& reward : _challenge.BuildRewards())
            if (reward.threshold >= 200'000) all.push_back(Join(reward.object.type, ' ', reward.object.count));
        return all;
    };
    EXPECT_THAT(rewards(), ElementsAre("title 1", "characterVoice 1", "story 1", "card 1"));
    Get<PlayerDataService>().Apply(ReadJson<ResultSet>(R"({
        "titles": [{"titleId": "star"}], "characterVoices": [{"characterVoiceId": "hello"}],
        "stories": [{"storyId": "episode"}], "cards": [{"cardId": "card"}]})"));
    EXPECT_THAT(rewards(), ElementsAre("freeOrb 50", "freeOrb 50", "freeOrb 50", "piece 20"));
    Played("best", "walk", 200'000);
    EXPECT_THAT(rewards(), ElementsAre("title 1", "freeOrb 50", "freeOrb 50", "piece 20"));
}

TEST_F(EventsTest, AchievedMissionsRaiseTheScore) {
    const auto make = [](std::string id, int progress, std::string receivedAt) {
        Mission mission;
        mission.missionId = std::move(id), mission.progress = progress, mission.receivedAt = std::move(receivedAt);
        return std::make_shared<const Mission>(mission);
    };
    Records<Mission>& missions = Get<MissionApiService>().Missions;
    missions = {make("play", 3, "2026-05-01T00:00:00Z"), make("rank", 1, ""), make("elsewhere", 9, "")};
    EventMissionCount count = _challenge.CountMissions();
    EXPECT_EQ(std::tuple(count.achieved, count.total, count.bonusRate, count.hasReward), std::tuple(1, 2, 5, false));
    missions.push_back(make("combo", 1, ""));
    count = _challenge.CountMissions();
    EXPECT_EQ(std::tuple(count.achieved, count.total, count.bonusRate, count.hasReward), std::tuple(2, 3, 15, true));
}

TEST_F(EventsTest, PrizesFollowEachOtherByPlace) {
    Shared<ChosenEvent>().id = "many";
    std::vector<std::string> rows;
    for (const RankingRewardRow& row : Get<RankingRewardModel>().BuildRows())
        rows.push_back(row.places + ": " + std::to_string(row.objects.size()));
    EXPECT_THAT(rows, ElementsAre("Place 1: 2", "Places 2 to 3: 1", "Places 4 to 1,000: 1"));
    Shared<ChosenEvent>().id = "best";
    EXPECT_TRUE(Get<RankingRewardModel>().BuildRows().empty());
}

TEST_F(EventsTest, WhoStaysUntilTheEndIsToldOnceAndComesHome) {
    for (const char* name : {"A", "M02_01"}) _scenes[name] = R"(<Canvas add="SceneView"/>)";
    Get<SceneGroupAsset>().SetGroups({{"A", 0, {"A"}}, {"M02_01", 0, {"M02_01"}}});
    Start();
    EXPECT_TRUE(_festival.CheckEventOpen());
    EXPECT_FALSE(screens().IsDialogShowing());
    const auto millennium = std::chrono::hours(24 * 365 * 1000);
    GameUtility::serverTimeOffset = millennium;
    EXPECT_FALSE(_festival.CheckEventOpen());
    EXPECT_FALSE(_festival.CheckEventOpen());
    EXPECT_TRUE(_world.StepUntil([this] { return screens().IsDialogShowing(); }));
    Seconds(1);
    PressBack();
    EXPECT_TRUE(_world.StepUntil([this] { return screens().IsCurrentScene("M02_01") && screens().CanInput(); }));
    EXPECT_FALSE(screens().IsDialogShowing());
    GameUtility::serverTimeOffset = {};
}

TEST_F(EventsTest, ThePageOfAnEventEndsWithItAlsoWhenTheNextOneIsOn) {
    _challenge.LoadAsync();
    EXPECT_TRUE(_challenge.CheckEventOpen());
    GameUtility::serverTimeOffset = std::chrono::hours(24 * 365 * 1000);
    EXPECT_EQ(_challenge.FindEvent()->id, "next");
    EXPECT_FALSE(_challenge.CheckEventOpen());
    GameUtility::serverTimeOffset = {};
}
