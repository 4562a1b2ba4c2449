#include "demo/server/Server.h"
#include "engine/data/Files.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "game/menu/account/AccountLinkModel.h"
#include "game/menu/account/AccountTransferModel.h"
#include "game/menu/account/PlatformAuthorizationHelper.h"
#include "game/menu/account/TermsOfServiceModel.h"
#include "game/story/files/FileIOManager.h"
#include "tests/server/Await.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
namespace fs = std::filesystem;
using Log = std::vector<std::string>;

namespace {

PlatformAuthorizationHelper* BuildSignInPage(World& world) {
    return BuildObject(R"(
        <PlatformAuthorizationHelper>
          <Object name="panel" field="_panel">
            <Button name="back" field="_buttonBack"/>
            <WebView template="true" field="_webViewTemplate"/>
          </Object>
        </PlatformAuthorizationHelper>)",
                       world.CreateScene("Test"))
        .Get<PlatformAuthorizationHelper>();
}

class AccountTest : public testing::Test {
  protected:
    fs::path _folder = fs::temp_directory_path() / ("vantrel-account-" + std::to_string(getpid()));
    World _world;
    ScriptedScreens _screens{_world.services};
    demo::Server _server{{.data = _folder / "server", .content = _folder / "content"}};

    AccountTest() {
        _world.services.Bind<MasterUtility>();
        _world.services.Bind<TextTable>();
        _world.services.Bind<PlayerDataService>();
        _world.services.Bind<SharedValues>();
        _world.services.Bind<AccountLinkModel>();
        _world.services.Bind<AccountTransferModel>();
        _world.services.Bind<TermsOfServiceModel>();
        SetDataFolder(_folder);
        PlayerPrefsKeys::Open();
        WriteFile(_folder / "content/host/Android/catalog_latest.json", R"({"bundles":[],"files":[]})");
        for (auto* part : {"master", "web"})
            fs::create_directory_symlink(fs::path(BUILD_DIR "/content") / part, _folder / "content" / part);
        _server.Start();
        RuntimeBuildConfig::Load(_server.DeploymentFile());
    }
    ~AccountTest() override {
        _world.services.Clear();
        SetDataFolder({});
        fs::remove_all(_folder);
    }

    SessionService& session() { return _world.services.Get<SessionService>(); }
    AccountTransferModel& transfer() { return _world.services.Get<AccountTransferModel>(); }

    // What the player and the page do between the start of a sign-in and the game's next request.
    AuthorizationParam SignIn(AccountModel& model, const std::string& email) {
        AuthorizationStartResult start = Await(model.AuthorizeAsync());
        EXPECT_TRUE(start.Succeeded);
        HttpResult page = Await(_world.services.Get<Http>().Send(
            {.url = start.AuthorizeEndpoint,
             .method = HttpMethod::Post,
             .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
             .body = "session=" + start.SessionId + "&email=" + email + "&password=long-enough"}));
        auto* address = page.Header("Location");
        EXPECT_TRUE(address) << page.status;
        auto arguments = WebMessage::Parse(address ? *address : "").arguments;
        return {start.SessionId, arguments["code"], arguments["state"]};
    }
};

}  // namespace

TEST_F(AccountTest, ALinkedPlayerMovesToAnotherDevice) {
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    const uint64_t player = session().GetPlayerId();
    auto& link = _world.services.Get<AccountLinkModel>();
    LinkResult linked = Await(link.LinkAsync(SignIn(link, "mio@example.com")));
    EXPECT_TRUE(linked.Succeeded);
    EXPECT_EQ(linked.Email, "mio@example.com");

    session().ClearAccount();
    EXPECT_FALSE(transfer().HasAccount());
    ASSERT_TRUE(Await(session().StartAsync()));
    MigrateResult stranger = Await(transfer().MigrateAsync(SignIn(transfer(), "nobody@example.com")));
    EXPECT_TRUE(stranger.NotLinked);
    EXPECT_FALSE(transfer().HasAccount());

    AuthorizationParam wrong = SignIn(transfer(), "mio@example.com");
    wrong.state += "x";
    MigrateResult refused = Await(transfer().MigrateAsync(wrong));
    EXPECT_FALSE(refused.Succeeded || refused.NotLinked);

    EXPECT_TRUE(Await(transfer().MigrateAsync(SignIn(transfer(), "mio@example.com"))).Succeeded);
    EXPECT_EQ(session().GetPlayerId(), player);
    EXPECT_TRUE(Await(session().LoginAsync()));
    EXPECT_EQ(_screens.log, Log{});
}

