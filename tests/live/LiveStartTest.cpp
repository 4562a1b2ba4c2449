#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/live/LiveStartModel.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

class LiveStartTest : public AppTest {
  protected:
    LiveStartModel& _start = Get<LiveStartModel>();
    LiveTicketSettingModel& _tickets = Get<LiveTicketSettingModel>();

    LiveStartTest() {
        Get<TextTable>().Load();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "constants": [{"id": "DECK_COUNT", "value": "12"}, {"id": "ITEM_ID_LIVE_TICKET", "value": "TICKET"},
            {"id": "LIVE_TICKET_CONSUME_LIMIT_COUNT", "value": "3"}, {"id": "TICKET_POINT_BONUS_RATE", "value": "0.5"}],
          "music": [{"id": "walk"}, {"id": "run"}],
          "events": [{"id": "ranking", "type": "totalScoreRanking",
            "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"}],
          "totalScoreRankingMusic": [{"id": "1", "event_id": "ranking", "music_id": "walk"}]})",
                                                                              "test")));
    }
    void Own(uint32_t tickets) {
        Item item;
        item.itemId = "TICKET", item.count = tickets;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::items, std::make_shared<const Item>(item));
    }
    int Tickets() {
        _start.PrepareScreen();
        _start.RefreshDeck();
        return _start.Record().ticketCount;
    }
};

}  // namespace

TEST_F(LiveStartTest, TicketsEndAtWhatIsOwnedAndAllowed) {
    const struct {
        uint32_t owned;
        int wanted, count;
        double rewards, points;
    } cases[] = {{0, 0, 0, 1, 1}, {0, 2, 0, 1, 1},   {1, 0, 1, 2, 1.5}, {2, 3, 2, 3, 2},
                 {5, 2, 2, 3, 2}, {5, 3, 3, 4, 2.5}, {5, 4, 3, 4, 2.5}, {5, -1, 1, 2, 1.5}};
    Get<LiveSessionRecord>().musicId = "walk";
    for (const auto& each : cases) {
        Own(each.owned);
        _tickets.SetCount(each.wanted);
        EXPECT_EQ(_tickets.Count(), each.count) << each.wanted << " of " << each.owned;
        EXPECT_EQ(_tickets.RewardRate(), each.rewards) << each.wanted << " of " << each.owned;
        EXPECT_EQ(_tickets.EventPointRate(), each.points) << each.wanted << " of " << each.owned;
    }
    Get<LiveSessionRecord>().musicId = "run";
    EXPECT_FALSE(_tickets.EventPointRate());
}

TEST_F(LiveStartTest, AChosenNumberOfTicketsStaysUntilALiveBegins) {
    Own(5);
    EXPECT_EQ(Tickets(), 1);
    _tickets.SetCount(3);
    _tickets.Commit();
    EXPECT_EQ(Tickets(), 1);  // chosen elsewhere, for another live
    _start.KeepTicketCount();
    _tickets.SetCount(3);
    _tickets.Commit();
    EXPECT_EQ(Tickets(), 3);
    Own(2);
    EXPECT_EQ(Tickets(), 2);
    Get<SharedValues>().Reset();  // another player
    EXPECT_EQ(Tickets(), 1);
}

TEST_F(LiveStartTest, TheDeckPlayedLastIsChosenUntilThePlayerTakesAnother) {
    _start.PrepareScreen();
    EXPECT_EQ(Get<SelectedDeck>().GetNo(), 1);  // a new player
    Get<PlayerDataService>().SetLastPlayedDeck(0);
    _start.PrepareScreen();
    EXPECT_EQ(Get<SelectedDeck>().GetNo(), 1);
    Get<PlayerDataService>().SetLastPlayedDeck(12);
    _start.PrepareScreen();
    EXPECT_EQ(Get<SelectedDeck>().GetNo(), 12);
    Get<SelectedDeck>().Choose(13);
    _start.PrepareScreen();
    EXPECT_EQ(Get<SelectedDeck>().GetNo(), 1);
    Get<SelectedDeck>().Choose(0);
    EXPECT_EQ(Get<SelectedDeck>().GetNo(), 12);
}

TEST_F(LiveStartTest, ALiveNeedsNoScreenThatHasShownTheDeck) {
    _scenes["Bar"] = "<Object/>";
    _scenes["A"] = "<Canvas add='SceneView'/>";
    Start();
    Supporter friendly;
    friendly.id = 7;
    Get<PlayerDataService>().SetCurrentSupporter(std::make_shared<const Supporter>(friendly));
    Get<LiveSessionRecord>().musicId = "walk";
    const Task<bool> start = _start.StartLiveAsync();
    EXPECT_TRUE(StepUntil([&] { return screens().IsDialogShowing(); }));  // says what is missing
    EXPECT_EQ(_start.DeckCards().size(), SelectedDeck::Places + 1);
}
