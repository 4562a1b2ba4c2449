// The whole start of the game against the real server of the demo world, and against its faults.
#include "demo/server/Server.h"
#include "engine/data/Files.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "tests/data/FullDisk.h"
#include "tests/server/Await.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
namespace fs = std::filesystem;

namespace {

class DemoServerTest : public testing::Test {
  protected:
    fs::path _folder = fs::temp_directory_path() / ("vantrel-demo-" + std::to_string(getpid()));
    World _world;
    ScriptedScreens _screens{_world.services};
    demo::Server _server{{.data = _folder / "server", .content = _folder / "content"}};

    DemoServerTest() {
        SetDataFolder(_folder);
        PlayerPrefsKeys::Open();
        // Its tables, without the pictures and sounds that take long to build.
        WriteFile(_folder / "content/host/Android/catalog_latest.json", R"({"bundles":[],"files":[]})");
        fs::create_directory_symlink(BUILD_DIR "/content/master", _folder / "content/master");
        _server.Start();
        RuntimeBuildConfig::Load(_server.DeploymentFile());
    }
    ~DemoServerTest() override {
        _world.services.Clear();
        SetDataFolder({});
        fs::remove_all(_folder);
    }
    SessionService& session() { return _world.services.Get<SessionService>(); }
    bool StartAndLogin() { return Await(session().StartAsync()) && Await(session().LoginAsync()); }
};

}  // namespace

TEST_F(DemoServerTest, StartsAndStartsAgainAsTheSamePlayer) {
    ASSERT_TRUE(StartAndLogin());
    uint64_t player = session().GetPlayerId();
    EXPECT_NE(player, 0u);
    EXPECT_FALSE(_world.services.Get<MasterSubSystem>().cards.GetAll().empty());

    _world.services.Clear();
    PlayerPrefsKeys::Open();
    _screens.Bind(_world.services);
    ASSERT_TRUE(StartAndLogin());
    EXPECT_EQ(session().GetPlayerId(), player);
    EXPECT_EQ(_screens.log, std::vector<std::string>{});
}

TEST_F(DemoServerTest, AFullDiskIsNoLostConnection) {
    ASSERT_TRUE(StartAndLogin());
    auto disk = std::make_unique<FullDisk>(10);
    _screens.onDialog = [&](auto) { disk = nullptr; };
    EXPECT_TRUE(Await(session().AuthenticateAsync()));
    EXPECT_EQ(_screens.log, std::vector<std::string>{"NET_ERROR_10"});
}

TEST_F(DemoServerTest, EveryFaultIsToldAndTheNextStartGoesWell) {
    const std::pair<const char*, const char*> cases[] = {
        {"maintenance:until noon", "D01_05_11 until noon"},
        {"update", "D01_05_07"},
        {"error:BANNED_PLAYER@api/login", "D01_01_10"},
        {"error:MASTER_UPDATE_REQUIRED@api/login", "D01_05_10"},
        {"error:UNKNOWN_PLAYER@api/login", "NET_ERROR_07"},
        {"truncated@master", "NET_ERROR_05"},
        {"signature@api/login*1", "D01_01_01"},
        {"drop@api/createplayer*1", "D01_01_01"},
        {"lose@api/createplayer*1", "D01_01_01"},
    };
    for (auto& [fault, dialog] : cases) {
        _screens.log.clear();
        _server.SetFault(fault);
        StartAndLogin();
        StepUntil([&] { return !_screens.log.empty() && (_screens.log.size() == 1 || _screens.log.back() == "title"); });
        EXPECT_EQ(_screens.log.at(0), dialog) << fault;
        EXPECT_EQ(_screens.blocks, 0) << fault;
        _server.ClearFaults();
        _screens.log.clear();
        EXPECT_TRUE(StartAndLogin()) << fault;
        session().ClearAccount();
    }
}
