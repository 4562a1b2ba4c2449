// Trading items for products, and orbs for live tickets.
#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

void Exchange(Call& call) {
    auto& player = call.Player();
    auto& id = call.body["exchangeProductId"].Text();
    auto count = call.body["exchangeCount"].Int();
    auto& record = FindOrAdd(player.exchangeProducts, &ExchangeProduct::exchangeProductId, id);
    const ProductRow *product = nullptr, *next = nullptr;
    for (auto& row : call.world.exchangeProducts) {
        if (row.exchange_product_id != id) continue;
        if (row.step == record.activeStep) product = &row;
        if (row.step == record.activeStep + 1) next = &row;
    }
    if (!product) throw Refusal{"NOT_FOUND"};
    if (count < 1 || count > product->exchange_limit_count - record.exchangeCount) throw Refusal{"OUT_OF_TERM"};
    auto& currency = *call.world.items.Find(call.world.exchanges.Find(product->exchange_id)->item_id);
    if (!IsOpen(currency.open_at, currency.close_at, call.now)) throw Refusal{"OUT_OF_TERM"};
    player.PayItem(currency.id, uint64_t(product->need_count * count));
    player.Gain(*product, int(count));
    record.exchangeCount += int(count);
    if (next && record.exchangeCount == product->exchange_limit_count) record = {id, next->step, 0};
    CountMissions(player, "exchange", 1);
    call.answer.Add("exchangeProduct", record);
    player.WriteChanges(call.answer);
}

void BuyLiveTickets(Call& call) {
    auto& player = call.Player();
    auto count = call.body["count"].Int();
    if (count < 1 || count > call.world.Number("LIVE_TICKET_EXCHANGE_MAX")) throw Refusal{"BAD_REQUEST"};
    player.PayOrbs(uint64_t(count * call.world.Number("LIVE_TICKET_EXCHANGE_ORB_COST")));
    player.Gain("item", call.world.Text("ITEM_ID_LIVE_TICKET"), int(count));
    player.WriteChanges(call.answer);
}

}  // namespace demo