TEST_F(AccountTest, ALostAnswerCostsNoPlayer) {
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    const uint64_t player = session().GetPlayerId();
    auto& link = _world.services.Get<AccountLinkModel>();
    _server.SetFault("lose@api/social/kesta/link*1");
    EXPECT_TRUE(Await(link.LinkAsync(SignIn(link, "mio@example.com"))).Succeeded);

    session().ClearAccount();
    ASSERT_TRUE(Await(session().StartAsync()));
    _server.SetFault("lose@api/social/kesta/migrate*1");
    EXPECT_TRUE(Await(transfer().MigrateAsync(SignIn(transfer(), "mio@example.com"))).Succeeded);
    EXPECT_EQ(_screens.log, (Log{"D01_01_01", "D01_01_01"}));  // asked again, by the same message
    EXPECT_EQ(session().GetPlayerId(), player);
    EXPECT_TRUE(Await(session().LoginAsync()));
}

TEST_F(AccountTest, WhoeverComesNextReadsHisOwnStories) {
    const fs::path save = fs::path(FileIOManager::SdkPersistentDataPath()) / "Save/story_01_01/save";
    const auto isGoneAfter = [&](const std::function<void()>& change) {
        WriteFile(save, "a picture of where she was");
        change();
        return !fs::exists(save);
    };
    const auto bringMio = [&] {
        EXPECT_TRUE(Await(transfer().MigrateAsync(SignIn(transfer(), "mio@example.com"))).Succeeded);
    };
    transfer().Initialize();
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    auto& link = _world.services.Get<AccountLinkModel>();
    ASSERT_TRUE(Await(link.LinkAsync(SignIn(link, "mio@example.com"))).Succeeded);
    EXPECT_TRUE(isGoneAfter([&] { session().ClearAccount(); }));
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    EXPECT_TRUE(isGoneAfter(bringMio));
    EXPECT_FALSE(isGoneAfter(bringMio));  // once more
}

// Both the file and its copy are broken: an account is the only way back.
TEST_F(AccountTest, APlayerWhoseLoginCantBeReadComesBackByTheAccount) {
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    const uint64_t player = session().GetPlayerId();
    auto& link = _world.services.Get<AccountLinkModel>();
    ASSERT_TRUE(Await(link.LinkAsync(SignIn(link, "mio@example.com"))).Succeeded);
    session().ClearAccount();
    for (const char* file : {"preferences.json", "preferences.json.copy"}) WriteFile(_folder / file, "{");
    PlayerPrefsKeys::Open();

    ASSERT_TRUE(Await(session().StartAsync()));
    EXPECT_TRUE(Await(transfer().MigrateAsync(SignIn(transfer(), "mio@example.com"))).Succeeded);
    EXPECT_EQ(_screens.log, Log{});
    PlayerPrefsKeys::Open();  // as the next start does
    EXPECT_EQ(PlayerPrefsKeys::GetString(PlayerPrefsKeys::ACCOUNT_PLAYERID), std::to_string(player));
}

