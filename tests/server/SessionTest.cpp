#include "engine/data/Crypto.h"
#include "engine/data/Files.h"
#include "game/GameUtility.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "game/server/AddressableSupport.h"
#include "tests/data/FullDisk.h"
#include "tests/server/Await.h"
#include "tests/server/LocalServer.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
namespace fs = std::filesystem;

namespace {

using Log = std::vector<std::string>;

struct Game_Play : PostRequest {
    struct Param {
        int deckNo = 0;
        FIELDS(Param, (), deckNo)
    } Parameters;
    struct Response : BaseResponse {
        int seed = 0;
        FIELDS(Response, (BaseResponse), seed)
    };
    REQUEST(Game_Play)
};

struct Titles : GetRequest {
    REQUEST(Titles)
};

const RsaKey& ServerKey() {
    static const RsaKey key = RsaKey::Generate();
    return key;
}

class SessionTest : public testing::Test {
  protected:
    fs::path _folder = fs::temp_directory_path() / ("vantrel-session-" + std::to_string(getpid()));
    World _world;
    ScriptedScreens _screens{_world.services};
    const std::string _key = RandomBytes(32);
    std::mutex _mutex;
    std::map<std::string, std::vector<LocalServer::Answer>> _next;  // by path; the last one stays
    LocalServer _server{[this](const LocalServer::Call& call) { return Reply(call); }};

    SessionTest() {
        SetDataFolder(_folder);
        PlayerPrefsKeys::Open();
        const std::string mask(32, 'm');
        std::string masked = _key;
        for (char& byte : masked) byte ^= 'm';
        RuntimeBuildConfig::Instance() = {.serverUrl = _server.Url("/entrypoint.json"),
                                          .requestKey = ToHex(masked),
                                          .requestKeyMask = ToHex(mask),
                                          .responseKeyModulus = ToHex(ServerKey().Modulus()),
                                          .responseKeyExponent = ToHex(ServerKey().Exponent())};
        Says("/entrypoint.json", R"({"android_store_link":"https://store.example/vantrel","versions":[
            {"platform":"ios","version":"1.0.0","redirect_url":"https://wrong.example"},
            {"platform":"Android","version":"1.0.0","redirect_url":")" +
                                     _server.Url("/info?v=1") + "\"}]}");
        Says("/info", Information("false", _server.Url()));
        Says("/api/env", R"({"masterVersionId":"m7","dlcVersionId":"d8","masterDataUrl":")" + _server.Url("/master") +
                             R"(","dlcDataUrl":")" + _server.Url("/content") + "\"}");
        Says("/content/Android/catalog_latest.json", R"({"bundles":[],"files":[]})");
        Says("/api/createplayer", R"({"id":9007199254740993,"token":"secret"})");
        Says("/api/login", R"({"accessToken":"open","player":{"id":9007199254740993},"banStatus":""})");
        Says("/master", R"({"errorCodes":[{"id":"NO_FUNDS","retryable":false},{"id":"BUSY","retryable":true}]})");
        Says("/api/titles", "{}");
    }
    ~SessionTest() override {
        _world.services.Clear();
        SetDataFolder({});
        fs::remove_all(_folder);
        GameUtility::serverTimeOffset = {};
    }

    static std::string Information(std::string maintenance, std::string endpoint) {
        return R"({"endpoint":")" + endpoint + R"(","maintenance_status":{"under_maintenance":)" + maintenance +
               R"(,"message":"until noon"},"policy_versions":{"terms_version":3}})";
    }
    void Says(const std::string& path, std::string body, int status = 200) { _next[path] = {{body, status}}; }

    LocalServer::Answer Reply(const LocalServer::Call& call) {
        std::lock_guard lock(_mutex);
        auto& answers = _next[call.path.substr(0, call.path.find('?'))];
        if (answers.empty()) return {"", 404};
        auto answer = answers.front();
        if (answers.size() > 1) answers.erase(answers.begin());
        if (!answer.headers.contains("X-ZOLTA-Response-Signature"))
            answer.headers["X-ZOLTA-Response-Signature"] = ToBase64(ServerKey().Sign(answer.body));
        return answer;
    }
    std::vector<LocalServer::Call> CallsTo(const std::string& path) const {
        auto calls = _server.Calls();
        std::erase_if(calls, [&](auto& call) { return !call.path.starts_with(path); });
        return calls;
    }
    SessionService& session() { return _world.services.Get<SessionService>(); }
    ApiCallExecutor& api() { return _world.services.Get<ApiCallExecutor>(); }
    bool StartAndLogin() { return Await(session().StartAsync()) && Await(session().LoginAsync()); }
};

}  // namespace

