#include "game/master/DownloadedMaster.h"
#include "game/rules/ExchangeMenuService.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class ExchangeTest : public AppTest {
  protected:
    ExchangeTest() {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "items": [{"id": "ribbon"}],
          "exchanges": [{"id": "fair", "item_id": "ribbon"}],
          "exchangeProducts": [
            {"exchange_product_id": "gone", "exchange_id": "fair", "sort": 1, "need_count": 1, "exchange_limit_count": 2},
            {"exchange_product_id": "dear", "exchange_id": "fair", "sort": 4, "need_count": 8, "exchange_limit_count": 1},
            {"exchange_product_id": "step", "exchange_id": "fair", "sort": 3, "need_count": 1, "exchange_limit_count": 9},
            {"exchange_product_id": "step", "step": 1, "exchange_id": "fair", "sort": 2, "need_count": 7,
              "exchange_limit_count": 3},
            {"exchange_product_id": "over", "exchange_id": "fair", "sort": 5, "exchange_limit_count": 5},
            {"exchange_product_id": "other", "exchange_id": "market", "exchange_limit_count": 5}]})",
                                                                              "test")));
        auto ribbons = std::make_shared<Item>();
        ribbons->itemId = "ribbon";
        ribbons->count = 7;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::items, RecordPtr<Item>(ribbons));
        Exchanged("gone", 0, 2);
        Exchanged("step", 1, 2);
        Exchanged("over", 4, 0);  // there is no such step
    }
    void Exchanged(const char* product, int step, int count) {
        auto record = std::make_shared<ExchangeProduct>();
        record->exchangeProductId = product;
        record->activeStep = step;
        record->exchangeCount = count;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::exchangeProducts, RecordPtr<ExchangeProduct>(record));
    }
};

}  // namespace

TEST_F(ExchangeTest, ProductsStandAtThePlayersStepAndSoldOutOnesLast) {
    const auto shown = [this](const char* exchange) {
        std::vector<std::string> products;
        for (const ExchangeProductData& each : Get<ExchangeMenuService>().BuildProducts(exchange))
            products.push_back(each.productId + " " + std::to_string(each.needCount) + " of " + each.exchangeItemId +
                               ", " + std::to_string(each.remainingCount) + " left" + (each.isShort ? ", short" : ""));
        return products;
    };
    EXPECT_THAT(shown("fair"),
                ElementsAre("step 7 of ribbon, 1 left", "dear 8 of ribbon, 1 left, short", "gone 1 of ribbon, 0 left"));
    EXPECT_THAT(shown("closed"), ElementsAre());
}
