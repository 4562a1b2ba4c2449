#include "game/menu/exchange/ExchangeView.h"

namespace game {

Task<> ExchangeView::PlatformOnFocus(bool isLoad) {
    const std::string currency = _offers->GetCurrency(_exchange);
    const uint32_t balance = _offers->CountUsable(currency);
    _coin->Show("item", currency);
    _currency->SetText(_model->GetMasterUtility().GetRewardName("item", currency, true));
    _balance->Show(int(balance));

    std::vector<ExchangeProductData> products;
    if (balance > 0 || !_isLimited) products = _offers->BuildProducts(_exchange);
    _empty->SetActive(products.empty());
    _products.SetCellData(std::move(products), isLoad);
    return {};
}

}  // namespace game