TEST_F(SessionTest, TheFirstStartMakesAPlayerAndTheNextLogsInAgain) {
    ASSERT_TRUE(StartAndLogin());
    EXPECT_EQ(_screens.log, Log{});
    EXPECT_EQ(_screens.blocks, 0);
    EXPECT_EQ(session().TermsVersion, 3);
    EXPECT_FALSE(_world.services.Get<MasterSubSystem>().errorCodes.GetAll().empty());
    ASSERT_EQ(CallsTo("/api/login").size(), 1u);
    EXPECT_EQ(CallsTo("/api/login")[0].body, R"({"id":9007199254740993,"token":"secret"})");
    EXPECT_EQ(CallsTo("/api/env")[0].headers.at("authorization"), "Bearer");

    Await(api().Call(std::make_shared<Titles>()));
    auto call = CallsTo("/api/titles").at(0);
    EXPECT_EQ(call.headers.at("authorization"), "Bearer open");
    EXPECT_EQ(call.headers.at("x-zolta-master-version"), "m7");
    EXPECT_EQ(call.headers.at("x-zolta-asset-version"), "d8");
    EXPECT_EQ(call.headers.count("x-zolta-request-hash"), 0u);

    // The program starts anew with what it has stored.
    _world.services.Clear();
    PlayerPrefsKeys::Open();
    _screens.Bind(_world.services);
    ASSERT_TRUE(StartAndLogin());
    EXPECT_EQ(CallsTo("/api/createplayer").size(), 1u);
    EXPECT_EQ(CallsTo("/api/env").back().body, R"({"playerId":9007199254740993})");

    session().ClearAccount();
    EXPECT_EQ(session().GetPlayerId(), 0u);
    EXPECT_FALSE(session().IsLoggedIn);
    EXPECT_EQ(_world.services.Get<GameServer>().accessToken, "");
}

TEST_F(SessionTest, AGameThatWasKilledAsksForTheSamePlayerAgain) {
    using Keys = PlayerPrefsKeys;
    auto& answers = _next["/api/createplayer"];
    answers.insert(answers.begin(), {R"({"type":"UNKNOWN","status":400})", 400});
    std::string kept;
    _screens.onDialog = [&](auto) { kept = Keys::GetString(Keys::ACCOUNT_CREATION); };
    ASSERT_TRUE(StartAndLogin());
    EXPECT_EQ(Keys::GetString(Keys::ACCOUNT_CREATION), "");  // the next player is another one

    // As if it had ended in front of that dialog.
    session().ClearAccount();
    Keys::SetString(Keys::ACCOUNT_CREATION, kept, true);
    ASSERT_TRUE(StartAndLogin());
    const auto calls = CallsTo("/api/createplayer");
    EXPECT_NE(kept, "");
    for (const auto& call : calls) EXPECT_EQ(call.headers.at("x-zolta-message-id"), kept);
    EXPECT_EQ(calls.size(), 3u);
}

TEST_F(SessionTest, EveryBadStartEndsInItsDialogWithInputFree) {
    const Log toTitle{"fade", "unload", "title"};
    const std::tuple<const char*, std::string, int, const char*> cases[] = {
        {"/entrypoint.json", "", 404, "NET_ERROR_01"},
        {"/entrypoint.json", "{\"versions\":[", 200, "NET_ERROR_01"},
        {"/entrypoint.json", R"({"versions":[{"platform":"android","version":"2"}]})", 200, "D01_05_07"},
        {"/info", "nonsense", 200, "NET_ERROR_01"},
        {"/info", Information("true", _server.Url()), 200, "D01_05_11 until noon"},
        {"/info", Information("false", ""), 200, "NET_ERROR_01"},
        {"/api/env", R"({"type":"MAINTENANCE"})", 503, "D01_05_02"},
        {"/content/Android/catalog_latest.json", "{\"bundles\":[", 200, "NET_ERROR_02"},
        {"/content/Android/catalog_latest.json", "", 500, "NET_ERROR_02"},
    };
    for (auto& [path, body, status, dialog] : cases) {
        auto before = _next;
        Says(path, body, status);
        _screens.log.clear();
        EXPECT_FALSE(Await(session().StartAsync())) << path << body;
        StepUntil([&] { return _screens.log.size() >= 4; });
        EXPECT_EQ(_screens.log, (Log{dialog, "fade", "unload", "title"})) << path << body;
        EXPECT_EQ(_screens.blocks, 0);
        _next = before;
    }
    RuntimeBuildConfig::Instance().serverUrl = "";
    EXPECT_FALSE(Await(session().StartAsync()));
}

