#include <SDL2/SDL.h>

#include "engine/device/DeviceCalls.h"
#include "engine/device/WebPage.h"
#include "engine/scene/Theme.h"
#include "game/RuntimeBuildConfig.h"
#include "game/app/ExternalLinkHelper.h"
#include "game/device/InAppReviewController.h"
#include "game/device/RemoteNotifiocation.h"
#include "game/device/RewardedAd.h"
#include "game/master/ColorTable.h"
#include "game/menu/parts/HomeVisit.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/server/SessionService.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

using ServicesTest = AppTest;

TEST_F(ServicesTest, PreferencesOutlastTheGameUnderTheirOldKeys) {
    using Keys = PlayerPrefsKeys;
    Keys::SetString(Keys::ACCOUNT_PLAYERID, "42");
    Keys::SetStringList(Keys::MENU_SPOT_TUTORIAL, {"a", "", "b,c", ""}, true);
    Keys::SetStringList(Keys::MENU_HOME_NEWS, {""});
    Keys::SetInt(Keys::MENU_TERMS_VERSION, 7);  // not saved
    EXPECT_EQ(Keys::GetStringList(Keys::MENU_HOME_NEWS), Log{});

    Keys::Open();  // as the next start does
    EXPECT_EQ(Keys::GetString(Keys::ACCOUNT_PLAYERID, "0"), "42");
    EXPECT_THAT(Keys::GetStringList(Keys::MENU_SPOT_TUTORIAL), ElementsAre("a", "", "b", "c", ""));
    EXPECT_EQ(Keys::GetInt(Keys::MENU_TERMS_VERSION, 1), 1);
    EXPECT_THAT(*ReadFile(_folder / "preferences.json"), testing::HasSubstr("\"_0._PLAYERID\""));

    Keys::saveSlot = 1;  // somebody else on this device
    Keys::SetString(Keys::ACCOUNT_PLAYERID, "43");
    Keys::DeleteAll();
    Keys::Open();
    EXPECT_FALSE(Keys::HasKey(Keys::ACCOUNT_PLAYERID));
    Keys::saveSlot = 0;
    EXPECT_EQ(Keys::GetString(Keys::ACCOUNT_PLAYERID), "42");
    Keys::DeleteAll();
    EXPECT_FALSE(Keys::HasKey(Keys::ACCOUNT_PLAYERID));
}

TEST_F(ServicesTest, WhatScreensTellEachOtherEndsWithAReset) {
    SharedValues& shared = Get<SharedValues>();
    shared.Of<ChosenDeck>().no = 3;
    shared.Of<ChosenDeck>().cardIds = {"card"};
    int told = 0;
    shared.Of<HomeVisit>().isUiVisible.Subscribe(nullptr, [&](bool) { ++told; });
    shared.Reset();
    shared.Of<HomeVisit>().isUiVisible = true;
    EXPECT_EQ(told, 1);  // by the subscription itself
    EXPECT_EQ(shared.Of<ChosenDeck>().no, 1);
    EXPECT_TRUE(shared.Of<ChosenDeck>().cardIds.empty());
}

TEST_F(ServicesTest, LinksAreFilledInAndOnlyLeadToTheWeb) {
    DeviceCalls::Clear();
    Get<SessionService>().SaveAccount(42, "token");
    RuntimeBuildConfig::Instance().version = "1.2";
    RuntimeBuildConfig::Instance().buildNumber = "34";
    auto environment = std::make_shared<Env::Response>();
    environment->webviewUrl = "https://pages.example/";
    ExternalLinkHelper& links = Get<ExternalLinkHelper>();
    Get<ClientMaster>().ExternalLink.SetRows({{{"player"}, "who?id={0}&v={3}", ""},
                                              {{"whole"}, "https://x.example/{1}", ""},
                                              {{"file"}, "file:///etc/passwd", ""}});
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::SERVER_PAGES, "https://last.example/");
    EXPECT_EQ(links.GetLinkUrl("player"), "https://last.example/who?id=42&v=ver1.2 (34)");
    Get<SessionService>().EnvResponse = environment;
    EXPECT_EQ(links.GetLinkUrl("player"), "https://pages.example/who?id=42&v=ver1.2 (34)");
    EXPECT_EQ(links.GetLinkUrl("whole"), "https://x.example/{1}");
    EXPECT_FALSE(links.OpenLinkInBrowser("unknown"));
    EXPECT_TRUE(links.OpenLinkInBrowser("player"));
    links.OpenUrlWithPlayerIdInBrowser("https://x.example/{0}");
    screens().OpenUrl("file:///etc/passwd");
    EXPECT_THAT(DeviceCalls::Of("browser"),
                ElementsAre("https://pages.example/who?id=42&v=ver1.2(34)", "https://x.example/42"));
}

