#include "game/app/GraphicsOption.h"
#include "game/master/DownloadedMaster.h"
#include "game/menu/stories/StoryScreenModel.h"
#include "game/menu/stories/StorySelectModel.h"
#include "game/story/workshop/Rehearsal.h"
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

TEST_F(AppTest, LampsOfStoriesGlowUnlessPicturesHaveToBeFast) {
    const StoryScreenModel& story = Get<StoryScreenModel>();
    EXPECT_TRUE(story.IsPostProcessEnabled());  // nobody has chosen yet
    Get<GraphicsOption>().SetHighQuality(false);
    EXPECT_FALSE(story.IsPostProcessEnabled());
    Get<GraphicsOption>().SetHighQuality(true);
    EXPECT_TRUE(story.IsPostProcessEnabled());
}

TEST_F(AppTest, AnEpisodeMayEndAtAnotherScreen) {
    for (const char* name : {"M04_01", "M12_01"}) _scenes[name] = R"(<Canvas add="SceneView"/>)";
    Get<SceneGroupAsset>().SetGroups({{"M04_01", 0, {"M04_01"}}, {"M12_01", 0, {"M12_01"}}});
    Start("M04_01");
    BuildObject(R"(<Object name="SceneLoader" add="AdvLoadScene"/>)", _world.CreateScene("Story"));
    const auto read = [&](const std::string& screen) {
        Rehearsal rehearsal({{{"test", {}, {{"Start", "Command\tArg1\tArg2\tArg3\tText\n*Start\n"
                                                      "SendMessageByName\tSceneLoader\tLoadScene\t" + screen +
                                                      "\n\t\t\t\tOn we go.\n"}}}}});
        EXPECT_TRUE(rehearsal.Play());
        Get<StoryScreenModel>().GoOnAsync();
        Seconds(3);
        return rehearsal.Trace().find("On we go.") != std::string::npos;
    };
    EXPECT_FALSE(read("M12_01"));
    EXPECT_TRUE(screens().IsCurrentScene("M12_01"));
    screens().BackAsync();
    Seconds(1);
    EXPECT_TRUE(screens().IsCurrentScene("M04_01"));

    EXPECT_TRUE(read("M99_99"));  // a mistake in the sheet
    EXPECT_TRUE(screens().IsCurrentScene("M04_01"));
}