// Nobody tells him that the connection has failed.
TEST_F(AccountTest, ASuspendedPlayerReadsWhyNothingIsTransferred) {
    const Ui ui(_world);
    PlatformAuthorizationHelper& page = *BuildSignInPage(_world);
    ScriptedWebPage::script = [](auto&) {
        return ScriptedWebPage::Answer{.next = "vantrel-app://auth?code=1&state=2"};
    };
    const ScopeGuard unscripted([] { ScriptedWebPage::script = nullptr; });
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    for (const char* request : {"api/login", "api/social/kesta/auth", "api/social/kesta/migrate"}) {
        _server.SetFault(Join("error:BANNED_PLAYER@", request));
        EXPECT_TRUE(Await(transfer().TransferAsync(page)));
        EXPECT_TRUE(StepUntil([&] { return std::ranges::count(_screens.log, "title") == 1; }));
        std::erase(_screens.log, "D21_03_01");  // the question whether to begin
        EXPECT_EQ(_screens.log, (Log{"D01_01_10", "open URL_M22_01_001", "fade", "unload", "title"}));
        _screens.log.clear();
        session().ClearAccount();  // next it is the player to be brought here who is suspended
    }
}

TEST_F(AccountTest, WhereThereIsNoPlayerNoneIsMadeToBeDeleted) {
    _screens.buttons = {{"D01_04_03", 2}};
    _server.SetFault("lose@api");  // nobody asks
    Await(transfer().DeletePlayerData());
    EXPECT_EQ(_screens.log, (Log{"D01_04_03", "D01_04_04", "D01_04_05"}));
}

TEST_F(AccountTest, DeletingThePlayerAsksTwice) {
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    const uint64_t player = session().GetPlayerId();
    PlayerPrefsKeys::SetInt(PlayerPrefsKeys::MENU_TERMS_VERSION, 1, true);
    const fs::path storySave = fs::path(FileIOManager::SdkPersistentDataPath()) / "Save/story_01_01/save";
    WriteFile(storySave, "a picture of where she was");

    Await(transfer().DeletePlayerData());
    _screens.buttons = {{"D01_04_03", 2}, {"D01_04_04", 2}};
    Await(transfer().DeletePlayerData());
    EXPECT_EQ(session().GetPlayerId(), player);

    _screens.buttons = {{"D01_04_03", 2}};
    _screens.log.clear();
    _server.SetFault("lose@api/players/me*1");  // deleted, but the game doesn't hear of it at first
    _screens.onDialog = [](const std::string& key) {
        if (key == "D01_01_01") EXPECT_TRUE(PlayerPrefsKeys::GetBool(PlayerPrefsKeys::ACCOUNT_DELETION));
    };
    Await(transfer().DeletePlayerData());
    EXPECT_EQ(_screens.log, (Log{"D01_04_03", "D01_04_04", "D01_01_01", "D01_04_05"}));
    EXPECT_FALSE(transfer().HasAccount());
    EXPECT_FALSE(PlayerPrefsKeys::HasKey(PlayerPrefsKeys::MENU_TERMS_VERSION));
    EXPECT_FALSE(fs::exists(storySave));
}

// The game has ended before it heard of it.
TEST_F(AccountTest, ADeletionIsFinishedByTheNextStart) {
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    EXPECT_FALSE(Await(transfer().FinishInterruptedDeletionAsync()));
    for (const bool isDeleted : {false, true}) {
        PlayerPrefsKeys::SetBool(PlayerPrefsKeys::ACCOUNT_DELETION, true);
        if (isDeleted) Await(_world.services.Get<PlayerDataService>().DeletePlayerAsync());
        _server.SetFault("lose@api/login*1");
        EXPECT_EQ(Await(transfer().FinishInterruptedDeletionAsync()), isDeleted);
        EXPECT_EQ(transfer().HasAccount(), !isDeleted);
        EXPECT_FALSE(PlayerPrefsKeys::GetBool(PlayerPrefsKeys::ACCOUNT_DELETION));
    }
    EXPECT_EQ(_screens.log, (Log{"D01_01_01", "D01_01_01", "D01_04_05"}));
}

