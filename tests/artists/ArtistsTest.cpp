// What artists wish for, in which order it stands, and how close the player comes to them by it.
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/artists/ArtistOrdersModel.h"
#include "game/menu/artists/ArtistRankPanelModel.h"
#include "game/menu/artists/ArtistRankRewardModel.h"
#include "game/sound/SoundAssetManager.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Ranks at 100 and 300. In May of 2026 experience counts one and a half times.
constexpr const char* master = R"json({
  "constants": [{"id": "CHARACTER_TOTAL_BONUS_MAX", "value": "1"}],
  "characters": [{"id": "x", "rank_id": "curve", "rank_reward_id": "gifts"}],
  "characterRanks": [{"group_id": "curve", "rank": 1, "exp": 0}, {"group_id": "curve", "rank": 2, "exp": 100},
    {"group_id": "curve", "rank": 3, "exp": 300}],
  "characterRankRewards": [{"group_id": "gifts", "rank": 4, "type": "group", "object_id": "bundle", "feature": 1},
    {"group_id": "gifts", "rank": 2, "type": "item", "object_id": "cake", "count": 2},
    {"group_id": "gifts", "rank": 3, "type": "item", "object_id": "tea", "count": 1}],
  "groupObjects": [{"group_id": "bundle", "type": "item", "object_id": "harp", "count": 1}, {"group_id": "bundle", "type": "item", "object_id": "drum", "count": 1}],
  "characterExpBoosts": [{"character_id": "x", "open_at": "2026-05-01T00:00:00+09:00", "close_at": "2026-06-01T04:00:00+09:00", "limited_order_rate": 1.5}],
  "characterOrders": [{"id": "sing", "sort": 1}, {"id": "dance", "sort": 2}, {"id": "rest", "sort": 3}, {"id": "pay", "sort": 4},
    {"id": "all", "type": "clearGroupMission", "sort": 9}],
  "characterOrderRewards": [
    {"id": "1", "character_order_id": "sing", "target": 1, "reward_type": "characterExp", "reward_count": 3},
    {"id": "2", "character_order_id": "sing", "target": 5, "reward_type": "characterExp", "reward_count": 50},
    {"id": "3", "character_order_id": "sing", "target": 9, "reward_type": "characterExp", "reward_count": 90},
    {"id": "4", "character_order_id": "dance", "target": 2, "reward_type": "characterExp", "reward_count": 20},
    {"id": "5", "character_order_id": "rest", "target": 4, "reward_type": "characterExp", "reward_count": 40},
    {"id": "6", "character_order_id": "pay", "target": 1, "reward_type": "item", "reward_count": 1},
    {"id": "7", "character_order_id": "all", "target": 2, "reward_type": "characterExp", "reward_count": 100}],
  "characterVoices": [{"id": "hello", "character_id": "x"}, {"id": "secret", "character_id": "x"}, {"id": "other", "character_id": "y"}]
})json";

class ArtistsTest : public AppTest {
  protected:
    ArtistOrdersModel& _model = Get<ArtistOrdersModel>();
    Records<CharacterOrder>& _orders = Get<CharacterOrderApiService>().Orders;

    ArtistsTest() {
        Get<TextTable>().Load();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
        Get<SelectedArtist>().Choose("x");
        Know(150, 2, 2);
    }
    ~ArtistsTest() override { DateTime::SetNow({}); }

    void Know(uint32_t exp, int rank, int rewarded) {
        const Character artist{.characterId = "x", .exp = exp, .rank = rank, .lastRewardRank = rewarded};
        Get<PlayerDataService>().PutRecord(&PlayerResponse::characters, std::make_shared<const Character>(artist));
    }
    void Ask(const char* id, int progress, int received, bool isOld = false, const char* date = "2026-05-01") {
        const CharacterOrder order{.progress = progress,
                                   .receivedProgress = received,
                                   .characterOrderId = id,
                                   .date = date,
                                   .isOldUnreceived = isOld,
                                   .deadline = "2999-01-01T00:00:00Z"};
        _orders.push_back(std::make_shared<const CharacterOrder>(order));
    }
    // The server isn't there: the category is chosen, and no order known.
    void Choose(const char* category) {
        _model.LoadAsync(category);
        _orders.clear();
    }
    static std::string Describe(const ArtistOrderCellData& row) {
        return row.orderId + " " + std::to_string(row.progress) + "/" + std::to_string(row.target) +
               (row.isReceived     ? " done"
                : row.CanReceive() ? " ready"
                                   : "");
    }
    std::vector<std::string> Rows() const {
        std::vector<std::string> lines;
        for (const ArtistOrderCellData& row : _model.Build().rows) lines.push_back(Describe(row));
        return lines;
    }
};

}  // namespace

TEST_F(ArtistsTest, AWishShowsTheStepThatIsPaidNext) {
    const struct {
        const char* id;
        int progress, received;
        const char *monthly, *normal;
    } cases[] = {
        {"sing", 0, 0, "sing 0/1", "sing 0/1"},
        {"sing", 7, 1, "sing 7/5 ready", "sing 7/5 ready"},
        {"sing", 7, 5, "sing 7/9", "sing 7/9"},
        {"sing", 9, 9, "sing 9/9 done", ""},  // what is done for good makes room
        {"sing", 9, 4, "sing 9/1 done", ""},  // paid by steps that have been changed since
        {"pay", 1, 0, "", ""},                // gives no experience
        {"all", 1, 0, "", "all 1/2"},         // stands apart from those of the month
        {"gone", 1, 0, "", ""},
    };
    for (const auto& each : cases)
        for (const bool isMonthly : {true, false}) {
            Choose(isMonthly ? "monthly" : "normal");
            Ask(each.id, each.progress, each.received);
            const auto rows = Rows();
            EXPECT_EQ(rows.empty() ? "" : rows.front(), isMonthly ? each.monthly : each.normal);
        }
}

