#include "game/master/DownloadedMaster.h"
#include "game/menu/stories/StorySelectModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

TEST_F(AppTest, StoriesThatAreOpenStandWithTheNewestFirst) {
    Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"json({"scenarios": [
        {"id": "old", "sort": 1, "open_at": "2020-01-01T00:00:00+00:00", "image_id1": "a", "image_id3": "c"},
        {"id": "new", "sort": 2, "open_at": "2020-01-01T00:00:00+00:00"},
        {"id": "later", "sort": 3, "open_at": "2199-01-01T00:00:00+00:00"},
        {"id": "never", "sort": 4}]})json",
                                                                          "test")));
    for (const char* id : {"old", "new", "later", "never", "unknown"}) {
        Scenario scenario{.id = id};
        for (const int played : {1, id == std::string("new") ? 0 : 2})
            scenario.stories.push_back(std::make_shared<const Story>(Story{.playedCount = played}));
        Get<PlayerDataService>().PutRecord(&PlayerResponse::scenarios, std::make_shared<const Scenario>(scenario));
    }
    const auto cells = Get<StorySelectModel>().BuildScenarioCells();
    ASSERT_EQ(cells.size(), 2);
    EXPECT_EQ(cells[0].scenarioId, "new");
    EXPECT_TRUE(cells[0].isNew);
    EXPECT_FALSE(cells[1].isNew);
    EXPECT_THAT(cells[1].imageIds, ElementsAre("a", "c"));
}