TEST_F(SessionTest, ABadMasterLeavesThePlayerOnTheTitle) {
    ASSERT_TRUE(Await(session().StartAsync()));
    LocalServer::Answer forged{R"({"errorCodes":[]})"};
    forged.headers["X-ZOLTA-Response-Signature"] = ToBase64(std::string(256, 'x'));
    for (auto& answer : {LocalServer::Answer{R"({"errorCodes":[{"id")"}, LocalServer::Answer{"", 500}, forged}) {
        _next["/master"] = {answer};
        _screens.log.clear();
        EXPECT_FALSE(Await(session().LoginAsync()));
        EXPECT_EQ(_screens.log, Log{"NET_ERROR_05"});
        EXPECT_EQ(_screens.blocks, 0);
    }
}

TEST_F(SessionTest, AnUnreadablePlayerIdIsNoReasonForANewPlayer) {
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::ACCOUNT_PLAYERID, "?");
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::ACCOUNT_PLAYERTOKEN, "old");
    ASSERT_TRUE(Await(session().StartAsync()));
    EXPECT_FALSE(Await(session().LoginAsync()));
    EXPECT_EQ(_screens.log, Log{"NET_ERROR_06"});
    EXPECT_TRUE(CallsTo("/api/createplayer").empty());

    // Neither is a file that can't be read at the moment.
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::ACCOUNT_PLAYERID, "7", true);
    const fs::path file = _folder / "preferences.json", copy = _folder / "preferences.json.copy";
    const std::string text = *ReadFile(file);
    WriteFile(file, "");
    WriteFile(copy, "");
    PlayerPrefsKeys::Open();
    _world.services.Clear();
    _screens.Bind(_world.services);
    ASSERT_TRUE(Await(session().StartAsync()));
    EXPECT_FALSE(Await(session().LoginAsync()));
    EXPECT_TRUE(CallsTo("/api/createplayer").empty());
    WriteFile(copy, text);
    EXPECT_TRUE(Await(session().LoginAsync()));
    EXPECT_TRUE(CallsTo("/api/createplayer").empty());
    EXPECT_TRUE(CallsTo("/api/login").at(0).body.starts_with(R"({"id":7,"token":"old"})"));
}

TEST_F(SessionTest, APlayerWhomTheServerRefusesMayBeginAnew) {
    ASSERT_TRUE(StartAndLogin());
    _next["/api/login"].insert(_next["/api/login"].begin(), 2, {R"({"type":"UNKNOWN_PLAYER","status":401})", 401});
    EXPECT_FALSE(Await(session().LoginAsync()));
    EXPECT_NE(session().GetPlayerId(), 0u);
    _screens.buttons = {{"NET_ERROR_07", 2}};
    EXPECT_FALSE(Await(session().LoginAsync()));
    EXPECT_EQ(session().GetPlayerId(), 0u);
    EXPECT_EQ(_screens.log, (Log{"NET_ERROR_07", "NET_ERROR_07"}));
    EXPECT_TRUE(Await(session().LoginAsync()));
    EXPECT_EQ(CallsTo("/api/createplayer").size(), 2u);
    EXPECT_TRUE(fs::exists(_folder / "preferences.json.old1"));
}

TEST_F(SessionTest, ALoginIsSavedBeforeAnybodyPlaysWithIt) {
    ASSERT_TRUE(Await(session().StartAsync()));
    auto disk = std::make_unique<FullDisk>(10);
    _screens.onDialog = [&](auto) {
        if (_screens.log.size() == 2) disk = nullptr;
    };
    EXPECT_TRUE(Await(session().LoginAsync()));
    EXPECT_EQ(_screens.log, (Log{"NET_ERROR_08", "NET_ERROR_08"}));
    PlayerPrefsKeys::Open();
    EXPECT_EQ(PlayerPrefsKeys::GetString(PlayerPrefsKeys::ACCOUNT_PLAYERTOKEN), "secret");
}

