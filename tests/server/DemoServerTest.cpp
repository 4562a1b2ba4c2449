// The whole start of the game against the real server of the demo world, and against its faults.
#include "demo/server/Server.h"
#include "engine/data/Files.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "tests/server/Await.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
namespace fs = std::filesystem;

namespace {

class DemoServerTest : public testing::Test {
  protected:
    fs::path folder = fs::temp_directory_path() / ("vantrel-demo-" + std::to_string(getpid()));
    World world;
    ScriptedScreens screens{world.services};
    demo::Server server{{.data = folder / "server", .content = folder / "content"}};

    DemoServerTest() {
        SetDataFolder(folder);
        PlayerPrefsKeys::Open();
        // Its tables, without the pictures and sounds that take long to build.
        WriteFile(folder / "content/host/Android/catalog_latest.json", R"({"bundles":[],"files":[]})");
        fs::create_directory_symlink(BUILD_DIR "/content/master", folder / "content/master");
        server.Start();
        RuntimeBuildConfig::Load(server.DeploymentFile());
    }
    ~DemoServerTest() override {
        world.services.Clear();
        SetDataFolder({});
        fs::remove_all(folder);
    }
    SessionService& session() { return world.services.Get<SessionService>(); }
    bool StartAndLogin() { return Await(session().StartAsync()) && Await(session().LoginAsync()); }
};

}  // namespace

TEST_F(DemoServerTest, StartsAndStartsAgainAsTheSamePlayer) {
    ASSERT_TRUE(StartAndLogin());
    uint64_t player = session().GetPlayerId();
    EXPECT_NE(player, 0u);
    EXPECT_FALSE(world.services.Get<MasterSubSystem>().cards.GetAll().empty());

    world.services.Clear();
    PlayerPrefsKeys::Open();
    screens.Bind(world.services);
    ASSERT_TRUE(StartAndLogin());
    EXPECT_EQ(session().GetPlayerId(), player);
    EXPECT_EQ(screens.log, std::vector<std::string>{});
}

TEST_F(DemoServerTest, EveryFaultIsToldAndTheNextStartGoesWell) {
    const std::pair<const char*, const char*> cases[] = {
        {"maintenance:until noon", "D01_05_11 until noon"},
        {"update", "D01_05_07"},
        {"error:BANNED_PLAYER@api/login", "D01_01_10"},
        {"error:MASTER_UPDATE_REQUIRED@api/login", "D01_05_10"},
        {"error:UNKNOWN_PLAYER@api/login", "NET_ERROR_04"},
        {"truncated@master", "NET_ERROR_05"},
        {"signature@api/login*1", "D01_01_01"},
        {"drop@api/createplayer*1", "D01_01_01"},
        {"lose@api/createplayer*1", "D01_01_01"},
    };
    for (auto& [fault, dialog] : cases) {
        screens.log.clear();
        server.SetFault(fault);
        StartAndLogin();
        StepUntil([&] { return !screens.log.empty() && (screens.log.size() == 1 || screens.log.back() == "title"); });
        EXPECT_EQ(screens.log.at(0), dialog) << fault;
        EXPECT_EQ(screens.blocks, 0) << fault;
        server.ClearFaults();
        screens.log.clear();
        EXPECT_TRUE(StartAndLogin()) << fault;
        session().ClearAccount();
    }
}
