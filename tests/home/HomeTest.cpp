#include "game/app/ExternalLinkHelper.h"
#include "game/app/ShownNews.h"
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/home/AnnouncementPopupModel.h"
#include "game/menu/home/HomeModel.h"
#include "game/menu/home/LoginBonusModel.h"
#include "game/menu/parts/LoginFollowUpService.h"
#include "game/menu/web/WebPageModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class HomeTest : public AppTest {
  protected:
    HomeModel& _model = Get<HomeModel>();
    HomeApiService& _home = Get<HomeApiService>();

    HomeTest() {
        Get<TextTable>().Load();
        SetTime("2026/07/10 12:00");
    }
    ~HomeTest() override { DateTime::SetNow({}); }

    static void SetTime(const char* local) { DateTime::SetNow(DateTime::Parse(local)); }

    template <class T>
    static RecordPtr<T> Record(T record) {
        return std::make_shared<const T>(std::move(record));
    }
    void LoadMaster(std::string_view tables) {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(tables, "test")));
    }
    void SetPlayer(Player player) { Get<PlayerDataService>().SetPlayer(Record(std::move(player))); }
};

// Opens and closes, and what the clock shows.
struct Hours {
    const char *open, *close, *now;
    bool isOpen;
};

}  // namespace

TEST_F(HomeTest, GreetingsFollowTheClockAndTheCalendar) {
    const Hours cases[] = {
        {"", "", "2026/07/10 03:00", true},
        {"05:00", "10:00", "2026/07/10 04:59", false},
        {"05:00", "10:00", "2026/07/10 05:00", true},
        {"05:00", "10:00", "2026/07/10 10:00", false},
        // over midnight
        {"22:00", "02:00", "2026/07/10 23:00", true},
        {"22:00", "02:00", "2026/07/11 01:59", true},
        {"22:00", "02:00", "2026/07/11 02:00", false},
        {"22:00", "02:00", "2026/07/11 21:59", false},
        // one end only
        {"21:30", "", "2026/07/10 21:00", false},
        {"21:30", "", "2026/07/10 22:00", true},
        {"", "06:00", "2026/07/10 05:00", true},
        {"", "06:00", "2026/07/10 07:00", false},
        // every year, also over its end
        {"12/24 00:00", "12/26 00:00", "2031/12/25 12:00", true},
        {"12/24 00:00", "12/26 00:00", "2031/12/26 00:00", false},
        {"12/31 20:00", "01/01 02:00", "2026/12/31 23:00", true},
        {"12/31 20:00", "01/01 02:00", "2027/01/01 01:00", true},
        {"12/31 20:00", "01/01 02:00", "2027/01/01 03:00", false},
        // from a day of the year on until an hour
        {"12/24 18:00", "23:00", "2026/07/10 12:00", false},
        {"12/24 18:00", "23:00", "2026/12/24 19:00", true},
        {"12/24 22:00", "02:00", "2026/12/24 23:00", true},
        {"2026/12/24 22:00", "02:00", "2026/12/24 23:00", true},
        // once
        {"2026/07/01 00:00", "2026/08/01 00:00", "2026/07/10 00:00", true},
        {"2026/07/01 00:00", "2026/08/01 00:00", "2027/07/10 00:00", false},
        {"2026/08/01 00:00", "2026/07/01 00:00", "2026/07/10 00:00", false},
        {"soon", "", "2026/07/10 00:00", false},
    };
    for (const auto& [open, close, now, isOpen] : cases) {
        AssetCharacterLineParam line;
        line.open_at = open;
        line.close_at = close;
        EXPECT_EQ(ArtistLines::IsOpen(line, *DateTime::Parse(now)), isOpen) << open << " to " << close << " at " << now;
    }
}

TEST_F(HomeTest, AnArtistBeginsWithAnyLineAndNeverRepeatsOne) {
    const auto line = [](const char* text, int weight, const char* card = "") {
        AssetCharacterLineParam row;
        row.text = text;
        row.weight = weight;
        row.card_id = card;
        return std::make_shared<const AssetCharacterLineParam>(row);
    };
    const std::vector<ArtistLines::Line> all{line("a", 1), line("hello", 5), line("b", 1), line("other card", 9, "x")};
    std::set<std::string> first, said;
    ArtistLines lines;
    std::string last;
    for (int i = 0; i < 200; ++i) {
        ArtistLines others;
        others.Load("c1", all, DateTime::Now());
        first.insert(others.Pick());
        lines.Load("c1", all, DateTime::Now());
        const std::string text = lines.Pick();
        EXPECT_NE(text, last);
        said.insert(last = text);
    }
    EXPECT_THAT(first, ElementsAre("a", "b", "hello"));
    EXPECT_EQ(said, first);
    lines.Load("c1", {}, DateTime::Now());
    EXPECT_EQ(lines.Pick(), "");
}

