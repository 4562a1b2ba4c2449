#include "game/player/ExchangeApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {
struct Exchange : PostRequest {
    struct Param {
        std::string exchangeProductId;
        int exchangeCount = 0;
        BaseCount<uint32_t> consumeItemCount;
        FIELDS(Param, (), exchangeProductId, exchangeCount, consumeItemCount)
    } Parameters;
    struct Response : ResultSet {
        RecordPtr<ExchangeProduct> exchangeProduct;
        FIELDS(Response, (ResultSet), exchangeProduct)
    };
    REQUEST(Exchange)
};
}  // namespace

Task<bool> ExchangeApiService::ExchangeAsync(std::string exchangeProductId, int count) {
    auto request = New<Exchange>();
    auto cost = BuildConsumeItemCount(exchangeProductId, count);
    request->Parameters = {std::move(exchangeProductId), count, cost};
    return Send(
        request,
        [=, this](const Exchange::Response& answer) {
            _player->PutRecord(&PlayerResponse::exchangeProducts, answer.exchangeProduct);
            _player->Apply(answer);
            if (answer.exchangeProduct) SendExchangeAnalytics(*answer.exchangeProduct, count, cost.Difference());
        },
        Explain({{"OUT_OF_TERM", "D14_03_01"}}));
}

BaseCount<uint32_t> ExchangeApiService::BuildConsumeItemCount(const std::string& productId, int count) const {
    auto record = Find(_player->PlayerState.Get()->exchangeProducts, productId);
    auto product = _master->exchangeProducts.GetById(productId, record ? record->activeStep : 0);
    auto shop = product ? _master->exchanges.GetById(product->exchange_id) : nullptr;
    if (!shop) return {};
    auto spending = _player->BuildItemSpend(shop->item_id, uint32_t(count * product->need_count));
    return spending.empty() ? BaseCount<uint32_t>() : spending[0].count;
}

// Only exchanges for cards are counted.
void ExchangeApiService::SendExchangeAnalytics(const ExchangeProduct& product, int count, uint32_t spent) {
    auto row = _master->exchangeProducts.GetById(product.exchangeProductId, product.activeStep);
    if (auto card = row ? _master->cards.GetById(row->object_id) : nullptr)
        _analytics->SendEvent(ExchangeTicketAnalyticsEvent(card->rarity, int(spent), product.exchangeProductId, count));
}

}  // namespace game
