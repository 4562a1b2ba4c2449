// What the screens after a live say: the pay with tickets, the growth of cards, and which of a song's rewards are new.
#include "game/master/DownloadedMaster.h"
#include "game/menu/live/LiveResultGrowthModel.h"
#include "game/menu/live/MusicRewardsModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class ResultTest : public AppTest {
  protected:
    LiveApiService& _lives = Get<LiveApiService>();
    PlayerDataService& _player = Get<PlayerDataService>();
    LiveResultGrowthModel& _result = Get<LiveResultGrowthModel>();

    ResultTest() {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "constants": [{"id": "COMBO1_THRESHOLD", "value": "30"}, {"id": "COMBO2_THRESHOLD", "value": "50"},
            {"id": "COMBO3_THRESHOLD", "value": "70"}],
          "cards": [{"id": "low", "level_id": "curve"}, {"id": "high", "level_id": "curve"}],
          "cardLevels": [{"group_id": "curve", "level": 1, "exp": 0}, {"group_id": "curve", "level": 2, "exp": 100},
            {"group_id": "curve", "level": 3, "exp": 300}, {"group_id": "curve", "level": 4, "exp": 600}],
          "cardRanks": [{"rarity": 0, "rank": 0, "max_level": 3}, {"rarity": 0, "rank": 1, "max_level": 9}],
          "music": [{"id": "walk", "rank_c_mission_id": "gold", "rank_s_mission_id": "gold"}],
          "musicLevels": [{"id": "walk1", "music_id": "walk", "level": "level_1", "max_combo": 101,
              "combo1_mission_id": "gold", "combo2_mission_id": "gold", "combo4_mission_id": "gold"},
            {"id": "walk2", "music_id": "walk", "level": "level_2"}],
          "musicMissionRewards": [{"id": "gold", "type": "item", "object_id": "GOLD", "count": 5}]})",
                                                                              "test")));
    }
    static RecordPtr<Card> Make(std::string id, int level, int exp, int rank) {
        Card card;
        card.cardId = std::move(id), card.level = level, card.exp = exp, card.rank = rank;
        return std::make_shared<const Card>(card);
    }
    void Finished(const char* answer) {
        _lives.LastFinishResponse = std::make_shared<GameFinishResponse>(ReadJson<GameFinishResponse>(answer));
    }
    void Reached(std::string level, std::string rank, int combo) {
        Music record;
        record.musicLevelId = std::move(level), record.bestRank = std::move(rank), record.maxCombo = combo;
        _player.PutRecord(&PlayerResponse::music, std::make_shared<const Music>(record));
    }
};

}  // namespace

TEST_F(ResultTest, TicketsMultiplyThePay) {
    const struct {
        const char* answer;
        int multiplier, leaderExp;
    } cases[] = {{R"({"result": {"consumedLiveTicket": 2, "experience": {"leaderExp": 300}}})", 3, 300},
                 {R"({"result": {"consumedLiveTicket": 0, "experience": {"leaderExp": 100}}})", 1, 100},
                 {R"({"result": {"consumedLiveTicket": -1}})", 1, 0},
                 {"{}", 1, 0}};  // nothing of the live before
    for (const auto& each : cases) {
        Finished(each.answer);
        EXPECT_EQ(_result.GetRewardMultiplier(), each.multiplier) << each.answer;
        EXPECT_EQ(_result.GetLeaderExp(), each.leaderExp) << each.answer;
    }
}

TEST_F(ResultTest, CardsGrowToTheirLimit) {
    const struct {
        int exp, rank;
        CardExpProgress now;
    } cases[] = {{50, 0, {1, 50, 0.5f}}, {100, 0, {2, 200, 0}},    {250, 0, {2, 50, 0.75f}}, {300, 0, {3, 0, 1}},
                 {450, 0, {3, 0, 1}},    {450, 1, {3, 150, 0.5f}}, {700, 1, {4, 0, 1}}};  // the curve ends there
    for (const auto& each : cases) {
        const ResultCardGrowth card{.cardId = "low", .maxLevel = each.rank ? 9 : 3};
        const CardExpProgress now = _result.GetExpProgress(card, each.exp);
        EXPECT_EQ(now.level, each.now.level) << each.exp;
        EXPECT_EQ(now.expToNext, each.now.expToNext) << each.exp;
        EXPECT_FLOAT_EQ(now.rate, each.now.rate) << each.exp;
    }
}

TEST_F(ResultTest, TheDeckIsShownBeforeAndAfter) {
    _player.PutRecord(&PlayerResponse::decks,
                      ReadJson<RecordPtr<Deck>>(R"({"no": 2, "cardId1": "low", "cardId2": "new", "cardId3": "high"})"));
    Get<LiveSessionRecord>().deckNo = 2;
    _lives.CardsBeforeFinish = {Make("low", 1, 90, 0), Make("high", 3, 300, 0)};
    _player.PutRecord(&PlayerResponse::cards, Make("low", 2, 290, 0));
    _player.PutRecord(&PlayerResponse::cards, Make("high", 3, 300, 0));
    _lives.FinishSupporter = {.id = 7, .supportCardId = "high", .supportCardLevel = 3};

    const auto cards = _result.BuildResultCards();
    ASSERT_EQ(cards.size(), 5);
    const auto levels = [&cards](size_t i) { return std::pair(cards[i].levelBefore, cards[i].level); };
    EXPECT_EQ(levels(0), std::pair(1, 2));
    EXPECT_TRUE(cards[0].CanGrow());
    EXPECT_EQ(cards[1].cardId, "");  // nothing is known of it
    EXPECT_FALSE(cards[2].CanGrow());
    EXPECT_EQ(cards[3].cardId, "");
    EXPECT_EQ(levels(4), std::pair(3, 3));
    EXPECT_FALSE(cards[4].CanGrow());
}

TEST_F(ResultTest, RewardsAreNewOnlyAfterTheLiveThatEarnedThem) {
    Get<LiveSessionRecord>().musicId = "walk";
    MusicRewardsModel& rewards = Get<MusicRewardsModel>();
    const auto marks = [](const std::vector<MusicRewardData>& list) {
        std::string all;
        for (const MusicRewardData& each : list) all += each.isNew ? '!' : each.isAchieved ? '+' : '-';
        return all;
    };
    EXPECT_EQ(marks(rewards.BuildRankRewards()), "----");
    EXPECT_EQ(marks(rewards.BuildComboRewards()), "---");  // the third pays nothing

    // B before, now A with half of the notes; C was reached at another level, too.
    Reached("walk2", "C", 0);
    Reached("walk1", "A", 50);
    _lives.PreviousBestRank = "B", _lives.PreviousMaxCombo = 49;
    EXPECT_EQ(marks(rewards.BuildRankRewards()), "+++-");
    Shared<SongRewards>().areFromLive = true;
    EXPECT_EQ(marks(rewards.BuildRankRewards()), "++!-");
    EXPECT_EQ(marks(rewards.BuildComboRewards()), "+!-");
    Reached("walk2", "S", 0);  // by another level: nothing to celebrate here
    EXPECT_EQ(marks(rewards.BuildRankRewards()), "++++");
}