TEST_F(SessionTest, WhatOnePlayerHasReadSungAndChosenIsNotAnothers) {
    using Keys = PlayerPrefsKeys;
    const auto left = [] {
        return Keys::GetString(Keys::MENU_READ_STORIES) + Keys::GetString(Keys::INGAME_REPORT) +
            std::to_string(Keys::GetInt(Keys::MENU_SELECTED_GAME_LEVEL));
    };
    Await(session().SaveAccount(1, "one"));
    Keys::SetStringList(Keys::MENU_READ_STORIES, {"story_01_01"});
    Keys::SetString(Keys::INGAME_REPORT, "{}");
    Keys::SetInt(Keys::MENU_SELECTED_GAME_LEVEL, 3);
    Await(session().SaveAccount(1, "renewed"));
    EXPECT_EQ(left(), "story_01_01{}3");
    Await(session().SaveAccount(2, "two"));
    EXPECT_EQ(left(), "0");
}

TEST_F(SessionTest, AnotherHostLearnsNoTokenAndARefusalWipesNothing) {
    ASSERT_TRUE(StartAndLogin());
    const auto environment = session().EnvResponse;
    const std::string url = _server.Url(), other = "http://localhost" + url.substr(url.rfind(':'));
    Says("/info", Information("false", other));
    Says("/api/env", R"({"type":"MAINTENANCE"})", 503);
    EXPECT_FALSE(Await(session().CheckServerAsync()));
    EXPECT_EQ(CallsTo("/api/env").back().headers.at("authorization"), "Bearer");
    EXPECT_EQ(session().EnvResponse, environment);
}

TEST_F(SessionTest, EveryHostOfTheEnvironmentIsSafe) {
    const std::string good = _next["/api/env"].front().body;
    for (const char* host : {"masterDataUrl", "dlcDataUrl", "webviewUrl", "movieUrl"}) {
        const std::string bad = good.substr(0, good.size() - 1) + ",\"" + host + R"(":"http://example.com/"})";
        _next["/api/env"] = {{bad}, {good}};
        _screens.log.clear();
        EXPECT_TRUE(Await(session().CheckServerAsync()));
        EXPECT_EQ(_screens.log, Log{"D01_01_01"}) << host;
    }
}

TEST_F(SessionTest, SignsEverySendAnewUnderOneMessageId) {
    ASSERT_TRUE(StartAndLogin());
    _next["/api/game/play"] = {{"", 500}, {R"({"type":"BUSY"})", 400}, {R"({"seed":5})"}};
    auto request = std::make_shared<Game_Play>();
    request->Parameters.deckNo = 2;
    EXPECT_TRUE(Await(api().Call(request)));
    EXPECT_EQ(request->ResponseData->seed, 5);
    EXPECT_EQ(_screens.log, (Log{"D01_01_01", "D01_01_01"}));

    auto calls = CallsTo("/api/game/play");
    ASSERT_EQ(calls.size(), 3u);
    for (auto& call : calls) {
        EXPECT_EQ(call.body, R"({"deckNo":2})");
        auto salt = FromBase64(call.headers.at("x-zolta-request-iv"));
        ASSERT_TRUE(salt);
        EXPECT_EQ(salt->size(), 32u);
        EXPECT_EQ(call.headers.at("x-zolta-request-hash"), ToHex(HmacSha256(_key, *salt + call.body)));
        EXPECT_EQ(call.headers.at("x-zolta-message-id"), request->MessageId());
    }
    EXPECT_NE(calls[0].headers.at("x-zolta-request-iv"), calls[1].headers.at("x-zolta-request-iv"));
}

