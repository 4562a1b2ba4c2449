#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/tabs/M00_06View.h"
#include "game/menu/tabs/M00_09View.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class TabsTest : public AppTest {
  protected:
    TabsTest() {
        Get<TextTable>().Load();
        ReadInMaster("", "");
        for (const char* screen : {"M13_01", "M13_04", "M10_02"}) _scenes[screen] = "<Screen view='SceneView'/>";
        Get<SceneGroupAsset>().SetGroups({{"M13_01", 0, {"M13_01", "M00_09"}},
                                          {"M13_04", 0, {"M13_04", "M00_09"}},
                                          {"M10_02", 0, {"M10_02", "M00_06"}}});
    }
    void ReadInMaster(const std::string& openAt, const std::string& closeAt) {
        const std::string master = R"({
          "constants": [{"id": "ITEM_ID_GOLD", "value": "GOLD"}, {"id": "ITEM_ID_LIVE_TICKET", "value": "TICKET"},
            {"id": "LIVE_TICKET_DAILY_RECOVERY_MAX", "value": "10"}, {"id": "FRIEND_MAX", "value": "30"}],
          "exchanges": [{"id": "EXCHANGE_DD", "item_id": "RIBBON"}],
          "items": [{"id": "RIBBON", "open_at": ")" +
                                   openAt + R"(", "close_at": ")" + closeAt + "\"}]}";
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
    }
    void Open(const char* screen) {
        const Task<> open = screens().NavigateAsync(SceneId(screen), false, false);
        ASSERT_TRUE(StepUntil([&] { return open.IsDone(); }));
    }
    void Own(const char* item, uint32_t count) {
        auto record = std::make_shared<Item>();
        record->itemId = item;
        record->count = count;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::items, RecordPtr<Item>(record));
    }
};

}  // namespace

TEST_F(TabsTest, TheLimitedExchangeIsThereWhileItCanBePaid) {
    const char *past = "2001-01-01T00:00:00Z", *future = "2999-01-01T00:00:00Z";
    Start("M13_01");
    const struct {
        const char* screen;
        uint32_t ribbons;
        std::string openAt, closeAt;
        bool isThere;
    } cases[] = {{"M13_01", 5, "", "", true},      {"M13_01", 0, "", "", false},   {"M13_01", 5, past, future, true},
                 {"M13_01", 5, future, "", false}, {"M13_01", 5, "", past, false}, {"M13_04", 0, "", "", true}};
    for (const auto& each : cases) {
        ReadInMaster(each.openAt, each.closeAt);
        Own("RIBBON", each.ribbons);
        Open("M10_02");
        Open(each.screen);
        EXPECT_EQ(IsSeen("limited"), each.isThere)
            << each.screen << " " << each.ribbons << " " << each.openAt << " " << each.closeAt;
    }
}

TEST_F(TabsTest, MissionsShowWhatWaitsBehindEachTab) {
    Start("M10_02");
    const auto badges = [this] {
        std::vector<std::string> counts;
        for (const CountBadge* badge : _world.FindScene("M00_06")->Roots().front()->GetInChildren<CountBadge>())
            counts.push_back(badge->GetObject().GetInChildren<Text>().front()->GetText());
        return counts;
    };
    EXPECT_THAT(badges(), ElementsAre());
    HomeApiService& home = Get<HomeApiService>();
    home.Badge.missions = {.normal = 2, .daily = 0, .event = 140};
    home.BadgeChanged.Raise();
    EXPECT_THAT(badges(), ElementsAre("2", "99"));
}

TEST_F(TabsTest, TheHeaderFollowsWhatThePlayerOwns) {
    Object& header = BuildObject(R"(<Canvas add="StatusHeader"><Text field="_textOrb"/><Text field="_textPaidOrb"/>
                                      <Text field="_textTicket"/><Text field="_textGold"/></Canvas>)",
                                 _world.CreateScene("Header"));
    const auto own = [&](uint32_t paid, uint32_t free, uint32_t tickets, uint32_t gold) {
        ResultSet answer;
        const auto add = [&answer](const char* id, uint32_t count) {
            auto item = std::make_shared<Item>();
            item->itemId = id;
            item->count = count;
            answer.items.push_back(item);
        };
        add("TICKET", tickets);
        add("GOLD", gold);
        auto properties = std::make_shared<Properties>();
        properties->paidOrb = paid;
        properties->freeOrb = free;
        Get<PlayerDataService>().SetProperties(properties);
        Get<PlayerDataService>().Apply(answer);
        std::vector<std::string> texts;
        for (const Text* text : header.GetInChildren<Text>(true)) texts.push_back(text->GetText());
        return texts;
    };
    EXPECT_THAT(own(3, 5, 7, 1234), ElementsAre("8", "3", "7 / 10", "1,234"));
    EXPECT_THAT(own(600'000, 399'999, 999, 9'999'999), ElementsAre("999,999", "600,000", "999 / 10", "9,999,999"));
    EXPECT_THAT(own(4'000'000'000, 4'000'000'000, 1000, 10'000'000),
                ElementsAre("999,999+", "999,999+", "999+ / 10", "9,999,999+"));
}