TEST_F(ServicesTest, WithoutABrowserTheGameShowsPagesItself) {
    Get<SceneGroupAsset>().SetGroups({{"A", 0, {"A"}}, {"M01_01", 0, {"M01_01"}}, {"M66_01", 3, {"M66_01"}}});
    _scenes["A"] = _scenes["M01_01"] = _scenes["M66_01"] = "<Canvas add='SceneView'/>";
    Start();
    const std::string path = std::getenv("PATH");
    const ScopeGuard restore([&] {
        SDL_VideoQuit();
        unsetenv("SDL_VIDEODRIVER");
        setenv("PATH", path.c_str(), 1);
    });
    setenv("PATH", _folder.c_str(), 1);
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    ASSERT_EQ(SDL_VideoInit(nullptr), 0);
    screens().OpenUrl("file:///etc/passwd");
    Seconds(1);
    EXPECT_TRUE(screens().IsCurrentScene("A"));
    screens().OpenUrl("https://x.example/help");
    Seconds(1);
    EXPECT_TRUE(screens().IsCurrentScene("M66_01"));
    EXPECT_EQ(Shared<OpenPage>().address, "https://x.example/help");
    ScriptedWebPage page;
    page.opensLinksOutside = true;
    page.FollowLink("https://x.example/next");
    EXPECT_EQ(page.address, "https://x.example/next");

    // Who is suspended reads why before the title comes, also when the screens are just being changed.
    Await(screens().CloseLayerAsync());
    Get<ClientMaster>().ExternalLink.SetRows({{{"why"}, "https://x.example/why", ""}});
    for (const bool isChanging : {false, true}) {
        if (isChanging) Await(screens().UnloadAllScenesAsync());
        ScopeGuard change = screens().BlockInput();
        Get<ApiCallExecutor>().ShowErrorAndReturnToTitleAsync(
            "", {}, [this] { return Get<ScreenServices>().OpenLinkInBrowser("why"); });
        Seconds(1);
        change.End();
        Seconds(3);
        EXPECT_TRUE(screens().IsCurrentScene("M66_01"));
        Await(screens().CloseLayerAsync());
        Seconds(3);
        EXPECT_TRUE(screens().IsCurrentScene("M01_01"));
    }
}

TEST_F(ServicesTest, DifficultiesHaveTheirColoursFromTheTheme) {
    const Theme& theme = Theme::Get();
    const ColorTable& colors = Get<ColorTable>();
    for (int level = 0; level < 4; ++level)
        EXPECT_EQ(colors.GetMusicLevelColor(level), theme.FindColor(Join("level-", level + 1))) << level;
    for (const int none : {-1, 4}) EXPECT_EQ(colors.GetMusicLevelColor(none), Color()) << none;
}

// ---- The device

TEST_F(ServicesTest, NobodyWaitsForeverForPushMessages) {
    struct Busy : PushMessages {
        Completion<std::string> answer;
        Task<std::string> CheckDependencies() override { co_return co_await answer; }
    } messages;
    Container services(&_world.services);
    services.BindInstance<PushMessages>(messages);
    services.Bind<RemoteNotifiocation>();
    services.Initialize();
    DeviceCalls::Clear();
    RemoteNotifiocation& notifications = services.Get<RemoteNotifiocation>();
    Task<> setup = notifications.InitializeAsync();
    Seconds(4);
    EXPECT_FALSE(setup.IsDone());
    Seconds(2);
    EXPECT_TRUE(setup.IsDone());
    messages.answer.SetResult("Missing");
    EXPECT_TRUE(notifications.IsDependencyCheckFinished());
    Await(notifications.InitializeAsync());
    EXPECT_EQ(DeviceCalls::Of("permission").size(), 1u);  // granted: not asked again

    Log received;
    notifications.MessageReceived.Subscribe([&](const std::string& message) { received.push_back(message); });
    messages.MessageReceived("hello");
    EXPECT_THAT(received, ElementsAre("hello"));
}