TEST_F(SessionTest, AnAnswerThatCannotBeTrustedIsNone) {
    ASSERT_TRUE(StartAndLogin());
    auto& gameServer = _world.services.Get<GameServer>();
    LocalServer::Answer changed{R"({"seed":6})"}, noBase64{R"({"seed":5})"};
    changed.headers["X-ZOLTA-Response-Signature"] = ToBase64(ServerKey().Sign(R"({"seed":5})"));
    noBase64.headers["X-ZOLTA-Response-Signature"] = "?";
    for (auto& answer :
         {changed, noBase64, LocalServer::Answer{R"({"seed":"five"})"}, LocalServer::Answer{"{\"seed\""}}) {
        _next["/api/game/play"] = {answer};
        auto request = std::make_shared<Game_Play>();
        EXPECT_FALSE(Await(gameServer.Call(request)));
        EXPECT_EQ(request->StatusCode, 999);
        EXPECT_EQ(request->ResponseError().title, "Unknown");
        EXPECT_EQ(request->ResponseData->seed, 0);
    }

    // Nothing to read, nothing to check. But a login without its token is no login.
    _next["/api/game/play"] = {{""}};
    _next["/api/login"] = {{""}};
    EXPECT_TRUE(Await(gameServer.Call(std::make_shared<Game_Play>())));
    EXPECT_FALSE(Await(gameServer.Call(std::make_shared<Login>())));
}

