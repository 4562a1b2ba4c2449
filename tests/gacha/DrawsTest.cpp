#include "engine/core/Chance.h"
#include "game/master/DownloadedMaster.h"
#include "game/menu/gacha/ChosenDraw.h"
#include "game/menu/gacha/DrawPerformanceModel.h"
#include "game/menu/gacha/DrawQuestionModel.h"
#include "game/menu/gacha/GachaRatesModel.h"
#include "game/menu/gacha/GachaTopModel.h"
#include "tests/app/AppTest.h"

namespace game {

namespace {

using Model = DrawPerformanceModel;

// Of 10,000 shows for such a draw: how many hide the rare card, then how often each omen comes.
std::vector<int> CountLights(const Model::Draw& draw) {
    Chance().seed(7);
    std::vector<int> counts(6);
    for (int i = 0; i < 10000; ++i) {
        const Model::Lights lights = Model::ChooseLights(draw);
        ++counts[lights.hidesRare ? 0 : size_t(lights.omen) + 1];
    }
    return counts;
}

}  // namespace

TEST(DrawsTest, TheLightsTellWhatIsComing) {
    struct Case {
        Model::Draw draw;
        std::vector<int> expected;  // hidden; none, star, crowd, lamps, gold
    };
    const Case cases[] = {
        {{}, {0, 10000, 0, 0, 0, 0}},
        {{.hasFeatured = true}, {0, 10000, 0, 0, 0, 0}},
        {{.hasRare = true}, {1000, 0, 4500, 2250, 2250, 0}},
        {{.hasRare = true, .hasFeatured = true}, {1000, 0, 1800, 1800, 0, 5400}},
        {{.hasRare = true, .isRarePromised = true}, {0, 0, 5000, 2500, 2500, 0}},
        {{.hasRare = true, .isRarePromised = true, .hasFeatured = true}, {0, 0, 2000, 2000, 0, 6000}},
    };
    for (const Case& each : cases) {
        const std::vector<int> counts = CountLights(each.draw);
        for (size_t i = 0; i < counts.size(); ++i) {
            const bool isCertain = each.expected[i] == 0 || each.expected[i] == 10000;
            EXPECT_NEAR(counts[i], each.expected[i], isCertain ? 0 : 200)
                << "case " << &each - cases << ", column " << i;
        }
    }
}

TEST(DrawsTest, OffersWhatCanBePaidAndIsLeft) {
    struct Case {
        int cost, most, limit, played;
        uint32_t owned;
        int plays;
    };
    const Case cases[] = {
        {50, 1, 0, 0, 49, 0},
        {50, 1, 0, 0, 5000, 1},
        {50, 10, 0, 0, 275, 5},
        {1, 10, 0, 0, 25, 10},
        {5, 10, 0, 0, 15, 3},
        {1, 10, 0, 0, 0, 0},
        {0, 1, 10, 0, 0, 1},
        {0, 0, 0, 0, 0, 1},
        {1, 10, 3, 1, 25, 2},
        {1, 1, 3, 3, 25, 0},
        {10, 1, 0, 0, 4'000'000'000, 1},
    };
    for (const Case& each : cases) {
        GachaDetailEntity way;
        way.use_count = each.cost;
        way.max_play_count = each.most;
        way.limit_count = each.limit;
        way.play_count = each.played;
        EXPECT_EQ(DrawOffers::CountPlays(way, each.owned), each.plays) << "case " << &each - cases;
        way.is_limit = 1;
        EXPECT_EQ(DrawOffers::CountPlays(way, each.owned), 0);
    }
}

class OpenDrawsTest : public AppTest {
  protected:
    GachaTopModel& _top = Get<GachaTopModel>();

    OpenDrawsTest() {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "gachas": [{"id": "week", "close_at": "2999-01-01T00:00:00Z"}, {"id": "always"}],
          "gachaDetails": [
            {"id": "once", "gacha_id": "week", "use_type": "orb", "use_count": 50, "lottery_count": 1, "max_play_count": 1},
            {"id": "pass", "gacha_id": "always", "use_type": "item", "use_id": "pass", "use_count": 1, "max_play_count": 10},
            {"id": "gift", "gacha_id": "always", "use_type": "orb", "limit_count": 5, "max_play_count": 5}]})",
                                                                              "test")));
        auto orbs = std::make_shared<Properties>();
        orbs->freeOrb = 60;
        Get<PlayerDataService>().SetProperties(orbs);
        Get<GachaApiService>().GachaList = {{"week", {{"once"}}}, {"always", {{"pass"}, {"gift", 1, 5}}}};
        _top.ListPages();
    }
    ~OpenDrawsTest() override { GameUtility::serverTimeOffset = {}; }

    std::vector<std::string> Pages() const {
        std::vector<std::string> ids;
        for (const DrawPage& page : _top.Pages()) ids.push_back(page.gachaId);
        return ids;
    }
};

