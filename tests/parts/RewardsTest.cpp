// What missions give and until when, and which rows of a list with rewards come first.
#include <gmock/gmock.h>

#include "game/master/DownloadedMaster.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/menu/parts/SelectedArtist.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr const char* master = R"json({
  "missions": [
    {"id": "daily", "category": "daily", "close_at": "2101-01-01T00:00:00+00:00"},
    {"id": "beginner", "category": "normal", "beginner_days": 7, "close_at": "2101-01-01T00:00:00+00:00"},
    {"id": "event", "category": "event", "close_at": "2001-01-01T00:00:00+00:00"},
    {"id": "normal", "category": "normal"}],
  "groupObjects": [{"group_id": "many", "type": "item", "object_id": "gold", "count": 5},
    {"group_id": "many", "type": "card", "object_id": "c1", "count": 1}],
  "texts": [{"id": "UI_TEXT_MINUTES", "ja": "{0} min"}, {"id": "UI_TEXT_MISSION_DAYS", "ja": "days"}]
})json";

class RewardsTest : public testing::Test {
  protected:
    World _world;
    ScriptedScreens _screens{_world.services};
    SharedValues _shared;
    MenuRewardService& _rewards;

    RewardsTest() : _rewards(Bind(_world.services, _shared)) {
        _world.services.Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
    }
    static MenuRewardService& Bind(Container& services, SharedValues& shared) {
        services.BindInstance(shared);
        services.Bind<TextTable>();
        services.Bind<MasterUtility>();
        services.Bind<PlayerDataService>();
        services.Bind<MenuRewardService>();
        return services.Get<MenuRewardService>();
    }
};

}  // namespace

TEST_F(RewardsTest, OneThingAndSeveralHaveTheirPopups) {
    auto& player = _world.services.Get<PlayerDataService>();
    EXPECT_TRUE(_rewards.GetGainedObjectsPopupScene().IsNone());
    player.SetGainedObjects({{"item", "gold", 100}});
    EXPECT_EQ(_rewards.GetGainedObjectsPopupScene(), "M60_03");
    player.SetGainedObjects({{"item", "gold", 100}, {"item", "gold", 100}});
    EXPECT_EQ(_rewards.GetGainedObjectsPopupScene(), "M60_04");
}

TEST_F(RewardsTest, AMissionGivesOneThingOrAGroup) {
    const auto count = [this](std::string type, std::string id) {
        MissionEntity mission;
        mission.reward_type = std::move(type), mission.reward_id = std::move(id), mission.reward_count = 3;
        return _rewards.BuildMissionRewardRows(std::make_shared<const MissionEntity>(mission)).size();
    };
    EXPECT_EQ(count("item", "many"), 1);
    EXPECT_EQ(count("group", "many"), 2);
    EXPECT_EQ(count("group", "none"), 0);
    EXPECT_TRUE(_rewards.BuildMissionRewardRows(nullptr).empty());
}

TEST_F(RewardsTest, AMissionEndsForEachPlayerOrForAll) {
    const auto left = [this](std::string id) {
        Mission mission;
        mission.missionId = std::move(id), mission.deadline = "2001-01-01T00:00:00+00:00";
        return _rewards.GetMissionDeadlineText(mission);
    };
    EXPECT_EQ(left("daily"), "0 min");
    EXPECT_EQ(left("beginner"), "0 min");
    EXPECT_EQ(left("event"), "0 min");
    EXPECT_EQ(left("normal"), "");
    EXPECT_EQ(left("unknown"), "");
}

TEST_F(RewardsTest, WhatCanBeReceivedComesFirst) {
    struct Row {
        char name;
        int progress, target, sort;
        bool isReceived;
    };
    std::vector<Row> rows{{'a', 5, 5, 1, true},  {'b', 1, 5, 2, false}, {'c', 6, 5, 3, false},
                          {'d', 5, 5, 4, false}, {'e', 1, 3, 2, false}, {'f', 1, 5, 0, true}};
    std::ranges::sort(rows, MenuRewardService::CompareMissionRows);
    std::string names;
    for (const Row& row : rows) names += row.name;
    EXPECT_EQ(names, "cdebaf");  // more than was asked for is enough, too
}

TEST_F(RewardsTest, AnArtistsRankRewardWaits) {
    auto& player = _world.services.Get<PlayerDataService>();
    Character artist;
    artist.characterId = "c1", artist.rank = 3, artist.lastRewardRank = 2;
    player.PutRecord(&PlayerResponse::characters, std::make_shared<const Character>(artist));
    _shared.Of<ChosenArtist>().id = "c2";
    EXPECT_FALSE(_rewards.HasUnreceivedRankReward());
    _shared.Of<ChosenArtist>().id = "c1";
    EXPECT_TRUE(_rewards.HasUnreceivedRankReward());
}