TEST_F(SessionTest, EachErrorHasItsAnswer) {
    ASSERT_TRUE(StartAndLogin());
    PlayerPrefsKeys::SetStringList(PlayerPrefsKeys::MENU_HOME_NEWS, {"2026/05/01", "n1"});
    const std::pair<const char*, Log> cases[] = {
        {"MAINTENANCE", {"D01_05_02"}},
        {"DATE_CHANGES", {"forget news", "D01_01_05"}},
        {"UPDATE_REQUIRED", {"D01_05_07"}},
        {"MASTER_UPDATE_REQUIRED", {"D01_05_10"}},
        {"DLC_UPDATE_REQUIRED", {"D01_05_10"}},
        {"BANNED_PLAYER", {"D01_01_10", "open URL_M22_01_001"}},
        {"NO_FUNDS", {"D01_01_02"}},
    };
    for (auto& [type, start] : cases) {
        Says("/api/game/play", std::string(R"({"type":")") + type + R"(","status":400,"data":{"a":[1]}})", 400);
        _screens.log.clear();
        auto request = std::make_shared<Game_Play>();
        EXPECT_FALSE(Await(api().CallBlocked(request)));
        EXPECT_EQ(request->ResponseError().type, type);
        EXPECT_TRUE(api().CommonErrorHandled);
        Log expected = start;
        expected.insert(expected.end(), {"fade", "unload", "title"});
        StepUntil([&] { return _screens.log.size() >= expected.size(); });
        EXPECT_EQ(_screens.log, expected);
    }
    EXPECT_TRUE(PlayerPrefsKeys::GetStringList(PlayerPrefsKeys::MENU_HOME_NEWS).empty());

    // A feature that knows the error keeps the common answer out; a fallback takes the place of the way back.
    _screens.log.clear();
    EXPECT_FALSE(
        Await(api().Call(std::make_shared<Game_Play>(), [](auto& error) { return error.type == "NO_FUNDS"; })));
    EXPECT_FALSE(api().CommonErrorHandled);
    bool fellBack = false;
    EXPECT_FALSE(Await(api().Call(std::make_shared<Game_Play>(), {}, [&] { fellBack = true; })));
    EXPECT_TRUE(fellBack);
    EXPECT_EQ(_screens.log, Log{});
}

TEST_F(SessionTest, SeveralErrorsShareOneWayToTheTitle) {
    ASSERT_TRUE(StartAndLogin());
    Says("/api/game/play", R"({"type":"MAINTENANCE"})", 503);
    Says("/api/titles", R"({"type":"BANNED_PLAYER"})", 403);
    Task<bool> first = api().CallBlocked(std::make_shared<Game_Play>());
    Task<bool> second = api().CallBlocked(std::make_shared<Titles>());
    Await(first);
    Await(second);
    StepUntil([&] { return _screens.log.size() >= 4; });
    EXPECT_EQ(_screens.log, (Log{"D01_05_02", "fade", "unload", "title"}));
}

// A request that only waits in line says nothing yet about the one before it.
TEST_F(SessionTest, AnErrorIsKnownUntilTheNextAnswer) {
    ASSERT_TRUE(StartAndLogin());
    Says("/api/game/play", R"({"type":"BANNED_PLAYER"})", 403);
    Says("/api/titles", "{}");
    Task<bool> refused = api().Call(std::make_shared<Game_Play>());
    StepUntil([&] { return api().CommonErrorHandled; });
    Task<bool> next = api().Call(std::make_shared<Titles>());
    EXPECT_TRUE(api().CommonErrorHandled);
    EXPECT_TRUE(Await(next));
    EXPECT_FALSE(api().CommonErrorHandled);
}

TEST_F(SessionTest, SendsOneAtATimeAndUrgentOnesFirst) {
    ASSERT_TRUE(StartAndLogin());
    auto& gameServer = _world.services.Get<GameServer>();
    _next["/api/game/play"] = {{.body = "", .status = 500}, {.body = "{}", .delay = 20}};
    std::vector<std::string> order;
    auto note = [](Task<bool> call, std::vector<std::string>& order, std::string name) -> Task<> {
        co_await call;
        order.push_back(name);
    };
    auto retry = [](ErrorResponse) -> Task<ErrorHandlerResult> {
        co_await Delay(50);
        co_return ErrorHandlerResult::ShouldRetryRequest;
    };
    std::vector<Task<>> all{note(gameServer.Call(std::make_shared<Game_Play>(), retry), order, "retried"),
                            note(gameServer.Call(std::make_shared<Titles>()), order, "last"),
                            note(gameServer.PrioritizedCall(std::make_shared<Titles>()), order, "urgent")};
    for (auto& call : all) Await(call);
    EXPECT_EQ(order, (Log{"retried", "urgent", "last"}));

    // A handler that fails still lets its caller, and the next in line, go on.
    auto broken = [](ErrorResponse) -> Task<ErrorHandlerResult> { throw std::runtime_error("broken handler"); };
    Says("/api/game/play", "", 500);
    auto request = std::make_shared<Game_Play>();
    EXPECT_FALSE(Await(gameServer.Call(request, broken)));
    EXPECT_TRUE(request->HasError());
    EXPECT_TRUE(Await(gameServer.Call(std::make_shared<Titles>())));

    // A handler whose dialog goes with the game's restart ends its caller too.
    auto cancelled = [](ErrorResponse) -> Task<ErrorHandlerResult> { throw Cancelled(); };
    EXPECT_THROW(Await(gameServer.Call(request, cancelled)), Cancelled);
    EXPECT_TRUE(Await(gameServer.Call(std::make_shared<Titles>())));

    // Without a usable address there is an error too, and nothing is sent in the clear.
    for (auto* host : {"", "http://example.com"}) {
        gameServer.SetHostUrl(host);
        auto unsent = std::make_shared<Titles>();
        EXPECT_FALSE(Await(gameServer.Call(unsent)));
        EXPECT_TRUE(unsent->HasError());
    }
}

TEST_F(SessionTest, TheServerSetsTheClock) {
    ASSERT_TRUE(StartAndLogin());
    _next["/api/titles"] = {
        {.body = "{}", .headers = {{"X-ZOLTA-Date", (DateTime::Now() + std::chrono::hours(5)).ToIso()}}},
        {.body = "{}", .headers = {{"X-ZOLTA-Date", "soon"}}}};
    for (int i = 0; i < 2; ++i) {
        Await(api().Call(std::make_shared<Titles>()));
        EXPECT_NEAR(double(GameUtility::serverTimeOffset.count()), 5 * 3600e3, 2000);
    }
}

TEST_F(SessionTest, TellsOfAMaintenanceWithItsTimesWhileItLasts) {
    auto at = [](const char* time) { DateTime::SetNow(DateTime::Parse(time)); };
    auto show = [&](const char* open, const char* close, std::optional<std::string> leading = {}) {
        _screens.log.clear();
        Await(api().ShowMaintenanceNoticeAsync(open, close, "plain", "period", leading));
        return _screens.log.at(0);
    };
    at("2026-05-01 11:00");
    EXPECT_EQ(show("2026-05-01 10:00", "2026-05-01 12:00"), "period 2026/05/01 10:00 12:00");
    EXPECT_EQ(show("2026-05-01 10:00", "2026-05-02 12:00", "Home"), "period Home 2026/05/01 10:00 2026/05/02 12:00");
    EXPECT_EQ(show("2026-05-01 10:00", "2026-05-01 12:00", ""), "plain");
    EXPECT_EQ(show("2026-05-01 10:00", "soon"), "plain");
    at("2026-05-01 13:00");
    EXPECT_EQ(show("2026-05-01 10:00", "2026-05-01 12:00"), "plain");
    DateTime::SetNow({});
}