TEST_F(OpenDrawsTest, AreThoseThatTheServerLists) {
    GameUtility::serverTimeOffset = std::chrono::hours(24 * 365 * 1000);  // the tables have them closed
    _top.ListPages();
    EXPECT_THAT(Pages(), testing::ElementsAre("week", "always"));
    DrawQuestionModel& question = Get<DrawQuestionModel>();
    Shared<ChosenDraw>().way = _top.Offers().at(0).way;
    question.Load();
    EXPECT_TRUE(question.CanDraw());
}

TEST_F(OpenDrawsTest, BeginWithWhatIsNewUnlessAPageWasTurned) {
    std::vector<Gacha>& list = Get<GachaApiService>().GachaList;
    std::ranges::reverse(list);
    _top.ListPages();
    EXPECT_EQ(_top.PageIndex(), 0);
    _top.SelectPage(1);
    std::ranges::reverse(list);
    _top.ListPages();
    EXPECT_EQ(_top.Pages().at(size_t(_top.PageIndex())).gachaId, "week");
}

TEST_F(OpenDrawsTest, PromisesNothingForTheTimeAfterADraw) {
    struct Case {
        const char *reset, *close;
        bool comesBack;
    };
    const Case cases[] = {{"daily", "2026-05-07 03:00", false},   {"daily", "2026-05-07 04:00", true},
                          {"weekly", "2026-05-10 12:00", false},  {"weekly", "2026-05-11 04:00", true},
                          {"monthly", "2026-05-31 12:00", false}, {"monthly", "2026-06-01 04:00", true}};
    DateTime::SetNow(DateTime::Parse("2026-05-07 01:00"));  // still Wednesday for the game
    for (const auto& [reset, close, comesBack] : cases) {
        const std::string master =
            Join(R"({"gachas": [{"id": "draw", "close_at": ")", close,
                 R"("}], "gachaDetails": [{"id": "way", "gacha_id": "draw", "reset_type": ")", reset, R"("}]})");
        Get<MasterSubSystem>().SetDownloadedMaster("2", std::move(*ReadMaster(master, "test")));
        EXPECT_EQ(Get<DrawOffers>().Find("way")->comesBack, comesBack) << reset << " until " << close;
    }
    DateTime::SetNow({});
}

// Several at once need something to pay two with; what is used up stays.
TEST_F(OpenDrawsTest, OffersWhatIsUsedUpButNotWhatIsMissing) {
    _top.SelectPage(1);
    for (const uint32_t passes : {0, 1, 2}) {
        auto pass = std::make_shared<Item>();
        pass->itemId = "pass", pass->count = passes;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::items, RecordPtr<Item>(pass));
        const std::vector<DrawOffer> offers = _top.Offers();
        ASSERT_EQ(offers.size(), 2);
        EXPECT_EQ(offers[0].IsShown(), passes == 2) << passes;
        EXPECT_TRUE(offers[1].IsShown() && offers[1].IsUsedUp());
    }
}

TEST(DrawsTest, OddsAreWrittenInFull) {
    EXPECT_EQ(GachaRatesModel::FormatRate(3, true), "3%");
    EXPECT_EQ(GachaRatesModel::FormatRate(100, true), "100%");
    EXPECT_EQ(GachaRatesModel::FormatRate(0.1234, true), "0.123%");
    EXPECT_EQ(GachaRatesModel::FormatRate(0.0125, false), "0.0125%");
    EXPECT_EQ(GachaRatesModel::FormatRate(0.00004, false), "0.00004%");
}

}  // namespace game
