// Whenever the game ends while it pays for something, it finds at its next login either all of the purchase
// or nothing of it. The demo server runs in the same process and dies with it.
#include <csignal>
#include <thread>

#include "demo/server/Server.h"
#include "engine/data/Files.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/LiveApiService.h"
#include "game/player/LiveTicketApiService.h"
#include "game/player/PlayerServices.h"
#include "tests/server/Await.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;

namespace {

struct Game {
    World world;
    ScriptedScreens screens{world.services};
    demo::Server server;

    explicit Game(const std::filesystem::path& folder)
        : server({.data = folder / "server", .content = BUILD_DIR "/content"}) {
        SetDataFolder(folder);
        PlayerPrefsKeys::Open();
        world.services.Bind<TextTable>();
        world.services.Bind<MasterUtility>();
        world.services.Bind<LiveSessionRecord>();
        BindPlayerServices(world.services);
        server.Start();
        RuntimeBuildConfig::Load(server.DeploymentFile());
    }
    ~Game() {
        world.services.Clear();
        SetDataFolder({});
    }

    template <class Service>
    Service& Get() {
        return world.services.Get<Service>();
    }
    void Login() {
        ASSERT_TRUE(Await(Get<SessionService>().StartAsync()));
        ASSERT_TRUE(Await(Get<SessionService>().LoginAsync()));
        ASSERT_TRUE(Await(Get<PlayerDataService>().RefreshPlayerAsync()));
    }
    Task<bool> BuyTicket() { return Get<LiveTicketApiService>().ExchangeLiveTicketsAsync(1); }
    uint64_t Orbs() { return Get<PlayerDataService>().GetItemCount("orb"); }
    // Tickets counted as the orbs that they cost: buying changes nothing here.
    uint64_t Worth() {
        return Orbs() + Get<PlayerDataService>().GetLiveTicketCount() *
                            Get<MasterSubSystem>().constants.LIVE_TICKET_EXCHANGE_ORB_COST;
    }
};

[[noreturn]] void Die() {
    raise(SIGKILL);
    std::abort();
}

struct Moment {
    std::string name;
    std::string fault;        // the game dies over the dialog that this brings ...
    double milliseconds = 0;  // ... or so long after it has begun to buy
    friend void PrintTo(const Moment& moment, std::ostream* out) { *out << moment.name; }
};

void BuyUntil(const Moment& moment, const std::filesystem::path& folder) {
    Game game(folder);
    game.Login();
    if (!moment.fault.empty()) {
        game.server.SetFault(moment.fault);
        game.screens.onDialog = [](auto) { Die(); };
    } else {
        std::thread([=] {
            std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(moment.milliseconds));
            Die();
        }).detach();
    }
    while (Await(game.BuyTicket())) continue;
}

class KilledGameTest : public testing::TestWithParam<Moment> {
  protected:
    // The process that is to die runs this test from its beginning, so no number of a process in the name.
    std::filesystem::path _folder = BUILD_DIR "/killed-game-" + GetParam().name;

    KilledGameTest() { std::filesystem::remove_all(_folder); }
    ~KilledGameTest() override { std::filesystem::remove_all(_folder); }
};

}  // namespace

TEST_P(KilledGameTest, HasWhatItHasPaidFor) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    ASSERT_EXIT(BuyUntil(GetParam(), _folder), testing::KilledBySignal(SIGKILL), "");

    Game game(_folder);
    game.Login();
    uint64_t player = game.Get<SessionService>().GetPlayerId(), orbs = game.Orbs(), worth = game.Worth();
    EXPECT_TRUE(Await(game.BuyTicket()));
    EXPECT_EQ(game.Worth(), worth);

    game.Get<SessionService>().ClearAccount();
    game.Login();
    EXPECT_NE(game.Get<SessionService>().GetPlayerId(), player);
    EXPECT_EQ(worth, game.Worth());
    if (GetParam().name == "Lost") {
        EXPECT_EQ(game.Orbs(), orbs);
    }
    if (GetParam().name == "Unanswered") {
        EXPECT_GT(game.Orbs(), orbs);
    }
}

INSTANTIATE_TEST_SUITE_P(AtAnyMoment, KilledGameTest,
                         testing::Values(Moment{"Lost", "lose@api/exchangelivetickets"},
                                         Moment{"Unanswered", "drop@api/exchangelivetickets"}, Moment{"AtOnce"},
                                         Moment{"Soon", "", 0.7}, Moment{"Later", "", 2}, Moment{"Late", "", 5},
                                         Moment{"Last", "", 11}),
                         [](auto& test) { return test.param.name; });
