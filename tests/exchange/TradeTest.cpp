// How often something can be traded, and what is left then.
#include "game/master/DownloadedMaster.h"
#include "game/menu/exchange/ExchangeConfirmModel.h"
#include "game/menu/exchange/LiveTicketExchangeModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class TradeTest : public AppTest {
  protected:
    TradeTest() {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "constants": [{"id": "LIVE_TICKET_EXCHANGE_ORB_COST", "value": "10"}, {"id": "LIVE_TICKET_EXCHANGE_MAX", "value": "6"},
            {"id": "LIVE_TICKET_DAILY_RECOVERY_MAX", "value": "20"}, {"id": "ITEM_ID_LIVE_TICKET", "value": "ticket"}],
          "items": [{"id": "ribbon"}, {"id": "ticket"}, {"id": "notes"}],
          "exchanges": [{"id": "fair", "item_id": "ribbon"}],
          "exchangeProducts": [
            {"exchange_product_id": "notes", "exchange_id": "fair", "need_count": 3, "exchange_limit_count": 5,
              "type": "item", "object_id": "notes", "count": 10},
            {"exchange_product_id": "free", "exchange_id": "fair", "need_count": 0, "exchange_limit_count": 99,
              "type": "title", "object_id": "star", "count": 1}]})",
                                                                              "test")));
    }
    void Own(const char* id, uint32_t count) {
        auto item = std::make_shared<Item>();
        item->itemId = id;
        item->count = count;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::items, RecordPtr<Item>(item));
    }
    static std::vector<std::string> Lines(const TradeModel& trade, int count) {
        std::vector<std::string> lines;
        for (const Balance& each : trade.GetBalances(count))
            lines.push_back((each.id.empty() ? each.kind : each.id) + " " + std::to_string(each.before) + " to " +
                            std::to_string(each.after) + (each.isShort ? ", short" : ""));
        return lines;
    }
};

}  // namespace

TEST_F(TradeTest, AProductIsTradedAsOftenAsItIsThereAndPaidFor) {
    const struct {
        const char* product;
        uint32_t ribbons;
        int done, most;
    } cases[] = {{"notes", 10, 1, 3}, {"notes", 10, 4, 1}, {"notes", 10, 5, 0},
                 {"notes", 10, 7, 0},  // the limit was higher once
                 {"notes", 2, 0, 0},  {"free", 4, 0, 4},   {"gone", 10, 0, 0}};
    for (const auto& each : cases) {
        Own("ribbon", each.ribbons);
        auto record = std::make_shared<ExchangeProduct>();
        record->exchangeProductId = each.product;
        record->exchangeCount = each.done;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::exchangeProducts, RecordPtr<ExchangeProduct>(record));
        Shared<ChosenProduct>() = {each.product, 0};
        ExchangeConfirmModel& trade = Get<ExchangeConfirmModel>();
        trade.Load();
        EXPECT_EQ(trade.GetMost(), each.most) << each.product << ", " << each.ribbons << ", " << each.done;
    }
}

TEST_F(TradeTest, ShowsWhatATradeTakesAndBrings) {
    Own("ribbon", 10);
    Own("notes", 4);
    Shared<ChosenProduct>() = {"notes", 0};
    ExchangeConfirmModel& trade = Get<ExchangeConfirmModel>();
    trade.Load();
    EXPECT_THAT(Lines(trade, 2), ElementsAre("ribbon 10 to 4", "notes 4 to 24"));
    EXPECT_THAT(Lines(trade, 4), ElementsAre("ribbon 10 to 10, short", "notes 4 to 44"));
    Shared<ChosenProduct>() = {"free", 0};
    trade.Load();
    EXPECT_THAT(Lines(trade, 1), ElementsAre("ribbon 10 to 10"));  // a title isn't counted
}

TEST_F(TradeTest, TicketsEndWithTheOrbsTheRoomOrTheLimitOfOnePurchase) {
    const struct {
        uint64_t paid, free;
        uint32_t tickets;
        int most;
    } cases[] = {{500, 500, 0, 6},  {15, 30, 0, 4},    {500, 500, 18, 2},
                 {500, 500, 20, 0}, {500, 500, 23, 0}, {4, 5, 0, 0}};
    for (const auto& each : cases) {
        auto orbs = std::make_shared<Properties>();
        orbs->paidOrb = each.paid;
        orbs->freeOrb = each.free;
        Get<PlayerDataService>().SetProperties(orbs);
        Own("ticket", each.tickets);
        EXPECT_EQ(Get<LiveTicketExchangeModel>().GetMost(), each.most) << each.paid + each.free << ", " << each.tickets;
    }
}
