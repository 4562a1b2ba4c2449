// What a live brings in events.
#include "engine/core/Log.h"
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/live/LiveBonusInfoModel.h"
#include "game/menu/live/ScoreChallengeResultModel.h"
#include "game/menu/live/TotalScoreRankingResultModel.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

class EventResultTest : public AppTest {
  protected:
    LiveApiService& _lives = Get<LiveApiService>();

    void Finish(const char* answer) {
        _lives.LastFinishResponse = std::make_shared<GameFinishResponse>(ReadJson<GameFinishResponse>(answer));
    }

    void Load(const char* closeAt) {
        Get<MasterSubSystem>().SetDownloadedMaster(closeAt, std::move(*ReadMaster(Join(R"({
          "cards": [{"id": "star", "character_id": "her"}, {"id": "friend", "character_id": "him"}],
          "events": [{"id": "many", "type": "totalScoreRanking", "open_at": "2001-01-01T00:00:00Z", "close_at": ")",
                                                                                       closeAt, R"("}],
          "totalScoreRankingMusic": [{"id": "1", "event_id": "many", "music_id": "walk"}],
          "totalScoreRankingPointBonuses": [
            {"id": "1", "event_id": "many", "type": "card", "content": "star", "rank": 1, "bonus_rate": 250},
            {"id": "2", "event_id": "many", "type": "card", "content": "star", "rank": 2, "bonus_rate": 1000}],
          "musicLevels": [{"id": "walk1", "music_id": "walk", "level": "level_1"},
            {"id": "walk2", "music_id": "walk", "level": "level_2"}]})"),
                                                                                  "test")));
    }
};

}  // namespace

TEST_F(EventResultTest, CardsAddToThePointsAndTicketsMultiplyThem) {
    const struct {
        int score, rank;
        double tickets;
        int points;
    } cases[] = {{123'456, 0, 0, 1234},
                 {123'456, 1, 0, 1543},
                 {123'456, 1, 0.5, 2314},
                 {123'456, 2, 1, 4938},  // 2469 twice
                 {99, 0, 3, 0}};
    Load("2999-01-01T00:00:00Z");
    LiveSessionRecord& live = Get<LiveSessionRecord>();
    const auto& result = Get<TotalScoreRankingResultModel>();
    _lives.FinishSupporter.supportCardId = "star";
    Finish(R"({"eventGainedObjects": {"eventId": "many"}})");
    for (const auto& each : cases) {
        live.score = each.score, live.ticketPointBonusRate = each.tickets;
        _lives.FinishSupporter.supportCardRank = each.rank;
        EXPECT_EQ(result.BuildPoints().points, each.points) << each.score << " with " << each.tickets;
    }
    Finish("{}");  // no event has counted it: nothing of the live before
    EXPECT_EQ(result.BuildPoints().points, 0);
    EXPECT_EQ(result.BuildPoints().deckBonusRate, 0);
}

TEST_F(EventResultTest, TheTableSaysWhatAddsPointsAndWhatDoesNot) {
    Get<TextTable>().Load();
    Load("2999-01-01T00:00:00Z");
    std::vector<std::string> rows;
    for (const EventBonusRow& row : Get<LiveBonusInfoModel>().BuildRows())
        for (const std::string& content : row.contents) rows.push_back(content);
    EXPECT_THAT(rows, testing::ElementsAre("Bonus cards", "+0%", "More with each card rank", "+25%", "+100%", "+0%",
                                           "+0%", "Bonus artists", "+0%", "Bonus types", "+0%"));
}

TEST_F(EventResultTest, ARecordCountsOverAllLevelsOfASong) {
    const struct {
        bool isNewHere;
        int elsewhere;
        bool isRecord;
    } cases[] = {{true, 0, true}, {true, 200, true}, {true, 201, false}, {false, 0, false}};
    Load("2999-01-01T00:00:00Z");
    Get<LiveSessionRecord>().musicId = "walk";
    Finish(R"({"music": {"musicLevelId": "walk1", "highScore": 200}})");
    for (const auto& each : cases) {
        _lives.IsNewHighScore = each.isNewHere;
        Music other;
        other.musicLevelId = "walk2", other.highScore = each.elsewhere;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::music, std::make_shared<const Music>(other));
        EXPECT_EQ(Get<ScoreChallengeResultModel>().IsNewRecord(), each.isRecord) << each.elsewhere;
    }
}

TEST_F(EventResultTest, EpisodesAreNewOnlyAfterTheLiveThatBroughtThem) {
    const std::pair<const char*, bool> answers[] = {
        {R"({"eventGainedObjects": {"gainedObjects": [{"type": "item"}, {"type": "story", "id": "1"}]}})", true},
        {R"({"eventGainedObjects": {"gainedObjects": [{"type": "item"}]}})", false},
        {"{}", false}};
    auto& result = Get<TotalScoreRankingResultModel>();
    for (const auto& [answer, isNew] : answers) {
        Finish(answer);
        result.TakeRewards();
        EXPECT_EQ(result.HasNewEpisode(), isNew) << answer;
    }
    EXPECT_TRUE(result.GetGainedObjectsPopupScene().IsNone());
}

TEST_F(EventResultTest, OnlyALiveThatTheEventHasCountedLeadsToItsResult) {
    Load("2002-01-01T00:00:00Z");  // also when the event has ended since
    const struct {
        const char *answer, *song;
        SceneId next;
    } cases[] = {{R"({"eventGainedObjects": {"eventId": "many"}})", "walk", "M03_11"},
                 {"{}", "walk", SceneId::None},  // it began in the month before
                 {R"({"eventGainedObjects": {"eventId": "many"}})", "run", SceneId::None}};
    for (const auto& [answer, song, next] : cases) {
        Get<LiveSessionRecord>().musicId = song;
        Finish(answer);
        EXPECT_EQ(Get<LiveResultGrowthModel>().GetEventResultScene(), next) << answer << ' ' << song;
    }
}