TEST_F(ServicesTest, AReviewIsPreparedOnceForEachRequest) {
    StoreReview store;
    const auto review = InAppReviewFactory::Create(store);
    const auto asked = [] { return DeviceCalls::Of("review").size(); };
    DeviceCalls::Clear();
    Await(review->PerformAsync({}));
    EXPECT_EQ(asked(), 0u);  // nothing is prepared
    review->Prepare({});
    EXPECT_THROW(review->Prepare({}), std::logic_error);
    Await(review->PerformAsync({}));
    EXPECT_EQ(asked(), 1u);
    const CancelSource screen;
    screen.Cancel();
    review->Prepare(screen.Token());
    Await(review->PerformAsync({}));
    store.errorCode = 5;
    review->Prepare({});
    Await(review->PerformAsync({}));
    EXPECT_EQ(asked(), 1u);
}

TEST_F(ServicesTest, AnAdvertRewardsWhoHasSeenIt) {
    Adverts& adverts = Get<Adverts>();
    EXPECT_FALSE(Await(RewardedAdLoader::LoadAsync(adverts, "unit", {}))->IsLoaded());
    const std::pair<Adverts::Script, bool> cases[] = {{Adverts::Script::Rewarded, true},
                                                      {Adverts::Script::ClosedEarly, false}};
    for (const auto& [script, isRewarded] : cases) {
        adverts.script = script;
        const auto advert = Await(RewardedAdLoader::LoadAsync(adverts, "unit", {}));
        EXPECT_EQ(Await(advert->ShowAsync({})), isRewarded);
    }
    adverts.script = Adverts::Script::FailsToShow;
    const auto broken = Await(RewardedAdLoader::LoadAsync(adverts, "unit", {}));
    EXPECT_THROW(Await(broken->ShowAsync({})), RewardedAdException);
    EXPECT_FALSE(broken->IsLoaded());
}

TEST_F(ServicesTest, AnAdvertThatComesTooLateIsLetGo) {
    struct Slow : Adverts {
        Completion<Answer> answer;
        Task<Answer> Load(std::string) override { co_return co_await answer; }
    } adverts;
    struct Film : Advert {
        bool CanShow() override { return true; }
        void Show(std::function<void()>) override {}
    };
    const CancelSource screen;
    const auto loading = RewardedAdLoader::LoadAsync(adverts, "unit", screen.Token());
    screen.Cancel();
    EXPECT_THROW(Await(loading), Cancelled);
    auto film = std::make_shared<Film>();
    const std::weak_ptr<Film> late = film;
    adverts.answer.SetResult(Adverts::Answer{std::move(film), ""});
    adverts.answer = {};
    EXPECT_TRUE(late.expired());
}

TEST_F(ServicesTest, AnAdvertMayEndAfterItsScreen) {
    struct Film : Advert {
        std::function<void()> reward;
        bool CanShow() override { return true; }
        void Show(std::function<void()> onReward) override { reward = std::move(onReward); }
    };
    const auto film = std::make_shared<Film>();
    const CancelSource screen;
    Task<bool> showing = std::make_shared<LoadedRewardedAd>(film)->ShowAsync(screen.Token());
    screen.Cancel();
    EXPECT_THROW(Await(showing), Cancelled);
    film->reward();

    auto broken = std::make_shared<Film>();
    Film& last = *broken;
    const auto loaded = std::make_shared<LoadedRewardedAd>(std::move(broken));
    showing = loaded->ShowAsync({});
    last.Failed("no connection");  // nobody else holds it
    EXPECT_FALSE(loaded->IsLoaded());
    EXPECT_THROW(Await(showing), RewardedAdException);
}

// ---- Time

TEST(GameUtilityTest, TheDayBeginsAtFourAndTimeLeftIsRoundedDown) {
    using namespace std::chrono_literals;
    const ScopeGuard realTime([] { DateTime::SetNow({}); });
    const DateTime night = DateTime::Local(2026, 5, 2, 3, 59, 59);
    DateTime::SetNow(night);
    EXPECT_EQ(GameUtility::GetGameDate(), DateTime::Local(2026, 5, 1));
    DateTime::SetNow(night + 1s);
    EXPECT_EQ(GameUtility::GetGameDate(), DateTime::Local(2026, 5, 2));

    const std::tuple<DateTime::Span, std::string, int> cases[] = {{51h, "UI_TEXT_MISSION_DAYS", 2},
                                                                  {190min, "UI_TEXT_MISSION_TIMES", 3},
                                                                  {3570s, "UI_TEXT_MINUTES", 59},
                                                                  {20s, "UI_TEXT_MINUTES", 0},
                                                                  {-5min, "UI_TEXT_MINUTES", 0}};
    for (const auto& [left, key, number] : cases) {
        const auto text = GameUtility::GetRemainingTime(GameUtility::GetNow() + left);
        EXPECT_EQ(text.textKey, key);
        EXPECT_EQ(text.number, number);
    }
}