// The session may have ended for another reason than the deletion.
TEST_F(AccountTest, ARefusedDeletionIsNone) {
    ASSERT_TRUE(Await(session().StartAsync()) && Await(session().LoginAsync()));
    _screens.buttons = {{"D01_04_03", 2}};
    _server.SetFault("error:SESSION_EXPIRED@api/players/me");
    Await(transfer().DeletePlayerData());
    EXPECT_TRUE(std::ranges::find(_screens.log, "D01_04_05") == _screens.log.end());
    EXPECT_TRUE(transfer().HasAccount());
}

TEST_F(AccountTest, TermsAreAskedForWhenTheyAreNew) {
    auto& terms = _world.services.Get<TermsOfServiceModel>();
    EXPECT_TRUE(terms.IsTermsAccepted());  // the server hasn't told of any
    session().TermsVersion = 1;
    EXPECT_FALSE(terms.IsTermsAccepted());
    terms.SaveAcceptedTermsVersion(false);
    EXPECT_FALSE(terms.IsTermsAccepted());
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::MENU_TERMS_DATE, "2024/01/01");
    EXPECT_TRUE(terms.IsTermsAccepted());
    session().TermsVersion = 3;
    EXPECT_FALSE(terms.IsTermsAccepted());
    terms.SaveAcceptedTermsVersion(true);
    EXPECT_TRUE(terms.IsTermsAccepted());
    session().TermsVersion = 2;
    EXPECT_TRUE(terms.IsTermsAccepted());
}

namespace {

class SignInPageTest : public testing::Test {
  protected:
    using Result = PlatformAuthorizationHelper::AuthorizationResult;

    World _world;
    Ui _ui{_world};
    PlatformAuthorizationHelper* _helper = BuildSignInPage(_world);

    ~SignInPageTest() override { ScriptedWebPage::script = nullptr; }
    static void PageLeadsTo(std::string next) {
        ScriptedWebPage::script = [next](const std::string&) { return ScriptedWebPage::Answer{.next = next}; };
    }
    bool IsPanelShown() const { return _world.FindByName("panel"); }
};

}  // namespace

TEST_F(SignInPageTest, EndsWithWhatThePageHandsOver) {
    const std::tuple<const char*, bool, const char*> cases[] = {
        {"vantrel-app://auth?code=12&state=ab", true, "12"},
        {"vantrel-app://auth?code=12", false, ""},
    };
    for (auto& [next, success, code] : cases) {
        PageLeadsTo(next);
        Task<Result> signIn = _helper->PerformAsync("https://example.com/signin");
        EXPECT_TRUE(IsPanelShown());
        EXPECT_THROW(_helper->PerformAsync("https://example.com/again").Result(), std::logic_error);
        Result result = Await(signIn);
        EXPECT_EQ(result.Success, success);
        EXPECT_FALSE(result.UserCanceled);
        EXPECT_EQ(result.Code, code);
        EXPECT_FALSE(IsPanelShown());
    }
    ScriptedWebPage::script = [](auto&) { return ScriptedWebPage::Answer{.error = "no network"}; };
    EXPECT_FALSE(Await(_helper->PerformAsync("https://example.com/signin")).Success);
}

TEST_F(SignInPageTest, BackAndLeavingTheScreenEndIt) {
    ScriptedWebPage::script = [](auto&) { return ScriptedWebPage::Answer{.isEndless = true}; };
    Task<Result> signIn = _helper->PerformAsync("https://example.com/signin");
    _world.Step(0.016f);
    ScriptedWebPage::Current()->FollowLink("vantrel-app://auth?code=1&state=2");  // before any page has come
    EXPECT_FALSE(signIn.IsDone());
    _world.FindByName("back")->Get<Button>()->Clicked();
    EXPECT_TRUE(Await(signIn).UserCanceled);

    signIn = _helper->PerformAsync("https://example.com/signin");
    _helper->Cleanup();
    EXPECT_THROW(Await(signIn), Cancelled);
    EXPECT_FALSE(IsPanelShown());
}
