#include "game/rules/ExchangeMenuService.h"

#include "game/Installer.h"
#include "game/master/Period.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ExchangeMenuService>(); });

std::vector<ExchangeProductData> ExchangeMenuService::BuildProducts(std::string_view exchangeId) const {
    const std::string itemId = GetCurrency(exchangeId);
    const int64_t owned = CountUsable(itemId);
    const PlayerDataService::State player = _player->PlayerState;

    std::vector<ExchangeProductData> products;
    for (const auto& row : _master->exchangeProducts.GetByExchangeId(exchangeId)) {
        const auto record = std::ranges::find(player->exchangeProducts, row->exchange_product_id,
                                              [](const auto& each) { return each->exchangeProductId; });
        const bool isKnown = record != player->exchangeProducts.end();
        if (row->step != (isKnown ? (*record)->activeStep : 0)) continue;
        products.push_back({.productId = row->exchange_product_id,
                            .activeStep = row->step,
                            .reward = {row->type, row->object_id, uint32_t(row->count)},
                            .name = _texts->GetRewardName(row->type, row->object_id, false),
                            .exchangeItemId = itemId,
                            .needCount = row->need_count,
                            .sort = row->sort,
                            .remainingCount = row->exchange_limit_count - (isKnown ? (*record)->exchangeCount : 0),
                            .isShort = owned < row->need_count});
    }
    std::ranges::stable_sort(products, {}, [](const auto& each) { return std::pair(each.IsSoldOut(), each.sort); });
    return products;
}

std::string ExchangeMenuService::GetCurrency(std::string_view exchangeId) const {
    const auto exchange = _master->exchanges.GetById(exchangeId);
    return exchange ? exchange->item_id : "";
}

uint32_t ExchangeMenuService::CountUsable(std::string_view itemId) const {
    return IsItemOpen(itemId) ? _player->GetItemCount(itemId) : 0;
}

bool ExchangeMenuService::IsItemOpen(std::string_view itemId) const {
    const auto item = _master->items.GetById(itemId);
    return item && IsOpenNow(item->open_at, item->close_at);
}

}  // namespace game