TEST_F(HomeTest, BannersAndLinksShowWhatIsOpenNow) {
    const auto banner = [](const char* id, const char* close) { return Record(Banner{.id = id, .closeAt = close}); };
    _home.Banners = {banner("b", ""), banner("over", "2026-07-10T11:59:59"), banner("a", "2026-07-10T12:00:01"),
                     banner("odd", "some day")};
    std::vector<std::string> shown;
    for (const auto& each : _model.Banners()) shown.push_back(each->id);
    EXPECT_THAT(shown, ElementsAre("b", "a", "odd"));

    const auto link = [](const char* name, int priority, const char* open, const char* close) {
        return Record(HomeLinkButton{.description = name, .priority = priority, .openAt = open, .closeAt = close});
    };
    const char *past = "2026-07-01", *now = "2026-07-10T12:00", *later = "2026-08-01";
    _home.LinkButtons = {link("low", 1, past, later), link("high", 2, past, later), link("high too", 2, past, later),
                         link("not yet", 9, now, later), link("always", 9, past, "")};
    shown.clear();
    for (const auto& each : _model.LinkButtons()) shown.push_back(each->description);
    EXPECT_THAT(shown, ElementsAre("high", "high too", "low"));

    DeviceCalls::Clear();
    _model.OpenLink("");
    EXPECT_TRUE(DeviceCalls::All().empty());
}

TEST_F(HomeTest, BadgesCountWhatWaitsButNotWithinTheFirstRun) {
    _home.Badge = {.friends = 2, .friendApprovals = 3, .gifts = 7, .missions = {1, 2, 4}, .stories = 5};
    const auto counts = [this] {
        return std::vector{_model.GetFriendBadgeCount(), _model.GetPresentBadgeCount(), _model.GetMissionBadgeCount(),
                           _model.GetStoryBadgeCount()};
    };
    SetPlayer({.tutorialStep = 1000});
    EXPECT_THAT(counts(), ElementsAre(5, 7, 7, 5));
    SetPlayer({.tutorialStep = 800});
    EXPECT_THAT(counts(), ElementsAre(0, 0, 0, 0));
}

TEST_F(HomeTest, TheChosenCardsTakeTurns) {
    const auto card = [this](const char* id, int slot) {
        Get<PlayerDataService>().PutRecord(&PlayerResponse::cards, Record(Card{.cardId = id, .homeSlot = slot}));
    };
    SetPlayer({.tutorialStep = 1000, .mainCardId = "main"});
    card("fourth", 4);
    card("second", 2);
    card("main", 0);
    _model.Refresh();
    std::vector<std::string> shown;
    for (int i = 0; i < 4; ++i, _model.NextHomeCard()) shown.push_back(_model.HomeCardId());
    EXPECT_THAT(shown, ElementsAre("main", "second", "fourth", "main"));
    _model.NextHomeCard();
    EXPECT_EQ(_model.HomeCardId(), "fourth");
    card("fourth", 0);  // taken off home while it was shown
    _model.Refresh();
    EXPECT_EQ(_model.HomeCardId(), "main");
}

TEST_F(HomeTest, AnAnnouncementIsShownOnceALoginAndNotOnADayThatHasSkippedIt) {
    _home.Announcements = {Record(Announcement{.id = "one"}), Record(Announcement{.id = "two"})};
    AnnouncementPopupModel& popup = Get<AnnouncementPopupModel>();
    const auto login = [this] { Shared<ShownNews>().ids = LoginFollowUpService::GetSkippedNews(); };
    const auto readAll = [&] {
        std::string ids;
        while (_model.HasUnseenAnnouncement()) ids += popup.SelectNextAnnouncement()->id + " ";
        EXPECT_EQ(popup.SelectNextAnnouncement(), nullptr);
        return ids;
    };
    EXPECT_EQ(readAll(), "one two ");
    EXPECT_EQ(readAll(), "");
    LoginFollowUpService::SkipNews("one");
    login();
    EXPECT_EQ(readAll(), "two ");
    SetTime("2026/07/11 03:59");
    login();
    EXPECT_EQ(readAll(), "two ");
    SetTime("2026/07/11 04:00");  // the game's next day
    login();
    EXPECT_EQ(readAll(), "one two ");
}

