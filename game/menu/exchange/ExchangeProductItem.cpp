#include "game/menu/exchange/ExchangeProductItem.h"

#include "game/master/MasterUtility.h"

namespace game {

void ExchangeProductItem::UpdateCellView() {
    constexpr uint32_t highestPrice = 999, highestCount = 99999;
    const ExchangeProductData& product = Data();
    const MasterUtility& texts = _model->GetMasterUtility();
    _icon->Show(product.reward.type, product.reward.id);
    _coin->Show("item", product.exchangeItemId);
    _name->SetText(product.name);
    _count->SetText(product.reward.count > 1 ? texts.FormatUsedItemCount(product.reward.count, highestCount) : "");
    _price->SetText(texts.FormatCount(uint32_t(std::max(product.needCount, 0)), highestPrice));
    _left->SetText(_model->GetText("UI_TEXT_EXCHANGE_LIMIT", TextArguments{product.remainingCount}));
    _limit->SetActive(!product.IsSoldOut());
    _soldOut->SetActive(product.IsSoldOut());
    _short->SetActive(!product.IsSoldOut() && product.isShort);
    _button->SetInteractable(!product.IsSoldOut() && !product.isShort);
}

}  // namespace game
