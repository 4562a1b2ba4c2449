#include "demo/server/Server.h"
#include "engine/render/RenderScale.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/guides/TutorialMovieModel.h"
#include "tests/app/AppTest.h"
#include "tests/data/FullDisk.h"

using namespace game;

namespace {

class GuidesTest : public AppTest {
  protected:
    SpotTutorialService& _guides = Get<SpotTutorialService>();

    GuidesTest() {
        for (const char* name : {"A", "B", "M60_05"}) _scenes[name] = "<SceneView/>";
        Get<SceneGroupAsset>().SetGroups({{"A", 0, {"A"}}, {"B", 0, {"B"}}, {"M60_05", 1, {"M60_05"}}});
    }
    void Reach(int step) { Get<PlayerDataService>().SetTutorialStep(step); }
};

class MoviesTest : public GuidesTest {
  protected:
    demo::Server _server{{.data = _folder / "server", .content = BUILD_DIR "/content"}};
    TutorialMovieModel& _movies = Get<TutorialMovieModel>();

    MoviesTest() {
        _server.Start();
        Env::Response answer;
        answer.movieUrl = _server.Address() + "/movies/";
        Get<SessionService>().EnvResponse = std::make_shared<const Env::Response>(answer);
        _movies.Open();
    }
    std::string Fetch() { return Await(_movies.FetchMovieAsync("how_to_tap")); }
    std::string OnServer() const { return _server.Address() + "/movies/how_to_tap.mp4"; }
    std::string OnDevice() const { return _folder / "movies/how_to_tap.mp4"; }
};

}  // namespace

TEST_F(GuidesTest, OpenOnceAndNotWithinTheFirstRun) {
    Start();
    Reach(500);
    EXPECT_FALSE(_guides.ShouldShowSpotTutorial("T07_02_01"));
    Reach(1000);
    EXPECT_FALSE(_guides.ShouldShowSpotTutorial("T99_99_01"));  // has no pages
    EXPECT_TRUE(Await(_guides.ShowSpotTutorialIfNeeded("T07_02_01")));
    EXPECT_TRUE(screens().IsCurrentScene("M60_05"));
    EXPECT_TRUE(_guides.ShouldShowSpotTutorial("T07_02_01"));  // opened, not read
    _guides.MarkSpotTutorialSeen();
    _guides.MarkSpotTutorialSeen();
    EXPECT_FALSE(_guides.ShouldShowSpotTutorial("T07_02_01"));
    EXPECT_FALSE(Await(_guides.ShowSpotTutorialIfNeeded("T07_08_01")));  // who has just read one goes on first
    EXPECT_TRUE(_guides.IsDue("T03_01_01"));  // how to pick a song can't wait until one was played
    Seconds(100);
    EXPECT_TRUE(_guides.IsDue("T07_08_01"));
    PlayerPrefsKeys::Open();  // as the next start does
    EXPECT_EQ(PlayerPrefsKeys::GetStringList(PlayerPrefsKeys::MENU_SPOT_TUTORIAL), Log{"T07_02_01"});
}

TEST_F(GuidesTest, NoneOpensOverAnotherScreen) {
    Start();
    Reach(1000);
    ScopeGuard block = screens().BlockInput();
    Task<bool> guide = _guides.ShowSpotTutorialIfNeeded("T07_02_01");
    block.End();
    screens().NavigateAsync("B");
    EXPECT_FALSE(Await(guide));
    Seconds(1);
    EXPECT_TRUE(screens().IsCurrentScene("B"));
}

TEST_F(MoviesTest, StayOnTheDeviceAsLongAsTheyAreShown) {
    EXPECT_EQ(Fetch(), OnDevice());
    _server.SetFault("drop@movies");
    EXPECT_EQ(Fetch(), OnDevice());  // not fetched again
    _movies.Cleanup();
    EXPECT_FALSE(std::filesystem::exists(_folder / "movies"));
}

// Texts are read beside them.
TEST_F(MoviesTest, NeedOnlyWhatMakesPicturesFiner) {
    const auto isFine = [] { return PlayerPrefsKeys::GetBool(PlayerPrefsKeys::OPTION_SYSTEM_POSTPROCESS); };
    Get<GraphicsOption>().SetHighQuality(true);
    _movies.Open();
    EXPECT_FALSE(isFine());
    EXPECT_EQ(RenderScale(), 1);
    _movies.Cleanup();
    EXPECT_TRUE(isFine());
}

TEST_F(MoviesTest, ComeFromTheServerWhenTheyCantBeKept) {
    {
        FullDisk disk(1000);
        EXPECT_EQ(Fetch(), OnServer());
    }
    for (const char* fault : {"drop@movies*1", "lose@movies*1"}) {
        _server.SetFault(fault);
        EXPECT_EQ(Fetch(), OnServer()) << fault;
    }
    Task<std::string> late = _movies.FetchMovieAsync("how_to_tap");
    _movies.Cleanup();
    EXPECT_EQ(Await(late), OnServer());
    EXPECT_FALSE(std::filesystem::exists(_folder / "movies/how_to_tap.mp4"));
}