TEST_F(HomeTest, LoginBonusesMarkTodayAndTomorrow) {
    LoadMaster(R"({"loginBonusRewards": [
        {"id": "1", "login_bonus_id": "week", "day": 1, "type": "freeOrb", "count": 5},
        {"id": "2", "login_bonus_id": "week", "day": 2, "type": "freeOrb", "count": 5},
        {"id": "3", "login_bonus_id": "week", "day": 3, "type": "freeOrb", "count": 120000, "feature": 1}]})");
    struct {
        int progress;
        const char* days;  // before, today, next
    } const cases[] = {{0, "TN-"}, {1, "BTN"}, {2, "BBT"}, {3, "TN-"}};
    LoginBonusModel& model = Get<LoginBonusModel>();
    for (const auto& [progress, days] : cases) {
        Get<LoginBonusApiService>().LoginBonuses = {
            Record(LoginBonus{.id = "empty", .priority = 1}),
            Record(LoginBonus{.id = "week", .type = "Repeat", .priority = 5, .progress = progress})};
        model.Build();
        ASSERT_EQ(model.Current()->id, "week");
        std::string shown;
        for (const auto& day : model.Current()->dayCells)
            shown += day.isBefore ? 'B' : day.isToday ? 'T' : day.isNext ? 'N' : '-';
        EXPECT_EQ(shown, days) << "after " << progress << " days";
        EXPECT_TRUE(model.Current()->dayCells[2].isSpecial);
        model.AdvanceToNextBonus();
        EXPECT_EQ(model.Current()->id, "empty");
        model.AdvanceToNextBonus();
        EXPECT_EQ(model.Current(), nullptr);
    }
}

TEST_F(HomeTest, ALongLoginBonusShowsTheLinesOfTodayAndTomorrow) {
    std::string rewards;
    for (int day = 1; day <= 14; ++day) {
        const std::string number = std::to_string(day);
        rewards += (day > 1 ? ", " : "") + (R"({"id": ")" + number + R"(", "login_bonus_id": "long", "day": )") +
                   number + R"(, "type": "freeOrb", "count": 5})";
    }
    LoadMaster(R"({"loginBonusRewards": [)" + rewards + "]}");
    const std::tuple<int, const char*, const char*> cases[] = {
        {0, "1", "10"}, {4, "1", "10"}, {5, "6", "14"}, {13, "6", "14"}};
    LoginBonusModel& model = Get<LoginBonusModel>();
    for (const auto& [progress, first, last] : cases) {
        Get<LoginBonusApiService>().LoginBonuses = {Record(LoginBonus{.id = "long", .progress = progress})};
        model.Build();
        const auto& days = model.Current()->dayCells;
        EXPECT_EQ(days.front().dayText, first) << progress;
        EXPECT_EQ(days.back().dayText, last) << progress;
        EXPECT_TRUE(std::ranges::any_of(days, &LoginBonusDayCellData::isToday)) << progress;
    }
}

TEST_F(HomeTest, OnlyAMaintenanceThatIsStillToComeIsAnnounced) {
    _scenes = {{"A", R"(<Canvas add="SceneView"/>)"}, {"Bar", "<Canvas/>"}};
    Start();
    const Maintenance planned{
        .openAt = "2026-07-10T14:00", .closeAt = "2026-07-10T16:30", .message = "New strings.", .types = {"normal"}};
    const auto tell = [this](const Maintenance& notice) {
        return Get<LoginFollowUpService>().ShowMaintenanceNotice(notice, "D01_05_05");
    };
    for (const auto& change : std::vector<std::function<void(Maintenance&)>>{
             [](auto& notice) { notice.types = {"game"}; }, [](auto& notice) { notice.message = ""; },
             [](auto& notice) { notice.openAt = "2026-07-10T11:59"; }, [](auto& notice) { notice.closeAt = "late"; }}) {
        Maintenance notice = planned;
        change(notice);
        EXPECT_FALSE(tell(notice).Result());
    }
    Task<bool> told = tell(planned);
    EXPECT_TRUE(_world.StepUntil([this] { return screens().IsDialogShowing(); }));
    Seconds(1);
    PressBack();
    EXPECT_TRUE(_world.StepUntil([&] { return told.IsDone(); }));
    EXPECT_TRUE(told.Result());
}

TEST_F(HomeTest, PagesAreAskedForAnewEachTime) {
    WebView& page = *BuildObject("<WebView/>", _world.CreateScene("Test")).Get<WebView>();
    const std::pair<const char*, const char*> cases[] = {
        {"https://example.com/news", "https://example.com/news?timeStamp=20260710120000"},
        {"https://example.com/news?id=1", "https://example.com/news?id=1&timeStamp=20260710120000"},
        {"https://example.com/news#why?", "https://example.com/news?timeStamp=20260710120000#why?"},
    };
    for (const auto& [address, asked] : cases) {
        Shared<OpenPage>().address = address;
        EXPECT_TRUE(Get<WebPageModel>().LoadPage(page));
        EXPECT_EQ(ScriptedWebPage::Current()->address, asked);
    }
    Shared<OpenPage>().address = "";
    EXPECT_FALSE(Get<WebPageModel>().LoadPage(page));
}