TEST_F(ArtistsTest, WhatCanBeReceivedStandsFirst) {
    Choose("monthly");
    Ask("sing", 9, 9);
    Ask("rest", 4, 0);
    Ask("dance", 1, 0);
    Ask("all", 1, 0);
    Ask("sing", 2, 1);
    Ask("dance", 2, 0, true, "2026-04-01");
    Ask("rest", 3, 0, true, "2026-04-01");  // last month is over for it
    EXPECT_THAT(Rows(), ElementsAre("dance 2/2 ready", "rest 4/4 ready", "sing 2/5", "dance 1/2", "sing 9/9 done"));
    const auto orders = _model.Build();
    ASSERT_TRUE(orders.group);
    EXPECT_EQ(Describe(*orders.group), "all 1/2");
    EXPECT_TRUE(orders.CanReceive());
    // Each by the boost of its own month.
    EXPECT_EQ(orders.pendingExp, 20 + 60 + 75 + 30 + 150);
    Choose("normal");
    Ask("sing", 1, 0);
    EXPECT_EQ(_model.Build().pendingExp, 3);
}

TEST_F(ArtistsTest, RanksByExperience) {
    const struct {
        uint32_t exp;
        int rank;
        uint32_t missing;
        float share;
    } cases[] = {{0, 1, 100, 0},      {50, 1, 50, 0.5f}, {100, 2, 200, 0}, {150, 2, 150, 0.25f},
                 {299, 2, 1, 0.995f}, {300, 3, 0, 1},    {4000, 3, 0, 1}};
    const ArtistRanks ranks = Get<ArtistRankPanelModel>().Ranks();
    for (const auto& each : cases) {
        const ArtistRanks::Place place = ranks.At(each.exp);
        EXPECT_EQ(place.rank, each.rank) << each.exp;
        EXPECT_EQ(place.missing, each.missing) << each.exp;
        EXPECT_FLOAT_EQ(place.share, each.share) << each.exp;
    }
    EXPECT_EQ(ArtistRanks({}).At(10).rank, 0);
    EXPECT_EQ(_model.CountRankUps(149), 0);
    EXPECT_EQ(_model.CountRankUps(150), 1);
}

TEST_F(ArtistsTest, AReachedRewardStaysUntilItIsReceived) {
    const auto next = [this](int rank, int rewarded) {
        Know(0, rank, rewarded);
        std::string text;
        for (const auto& reward : Get<ArtistRankPanelModel>().NextRewards())
            text += std::to_string(reward.rank) + " " + reward.object.id + " ";
        return text;
    };
    EXPECT_EQ(next(1, 1), "2 cake 4 harp ");
    EXPECT_EQ(next(2, 1), "2 cake 4 harp ");
    EXPECT_EQ(next(3, 3), "4 harp ");
    EXPECT_EQ(next(4, 4), "");

    Know(0, 2, 2);
    std::string rows;
    for (const auto& row : Get<ArtistRankRewardModel>().BuildRows())
        rows +=
            (row.templateIndex == 0 ? "| " + std::to_string(row.rank) : row.reward.id) + (row.isReceived ? "* " : " ");
    EXPECT_EQ(rows, "| 2* cake* | 3 tea | 4 harp drum ");
}

TEST_F(ArtistsTest, TheMonthEndsAtFourInTheMorning) {
    const struct {
        DateTime now;
        const char* text;
    } cases[] = {{DateTime::Local(2026, 5, 1, 3, 30), "30 min left"},
                 {DateTime::Local(2026, 5, 1, 4), "31 d left"},
                 {DateTime::Local(2026, 12, 31, 10), "18 h left"}};
    for (const auto& each : cases) {
        DateTime::SetNow(each.now);
        EXPECT_EQ(Get<ArtistRankPanelModel>().MonthlyTermText(), each.text);
    }
}

TEST_F(ArtistsTest, VolumesComeBackHoweverTheVoicesAreLeft) {
    for (const char* name : {"A", "M13_01", "M16_01"}) _scenes[name] = "<Canvas add='SceneView'/>";
    Get<SceneGroupAsset>().SetGroups(
        {{"A", 0, {"A"}}, {"M08_05", 0, {"M08_05"}}, {"M13_01", 1, {"M13_01"}}, {"M16_01", 1, {"M16_01"}}});
    const auto voices = [this] { return Get<Audio>().GetCategoryVolume("LIVE_VOICE"); };
    Get<SoundAssetManager>().SetCategoryVolume(SoundCategory::LIVE_VOICE, 0.25f);
    Get<SoundAssetManager>().SetCategoryVolume(SoundCategory::SYSTEM_VOICE, 0.75f);
    Start();

    Await(screens().NavigateAsync("M08_05"));
    EXPECT_FLOAT_EQ(voices(), 0.75f);
    Await(screens().NavigateAsync("M16_01"));
    EXPECT_FLOAT_EQ(voices(), 0.75f);  // go on below the menu
    Await(screens().NavigateAsync("M13_01", false));
    EXPECT_FLOAT_EQ(voices(), 0.25f);  // but not below where it leads
    Await(screens().CloseLayerAsync());
    EXPECT_FLOAT_EQ(voices(), 0.75f);
    Await(screens().GoBackAsync());
    EXPECT_FLOAT_EQ(voices(), 0.25f);

    Await(screens().NavigateAsync("M08_05"));
    Await(screens().NavigateAsync("M16_01"));
    Await(screens().UnloadAllScenesAsync());  // to the title
    EXPECT_FLOAT_EQ(voices(), 0.25f);
}
